/*
 * Asks one view for two slides at once, and checks which of them stays in the shadow root, that
 * the stylesheet applies there, and that closing the view gives its font back.
 */
import { expect, test } from 'vitest';
import { slideView } from './show-slide.ts';

test('a slide takes the place of the one before it, and the last one asked for wins', async () => {
  const host = document.createElement('div');
  document.body.append(host);
  const view = slideView(host);
  const fonts = () => [...document.fonts].filter(({ family }) => family.includes('slide lost')).length;
  view.setFonts([{ family: 'slide lost', url: 'data:font/woff2;base64,AAAA', weight: '400', style: 'normal' }]);
  expect(fonts()).toBe(1);

  const css = 'section{font-family:"slide lost";width:100px}';
  const first = view.show({ html: '<section><p>one</p></section>', css });
  const second = view.show({ html: '<section><p>two</p></section>', css });
  // The second call comes before the first has finished waiting, so `latest` is 2 when turn 1 goes
  // on: it removes its own stage and answers false.
  expect(await Promise.all([first, second])).toEqual([false, true]);
  expect(host.shadowRoot!.querySelectorAll('section').length).toBe(1);
  expect(host.shadowRoot!.textContent).toContain('two');
  expect(host.shadowRoot!.querySelector('section')!.getBoundingClientRect().width).toBe(100);

  view.close();
  expect(fonts()).toBe(0);
  host.remove();
});

/*
 * Two clicks at one place must give exactly one dblclick, counted on the window. It may come from
 * pressAgain, from the browser, or from the timer in letGoAfterwards.
 */
import { expect, onTestFinished, test } from 'vitest';
import { letGoAfterwards, pressAgain } from './pressed-again.ts';

test('two presses in one place are a double click, also when the button is let go after they were done again', async () => {
  let told = 0;
  const listener = () => (told += 1);
  window.addEventListener('dblclick', listener);
  onTestFinished(() => window.removeEventListener('dblclick', listener));
  const mouse = (type: string, clientX = 20) => new PointerEvent(type, { clientX, clientY: 20, bubbles: true });
  const click = (x?: number) => {
    pressAgain(mouse('pointerdown'), []);
    pressAgain(mouse('pointerup', x), []);
  };
  click();
  click();
  expect(told).toBe(1);
  click();
  click(80); // a drag
  // The release at 80 is 60 pixels from both presses, beyond the reach of 5, so both are dropped
  // and the loop below begins with none.
  expect(told).toBe(1);

  for (const browserTells of [false, true]) {
    const before = told;
    click();
    pressAgain(mouse('pointerdown'), []);
    const ended = letGoAfterwards(mouse('pointerup'));
    if (browserTells) document.body.dispatchEvent(new MouseEvent('dblclick', { bubbles: true }));
    await ended;
    expect(told).toBe(before + 1);
  }
});

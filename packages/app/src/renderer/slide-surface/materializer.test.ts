/*
 * Follows a `SlideSurface` in a real page through slides that replace each other, are rewritten,
 * aren't drawn yet or can't be built. Building takes time, so the tests poll for the words that
 * finally stand there, while steps that happen at once are checked directly after `show`.
 */
import { afterEach, expect, test } from 'vitest';
import { SlideSurface, type SurfaceSlide } from './materializer.ts';

const font = { family: 'slide lost', url: 'data:font/woff2;base64,AAAA', weight: '400', style: 'normal' };
/**
 * Only absent words make a slide that isn't drawn yet. An empty string still gives a written one,
 * which the second test builds on.
 */
const slide = (key: string, words?: string): SurfaceSlide => ({
  key,
  width: 100,
  height: 50,
  fonts: [font],
  written:
    words === undefined
      ? undefined
      : {
          open: '<section class="slide vq-scene-slide" style="font-family:\'slide lost\'">',
          parts: [{ key: 'object:a', html: `<div class="vq-scene-object" data-vq-object="a"><p>${words}</p></div>` }],
        },
});

afterEach(() => document.body.replaceChildren());

test('of slides that come quickly only the last one is shown, in its newest writing', async () => {
  const host = document.createElement('div');
  document.body.append(host);
  const adopted: string[] = [];
  const others = document.fonts.size; // of the interface
  const surface = new SlideSurface(host, { adopted: ({ key }) => adopted.push(key) });
  const words = (): string | null | undefined => surface.dom?.section.textContent;

  surface.show(slide('one', 'one'));
  surface.show(slide('two', 'two'));
  // The same key and size as the slide being built: no new build starts, and the newest writing is
  // painted in before the slide is shown.
  surface.show(slide('two', 'two, changed'));
  await expect.poll(words).toBe('two, changed');
  expect([adopted, surface.root.querySelectorAll('section').length]).toEqual([['two'], 1]);

  const { section } = surface.dom!;
  // Without a writing the shown slide simply stays. The next writing changes its elements in
  // place, hence the same section below.
  surface.show(slide('two'));
  surface.show(slide('two', 'two again'));
  await expect.poll(words).toBe('two again');
  expect(surface.dom!.section).toBe(section);

  surface.show(slide('three'));
  // A new slide without a writing takes over at once, with only its ground. The font is counted
  // once, as all these slides share its face.
  expect([surface.dom, adopted, document.fonts.size - others]).toEqual([undefined, ['two', 'three'], 1]);
  surface.close();
  expect(document.fonts.size).toBe(others);
});

test('a slide that can’t be built is shown as soon as it is written in another way', async () => {
  const host = document.createElement('div');
  document.body.append(host);
  const surface = new SlideSurface(host, { comesFirst: true });
  surface.show(slide('one', 'one'));
  await expect.poll(() => surface.dom?.section.textContent).toBe('one');

  const errors: string[] = [];
  // The failed build arrives as an error event of the window. Stopping it here keeps it from the
  // listeners that come after this one.
  const told = (event: ErrorEvent): void => {
    event.preventDefault();
    event.stopImmediatePropagation();
    errors.push(event.message);
  };
  window.addEventListener('error', told, { capture: true });
  const broken = slide('two', '');
  surface.show({ ...broken, written: { ...broken.written!, parts: [{ key: 'object:a', html: 'no element' }] } });
  await expect.poll(() => errors.length).toBe(1);
  window.removeEventListener('error', told, { capture: true });
  // The failed slide has still replaced the first one, with its ground alone.
  expect(surface.root.querySelector('section')).toBeNull();
  // The same key again, but neither a build nor elements are left from it, so this starts a new
  // build.
  surface.show(slide('two', 'two'));
  await expect.poll(() => surface.dom?.section.textContent).toBe('two');
  surface.close();
});

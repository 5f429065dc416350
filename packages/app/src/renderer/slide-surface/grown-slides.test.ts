/*
 * Checks that the optical size a font is asked for leaves out the growth of the whole slide. A
 * section with a given default scale is set in a shadow root with the scene's stylesheet, and the
 * computed font settings of a paragraph in it are read back.
 */
import { madeOptions, madeScene } from '@velmora/core/markup/made-scenes';
import { sectionOpening } from '@velmora/core/markup/section';
import { MATERIALIZED_SCENE_CSS } from '@velmora/core/markup/styles/stylesheet';
import { afterEach, expect, test } from 'vitest';

afterEach(() => document.body.replaceChildren());

/** What the font is told to draw its letters for. */
function drawnFor(defaultScale: number, size: number): string {
  const host = document.createElement('div');
  const root = host.attachShadow({ mode: 'open' });
  const section = sectionOpening(madeScene([], { defaultScale }), madeOptions());
  root.innerHTML = `<style>${MATERIALIZED_SCENE_CSS}</style>${section}<div style="font-size:${size}px"><p>Words</p></div></section>`;
  document.body.replaceChildren(host);
  return getComputedStyle(root.querySelector('p')!).fontVariationSettings;
}

test('letters keep their form when all of a slide grows, so that lines break at the same words', () => {
  expect(drawnFor(1, 30)).toBe('"opsz" 30');
  // 60 pixels at scale 2 are drawn like 30 at scale 1.
  expect(drawnFor(2, 60)).toBe(drawnFor(1, 30));
});

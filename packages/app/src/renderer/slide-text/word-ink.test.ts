/*
 * Compares the boxes that `createWordInk` computes with the pixels that the browser really paints.
 * Each case renders one text into a white host, joins the ink boxes of its words into one, and
 * looks for the dark pixels in a screenshot of the host. The four sides have to agree within 1.6
 * pixels. The host lies at the page's corner, so that places in the picture and on the screen have
 * the same origin.
 */
import { drained } from '@velmora/core/base/resumable';
import { sceneFontFamily } from '@velmora/core/markup/fonts';
import { madeOptions, madeScene, madeText, MADE_STYLE } from '@velmora/core/markup/made-scenes';
import { sceneMarkup } from '@velmora/core/markup/slide';
import type { TextNode } from '@velmora/core/scene/node-types';
import { afterAll, afterEach, beforeAll, expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { boxAround } from './path-text.ts';
import { measurableTextNodes, wordsOf } from './text-nodes.ts';
import { createWordInk } from './word-ink.ts';

const host = document.createElement('div');
// The width of 400 is also the number by which `darkBox` turns pixels of the picture into those of
// the page; change both together.
host.style.cssText =
  'position:absolute;left:0;top:0;width:400px;height:300px;overflow:hidden;background:#fff;z-index:9999';
afterEach(() => host.remove());

// The font that ships: a computer may have others, whose letters reach elsewhere.
const HEBREW = new URL(
  '../../../../../node_modules/@expo-google-fonts/noto-sans-hebrew/400Regular/NotoSansHebrew_400Regular.ttf',
  import.meta.url,
).href;
const BOLD_HEBREW = new URL(
  '../../../../../node_modules/@expo-google-fonts/noto-sans-hebrew/700Bold/NotoSansHebrew_700Bold.ttf',
  import.meta.url,
).href;
const faces = Object.entries({ 400: HEBREW, 700: BOLD_HEBREW }).map(
  ([weight, url]) => new FontFace(sceneFontFamily('Noto Sans Hebrew'), `url(${url})`, { weight }),
);
beforeAll(async () => {
  // Waiting here keeps the cases from being measured or painted with a fallback font.
  for (const face of faces) document.fonts.add(await face.load());
});
afterAll(() => faces.forEach((face) => document.fonts.delete(face)));

/** The box around all dark pixels of what stands there. */
async function darkBox(): Promise<number[]> {
  const picture = await page.screenshot({ save: false, element: host });
  const bitmap = await createImageBitmap(await (await fetch(`data:image/png;base64,${picture}`)).blob());
  const drawing = new OffscreenCanvas(bitmap.width, bitmap.height).getContext('2d')!;
  drawing.drawImage(bitmap, 0, 0);
  const { data, width } = drawing.getImageData(0, 0, bitmap.width, bitmap.height);
  // Without any dark pixel, left and top stay infinite, and the comparison fails instead of
  // passing on an empty picture.
  let [left, top, right, bottom] = [Infinity, Infinity, 0, 0];
  for (let at = 0; at < data.length; at += 4) {
    // Only the red channel is read, four bytes for a pixel: 200 still counts as dark, 201 doesn't.
    if (data[at]! > 200) continue;
    const [x, y] = [(at / 4) % width, Math.floor(at / 4 / width)];
    // Right and bottom are the far edges of a pixel, hence the 1: a single dark pixel at x 10
    // gives 10 to 11.
    [left, top, right, bottom] = [Math.min(left, x), Math.min(top, y), Math.max(right, x + 1), Math.max(bottom, y + 1)];
  }
  // The picture can have more pixels than the page: if it is 800 wide, a place at 100 becomes 100
  // * 400 / 800 = 50.
  return [left, top, right, bottom].map((place) => (place * 400) / width);
}

const frame = { x: 40, y: 60, width: 260, height: 60 };
test.each<[string, Partial<TextNode>]>([
  ['upright', {}],
  ['turned', { rotation: 30 }],
  ['read from the right', { content: 'שלום **עולם**', style: { ...MADE_STYLE, direction: 'rtl', align: 'right' } }],
  ['mirrored and stretched', { scale: { x: -1, y: 1.5 } }],
  [
    'outlined, in capitals',
    {
      content: 'dice **hop**', // without the sharp tip of an A, which a small picture loses
      style: { ...MADE_STYLE, case: 'upper', tracking: 0.2, textStroke: { color: '#000000', weight: 3 } },
    },
  ],
])(
  'the ink of words that are %s is where they are painted',
  async (_, changes) => {
    const { html, css } = drained(
      sceneMarkup(madeScene([madeText({ frame, content: 'ace **gap**', ...changes })]), madeOptions()),
    );
    host.innerHTML = `<style>${css}</style>${html}`;
    document.body.append(host);
    const slide = host.querySelector('section')!;
    // Made after the host is in the document, because it reads the slide's shown width right away.
    const inkOf = createWordInk(slide);
    const words = measurableTextNodes(slide.querySelector('[data-vq-object]')!).flatMap((text) =>
      wordsOf({ text, from: 0, to: text.length }),
    );
    const { left, top, right, bottom } = boxAround(words.flatMap(inkOf))!;
    const painted = await darkBox();
    for (const [index, side] of [left, top, right, bottom].entries())
      expect(Math.abs(side - painted[index]!)).toBeLessThan(1.6);
  },
  60_000,
);

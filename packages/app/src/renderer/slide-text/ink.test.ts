/*
 * Measures the ink of letters in a browser, both as the browser tells it and as it is read from a
 * drawn picture. Results are largely compared with each other, since a serif font can differ
 * between machines.
 */
import { expect, test } from 'vitest';
import { InkScanner } from './ink-scanner.ts';
import { createInkMeasurer } from './ink.ts';
import type { TextRun } from './text-run.ts';

const RUN: TextRun = {
  style: 'normal',
  weight: '400',
  size: 100,
  family: 'serif',
  letterSpacing: 0,
  kerning: 'auto',
  direction: 'ltr',
  ratio: 1,
};
const EMOJI = new URL(
  '../../../../../node_modules/@fontsource/noto-color-emoji/files/noto-color-emoji-emoji-400-normal.woff2',
  import.meta.url,
).href;
const measure = createInkMeasurer(document);
type Question = Parameters<typeof measure>;
function ink(text: string, options: Question[2] = {}, run = RUN) {
  // Throws for letters without ink, so a blank has to be measured directly.
  const { left, top, right, bottom } = measure(text, run, options)!.ink!;
  return { left, top, right, bottom, width: right - left, height: bottom - top };
}

test('letters cover less than their line, and where they say', () => {
  const { advance, ascent, descent } = measure('H', RUN)!;
  const letter = ink('H');
  expect(letter.height).toBeLessThan((ascent + descent) * 0.8);
  expect(letter.width).toBeLessThan(advance);
  expect(ink('.').top).toBeGreaterThan(letter.top / 3);
  expect(ink('g').bottom).toBeGreaterThan(10);
  expect(measure(' ', RUN)!.ink).toBeNull();
});

test('ink follows what turns and enlarges the letters, and their outline', () => {
  const letter = ink('L');
  // The identity map is needed: without a map or a range the browser's own measure is returned,
  // and the outline is left out. Half the weight of 20 reaches out on each side, hence 20 more in
  // width and 10 in top.
  const outlined = ink('L', { linear: [1, 0, 0, 1], outline: { weight: 20, join: 'round', limit: 4 } });
  const turned = ink('L', { linear: [0, 1, -1, 0] });
  // Enlarged letters are drawn and read: 3 is rounded up to 4 and doubled, so 8 pixels are read
  // for each one of the text.
  const large = ink('L', { linear: [3, 0, 0, 3] });
  for (const [found, expected] of [
    [outlined.width, letter.width + 20],
    [outlined.top, letter.top - 10],
    [turned.width, letter.height],
    [turned.bottom, letter.right],
    [large.width / 3, letter.width],
    [large.top / 3, letter.top],
  ]) {
    expect(Math.abs(found! - expected!)).toBeLessThan(2.5);
  }
});

test('only the ink between two places counts, however the letters stand together', () => {
  const end = measure('H', RUN)!.advance;
  // The range begins where the H ends its advance. If ink of the H were counted, the top would be
  // far above that of the dot.
  const second = ink('H.', { range: [end, end + 50] });
  expect(second.left).toBeGreaterThan(end);
  expect(Math.abs(second.top - ink('.').top)).toBeLessThan(2);
});

test('letters that are pictures are found out by their colours', async () => {
  const face = await new FontFace('Emoji of this test', `url(${EMOJI})`).load();
  document.fonts.add(face);
  const context = document.createElement('canvas').getContext('2d')!;
  const run = { ...RUN, family: '"Emoji of this test", serif' };
  const isColored = (letters: string) => {
    // Letters are drawn in black, so a colour channel above 0 gives a picture away. The box is set
    // by hand, with room for either letter.
    const scanner = new InkScanner(context, letters, run, null, { left: 0, top: -90, right: 120, bottom: 30 }, 1, true);
    scanner.read(0, scanner.tops.length);
    return scanner.colored;
  };
  expect(['H', '😀'].map(isColored)).toEqual([false, true]);
  document.fonts.delete(face);
}, 60_000);

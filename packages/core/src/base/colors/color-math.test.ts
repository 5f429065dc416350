/*
 * Checks the colour arithmetic where its branches meet, at both ends of the contrast scale, and
 * with partly or wholly transparent colours.
 */
import { expect, test } from 'vitest';
import { compositeColor, contrastRatio, linearToSrgb, shownContrast, srgbToLinear } from './color-math.ts';

const black = { r: 0, g: 0, b: 0, a: 1 };
const white = { r: 1, g: 1, b: 1, a: 1 };

test('the transfer functions undo each other on both of their branches', () => {
  expect(srgbToLinear(0.04045)).toBe(0.04045 / 12.92);
  for (const c of [0, 0.02, 0.5, 1]) expect(linearToSrgb(srgbToLinear(c))).toBeCloseTo(c, 12);
});

test('contrast runs from 1 to 21, whichever colour comes first', () => {
  expect(contrastRatio(black, white)).toBeCloseTo(21, 10);
  expect(contrastRatio(white, black)).toBeCloseTo(21, 10);
  expect(contrastRatio(white, white)).toBe(1);
});

test('a contrast is told as no better than it is, and no worse', () => {
  // 4.35 * 100 comes out just below 435 in floating point, so without the cleaning the floor would
  // give 4.34.
  expect([4.4999, 4.35, contrastRatio(black, white)].map((ratio) => shownContrast(ratio, 2))).toEqual([4.49, 4.35, 21]);
});

test('a colour over another hides as much of it as it is opaque', () => {
  expect(compositeColor({ ...white, a: 0.25 }, black)).toEqual({ r: 0.25, g: 0.25, b: 0.25, a: 1 });
  // The lower colour counts 0.5 * 0.5 = 0.25, the whole alpha is 0.75, and red is 0.5 / 0.75.
  expect(compositeColor({ ...white, a: 0.5 }, { ...black, a: 0.5 })?.r).toBeCloseTo(2 / 3);
  expect(compositeColor({ ...white, a: 0 }, { ...black, a: 0 })).toBeUndefined();
});

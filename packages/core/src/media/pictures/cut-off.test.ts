/*
 * Checks that PNG and JPEG files made by sharp count as whole, even with bytes behind them, and as
 * cut off once their end is missing.
 */
import sharp from 'sharp';
import { expect, test } from 'vitest';
import { isCutOff } from './cut-off.ts';

const drawn = sharp({
  create: { width: 90, height: 70, channels: 3, background: '#7aa37a', noise: { type: 'gaussian' } },
});

test.each([
  ['png', drawn.clone().png()],
  ['jpeg', drawn.clone().jpeg()],
  ['a jpeg in several passes', drawn.clone().jpeg({ progressive: true })],
] as const)('a picture whose file ends too early is told: %s', async (_, picture) => {
  const whole = new Uint8Array(await picture.toBuffer());
  expect(isCutOff(whole)).toBe(false);
  expect(isCutOff(new Uint8Array([...whole, 1, 2, 3]))).toBe(false); // cameras put films behind their photos
  // Fractions are dropped from the length, so even 0.999 loses at least the last byte.
  for (const share of [0.3, 0.6, 0.999]) expect(isCutOff(whole.subarray(0, whole.length * share))).toBe(true);
});

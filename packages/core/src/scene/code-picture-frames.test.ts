/*
 * Checks the frames of code pictures on a slide of 1920 by 1080, where a new picture has scale 1
 * unless it lacks room.
 */
import { expect, test } from 'vitest';
import { newPictureFrame, refitPictureFrame } from './code-picture-frames.ts';

const SLIDE = { width: 1920, height: 1080 };

test('a new picture stands within the margins, also where its middle is wanted near the edge', () => {
  const corner = { x: 300, y: 1000 };
  // Centring gives x -450 and y 900; the margins of 96 and 54 move them to 96 and 1080 - 54 - 200
  // = 826.
  expect(newPictureFrame({ width: 1500, height: 200 }, corner, SLIDE)).toEqual({
    x: 96,
    y: 826,
    width: 1500,
    height: 200,
  });
  // The width may take 1728 at most, so the scale is 0.5.
  expect(newPictureFrame({ width: 3456, height: 200 }, corner, SLIDE)).toEqual({
    x: 96,
    y: 926,
    width: 1728,
    height: 100,
  });
});

test('a formula that had no picture yet stays within the frame that was drawn for it', () => {
  const frame = { x: 900, y: 0, width: 944, height: 1080 };
  const refitted = refitPictureFrame({ type: 'image', frame }, undefined, { width: 1500, height: 110 }, SLIDE)!;
  // The factor is 944 / 1500, and 110 times that is about 69.2.
  expect(refitted.width).toBe(944);
  expect(refitted.height).toBeCloseTo(69.2, 1);
});

/*
 * Paints one flat colour at several opacities, has it taken apart into colours and matte, and
 * reads a pixel of each: the colour has to be the one painted, and the matte as bright as the
 * paint was opaque.
 */
import { expect, test } from 'vitest';
import { MattedPicture } from './matted-picture.ts';

test.each([1, 0.5, 0.14])('what covers %d of what lies behind it keeps its colour', (opacity) => {
  const picture = document.createElement('canvas');
  Object.assign(picture, { width: 64, height: 64 });
  const context = picture.getContext('2d')!;
  context.globalAlpha = opacity;
  context.fillStyle = 'rgb(20 60 160)';
  context.fillRect(0, 0, 64, 64);
  const matted = new MattedPicture({ width: 64, height: 64 });
  matted.take(picture);
  const [red, green, blue] = matted.colors.getContext('2d')!.getImageData(32, 32, 1, 1).data;
  // An error counts only as far as the colour will show: at an opacity of 0.14 a channel may be
  // off by 14, as 14 × 0.14 is 1.96, but at 1 by less than 2.
  const seen = [red! - 20, green! - 60, blue! - 160].map((difference) => Math.abs(difference) * opacity);
  expect(Math.max(...seen)).toBeLessThan(2);
  // Row 16 here is row 32 of the picture, since the matte has half the rows.
  expect(matted.matte.getContext('2d')!.getImageData(32, 16, 1, 1).data[1]! / 255).toBeCloseTo(opacity, 1);
});

/*
 * Joins a plain orange picture with a matte of three bands and half the rows, then reads pixels
 * back through a canvas to check colour and coverage.
 */
import { expect, test } from 'vitest';
import { joinedWithMatte } from './matte-joiner.ts';

function filled(width: number, height: number, colors: readonly string[]): VideoFrame {
  const canvas = new OffscreenCanvas(width, height);
  const context = canvas.getContext('2d')!;
  for (const [index, color] of colors.entries()) {
    context.fillStyle = color;
    context.fillRect((index * width) / colors.length, 0, width / colors.length, height);
  }
  return new VideoFrame(canvas, { timestamp: 0 });
}

test('a picture lets through where its matte is dark, though that has fewer rows', async () => {
  const joined = await joinedWithMatte(filled(12, 8, ['#ff8000']), filled(12, 4, ['white', '#808080', 'black']));
  const context = new OffscreenCanvas(12, 8).getContext('2d')!;
  context.putImageData(joined, 0, 0);
  // Each band is 4 pixels wide, so these columns lie inside one each. Row 7 takes matte row
  // floor(7 * 4 / 8) = 3, the last.
  const pixels = [2, 6, 10].map((x) => Array.from(context.getImageData(x, 7, 1, 1).data));
  // The canvas stores colours multiplied by alpha, so a half-covered green may come back slightly
  // rounded, and a pixel with alpha 0 loses its colour.
  expect(pixels).toEqual([
    [255, 128, 0, 255],
    [255, expect.closeTo(128, -1), 0, 128],
    [0, 0, 0, 0],
  ]);
});

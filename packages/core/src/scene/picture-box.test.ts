/*
 * Checks the box of a picture by exact numbers, then its edge over many frame widths.
 */
import { expect, test } from 'vitest';
import { croppedImageBox } from './picture-box.ts';

const frame = { width: 400, height: 200 };
const square = { width: 100, height: 100 };

// Filling scales by max(4, 2) = 4, to 400 by 400. A focal y of 0 would put the top at 100, which
// is held at 0; flipped it becomes 1, giving -300, held at 200 - 400 = -200.
test.each([
  ['fills its frame around the focal point', 'fill', 1, 0.5, undefined, [0, -100, 400, 400]],
  ['never leaves a part of the frame empty', 'fill', 1, 0, undefined, [0, 0, 400, 400]],
  ['is cut on the other side when it is flipped', 'fill', 1, 0, 'vertical', [0, -200, 400, 400]],
  ['fits into its frame', 'fit', 1, 0.5, undefined, [100, 0, 200, 200]],
  ['can be smaller than its frame', 'fit', 0.5, 0.5, undefined, [150, 50, 100, 100]],
] as const)('a picture %s', (_, scaleMode, scale, y, flip, [left, top, width, height]) => {
  const picture = { scaleMode, crop: { scale, focalPoint: { x: 0.5, y } }, ...(flip && { flip }) };
  expect(croppedImageBox(frame, square, picture)).toEqual({ x: left, y: top, width, height });
});

test('a picture fills its frame to the edge at every size', () => {
  for (let width = 20; width < 900; width++) {
    const crop = { scale: 1, focalPoint: { x: 0, y: 0 } };
    const { x } = croppedImageBox({ width, height: 10 }, { width: 732, height: 500 }, { scaleMode: 'fill', crop });
    // Rounding can make the drawn width a trace shorter than the frame. Taken as shorter, it would
    // start at width / 2.
    expect(x).toBeCloseTo(0, 5);
  }
});

/*
 * Checks panning and trimming of cropped pictures, first with numbers that can be worked out by
 * hand, then with random pictures. The fixed cases share one picture and change single properties
 * of it. The random case trims a picture by some handle and compares where the whole picture lies
 * on the slide before and after, since only the frame may move.
 */
import { frameCenter, turnedPoint } from '@velmora/core/geometry/plane';
import type { Frame } from '@velmora/core/objects/records/property-values';
import { croppedImageBox } from '@velmora/core/scene/picture-box';
import * as fc from 'fast-check';
import { expect, it } from 'vitest';
import type { CroppedPicture } from '../../../shared/plans/crop-frame.ts';
import { panCrop, trimCrop } from './crop.ts';
import { RESIZE_HANDLES } from './resize.ts';

/**
 * The square picture fills the width of 200, so it is drawn 200 by 200, and 50 are hidden above
 * and below the frame.
 */
const picture: CroppedPicture = {
  frame: { x: 100, y: 100, width: 200, height: 100 },
  rotation: 0,
  natural: { width: 400, height: 400 },
  scaleMode: 'fill',
  crop: { scale: 1, focalPoint: { x: 0.5, y: 0.5 } },
};
const options = { handle: 'e', keepAspect: false, fromCenter: false, minimum: 10 } as const;

it('pans only where the picture is longer than its frame', () => {
  // The drawn width equals the frame's, so the 30 across are ignored. Down, 20 of 200 is 0.1,
  // which takes the focal point from 0.5 to 0.4.
  expect(panCrop(picture, { x: 30, y: 20 })).toEqual({ scale: 1, focalPoint: { x: 0.5, y: 0.4 } });
  // Turned back by 90 degrees, 20 to the left becomes 20 down inside the picture. That gives 0.4
  // again, which the flip mirrors to 0.6.
  expect(panCrop({ ...picture, flip: 'both', rotation: 90 }, { x: -20, y: 0 }).focalPoint).toEqual({ x: 0.5, y: 0.6 });
});

it('stops at the edge of the picture, and trims both sides from the centre', () => {
  // Only 50 of the picture lie below the frame, so 500 down ends at a height of 150.
  const tall = trimCrop(picture, { x: 0, y: 500 }, { ...options, handle: 's' });
  expect(tall.frame).toEqual({ x: 100, y: 100, width: 200, height: 150 });
  // From the centre the way counts twice: 200 - 60 = 140, and the left side moves in by 30.
  const both = trimCrop(picture, { x: -30, y: 0 }, { ...options, fromCenter: true });
  expect(both.frame).toEqual({ x: 130, y: 100, width: 140, height: 100 });
  expect(trimCrop(picture, { x: -500, y: 0 }, options).frame.width).toBe(10);
});

it('leaves the picture where it is on the slide, however it is turned, flipped and stretched', () => {
  const length = fc.integer({ min: 20, max: 900 });
  const cropped = fc.record({
    frame: fc.record({ x: length, y: length, width: length, height: length }),
    scale: fc.constantFrom({ x: 1, y: 1 }, { x: 2, y: 0.5 }),
    rotation: fc.constantFrom(0, 33, -90),
    natural: fc.record({ width: length, height: length }),
    scaleMode: fc.constantFrom('fill' as const, 'fit' as const),
    flip: fc.constantFrom(undefined, 'horizontal' as const, 'both' as const),
    crop: fc.record({
      scale: fc.constantFrom(1, 1.7),
      focalPoint: fc.record({ x: fc.constantFrom(0.3, 0.5), y: fc.constantFrom(0.5, 0.8) }),
    }),
  });
  const way = fc.record({ x: fc.integer({ min: -400, max: 400 }), y: fc.integer({ min: -400, max: 400 }) });
  fc.assert(
    fc.property(
      cropped,
      way,
      fc.constantFrom(...RESIZE_HANDLES),
      fc.boolean(),
      (before, offset, handle, keepAspect) => {
        const given = before as CroppedPicture;
        // trimCrop returns just the frame and the crop; the rest of the picture is carried over
        // unchanged.
        const after = { ...given, ...trimCrop(given, offset, { ...options, handle, keepAspect }) };
        const [was, is] = [cornersOnSlide(given), cornersOnSlide(after)];
        for (const [index, point] of is.entries()) {
          expect(Math.hypot(point.x - was[index]!.x, point.y - was[index]!.y)).toBeLessThan(0.5);
        }
      },
    ),
  );
});

/** The whole picture, as it would be seen without its frame. */
function cornersOnSlide({ frame, scale = { x: 1, y: 1 }, rotation, natural, scaleMode, crop, flip }: CroppedPicture) {
  // The box is laid out before the scale, then stretched, and turned last about the middle of its
  // own frame. That middle moves with a trim, so a turned picture stays put only if the crop makes
  // up for it. Two opposite corners are enough, as the rotation is the same before and after.
  const own = { width: frame.width / scale.x, height: frame.height / scale.y };
  const box: Frame = croppedImageBox(own, natural, { scaleMode, crop, ...(flip && { flip }) });
  return [
    { x: box.x, y: box.y },
    { x: box.x + box.width, y: box.y + box.height },
  ].map(({ x, y }) =>
    turnedPoint({ x: frame.x + x * scale.x, y: frame.y + y * scale.y }, rotation, frameCenter(frame)),
  );
}

/*
 * Checks the arithmetic behind pictures and media without a slide or a file: which share of a
 * picture is cut off at each side, and which milliseconds of a sound or film are trimmed or faded.
 */
import { expect, test } from 'vitest';
import { mediaPlayback } from './media-elements.ts';
import { pictureCrop } from './picture-records.ts';

test('pictures are cut as the slide shows them, and a mirrored one shows the same part of itself', () => {
  const frame = { x: 0, y: 0, width: 90, height: 100 };
  const crop = { scale: 1, focalPoint: { x: 1, y: 0.5 } };
  const size = { width: 100, height: 100 };
  const sides = (...given: Parameters<typeof pictureCrop>) => {
    const { l, t, r, b } = pictureCrop(...given);
    return [l, t, r, b].map((side) => side + 0); // without a zero below zero
  };
  expect(sides(frame, size, { crop })).toEqual([0.1, 0, 0, 0]);
  expect(sides(frame, size, { crop, flip: 'horizontal' })).toEqual([0.1, 0, 0, 0]);
  // The square picture fills only the middle 100 of 200, so each side is cut by less than nothing:
  // 50 of 100 are added as empty room.
  expect(sides({ ...frame, width: 200 }, size, { scaleMode: 'fit' })).toEqual([-0.5, 0, -0.5, 0]);
});

test.each([
  ['all of it', {}, undefined],
  ['without its end', { mediaTrim: { start: 0, end: 7.5 } }, { trim: { end: 2500 } }],
  ['nothing', { mediaTrim: { start: 9.9995 } }, { empty: true }],
  [
    'fades in the time there is',
    { mediaTrim: { start: 8 }, fadeIn: 3, fadeOut: 1 },
    { trim: { start: 8000 }, fade: { in: 1500, out: 500 } },
  ],
])('of a medium of ten seconds is played: %s', (_, playing, expected) => {
  expect(mediaPlayback(playing, 10)).toEqual(expected);
});

/*
 * Pins down the two ground measures on hand-written heights, flights first and then the held
 * height.
 */
import { expect, test } from 'vitest';
import type { GlbFlight } from './ground-contact.ts';
import { flightsOf, groundHold } from './ground-contact.ts';

// A foot spanning 0 to 5 counts as lifted above 0.8, 0.08 of the height 10. One spanning 0.1 stays
// below 0.2, so it never lifts.
test.each<[string, number[][], GlbFlight[]]>([
  [
    'both feet are off',
    [
      [0, 5, 5, 5, 0, 0],
      [0, 0, 5, 5, 5, 0],
    ],
    [{ start: 2, end: 3 }],
  ],
  [
    'it goes through the end',
    [[5, 5, 5, 0, 5, 5]],
    [
      { start: 0, end: 2 },
      { start: 4, end: 5.5 },
    ],
  ],
  ['it is a moment only', [[0, 5, 0, 0, 0, 5]], []],
  [
    'one foot stays on the ground',
    [
      [0, 5, 5, 5, 0, 0],
      [0, 0.1, 0.1, 0, 0, 0],
    ],
    [],
  ],
])('flights when %s', (_name, feet, flights) => {
  // Only y is read from a track.
  const tracks = feet.map((heights) => heights.map((y) => [0, y, 0] as const));
  // A flight still open at the last sample ends at the length, 5.5, not at sample 5.
  expect(flightsOf({ dt: 1, feet: tracks, root: [] }, 5.5, 10)).toEqual(flights);
});

// A window of 0.2 at steps of 0.1 needs three samples, so two 1s in a row lose to three 2s.
test.each<[string, number[], boolean, number | null]>([
  ['the lowest place held long enough', [5, 2, 2, 2, 5, 1, 1, 5], false, 2],
  ['none', [5, 4, 3, 2, 1, 0], false, null],
  ['one that goes on past the end', [1, 1, 5, 6, 7, 1, 1], true, 1],
  ['the same without repeating', [1, 1, 5, 6, 7, 1, 1], false, null],
  ['the whole of a short Action', [1, 1.01], true, 1.01],
  ['none without vertices', [Infinity, Infinity, Infinity, Infinity], false, null],
])('the ground is held at %s', (_name, heights, repeats, held) => {
  expect(groundHold(heights, 0.1, 0.2, 0.02, repeats)).toBe(held);
});

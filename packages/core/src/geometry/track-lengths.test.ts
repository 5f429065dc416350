/*
 * Stretches two tracks to a total, with and without floors.
 */
import { expect, test } from 'vitest';
import { stretchedTrackLengths } from './track-lengths.ts';

// With floors 150 and 0, the free track gets 300 - 150. With 250 and 0, the factor stays at 2.5,
// past the total.
test.each([
  ['in proportion', undefined, undefined, 300, [150, 150]],
  ['by their own lengths', [100, 300], undefined, 200, [50, 150]],
  ['around a track that its words hold open', undefined, [150, 0], 300, [150, 150]],
  ['but not below all floors', undefined, [250, 0], 300, [250, 250]],
  ['to nothing without floors', undefined, undefined, 0, [100, 100]],
])('stretches tracks %s', (_, authored, floors, total, lengths) => {
  expect(stretchedTrackLengths(authored, [100, 100], floors, total)).toEqual(lengths);
});

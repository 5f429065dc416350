/*
 * Checks that a selection is cut down to what is still there, and that both ways to deal with a
 * deleted active slide agree.
 */
import { expect, test } from 'vitest';
import { normalizeCompositeSelection, selectionAfterDeletion } from './selection.ts';

const slides = ['a', 'b', 'c'].map((id) => ({ id, objects: { box: { type: 'removal' as const } } }));
const selection = {
  activeSlideId: 'b',
  selectedSlideIds: ['c', 'b'],
  objectIds: ['box', 'gone'],
  primaryObjectId: 'gone',
};

test('slides are selected in their order, and only objects that are there', () => {
  // The primary object is gone, so the last object that remains takes its part.
  expect(normalizeCompositeSelection({ slides }, selection)).toEqual({
    activeSlideId: 'b',
    selectedSlideIds: ['b', 'c'],
    objectIds: ['box'],
    primaryObjectId: 'box',
  });
});

test('the slide in the place of a deleted one is selected', () => {
  const alone = { ...selection, selectedSlideIds: ['b'] };
  const left = { slides: [slides[0]!, slides[2]!] };
  const third = { activeSlideId: 'c', selectedSlideIds: ['c'], objectIds: [], primaryObjectId: null };
  // `b` stood at place 1 and `c` is the next one behind it that is left. The second function gets
  // there by `remaining[1]`.
  expect(normalizeCompositeSelection(left, alone, { slides })).toEqual(third);
  expect(selectionAfterDeletion(alone, new Set(['b']), ['a', 'c'], 1)).toEqual(third);
});

/*
 * Checks that slides are numbered from 1 by their place in the list, and that ranges go by these
 * numbers.
 */
import { expect, test } from 'vitest';
import { slideListNumbers, slidesInListRange } from './slide-numbers.ts';

test('a range takes the slides by their numbers in the list', () => {
  const slides = [{ id: 'a' }, { id: 'b' }, { id: 'c' }];
  expect(slideListNumbers(slides).get('c')).toBe(3);
  // The range may end past the list; one that ends before it begins is empty.
  expect(slidesInListRange(slides, 2, 9)).toEqual([{ id: 'b' }, { id: 'c' }]);
  expect(slidesInListRange(slides, 3, 2)).toEqual([]);
});

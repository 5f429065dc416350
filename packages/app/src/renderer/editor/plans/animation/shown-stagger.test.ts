/*
 * Rows pair the start times of a step's objects with the spacing and order read from them; uneven
 * gaps leave the seconds undefined and the order custom.
 */
import { expect, test } from 'vitest';
import { shownStagger } from './shown-stagger.ts';

test.each([
  [[0, 0, 0], { seconds: 0, order: 'forward' }],
  [[1, 1.2, 1.4], { seconds: 0.2, order: 'forward' }],
  [[0.4, 0.2, 0], { seconds: 0.2, order: 'backward' }],
  [[0.3, 0, 0.6], { seconds: 0.3, order: 'center-to-ends' }],
  [[0, 0.6, 0.3], { seconds: 0.3, order: 'custom' }],
  [[0, 0.1, 0.5], { seconds: undefined, order: 'custom' }],
])('objects that start at %j are told as %j', (starts, shown) => {
  expect(shownStagger(starts.map((start) => ({ start })))).toEqual(shown);
});

/*
 * Tests readMovieOptions from both sides: records that it gives back, and records that it refuses
 * with a message naming the field. The cases build on `least`, which holds just the required keys.
 */
import { expect, test } from 'vitest';
import { readMovieOptions } from './movie-options.ts';

const least = { resolution: 1080, 'slide-delay': 5, 'click-delay': 0 };

test('options are given back as far as they say something', () => {
  // false says no more than a missing key, so it is dropped from the result.
  expect(readMovieOptions({ ...least, transparentBackground: false }, 'm')).toEqual(least);
  const most = { ...least, slides: { first: 2, last: 2 }, codec: 'prores4444', transparentBackground: true };
  expect(readMovieOptions(most, 'm')).toEqual(most);
});

test.each<[string, object]>([
  ['"m" needs "click-delay".', { 'click-delay': undefined }],
  ['"m.resolution" must be 720, 1080, or 2160.', { resolution: 1081 }],
  ['"m.slide-delay" must be between 0 and 86400 seconds.', { 'slide-delay': -1 }],
  ['"m.slides" must run from one slide number to the same or a later one.', { slides: { first: 3, last: 2 } }],
  ['"m.transparentBackground" needs "m.codec" to be "prores4444".', { transparentBackground: true, codec: 'h264' }],
])('refused: %s', (message, change) => {
  // A change to undefined takes the key away, so "click-delay" counts as missing and not as a
  // wrong value.
  const options = Object.fromEntries(
    Object.entries({ ...least, ...change }).filter(([, value]) => value !== undefined),
  );
  expect(() => readMovieOptions(options, 'm')).toThrow(expect.objectContaining({ code: 'refused', message }));
});

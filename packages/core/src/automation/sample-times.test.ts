/*
 * Compares sample times of ranges and waits with short lists worked out by hand, and holds both
 * functions to 600 samples, where a given rate that needs more throws.
 */
import { expect, test } from 'vitest';
import { rangeTimes, waitTimes } from './sample-times.ts';

test('a range is looked at from its start to its end', () => {
  // At 10 a second, 0.25 seconds hold two whole steps, up to 0.7; the end is then added.
  expect(rangeTimes({ start: 0.5, end: 0.75 })).toEqual([0.5, 0.6, 0.7, 0.75]);
  expect(rangeTimes({ start: 0, end: 1 }, { rate: 2 })).toEqual([0, 0.5, 1]);
  expect(rangeTimes({ start: 1, end: 1 })).toEqual([1]);
});

test('a long range is looked at more seldom, and never without its end', () => {
  // At 10 a second 59.9 takes exactly 600 samples, but 60 would take 601, so its rate is halved.
  for (const end of [59.9, 60, 61.23, 100_000.5]) {
    const times = rangeTimes({ start: 0, end });
    expect(times.length).toBeLessThanOrEqual(600);
    expect(times.at(-1)).toBe(end);
  }
  expect(() => rangeTimes({ start: 0, end: 60 }, { rate: 10 })).toThrow(
    'The range takes 601 samples, and one request takes at most 600: lower "slides_measure_3d.sampleRate", or narrow',
  );
});

test('a loop is looked at through one period, and what stands still once', () => {
  // The sample at 0.5 is left out, because the loop is back at its start there.
  expect(waitTimes([{}, { period: 0.5 }], { rate: 4 })).toEqual([[0], [0, 0.25]]);
  const long = waitTimes([{ period: 7 }, {}, { period: 1e6 }]);
  expect(long.flat().length).toBeLessThanOrEqual(600);
  expect(() => waitTimes([{ period: 60 }, {}], { rate: 10 })).toThrow('The slide’s waits take 601 samples');
});

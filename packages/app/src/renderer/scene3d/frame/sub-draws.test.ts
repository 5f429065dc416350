/*
 * Checks how the moments of a shutter and the filter offsets are dealt out over the draws of one
 * picture, by count, weight and offsets used, and pins the offsets themselves.
 */
import { expect, test } from 'vitest';
import { madeFrame } from '../made-frames.ts';
import { FILTER_OFFSETS } from './filter-offsets.ts';
import { subDrawPlan } from './sub-draws.ts';

const [frame, { camera, lights, world }] = [madeFrame([]), madeFrame([])];
const exposed = (samples: number) => ({
  ...frame,
  shutter: Array.from({ length: samples }, (_, at) => ({ at, camera, lights, world, nodes: [] })),
});

// Three moments and 16 offsets share 48 slots. Offsets change every 3 slots and moments at 16 and
// 32, which cuts two runs in two: 16 + 2 = 18.
test.each([
  [1, 16, 16],
  [3, 16, 18],
  [8, 16, 16],
  [32, 16, 32],
  [5, 0, 5],
])('%i moments and %i offsets make a picture of %i, which weigh 1 together', (samples, offsets, count) => {
  const plan = subDrawPlan(samples > 1 ? exposed(samples) : frame, FILTER_OFFSETS.slice(0, offsets))!;
  expect(plan).toHaveLength(count);
  expect(plan.reduce((sum, { weight }) => sum + weight, 0)).toBeCloseTo(1, 10);
  // Offsets are told apart by identity; without them, each draw has undefined, which counts as
  // one.
  expect(new Set(plan.map((draw) => draw.offset)).size).toBe(Math.max(1, offsets));
});

test('one moment without offsets is drawn at once', () => {
  expect([subDrawPlan(frame), subDrawPlan(exposed(1))]).toEqual([undefined, undefined]);
});

test('the offsets of filtered pictures stay what they are', () => {
  // Adding 0 turns a rounded -0 into 0, which toEqual tells apart.
  const rounded = FILTER_OFFSETS.map(({ x, y }) => [x, y].map((offset) => Number(offset.toFixed(4)) + 0));
  expect([...rounded.slice(0, 4), rounded[15]]).toEqual([
    [0, -0.1853],
    [-0.2886, 0.1846],
    [0.2878, -0.5164],
    [-0.4871, -0.0601],
    [-0.7705, 0.1003],
  ]);
});

/*
 * Splits spreads into strokes and strokes into passes, and checks that variances add up again and
 * no pass steps too far.
 */
import { expect, test } from 'vitest';
import { MOST_TAPS, SEEN_DEVIATIONS, strokePasses, strokesOf } from './strokes.ts';

test.each([
  { xx: 9, xy: 0, yy: 9 },
  { xx: 4, xy: 0, yy: 25 },
  { xx: 30, xy: -12, yy: 8 },
  { xx: 8, xy: 8, yy: 8 },
])('two strokes spread as the blur does: %o', ({ xx, xy, yy }) => {
  const strokes = strokesOf({ xx, xy, yy });
  const sum = (of: (x: number, y: number) => number) =>
    strokes.reduce((all, { direction: { x, y }, deviation }) => all + deviation ** 2 * of(x, y), 0);
  // Variances of strokes laid one after the other add up. With 8, 8, 8 the shorter stroke has
  // deviation 0.
  expect(sum((x) => x * x)).toBeCloseTo(xx);
  expect(sum((x, y) => x * y)).toBeCloseTo(xy);
  expect(sum((_x, y) => y * y)).toBeCloseTo(yy);
});

test.each([0, 0.5, 4, 4.1, 20, 250])(
  'the passes of a stroke of %d add up to it, none of them in too long steps',
  (deviation) => {
    const passes = strokePasses(deviation);
    let smooth = 0;
    for (const pass of passes) {
      expect(pass.deviation * SEEN_DEVIATIONS).toBeLessThanOrEqual(MOST_TAPS * pass.step);
      // For 4.1 the second pass steps ceil(12.3 / 12) = 2 pixels, after a first one of deviation
      // 2.
      expect(pass.step).toBeLessThanOrEqual(Math.max(1, smooth + 1e-9));
      smooth = Math.hypot(smooth, pass.deviation);
    }
    expect(smooth).toBeCloseTo(deviation);
  },
);

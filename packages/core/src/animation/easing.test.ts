/*
 * Checks that easings give the expected numbers, that the range told for an easing agrees with
 * what sampling it finds, and that cutting and joining curves undo each other. One list of named
 * and extreme easings feeds the range test, and the edits are measured against the same
 * interpolation function as the rest.
 */
import { describe, expect, it } from 'vitest';
import { PRESENTATION_ANIMATION_INTERPOLATIONS, type Easing } from '../objects/motion-defaults.ts';
import { joinedInterpolation, sameInterpolation, splitInterpolation } from './easing-edits.ts';
import {
  bezierProgressRange,
  presentationAnimationInterpolated,
  presentationAnimationInterpolatedRange,
} from './easing.ts';

const EASINGS: readonly Easing[] = [
  ...PRESENTATION_ANIMATION_INTERPOLATIONS,
  { type: 'cubic-bezier', x1: 1, y1: -2, x2: 0, y2: 3 },
  { type: 'anticipate-overshoot', back: 1 },
  { type: 'bounce', bounciness: 1 },
  { type: 'elastic', amplitude: 0 },
  { type: 'elastic', amplitude: 0.4, period: 1 },
  { type: 'elastic', amplitude: 5, period: 0.2 },
  { type: 'spring', 'damping-ratio': 0.05 },
  { type: 'spring', 'damping-ratio': 1 },
  { type: 'spring', 'damping-ratio': 0.3, response: 0.4 },
];

describe('presentationAnimationInterpolated', () => {
  it('gives the numbers of a move that pulls back and goes past', () => {
    const easing: Easing = { type: 'anticipate-overshoot', back: 1 };
    const eased = [0.1, 0.5, 0.9].map((progress) => presentationAnimationInterpolated(progress, easing));
    // The move is symmetric about its middle: the values at 0.1 and 0.9 add up to 1, as do both
    // ends of the range.
    expect(eased).toEqual([-0.0204, 0.5, 1.0204].map((number) => expect.closeTo(number, 10)));
    expect(presentationAnimationInterpolatedRange(easing)).toEqual([
      expect.closeTo(-0.041205, 6),
      expect.closeTo(1.041205, 6),
    ]);
  });

  it.each(EASINGS)('runs from 0 to 1 and reaches exactly its range: %o', (easing) => {
    // Steps of 1/4000 include both ends. The duration 2 goes to the samples and to the range
    // alike, since it can change how a swing runs.
    const eased = Array.from({ length: 4001 }, (_, step) => presentationAnimationInterpolated(step / 4000, easing, 2));
    const [lowest, highest] = presentationAnimationInterpolatedRange(easing, 2);
    expect(eased[0]).toBeCloseTo(0, 10);
    // The end may miss 1 by just under 0.05, far more than the start may miss 0.
    expect(eased.at(-1)).toBeCloseTo(1, 1);
    expect(Math.min(...eased)).toBeCloseTo(lowest, 3);
    // The 1 is added because the range reaches the end value even where the samples stay a little
    // below it.
    expect(Math.max(...eased, 1)).toBeCloseTo(highest, 3);
  });

  it('lets a swing keep its own time only when the time of the move is known', () => {
    const elastic: Easing = { type: 'elastic', period: 0.5 };
    // An eighth of a move of length 2 is 0.25, half of the period 0.5. The swing is then past its
    // end, at about 1.42.
    expect(presentationAnimationInterpolated(0.125, elastic, 2)).toBeCloseTo(1 + 2 ** -1.25);
    expect(presentationAnimationInterpolated(0.2, elastic, 0)).toBe(presentationAnimationInterpolated(0.2, 'elastic'));
  });

  // Each row has two handle heights, then the lowest and highest progress. With both handles at
  // 1.5 the curve peaks near 1.299, since it is drawn towards its handles without reaching them.
  it.each([
    [-0.2, 1.2, -0.0196152, 1.0196152],
    [0.5, 0.5, 0, 1],
    [1.5, 1.5, 0, 1.2990381],
    [-0.5, 0, -0.1961524, 1],
  ])('finds how far a curve with the heights %f and %f strays', (y1, y2, lowest, highest) => {
    expect(bezierProgressRange(y1, y2)).toEqual([expect.closeTo(lowest, 6), expect.closeTo(highest, 6)]);
  });
});

describe('edits of easings', () => {
  it.each(['ease-in', 'ease-in-out', 'smooth', 'overshoot'] as const)('joins the two halves of %s again', (easing) => {
    const { before, after } = splitInterpolation(easing, 0.3)!;
    const middle = presentationAnimationInterpolated(0.3, easing);
    // The first half runs from 0 to 1 in its own square. Its middle is 0.15 of the whole move, and
    // its height must be scaled by the progress at the cut.
    const quarter = presentationAnimationInterpolated(0.5, before) * middle;
    expect(quarter).toBeCloseTo(presentationAnimationInterpolated(0.15, easing), 9);
    // Expects the name itself, so the joined handles must come within 1e-7 of the preset's.
    expect(joinedInterpolation(before, after, 0.3)).toBe(easing);
  });

  it('cuts nothing at the ends of a move, nor what is no curve', () => {
    expect(splitInterpolation(undefined, 0.5)).toEqual({ before: 'linear', after: 'linear' });
    expect(splitInterpolation('linear', 1)).toBeUndefined();
    for (const easing of ['hold', 'bounce', 'elastic', 'anticipate-overshoot'] as const) {
      expect(splitInterpolation(easing, 0.5)).toBeUndefined();
    }
  });

  it('knows the same motion in another spelling', () => {
    expect(sameInterpolation(undefined, 'linear')).toBe(true);
    expect(sameInterpolation('elastic', { type: 'elastic', amplitude: 1 })).toBe(true);
    const spring = { type: 'spring', 'damping-ratio': 0.5 } as const;
    // A response that is set makes another motion than one left out, even at 1.
    expect(sameInterpolation(spring, { ...spring, response: 1 })).toBe(false);
  });
});

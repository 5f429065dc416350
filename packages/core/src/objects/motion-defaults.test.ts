/*
 * Checks easing curves against a separately written Bézier formula, then reads partial motion and
 * transition records to see which defaults are filled in and which keys are refused.
 */
import { expect, test } from 'vitest';
import { readFormatValue } from '../values/read-value.ts';
import {
  EASING_POLYNOMIALS,
  easingControlPoints,
  ENTER_MOTION_VALUE,
  presentationAnimationBackBezier,
  TRANSITION_VALUE,
  type EasingName,
} from './motion-defaults.ts';

const TIMES = Array.from({ length: 11 }, (_, index) => index / 10);

test('a polynomial draws the same curve as the Bézier numbers of its name', () => {
  for (const [name, terms] of Object.entries(EASING_POLYNOMIALS)) {
    const [x1, y1, x2, y2] = easingControlPoints(name as EasingName)!;
    for (const s of TIMES) {
      // The curve parameter isn't the time: for `linear`, s = 0.1 gives time 0.028, so the
      // polynomial must be evaluated there.
      const time = bezier(x1, x2, s);
      const value = terms.reduce((sum, term, power) => sum + term * time ** power, 0);
      expect(value).toBeCloseTo(bezier(y1, y2, s), 12);
    }
  }
});

test('the back curves are exact', () => {
  const [x1, y1, x2, y2] = presentationAnimationBackBezier('anticipate', 2);
  for (const t of TIMES) {
    // With x1 = 1/3 and x2 = 2/3 the x coordinate equals the parameter, so y can be compared
    // directly at t.
    expect(bezier(x1, x2, t)).toBeCloseTo(t, 12);
    // This is t²((1 + back)t − back) with back = 2; at t = 0.5 it dips to −0.125.
    expect(bezier(y1, y2, t)).toBeCloseTo(t * t * (3 * t - 2), 12);
  }
});

test('a motion reads with everything that it leaves out', () => {
  // `delivery`, `duration` and `seed` have no default, so they stay absent.
  expect(readFormatValue(ENTER_MOTION_VALUE, { 'based-on': 'word', from: { scale: 0.5 } }, ['enter'])).toEqual({
    'based-on': 'word',
    from: { offset: { x: 0, y: 0 }, scale: 0.5, rotation: 0, blur: 0, opacity: 0, wipe: 1 },
    interpolation: 'ease-out',
    fade: 1,
    order: 'forward',
    spread: 3,
    pause: 0,
    progress: 1,
  });
});

test('a transition takes the keys of its type', () => {
  const read = (transition: object) => readFormatValue(TRANSITION_VALUE, transition, ['transition']);
  expect(read({ type: 'push', direction: 'up' })).toMatchObject({ type: 'push', direction: 'up', duration: 0.5 });
  expect(() => read({ type: 'push', color: 'accent' })).toThrow('color');
});

/** One coordinate of a Bézier curve from 0 to 1. */
function bezier(first: number, second: number, s: number): number {
  // The start point is 0 and adds no term; the end point 1 leaves s³.
  return 3 * first * s * (1 - s) ** 2 + 3 * second * s ** 2 * (1 - s) + s ** 3;
}

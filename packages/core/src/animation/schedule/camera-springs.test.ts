/*
 * Checks the spring states of CameraSprings against a made-up slide of two clicks, so no real
 * animation is sampled. Its target position is a plain function of the moment, which lets each
 * test change one click field or the waits and know where the target is. Expected places are
 * bounds, or the results of other runs, since the exact spring curve is computed elsewhere.
 */
import { describe, expect, it } from 'vitest';
import type { AnimationMoment } from '../records.ts';
import type { SpringConstraint } from './camera-trail.ts';
import { CameraSprings, type SpringSlide } from './camera-springs.ts';
import { positionInStep } from './timing-plan.ts';

const spring: SpringConstraint = {
  id: 'follow',
  type: 'position',
  target: 'car',
  axes: ['x', 'y', 'z'],
  relativeToTarget: true,
  strength: 1,
  spring: { dampingRatio: 0.7, response: 0.5 },
};

/** The car drives 100 units in the first click, and stands in the second. */
function slide(more: Partial<SpringSlide['clicks'][number]> = {}): SpringSlide {
  // Before the first click the target is at 0; in any click but 'go' it has already arrived, at
  // 100.
  const drives = ({ stepId, time }: AnimationMoment) => (stepId === null ? 0 : stepId === 'go' ? Math.min(time, 1) : 1);
  const click = { length: 1, at: 0, tailLoops: false, heldFrom: Infinity, seconds: 4 };
  return {
    springs: [spring],
    settleSeconds: 3,
    clicks: [
      { ...click, id: 'go', movesUntil: 1, ...more },
      { ...click, id: 'stay', movesUntil: 0 },
    ],
    targetsAt: (moment) => [{ x: 100 * drives(moment), y: 0, z: 0 }],
  };
}

const placeAt = (springs: CameraSprings, moment: AnimationMoment) => springs.at(moment)[0]!.at.x;

describe('CameraSprings', () => {
  it('trails what it follows, and comes to rest on it', () => {
    const springs = new CameraSprings(slide());
    expect(placeAt(springs, { stepId: null, time: 0 })).toBe(0);
    const halfway = placeAt(springs, { stepId: 'go', time: 0.5 });
    expect(halfway).toBeGreaterThan(20);
    expect(halfway).toBeLessThan(45);
    // The wait counts as time in 'go': 1 + 10 seconds, ten of them with the target at rest.
    expect(placeAt(springs, { stepId: 'stay', time: 0, waited: { go: 10 } })).toBeCloseTo(100, 5);
  });

  it('gives the same state in whatever order moments are asked for', () => {
    // The differing waits change the state in which 'stay' begins, so its kept run must be
    // replaced and not reused.
    const moments = [0.1, 0.9, 0.35, 0.9, 0.1].map((time) => ({ stepId: 'stay', time, waited: { go: time } }));
    const springs = new CameraSprings(slide());
    expect(moments.map((moment) => springs.at(moment))).toEqual(
      moments.map((moment) => new CameraSprings(slide()).at(moment)),
    );
  });

  it('stands still while a show holds the 3D layer', () => {
    const held = new CameraSprings(slide({ heldFrom: 1 }));
    const end = placeAt(held, { stepId: 'go', time: 1 });
    expect(end).toBeLessThan(95);
    // Exactly equal, since 61 seconds are cut to heldFrom and zero seconds into 'stay' return the
    // state unchanged.
    expect(placeAt(held, { stepId: 'stay', time: 0, waited: { go: 60 } })).toBe(end);
  });

  it('stays near a target that moves for days', () => {
    const days = { ...slide({ movesUntil: Infinity, tailLoops: true }) };
    const circles = { ...days, targetsAt: ({ time }: AnimationMoment) => [{ x: 50 * Math.sin(time), y: 0, z: 0 }] };
    const at = (time: number) => placeAt(new CameraSprings(circles), positionInStep(circles.clicks[0]!, time));
    // Whole circles, about 200,000 seconds, so both times find the target at the same phase.
    const rounds = Math.round(200_000 / (2 * Math.PI)) * 2 * Math.PI;
    expect(at(rounds + 30)).toBeCloseTo(at(30), 0);
  });
});

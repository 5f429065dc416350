/*
 * Curves are sampled at chosen times from a given prior value, and the results are compared with
 * numbers worked out by hand. Two helpers build a curve from bare moments and read it at several
 * times; the other checks cover the range of values, loops, limits of parameters and the mixing of
 * fills.
 */
import { describe, expect, it } from 'vitest';
import type { Fill } from '../../objects/records/property-values.ts';
import type { AnimationKeyframe, AnimationValue, PlayedCurve } from '../records.ts';
import { curveSampledValues, samplePresentationAnimationCurve, withinAnimationDomain } from './curve-sampling.ts';

type Moment = Partial<AnimationKeyframe> & { time: number; value: AnimationValue };

function curve(parameter: string, keyframes: readonly Moment[], rest: Partial<PlayedCurve> = {}): PlayedCurve {
  // Keyframes are named k0, k1 and so on by their place, which lets a loop refer to one.
  return {
    target: { objectId: 'card', parameter },
    keyframes: keyframes.map((keyframe, index) => ({ id: `k${index}`, ...keyframe })),
    ...rest,
  };
}

function sampled(of: PlayedCurve, prior: AnimationValue, ...times: number[]) {
  return times.map((time) => samplePresentationAnimationCurve(of, prior, time));
}

describe('samplePresentationAnimationCurve', () => {
  it('holds a value until its move begins, and jumps where it is told to', () => {
    const keyframes = [
      { time: 1, value: 0 },
      { start: 2, time: 3, value: 10 },
      { time: 4, value: 20, interpolation: 'hold' as const },
    ];
    // The move takes from 2 to 3, so 2.5 gives 5. The last keyframe holds, so 3.9 still gives 10
    // and 4 jumps to 20.
    expect(sampled(curve('blur', keyframes), 0, 1, 2, 2.5, 3, 3.9, 4, 9)).toEqual([0, 0, 5, 10, 10, 20, 20]);
  });

  it('starts from the value before it, at the start of its own step', () => {
    // Before 1 the prior value 20 stands; from there to 3 it moves to 10, passing 15 at 2.
    expect(sampled(curve('blur', [{ time: 3, value: 10 }], { from: 1 }), 20, 0.5, 1, 2, 3)).toEqual([20, 20, 15, 10]);
    expect(sampled(curve('blur', [{ time: 0, value: 10 }]), 20, 0)).toEqual([10]);
  });

  it('cuts an interrupted move off on its way', () => {
    // The move heads for 100 at 4, so 1.5 gives 37.5. At 2 the keyframe's own 7 takes over instead
    // of 50.
    const interrupted = { time: 2, value: 7, interrupted: { value: 100, end: 4 } };
    expect(sampled(curve('blur', [interrupted]), 0, 1, 1.5, 2)).toEqual([25, 37.5, 7]);
  });

  it('takes the value of the keyframe from its time on, however an easing swings', () => {
    const spring = { type: 'spring', 'damping-ratio': 0.1, response: 5 } as const;
    const [before, at] = sampled(curve('blur', [{ time: 1, value: 10, interpolation: spring }]), 0, 0.999999, 1);
    expect(before).not.toBeCloseTo(10, 0);
    expect(at).toBe(10);
  });

  it.each([
    ['repeat', [1.5, 2, 1, 1.5, 1.5]],
    ['ping-pong', [2.5, 2, 1, 1.5, 2.5]],
  ] as const)('goes on in a %s loop, also for years', (mode, values) => {
    // The loop is 2 long. At 3.5 it is 0.5 into the second round, which gives 1.5 when repeating
    // and 3 - 0.5 = 2.5 when running back.
    const keyframes = [
      { time: 1, value: 1 },
      { time: 3, value: 3 },
    ];
    const looping = curve('blur', keyframes, { loop: { mode, loopKeyframe: 'k0' } });
    expect(sampled(looping, 0, 3.5, 4, 5, 5.5, 4_000_000_003.5)).toEqual(values);
  });

  it('keeps numbers within what their parameter can hold', () => {
    const over = { time: 1, interpolation: { type: 'overshoot', back: 100 } } as const;
    const lowest = (parameter: string, prior: number, value: number) =>
      Math.min(...(curveSampledValues(curve(parameter, [{ ...over, value }]), [prior]) as number[]));
    expect(lowest('scale', 1, 0)).toBe(0);
    expect(lowest('scale.x', 1, 0.5)).toBe(0);
    // Both ends are negative, so 0.5 is stopped at 0. With ends on both sides of 0, as below, the
    // value may cross.
    expect(withinAnimationDomain({ parameter: 'scale.x' }, 0.5, 'model', [-1, -2])).toBe(0);
    expect(withinAnimationDomain({ parameter: 'scale.x' }, -0.5, 'model', [-1, 2])).toBe(-0.5);
    expect(withinAnimationDomain({ parameter: 'pointCount' }, 5.4, 'shape')).toBe(5);
  });

  it('zooms at an even rate', () => {
    // Halfway from 1 to 4 the scale is 2, doubling in each second; an even mix would give 2.5.
    const zoom = curve('scale', [{ time: 2, value: 4, exponentialScale: true }]);
    expect(sampled(zoom, 1, 1)).toEqual([2]);
  });

  it('mixes fills of one kind, and leaves others alone until the end', () => {
    const roles = { accent: '#000000' };
    const mix = (from: Fill, to: Fill) =>
      samplePresentationAnimationCurve(curve('fill', [{ time: 2, value: to }]), from, 1, {
        roles,
        objectType: 'shape',
      });
    const solid = (color: string): Fill => ({ type: 'solid', color });
    expect(mix(solid('accent'), solid('#FFFFFF'))).toEqual(solid('#808080'));
    // The red is fully transparent, so it lends no colour: the middle is pure blue at half
    // opacity.
    expect(mix(solid('#FF000000'), solid('#0000FF'))).toEqual(solid('#0000FF80'));

    const linear = (angle: number, ...positions: (number | undefined)[]): Fill => ({
      type: 'linear',
      angle,
      stops: positions.map((position) => ({ color: 'accent', ...(position !== undefined && { position }) })),
    });
    // The stop without a position counts as 0.5, halfway between its neighbours, so it mixes with
    // 1 to 0.75. Differing numbers of stops aren't mixed.
    expect(mix(linear(0, 0, undefined, 1), linear(90, 0, 1, 1))).toEqual(linear(45, 0, 0.75, 1));
    expect(mix(linear(0, 0, 1), linear(90, 0, 0.5, 1))).toEqual(linear(0, 0, 1));
    expect(mix({ type: 'none' }, solid('accent'))).toEqual({ type: 'none' });
  });
});

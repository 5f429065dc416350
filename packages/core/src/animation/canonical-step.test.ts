/*
 * The tests pass small steps through `canonicalPresentationStep` and check both what comes back
 * and what is refused. Most steps have one curve with one keyframe, `k1` at time 1, in which a
 * case changes only the fields it is about. Refusals are compared by the code of their message and
 * by their place, which is spelled as in files: `begin` for `start`, `motion-path` for `path`.
 */
import { describe, expect, it } from 'vitest';
import { canonicalPresentationStep } from './canonical-step.ts';
import type { AnimationKeyframe } from './records.ts';

/**
 * The value 1 suits opacity; parameters that hold points or fills need a value of their own in
 * `keyframe`.
 */
function stepWith(parameter: string, keyframe: Partial<AnimationKeyframe>) {
  const whole = { id: 'k1', time: 1, value: 1, ...keyframe };
  return { id: 'step', curves: [{ target: { objectId: 'card', parameter }, keyframes: [whole] }] };
}

const place = (parameter: string, ...keys: string[]) => [
  'steps',
  'step',
  'curves',
  `card.${parameter}`,
  'keyframes',
  'k1',
  ...keys,
];
const MOTION = ['motion-path', 'geometry'] as const;
const toSide = { value: { x: 1, y: 2 } };

describe('canonicalPresentationStep', () => {
  it('puts curves, cues and effects in their order and leaves out what goes without saying', () => {
    const step = canonicalPresentationStep({
      id: 'step',
      curves: [
        stepWith('opacity', { interpolation: 'linear' }).curves[0]!,
        stepWith('blur', { id: 'k2', interpolation: { type: 'bounce', bounciness: 0.25 } }).curves[0]!,
      ],
      cues: [],
      effects: [
        { objectId: 'title', kind: 'exit', effect: 'fade', duration: 1, delay: 0 },
        { objectId: 'card', kind: 'enter', effect: 'fade', duration: 1, delay: 2 },
      ],
    });
    // A strict comparison also fails on keys that are there but undefined, so it shows that
    // `cues`, the delay of 0 and the linear interpolation are really gone. `minDuration` is filled
    // in instead.
    expect(step).toStrictEqual({
      id: 'step',
      minDuration: 0,
      curves: [
        {
          target: { objectId: 'card', parameter: 'blur' },
          keyframes: [{ id: 'k2', time: 1, value: 1, interpolation: 'bounce' }],
        },
        { target: { objectId: 'card', parameter: 'opacity' }, keyframes: [{ id: 'k1', time: 1, value: 1 }] },
      ],
      effects: [
        { objectId: 'card', kind: 'enter', effect: 'fade', duration: 1, delay: 2 },
        { objectId: 'title', kind: 'exit', effect: 'fade', duration: 1 },
      ],
    });
  });

  // Times are judged against the keyframe's time of 1: a start at 1 isn't before it, and an end at
  // 0.5 comes too early. The path that ends at 0.000001 shows that ends are compared exactly.
  it.each([
    ['opacity', { start: 1 }, 'animation.keyframe-start', ['begin']],
    ['opacity', { interrupted: { value: 1, end: 0.5 } }, 'animation.interrupted-time', ['interrupted', 'time']],
    ['opacity', { path: { geometry: 'M0 0 L1 0' } }, 'animation.path-keyframe', ['motion-path']],
    ['opacity', { exponentialScale: true }, 'animation.exponential-scale-keyframe', ['exponential-scale']],
    ['opacity', { value: 2 }, 'format.must-be', ['value']],
    ['translation', { ...toSide, path: { geometry: 'M0 0 L1 0 Z' } }, 'animation.path-open', MOTION],
    ['translation', { ...toSide, path: { geometry: 'M0 0 L1 0.000001' } }, 'animation.path-ends', MOTION],
    ['translation', { ...toSide, path: { geometry: 'M0 0 L1 0 M0 0 L1 0' } }, 'animation.path-contour', MOTION],
    ['rotation', { value: { x: 0, y: 0, z: 90 } }, 'animation.rotation-whole', ['value', 'w']],
  ] as const)('refuses a keyframe of %s with %o', (parameter, keyframe, code, keys) => {
    expect(() => canonicalPresentationStep(stepWith(parameter, keyframe))).toThrow(
      expect.objectContaining({ at: place(parameter, ...keys), authorMessage: expect.objectContaining({ code }) }),
    );
  });

  it('accepts a motion path of one open line, and a move that is cut off where it was due', () => {
    // The end equals the keyframe's time, the earliest that is allowed.
    const keyframe = { ...toSide, path: { geometry: 'M0 0 L1 0' }, interrupted: { ...toSide, end: 1 } };
    const { curves } = canonicalPresentationStep(stepWith('translation', keyframe));
    expect(curves[0]!.keyframes[0]).toMatchObject(keyframe);
  });

  it('judges a value by the kind of its object, and reads it in the spelling of files', () => {
    const step = stepWith('fill', { value: 'accent' });
    const read = canonicalPresentationStep(step, [], { spelling: 'file', typeOf: () => 'shape' });
    // The short spelling "accent" becomes a whole fill once the reading says that values come from
    // a file.
    expect(read.curves[0]!.keyframes[0]!.value).toEqual({ type: 'solid', color: 'accent' });
    expect(() => canonicalPresentationStep(stepWith('rotation', {}), [], { typeOf: () => 'light' })).toThrow();
  });
});

/*
 * Follows effects on their way to curves and back to what the author wrote. Most slides here go
 * through `playableAnimation`, with a small sampler that supplies the values earlier steps have
 * left. The tests then compare the generated keyframes, the initial values and the issues, and
 * check that `authoredAnimation` undoes the expansion. The last ones ask directly where first
 * values and resting values come from.
 */
import { describe, expect, it } from 'vitest';
import type { ObjectRecord } from '../../objects/records/object-record.ts';
import type { AnimationKeyframe, AuthoredSlide, PresentationStep, StepEffect } from '../records.ts';
import { presentationAnimationTargetKey } from '../targets.ts';
import { effectiveValue } from '../values/object-values.ts';
import {
  authoredAnimation,
  effectRests,
  entranceInitialValues,
  playableAnimation,
  type EffectContext,
} from './expansion.ts';
import { BOUNCE_HEIGHT, PULSE_FACTOR, RISE_DISTANCE } from './presets.ts';

const frame = { x: 0, y: 0, width: 100, height: 100 };
/**
 * The odd values show up in the results: an entrance by fading must end at the card's own 0.5
 * rather than 1, and a pulse must return to 2 on x but to 1 on y and z. `hidden-path` has a trim
 * whose ends meet, so nothing of it is in sight.
 */
const objects = [
  { id: 'card', type: 'shape', shapeType: 'rectangle', frame, opacity: 0.5 },
  { id: 'mask', type: 'shape', shapeType: 'rectangle', frame, useAsMask: true },
  { id: 'robot', type: 'model', position: { x: 0, y: 0, z: 0 }, scale: { x: 2, y: 1, z: 1 } },
  { id: 'path', type: 'path', frame, geometry: 'M0 0L1 1', trim: { start: 0.2, end: 0.8 } },
  { id: 'hidden-path', type: 'path', frame, geometry: 'M0 0L1 1', trim: { start: 0.3, end: 0.3 } },
] as unknown as ObjectRecord[];

/** Each target as the steps before have left it. */
const context: EffectContext = {
  stepSampler: (slide) => {
    const sample = (stepId: string) => ({
      value: (target: { objectId: string; parameter: string }) => {
        const key = presentationAnimationTargetKey(target);
        // The steps are read on each call, not when the sampler is made: the expansion replaces
        // them in the same array as it goes, and a later effect must see the curves generated for
        // earlier ones.
        const before = slide.steps.slice(
          0,
          slide.steps.findIndex(({ id }) => id === stepId),
        );
        const last = before
          .flatMap(({ curves }) => curves)
          .findLast((curve) => presentationAnimationTargetKey(curve.target) === key);
        const initial = slide.initial?.find((each) => presentationAnimationTargetKey(each.target) === key);
        const object = slide.objects.find(({ id }) => id === target.objectId)!;
        // The latest curve wins over the initial value, and that over the object. `??` keeps 0 and
        // `false`, which are real values of hidden objects.
        return last?.keyframes.at(-1)!.value ?? initial?.value ?? effectiveValue(object, target.parameter);
      },
    });
    // Seconds passed to `inClick` are ignored, so it too answers with the values at the start of
    // the step.
    return { sample, inClick: sample };
  },
};

function step(id: string, effect: string, rest: Partial<StepEffect> = {}, curves: PresentationStep['curves'] = []) {
  const kind = rest.kind ?? 'enter';
  // `rest` comes last so that a test can replace the object, the kind or the duration.
  return { id, minDuration: 0, curves, effects: [{ objectId: 'card', kind, effect, duration: 1, ...rest }] };
}

function slideOf(...steps: PresentationStep[]): AuthoredSlide {
  return { objects, steps };
}

/** The generated keyframes of one step by the parameter they move. */
function moves(slide: AuthoredSlide, index = 0): Record<string, readonly Partial<AnimationKeyframe>[]> {
  const { curves } = playableAnimation(slide, context).steps[index]!;
  // Ids are dropped because they merely count the keyframes of a step. Keying by parameter alone
  // works as long as a step moves a single object; a second one with the same parameter would
  // overwrite the first.
  return Object.fromEntries(
    curves.map(({ target, keyframes }) => [target.parameter, keyframes.map(({ id: _id, ...keyframe }) => keyframe)]),
  );
}

/**
 * Same target as a fade of the card, so the two can't play in one step.
 */
const opacityCurve = {
  target: { objectId: 'card', parameter: 'opacity' },
  keyframes: [{ id: 'k1', time: 1, value: 0.2 }],
};

describe('playableAnimation', () => {
  it('plays an effect in place of keyframes on its object, and gives back what the author wrote', () => {
    const slide = slideOf(step('in', 'fade', {}, [opacityCurve]));
    const { issues, ...played } = playableAnimation(slide, context);

    expect(issues).toMatchObject([{ code: 'clashing-curves', stepId: 'in', objectId: 'card', curve: opacityCurve }]);
    // The fade needs no keyframe at time 0, because this derived value already holds the card at 0
    // until the step plays.
    expect(played.initial).toEqual([{ target: opacityCurve.target, value: 0 }]);
    // The `effect` mark is what later tells this curve from the author's own.
    expect(played.steps[0]!.curves).toEqual([
      {
        target: opacityCurve.target,
        keyframes: [{ id: 'effect:1', time: 1, value: 0.5, interpolation: 'ease-out' }],
        effect: 'card',
      },
    ]);
    // Marked curves are dropped and the held one returns. The initial values are empty again
    // because the author's list was kept aside when the entrance added to it.
    expect(authoredAnimation({ objects, ...played })).toEqual({ initial: [], steps: slide.steps });
  });

  it('leaves a slide without effects as it is', () => {
    const { steps } = slideOf({ id: 'plain', minDuration: 0, curves: [opacityCurve] });
    expect(playableAnimation(slideOf(...steps), context)).toEqual({ steps, issues: [] });
  });

  it('holds back a loop that starts past its end', () => {
    // Starting at second 1 of a step that lasts 1 second leaves nothing to repeat, so equality
    // already counts as past the end.
    const slide = slideOf({ id: 'loop', minDuration: 1, loopStart: 1, curves: [] });
    const { issues, ...played } = playableAnimation(slide, context);
    expect(issues).toMatchObject([{ code: 'loop-start-past-end', stepId: 'loop' }]);
    expect(played.steps[0]).not.toHaveProperty('loopStart');
    expect(authoredAnimation({ objects, ...played }).steps).toEqual(slide.steps);
  });

  it('holds back effects that their object can’t show', () => {
    const { issues } = playableAnimation(
      slideOf(step('a', 'fade', { objectId: 'mask' }), step('b', 'grow'), step('c', 'rise', { objectId: 'mask' })),
      context,
    );
    // Step `c` is missing on purpose: a mask can't show a fade, but it can rise.
    expect(issues.map(({ stepId, message }) => [stepId, message.code])).toEqual([
      ['a', 'animation.effect-unseen'],
      ['b', 'animation.parameter-type'],
    ]);
  });
});

describe('effects', () => {
  // Halfway points follow from duration and delay: a bounce of 1 second delayed by 1 peaks at 1.5
  // and lands at 2, and its first keyframe alone carries the `start`. Drawing ends at the path's
  // own 0.8, but for `hidden-path` an end of 0.3 would still meet the start at 0.3, so the whole
  // path from 0 to 1 is drawn instead.
  it.each([
    [
      'rise',
      {},
      { visible: [{ time: 0, value: true }], 'translation.y': [{ time: 1, value: 0, interpolation: 'ease-out' }] },
    ],
    [
      'pulse',
      { kind: 'emphasis', objectId: 'robot' },
      Object.fromEntries(
        ['x', 'y', 'z'].map((axis) => [
          `scale.${axis}`,
          [
            { time: 0.5, value: (axis === 'x' ? 2 : 1) * PULSE_FACTOR, interpolation: 'ease-out' },
            { time: 1, value: axis === 'x' ? 2 : 1, interpolation: 'ease-in' },
          ],
        ]),
      ),
    ],
    [
      'bounce',
      { kind: 'emphasis', delay: 1 },
      {
        'translation.y': [
          { start: 1, time: 1.5, value: -BOUNCE_HEIGHT, interpolation: 'ease-out' },
          { time: 2, value: 0, interpolation: 'ease-in' },
        ],
      },
    ],
    [
      'spin',
      { kind: 'emphasis', objectId: 'robot' },
      { 'rotation.z': [{ time: 1, value: -360, interpolation: 'ease-in-out' }] },
    ],
    ['draw', { objectId: 'path' }, { 'trim.end': [{ time: 1, value: 0.8, interpolation: 'ease-in-out' }] }],
    [
      'draw',
      { objectId: 'hidden-path' },
      {
        'trim.end': [{ time: 1, value: 1, interpolation: 'ease-in-out' }],
        'trim.start': [{ time: 0, value: 0, interpolation: 'hold' }],
      },
    ],
  ] as const)('%s moves what it should', (effect, rest, keyframes) => {
    // `toEqual` also fails when an effect moves a parameter that isn't listed.
    expect(moves(slideOf(step('a', effect, rest as Partial<StepEffect>)))).toEqual(keyframes);
  });

  it('brings an object back to where it was before it sank', () => {
    const slide = slideOf(step('out', 'sink', { kind: 'exit' }), step('in', 'fade'));
    expect(moves(slide)).toMatchObject({
      'translation.y': [{ time: 1, value: RISE_DISTANCE }],
      visible: [{ time: 1, value: false }],
    });
    // The sink left the card lowered and invisible, and a fade by itself moves nothing. The noted
    // resting place puts `translation.y` back to 0 at time 0, as the card becomes visible. Opacity
    // was untouched by the sink, so the fade has to set 0 itself before it climbs to 0.5.
    expect(moves(slide, 1)).toMatchObject({
      opacity: [
        { time: 0, value: 0, interpolation: 'hold' },
        { time: 1, value: 0.5 },
      ],
      'translation.y': [{ time: 0, value: 0, interpolation: 'hold' }],
      visible: [{ time: 0, value: true }],
    });
  });

  it('decides no first value that an earlier step has decided', () => {
    const keyed = { id: 'keys', minDuration: 0, curves: [opacityCurve] };
    // An initial 0 from the fade would change how the card looks before and during `keys`, where
    // the author's curve has the say. The target is reported in `keyedOff` instead.
    const { initial, keyedOff } = entranceInitialValues(slideOf(keyed, step('in', 'fade')), context);
    expect(initial).toEqual([]);
    expect(keyedOff).toEqual(new Map([['in', new Set(['card.opacity'])]]));
  });

  it('tells where the values of an effect come from', () => {
    const { rests, exits } = effectRests(
      slideOf(step('in', 'blur'), step('out', 'disappear', { kind: 'exit' })),
      context,
    );
    // An entrance rests at its end, here the blur of the object itself; an exit rests at its
    // beginning, which `disappear` fixes on its own.
    expect(rests.get('in')!.get('card.blur')).toEqual({ value: 0, source: 'object', endSource: 'object' });
    expect(rests.get('out')!.get('card.visible')).toMatchObject({ source: 'effect' });
    // Two steps give three snapshots, and the card is noted only once its exit has been expanded.
    expect(exits.map((each) => [...each.keys()])).toEqual([[], [], ['card']]);
  });
});

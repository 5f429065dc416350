/*
 * Takes effects out of steps or turns them into keyframes, and checks what is left of the slide or
 * why the edit is withheld. Each case builds a slide with a single rectangle, plans an operation
 * on it and, where there is one, applies it through a shared helper whose result can be sampled or
 * planned on again. Conversions are judged by comparing held samples of the slides before and
 * after at the same times. Where an effect must stay, the tests look at the sentence of the
 * refusal and at the missing operation.
 */
import { heldSample } from '@velmora/core/animation/edits/held-samples';
import { authoredAnimation } from '@velmora/core/animation/effects/expansion';
import type { EffectKind, PresentationStep } from '@velmora/core/animation/records';
import { animationEditRefusal } from '@velmora/core/edits/animation-checks';
import type { OperationRecord } from '@velmora/core/edits/operations';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { expect, test } from 'vitest';
import { applyToPlan } from '../../apply-to-plan.ts';
import { madePlan } from '../../made-slide.ts';
import { playingSlide } from '../recording/recorded-edits.ts';
import { newKeyframeId } from '../recording/resolve.ts';
import { slideOfPlan } from '../seen-slide.ts';
import { removeStepEffect } from './removal.ts';
import { conversionRefusal, convertEffectsToKeyframes } from './to-keyframes.ts';

const box = { id: 'box', type: 'shape', shapeType: 'rectangle', frame: { x: 0, y: 0, width: 100, height: 50 } };
const context = { size: { width: 1920, height: 1080 } };
/**
 * A step whose only content is one effect of length 0.5 on the box. Fields in more are spread
 * last, so they replace the defaults whole.
 */
const played = (id: string, kind: EffectKind, effect: string, more: Partial<PresentationStep> = {}) => ({
  id,
  minDuration: 0,
  curves: [],
  effects: [{ objectId: 'box', kind, effect, duration: 0.5 }],
  ...more,
});
/**
 * Needs a real operation: the exclamation mark only satisfies the type checker. Cases that expect
 * null look at the plan itself instead of coming through here.
 */
const after = (slide: ResolvedSlide, operation: OperationRecord | null) =>
  slideOfPlan(slide, applyToPlan(madePlan(slide), operation!));

test('a step goes with its only effect, and what played with it takes over its click', () => {
  const turn = { ...played('turn', 'emphasis', 'spin'), start: 'with-previous' as const };
  const slide = playingSlide([box], [played('in', 'enter', 'fade'), turn]);
  const { steps } = after(slide, removeStepEffect(slide, 'in', 'box'));
  expect(steps.map(({ id, start }) => [id, start])).toEqual([['turn', undefined]]);
  // The effect is there this time, so the null can only come from the lock.
  const locked = playingSlide([{ ...box, locked: true }], [played('in', 'enter', 'fade')]);
  expect(removeStepEffect(locked, 'in', 'box')).toBeNull();
});

test.each(['fade', 'rise', 'scale', 'blur', 'appear', 'wipe'])('“%s” plays the same as keyframes', (effect) => {
  const slide = playingSlide([box], [played('in', 'enter', effect)]);
  const converted = after(slide, convertEffectsToKeyframes(slide, 'in', ['box'], context, newKeyframeId));
  expect(authoredAnimation(converted).steps[0]).not.toHaveProperty('effects');
  const at = (each: ResolvedSlide, stepId: string | null, time: number) =>
    heldSample(each, { stepId, time }, context).parameterObjects[0];
  // Both ends of the effect and three times between them, so a wrong easing shows up as well as a
  // wrong start or end.
  for (const time of [0, 0.1, 0.25, 0.4, 0.5]) expect(at(converted, 'in', time)).toEqual(at(slide, 'in', time));
  // The look outside the steps is compared too, since a conversion may also write initial values.
  expect(at(converted, null, 0)).toEqual(at(slide, null, 0));
});

test.each([
  ['fade', 'exit', 'fade'],
  ['scale', 'emphasis', 'pulse'],
  ['rise', 'emphasis', 'bounce'],
  ['blur', 'enter', 'blur'],
] as const)('after “%s”, %s “%s” is converted before it or after it', (first, kind, second) => {
  const slide = playingSlide([box], [played('in', 'enter', first), played('next', kind, second)]);
  const authored = ({ objects, ...more }: ResolvedSlide) => ({ objects, ...authoredAnimation({ objects, ...more }) });
  const looks = (each: ResolvedSlide) =>
    ['in', 'next'].flatMap((stepId) =>
      [0, 0.2, 0.5].map((time) => heldSample(each, { stepId, time }, context).parameterObjects[0]),
    );
  // In either order the second conversion meets a neighbour that is keyframes already, while the
  // first meets one that is still an effect.
  for (const order of [
    ['in', 'next'],
    ['next', 'in'],
  ]) {
    let now = slide;
    for (const stepId of order) {
      const converted = after(now, convertEffectsToKeyframes(now, stepId, ['box'], context, newKeyframeId));
      // The slide between the two conversions has to be an acceptable edit as well, not only the
      // final one.
      expect(animationEditRefusal(authored(now), authored(converted), context)).toBeUndefined();
      now = converted;
    }
    expect(looks(now)).toEqual(looks(slide));
  }
});

test('an exit stays as long as an entrance brings the object back to where it was', () => {
  const slide = playingSlide([box], [played('out', 'exit', 'sink'), played('back', 'enter', 'rise')]);
  expect(conversionRefusal(slide, 'out', ['box'], context)).toContain('“Rise in” effect in “Step 2”');
  expect(convertEffectsToKeyframes(slide, 'out', ['box'], context, newKeyframeId)).toBeNull();
  const faded = playingSlide([box], [played('out', 'exit', 'sink'), played('back', 'enter', 'fade')]);
  expect(conversionRefusal(faded, 'out', ['box'], context)).toContain('“Fade in” effect in “Step 2”');
  // Once the entrance is keyframes, no later step has an enter effect for the box, which is what
  // the refusal of the exit looks for.
  const freed = after(slide, convertEffectsToKeyframes(slide, 'back', ['box'], context, newKeyframeId));
  expect(conversionRefusal(freed, 'out', ['box'], context)).toBeUndefined();
});

test.each([
  ['pulse', 'scale'],
  ['blink', 'rise'],
])('“%s” before its object enters by “%s” is converted after that', (emphasis, entrance) => {
  const slide = playingSlide([box], [played('early', 'emphasis', emphasis), played('in', 'enter', entrance)]);
  expect(conversionRefusal(slide, 'early', ['box'], context)).toContain('“Rectangle” enters later');
  expect(convertEffectsToKeyframes(slide, 'early', ['box'], context, newKeyframeId)).toBeNull();
  // Converting the entrance first lifts the refusal in the same way: the emphasis no longer has an
  // entrance effect after it.
  const freed = after(slide, convertEffectsToKeyframes(slide, 'in', ['box'], context, newKeyframeId));
  expect(convertEffectsToKeyframes(freed, 'early', ['box'], context, newKeyframeId)).not.toBeNull();
});

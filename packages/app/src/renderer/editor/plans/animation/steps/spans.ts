/** When a step does something, and with which objects. */
import { heldPrior } from '@velmora/core/animation/edits/held-samples';
import type { AnimationCurve, PresentationStep } from '@velmora/core/animation/records';
import { effectEnd } from '@velmora/core/animation/steps/step-reach';
import {
  effectivePresentationAnimationKeyframes,
  keyframeMoveStart,
} from '@velmora/core/animation/values/curve-keyframes';
import { sameData } from '@velmora/core/base/data/plain-data';
import { smallest } from '@velmora/core/base/numbers/rounding';
import { samplingContext } from '@velmora/core/scene/build/slide-objects';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import type { DrawnScene } from '../../../../session/submit-edit.ts';
import type { ValueBefore } from '../keyframes/remove-keyframes.ts';

/** Seconds within a step. */
export interface ObjectSpan {
  readonly objectId: string;
  readonly start: number;
  readonly end: number;
}

/** What the targets of a step hold just before it moves them. */
export function valuesBefore(slide: ResolvedSlide, stepId: string, { context, actions }: DrawnScene): ValueBefore {
  const values = samplingContext(context, actions);
  return (target) => heldPrior(slide, stepId, target, values);
}

/** In the order in which the objects are painted. */
export function stepObjectSpans(
  { objects }: Pick<ResolvedSlide, 'objects'>,
  { curves, cues = [], effects = [] }: PresentationStep,
  valueBefore: ValueBefore,
): readonly ObjectSpan[] {
  const spans = new Map<string, ObjectSpan>();
  const add = (objectId: string, start: number, end: number): void => {
    const known = spans.get(objectId);
    const joined = { start: Math.min(start, known?.start ?? start), end: Math.max(end, known?.end ?? end) };
    spans.set(objectId, { objectId, ...joined });
  };
  for (const curve of curves) {
    const last = effectivePresentationAnimationKeyframes(curve).at(-1);
    if (last) add(curve.target.objectId, curveChangeStart(curve, valueBefore), last.time);
  }
  for (const { time, cue } of cues) add(cue.object, time, time);
  for (const effect of effects) add(effect.objectId, effect.delay ?? 0, effectEnd(effect));
  const places = new Map(objects.map(({ id }, place) => [id, place]));
  const placeOf = ({ objectId }: ObjectSpan): number => places.get(objectId) ?? Infinity;
  return [...spans.values()].sort((a, b) => (placeOf(a) === placeOf(b) ? 0 : placeOf(a) - placeOf(b)));
}

/** Keyframes that only repeat what the target holds already are a wait. A curve of nothing else begins where it ends. */
export function curveChangeStart(curve: AnimationCurve, valueBefore: ValueBefore): number {
  const keyframes = effectivePresentationAnimationKeyframes(curve);
  const before = valueBefore(curve.target);
  const place = keyframes.findIndex(({ value, interrupted, path }) => interrupted || path || !sameData(value, before));
  const first = keyframes[place];
  if (!first) return keyframes.at(-1)?.time ?? 0;
  const waited = keyframes[place - 1]?.time ?? 0;
  return first.interpolation === 'hold' ? first.time : keyframeMoveStart(first, waited);
}

/** When the step does its first thing, or the first one with these objects. */
export function stepDelay(spans: readonly ObjectSpan[], objectIds?: ReadonlySet<string>): number {
  const counted = objectIds ? spans.filter(({ objectId }) => objectIds.has(objectId)) : spans;
  return counted.length === 0 ? 0 : smallest(counted.map(({ start }) => start));
}

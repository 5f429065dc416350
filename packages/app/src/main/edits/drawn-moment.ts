/** The objects of a slide as they are drawn at a moment of its animation, for edits made while one looks at it. */
import { type SlideSample, sampleSlide } from '@velmora/core/animation/sampling/sample-slide';
import { isRecord } from '@velmora/core/base/data/plain-data';
import { finiteNumber } from '@velmora/core/base/numbers/rounding';
import { type DrawnScene, sceneAtMoment } from '@velmora/core/edits/drawn-scene';
import type { KeyPath } from '@velmora/core/messages/any-message';
import { locationText } from '@velmora/core/messages/format-message';
import type { SlideEditContext } from './slide-edit-context.ts';

/** @param moment `{ stepId, time, ended? }`; a null step is the start */
export function sampledAt(view: SlideEditContext, moment: unknown, at: KeyPath): SlideSample {
  if (!isRecord(moment) || !finiteNumber(moment.time) || moment.time < 0) {
    throw new TypeError(`${locationText(at)} must be a step and a time in it`);
  }
  const { stepId, time, ended } = moment;
  const slide = view.materialized;
  if (stepId !== null && !slide.steps.some(({ id }) => id === stepId)) {
    throw new RangeError(`Unknown step "${String(stepId)}" in ${locationText(at)}`);
  }
  const { size, unitScale } = view.context.theme.master;
  const context = { size, unitScale, defaultScale: slide.defaultScale };
  const seen = { stepId: stepId as string | null, time, ...(ended === true && { ended: true as const }) };
  return sampleSlide(slide, slide, seen, { context });
}

export function drawnSceneAt(view: SlideEditContext, moment: unknown, at: KeyPath): DrawnScene {
  return sceneAtMoment(view.scene, sampledAt(view, moment, at));
}

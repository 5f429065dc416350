/**
 * Moments of a slide that a page holds. Gestures, fields and marks all ask for the one that their author looks at, again
 * and again: it is sampled once for the same objects and steps, however often the slide gets a new record.
 */
import { Memo } from '../../base/caches/carried.ts';
import type {
  ActionLengths,
  AnimationMoment,
  AnimationTarget,
  AnimationValue,
  AuthoredSlide,
  PresentationAnimation,
} from '../records.ts';
import { playedSlide, type PlayedSlide } from '../sampling/played-slide.ts';
import { sampleSlide, type SampledSlide, type SamplingContext, type SlideSample } from '../sampling/sample-slide.ts';
import { curvePriorsInStep } from '../sampling/step-values.ts';
import { animationOfSlide } from '../show-animation.ts';
import { NO_ACTIONS } from '../steps/action-lengths.ts';

/** A slide whose effects are curves already. */
export type HeldSlide = Pick<AuthoredSlide, 'initial' | 'steps'> & SampledSlide;

const animations = new Memo<HeldSlide['steps'], PresentationAnimation>();

function heldAnimation({ steps, initial }: Omit<HeldSlide, 'objects'>): PresentationAnimation {
  return animations.get(steps, newAnimation, initial);
}

function newAnimation(steps: HeldSlide['steps'], initial: HeldSlide['initial']): PresentationAnimation {
  return animationOfSlide({ steps, ...(initial && { initial }) });
}

const samples = new Memo<HeldSlide['objects'], SlideSample>();

/** The very same sample as before for the same moment of the same objects and steps. */
export function heldSample(
  slide: HeldSlide,
  { stepId, time, ended }: Pick<AnimationMoment, 'stepId' | 'time' | 'ended'>,
  context: SamplingContext,
): SlideSample {
  return samples.get(slide.objects, newSample, heldAnimation(slide), stepId, time, ended, context);
}

function newSample(
  objects: HeldSlide['objects'],
  animation: PresentationAnimation,
  stepId: string | null,
  time: number,
  ended: AnimationMoment['ended'],
  context: SamplingContext,
): SlideSample {
  return sampleSlide({ objects }, animation, { stepId, time, ...(ended && { ended }) }, { context });
}

/** What the target holds when the step begins to move it; nothing when the step doesn't. */
export function heldPrior(
  slide: HeldSlide,
  stepId: string,
  target: AnimationTarget,
  context: SamplingContext,
): AnimationValue | undefined {
  return curvePriorsInStep(slide, heldAnimation(slide), stepId, [target], context)[0]?.prior;
}

/** The clock of the slide. */
export function heldTiming(slide: HeldSlide, actions: ActionLengths = NO_ACTIONS): PlayedSlide {
  return playedSlide(heldAnimation(slide), slide.objects, actions);
}

/**
 * A slide's animation as a show plays it: one step for each click, as long as the click takes. Shows, movies and checks
 * all take it from here, so they agree on what plays.
 */
import { wholeMicroseconds } from '../base/numbers/rounding.ts';
import { namedRecord } from '../base/data/plain-data.ts';
import type { Transition } from '../presentation/file/records.ts';
import type { ResolvedSlide } from '../scene/resolution-types.ts';
import type {
  ActionLengths,
  AnimationClick,
  InitialValue,
  PlayedStep,
  PresentationAnimation,
  TimedAnimation,
  TimeSpan,
} from './records.ts';
import { NO_ACTIONS, stepClipEnds } from './steps/action-lengths.ts';
import { animationClicks, playedPresentationAnimation, timedPresentationAnimation } from './steps/clicks.ts';
import { shownPresentationAnimation } from './steps/shown-steps.ts';

type AnimatedSlide = Pick<ResolvedSlide, 'objects' | 'initial' | 'steps' | 'transition'>;

export interface ShowAnimation {
  readonly transition?: Transition;
  /** The slide gives way by itself, so many seconds after its last click. */
  readonly automaticTransition?: { readonly delay: number };
  /** The first click needs nobody who clicks. */
  readonly autoStart?: true;
  readonly initial?: readonly InitialValue[];
  readonly steps: readonly ShowStep[];
}
/** It lasts for its `minDuration`. */
export type ShowStep = Omit<PlayedStep, 'pass'>;

export function slideShowAnimation(slide: AnimatedSlide, actions: ActionLengths = NO_ACTIONS): ShowAnimation {
  const { transition, initial = [] } = slide;
  const { autoStart, steps } = playedPresentationAnimation(timedSlide(slide, actions));
  return {
    ...(transition && { transition }),
    ...(transition?.start === 'automatically' && { automaticTransition: { delay: transition.delay ?? 0 } }),
    ...(autoStart && { autoStart }),
    ...(initial.length > 0 && { initial }),
    steps: steps.map(({ pass, ...step }) => ({ ...step, minDuration: pass })),
  };
}

/** The animation that a slide's record holds. A first step that waits for nothing starts by itself. */
export function animationOfSlide({
  initial = [],
  steps,
}: Pick<AnimatedSlide, 'initial' | 'steps'>): PresentationAnimation {
  return {
    ...(steps[0]?.start !== undefined && { autoStart: true }),
    ...(initial.length > 0 && { initial }),
    steps,
  };
}

function timedSlide(slide: AnimatedSlide, actions: ActionLengths): TimedAnimation {
  const shown = shownPresentationAnimation(animationOfSlide(slide), slide.objects, actions);
  return timedPresentationAnimation(shown, slide.objects, actions);
}

/** The steps of a show by click, each with its time on the click's clock. */
export function slideClicks(slide: AnimatedSlide, actions: ActionLengths = NO_ACTIONS): readonly AnimationClick[] {
  return animationClicks(timedSlide(slide, actions).steps);
}

/** By the ids of the step and of the cue: when each Action plays on the clock of its click. */
export type ClipCueSpans = Readonly<Record<string, Readonly<Record<string, TimeSpan>>>>;

/** A clip that nothing ends plays for as long as its click. */
export function clipCueSpans(slide: AnimatedSlide, actions: ActionLengths = NO_ACTIONS): ClipCueSpans {
  return namedRecord(
    slideClicks(slide, actions).flatMap(({ members, end }) =>
      members.flatMap(({ step, start }) => {
        const clips = (step.cues ?? []).filter(({ cue }) => cue.type === 'clip');
        if (clips.length === 0) return [];
        const ends = stepClipEnds(step, actions);
        const spans = clips.map(({ id, time }) => {
          const own = ends.get(id);
          const until = own === undefined ? end : wholeMicroseconds(start + own);
          return [id, { start: wholeMicroseconds(start + time), end: until }] as const;
        });
        return [[step.id, namedRecord(spans)] as const];
      }),
    ),
  );
}

/**
 * What a show draws at a time: a slide at a moment of its animation, and on its way in the slide that was left. Displays,
 * movies and published presentations take it from here and draw the same.
 */
import type { AnimationMoment } from '@velmora/core/animation/records';
import type { ShowSchedule, SlideSchedule } from '@velmora/core/animation/schedule/show-schedule';
import { positionInStep } from '@velmora/core/animation/schedule/timing-plan';
import { clamp } from '@velmora/core/base/numbers/rounding';
import type { ShownShow } from './running-show.ts';
import type { ShowState } from './show-state.ts';
import { elapsedSeconds } from './slide-clock.ts';

export interface SlideMoment {
  readonly slide: number;
  readonly moment: AnimationMoment;
}

export interface ShownMoment extends SlideMoment {
  readonly transition?: {
    /** From 0 to 1, at an even rate. */
    readonly progress: number;
    /** The slide that is left. It stands still. */
    readonly departure: SlideMoment;
  };
}

const START: AnimationMoment = { stepId: null, time: 0 };

/** @param now on the show's clock, in milliseconds */
export function shownMoment({ state, left }: ShownShow, slides: ShowSchedule, now: number): ShownMoment {
  const seconds = elapsedSeconds(state, now);
  const standing = { slide: state.slide, moment: momentOf(state, slides[state.slide]!, seconds) };
  const { shownAt = 0, leftAt = 0 } = state;
  if (!left || seconds >= shownAt) return standing;
  const leaving = slides[left.slide]!;
  return {
    ...standing,
    transition: {
      progress: clamp(seconds / leaving.transitionDuration, 0, 1),
      departure: { slide: left.slide, moment: momentOf(left, leaving, leftAt) },
    },
  };
}

/** A step that waits for the transition to end hasn't begun. */
function momentOf({ step, stepAt = 0, waited }: ShowState, { steps }: SlideSchedule, seconds: number): AnimationMoment {
  const current = steps[step - 1];
  if (!current || seconds < stepAt) return START;
  const { id, duration, tailLoops = false } = current;
  return positionInStep({ id, length: duration, tailLoops, at: 0 }, seconds - stepAt, waited);
}

/** When a show goes on by itself: a self-playing one everywhere, any other from slides that give way by themselves. */
import type { ShowSchedule, SlideSchedule, SoundSpan } from '@velmora/core/animation/schedule/show-schedule';
import { largest } from '@velmora/core/base/numbers/rounding';
import type { ShowCommand, ShowState } from './show-state.ts';

/** Of a show that plays itself, in seconds. */
export interface AdvanceDelays {
  readonly slideDelay: number;
  readonly clickDelay: number;
}

/** What really happened on the displays, in milliseconds on the show's clock. */
export interface AdvanceFacts {
  /** The slide can't count as shown before. */
  readonly notBefore?: number;
  /** When sounds of the slide began, by the ids of their objects. */
  readonly soundsAt?: ReadonlyMap<string, number>;
  /** By how much the displays are behind. */
  readonly late?: number;
}

export interface AutomaticAdvance {
  /** In milliseconds on the show's clock. */
  readonly at: number;
  /** Null: the show is over. */
  readonly action: ShowCommand | null;
}

export function nextAutomaticAdvance(
  state: ShowState,
  slides: ShowSchedule,
  delays: AdvanceDelays | undefined,
  { notBefore = -Infinity, soundsAt, late = 0 }: AdvanceFacts = {},
): AutomaticAdvance | null {
  const { clock, clockHeld, goTo, keysVisible, advancePaused, shownAt = 0, stepAt = 0, step, loops } = state;
  const slide = slides[state.slide];
  const isHeld = clockHeld !== undefined || goTo !== undefined || keysVisible || advancePaused;
  if (!clock || !slide || isHeld) return null;

  const timeAt = (seconds: number): number => clock.startedAt + seconds * 1000;
  const endOf = (sounds: readonly SoundSpan[] = [], from: number): number =>
    largest(
      sounds.map(({ objectId, start = 0, end }) => {
        const began = soundsAt?.get(objectId);
        return began === undefined ? timeAt(from + end) : began + (end - start) * 1000;
      }),
    );
  const current = slide.steps[step - 1];
  const played = current ? Math.max(shownAt, stepAt + current.duration) : shownAt;
  const ready = Math.max(notBefore, timeAt(played) + late);
  const soundsDone = Math.max(ready, current ? stepSoundsEnd(state, current, endOf) : ready);

  if (step < slide.steps.length) {
    return delays ? { at: soundsDone + delays.clickDelay * 1000, action: { type: 'next' } } : null;
  }
  const hasNext = state.slide + 1 < slides.length || loops === true;
  const action = hasNext ? ({ type: 'next' } as const) : null;
  if (slide.automaticTransition) return { at: ready + slide.automaticTransition.delay * 1000, action };
  if (!delays) return null;
  const leavesAtOnce = slide.scroll && step > 0 && hasNext;
  const slideSoundsDone = Math.max(soundsDone, endOf(slide.sounds, shownAt));
  return { at: slideSoundsDone + (leavesAtOnce ? 0 : delays.slideDelay * 1000), action };
}

/** A step that came at its end starts its sounds then. */
function stepSoundsEnd(
  { stepAt = 0, shownAtEnd }: ShowState,
  { duration, sounds, shownSounds }: SlideSchedule['steps'][number],
  endOf: (sounds: readonly SoundSpan[] | undefined, from: number) => number,
): number {
  return shownAtEnd ? endOf(shownSounds, stepAt + duration) : endOf(sounds, stepAt);
}

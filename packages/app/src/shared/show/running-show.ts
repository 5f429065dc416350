/**
 * A show from command to command. Shows, movies and published presentations run it, so a movie plays exactly what a show
 * would.
 */
import type { ShowSchedule } from '@velmora/core/animation/schedule/show-schedule';
import { wholeMicroseconds } from '@velmora/core/base/numbers/rounding';
import { isPresenterCommand, type ReducedCommand, reduceShowCommand } from './show-commands.ts';
import { type ShowCommand, type ShowState, without } from './show-state.ts';
import {
  enterShowSlide,
  entersSlide,
  retimeShowState,
  type SlideEntry,
  withBlankScreen,
  withStepsBehind,
} from './slide-clock.ts';

/** What all moments of a show share. */
export interface ShowCourse {
  readonly slides: ShowSchedule;
  /** Somebody asked the system for less motion: slides and steps show how they end. */
  readonly reducedMotion?: boolean;
}

/** With a step, it and those before it are over. */
export type ShowBeginning = Pick<ShowState, 'slide'> &
  Partial<Pick<ShowState, 'step' | 'blankScreen' | 'notesVisible' | 'notesSize' | 'loops' | 'timerStartedAt'>> & {
    /** When that step began, on the clock of the show: it plays on from there. */
    readonly stepStartedAt?: number;
  };

export function beginShow(
  { stepStartedAt, ...beginning }: ShowBeginning,
  { slides, reducedMotion }: ShowCourse,
  now: number,
): ShowState {
  const state = { notesVisible: false, ...beginning, step: 0, blankScreen: null };
  const slide = slides[state.slide]!;
  const entered = enterShowSlide(state, slide, now, { played: !reducedMotion });
  const { step = 0, blankScreen } = beginning;
  const stepAt = stepStartedAt === undefined ? undefined : wholeMicroseconds((stepStartedAt - now) / 1000);
  const begun = withStepsBehind(entered, slide, step, stepAt);
  return blankScreen ? withBlankScreen(begun, blankScreen, now) : begun;
}

export interface AppliedCommand extends ReducedCommand {
  /** A slide began, be it the one that showed before. */
  readonly entered: boolean;
}

export function applyShowCommand(
  before: ShowState,
  command: ShowCommand,
  { slides, reducedMotion = false }: ShowCourse,
  now: number,
): AppliedCommand {
  const stepCounts = slides.map(({ steps }) => steps.length);
  const { state, outcome } = reduceShowCommand(before, command, stepCounts, now);
  if (outcome !== 'moved') return { state, entered: false, ...(outcome && { outcome }) };

  const isManual = command.type === 'next-slide' || command.type === 'previous' || command.type === 'previous-step';
  const moved: ShowState = isManual ? { ...state, advancePaused: true } : without(state, 'advancePaused');
  const timed = retimeShowState(before, moved, command, slides, now, reducedMotion);
  if (!entersSlide(command, moved)) return { state: timed, outcome, entered: false };
  const entry = entryOf(command, slides[before.slide]!, reducedMotion);
  return { state: enterShowSlide(timed, slides[timed.slide]!, now, entry), outcome, entered: true };
}

/** The transition belongs to the slide that is left. */
function entryOf({ type }: ShowCommand, left: ShowSchedule[number], reducedMotion: boolean): SlideEntry {
  const isNext = type === 'next' || type === 'next-instant';
  const played = type !== 'next-instant' && !reducedMotion;
  return {
    shownAt: type === 'next' && played ? left.transitionDuration : 0,
    played,
    withFirstStep: isNext && left.scroll === true,
  };
}

// What a show tells its pages

export interface ShownShow {
  readonly state: ShowState;
  /** How the show stood when it left the slide before. Its transition needs that. */
  readonly left?: ShowState;
  /** The last slide is over. */
  readonly ended?: true;
  /** The place of the slide to which the show goes on as soon as its 3D objects are there. */
  readonly awaits?: number;
}

/** From the end of a show the way back leads to its last slide as it stood. */
const LEADING_BACK: ReadonlySet<ShowCommand['type']> = new Set(['previous', 'previous-step']);

export function showAfter(shown: ShownShow, command: ShowCommand, course: ShowCourse, now: number): ShownShow {
  const { ended: hadEnded, ...standing } = shown;
  if (hadEnded && LEADING_BACK.has(command.type)) return standing;
  const { state, outcome, entered } = applyShowCommand(shown.state, command, course, now);
  const left = entered ? shown.state : shown.left;
  const staysEnded = outcome === 'ended' || (hadEnded && isPresenterCommand(command));
  return { state, ...(left && { left }), ...(staysEnded && { ended: true }) };
}

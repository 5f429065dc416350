/** The clock of the slide that shows: when it and its steps started, whichever way the presenter came to them. */
import type { SlideSchedule, ShowSchedule } from '@velmora/core/animation/schedule/show-schedule';
import { namedRecord } from '@velmora/core/base/data/plain-data';
import { wholeMicroseconds } from '@velmora/core/base/numbers/rounding';
import { type ShowCommand, type ShowState, without } from './show-state.ts';

/** Seconds on the clock of the slide. */
export function elapsedSeconds({ clock, clockHeld }: ShowState, now: number): number {
  return clockHeld ?? (clock ? wholeMicroseconds((now - clock.startedAt) / 1000) : 0);
}

/** The clock stands for as long as the slide is hidden. */
export function withBlankScreen(state: ShowState, blankScreen: ShowState['blankScreen'], now: number): ShowState {
  const seconds = elapsedSeconds(state, now);
  if (blankScreen !== null) return { ...state, blankScreen, ...(state.clock && { clockHeld: seconds }) };
  const running = without(state, 'clockHeld');
  return { ...running, blankScreen, ...(state.clock && { clock: { startedAt: now - seconds * 1000 } }) };
}

export interface SlideEntry {
  /** When the transition to the slide ends. */
  readonly shownAt?: number;
  /** False: everything shows how it ends. */
  readonly played?: boolean;
  /** The first step belongs to the transition. */
  readonly withFirstStep?: boolean;
}

/** Begins the slide on which the state stands. */
export function enterShowSlide(
  state: ShowState,
  { autoStart, steps }: SlideSchedule,
  now: number,
  { shownAt = 0, played = true, withFirstStep = false }: SlideEntry = {},
): ShowState {
  const [first] = steps;
  const startsItself = (autoStart || withFirstStep) && !state.advancePaused ? first : undefined;
  return {
    ...without(state, 'stepAt', 'shownAtEnd', 'clockHeld'),
    step: startsItself ? 1 : 0,
    clock: { startedAt: now },
    entry: (state.entry ?? 0) + 1,
    shownAt,
    waited: namedRecord<number>(),
    ...(startsItself && (played ? { stepAt: withFirstStep ? 0 : shownAt } : atItsEnd(startsItself, 0))),
  };
}

/**
 * The slide with so many of its steps behind it: they show how they end.
 *
 * @param stepAt when the last of them began, if it plays on
 */
export function withStepsBehind(state: ShowState, { steps }: SlideSchedule, count: number, stepAt?: number): ShowState {
  const step = Math.min(count, steps.length);
  if (step === 0) return state;
  if (stepAt !== undefined && step === count) return { ...without(state, 'shownAtEnd'), step, stepAt };
  return { ...state, step, ...atItsEnd(steps[step - 1]!, 0) };
}

/** For how many seconds the current step has played. Nothing when it showed its end at once. */
export function playedSeconds(state: ShowState, now: number): number | undefined {
  if (state.stepAt === undefined || state.shownAtEnd) return undefined;
  return Math.max(0, elapsedSeconds(state, now) - state.stepAt);
}

/** The step as if it had ended by that time. */
function atItsEnd({ duration }: { readonly duration: number }, seconds: number) {
  return { stepAt: wholeMicroseconds(seconds - duration), shownAtEnd: true } as const;
}

const STARTING_ANEW: ReadonlySet<ShowCommand['type']> = new Set(['next', 'next-instant', 'slide', 'go-to']);

/** Whether a move that ends in this state enters its slide from the start, even the slide that it came from. */
export function entersSlide({ type }: ShowCommand, { step }: ShowState): boolean {
  return STARTING_ANEW.has(type) && step === 0;
}

/**
 * The state after a move, with its times.
 *
 * @param atOnce nothing may move: steps show how they end
 */
export function retimeShowState(
  before: ShowState,
  after: ShowState,
  command: ShowCommand,
  slides: ShowSchedule,
  now: number,
  atOnce = false,
): ShowState {
  const { steps } = slides[after.slide]!;
  const seconds = elapsedSeconds(before, now);
  const current = steps[after.step - 1];
  const state = without(after, 'shownAtEnd', 'stepAt');
  if (before.slide !== after.slide || entersSlide(command, after)) {
    return {
      ...without(state, 'leftAt'),
      clock: { startedAt: now },
      shownAt: 0,
      waited: namedRecord<number>(),
      ...(before.clock && { leftAt: seconds }),
      ...(current && atItsEnd(current, 0)),
    };
  }

  const shownAt = Math.min(before.shownAt ?? seconds, seconds);
  if (after.step !== before.step + 1) {
    return { ...state, shownAt, waited: namedRecord<number>(), ...(current && atItsEnd(current, seconds)) };
  }
  const last = steps[before.step - 1];
  const waited = namedRecord(Object.entries(before.waited ?? {}));
  if (last && before.stepAt !== undefined) {
    waited[last.id] = Math.max(0, wholeMicroseconds(seconds - before.stepAt - last.duration));
  }
  const plays = command.type === 'next' && !atOnce;
  return { ...state, shownAt, waited, ...(plays ? { stepAt: seconds } : atItsEnd(current!, seconds)) };
}

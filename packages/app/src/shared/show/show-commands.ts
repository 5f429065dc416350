/** What a command makes of a show, but for the clock of its slide. */
import { clamp } from '@velmora/core/base/numbers/rounding';
import { NOTES_SIZES, type ShowCommand, type ShowState, USUAL_NOTES_SIZE, without } from './show-state.ts';
import { elapsedSeconds, withBlankScreen } from './slide-clock.ts';

export interface ReducedCommand {
  readonly state: ShowState;
  /** `ended`: there is nothing to go on to. Absent: the show stands where it stood. */
  readonly outcome?: 'moved' | 'ended';
}

type Position = Pick<ShowState, 'slide' | 'step'>;

/** Commands that a blank screen doesn't keep to itself. */
const PASSING_BLANK_SCREENS: ReadonlySet<ShowCommand['type']> = new Set([
  'toggle-blank-screen',
  'toggle-notes',
  'link',
]);

/** @param stepCounts how many steps each slide of the show has */
export function reduceShowCommand(
  state: ShowState,
  command: ShowCommand,
  stepCounts: readonly number[],
  now: number,
): ReducedCommand {
  // Comes first so that these commands leave the sheet of shortcuts, the switcher and a blank
  // screen as they are. Everything after this point closes the sheet.
  const presented = presenterCommand(state, command, now);
  if (presented) return { state: presented };

  const seen = without(state, 'keysVisible');
  // Has to run before goTo is removed below, since typing and stepping build on the digits so far.
  const switched = switcherCommand(seen, command, stepCounts.length);
  if (switched) return switched;

  const open = without(seen, 'goTo');
  // On a blank screen, a command such as next is used up by bringing the slide back: slide and
  // step stay, and the clock runs on from where it was held.
  if (open.blankScreen !== null && !PASSING_BLANK_SCREENS.has(command.type)) {
    return { state: withBlankScreen(open, null, now) };
  }
  switch (command.type) {
    case 'toggle-blank-screen': {
      const { screen } = command;
      // Asking for the screen that already shows takes it away; asking for the other colour
      // switches to it.
      return { state: withBlankScreen(open, screen === open.blankScreen ? null : screen, now) };
    }
    case 'toggle-notes':
      return { state: { ...open, notesVisible: !open.notesVisible } };
    default: {
      const seconds = elapsedSeconds(open, now);
      // The step is already counted but begins later. With stepAt at 1.5 and 0.8 seconds elapsed,
      // next starts it at 0.8 and ends the transition by then, without counting another step.
      const waits = command.type === 'next' && (open.stepAt ?? 0) > seconds;
      if (waits) return { state: { ...open, stepAt: seconds, shownAt: Math.min(open.shownAt ?? seconds, seconds) } };
      const position = destination(open, command, stepCounts);
      if (position) return { state: { ...open, ...position }, outcome: 'moved' };
      // Running out of slides ends the show for these two; next-slide on the last slide leaves it
      // standing.
      const isPastTheEnd = command.type === 'next' || command.type === 'next-instant';
      return { state: open, ...(isPastTheEnd && { outcome: 'ended' }) };
    }
  }
}

/** What concerns the presenter alone, and leaves all that is open as it is. */
export const isPresenterCommand = ({ type }: ShowCommand): boolean => PRESENTERS_OWN.has(type);

/**
 * Has to list the same types as the cases of presenterCommand, because isPresenterCommand answers
 * from this set alone.
 */
const PRESENTERS_OWN: ReadonlySet<ShowCommand['type']> = new Set([
  'toggle-keys',
  'reset-timer',
  'toggle-laser',
  'laser',
  'notes-size',
]);

/**
 * Undefined means that the command belongs to someone else. A command without effect still returns
 * the state, so that the caller stops there.
 */
function presenterCommand(state: ShowState, command: ShowCommand, now: number): ShowState | undefined {
  switch (command.type) {
    case 'toggle-keys':
      return state.keysVisible ? without(state, 'keysVisible') : { ...state, keysVisible: true };
    case 'reset-timer':
      return { ...state, timerStartedAt: now };
    case 'toggle-laser':
      return state.laser ? without(state, 'laser', 'laserAt') : { ...state, laser: true };
    case 'laser':
      if (!state.laser) return state;
      return command.at ? { ...state, laserAt: command.at } : without(state, 'laserAt');
    case 'notes-size': {
      const { notesSize = USUAL_NOTES_SIZE } = state;
      const last = NOTES_SIZES.length - 1;
      // Finds the nearest listed size that isn't smaller, or the last one if the current size
      // exceeds them all. From 20, a delta of 1 gives 24; at either end the size stays.
      const place = NOTES_SIZES.findIndex((size) => size >= notesSize);
      return { ...state, notesSize: NOTES_SIZES[clamp((place < 0 ? last : place) + command.delta, 0, last)]! };
    }
    default:
      return undefined;
  }
}

// The slide switcher

const MOST_DIGITS = 4;

function switcherCommand(state: ShowState, command: ShowCommand, count: number): ReducedCommand | undefined {
  const { goTo } = state;
  switch (command.type) {
    case 'go-to-open':
      return { state: goTo === undefined ? { ...state, goTo: '' } : state };
    case 'go-to-digit':
      if (!/^\d$/.test(command.digit)) return { state };
      // Keeps the latest digits: typing 5 after 1234 leaves 2345.
      return { state: { ...state, goTo: `${goTo ?? ''}${command.digit}`.slice(-MOST_DIGITS) } };
    case 'go-to-step': {
      if (goTo === undefined) return { state };
      // With nothing typed, stepping counts from the current slide: at index 2 the switcher means
      // 3, and a delta of 1 writes 4.
      return { state: { ...state, goTo: String(clamp(switcherNumber(state, count) + command.delta, 1, count)) } };
    }
    case 'go-to-back': {
      // Deleting the last digit closes the switcher, as does deleting when nothing is typed.
      const typed = (goTo ?? '').slice(0, -1);
      return { state: typed === '' ? without(state, 'goTo') : { ...state, goTo: typed } };
    }
    case 'go-to-close':
      return { state: without(state, 'goTo') };
    case 'go-to': {
      if (goTo === undefined && command.slide === undefined) return { state };
      // A slide in the command counts from 0, but the switcher counts from 1. Typing 99 in a show
      // of 10 slides gives 10, hence index 9.
      const slide = Math.min(command.slide ?? switcherNumber(state, count) - 1, count - 1);
      return { state: { ...without(state, 'goTo'), blankScreen: null, slide, step: 0 }, outcome: 'moved' };
    }
    default:
      return undefined;
  }
}

/** The slide that the open switcher means, counted from 1: the nearest one where no slide has the typed number. */
export function switcherNumber({ goTo = '', slide }: ShowState, count: number): number {
  return goTo === '' ? slide + 1 : clamp(Number(goTo), 1, count);
}

// Moves

/** Nothing where the command leads nowhere. */
function destination(
  { slide, step, loops }: ShowState,
  command: ShowCommand,
  stepCounts: readonly number[],
): Position | undefined {
  const slideAfter = (): Position | undefined => {
    if (slide + 1 < stepCounts.length) return { slide: slide + 1, step: 0 };
    return loops ? { slide: 0, step: 0 } : undefined;
  };
  switch (command.type) {
    case 'slide':
      // The lookup doubles as the range check: an index outside the show has no step count and
      // leads nowhere.
      return stepCounts[command.slide] === undefined ? undefined : { slide: command.slide, step: 0 };
    case 'next':
    case 'next-instant':
      // The step is the number already played, so a slide with 2 steps goes through 0, 1 and 2
      // before the next slide comes.
      return step < stepCounts[slide]! ? { slide, step: step + 1 } : slideAfter();
    case 'next-slide':
      return slideAfter();
    case 'previous':
      // Goes back to the start of this slide first; from there, to the start of the one before.
      // Looping doesn't lead backwards from the first slide.
      if (step > 0) return { slide, step: 0 };
      return slide > 0 ? { slide: slide - 1, step: 0 } : undefined;
    case 'previous-step':
      if (step > 0) return { slide, step: step - 1 };
      // Enters the slide before with all its steps played, so that going back continues from its
      // end.
      return slide > 0 ? { slide: slide - 1, step: stepCounts[slide - 1]! } : undefined;
    default:
      return undefined;
  }
}

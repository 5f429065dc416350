/**
 * Where a show stands, and everything that a presenter can do about it. The host of a show keeps the one state; its pages,
 * movies and published presentations all draw what it says.
 *
 * A slide has a clock of its own. Times on it are in seconds since the slide was entered; times of the show itself are in
 * milliseconds on the clock of whoever keeps the state.
 */
import type { Waits } from '@velmora/core/animation/records';
import type { Point } from '@velmora/core/objects/records/property-values';

export type BlankScreen = 'black' | 'white';

export interface ShowState {
  /** Its place among the slides of the show, which has no skipped ones. */
  readonly slide: number;
  /** How many of its steps have been played. */
  readonly step: number;
  readonly blankScreen: BlankScreen | null;
  readonly notesVisible: boolean;
  /** The sheet of shortcuts shows. */
  readonly keysVisible?: true;
  /** The slide switcher is open: the digits typed so far. */
  readonly goTo?: string;
  readonly laser?: true;
  /** From 0 to 1 across the slide and down. */
  readonly laserAt?: Point;
  readonly notesSize?: number;
  readonly timerStartedAt?: number;
  /** After the last slide comes the first one. */
  readonly loops?: true;
  /** Nothing goes on by itself until the presenter does. */
  readonly advancePaused?: true;

  // The clock of the slide
  readonly clock?: { readonly startedAt: number };
  /** The clock stands at this time: nobody sees the slide. */
  readonly clockHeld?: number;
  /** How often a slide has been entered. */
  readonly entry?: number;
  /** When the transition to the slide ends. */
  readonly shownAt?: number;
  /** When the current step started. */
  readonly stepAt?: number;
  /** The current step shows how it ends, and hasn't been played. */
  readonly shownAtEnd?: true;
  readonly waited?: Waits;
  /** When the slide before was left, on its own clock. */
  readonly leftAt?: number;
}

export type ShowCommand =
  | { readonly type: MoveCommand }
  | { readonly type: 'slide'; readonly slide: number }
  | { readonly type: 'link'; readonly target: string }
  | { readonly type: 'toggle-blank-screen'; readonly screen: BlankScreen }
  | { readonly type: 'toggle-notes' | 'toggle-keys' | 'reset-timer' | 'toggle-laser' }
  | { readonly type: 'laser'; readonly at?: Point }
  | { readonly type: 'notes-size'; readonly delta: 1 | -1 }
  | { readonly type: 'go-to-open' | 'go-to-back' | 'go-to-close' }
  | { readonly type: 'go-to-digit'; readonly digit: string }
  | { readonly type: 'go-to-step'; readonly delta: 1 | -1 }
  | { readonly type: 'go-to'; readonly slide?: number };

export type MoveCommand = 'next' | 'next-instant' | 'next-slide' | 'previous' | 'previous-step';

export const NOTES_SIZES = [12, 14, 16, 18, 20, 24, 28, 32, 40, 48] as const;
export const USUAL_NOTES_SIZE = 20;

type Passing = { [Key in keyof ShowState]-?: undefined extends ShowState[Key] ? Key : never }[keyof ShowState];

/** The very same state when it has none of them. */
export function without(state: ShowState, ...names: readonly Passing[]): ShowState {
  if (!names.some((name) => name in state)) return state;
  const left = Object.entries(state).filter(([name]) => !names.some((each) => each === name));
  return Object.fromEntries(left) as unknown as ShowState;
}

/**
 * Moves to another slide that are still on their way: the slide must be ready before anybody sees it, and the presenter may
 * have pressed something else by then. Only the last one lands.
 */
import type { ShowSchedule } from '@velmora/core/animation/schedule/show-schedule';
import { applyShowCommand } from './running-show.ts';
import type { ShowCommand, ShowState } from './show-state.ts';

export interface Landing extends Pick<ShowState, 'slide' | 'step' | 'stepAt'> {
  /** The step shows how it ends. */
  readonly atEnd: boolean;
  /** What to do when the slide is ready. */
  readonly action: ShowCommand & { readonly landing: true };
  /** What not to wait with: something lies open over the slides. */
  readonly atOnce?: ShowCommand;
}

/** Nothing when the command changes nothing; no landing when it stays on the slide. */
function landingOf(
  state: ShowState,
  command: ShowCommand,
  slides: ShowSchedule,
  now: number,
  reducedMotion = false,
): { readonly landing: Landing | null } | undefined {
  const { state: after, entered } = applyShowCommand(state, command, { slides, reducedMotion }, now);
  const { slide, step, stepAt, blankScreen, shownAtEnd } = after;
  const isAsBefore = slide === state.slide && step === state.step && stepAt === state.stepAt;
  if (!entered && isAsBefore && blankScreen === state.blankScreen) return undefined;
  if (slide === state.slide) return { landing: null };
  const isCovered = state.goTo !== undefined || state.keysVisible;
  return {
    landing: {
      slide,
      step,
      atEnd: shownAtEnd === true,
      ...(stepAt !== undefined && { stepAt }),
      action: { ...(command.type === 'go-to' ? { ...command, slide } : command), landing: true },
      ...(isCovered && { atOnce: { type: 'go-to-close' } }),
    },
  };
}

export interface TicketedLanding extends Landing {
  readonly ticket: number;
}

export interface LandingTickets {
  /** Null when nothing has to be waited for. */
  take(...words: Parameters<typeof landingOf>): TicketedLanding | null;
  /** Whether the move may be made now. It can't be made twice. */
  land(ticket: number): boolean;
  current(ticket: number): boolean;
  waiting(): boolean;
  drop(): void;
}

/** @param dropped hears of moves that won't be made */
export function landingTickets(dropped: (landing: TicketedLanding) => void = () => undefined): LandingTickets {
  let pending: TicketedLanding | null = null;
  let count = 0;
  const replace = (next: TicketedLanding | null): void => {
    const last = pending;
    pending = next;
    if (last && last.slide !== next?.slide) dropped(last);
  };
  return {
    take(...words) {
      const move = landingOf(...words);
      if (!move) return null;
      count += 1;
      replace(move.landing && { ...move.landing, ticket: count });
      return pending;
    },
    land(ticket) {
      if (pending?.ticket !== ticket) return false;
      pending = null;
      return true;
    },
    current: (ticket) => pending?.ticket === ticket,
    waiting: () => pending !== null,
    drop: () => replace(null),
  };
}

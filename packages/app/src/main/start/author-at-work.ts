/**
 * What the host follows at each window, and tells its page: whether the author may type, whether he rests so that others
 * have a turn, and how his keyboard types.
 */
import type { KeyboardLayout } from '@velmora/core/interface/commands/accelerators';
import type { Page, Windows } from '@velmora/shell/desktop-shell';
import { flushContract } from '../../shared/contracts/flush.ts';
import { windowContract } from '../../shared/contracts/window.ts';
import { KeyboardLayoutFollower } from '../keyboard-layout.ts';
import { StillWorkQueue } from '../media/movie-stills/work-queue.ts';
import { tellPage } from '../requests/page-events.ts';
import { RestGate } from '../rest-gate.ts';
import { AheadPreparations } from '../runtime/ahead-preparations.ts';
import type { AuthorQuestions } from '../windows/author-questions.ts';
import { WindowSeals } from '../windows/window-seals.ts';
import type { ApplicationParts } from './parts.ts';

interface Needed {
  readonly windows: Windows;
  readonly questions: AuthorQuestions;
  readonly pageOf: (id: number) => Page | undefined;
  readonly layoutChanged: (layout: KeyboardLayout) => void;
}

/**
 * Makes the one rest gate that the other services share, and joins the followers to the pages.
 * They know windows by id only, so each message looks its page up first and is dropped when the
 * window has gone.
 */
export function authorAtWork({
  windows,
  questions,
  pageOf,
  layoutChanged,
}: Needed): Pick<ApplicationParts, 'restGate' | 'seals' | 'ahead' | 'keyboard'> {
  const restGate = new RestGate();
  const seals = new WindowSeals({
    questions,
    // The result says whether an answer is worth waiting for. A missing page gives false. A
    // hanging page is still sent the message, in case it recovers, but also gives false.
    send: (window, message) => {
      const page = pageOf(window);
      if (page) tellPage(page, flushContract.onFlush, message);
      return page !== undefined && !page.isHanging; // whoever quits doesn't wait for that one
    },
  });
  // The gate is passed twice, once directly and once within a queue that takes one job at a time,
  // so both hold back for the same author.
  const ahead = new AheadPreparations({
    gate: restGate,
    turns: new StillWorkQueue(1, restGate),
    tell(window, hasTurn) {
      const page = pageOf(window);
      if (page) tellPage(page, windowContract.onAheadTurn, hasTurn);
    },
  });
  // A layout belongs to the computer and not to one window, so every page hears of it, and after
  // them the menus through layoutChanged.
  const keyboard = new KeyboardLayoutFollower((layout) => {
    for (const { page } of windows.all()) tellPage(page, windowContract.onKeyboardLayout, layout);
    layoutChanged(layout);
  });
  return { restGate, seals, ahead, keyboard };
}

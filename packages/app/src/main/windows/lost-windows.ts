/**
 * Windows whose page died or hangs. The author decides whether they come back; a browser that dies takes all windows along, and
 * then one answer holds for all of them.
 */
import { text } from '@velmora/core/interface/text/current-text';
import { reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import type { Questions, Window } from '@velmora/shell/desktop-shell';

export interface LostWindow {
  /** Loads the page anew, or opens another window in place of one that is gone. */
  readonly reopen: () => Promise<void>;
  readonly giveUp: () => Promise<void>;
}

export class LostWindows {
  readonly #questions: Pick<Questions, 'ask'>;
  readonly #unsettled = new Set<Window>();
  readonly #lostBefore = new WeakSet<Window>();
  /** The author's answer for the windows of a dead browser, while it is awaited. */
  #answerForAll: Promise<boolean> | undefined;

  constructor(questions: Pick<Questions, 'ask'>) {
    this.#questions = questions;
  }

  /**
   * Called each time the page of a window dies or hangs. A window that doesn't come back is asked about once more.
   *
   * @param over takes the question back: the page, which only hung, answers again
   */
  async settle(window: Window, { reopen, giveUp }: LostWindow, over?: AbortSignal): Promise<void> {
    if (this.#unsettled.has(window)) return; // it got worse while the author is asked already
    this.#unsettled.add(window);
    let comesBack: boolean;
    try {
      comesBack = !window.isDestroyed && (await this.#isWanted(window, over));
      if (over?.aborted) return;
      if (!comesBack && window.isDestroyed) comesBack = await this.#areAllWanted();
    } catch (error) {
      if (over?.aborted) return; // nobody has to be asked any more
      if (over && !window.isDestroyed) throw error;
      reportUnexpectedError(error);
      comesBack = true; // on a computer that is too busy for the question, no window may vanish without a word
    } finally {
      this.#unsettled.delete(window);
    }
    if (!comesBack) return giveUp();
    try {
      await reopen();
    } catch (error) {
      reportUnexpectedError(error);
      await ((await this.#areAllWanted()) ? reopen() : giveUp());
    }
  }

  #areAllWanted(): Promise<boolean> {
    this.#answerForAll ??= this.#isWanted(undefined).finally(() => (this.#answerForAll = undefined));
    return this.#answerForAll;
  }

  async #isWanted(window: Window | undefined, signal?: AbortSignal): Promise<boolean> {
    const { message: first, again, detail, reopen, close } = text.appWindow.crashed;
    const message = window && this.#lostBefore.has(window) ? again : first;
    if (window) this.#lostBefore.add(window);
    const question = { type: 'error', message, detail, buttons: [reopen, close], ...(signal && { signal }) } as const;
    return (await this.#questions.ask(window, question)).response === 0;
  }
}

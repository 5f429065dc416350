/**
 * Seals: before the host acts on a presentation as a whole, its window commits what the author is still typing, sends
 * every update, and takes no input until it is told to go on. A window that asks its author something isn't hurried.
 */
import { randomUUID } from 'node:crypto';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { CellsPlace, FlushRequest, FlushResponse } from '../../shared/contracts/flush.ts';
import type { AuthorQuestions } from './author-questions.ts';
import { EditRefusedError } from './open-presentations.ts';

export interface WindowSealsHost {
  /** False when the window can't be reached. */
  readonly send: (window: number, message: FlushRequest) => boolean;
  readonly questions: Pick<AuthorQuestions, 'asking' | 'onChanged'>;
}

export type SealAnswer =
  | {
      readonly status: 'committed';
      readonly requestId: string;
      readonly document: number;
      readonly throughSequence: number;
      readonly openCell?: CellsPlace | undefined;
    }
  | { readonly status: 'refused' | 'arriving' | 'timeout' | 'gone'; readonly requestId: string };

interface PendingSeal {
  readonly settle: (answer: SealAnswer) => void;
  readonly timeout: number;
  timer: NodeJS.Timeout | undefined;
}

export class WindowSeals {
  readonly #host: WindowSealsHost;
  readonly #pending = new Map<number, Map<string, PendingSeal>>();
  #onAsking: ((window: number) => void) | undefined;

  constructor(host: WindowSealsHost) {
    this.#host = host;
    host.questions.onChanged((window) => this.#setClocks(window));
  }

  request(window: number, reason: string, timeout: number, closes = false): Promise<SealAnswer> {
    const requestId = randomUUID();
    return new Promise((settle) => {
      const seals = this.#pending.get(window) ?? new Map<string, PendingSeal>();
      this.#pending.set(window, seals);
      seals.set(requestId, { settle, timeout, timer: undefined });
      if (this.#isAsking(window)) this.#onAsking?.(window);
      else this.#startClock(window, requestId);
      const message: FlushRequest = { kind: 'seal', requestId, reason, ...(closes && { closes }) };
      if (!this.#host.send(window, message)) this.#settle(window, { status: 'gone', requestId });
    });
  }

  /** An answer that comes too late, or twice, changes nothing. */
  respond(window: number, response: FlushResponse): void {
    const { requestId, committed, arriving, document, throughSequence, openCell } = response;
    const answer = { status: 'committed', requestId, document, throughSequence, openCell } as const;
    this.#settle(window, committed ? answer : { status: arriving ? 'arriving' : 'refused', requestId });
  }

  resume(window: number, requestId: string): void {
    this.#host.send(window, { kind: 'resume', requestId });
  }

  /** The window is gone, or no longer shows a presentation. */
  release(window: number): void {
    for (const requestId of this.#pending.get(window)?.keys() ?? [])
      this.#settle(window, { status: 'gone', requestId });
  }

  /** While the work runs, the clock of a window that asks its author stands still, and the hook is told of it. */
  async awaitingAuthors<Result>(onAsking: (window: number) => void, work: () => Promise<Result>): Promise<Result> {
    this.#onAsking = onAsking;
    this.#setAllClocks();
    try {
      return await work();
    } finally {
      this.#onAsking = undefined;
      this.#setAllClocks();
    }
  }

  #isAsking(window: number): boolean {
    return this.#onAsking !== undefined && this.#host.questions.asking(window);
  }

  #setAllClocks(): void {
    for (const window of this.#pending.keys()) this.#setClocks(window);
  }

  #setClocks(window: number): void {
    const seals = [...(this.#pending.get(window) ?? [])];
    if (!this.#isAsking(window)) {
      for (const [requestId, { timer }] of seals) if (!timer) this.#startClock(window, requestId);
      return;
    }
    const running = seals.filter(([, { timer }]) => timer);
    for (const [, seal] of running) {
      clearTimeout(seal.timer);
      seal.timer = undefined;
    }
    if (running.length > 0) this.#onAsking?.(window);
  }

  #startClock(window: number, requestId: string): void {
    const seal = this.#pending.get(window)?.get(requestId);
    if (!seal) return;
    seal.timer = setTimeout(() => this.#settle(window, { status: 'timeout', requestId }), seal.timeout);
    seal.timer.unref();
  }

  #settle(window: number, answer: SealAnswer): void {
    const seals = this.#pending.get(window);
    const seal = seals?.get(answer.requestId);
    if (!seals || !seal) return;
    seals.delete(answer.requestId);
    if (seals.size === 0) this.#pending.delete(window);
    clearTimeout(seal.timer);
    seal.settle(answer);
  }
}

export interface SealedWindow {
  readonly document: number;
  /** The last update of the window that the seal covers. */
  readonly throughSequence: number;
  /** Where its author types in a cell: what is typed there may not be whole yet. */
  readonly openCell?: CellsPlace | undefined;
  readonly resume: () => void;
}

/** How long a window may take to commit its edit. */
export const SEAL_PATIENCE = 5000;

/** How often a window is asked again whose files are on their way: large ones may take a minute. */
const MOST_ARRIVAL_WAITS = 12;

/** Nothing when the window is gone. Fails, with the window taking input again, when it can't finish its edit. */
export async function sealWindow(
  seals: WindowSeals,
  window: number,
  reason: string,
  timeout = SEAL_PATIENCE,
  closes = false,
): Promise<SealedWindow | undefined> {
  let answer = await seals.request(window, reason, timeout, closes);
  for (let waits = 0; answer.status === 'arriving' && waits < MOST_ARRIVAL_WAITS; waits++) {
    const next = seals.request(window, reason, timeout, closes);
    seals.resume(window, answer.requestId); // the next one keeps the window from taking input
    answer = await next;
  }
  if (answer.status === 'gone') return undefined;
  const resume = () => seals.resume(window, answer.requestId);
  if (answer.status === 'committed') {
    const { document, throughSequence, openCell } = answer;
    return { document, throughSequence, openCell, resume };
  }
  resume();
  const { activeEditRefused, filesArriving } = text.presentationRuntime;
  if (answer.status === 'arriving') throw new EditRefusedError(filesArriving, window);
  if (answer.status === 'refused') throw new EditRefusedError(activeEditRefused, window);
  throw new AuthorError(text.presentationRuntime.windowUnresponsive);
}

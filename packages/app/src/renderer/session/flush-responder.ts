/**
 * The window's part of a seal: the host is about to save or close the presentation, so the window finishes what its
 * author is typing, says up to which update that is, and takes no input until it is told to go on.
 */
import { type FlushRequest, OUTSIDE_CHANGE } from '../../shared/contracts/flush.ts';
import { editorSessions } from '../kit/editor-sessions.ts';
import type { RuntimeStateStore } from './runtime-state.ts';
import type { SessionPort } from './session-port.ts';
import type { DocumentUpdateQueue } from './update-queue.ts';

/** False when the open edit can't be finished. `arriving`: it is, but files that the author asked for aren't there yet. */
export type CommitOutcome = boolean | 'arriving';
/** Finishes the open edit. */
export type CommitEdits = (closes: boolean) => CommitOutcome | Promise<CommitOutcome>;

export interface FlushResponderParts {
  readonly port: Pick<SessionPort, 'onFlush' | 'runtimeFlushed'>;
  readonly store: RuntimeStateStore;
  readonly queue: DocumentUpdateQueue;
  /** The number of the window's copy of the document, 0 without one. */
  readonly document: () => number;
}

export class FlushResponder {
  readonly #parts: FlushResponderParts;
  /** The reasons of open requests, the latest last. */
  readonly #open = new Map<string, string>();
  /** Those who finish edits, the one who does so now last. */
  readonly #bound: CommitEdits[] = [];
  #committing = 0;
  /** What its author did meanwhile goes on once input is taken again. */
  #waiting: (() => void)[] = [];

  constructor(parts: FlushResponderParts) {
    this.#parts = parts;
    parts.port.onFlush((request) => {
      if (request.kind === 'resume') this.#resume(request.requestId);
      else void this.#flush(request);
    });
  }

  /** Takes over from whoever finished edits before, until what comes back is called. */
  bind(commit: CommitEdits): () => void {
    this.#bound.push(commit);
    return () => {
      const at = this.#bound.lastIndexOf(commit);
      if (at >= 0) this.#bound.splice(at, 1);
    };
  }

  /** Whether edits may begin: finishing the open one is an edit, too. */
  admits(): boolean {
    return this.#open.size === 0 || this.#committing > 0;
  }

  /** Settles once they may. */
  async admitted(): Promise<void> {
    while (!this.admits()) await new Promise<void>((goOn) => this.#waiting.push(goOn));
  }

  forget(): void {
    this.#open.clear();
    this.#goOn();
  }

  #goOn(): void {
    const waiting = this.#waiting;
    this.#waiting = [];
    for (const goOn of waiting) goOn();
  }

  async #flush({ requestId, reason, closes = false }: Extract<FlushRequest, { readonly kind: 'seal' }>): Promise<void> {
    const { port, queue, document: documentNumber } = this.#parts;
    this.#open.set(requestId, reason);
    const openCell = editorSessions.session?.openCell;
    // Half a figure is another one: beside what a program wrote, it waits until its author confirms it.
    const outcome = openCell && reason === OUTSIDE_CHANGE ? true : await this.#commit(closes);
    // The host may have given up waiting meanwhile. Then nobody would lift the pause.
    if (this.#open.has(requestId)) this.#showReason();
    const document = documentNumber();
    const throughSequence = queue.updates().sequence;
    const isSent = await queue.enqueue(queue.captureDocumentFence()).catch(() => false);
    const committed = outcome === true && isSent;
    const isArriving = outcome === 'arriving' && isSent;
    const response = {
      requestId,
      committed,
      ...(isArriving && { arriving: true }),
      document,
      throughSequence,
      ...(openCell && { openCell }),
    };
    await port.runtimeFlushed(response).catch(() => undefined); // the host is gone, and its question with it
  }

  async #commit(closes: boolean): Promise<CommitOutcome> {
    this.#committing += 1;
    try {
      this.#parts.queue.writeHeldNow();
      return (await this.#bound.at(-1)?.(closes)) ?? true; // nobody has anything to finish
    } catch {
      return false;
    } finally {
      this.#committing -= 1;
    }
  }

  #resume(requestId: string): void {
    this.#open.delete(requestId);
    this.#showReason();
    this.#goOn();
  }

  #showReason(): void {
    const inputPausedReason = [...this.#open.values()].at(-1) ?? null;
    this.#parts.store.setState({ inputPausedReason });
  }
}

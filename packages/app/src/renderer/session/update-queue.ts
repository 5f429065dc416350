/**
 * The one lane on which a window changes its presentation.
 *
 * What the author types goes to the host as updates, one after the other: the next is sent once the host has dealt with
 * the one before. Everything else that reads or changes the presentation runs as a job in the same lane, behind the
 * updates that were there before it, so it meets the document that its author saw.
 */
import type { DocumentUpdate, UpdateAcknowledgement } from '../../shared/contracts/runtime-edits.ts';
import type { RuntimeStateStore } from './runtime-state.ts';
import type { SessionPort } from './session-port.ts';

/** True once every update that it covers has reached the host, false when the document is another one by then. */
export type DocumentFence = () => Promise<boolean>;

export interface FencedJobOptions {
  /** Doesn't wait for updates: they are given up. */
  readonly discardPending?: boolean;
  /** Waits until the window shows all that was typed. */
  readonly readsDocument?: boolean;
}

export type QueuePort = Pick<SessionPort, 'runtimeDocumentUpdate' | 'runtimePublishTyping'>;

export class DocumentUpdateQueue {
  readonly #port: QueuePort;
  readonly #store: RuntimeStateStore;
  readonly #published: (sessionId: string, sequence: number) => Promise<boolean>;
  #pending: DocumentUpdate[] = [];
  #lastSequence = 0;
  #acknowledged = 0;
  /** How many updates the window has been shown. */
  #shown = 0;
  #generation = 0;
  #heldWrite: (() => void) | undefined;
  #tail: Promise<unknown> = Promise.resolve();
  #waiting = 0;

  /** @param published settles when the window has the publication, or never will */
  constructor(
    port: QueuePort,
    store: RuntimeStateStore,
    published: (sessionId: string, sequence: number) => Promise<boolean>,
  ) {
    this.#port = port;
    this.#store = store;
    this.#published = published;
  }

  /** Something was done that the window's state may not tell yet: the host publishes typing a little later. */
  get commandsWaiting(): boolean {
    return this.#waiting > 0 || this.#acknowledged > this.#shown;
  }

  updates(): { readonly generation: number; readonly sequence: number } {
    return { generation: this.#generation, sequence: this.#lastSequence };
  }

  send(update: Omit<DocumentUpdate, 'sequence'>): void {
    this.#lastSequence += 1;
    this.#pending.push({ ...update, sequence: this.#lastSequence });
    // An update that fails stays, and the next job sends it again.
    this.enqueue(this.captureDocumentFence()).catch(() => undefined);
  }

  enqueue<Result>(job: () => Result | Promise<Result>): Promise<Result> {
    this.writeHeldNow();
    this.#waiting += 1;
    const result = this.#tail.then(job);
    const end = (): void => void (this.#waiting -= 1);
    this.#tail = result.then(end, end);
    return result;
  }

  /** Null when the job was skipped, since the document that it was meant for is gone. */
  enqueueFenced<Result>(
    job: () => Result | Promise<Result>,
    { discardPending = false, readsDocument = false }: FencedJobOptions = {},
  ): Promise<Result | null> {
    this.writeHeldNow();
    const generation = this.#generation;
    const fence = this.captureDocumentFence();
    return this.enqueue(async () => {
      if (generation !== this.#generation) return null;
      if (!discardPending && !(await fence())) return null;
      if (readsDocument && !(await this.showTyping())) return null;
      return job();
    });
  }

  captureDocumentFence(): DocumentFence {
    const [generation, target] = [this.#generation, this.#lastSequence];
    return async () => {
      if (generation !== this.#generation) return false;
      for (let next = this.#pending[0]; next && next.sequence <= target; next = this.#pending[0]) {
        const answer = await this.#port.runtimeDocumentUpdate(next);
        if (generation !== this.#generation) return false;
        this.#acknowledge(next, answer);
      }
      if (this.#acknowledged < target) {
        throw new Error(`The document authority acknowledged only update ${this.#acknowledged}, not ${target}`);
      }
      return true;
    };
  }

  async settle(): Promise<void> {
    this.writeHeldNow();
    await this.enqueue(this.captureDocumentFence());
  }

  /** False when the document is another one by then. */
  async showTyping(): Promise<boolean> {
    const [typed, generation] = [this.#acknowledged, this.#generation];
    const session = this.#store.getState().snapshot?.sessionId;
    if (typed <= this.#shown || session === undefined) return true;
    const { sequence } = await this.#port.runtimePublishTyping({ sessionId: session });
    const isShown = await this.#published(session, sequence);
    if (!isShown || generation !== this.#generation) return false;
    this.#shown = Math.max(this.#shown, typed);
    return true;
  }

  /** Keeps a write for later; whatever is asked for next runs it first. */
  holdWrite(write: (() => void) | null): void {
    this.#heldWrite = write ?? undefined;
    const writeHeld = write !== null;
    if (this.#store.getState().writeHeld !== writeHeld) this.#store.setState({ writeHeld });
  }

  writeHeldNow(): void {
    const write = this.#heldWrite;
    if (!write) return;
    this.holdWrite(null);
    write();
  }

  /** The document is another one. What was typed into the old one and hasn't been sent is dropped. */
  restart(): void {
    this.#generation += 1;
    this.#pending = [];
    this.#lastSequence = this.#acknowledged = this.#shown = 0;
  }

  #acknowledge({ sessionId, sequence }: DocumentUpdate, answer: UpdateAcknowledgement): void {
    const { appliedSequence } = answer;
    if (answer.sessionId !== sessionId || !Number.isSafeInteger(appliedSequence) || appliedSequence < sequence) {
      throw new Error('The document authority returned an invalid update acknowledgment');
    }
    this.#acknowledged = Math.max(this.#acknowledged, appliedSequence);
    this.#pending = this.#pending.filter((update) => update.sequence > this.#acknowledged);
  }
}

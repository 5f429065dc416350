/**
 * Whether the presentation is saved, why not, and when it is tried again.
 *
 * An autosave is due one delay after the first change that isn't saved, not after the last: somebody who types without
 * a pause must not wait for ever. A failed save is tried again after longer and longer pauses. While the files are
 * unsound (stalled), they are looked at every two seconds, since nothing may report that they were mended.
 */
import type { Issue } from '@velmora/core/issues/issue';
import type { PersistenceState } from '../../shared/contracts/runtime-snapshot.ts';

export interface Stall {
  readonly message: string;
  readonly advice?: string;
  readonly issues?: readonly Issue[];
  readonly folderMissing?: true;
}

export interface PersistenceOptions {
  readonly autosaveDelay: number;
  /** The number of the document's last change that belongs into the files. */
  readonly ordinal: () => number;
  /** Whether changes made here wait for somebody else who writes the files. Undefined when this window does. */
  readonly awaitsOthers?: () => boolean | undefined;
  /** Settles when it has saved, or couldn't. */
  readonly autosave: () => Promise<void>;
  /** Saving fails, and is tried again later and later: what was typed since must not wait for that. */
  readonly keep: () => void;
  readonly look: () => void;
  readonly changed: () => void;
}

const LOOK_AGAIN = 2000;
const FIRST_RETRY = 2000;
const LONGEST_RETRY = 30_000;

export class Persistence {
  readonly #options: PersistenceOptions;
  #savedOrdinal: number;
  #firstUnsaved: number | undefined;
  #isSaving = false;
  #stall: Stall | undefined;
  #stalledAt = 0;
  #failure: string | undefined;
  #retryDelay = FIRST_RETRY;
  #autosave: NodeJS.Timeout | undefined;
  /** An autosave waits for its turn or runs. What asks for another one meanwhile gets it afterwards. */
  #autosaving: { isAwaited: boolean } | undefined;
  #keep: NodeJS.Timeout | undefined;
  #look: NodeJS.Timeout | undefined;
  #isClosed = false;

  constructor(options: PersistenceOptions) {
    this.#options = options;
    this.#savedOrdinal = options.ordinal();
  }

  get state(): PersistenceState {
    const { localChanges } = this;
    if (this.#stall) return { status: 'stalled', localChanges, ...this.#stall };
    if (this.#failure !== undefined && localChanges) {
      return { status: 'failed', localChanges, message: this.#failure, saveError: this.#failure };
    }
    if (this.#isSaving) return { status: 'saving', localChanges };
    return { status: localChanges ? 'dirty' : 'saved', localChanges };
  }

  get localChanges(): boolean {
    return this.#options.awaitsOthers?.() ?? this.#options.ordinal() > this.#savedOrdinal;
  }

  get stall(): Stall | undefined {
    return this.#stall;
  }

  /** In milliseconds. */
  get stalledFor(): number {
    return performance.now() - this.#stalledAt;
  }

  /** The document changed. */
  documentUpdated(): void {
    this.#firstUnsaved ??= performance.now();
    this.scheduleAutosave();
    if (this.#failure === undefined || this.#isClosed) return;
    this.#keep ??= setTimeout(() => {
      this.#keep = undefined;
      if (this.#failure !== undefined) this.#options.keep();
    }, this.#options.autosaveDelay);
  }

  /** @param ordinal the document's number when the texts were made: what came later isn't among them */
  saved(ordinal: number): void {
    this.#savedOrdinal = Math.max(this.#savedOrdinal, ordinal);
    this.#failure = undefined;
    this.#retryDelay = FIRST_RETRY;
    this.cancelAutosave();
    this.#firstUnsaved = this.localChanges ? performance.now() : undefined;
    this.scheduleAutosave();
    this.#options.changed();
  }

  /** The document says something that the files don't, whatever was saved before. */
  unsaved(): void {
    this.#savedOrdinal = this.#options.ordinal() - 1;
    this.documentUpdated();
    this.#options.changed();
  }

  saving(isSaving: boolean): void {
    this.#isSaving = isSaving;
  }

  saveFailed(message: string): void {
    this.#failure = message;
    this.#firstUnsaved = performance.now() + this.#retryDelay - this.#options.autosaveDelay;
    this.#retryDelay = Math.min(2 * this.#retryDelay, LONGEST_RETRY);
    this.cancelAutosave();
    this.scheduleAutosave();
    this.#options.changed();
  }

  /** The last attempt came too early. While the files are unsound, only new changes ask for another one. */
  postponed(): void {
    this.cancelAutosave();
    this.#firstUnsaved = this.#stall ? undefined : performance.now();
    if (!this.#stall) this.scheduleAutosave();
  }

  enterStalled(stall: Stall): void {
    const isNew = this.#stall?.message !== stall.message;
    if (!this.#stall) this.#stalledAt = performance.now();
    this.#stall = stall;
    this.lookAgain(LOOK_AGAIN);
    if (isNew) this.#options.changed();
  }

  leaveStalled(): void {
    if (!this.#stall) return;
    this.#stall = undefined;
    this.scheduleAutosave();
    this.#options.changed();
  }

  /** Saves what is unsaved without the usual delay. */
  hurry(): void {
    if (!this.localChanges) return;
    this.#firstUnsaved = -Infinity;
    this.cancelAutosave();
    this.scheduleAutosave();
  }

  /** Looks at the files after a while, whether or not anything reports a change. */
  lookAgain(delay: number): void {
    if (this.#isClosed) return;
    clearTimeout(this.#look);
    this.#look = setTimeout(() => {
      this.#look = undefined;
      this.#options.look();
    }, delay).unref();
  }

  scheduleAutosave(): void {
    if (this.#isClosed || this.#autosave || !this.localChanges) return;
    if (this.#autosaving) {
      this.#autosaving.isAwaited = true;
      return;
    }
    const due = (this.#firstUnsaved ?? performance.now()) + this.#options.autosaveDelay;
    this.#autosave = setTimeout(() => void this.#save(), Math.max(0, due - performance.now()));
  }

  async #save(): Promise<void> {
    this.#autosave = undefined;
    const running = (this.#autosaving = { isAwaited: false });
    await this.#options.autosave();
    this.#autosaving = undefined;
    if (running.isAwaited) this.scheduleAutosave();
  }

  cancelAutosave(): void {
    clearTimeout(this.#autosave);
    this.#autosave = undefined;
  }

  close(): void {
    this.#isClosed = true;
    this.cancelAutosave();
    clearTimeout(this.#keep);
    clearTimeout(this.#look);
  }
}

/**
 * Which changes of this window are in no save yet. Somebody else writes the files, and the document lists what each of
 * his saves held; so this window learns when its words are safe.
 */
import { isRecord } from '@velmora/core/base/data/plain-data';
import { emptyDeleteSet, mergeDeleteSets, stateClock, type Transaction } from '../../../shared/document/crdt.ts';
import type { SharedDocumentHandles } from '../../../shared/document/layout.ts';
import { ORIGINS } from '../../../shared/document/origins.ts';
import { deletesIn, holdsAll, savesIn } from '../save-chain.ts';

type Handles = Pick<SharedDocumentHandles, 'doc' | 'saves' | 'pause'>;

/** Nothing that the files tell, or nothing that was changed here. */
const NO_CHANGES: ReadonlySet<unknown> = new Set([
  ORIGINS.build,
  ORIGINS.room,
  ORIGINS.roomMark,
  ORIGINS.pairWriter,
  ORIGINS.claim,
  ORIGINS.newId,
]);

/** In the `pause` map, in front of the writer whose changes should be saved. */
const REQUEST = 'save/';

export class UnsavedChanges {
  readonly #handles: Handles;
  readonly #changed: () => void;
  /** For each writer, up to which clock his changes were made here, and up to which one a save held them. */
  readonly #made = new Map<number, number>();
  readonly #saved = new Map<number, number>();
  #madeDeletes = emptyDeleteSet();
  #savedDeletes = emptyDeleteSet();
  #since: number | null = null;

  /** @param changed there are unsaved changes now, or none any more, or somebody has asked for a save */
  constructor(handles: Handles, changed: () => void) {
    this.#handles = handles;
    this.#changed = changed;
    this.#readSaves(savesIn(handles).map(([id]) => id));
    handles.doc.on('afterTransaction', this.#takeTransaction);
    handles.saves.observe(this.#takeSaves);
    handles.pause.observe(changed);
  }

  /**
   * Since when there are any, or since when no save has held more of them, by `performance.now()`; null when all are
   * saved.
   */
  get since(): number | null {
    return this.#since;
  }

  /** Counts everything that a member's document lacks as made here. */
  addBeyond(clocks: ReadonlyMap<number, number>): void {
    for (const writer of this.#handles.doc.store.clients.keys()) {
      const clock = stateClock(this.#handles.doc, writer);
      if (clock > (clocks.get(writer) ?? 0)) this.#made.set(writer, clock);
    }
    this.#look();
  }

  /** Asks whoever writes the files for a save that holds all that was changed here, deletions too. */
  asksForSave(): void {
    const { doc, pause } = this.#handles;
    // The request is a change itself, the last one: whoever has it has all before it.
    doc.transact(() => pause.set(`${REQUEST}${doc.clientID}`, stateClock(doc, doc.clientID)), ORIGINS.roomMark);
  }

  /** Whether somebody waits for a save. */
  get isAsked(): boolean {
    return Array.from(this.#handles.pause.entries()).some(
      ([key, clock]) =>
        key.startsWith(REQUEST) &&
        typeof clock === 'number' &&
        clock >= (this.#saved.get(Number(key.slice(REQUEST.length))) ?? 0),
    );
  }

  close(): void {
    this.#handles.doc.off('afterTransaction', this.#takeTransaction);
    this.#handles.saves.unobserve(this.#takeSaves);
    this.#handles.pause.unobserve(this.#changed);
  }

  readonly #takeTransaction = ({ origin, beforeState, afterState, deleteSet }: Transaction): void => {
    if (NO_CHANGES.has(origin)) return;
    for (const [writer, clock] of afterState) {
      if (clock > (beforeState.get(writer) ?? 0)) this.#made.set(writer, clock);
    }
    if (deleteSet.clients.size > 0) this.#madeDeletes = mergeDeleteSets([this.#madeDeletes, deleteSet]);
    this.#look();
  };

  readonly #takeSaves = ({ keysChanged }: { readonly keysChanged: ReadonlySet<string> }): void => {
    if (this.#readSaves(keysChanged) && this.#since !== null) this.#since = performance.now();
    this.#look();
  };

  /** Answers whether these saves hold changes that weren't saved before. */
  #readSaves(ids: Iterable<string>): boolean {
    let holdMore = false;
    const deletes = [this.#savedDeletes];
    for (const id of ids) {
      const entry = this.#handles.saves.get(id);
      if (!isRecord(entry) || !isRecord(entry.covers)) continue;
      for (const [key, clock] of Object.entries(entry.covers)) {
        const writer = Number(key);
        if (typeof clock !== 'number' || clock <= (this.#saved.get(writer) ?? 0)) continue;
        this.#saved.set(writer, clock);
        holdMore ||= this.#made.has(writer);
      }
      deletes.push(deletesIn(entry) ?? emptyDeleteSet());
    }
    if (deletes.length > 1) this.#savedDeletes = mergeDeleteSets(deletes);
    return holdMore;
  }

  #look(): void {
    for (const [writer, clock] of this.#made) if ((this.#saved.get(writer) ?? 0) >= clock) this.#made.delete(writer);
    if (holdsAll(this.#savedDeletes, this.#madeDeletes)) this.#madeDeletes = emptyDeleteSet();
    const isSaved = this.#made.size === 0 && this.#madeDeletes.clients.size === 0;
    if (isSaved === (this.#since === null)) return;
    this.#since = isSaved ? null : performance.now();
    this.#changed();
  }
}

/**
 * What the library's undo manager remembers of the document, one entry for each step.
 *
 * By itself the library would join whatever follows closely, turn several entries at once where one has nothing left to
 * turn, and forget what was undone at the first change that changes nothing. So it is told before each piece of work
 * whether that begins an entry, and sees a single entry when one is turned.
 */
import {
  emptyUndoEntry,
  keepFormats,
  mergeDeleteSets,
  sharedRuns,
  type SharedDocument,
  stateClock,
  type Transaction,
  UndoManager,
  withReturned,
} from '../../shared/document/crdt.ts';
import { TAKEN_BACK } from '../../shared/document/origins.ts';

export type Direction = 'undo' | 'redo';

export const opposite = (direction: Direction): Direction => (direction === 'undo' ? 'redo' : 'undo');

export type UndoEntry = UndoManager['undoStack'][number];

export interface Captured<Result> {
  readonly result: Result;
  /** What holds the changes; absent when there are none. */
  readonly entry: UndoEntry | undefined;
  /** What could be redone before. Nothing can be any more once something has changed. */
  readonly undone: UndoEntry[];
}

export class UndoEntries {
  readonly #manager: UndoManager;
  #isAtWork = false;

  /** @param origins whose changes are remembered */
  constructor(doc: SharedDocument, origins: readonly unknown[]) {
    this.#manager = new UndoManager(doc, {
      trackedOrigins: new Set(origins),
      captureTimeout: Infinity,
      // `changedParentTypes` leaves out what nobody here has asked for yet, such as the text of an empty placeholder.
      captureTransaction: ({ changed, meta }: Transaction) => changed.size > 0 && !meta.has(TAKEN_BACK),
    });
    this.#keepUndone(doc);
    doc.on('afterTransaction', keepFormats);
  }

  /** What others change while somebody undoes takes nothing away that can be redone. The library listens in between. */
  #keepUndone(doc: SharedDocument): void {
    let undone: UndoEntry[] = [];
    doc.on('beforeObserverCalls', () => {
      if (!this.#isAtWork) [undone, this.#manager.redoStack] = [this.#manager.redoStack, []];
    });
    doc.on('afterTransaction', () => {
      if (!this.#isAtWork) this.#manager.redoStack = undone;
    });
  }

  /** Told of the entry of each change that comes by itself, while its transaction is still ending. */
  onArrival(listener: (entry: UndoEntry) => void): void {
    this.#manager.on('stack-item-added', ({ stackItem, type }) => {
      if (type === 'undo' && !this.#isAtWork) listener(stackItem);
    });
  }

  /** Who changes the document when an entry is turned. */
  get origin(): unknown {
    return this.#manager;
  }

  /** The newest stands last. */
  of(direction: Direction): UndoEntry[] {
    return direction === 'undo' ? this.#manager.undoStack : this.#manager.redoStack;
  }

  replace(direction: Direction, entries: UndoEntry[]): void {
    if (direction === 'undo') this.#manager.undoStack = entries;
    else this.#manager.redoStack = entries;
  }

  /** Runs the work, whose changes are one entry, or belong to the newest one. */
  capture<Result>(joins: boolean, work: () => Result): Captured<Result> {
    const manager = this.#manager;
    const [newest, undone] = [manager.undoStack.at(-1), manager.redoStack];
    const extent = newest && [newest.insertions, newest.deletions];
    manager.lastChange = joins ? 1 : 0; // with a change behind it, the library joins the next one
    manager.redoStack = []; // or it would be forgotten before anything has changed
    let result: Result;
    try {
      result = this.#working(work);
    } catch (error) {
      manager.redoStack = undone;
      throw error;
    }
    const entry = manager.undoStack.at(-1);
    const isChanged = entry !== newest || entry?.insertions !== extent?.[0] || entry?.deletions !== extent?.[1];
    if (!isChanged) manager.redoStack = undone;
    return { result, entry: isChanged ? entry : undefined, undone };
  }

  /** Runs work whose changes belong to an entry that is there already. */
  extend(entry: UndoEntry, work: () => void): void {
    const { entry: added, undone } = this.capture(false, work);
    this.replace('redo', undone);
    if (!added) return;
    this.#manager.undoStack.pop();
    entry.insertions = mergeDeleteSets([entry.insertions, added.insertions]);
    entry.deletions = mergeDeleteSets([entry.deletions, added.deletions]);
  }

  /** An entry for what leaves the document as it is. */
  addEmpty(direction: Direction): UndoEntry {
    const entry = emptyUndoEntry();
    this.of(direction).push(entry);
    return entry;
  }

  /** The next change that comes by itself gets an entry of its own. */
  close(): void {
    this.#manager.stopCapturing();
  }

  /** Gives the entry that turns it back, unless nothing was left to turn. It is gone either way. */
  turn(direction: Direction, index: number): UndoEntry | undefined {
    const [manager, back] = [this.#manager, opposite(direction)];
    const entries = this.of(direction);
    const { length } = this.of(back);
    const { deletions } = entries[index]!;
    this.replace(direction, [entries[index]!]);
    let isTurned: boolean;
    try {
      isTurned = this.#working(() => manager[direction]() !== null);
    } finally {
      this.replace(direction, entries.toSpliced(index, 1));
    }
    if (!isTurned) this.of(back).length = length;
    for (const entry of [...manager.undoStack, ...manager.redoStack]) {
      entry.insertions = withReturned(manager.doc, entry.insertions, deletions);
    }
    return isTurned ? this.of(back).at(-1) : undefined;
  }

  #working<Result>(work: () => Result): Result {
    this.#isAtWork = true;
    try {
      return work();
    } finally {
      this.#isAtWork = false;
      this.#manager.stopCapturing();
    }
  }

  clear(): void {
    this.#working(() => this.#manager.clear());
  }

  destroy(): void {
    this.#manager.destroy();
  }
}

/** Whether what one entry deleted was inserted by the other. */
export function takesFrom({ deletions }: UndoEntry, { insertions }: UndoEntry): boolean {
  return sharedRuns(insertions, deletions).length > 0;
}

/** Whether the document has all that the entry inserted and deleted. */
export function isHeldBy(doc: SharedDocument, { insertions, deletions }: UndoEntry): boolean {
  return [...insertions.clients, ...deletions.clients].every(([writer, runs]) =>
    runs.every(({ clock, len }) => clock + len <= stateClock(doc, writer)),
  );
}

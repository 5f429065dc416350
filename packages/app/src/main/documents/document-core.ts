/** The document as a record, numbered with every change, and those who want to know of changes. */
import type { Issue } from '@velmora/core/issues/issue';
import type { PresentationRecord } from '@velmora/core/presentation/file/records';
import { changedSlideIds } from '../../shared/document/changed-slides.ts';
import type { Transaction } from '../../shared/document/crdt.ts';
import type { SharedDocumentHandles } from '../../shared/document/layout.ts';
import { MARKING_ORIGINS } from '../../shared/document/origins.ts';
import { readSharedPresentation } from '../../shared/document/read-presentation.ts';
import { ReadIssues } from './read-issues.ts';

export type UpdateListener = (update: Uint8Array, transaction: Transaction) => void;

/** How long a run of changes may last before the listeners hear of it, in milliseconds. */
const SOON = 50;
/**
 * Where they were busy for longer than that, as with thousands of paragraphs, they hear of it when the changes rest for so
 * long, and after so long at the latest: the keys of a word are read and drawn together.
 */
const [REST, LONGEST_WAIT] = [400, 2000];

export class DocumentCore {
  #handles: SharedDocumentHandles;
  readonly #onMisplaced: (slideId: string, error: unknown) => void;
  readonly #listeners = new Set<() => void>();
  readonly #updateListeners = new Set<UpdateListener>();
  readonly #slideRevisions = new Map<string, number>();
  #read: { readonly ordinal: number; readonly document: PresentationRecord } | undefined;
  #timer: NodeJS.Timeout | undefined;
  /** Since when there is something to tell. */
  #waitsSince: number | undefined;
  /** How long the listeners were busy the last time. */
  #busy = 0;
  #ordinal = 0;
  #contentOrdinal = 0;
  /** The ordinal at which the document took the place of another one. */
  #firstOrdinal = 0;
  #readIssues: ReadIssues;

  constructor(
    handles: SharedDocumentHandles,
    readIssues: readonly Issue[],
    onMisplaced: (slideId: string, error: unknown) => void = () => undefined,
  ) {
    this.#handles = handles;
    this.#onMisplaced = onMisplaced;
    this.#readIssues = new ReadIssues(readIssues, this.document);
    handles.doc.on('update', this.#updated);
  }

  /** The very same record until the document changes; unchanged slides are the very same, too. */
  get document(): PresentationRecord {
    if (this.#read?.ordinal !== this.#ordinal) {
      this.#read = { ordinal: this.#ordinal, document: readSharedPresentation(this.#handles, this.#onMisplaced) };
    }
    return this.#read.document;
  }

  /** What was wrong in the two files as they were last read, and isn't gone with a slide or a setting. */
  get readIssues(): readonly Issue[] {
    return this.#readIssues.standing(this.document);
  }

  /** What was wrong somewhere has been changed since. */
  get mayBeMended(): boolean {
    return this.#readIssues.mayBeMended(this.document);
  }

  /** Rises with every change of the document. */
  get ordinal(): number {
    return this.#ordinal;
  }

  /** The ordinal of the last change that belongs into the files. */
  get contentOrdinal(): number {
    return this.#contentOrdinal;
  }

  /** The ordinal at which the slide last changed. */
  slideRevision(slideId: string): number {
    return this.#slideRevisions.get(slideId) ?? this.#firstOrdinal;
  }

  slidesAsExpected(expected: Readonly<Record<string, number>>): boolean {
    return Object.entries(expected).every(([slideId, revision]) => this.slideRevision(slideId) === revision);
  }

  /** Tells the listeners now. */
  documentChanged(): void {
    clearTimeout(this.#timer);
    this.#timer = this.#waitsSince = undefined;
    const begun = performance.now();
    for (const listener of this.#listeners) listener();
    this.#busy = performance.now() - begun;
  }

  /** Tells them after a pause in which more may change. */
  documentChangedSoon(): void {
    const isLong = this.#busy > SOON;
    if (this.#timer && !isLong) return;
    clearTimeout(this.#timer);
    const now = performance.now();
    this.#waitsSince ??= now;
    const wait = isLong ? Math.min(REST, this.#waitsSince + LONGEST_WAIT - now) : SOON;
    this.#timer = setTimeout(() => this.documentChanged(), wait);
  }

  /** Told when there is something new to show: the document, the save state, the theme, or where the folder is. */
  subscribe(listener: () => void): () => void {
    this.#listeners.add(listener);
    return () => this.#listeners.delete(listener);
  }

  /** Told of each change of the shared document as it happens, with the bytes for other copies. */
  onUpdate(listener: UpdateListener): () => void {
    this.#updateListeners.add(listener);
    return () => this.#updateListeners.delete(listener);
  }

  /** Reads this document from now on, in which anything may be another. */
  replace(handles: SharedDocumentHandles): void {
    this.#handles.doc.off('update', this.#updated);
    this.#handles = handles;
    handles.doc.on('update', this.#updated);
    this.#ordinal += 1;
    this.#contentOrdinal = this.#firstOrdinal = this.#ordinal;
    this.#slideRevisions.clear();
  }

  accepted(readIssues: readonly Issue[]): void {
    this.#readIssues = new ReadIssues(readIssues, this.document);
  }

  close(): void {
    clearTimeout(this.#timer);
    this.#handles.doc.off('update', this.#updated);
    this.#listeners.clear();
    this.#updateListeners.clear();
  }

  readonly #updated = (update: Uint8Array, origin: unknown, _doc: unknown, transaction: Transaction): void => {
    this.#ordinal += 1;
    if (!MARKING_ORIGINS.has(origin)) this.#contentOrdinal = this.#ordinal;
    for (const id of changedSlideIds(transaction.changed, this.#handles, true)) {
      this.#slideRevisions.set(id, this.#ordinal);
    }
    for (const listener of this.#updateListeners) listener(update, transaction);
  };
}

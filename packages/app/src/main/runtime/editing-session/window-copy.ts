/**
 * The copy of the shared document that the window edits words in. It hears of every change but its own, and is replaced
 * when it holds something that the document doesn't take.
 */
import type { DocumentState, UpdateSource } from '../../../shared/contracts/runtime.ts';
import type { DocumentUpdate } from '../../../shared/contracts/runtime-edits.ts';
import { encodeDocument, type SharedDocument } from '../../../shared/document/crdt.ts';

export interface WindowCopyListeners {
  /** The document changed. */
  readonly updated: (document: number, update: Uint8Array, from: UpdateSource | undefined) => void;
  /** The window starts anew from this state. */
  readonly replaced: (state: DocumentState) => void;
}

export class WindowCopy {
  readonly #doc: () => SharedDocument;
  readonly #listeners: WindowCopyListeners;
  #number = 1;
  #applied = 0;

  constructor(doc: () => SharedDocument, listeners: WindowCopyListeners) {
    this.#doc = doc;
    this.#listeners = listeners;
  }

  get state(): DocumentState {
    return { document: this.#number, state: encodeDocument(this.#doc()) };
  }

  /** Whether a document with this number is the copy that the window has now. */
  isCurrent(document: number): boolean {
    return document === this.#number;
  }

  /** Whether all that the window sent until then has arrived. */
  hasArrived(document: number, sequence: number): boolean {
    return document !== this.#number || sequence <= this.#applied;
  }

  /** @returns the last update of the window that was dealt with */
  applied(sequence: number): number {
    this.#applied = Math.max(this.#applied, sequence);
    return this.#applied;
  }

  /**
   * Lets an update of the window be taken over. Where that fails, the window gets the document as it is.
   *
   * @returns the last update that was dealt with
   */
  receive(
    { document, sequence }: Pick<DocumentUpdate, 'document' | 'sequence'>,
    take: () => boolean,
    report: (error: unknown) => void,
  ): number {
    if (!this.isCurrent(document)) return sequence; // it was replaced
    try {
      if (take()) return this.applied(sequence);
    } catch (error) {
      report(error);
    }
    this.replace();
    return sequence;
  }

  updated(update: Uint8Array, from: UpdateSource | undefined): void {
    this.#listeners.updated(this.#number, update, from);
  }

  /** @param above the number of a document that the window had in between */
  replace(above = 0): void {
    this.#number = Math.max(this.#number, above) + 1;
    this.#applied = 0;
    this.#listeners.replaced(this.state);
  }
}

/**
 * The selection changes at once, and the host hears of it behind the edits that were there before. Until it has, the
 * host's snapshots still tell an older selection, which doesn't count.
 */
import { type CompositeSelection, normalizeCompositeSelection } from '@velmora/core/edits/selection';
import { sameData } from '@velmora/core/base/data/plain-data';
import type { DocumentSnapshot } from '../../shared/contracts/runtime-snapshot.ts';
import { selectableSlides } from '../../shared/selectable-slides.ts';

export class LocalSelection {
  /** What the author selected, while the host may not know of it. */
  #chosen: CompositeSelection | undefined;
  #unanswered = 0;
  /** The publication from which on the host knows. */
  #knownFrom = 0;

  choose(selection: CompositeSelection): void {
    this.#chosen = selection;
    this.#unanswered += 1;
  }

  /** @param sequence of the answer; none when there was no answer */
  answered(sequence = 0): void {
    this.#unanswered -= 1;
    this.#knownFrom = Math.max(this.#knownFrom, sequence);
  }

  forget(): void {
    this.#chosen = undefined;
    this.#unanswered = this.#knownFrom = 0;
  }

  /** The document with the selection that its author sees. */
  shownIn(document: DocumentSnapshot, sequence: number, previous: DocumentSnapshot | undefined): DocumentSnapshot {
    if (this.#unanswered === 0 && sequence >= this.#knownFrom) this.#chosen = undefined;
    if (!this.#chosen) return document;
    const before = previous && selectableSlides(previous.presentation.slides);
    this.#chosen = normalizeCompositeSelection(selectableSlides(document.presentation.slides), this.#chosen, before);
    return withSelection(document, this.#chosen);
  }
}

export function withSelection(document: DocumentSnapshot, selection: CompositeSelection): DocumentSnapshot {
  return sameData(document.selection, selection) ? document : { ...document, selection };
}

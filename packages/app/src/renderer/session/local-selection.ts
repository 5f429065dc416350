/**
 * The selection changes at once, and the host hears of it behind the edits that were there before. Until it has, the
 * host's snapshots still tell an older selection, which doesn't count. Those edits are for what was selected before.
 */
import { type CompositeSelection, normalizeCompositeSelection } from '@velmora/core/edits/selection';
import { sameData } from '@velmora/core/base/data/plain-data';
import type { DocumentSnapshot } from '../../shared/contracts/runtime-snapshot.ts';
import { keptWhereEqual } from '../../shared/publication/changes.ts';
import { selectableSlides } from '../../shared/selectable-slides.ts';

export class LocalSelection {
  /** What the author selected, while the host may not know of it. */
  #chosen: CompositeSelection | undefined;
  #unanswered = 0;
  /** The publication from which on the host knows. */
  #knownFrom = 0;
  /** What each choice took the place of, as long as the host hasn't heard of it. */
  readonly #left = new Map<number, CompositeSelection>();
  #choices = 0;

  /** @param before what was selected until then */
  choose(selection: CompositeSelection, before: CompositeSelection): void {
    this.#chosen = selection;
    this.#left.set(this.#choices, before);
    this.#choices += 1;
    this.#unanswered += 1;
  }

  /** Names this moment for `at`. */
  get moment(): number {
    return this.#choices;
  }

  /** The document with what was selected at that moment, or what became of it without its author. */
  at(moment: number, document: DocumentSnapshot): DocumentSnapshot {
    const left = this.#left.get(moment);
    if (!left) return document;
    return withSelection(document, normalizeCompositeSelection(selectableSlides(document.presentation.slides), left));
  }

  /** @param sequence of the answer; none when there was no answer */
  answered(sequence = 0): void {
    this.#unanswered -= 1;
    this.#left.delete(this.#choices - this.#unanswered - 1);
    this.#knownFrom = Math.max(this.#knownFrom, sequence);
  }

  forget(): void {
    this.#chosen = undefined;
    this.#unanswered = this.#knownFrom = 0;
    this.#left.clear();
  }

  /** The document with the selection that its author sees. As long as it says the same, it is the very same record. */
  shownIn(document: DocumentSnapshot, sequence: number, previous: DocumentSnapshot | undefined): DocumentSnapshot {
    if (this.#unanswered === 0 && sequence >= this.#knownFrom) this.#chosen = undefined;
    if (this.#chosen) {
      const before = previous && selectableSlides(previous.presentation.slides);
      this.#chosen = normalizeCompositeSelection(selectableSlides(document.presentation.slides), this.#chosen, before);
    }
    const selection = keptWhereEqual(previous?.selection, this.#chosen ?? document.selection);
    return selection === document.selection ? document : { ...document, selection };
  }
}

function withSelection(document: DocumentSnapshot, selection: CompositeSelection): DocumentSnapshot {
  return sameData(document.selection, selection) ? document : { ...document, selection };
}

/**
 * What was written here without the others: they can't have seen it, so its author is told when it goes. Whoever takes
 * back his own words tells nobody.
 */
import type { PresentationRecord } from '@velmora/core/presentation/file/records';
import { isRepeated } from '../outside-changes/counted-words.ts';
import type { ExternalMerge } from '../outside-changes/merge-document.ts';
import { TypedWords } from './typed-words.ts';

export class UnseenWords {
  /** Of two who have written "the", each may take his own back. */
  readonly #typed = new TypedWords((piece) => !isRepeated(piece));
  /** The presentation when something last came from the others, or went to them. */
  #shared: PresentationRecord | undefined;

  /** The others have all that stands here. */
  met(here: PresentationRecord): void {
    this.#shared = here;
    this.#typed.kept();
  }

  /** The others, who hadn't seen all that stood here, changed the presentation. */
  came(before: PresentationRecord, now: PresentationRecord): void {
    if (this.#shared) this.#typed.note(this.#shared, before);
    this.#shared = now;
  }

  /** The files that one of them saved did so. */
  merged(before: PresentationRecord, now: PresentationRecord): void {
    if (this.#shared) this.came(before, now);
  }

  /** @param read what whoever changes it had read: he may have moved on what was moved here */
  wouldGo(
    here: PresentationRecord,
    merge: Pick<ExternalMerge, 'rewritten' | 'whole'>,
    read: PresentationRecord,
  ): boolean {
    if (!this.#shared) return true; // nobody has seen anything
    this.#typed.note(this.#shared, here);
    return this.#typed.wouldGo(here, merge, read);
  }

  areLost(before: PresentationRecord, now: PresentationRecord): boolean {
    return this.#typed.areLost(before, now);
  }

  /** Everything is safe in a version. */
  kept(): void {
    this.#typed.kept();
  }
}

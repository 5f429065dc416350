/**
 * Which words were written here. Another program that saves an old copy of the files takes them out again without
 * knowing; whoever is about to let that happen asks here first, and keeps them.
 */
import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import type { SlideState } from '../outside-changes/slide-state.ts';

export class TypedWords {
  readonly #bySlide = new Map<string, Set<string>>();

  /** Takes note of what the document says and the files didn't. */
  note(files: PresentationRecord, here: PresentationRecord): void {
    const before = new Map(files.slides.map((slide) => [slide.id, slide]));
    for (const slide of here.slides) {
      const old = before.get(slide.id);
      if (slide === old) continue;
      const known = wordsOf(old);
      const typed = [...wordsOf(slide)].filter((word) => !known.has(word));
      if (typed.length === 0) continue;
      const words = this.#bySlide.get(slide.id) ?? new Set();
      for (const word of typed) words.add(word);
      this.#bySlide.set(slide.id, words);
    }
  }

  /** Whether a merge takes words away that were written here. */
  wouldGo(here: PresentationRecord, rewritten: ReadonlyMap<string, SlideState | null>): boolean {
    return here.slides.some((slide) => {
      const typed = this.#bySlide.get(slide.id);
      const next = rewritten.get(slide.id);
      if (next === undefined || !typed) return false;
      const left = next ? wordsIn([...next.text.values(), next.notes]) : new Set();
      return [...wordsOf(slide)].some((word) => typed.has(word) && !left.has(word));
    });
  }

  /** Whether the text lacks words that were written here and still stand. */
  isMissingIn(markdown: string, here: PresentationRecord): boolean {
    const held = wordsIn([markdown]);
    return here.slides.some((slide) => {
      const typed = this.#bySlide.get(slide.id);
      return typed !== undefined && [...wordsOf(slide)].some((word) => typed.has(word) && !held.has(word));
    });
  }

  /** Everything is safe somewhere. */
  kept(): void {
    this.#bySlide.clear();
  }
}

export function wordsOf(slide: Pick<SlideRecord, 'text' | 'notes'> | undefined): ReadonlySet<string> {
  return wordsIn(slide ? [...Object.values(slide.text), slide.notes ?? ''] : []);
}

/** A word that stands there several times is numbered from the second one on, so that each of them counts. */
export function wordsIn(texts: readonly string[]): ReadonlySet<string> {
  const counts = new Map<string, number>();
  const words = Array.from(texts.join('\n').matchAll(/[\p{L}\p{M}\p{N}]+/gu), ([word]) => {
    const count = (counts.get(word) ?? 0) + 1;
    counts.set(word, count);
    return count === 1 ? word : `${word} ${count}`;
  });
  return new Set(words);
}

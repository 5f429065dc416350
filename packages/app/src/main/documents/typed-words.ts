/**
 * Which words were written here, and which slides and objects were made. Another program that saves an old copy of the
 * files takes them out again without knowing; whoever is about to let that happen asks here first, and keeps them.
 */
import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import { type ExternalMerge, headingsOf } from '../outside-changes/merge-document.ts';

/** A piece of no slide: the footer, a section's name. */
const HEADINGS = '';

export class TypedWords {
  /** What was written or made here, by slide. */
  readonly #bySlide = new Map<string, Set<string>>();

  /** Takes note of what the document says and the files didn't. */
  note(files: PresentationRecord, here: PresentationRecord): void {
    const before = new Map(files.slides.map((slide) => [slide.id, slide]));
    for (const slide of here.slides) {
      const old = before.get(slide.id);
      if (slide !== old) this.#add(slide.id, piecesOf(old), piecesOf(slide));
    }
    this.#add(HEADINGS, wordsIn(headingsOf(files)), wordsIn(headingsOf(here)));
  }

  #add(slideId: string, known: ReadonlySet<string>, now: ReadonlySet<string>): void {
    const typed = [...now].filter((piece) => !known.has(piece));
    if (typed.length === 0) return;
    const pieces = this.#bySlide.get(slideId) ?? new Set();
    for (const piece of typed) pieces.add(piece);
    this.#bySlide.set(slideId, pieces);
  }

  /** Whether a merge takes away what was written or made here. */
  wouldGo(here: PresentationRecord, { rewritten, headings }: Pick<ExternalMerge, 'rewritten' | 'headings'>): boolean {
    const goes = (slideId: string, now: ReadonlySet<string>, left: ReadonlySet<string>): boolean => {
      const typed = this.#bySlide.get(slideId);
      return typed !== undefined && [...now].some((piece) => typed.has(piece) && !left.has(piece));
    };
    if (headings && goes(HEADINGS, wordsIn(headingsOf(here)), wordsIn(headings))) return true;
    return here.slides.some((slide) => {
      const next = rewritten.get(slide.id);
      if (next === undefined || !this.#bySlide.has(slide.id)) return false;
      const left = next ? pieces([...next.text.values(), next.notes], next.objects.keys()) : NOTHING;
      return goes(slide.id, piecesOf(slide), left);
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

const NOTHING: ReadonlySet<string> = new Set();

/** The words of a slide, its own objects, and that it is there. */
function piecesOf(slide: SlideRecord | undefined): ReadonlySet<string> {
  if (!slide) return NOTHING;
  const own = Object.entries(slide.objects).flatMap(([id, { type }]) => (type === 'own' ? [id] : []));
  return pieces([...Object.values(slide.text), slide.notes ?? ''], own);
}

function pieces(texts: readonly string[], objects: Iterable<string>): ReadonlySet<string> {
  return new Set([...wordsIn(texts), ...Array.from(objects, (id) => `object: ${id}`), 'slide:']);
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

/**
 * Which words were written here, which slides and objects were made, and what was changed of them. Another program that
 * saves an old copy of the files takes that back without knowing; whoever is about to let that happen asks here first,
 * and keeps it.
 */
import { sameStrings } from '@velmora/core/base/data/lists';
import { sameData } from '@velmora/core/base/data/plain-data';
import { changedStretch } from '@velmora/core/base/text/changed-stretch';
import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import { countedWords, newWords } from '../outside-changes/counted-words.ts';
import { type ExternalMerge, type WholeState, wholeState } from '../outside-changes/merge-document.ts';
import { type SlideState, slideState } from '../outside-changes/slide-state.ts';

/** What belongs to no slide: the footer, a section's name, the order of slides. */
const WHOLE = '';

export class TypedWords {
  readonly #counts: (piece: string) => boolean;
  /** What was written or made here, by slide. */
  readonly #bySlide = new Map<string, Set<string>>();
  /** What was changed here, by slide and place, with all that stood there before. */
  readonly #changed = new Map<string, Map<string, readonly unknown[]>>();

  /** @param counts whether a word is one to be missed */
  constructor(counts: (piece: string) => boolean = () => true) {
    this.#counts = counts;
  }

  /** Takes note of what the document says and the files didn't. */
  note(files: PresentationRecord, here: PresentationRecord): void {
    const before = new Map(files.slides.map((slide) => [slide.id, slide]));
    for (const slide of here.slides) {
      const old = before.get(slide.id);
      if (slide === old) continue;
      const stood = new Set(old && ownObjects(old));
      const made = ownObjects(slide).filter((piece) => !stood.has(piece));
      this.#add(slide.id, [...newWords(textsOf(old), textsOf(slide)), ...made, ...(old ? [] : [SLIDE])]);
      if (old) this.#noteValues(slide.id, valuesIn(slideState(old)), valuesIn(slideState(slide)));
    }
    const [stood, whole] = [wholeState(files), wholeState(here)];
    this.#add(WHOLE, newWords(stood.headings, whole.headings));
    this.#noteValues(WHOLE, valuesOfWhole(stood), valuesOfWhole(whole));
  }

  #add(slideId: string, given: readonly string[]): void {
    const typed = given.filter(this.#counts);
    if (typed.length === 0) return;
    const pieces = this.#bySlide.get(slideId) ?? new Set();
    for (const piece of typed) pieces.add(piece);
    this.#bySlide.set(slideId, pieces);
  }

  #noteValues(slideId: string, old: Values, now: Values): void {
    const changed = this.#changed.get(slideId) ?? new Map<string, readonly unknown[]>();
    for (const [place, value] of now) {
      const before = old.get(place);
      if (!sameValue(before, value)) changed.set(place, [...(changed.get(place) ?? []), before]);
    }
    if (changed.size > 0) this.#changed.set(slideId, changed);
  }

  /**
   * Whether a merge takes away what was written, made or changed here.
   *
   * @param known what whoever wrote the files had read: another value is then meant, and only an older one may come from an
   *   old copy
   * @param isMeant whether he had surely read a slide just before, and writes no old copy: what he takes away he has seen
   */
  wouldGo(
    here: PresentationRecord,
    { rewritten, whole }: Pick<ExternalMerge, 'rewritten' | 'whole'>,
    known?: PresentationRecord,
    isMeant = (_slideId: string) => false,
  ): boolean {
    const read = new Map(known?.slides.map((slide) => [slide.id, slide]));
    const readIn = (slideId: string) =>
      slideId === WHOLE && known ? countedWords(wholeState(known).headings) : piecesOf(read.get(slideId));
    const goes = (slideId: string, now: ReadonlySet<string>, left: ReadonlySet<string>): boolean => {
      const typed = this.#bySlide.get(slideId);
      const meant = isMeant(slideId) ? readIn(slideId) : NOTHING;
      return typed !== undefined && [...now].some((piece) => typed.has(piece) && !left.has(piece) && !meant.has(piece));
    };
    if (whole) {
      const now = wholeState(here);
      if (goes(WHOLE, countedWords(now.headings), countedWords(whole.headings))) return true;
      const old = known && valuesOfWhole(wholeState(known));
      if (this.#losesValues(WHOLE, valuesOfWhole(now), valuesOfWhole(whole), old)) return true;
    }
    return here.slides.some((slide) => {
      const next = rewritten.get(slide.id);
      if (next && this.#changed.has(slide.id)) {
        const old = read.get(slide.id);
        const [now, then] = [slideState(slide), next].map(valuesIn);
        if (this.#losesValues(slide.id, now!, then!, old && valuesIn(slideState(old)))) return true;
      }
      if (next === undefined || !this.#bySlide.has(slide.id)) return false;
      if (!next) return goes(slide.id, piecesOf(slide), NOTHING);
      const left = pieces([...next.text.values(), next.notes], next.objects.keys());
      return goes(slide.id, atStake(slide, next.text, next.notes), left);
    });
  }

  /** Whether what was written or made here was there before, and isn't now. */
  areLost(before: PresentationRecord, now: PresentationRecord): boolean {
    const standing = new Map(now.slides.map((slide) => [slide.id, slide]));
    return before.slides.some((slide) => {
      const [typed, is] = [this.#bySlide.get(slide.id), standing.get(slide.id)];
      if (!typed || is === slide) return false;
      const left = piecesOf(is);
      const before = is ? atStake(slide, new Map(Object.entries(is.text)), is.notes) : piecesOf(slide);
      return [...before].some((piece) => typed.has(piece) && !left.has(piece));
    });
  }

  #losesValues(slideId: string, now: Values, then: Values, read: Values = NO_VALUES): boolean {
    return Array.from(this.#changed.get(slideId) ?? []).some(([place, older]) => {
      const value = then.get(place);
      if (!now.has(place) || sameValue(now.get(place), value)) return false;
      return !sameValue(read.get(place), now.get(place)) || older.some((each) => sameValue(each, value));
    });
  }

  /** Whether the text lacks words that were written here and still stand. */
  isMissingIn(markdown: string, here: PresentationRecord): boolean {
    const held = countedWords([markdown]);
    return here.slides.some((slide) => {
      const typed = this.#bySlide.get(slide.id);
      return typed !== undefined && [...wordsOf(slide)].some((word) => typed.has(word) && !held.has(word));
    });
  }

  /** Everything is safe somewhere. */
  kept(): void {
    this.#bySlide.clear();
    this.#changed.clear();
  }
}

type Values = ReadonlyMap<string, unknown>;

const NO_VALUES: Values = new Map();

/** Of the slide, its objects and its steps, by their places. An order is a set. */
function valuesIn({ values, objects, painted, steps }: SlideState): Values {
  const parts = [['slide', values] as const, ...objects, ...steps];
  return new Map<string, unknown>([
    ...parts.flatMap(([id, part]) => Object.entries(part).map(([key, value]) => [`${id} ${key}`, value] as const)),
    ['painted', new Set(painted)],
    ['steps', new Set(steps.keys())],
  ]);
}

function valuesOfWhole({ settings, slideIds }: WholeState): Values {
  return new Map<string, unknown>([...Object.entries(settings), ['slides', new Set(slideIds)]]);
}

/** What only one of two orders has doesn't change it. */
function sameValue(one: unknown, other: unknown): boolean {
  if (!(one instanceof Set && other instanceof Set)) return sameData(one, other);
  return sameStrings(
    [...one].filter((id) => other.has(id)),
    [...other].filter((id) => one.has(id)),
  );
}

const NOTHING: ReadonlySet<string> = new Set();

/** The words of a slide, its own objects, and that it is there. */
function piecesOf(slide: SlideRecord | undefined): ReadonlySet<string> {
  if (!slide) return NOTHING;
  return new Set([...wordsOf(slide), ...ownObjects(slide), SLIDE]);
}

function pieces(texts: readonly string[], objects: Iterable<string>): ReadonlySet<string> {
  return new Set([...countedWords(texts), ...Array.from(objects, objectPiece), SLIDE]);
}

const SLIDE = 'slide:';

const objectPiece = (id: string) => `object: ${id}`;

function ownObjects({ objects }: SlideRecord): readonly string[] {
  return Object.entries(objects).flatMap(([id, { type }]) => (type === 'own' ? [objectPiece(id)] : []));
}

export function wordsOf(slide: Pick<SlideRecord, 'text' | 'notes'> | undefined): ReadonlySet<string> {
  return countedWords(textsOf(slide));
}

function textsOf(slide: Pick<SlideRecord, 'text' | 'notes'> | undefined): readonly string[] {
  return slide ? [...Object.values(slide.text), slide.notes ?? ''] : [];
}

/**
 * What the slide may lose with its next texts. Whoever writes on in them takes no word away, though one that he had half
 * written may have been written here, too.
 */
function atStake(slide: SlideRecord, texts: ReadonlyMap<string, string>, notes = ''): ReadonlySet<string> {
  const stays = (old: string, next = '') => {
    const { start, end } = changedStretch(old, next);
    return start === end;
  };
  const isWhole = Object.entries(slide.text).every(([id, old]) => stays(old, texts.get(id)));
  return isWhole && stays(slide.notes ?? '', notes) ? new Set(ownObjects(slide)) : piecesOf(slide);
}

/**
 * Finding words in a presentation: in whatever holds words on its slides, shown or hidden, in groups or tables, in the
 * presenter's notes, and in the names of its sections, which slides show. A match is a stretch of a block's plain text, so marks don't hide it and survive a replacement.
 *
 * What a slide says is read once for each state of the slide. With one more typed letter only plain texts are searched.
 */
import { Carried, Memo } from '@velmora/core/base/caches/carried';
import { appendTo } from '@velmora/core/base/data/lists';
import { ownEntry } from '@velmora/core/base/data/plain-data';
import type { Resumable } from '@velmora/core/base/resumable';
import { literalPattern } from '@velmora/core/base/text/character-classes';
import { segmenter } from '@velmora/core/base/text/segmenter';
import { holdsRightToLeftLetters } from '@velmora/core/base/text/writing-direction';
import { joinOperations, type OperationRecord } from '@velmora/core/edits/operations';
import { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import { presentationObjectHolds, presentationTextSchema } from '@velmora/core/objects/object-types';
import type { SectionRecord } from '@velmora/core/presentation/file/records';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { type TextSchema, velMoraSemanticTree } from '@velmora/core/words/rich-text/semantic-tree';
import { textSearchBlocks } from '@velmora/core/words/rich-text/text-ranges';

export interface WordSearch {
  readonly query: string;
  readonly wholeWords: boolean;
  readonly matchCase: boolean;
  /** Letters without an accent mean just these then: "ano" isn't "año". */
  readonly replaces: boolean;
}

export interface WordMatch {
  readonly slideId: string;
  /** Null for the presenter's notes. */
  readonly objectId: string | null;
  /** Which block of the text, and the stretch of its plain text. */
  readonly block: number;
  readonly start: number;
  readonly end: number;
  /** The Markdown that was searched. */
  readonly before: string;
  readonly text: string;
  readonly locked: boolean;
  readonly visible: boolean;
  /** The section whose name holds it. The slide is then the first one there, and the object none. */
  readonly sectionId?: string;
}

/** A place from which the next match is looked for. */
export interface WordPlace {
  readonly slideId: string;
  readonly objectId: string | null;
  readonly block: number;
  readonly offset: number;
}

type SearchedSlide = Pick<ResolvedSlide, 'id' | 'objects' | 'notes' | 'provenance' | 'section'>;

// Finding

/** In the order of the presentation. It pauses after each slide. */
export function* findWords(
  slides: readonly SearchedSlide[],
  search: WordSearch,
  sections: readonly SectionRecord[] = [],
): Resumable<readonly WordMatch[]> {
  const pattern = searchPattern(search);
  if (!pattern) return [];
  const matches: WordMatch[] = [];
  const unnamed = new Map(sections.map((section) => [section.id, section]));
  for (const slide of slides) {
    const { source, flags } = pattern;
    const section = unnamed.get(slide.section ?? sections[0]?.id ?? '');
    if (section) matches.push(...matchesInName(section, slide.id, search));
    if (section) unnamed.delete(section.id);
    for (const match of matchesOf.get(slide, matchesOnSlide, source, flags, search.wholeWords)) matches.push(match);
    yield;
  }
  return matches;
}

/** A slide that didn't change gives the very same matches. */
const matchesOf = new Memo<SearchedSlide, readonly WordMatch[]>();

function matchesOnSlide(slide: SearchedSlide, source: string, flags: string, wholeWords: boolean): WordMatch[] {
  const pattern = new RegExp(source, flags);
  return searchedTexts(slide).flatMap(({ blocks, ...place }) =>
    blocks.flatMap(({ index: block, text }) =>
      stretches(text, pattern, wholeWords).map(([start, end]): WordMatch => {
        return { slideId: slide.id, ...place, block, start, end, text: text.slice(start, end) };
      }),
    ),
  );
}

function matchesInName({ id: sectionId, name }: SectionRecord, slideId: string, search: WordSearch): WordMatch[] {
  const place = { slideId, objectId: '', block: 0, before: name, locked: false, visible: true, sectionId };
  return foundStretches(name, search).map(([start, end]) => ({ ...place, start, end, text: name.slice(start, end) }));
}

/** Where the words stand in a single text. */
export function foundStretches(text: string, search: WordSearch): readonly Stretch[] {
  const pattern = searchPattern(search);
  return pattern ? stretches(text, pattern, search.wholeWords) : [];
}

type Stretch = readonly [start: number, end: number];

/** What an author types in place of these. */
const ALIKE: readonly (readonly [typed: RegExp, pattern: string])[] = [
  [/\s/, '\\s'],
  [/['’]/, "['‘’]"],
  [/["“”]/, '["“”„]'],
  [/-/, '[-\\u2010\\u2011]'], // at some hyphens no line ends
];

/** It may stand between any two letters, and nobody sees it. */
const SOFT_HYPHEN = '\\u00ad?';

/** Latin and Arabic letters. */
const LETTERS = [
  [0xc0, 0x24f],
  [0x620, 0x6d5],
  [0x1e00, 0x1eff],
] as const;

/** For each plain letter all that are written with it and an accent. Few type these when they look for a word. */
const ACCENTED: ReadonlyMap<string, string> = (() => {
  const letters = new Map<string, string>();
  for (const [first, last] of LETTERS) {
    for (let code = first; code <= last; code += 1) {
      const letter = String.fromCharCode(code);
      const [plain = ''] = letter.normalize('NFD');
      if (plain !== letter && /[a-z\p{Lo}]/u.test(plain)) letters.set(plain, (letters.get(plain) ?? '') + letter);
    }
  }
  return letters;
})();

/** Nothing for an empty query. Offsets stay those of the text, whatever the letters' case. */
function searchPattern({ query, matchCase, replaces }: WordSearch): RegExp | undefined {
  if (query === '') return undefined;
  const patternOf = (character: string): string => {
    const plain = character.toLowerCase();
    const accented = ACCENTED.get(plain) ?? '';
    // Arabic and Hebrew vowels are signs at the letters, which most texts leave out.
    const takesSigns = accented !== '' || holdsRightToLeftLetters(plain);
    if (takesSigns && !matchCase && !replaces) return `[${plain}${accented}]\\p{M}*`;
    return ALIKE.find(([typed]) => typed.test(character))?.[1] ?? literalPattern(character);
  };
  const source = Array.from(query, patternOf).join(SOFT_HYPHEN);
  return new RegExp(source, matchCase ? 'gu' : 'giu');
}

function stretches(text: string, pattern: RegExp, wholeWords: boolean): readonly Stretch[] {
  const found = Array.from(text.matchAll(pattern), ({ index, 0: { length } }): Stretch => [index, index + length]);
  if (!wholeWords || found.length === 0) return found;
  const ends = new Set([text.length, ...Array.from(segmenter(undefined, 'word').segment(text), ({ index }) => index)]);
  return found.filter((stretch) => stretch.every((place) => ends.has(place)));
}

// What a slide says

interface SearchedText extends Pick<WordMatch, 'objectId' | 'before' | 'locked' | 'visible'> {
  readonly blocks: readonly { readonly index: number; readonly text: string }[];
}

const textsOf = new Carried<SearchedSlide, readonly SearchedText[]>();

function searchedTexts(slide: SearchedSlide): readonly SearchedText[] {
  let texts = textsOf.get(slide);
  if (!texts) textsOf.set(slide, (texts = readTexts(slide)));
  return texts;
}

function readTexts({ objects, notes, provenance }: SearchedSlide): SearchedText[] {
  const hierarchy = new ObjectHierarchy(objects);
  const texts = objects.flatMap((object): SearchedText[] => {
    const { id, type, text } = object;
    if (!text || presentationObjectHolds(type) !== 'words' || !isOfSlide(id, provenance)) return [];
    const blocks = blocksOf(text, presentationTextSchema(type), shownCells(object));
    return [
      {
        objectId: id,
        before: text,
        blocks,
        locked: hierarchy.hasFlag(id, 'locked'),
        visible: hierarchy.isVisible(id),
      },
    ];
  });
  if (notes) {
    texts.push({ objectId: null, before: notes, blocks: blocksOf(notes), locked: false, visible: true });
  }
  return texts;
}

/** Words that the theme writes belong to all slides. */
function isOfSlide(id: string, { objects }: SearchedSlide['provenance']): boolean {
  const { level, kept, placeholder, overridden } = ownEntry(objects, id) ?? {};
  return level === 'slide' || kept !== undefined || (placeholder === true && overridden?.includes('text') === true);
}

type IsShownCell = (row: number, column: number) => boolean;

/** No chart shows the cell where names meet, and a counter shows its first number alone. */
function shownCells(object: SlideObject): IsShownCell | undefined {
  if (object.type !== 'chart') return undefined;
  if (object.chartType === 'counter') return (row, column) => row === 1 && column === 1;
  return (row, column) => row > 0 || column > 0;
}

function blocksOf(text: string, schema: TextSchema = 'rich-text', isShown?: IsShownCell): SearchedText['blocks'] {
  try {
    const blocks = textSearchBlocks(velMoraSemanticTree(text, schema));
    return blocks.flatMap(({ path: [, row = 0, column = 0], text: words }, index) =>
      words !== '' && isShown?.(row, column) !== false ? [{ index, text: words }] : [],
    );
  } catch {
    return []; // a table that can't be read has no cells
  }
}

// Going from one match to the next

/**
 * The first match at the place or after it, or the last one that ends at it or before. Behind the last match comes the
 * first one again.
 */
export function nextMatch(
  slides: readonly SearchedSlide[],
  matches: readonly WordMatch[],
  place: WordPlace,
  direction: 1 | -1,
): WordMatch | undefined {
  const order = placeOrder(slides);
  const key = order(place);
  if (direction > 0) {
    return matches.find((match) => compared(order({ ...match, offset: match.start }), key) >= 0) ?? matches[0];
  }
  return matches.findLast((match) => compared(order({ ...match, offset: match.end }), key) <= 0) ?? matches.at(-1);
}

type PlaceKey = readonly [slide: number, object: number, block: number, offset: number];

/** Where a place stands in the presentation. Notes come after all objects, and an object without words before them. */
function placeOrder(slides: readonly SearchedSlide[]): (place: WordPlace) => PlaceKey {
  const numbers = new Map(slides.map(({ id }, index) => [id, index]));
  const objects = new Map<string, ReadonlyMap<string | null, number>>();
  return ({ slideId, objectId, block, offset }) => {
    const number = numbers.get(slideId) ?? -1;
    let ids = objects.get(slideId);
    if (!ids) {
      const texts = number < 0 ? [] : searchedTexts(slides[number]!);
      ids = new Map(texts.map((text, index) => [text.objectId, index]));
      objects.set(slideId, ids);
    }
    return [number, ids.get(objectId) ?? (objectId === null ? Infinity : -1), block, offset];
  };
}

function compared(a: PlaceKey, b: PlaceKey): number {
  const differs = a.findIndex((part, index) => part !== b[index]);
  return differs < 0 ? 0 : a[differs]! - b[differs]!;
}

// Replacing

/** All replacements as one edit. The host leaves out what is locked, and says so. */
export function replaceOperation(matches: readonly WordMatch[], value: string): OperationRecord | null {
  const targets = new Map<string, WordMatch[]>();
  const names = new Map<string, WordMatch[]>();
  for (const match of matches) {
    if (match.sectionId === undefined) appendTo(targets, `${match.slideId} ${match.objectId ?? ''}`, match);
    else appendTo(names, match.sectionId, match);
  }
  const replaced = Array.from(targets.values(), (found) => {
    const { slideId, objectId, before } = found[0]!;
    const replacements = found.map(({ block, start, end }) => ({ block, start, end, value }));
    return { slideId, objectId, before, replacements };
  });
  return joinOperations([
    ...(replaced.length > 0 ? [{ type: 'replaceText', targets: replaced } as const] : []),
    ...Array.from(
      names,
      ([sectionId, found]) => ({ type: 'renameSection', sectionId, name: renamed(found, value) }) as const,
    ),
  ]);
}

const renamed = (found: readonly WordMatch[], value: string): string =>
  found.reduceRight((name, { start, end }) => name.slice(0, start) + value + name.slice(end), found[0]!.before);

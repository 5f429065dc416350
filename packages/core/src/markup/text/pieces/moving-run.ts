/**
 * The words of a block whose pieces are on their way.
 *
 * Nothing may break into other lines because it moves, so every piece keeps its place in the line. One that is turned or
 * scaled is drawn apart: its place is left empty, and a copy lies over it. The browser finds the place by the name of
 * an anchor, so nobody has to measure anything, and kerning and line breaks are those of the text at rest.
 *
 * Where a line begins, browsers forget how the letters of a word stand together when each has an element of its own. So
 * a word that is only in part on its way is copied as a whole, and its letters move in the copy.
 */
import { markedCase, spanCases } from '../../../animation/text-motion/letter-case.ts';
import { BoundedCache } from '../../../base/caches/bounded-cache.ts';
import { segmenter } from '../../../base/text/segmenter.ts';
import { headingScale } from '../../../animation/text-motion/text-pieces.ts';
import type { RichTextNode } from '../../../words/rich-text/record.ts';
import { inlineLength, resolvedInlineNodes } from '../../../words/rich-text/text-blocks.ts';
import {
  TEXT_PIECE_CLASS,
  TEXT_PIECE_COPY_CLASS,
  TEXT_PIECE_LINE_CLASS,
  TEXT_PIECE_UNSEEN_CLASS,
} from '../../vocabulary.ts';
import { element, type Declarations, type Markup, type MarkupElement } from '../../write.ts';
import { lastBreak, markedWords } from '../inline-runs.ts';
import { nestedRuns, type RunItem } from '../nested-runs.ts';
import type { RenderOptions } from '../render-options.ts';
import { isUnseen, standsApart, textPieceMotionStyle, textPieceStyle } from './looks.ts';
import type { MovingStretch, TextMoment } from './moving-words.ts';

export interface WrittenRun {
  readonly line: readonly Markup[];
  readonly copies: readonly Markup[];
}

export function movingRunMarkup(
  block: RichTextNode,
  stretches: readonly MovingStretch[],
  options: RenderOptions,
): WrittenRun {
  const content = block.content ?? [];
  const { moment } = options.moving!;
  const nodes = resolvedInlineNodes(content, options.fields);
  const words = nodes.map((node) => markedWords(node, options));
  const shown = casedWords(nodes, words, moment);
  const text = shown.join('');
  const anchors = newAnchors();
  const parts = lineParts(text, stretches, { ...moment, fontSize: moment.fontSize * headingScale(block) }, anchors);
  const divided = dividedWords(text, parts, anchors);

  const line: RunItem[] = [];
  // A letter that is drawn apart finds its place in the copy of its word, so these come first.
  const copiedWords = new Map(divided.map((each) => [each.copy, [] as RunItem[]]));
  const copiedParts = new Map(parts.flatMap(({ copy }) => (copy ? [[copy, [] as RunItem[]]] : [])));
  let [start, index, word] = [0, 0, 0];
  for (const [place, node] of nodes.entries()) {
    const { wrappers, words: written } = words[place]!;
    const end = start + inlineLength(node);
    for (let from = start; from < end;) {
      while (parts[index]!.end <= from) index += 1;
      while (word < divided.length && divided[word]!.end <= from) word += 1;
      const [part, next] = [parts[index]!, divided[word]];
      const within = next && next.start <= from ? next : undefined;
      const to = Math.min(end, part.end, within?.end ?? next?.start ?? Infinity);
      const around = part.wrapper ? [part.wrapper, ...wrappers] : wrappers;
      line.push({
        wrappers: within ? [within.wrapper, ...wrappers] : around,
        words: typeof written === 'string' ? written.slice(from - start, to - start) : written,
      });
      if (within) copiedWords.get(within.copy)!.push({ wrappers: around, words: text.slice(from, to) });
      if (part.copy) copiedParts.get(part.copy)!.push({ wrappers, words: text.slice(from, to) });
      from = to;
    }
    start = end;
  }
  const copies = [...copiedWords, ...copiedParts].map(([copy, items]) => pieceCopy(copy, items));
  return { line: [...nestedRuns(line), ...lastBreak(content)], copies };
}

/** Names for places in a line, by which copies find them. */
function newAnchors(): () => string {
  let count = 0;
  return () => `--vq-piece-${(count += 1)}`;
}

/** A stretch of the line with the element around it. */
interface LinePart {
  readonly end: number;
  readonly wrapper?: MarkupElement;
  readonly copy?: PieceCopy;
}

interface PieceCopy {
  readonly style: Declarations;
  /** Whether its first and its last letter are joined with those beside them. */
  readonly joins: readonly [before: boolean, after: boolean];
}

const UNSEEN = element('span', { class: TEXT_PIECE_UNSEEN_CLASS });

function lineParts(
  text: string,
  stretches: readonly MovingStretch[],
  moment: TextMoment,
  newAnchor: () => string,
): LinePart[] {
  return stretches.flatMap(({ start, end, wordsEnd, look, em }): LinePart[] => {
    if (!look) return [{ end }];
    if (isUnseen(look)) return [{ end, wrapper: UNSEEN }];
    const setting = { fontSize: moment.fontSize, em, wipe: moment.pieceWipe };
    if (!standsApart(look)) {
      return [{ end, wrapper: element('span', { class: TEXT_PIECE_CLASS, style: textPieceStyle(look, setting) }) }];
    }
    const style = textPieceMotionStyle(look, setting);
    const last = Math.min(wordsEnd, text.length);
    const copies = unbrokenEnds(text, start, last).map((to, index, ends): LinePart => {
      const name = newAnchor();
      const from = ends[index - 1] ?? start;
      return {
        end: to,
        wrapper: element('span', { class: TEXT_PIECE_LINE_CLASS, style: { 'anchor-name': name } }),
        copy: { style: { 'position-anchor': name, ...style }, joins: [joinsAt(text, from), joinsAt(text, to)] },
      };
    });
    return [...copies, { end, wrapper: UNSEEN }];
  });
}

/** A word whose letters don't all look alike. */
interface DividedWord {
  readonly start: number;
  readonly end: number;
  readonly wrapper: MarkupElement;
  readonly copy: PieceCopy;
}

function dividedWords(text: string, parts: readonly LinePart[], newAnchor: () => string): DividedWord[] {
  const words: DividedWord[] = [];
  const breaks = breaksInWords(text);
  for (const { end } of parts) {
    const isInWord = end > 0 && end < text.length && !/\s/.test(text[end - 1]! + text[end]!);
    if (!isInWord || end < (words.at(-1)?.end ?? 0) || breaks.has(end)) continue;
    let [from, to] = [end - 1, end + 1];
    while (from > 0 && !/\s/.test(text[from - 1]!) && !breaks.has(from)) from -= 1;
    while (to < text.length && !/\s/.test(text[to]!) && !breaks.has(to)) to += 1;
    const name = newAnchor();
    words.push({
      start: from,
      end: to,
      wrapper: element('span', { class: TEXT_PIECE_LINE_CLASS, style: { 'anchor-name': name } }),
      copy: { style: { 'position-anchor': name }, joins: [joinsAt(text, from), joinsAt(text, to)] },
    });
  }
  return words;
}

function pieceCopy({ style, joins: [before, after] }: PieceCopy, items: readonly RunItem[]): MarkupElement {
  return element(
    'span',
    { class: TEXT_PIECE_COPY_CLASS, 'aria-hidden': 'true', inert: true, style },
    before ? JOINER : undefined,
    ...nestedRuns(items),
    after ? JOINER : undefined,
  );
}

/** The words as they show: a letter alone no longer tells whether it begins a word. */
function casedWords(
  nodes: readonly RichTextNode[],
  items: readonly RunItem[],
  { cases, locale }: TextMoment,
): readonly string[] {
  const texts = items.map(({ words }, index) =>
    typeof words === 'string' ? words : '\n'.repeat(inlineLength(nodes[index]!)),
  );
  return spanCases(
    texts,
    nodes.map(({ marks = [] }) => markedCase(marks, cases)),
    locale,
  );
}

// Places in a line

/** A line may break behind hyphens, and between the characters of East Asian scripts. */
const BREAKABLE =
  /[-\u2010\u2013\u2014/\u00ad\u200b\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}\p{Script=Hangul}]/u;
/** Letters whose languages write no blanks between words. Lines break there all the same. */
const WITHOUT_BLANKS = /[\p{Script=Thai}\p{Script=Lao}\p{Script=Khmer}\p{Script=Myanmar}]/u;

const knownBreaks = new BoundedCache<string, ReadonlySet<number>>(64);

/** Where lines may break without a blank. */
function breaksInWords(text: string): ReadonlySet<number> {
  return knownBreaks.get(text, () => {
    const breaks = new Set<number>();
    let place = 0;
    for (const character of text) {
      place += character.length;
      if (BREAKABLE.test(character)) breaks.add(place);
    }
    if (!WITHOUT_BLANKS.test(text)) return breaks;
    for (const { index } of segmenter(undefined, 'word').segment(text)) {
      if (WITHOUT_BLANKS.test(text[index - 1] ?? '') && WITHOUT_BLANKS.test(text[index]!)) breaks.add(index);
    }
    return breaks;
  });
}

/** The ends of the parts that stay in one line. */
function unbrokenEnds(text: string, start: number, end: number): number[] {
  if (start >= end) return [];
  const breaks = breaksInWords(text);
  const ends: number[] = [];
  for (let place = start + 1; place < end; place += 1) if (breaks.has(place)) ends.push(place);
  return [...ends, end];
}

/** Keeps a letter in the form that it has between others. */
const JOINER = '\u200d';
const JOINED = /[\p{Script=Arabic}\p{Script=Syriac}\p{Script=Mongolian}\p{Script=Nko}]/u;
/** Letters that join only the one before them. */
const LAST_JOINED =
  /[\u0621-\u0625\u0627\u0629\u062f-\u0632\u0648\u0671-\u0677\u0688-\u0699\u06c0\u06c3-\u06cb\u06cd\u06cf\u06d2\u06d3\u06d5\u06ee\u06ef\u0710\u0715-\u0719\u071e\u0728\u072a\u072c]/;

function joinsAt(text: string, place: number): boolean {
  let before = place - 1;
  while (before > 0 && /\p{M}/u.test(text[before]!)) before -= 1;
  const last = text[before] ?? '';
  return JOINED.test(last) && !LAST_JOINED.test(last) && JOINED.test(text[place] ?? '');
}

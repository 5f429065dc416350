/**
 * A text as one line, for a path to carry: its paragraphs one after the other, in spans that look alike and belong to
 * the same pieces of the text's motions.
 */
import { sameData } from '../../base/data/plain-data.ts';
import {
  isMarkdownColorMark,
  isMarkdownSlantMark,
  isMarkdownWeightMark,
  VEL_MORA_MARKS,
} from '../../words/rich-text/marks.ts';
import type { FlagMark, RichTextNode, TextMark } from '../../words/rich-text/record.ts';
import { drawnSemanticTree } from '../../words/rich-text/semantic-tree.ts';
import {
  isMarkdownCommentNode,
  keptMarkdown,
  resolvedInlineNodes,
  type FieldTexts,
} from '../../words/rich-text/text-blocks.ts';
import { markedCase, spanCases, type LetterCases } from './letter-case.ts';
import type { PieceTurns } from './delivery-order.ts';
import type { PieceMotion } from './piece-looks.ts';
import { motionPiecesPlan, uniformEm, type MotionPiecesPlan, type NumberedPiece } from './text-pieces.ts';

/**
 * Holds just the marks that the line draws, picked out by spanStyle. The full list of marks is
 * dropped before a span leaves pathLine.
 */
export interface PathSpan {
  readonly text: string;
  readonly marks: readonly FlagMark[];
  readonly color?: string;
  readonly weight?: number;
  /** Upright among slanted words. */
  readonly upright?: true;
  /**
   * One entry for each motion, in the order of the motions given to pathLine. Left out when none
   * of them has a piece here.
   */
  readonly pieces?: Pieces;
}

export interface PathLineMotion {
  readonly motion: PieceMotion;
  readonly total: number;
  readonly turns: PieceTurns;
  /**
   * Font sizes by piece number. For a motion by paragraphs, sizes of 1 are left out, so a missing
   * number means 1 there.
   */
  readonly ems?: ReadonlyMap<number, number>;
}

export interface PathLine {
  readonly spans: readonly PathSpan[];
  readonly motions?: readonly PathLineMotion[];
}

export interface PathLineOptions {
  readonly fields?: FieldTexts;
  readonly cases?: LetterCases;
  readonly locale?: string;
  readonly motions?: readonly PieceMotion[];
}

/**
 * Plans and spans come from the same tree, since runs and paragraphs are looked up by the identity
 * of its nodes and content arrays. A tree parsed anew would find no pieces.
 */
export function pathLine(markdown: string, options: PathLineOptions = {}): PathLine {
  const { fields = {}, cases, locale = 'und', motions = [] } = options;
  const tree = drawnSemanticTree(markdown);
  const plans = motions.map(({ setting }) => motionPiecesPlan(tree, { locale, ...setting }, fields));
  const spans = lineSpans(tree, plans, fields);
  // Letter cases are applied after the spans are joined, with the texts of the whole line at hand.
  // The result is read back by span index, so it must hold one text for each span.
  const letters =
    cases &&
    spanCases(
      textsOf(spans),
      spans.map(({ all }) => markedCase(all, cases)),
      locale,
    );
  return {
    spans: spans.map(({ all: _all, ...span }, index) => (letters ? { ...span, text: letters[index]! } : span)),
    ...(motions.length > 0 && {
      motions: motions.map((motion, index) => {
        const { total, turns, ems, paragraphs } = plans[index]!;
        // A plan by paragraphs is measured here from its nodes; other plans bring their own sizes.
        const sizes = paragraphs ? paragraphEms(paragraphs, fields) : ems;
        return { motion, total, turns, ...(sizes && sizes.size > 0 && { ems: sizes }) };
      }),
    }),
  };
}

/** With all of its marks, of which the line shows only some. */
interface MarkedSpan extends PathSpan {
  readonly all: readonly TextMark[];
}

function textsOf(spans: readonly PathSpan[]): string[] {
  return spans.map(({ text }) => text);
}

function paragraphEms(paragraphs: ReadonlyMap<RichTextNode, number>, fields: FieldTexts): ReadonlyMap<number, number> {
  return new Map(
    [...paragraphs].flatMap(([node, place]) => {
      // A paragraph without one uniform size gives nothing and is left out, as is one of size 1.
      const em = uniformEm(node, fields);
      return em && em !== 1 ? [[place, em] as const] : [];
    }),
  );
}

/** For each motion the piece that words belong to. */
type Pieces = readonly (number | undefined)[];

/** Words that look alike and belong to the same pieces. */
interface PlacedWords {
  readonly text: string;
  readonly marks: readonly TextMark[];
  readonly pieces: Pieces;
}

/**
 * Belongs to no piece and has no marks, so between words with marks or pieces it becomes a span of
 * its own.
 */
const GAP: PlacedWords = { text: ' ', marks: [], pieces: [] };

/**
 * Folds white space across span borders, then joins neighbours that match. Paragraphs "a" and "b"
 * arrive as " ", "a", " ", "b": the first gap is dropped at the start of the line, and the rest
 * becomes "a b".
 */
function lineSpans(tree: RichTextNode, plans: readonly MotionPiecesPlan[], fields: FieldTexts): MarkedSpan[] {
  const spans: MarkedSpan[] = [];
  for (const { text, marks, pieces } of blockWords(tree, [], plans, fields)) {
    const last = spans.at(-1);
    const folded = text.replace(/[ \t\r\n]+/g, ' ');
    // A space is dropped at the start of the line or after a span that already ends in one, so two
    // spaces never meet.
    const words = !last || last.text.endsWith(' ') ? folded.replace(/^ /, '') : folded;
    if (words === '') continue;
    const placed = pieces.some((piece) => piece !== undefined) && { pieces };
    const span: MarkedSpan = { text: words, ...spanStyle(marks), ...placed, all: marks };
    // The comparison includes all marks, even those that aren't drawn, because letter cases are
    // chosen from them for each span.
    const isSame = last && sameData({ ...last, text: '' }, { ...span, text: '' });
    if (isSame) spans[spans.length - 1] = { ...last, text: last.text + words };
    else spans.push(span);
  }
  // A trailing space can remain from a last block without words, such as a comment. A span of
  // nothing but that space goes entirely; the one before it can't end in a space, so one step is
  // enough.
  const last = spans.at(-1);
  if (!last?.text.endsWith(' ')) return spans;
  const text = last.text.slice(0, -1);
  return [...spans.slice(0, -1), ...(text === '' ? [] : [{ ...last, text }])];
}

/** The words of a block and of those inside of it, each block after a gap. */
function blockWords(
  node: RichTextNode,
  around: Pieces,
  plans: readonly MotionPiecesPlan[],
  fields: FieldTexts,
): PlacedWords[] {
  // A paragraph with its own number replaces the piece of the paragraph around it; other nodes
  // pass the outer piece on.
  const inside = plans.map((plan, index) => plan.paragraphs?.get(node) ?? around[index]);
  const { type, content = [] } = node;
  switch (type) {
    case 'opaque':
      // A comment still brings its gap, which lineSpans folds into a neighbouring space.
      return [GAP, { text: isMarkdownCommentNode(node) ? '' : keptMarkdown(node), marks: [], pieces: inside }];
    case 'codeBlock':
      return [GAP, { text: node.text ?? '', marks: [], pieces: inside }];
    case 'paragraph':
    case 'heading':
      // An empty paragraph gives no gap either.
      return content.length === 0 ? [] : [GAP, ...runWords(content, inside, plans, fields)];
    default:
      return content.flatMap((child) => blockWords(child, inside, plans, fields));
  }
}

/** The words of one block, cut where a piece of any motion begins or ends. */
function runWords(
  content: readonly RichTextNode[],
  inside: Pieces,
  plans: readonly MotionPiecesPlan[],
  fields: FieldTexts,
): PlacedWords[] {
  // Keyed by the content array itself, so the array must be passed on as it is, not as a copy.
  const runs = plans.map((plan) => plan.runs?.get(content)?.pieces ?? []);
  const cuts = runs.flatMap((pieces) => pieces.flatMap(({ start, end }) => [start, end])).toSorted((a, b) => a - b);
  // A motion by paragraphs has one piece for the whole run and needs no search.
  const finders = plans.map((plan, index) => (plan.paragraphs ? () => inside[index] : pieceFinder(runs[index]!)));
  const words: PlacedWords[] = [];
  // Both run on across the nodes of the block, since pieces are counted from the start of the run
  // and may span several nodes.
  let [from, cut] = [0, 0];
  for (const node of resolvedInlineNodes(content, fields)) {
    const text = wordsOf(node);
    const start = from;
    const end = start + text.length;
    // With pieces 0–2 and 3–4 on "Ab c", the cuts are 0, 2, 3 and 4, and the words become "Ab" in
    // piece 0, " " in none and "c" in piece 1. Cuts at or before the current place are passed
    // over, which also takes care of duplicates and keeps the loop moving.
    while (from < end) {
      while (cut < cuts.length && cuts[cut]! <= from) cut += 1;
      const to = Math.min(end, cuts[cut] ?? end);
      const pieces = finders.map((pieceAt) => pieceAt(from));
      words.push({ text: text.slice(from - start, to - start), marks: node.marks ?? [], pieces });
      from = to;
    }
  }
  return words;
}

/** Finds the piece at a place of a run. It is asked from the first place to the last. */
function pieceFinder(pieces: readonly NumberedPiece[]): (place: number) => number | undefined {
  // Moves forward and never back, so places must not fall from one call to the next, and pieces
  // must be in order.
  let reached = 0;
  return (place) => {
    while (reached < pieces.length && pieces[reached]!.end <= place) reached += 1;
    const piece = pieces[reached];
    return piece && piece.start <= place ? piece.index : undefined;
  };
}

function wordsOf(node: RichTextNode): string {
  // Counts as one place in the run and turns into a space when lineSpans folds it.
  if (node.type === 'hardBreak') return '\n';
  return isMarkdownCommentNode(node) ? '' : (node.text ?? keptMarkdown(node));
}

/** Words in code look like code, whatever else they are. */
function spanStyle(marks: readonly TextMark[]): Omit<PathSpan, 'text' | 'pieces'> {
  const color = marks.find(isMarkdownColorMark)?.color;
  const weight = marks.find(isMarkdownWeightMark)?.weight;
  // Code hides the other flag marks but keeps colour, weight and upright. Otherwise flags follow
  // the order of VEL_MORA_MARKS, not that of the node.
  return {
    marks: marks.includes('code') ? ['code'] : VEL_MORA_MARKS.filter((mark) => marks.includes(mark)),
    ...(color !== undefined && { color }),
    ...(weight !== undefined && { weight }),
    ...(marks.some(isMarkdownSlantMark) && { upright: true as const }),
  };
}

/**
 * The pieces into which a motion cuts a text: paragraphs, words or characters.
 *
 * Pieces are places in the words of one block, and are numbered through the whole text. Whoever draws, measures or
 * exports them cuts the same text the same way and meets the same numbers.
 */
import { segmenter } from '../../base/text/segmenter.ts';
import { TEXT_MOTION_DEFAULTS } from '../../objects/motion-defaults.ts';
import { markedSizeScale, SCENE_CODE_SIZE_SCALE, SCENE_HEADING_SIZE_SCALES } from '../../objects/paint/type-sizes.ts';
import { motionParagraphsForTree } from '../../words/rich-text/numbered-paragraphs.ts';
import { headingLevel, type RichTextNode } from '../../words/rich-text/record.ts';
import {
  inlineLength,
  resolvedInlineNodes,
  semanticPlainText,
  textBlockNodes,
  type FieldTexts,
} from '../../words/rich-text/text-blocks.ts';
import { deliveryRanks, paragraphTurns, type MotionSetting, type PieceTurns } from './delivery-order.ts';
import type { PieceMotion, TextMotionSettings } from './piece-looks.ts';

export type PieceUnit = 'paragraph' | 'word' | 'character';

export function textPieceUnit({ basedOn }: Pick<MotionSetting, 'basedOn'>): PieceUnit {
  return basedOn === 'character-and-space' ? 'character' : basedOn;
}

export interface PieceRange {
  readonly start: number;
  readonly end: number;
}

/** A word has the punctuation that touches it. */
export function textPieceRanges(text: string, basedOn: MotionSetting['basedOn'], locale: string): PieceRange[] {
  if (basedOn !== 'word') {
    const counts = (character: string) =>
      basedOn === 'character-and-space' ? !/^[\r\n]+$/.test(character) : character.trim() !== '';
    return Array.from(segmenter(locale, 'grapheme').segment(text)).flatMap(({ segment, index }) =>
      counts(segment) ? [{ start: index, end: index + segment.length }] : [],
    );
  }

  const pieces: { start: number; end: number; hasWord: boolean }[] = [];
  let isOpen = false;
  for (const { segment, index, isWordLike = false } of segmenter(locale, 'word').segment(text)) {
    const end = index + segment.length;
    const piece = isOpen ? pieces.at(-1) : undefined;
    if (segment.trim() === '') {
      isOpen = false;
    } else if (piece && (!isWordLike || !piece.hasWord)) {
      piece.end = end;
      piece.hasWord ||= isWordLike;
    } else {
      pieces.push({ start: index, end, hasWord: isWordLike });
      isOpen = true;
    }
  }
  return pieces.map(({ start, end }) => ({ start, end }));
}

// Plans

export interface NumberedPiece extends PieceRange {
  readonly index: number;
}

/** The words of one block, with their fields filled in. */
export interface PlannedRun {
  readonly nodes: readonly RichTextNode[];
  readonly pieces: readonly NumberedPiece[];
}

export interface MotionPiecesPlan {
  readonly total: number;
  readonly turns: PieceTurns;
  /** By paragraph: the place of each. */
  readonly paragraphs?: ReadonlyMap<RichTextNode, number>;
  /** By word or character: the pieces of each block, by its content. */
  readonly runs?: ReadonlyMap<readonly RichTextNode[], PlannedRun>;
  /** How large the letters of a piece are among those around it, where that isn't 1. */
  readonly ems?: ReadonlyMap<number, number>;
}

/** What decides how a motion cuts a text: all else is how its pieces look and how far they have come. */
export interface PieceCutting {
  readonly basedOn: MotionSetting['basedOn'];
  readonly order?: MotionSetting['order'] | undefined;
  readonly seed?: number | undefined;
  readonly locale?: string | undefined;
}

export function motionPiecesPlan(tree: RichTextNode, setting: PieceCutting, fields: FieldTexts = {}): MotionPiecesPlan {
  const { basedOn, order, seed = TEXT_MOTION_DEFAULTS.seed, locale = 'und' } = setting;
  if (basedOn === 'paragraph') {
    const top = motionParagraphsForTree(tree).filter(({ depth }) => depth === 0);
    return {
      total: top.length,
      paragraphs: new Map(top.map(({ node }, place) => [node, place])),
      turns: paragraphTurns(order, seed, top.length),
    };
  }

  const runs = new Map<readonly RichTextNode[], PlannedRun>();
  const ems = new Map<number, number>();
  const counts: number[] = [];
  let total = 0;
  for (const { content } of textBlockNodes(tree)) {
    if (!content) continue;
    const nodes = resolvedInlineNodes(content, fields);
    const ranges = textPieceRanges(semanticPlainText(nodes), basedOn, locale);
    const pieces = ranges.map((range, place) => ({ ...range, index: total + place }));
    runs.set(content, { nodes, pieces });
    if (pieces.length > 0) counts.push(pieces.length);
    for (const [index, em] of pieceEms(nodes, pieces)) ems.set(index, em);
    total += pieces.length;
  }
  return { total, runs, ems, turns: deliveryRanks(order, seed, counts) };
}

/** The sizes of pieces whose letters are all alike, and not as large as the text. */
function pieceEms(nodes: readonly RichTextNode[], pieces: readonly NumberedPiece[]): [number, number][] {
  const sizes = nodes.map(({ marks = [] }) => markedSizeScale(marks));
  if (sizes.every((size) => size === 1)) return [];
  const ends: number[] = [];
  for (const node of nodes) ends.push((ends.at(-1) ?? 0) + inlineLength(node));
  let first = 0;
  return pieces.flatMap(({ start, end, index }): [number, number][] => {
    while (ends[first]! <= start) first += 1;
    let last = first;
    while (ends[last]! < end) last += 1;
    const [em, ...others] = new Set(sizes.slice(first, last + 1));
    return em === undefined || em === 1 || others.length > 0 ? [] : [[index, em]];
  });
}

export interface PlannedMotion {
  readonly motion: PieceMotion;
  readonly pieces: MotionPiecesPlan;
}

/** The motions that a text has, in the order in which their looks are laid over each other. */
export function pieceMotions({ enter, exit }: TextMotionSettings): PieceMotion[] {
  return [
    ...(enter ? [{ kind: 'enter' as const, setting: enter }] : []),
    ...(exit ? [{ kind: 'exit' as const, setting: exit }] : []),
  ];
}

export function plannedPieceEm({ ems }: Pick<MotionPiecesPlan, 'ems'>, piece: number): number {
  return ems?.get(piece) ?? 1;
}

// Sizes of letters

/** How large the letters of a heading are. */
export function headingScale(node: RichTextNode): number {
  return node.type === 'heading' ? SCENE_HEADING_SIZE_SCALES[headingLevel(node) - 1]! : 1;
}

/**
 * The one size that all letters of a node have, as a factor; false where they differ, and nothing where there are none.
 * When `nested`, headings inside of the node are as large as they are shown.
 */
export function uniformEm(
  node: RichTextNode,
  fields: FieldTexts = {},
  factor = 1,
  nested = false,
): number | false | undefined {
  const { type, marks = [], content = [] } = node;
  const words =
    type === 'field' ? semanticPlainText(resolvedInlineNodes([node], fields)) : (node.text ?? node.raw ?? '');
  const isShown = words.trim() !== '';
  if (type === 'codeBlock') return isShown ? factor * SCENE_CODE_SIZE_SCALE : undefined;
  if (type === 'opaque') return isShown ? factor : undefined;
  if (type === 'field' || type === 'text') return isShown ? factor * markedSizeScale(marks) : undefined;

  let size: number | undefined;
  for (const child of content) {
    const own = uniformEm(child, fields, nested ? factor * headingScale(child) : factor, nested);
    if (own === false || (own !== undefined && size !== undefined && own !== size)) return false;
    size ??= own;
  }
  return size;
}

/** The size of a paragraph's letters among those that its block would have. */
export function paragraphLettersEm(node: RichTextNode, fields?: FieldTexts): number {
  return uniformEm(node, fields) || 1;
}

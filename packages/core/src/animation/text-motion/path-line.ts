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
import { motionPiecesPlan, uniformEm, type MotionPiecesPlan } from './text-pieces.ts';

export interface PathSpan {
  readonly text: string;
  readonly marks: readonly FlagMark[];
  readonly color?: string;
  readonly weight?: number;
  /** Upright among slanted words. */
  readonly upright?: true;
  /** For each motion the piece that the words belong to. */
  readonly pieces?: readonly (number | undefined)[];
}

export interface PathLineMotion {
  readonly motion: PieceMotion;
  readonly total: number;
  readonly turns: PieceTurns;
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

export function pathLine(markdown: string, options: PathLineOptions = {}): PathLine {
  const { fields = {}, cases, locale = 'und', motions = [] } = options;
  const tree = drawnSemanticTree(markdown);
  const plans = motions.map(({ setting }) => motionPiecesPlan(tree, { locale, ...setting }, fields));
  const spans = lineSpans(tree, plans, fields);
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
      const em = uniformEm(node, fields);
      return em && em !== 1 ? [[place, em] as const] : [];
    }),
  );
}

function lineSpans(tree: RichTextNode, plans: readonly MotionPiecesPlan[], fields: FieldTexts): MarkedSpan[] {
  const spans: MarkedSpan[] = [];
  const add = (text: string, marks: readonly TextMark[], pieces: readonly (number | undefined)[]) => {
    const last = spans.at(-1);
    const folded = text.replace(/[ \t\r\n]+/g, ' ');
    const words = !last || last.text.endsWith(' ') ? folded.replace(/^ /, '') : folded;
    if (words === '') return;
    const placed = pieces.some((piece) => piece !== undefined) && { pieces };
    const span: MarkedSpan = { text: words, ...spanStyle(marks), ...placed, all: marks };
    const isSame = last && sameData({ ...last, text: '' }, { ...span, text: '' });
    if (isSame) spans[spans.length - 1] = { ...last, text: last.text + words };
    else spans.push(span);
  };
  const none = plans.map(() => undefined);

  const walk = (node: RichTextNode, paragraphs: readonly (number | undefined)[]) => {
    const inside = plans.map((plan, index) => plan.paragraphs?.get(node) ?? paragraphs[index]);
    const { type, content = [] } = node;
    if (type === 'opaque' || type === 'codeBlock') {
      const words = type === 'opaque' ? (isMarkdownCommentNode(node) ? '' : keptMarkdown(node)) : (node.text ?? '');
      if (spans.length > 0) add(' ', [], none);
      add(words, [], inside);
    } else if (type === 'paragraph' || type === 'heading') {
      if (content.length === 0) return;
      if (spans.length > 0) add(' ', [], none);
      addRun(content, inside);
    } else {
      for (const child of content) walk(child, inside);
    }
  };
  const addRun = (content: readonly RichTextNode[], inside: readonly (number | undefined)[]) => {
    const runs = plans.map((plan) => plan.runs?.get(content)?.pieces ?? []);
    const cuts = [...new Set(runs.flatMap((pieces) => pieces.flatMap(({ start, end }) => [start, end])))];
    cuts.sort((a, b) => a - b);
    const reached = plans.map(() => 0);
    let [start, cut] = [0, 0];
    for (const node of resolvedInlineNodes(content, fields)) {
      const text = wordsOf(node);
      const end = start + text.length;
      for (let from = start; from < end;) {
        while (cut < cuts.length && cuts[cut]! <= from) cut += 1;
        const to = Math.min(end, cuts[cut] ?? end);
        const pieces = plans.map((plan, index) => {
          if (plan.paragraphs) return inside[index];
          const own = runs[index]!;
          while (reached[index]! < own.length && own[reached[index]!]!.end <= from) reached[index]! += 1;
          const piece = own[reached[index]!];
          return piece && piece.start <= from ? piece.index : undefined;
        });
        add(text.slice(from - start, to - start), node.marks ?? [], pieces);
        from = to;
      }
      start = end;
    }
  };

  walk(tree, none);
  const last = spans.at(-1);
  if (last?.text.endsWith(' ')) {
    spans.pop();
    if (last.text !== ' ') spans.push({ ...last, text: last.text.slice(0, -1) });
  }
  return spans;
}

function wordsOf(node: RichTextNode): string {
  if (node.type === 'hardBreak') return '\n';
  return isMarkdownCommentNode(node) ? '' : (node.text ?? keptMarkdown(node));
}

/** Words in code look like code, whatever else they are. */
function spanStyle(marks: readonly TextMark[]): Omit<PathSpan, 'text' | 'pieces'> {
  const color = marks.find(isMarkdownColorMark)?.color;
  const weight = marks.find(isMarkdownWeightMark)?.weight;
  return {
    marks: marks.includes('code') ? ['code'] : VEL_MORA_MARKS.filter((mark) => marks.includes(mark)),
    ...(color !== undefined && { color }),
    ...(weight !== undefined && { weight }),
    ...(marks.some(isMarkdownSlantMark) && { upright: true as const }),
  };
}

/**
 * The motions of a 3D text, as plain data: its letters are nodes of a model, and whoever draws them has the numbers of
 * their places in the text but not the text itself.
 */
import { Memo } from '../../base/caches/carried.ts';
import { motionParagraphsForTree } from '../../words/rich-text/numbered-paragraphs.ts';
import type { RichTextNode } from '../../words/rich-text/record.ts';
import { drawnSemanticTree } from '../../words/rich-text/semantic-tree.ts';
import { textBlockNodes, type FieldTexts } from '../../words/rich-text/text-blocks.ts';
import type { MotionSetting, PieceTurns } from './delivery-order.ts';
import type { TextMotionSettings } from './piece-looks.ts';
import { headingScale, motionPiecesPlan, plannedPieceEm, textPieceUnit, uniformEm } from './text-pieces.ts';

export interface TextModelPlan {
  /** For each block of the text the numbers of the paragraphs around it, the outermost first. */
  readonly blocks: readonly (readonly number[])[];
  /** How large the letters of a paragraph are, by its number, where that isn't 1. */
  readonly paragraphEms: Readonly<Record<number, number>>;
  readonly enter?: TextModelMotion;
  readonly exit?: TextModelMotion;
}

export type TextModelMotion = {
  readonly total: number;
  readonly turns: PieceTurns;
} & (
  | {
      readonly by: 'paragraph';
      /** Their numbers, in the order of their pieces. */ readonly paragraphs: readonly number[];
    }
  | { readonly by: 'word' | 'character'; readonly pieces: readonly ModelPiece[] }
);

/** The index of a block, a stretch of its words, and how large the letters there are. */
export type ModelPiece = readonly [block: number, start: number, end: number, em: number];

export interface TextModelPlanOptions extends TextMotionSettings {
  readonly fields?: FieldTexts | undefined;
  /** On a path all letters are as large as the text. */
  readonly onPath?: boolean | undefined;
}

export function textModelPlan(markdown: string, options: TextModelPlanOptions = {}): TextModelPlan {
  const { fields, onPath, enter, exit } = options;
  return plans.get(drawnSemanticTree(markdown), newTextModelPlan, fields, onPath, enter, exit);
}

const plans = new Memo<RichTextNode, TextModelPlan>();

function newTextModelPlan(
  tree: RichTextNode,
  fields: FieldTexts | undefined,
  onPath: boolean | undefined,
  enter: TextMotionSettings['enter'],
  exit: TextMotionSettings['exit'],
): TextModelPlan {
  const blocks = textBlockNodes(tree);
  const paragraphs = motionParagraphsForTree(tree);
  const scaleOf = (node: RichTextNode) => (onPath ? 1 : headingScale(node));
  const chains = new Map<RichTextNode, readonly number[]>();
  const numbers = new Map(paragraphs.map(({ node, index }) => [node, index]));
  const walk = (node: RichTextNode, around: readonly number[]) => {
    const number = numbers.get(node);
    const chain = number === undefined ? around : [...around, number];
    chains.set(node, chain);
    for (const child of node.content ?? []) walk(child, chain);
  };
  walk(tree, []);

  const ems = paragraphs.flatMap(({ node, index }) => {
    const em = scaleOf(node) * (uniformEm(node, fields, 1, !onPath) || 1);
    return em === 1 ? [] : [[index, em] as const];
  });
  const motionOf = (setting: MotionSetting): TextModelMotion => {
    const plan = motionPiecesPlan(tree, setting, fields);
    const { total, turns } = plan;
    const by = textPieceUnit(setting);
    if (by === 'paragraph') {
      return { by, total, turns, paragraphs: paragraphs.filter(({ depth }) => depth === 0).map(({ index }) => index) };
    }
    const pieces = blocks.flatMap((block, place) =>
      (plan.runs?.get(block.content ?? [])?.pieces ?? []).map(({ start, end, index }): ModelPiece => [
        place,
        start,
        end,
        scaleOf(block) * plannedPieceEm(plan, index),
      ]),
    );
    return { by, total, turns, pieces };
  };
  return {
    blocks: blocks.map((block) => chains.get(block) ?? []),
    paragraphEms: Object.fromEntries(ems),
    ...(enter && { enter: motionOf(enter) }),
    ...(exit && { exit: motionOf(exit) }),
  };
}

/**
 * Bold and other weights of words. How heavy words are drawn follows from their marks, the kind of their block and the
 * style of their text. So the mark to set or take away depends on all three.
 */
import { isMarkdownWeightMark } from '../words/rich-text/marks.ts';
import type { RichTextNode, TextMark } from '../words/rich-text/record.ts';
import { boldBlockWeight, SCENE_BOLD_WEIGHT } from '../objects/paint/type-sizes.ts';

const REGULAR_WEIGHT = 400;

/** The weights of a text's style. */
export interface TextWeights {
  readonly text: number;
  /** What the style gives to bold words, where it says so. */
  readonly bold?: number | undefined;
}

/** Words that look alike. */
export interface WeightRun {
  readonly marks: readonly TextMark[];
  /** They stand in a heading or in the header of a table. */
  readonly heavyBlock: boolean;
}

/** What changes about the marks of a run; null takes its explicit weight away. */
export interface WeightChange {
  readonly bold?: boolean;
  readonly weight?: number | null;
}

export function runWeight({ marks, heavyBlock }: WeightRun, weights: TextWeights): number {
  const explicit = explicitWeight(marks);
  if (explicit !== undefined) return explicit;
  if (marks.includes('bold')) return weights.bold ?? boldBlockWeight(weights.text);
  return heavyBlock ? boldBlockWeight(weights.text) : weights.text;
}

function explicitWeight(marks: readonly TextMark[]): number | undefined {
  return marks.find(isMarkdownWeightMark)?.weight;
}

/** Words with the bold mark are bold also where the style makes that a light weight: otherwise nobody could undo it. */
export function readsBold(run: WeightRun, weights: TextWeights): boolean {
  const isMarked = run.marks.includes('bold') && explicitWeight(run.marks) === undefined;
  return isMarked || runWeight(run, weights) >= SCENE_BOLD_WEIGHT;
}

/** Nothing when the run already is as it should be. */
export function boldToggleMarks(run: WeightRun, isOn: boolean, weights: TextWeights): WeightChange | undefined {
  if (readsBold(run, weights) === isOn) return undefined;
  const explicit = explicitWeight(run.marks);
  if (isOn) {
    return explicit !== undefined && readsBold(withoutWeight(run), weights)
      ? { weight: null }
      : { bold: true, ...lighterGone(explicit) };
  }
  const hadBold = run.marks.includes('bold');
  const isHeavy = explicit !== undefined && explicit >= SCENE_BOLD_WEIGHT;
  const plain = withoutBold(isHeavy ? withoutWeight(run) : run);
  return {
    ...(hadBold && { bold: false }),
    ...(readsBold(plain, weights) ? { weight: REGULAR_WEIGHT } : isHeavy && { weight: null }),
  };
}

/** A lighter weight of its own would win over the bold mark. */
function lighterGone(explicit: number | undefined): WeightChange {
  return explicit === undefined ? {} : { weight: null };
}

export function weightMarks(run: WeightRun, weight: number, weights: TextWeights): WeightChange | undefined {
  if (runWeight(run, weights) === weight) return undefined;
  const explicit = explicitWeight(run.marks);
  const plain = withoutBold(withoutWeight(run));
  const bold = { ...plain, marks: [...plain.marks, 'bold' as const] };
  if (weight === SCENE_BOLD_WEIGHT || weight >= boldBlockWeight(weights.text)) {
    if (runWeight(bold, weights) === weight) return { bold: true, ...lighterGone(explicit) };
  }
  const hadBold = run.marks.includes('bold');
  const change = runWeight(plain, weights) === weight ? lighterGone(explicit) : explicit === weight ? {} : { weight };
  return { ...(hadBold && { bold: false }), ...change };
}

function withoutWeight({ marks, ...run }: WeightRun): WeightRun {
  return { ...run, marks: marks.filter((mark) => !isMarkdownWeightMark(mark)) };
}

function withoutBold({ marks, ...run }: WeightRun): WeightRun {
  return { ...run, marks: marks.filter((mark) => mark !== 'bold') };
}

/** The runs that a change of weight concerns. `isHeader` tells which cells of a table are drawn as its header. */
export function weightRuns(
  tree: RichTextNode,
  isHeader: (row: number, column: number) => boolean = () => false,
): readonly WeightRun[] {
  const runs: WeightRun[] = [];
  const walk = (node: RichTextNode, heavyBlock: boolean): void => {
    const { type, text = '', marks = [], content = [] } = node;
    if (type === 'codeBlock' || type === 'opaque') return;
    const isRun =
      type === 'field' || type === 'opaqueInline' || (type === 'text' && text.trim() !== '' && !marks.includes('code'));
    if (isRun) runs.push({ marks, heavyBlock });
    content.forEach((child) => walk(child, heavyBlock || type === 'heading'));
  };
  if (tree.type === 'table') {
    tree.content?.forEach((row, rowIndex) =>
      row.content?.forEach((cell, column) => walk(cell, isHeader(rowIndex, column))),
    );
  } else walk(tree, false);
  return runs;
}

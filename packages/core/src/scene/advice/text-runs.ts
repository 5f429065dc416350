/** The words of a node in runs that look alike, each with the colour that lies directly behind it inside of its object. */
import type { RgbaColor } from '../../base/colors/color-math.ts';
import { compositeColor } from '../../base/colors/color-math.ts';
import { resolvedColor } from '../../base/colors/colors.ts';
import { pathLine, type PathSpan } from '../../animation/text-motion/path-line.ts';
import { SCENE_HEADING_SIZE_SCALES } from '../../objects/paint/type-sizes.ts';
import type { StyledRun } from '../../objects/paint/run-style.ts';
import { headingLevel, type RichTextNode, type TextMark } from '../../words/rich-text/record.ts';
import { drawnSemanticTree } from '../../words/rich-text/semantic-tree.ts';
import { keptMarkdown, resolvedInlineNodes, type FieldTexts } from '../../words/rich-text/text-blocks.ts';
import type { TableNode, TextNode } from '../node-types.ts';
import type { SlideScene } from '../types.ts';
import { fillColor, TRANSPARENT } from './backdrop/fill-colors.ts';

/**
 * Only runs with something to read become records, so the index counts those and not the pieces of
 * the source.
 */
export interface TextRun extends StyledRun {
  /** Its number among the runs of the text. */
  readonly index: number;
  /**
   * Kept as it was written, with the spaces at its ends; trimming only decides whether there is a
   * run at all.
   */
  readonly text: string;
}

/** A run with what its object paints behind it, transparent where that is nothing. */
export interface BackedRun extends TextRun {
  readonly fill: RgbaColor;
}

/**
 * Walks the tree depth first, so the runs stand in reading order. Each block hands its size and
 * boldness down to what it holds, while marks come from the piece of text itself.
 */
function textRuns(words: string | RichTextNode, fields: FieldTexts = {}): TextRun[] {
  const runs: Omit<TextRun, 'index'>[] = [];
  const add = (text: string, marks: readonly TextMark[], block: Pick<TextRun, 'sizeScale' | 'boldBlock'>) => {
    if (text.trim() !== '') runs.push({ text, marks, ...block });
  };
  const walk = (node: RichTextNode, block: Pick<TextRun, 'sizeScale' | 'boldBlock'>): void => {
    const { type, text = '', marks = [], content = [] } = node;
    // Code is one run with the mark 'code', whatever marks the node has, and its content isn't
    // walked.
    if (type === 'codeBlock') add(text, ['code'], block);
    else if (type === 'opaque') add(keptMarkdown(node), [], block);
    else if (type === 'text') add(text, marks, block);
    else if (type === 'heading') {
      // Levels count from 1 and the scales from 0, so a heading of level 2 reads the entry at 1.
      // Everything inside takes this block in place of the one around it.
      const heading = { sizeScale: SCENE_HEADING_SIZE_SCALES[headingLevel(node) - 1]!, boldBlock: true };
      for (const child of resolvedInlineNodes(content, fields)) walk(child, heading);
    } else for (const child of resolvedInlineNodes(content, fields)) walk(child, block);
    // A field has passed through the last branch above, which walked its content. Its own text
    // comes after that, and an empty one is dropped by add.
    if (type === 'field') add(text, marks, block);
  };
  // A string is parsed first. A tree is taken as it is, which the cells of tables rely on.
  const tree = typeof words === 'string' ? drawnSemanticTree(words) : words;
  walk(tree, { sizeScale: 1, boldBlock: false });
  // Numbered only now that blank pieces are gone, so the numbers run from 0 without gaps.
  return runs.map((run, index) => ({ ...run, index }));
}

/** The runs of a text, all in front of the same fill. Nothing for letters that are painted with a gradient. */
export function runsOfText(text: TextNode, fill: RgbaColor): readonly BackedRun[] | undefined {
  if (text.style.fill) return undefined;
  // Words on a path are split into the spans of that path, so their runs can differ from those of
  // the same words in paragraphs.
  const runs = text.textPath
    ? spanRuns(pathLine(text.content, pathFields(text)).spans)
    : textRuns(text.content, text.fields);
  return runs.map((run) => ({ ...run, fill }));
}

/**
 * Leaves the key out when there are no fields, instead of passing it as undefined.
 */
const pathFields = ({ fields }: TextNode) => (fields ? { fields } : {});

/**
 * Gives spans the same shape as the runs of blocks. Colour and weight stand beside the marks in a
 * span, so they are appended as marks, after the span's own. Size and boldness of blocks play no
 * part on a path.
 */
function spanRuns(spans: readonly PathSpan[]): TextRun[] {
  // Filtered before the numbering, so that index has no gaps here either.
  const worded = spans.filter(({ text }) => text.trim() !== '');
  return worded.map(({ text, marks, color, weight }, index) => ({
    index,
    text,
    marks: [
      ...marks,
      ...(color === undefined ? [] : [{ type: 'color' as const, color }]),
      ...(weight === undefined ? [] : [{ type: 'weight' as const, weight }]),
    ],
    sizeScale: 1,
    boldBlock: false,
  }));
}

/** How much of the words' colour lies in the cells of headers, and in every second row. */
const HEADER_TINT = 0.1;
const ROW_TINT = 0.05;

/**
 * Works out the three possible backgrounds once and then picks one for each cell. Without a fill
 * or a text colour that resolves to one colour, or with letters painted by a style fill, it gives
 * undefined, which differs from the empty list of a table without words.
 */
export function runsOfTable(scene: Pick<SlideScene, 'colorRoles'>, table: TableNode): readonly BackedRun[] | undefined {
  const { cells, headerRow, headerColumn, alternatingRows, style } = table;
  const fill = fillColor(table.fill, scene.colorRoles);
  const color = resolvedColor(style.color, scene.colorRoles);
  if (!fill || !color || style.fill) return undefined;
  // The share scales the alpha that the colour already has: an opaque text colour lies at 0.1 over
  // the fill in headers, one with alpha 0.5 only at 0.05.
  const tinted = (share: number) => compositeColor({ ...color, a: color.a * share }, fill) ?? TRANSPARENT;
  const [header, odd] = [tinted(HEADER_TINT), tinted(ROW_TINT)];
  const runs = cells.flatMap((row, rowIndex) =>
    row.flatMap(({ content }, column) => {
      const isHeader = (headerRow && rowIndex === 0) || (headerColumn && column === 0);
      // A header's tint goes before that of its row. Rows count from 0 with the header row
      // included, so the tinted ones are 1, 3, 5 and so on.
      const behind = isHeader ? header : alternatingRows && rowIndex % 2 === 1 ? odd : fill;
      const words = textRuns({ type: 'doc', content: [...content] }, table.fields);
      // Boldness follows the cell alone and replaces what the walk has set.
      return words.map((run) => ({ ...run, boldBlock: isHeader, fill: behind }));
    }),
  );
  // textRuns starts at 0 in every cell, so the numbers are given anew: cells with two and three
  // runs count 0 to 4 across the table.
  return runs.map((run, index) => ({ ...run, index }));
}

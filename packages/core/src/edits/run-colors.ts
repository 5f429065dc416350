/** The colours of words by their place in a text, for those who know words only by where they stand. */
import { partitionPoint } from '../base/data/lists.ts';
import { codeTokens } from '../markup/text/code.ts';
import type { RichTextNode, TextMark } from '../words/rich-text/record.ts';
import { inlineLength, textSourceBlocks, type FieldTexts } from '../words/rich-text/text-blocks.ts';

/** How the text is painted. */
export interface RunInks<Color> {
  ofMarks(marks: readonly TextMark[]): Color;
  /** By the classes of a highlighted token; none for plain code. */
  ofCode(classes: readonly string[]): Color;
}

interface Run<Color> {
  readonly end: number;
  readonly color: Color;
}

/** Answers for a place in a text block; nothing behind its end. Blocks that nobody asks about cost nothing. */
export function textRunColors<Color>(
  tree: RichTextNode,
  inks: RunInks<Color>,
  fields?: FieldTexts,
): (block: number, offset: number) => Color | undefined {
  const blocks = textSourceBlocks(tree, fields);
  const known = new Map<number, readonly Run<Color>[]>();

  function runsOf(index: number): readonly Run<Color>[] {
    const block = blocks[index];
    if (!block) return [];
    const { node, nodes, text } = block;
    if (node.type !== 'codeBlock') {
      return runs(nodes.map((each) => [inlineLength(each), inks.ofMarks(each.marks ?? [])]));
    }
    const info = typeof node.attrs?.language === 'string' ? node.attrs.language : '';
    return runs(codeTokens(text, info).map((token) => [token.text.length, inks.ofCode(token.classes)]));
  }

  return (index, offset) => {
    const found = known.get(index) ?? runsOf(index);
    known.set(index, found);
    return found[partitionPoint(0, found.length, (run) => found[run]!.end <= offset)]?.color;
  };
}

function runs<Color>(stretches: readonly (readonly [length: number, color: Color])[]): readonly Run<Color>[] {
  let end = 0;
  return stretches.map(([length, color]) => ({ end: (end += length), color }));
}

/** Places of the Markdown's plain text in the editor's document and back: for searches, and for what asks an agent. */
import type { Node } from '@tiptap/pm/model';
import type { Selection } from '@tiptap/pm/state';
import type { SelectedWords } from '@velmora/core/ai/text-revision/revisable-texts';
import {
  mapMarkdownTextSearchBlocks,
  type TextSearchBlock,
  textSearchRangeSpans,
  type TextSpan,
  type WordsNode,
} from '@velmora/core/words/rich-text/text-ranges';
import type { EditorSchema, FoundRange } from './editor-options.ts';

export function selectedWords(
  document: Node,
  selection: Selection,
  markdown: string,
  schema: EditorSchema,
): SelectedWords | null {
  const blocks = selection.empty ? [] : blocksOf(document, markdown, schema);
  const places = new Map<string, number>();
  const ranges = blocks.flatMap(({ spans }, block): FoundRange[] => {
    let [start, end] = [Infinity, -Infinity];
    for (const span of spans) {
      const at = placeOf(document, span, places);
      const length = span.sourceTo - span.sourceFrom;
      for (const { $from, $to } of selection.ranges) {
        const [first, last] = [Math.max($from.pos, at), Math.min($to.pos, at + length)];
        if (first >= last) continue;
        const isSame = length === span.to - span.from;
        start = Math.min(start, isSame ? span.from + first - at : span.from);
        end = Math.max(end, isSame ? span.from + last - at : span.to);
      }
    }
    return start < end ? [{ block, start, end }] : [];
  });
  return ranges.length > 0 ? { markdown, ranges } : null;
}

/** Where the found words stand in the document. */
export function foundPlace(
  document: Node,
  markdown: string,
  schema: EditorSchema,
  { block, start, end }: FoundRange,
): { readonly from: number; readonly to: number } | undefined {
  const found = blocksOf(document, markdown, schema)[block];
  const spans = found ? textSearchRangeSpans(found, { start, end }) : [];
  const [first, last] = [spans[0], spans.at(-1)];
  if (!first || !last) return undefined;
  const places = new Map<string, number>();
  return {
    from: placeOf(document, first, places),
    to: placeOf(document, last, places) + last.sourceTo - last.sourceFrom,
  };
}

function blocksOf(document: Node, markdown: string, schema: EditorSchema): readonly TextSearchBlock[] {
  try {
    return mapMarkdownTextSearchBlocks(markdown, schema, document.toJSON() as WordsNode);
  } catch (error) {
    if (error instanceof RangeError) return []; // the words are others by now
    throw error;
  }
}

/** The place where the span's part of its node begins. The places of parents are kept: spans come one after another. */
function placeOf(document: Node, { path, sourceFrom }: TextSpan, places: Map<string, number>): number {
  const key = path.join();
  let place = places.get(key);
  if (place === undefined) {
    place = 0;
    let node = document;
    for (const [depth, index] of path.entries()) {
      if (depth > 0) place += 1;
      for (let child = 0; child < index; child++) place += node.child(child).nodeSize;
      node = node.child(index);
    }
    // A block of code is a block and its words in one.
    if (node.isTextblock) place += 1;
    places.set(key, place);
  }
  return place + sourceFrom;
}

/** Which words are selected in the Markdown of a block: they are counted as they are read, without what spells them. */
import type { SelectedWords } from '@velmora/core/ai/text-revision/revisable-texts';
import { presentationTextSchema } from '@velmora/core/objects/object-types';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { sharedSemanticTree } from '@velmora/core/words/rich-text/semantic-tree';
import { textSearchBlocks } from '@velmora/core/words/rich-text/text-ranges';
import type { FieldSelection } from '../../../../shared/contracts/runtime-edits.ts';
import { isComplete, meaningOf } from './text-operation.ts';

/** Put into the Markdown, it tells where that place is among the words. */
const MARK = '\u{e000}';
/** The first words of a selection may only number an item or name a style. */
const TRIES = 12;

/** Null: no words are selected, and so all of them are meant. */
export function selectedSourceWords(
  source: string,
  { start, end }: Pick<FieldSelection, 'start' | 'end'>,
  type: SlideObject['type'],
): SelectedWords | null {
  if (start === end || source.includes(MARK) || !isComplete(source, type)) return null;
  const read = (lines: string): readonly string[] =>
    textSearchBlocks(sharedSemanticTree(meaningOf(lines, type), presentationTextSchema(type))).map(({ text }) => text);
  const blocks = read(source);
  const placeOf = (offset: number) => {
    const marked = read(source.slice(0, offset) + MARK + source.slice(offset));
    const isSame = marked.length === blocks.length && marked.every((text, at) => text.replace(MARK, '') === blocks[at]);
    const block = isSame ? marked.findIndex((text) => text.includes(MARK)) : -1;
    return block < 0 ? undefined : { block, at: marked[block]!.indexOf(MARK) };
  };
  const words = [...source.slice(start, end).matchAll(/[\p{L}\p{M}\p{N}]+/gu)];
  const first = firstOf(words.slice(0, TRIES), ({ index }) => placeOf(start + index));
  const last = firstOf(words.slice(-TRIES).reverse(), ({ index, 0: word }) => placeOf(start + index + word.length));
  if (!first || !last) return null;
  const ranges = blocks.slice(first.block, last.block + 1).flatMap((text, index) => {
    const block = first.block + index;
    const range = { start: block === first.block ? first.at : 0, end: block === last.block ? last.at : text.length };
    return range.start < range.end ? [{ block, ...range }] : [];
  });
  return ranges.length > 0 ? { markdown: meaningOf(source, type), ranges } : null;
}

function firstOf<Item, Found>(items: readonly Item[], find: (item: Item) => Found | undefined): Found | undefined {
  for (const item of items) {
    const found = find(item);
    if (found !== undefined) return found;
  }
  return undefined;
}

/** The levels of list items that come from elsewhere mean the place they come from. Here they follow the landing place. */
import { Fragment, type Node, Slice } from '@tiptap/pm/model';
import { MAX_MARKDOWN_NESTING } from '@velmora/core/words/markdown/limits';

/** The slice as it goes into the block. Its first words join that block, and what follows keeps its distance. */
export function rebasedLevels(slice: Slice, { attrs }: Node): Slice {
  const first = slice.content.firstChild;
  if (!first?.attrs.list || !attrs.list) return slice;
  const by = Number(attrs.listLevel ?? 0) - Number(first.attrs.listLevel ?? 0);
  if (by === 0) return slice;
  let isInRun = true;
  const blocks = Array.from({ length: slice.content.childCount }, (_, index) => {
    const block = slice.content.child(index);
    isInRun &&= Boolean(block.attrs.list);
    if (!isInRun) return block;
    const level = Math.min(MAX_MARKDOWN_NESTING - 1, Math.max(0, Number(block.attrs.listLevel ?? 0) + by));
    return block.type.create({ ...block.attrs, listLevel: level || null }, block.content, block.marks);
  });
  return new Slice(Fragment.from(blocks), slice.openStart, slice.openEnd);
}

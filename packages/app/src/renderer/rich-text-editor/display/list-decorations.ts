/**
 * Lists as the slide will show them. The editor's blocks aren't in list elements, so each says how deep it stands and
 * which marker it begins with, and the editor's styles draw that.
 */
import { Extension } from '@tiptap/core';
import type { Node } from '@tiptap/pm/model';
import { type EditorState, Plugin, PluginKey, type Transaction } from '@tiptap/pm/state';
import { Decoration, DecorationSet } from '@tiptap/pm/view';
import { listBullet, listNumberDeclaration } from '@velmora/core/markup/text/lists';
import { printDeclarations } from '@velmora/core/markup/write';
import { listAttributes, type ListPosition, ListTracker } from '@velmora/core/words/rich-text/editor-lists';
import { differenceOf } from '../binding/document-changes.ts';
import { asRecord } from '../lists/list-container.ts';

interface DrawnLists {
  readonly decorations: DecorationSet;
  /** Of the largest number: all numbered lists leave the same room. */
  readonly digits: number;
}

const key = new PluginKey<DrawnLists>('listDecorations');

export const listDecorations = Extension.create({
  name: 'listDecorations',
  addProseMirrorPlugins: () => [
    new Plugin<DrawnLists>({
      key,
      state: {
        init: (_, { doc }) => drawnLists(doc),
        // An edit within the words of one block only shifts positions. Other changes draw all
        // lists anew, as one item more or less can change the numbers and ends of others.
        apply: (transaction, drawn, before, { doc }) => {
          if (!transaction.docChanged) return drawn;
          if (!isInsideBlock(transaction, before)) return drawnLists(doc);
          return { ...drawn, decorations: drawn.decorations.map(transaction.mapping, doc) };
        },
      },
      props: {
        decorations: (state) => key.getState(state)?.decorations,
        // Stands on the editor's own element, where the styles make the gutter from it: numbers up
        // to 9 give 1, and a list that reaches 12 gives 2.
        attributes: (state) => ({ style: `--vq-list-digits:${key.getState(state)?.digits ?? 1}` }),
      },
    }),
  ],
});

/** Whether only the words of one block changed. */
export function isInsideBlock({ doc }: Transaction, { doc: before }: EditorState): boolean {
  const difference = differenceOf(before, doc);
  if (!difference) return true;
  const [$old, $new] = [before.resolve(difference.oldStart), doc.resolve(difference.newStart)];
  // The whole difference must lie in one text block, before and after. Splitting a paragraph fails
  // because the new end lies beyond the first half, and a changed list attribute fails because the
  // markup differs.
  return (
    $old.parent.isTextblock &&
    $old.start() === $new.start() &&
    difference.oldEnd <= $old.end() &&
    difference.newEnd <= $new.end() &&
    $old.parent.sameMarkup($new.parent)
  );
}

function drawnLists(document: Node): DrawnLists {
  const decorations: Decoration[] = [];
  let largest = 1;
  const walk = (container: Node, start: number, depthAround: number) => {
    // Each container has its own tracker, so numbers in a quote don't go on from those around it.
    const tracker = new ListTracker();
    const kinds: ListPosition['kind'][] = [];
    let last: { readonly at: number; readonly end: number } | undefined;
    // Which block is the last of a list shows only when a block outside of lists or the
    // container's end follows, so the ending is a second decoration on that block.
    const close = () => {
      if (last) decorations.push(Decoration.node(last.at, last.end, { 'data-vq-list-ends': '' }));
      last = undefined;
    };
    container.forEach((block, offset) => {
      const at = start + offset;
      const end = at + block.nodeSize;
      const position = tracker.place(listAttributes(asRecord(block)));
      // Lists in a quote that is itself in a list count as deeper, but only for the choice of
      // their bullets.
      if (block.type.name === 'blockquote')
        walk(block, at + 1, position ? depthAround + position.depth + 1 : depthAround);
      if (!position) {
        close();
        return;
      }
      const { depth, kind, item, number = 0 } = position;
      // Forgets the deeper levels of blocks before this one. A bullet inside a numbered list
      // leaves "ordered" and "bullet", so numbered is 1 and inside is 0: the styles then indent it
      // by one gutter and one plain indent.
      kinds.length = depth;
      kinds.push(kind);
      largest = Math.max(largest, number);
      const numbered = kinds.filter((each) => each === 'ordered').length;
      // Aligned lists leave no room for their outermost level, so that one isn't counted here if
      // it is numbered.
      const inside = kinds[0] === 'ordered' ? numbered - 1 : numbered;
      const mark =
        kind === 'ordered'
          ? printDeclarations(listNumberDeclaration(number))
          : `--vq-list-bullet:${listBullet(depthAround + depth)}`;
      // Further blocks of an item are indented like it, but get no marker.
      decorations.push(
        Decoration.node(at, end, {
          'data-vq-list-shown': item ? kind : 'continuation',
          ...(!last && { 'data-vq-list-begins': '' }),
          ...(depth > 0 && { 'data-vq-list-nested': '' }),
          style: `--vq-list-depth:${depth};--vq-list-numbered:${numbered};--vq-list-numbered-inside:${inside};${item ? mark : ''}`,
        }),
      );
      last = { at, end };
    });
    close();
  };
  walk(document, 0, 0);
  return { decorations: DecorationSet.create(document, decorations), digits: String(largest).length };
}

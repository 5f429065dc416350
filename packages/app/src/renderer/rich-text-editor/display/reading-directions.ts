/** Words that are read in their own direction, whatever stands around them: the cells of a table, and the paragraphs of notes. */
import { Extension } from '@tiptap/core';
import type { Node } from '@tiptap/pm/model';
import { type EditorState, Plugin } from '@tiptap/pm/state';
import { Decoration, DecorationSet } from '@tiptap/pm/view';
import { readingDirection } from '@velmora/core/base/text/writing-direction';

/** @param isRightToLeft whether the table's first column stands on the right */
export const cellDirections = (isRightToLeft: () => boolean) =>
  Extension.create({
    name: 'cellDirections',
    addProseMirrorPlugins: () => [
      new Plugin({
        props: {
          decorations: ({ doc }) =>
            eachBlock(doc, isRightToLeft(), (direction) => ({ style: `direction:${direction}` })),
        },
      }),
    ],
  });

/** @param isRightToLeft whether the presentation's language is; nothing for words whose text says how they are read */
export const paragraphDirections = (isRightToLeft: () => boolean | undefined) =>
  Extension.create({
    name: 'paragraphDirections',
    addProseMirrorPlugins: () => {
      const isOther = isRightToLeft();
      if (isOther === undefined) return [];
      // Lists hang on the side from which most is read.
      const attributes = ({ doc }: EditorState) => ({
        dir: readingDirection(doc.textBetween(0, doc.content.size, '\n'), isOther),
      });
      const decorations = ({ doc }: EditorState) => eachBlock(doc, isOther, (dir) => ({ dir }));
      return [new Plugin({ props: { attributes, decorations } })];
    },
  });

function eachBlock(
  doc: Node,
  isRightToLeft: boolean,
  look: (direction: 'ltr' | 'rtl') => Readonly<Record<string, string>>,
): DecorationSet {
  const decorations: Decoration[] = [];
  doc.descendants((block, at) => {
    if (!block.isTextblock) return true;
    const direction = readingDirection(block.textContent, isRightToLeft);
    decorations.push(Decoration.node(at, at + block.nodeSize, look(direction)));
    return false;
  });
  return DecorationSet.create(doc, decorations);
}

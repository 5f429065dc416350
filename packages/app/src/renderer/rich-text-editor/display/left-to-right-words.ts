/** Paragraphs that are read from left to right among words that aren't, as the slide shows them: "+25%" keeps its order. */
import { Extension } from '@tiptap/core';
import type { Node } from '@tiptap/pm/model';
import { Plugin } from '@tiptap/pm/state';
import { Decoration, DecorationSet } from '@tiptap/pm/view';
import { holdsRightToLeftLetters } from '@velmora/core/base/text/writing-direction';
import { LEFT_TO_RIGHT_CLASS } from '@velmora/core/markup/vocabulary';

/** @param isRightToLeft whether the text's lines begin on the right */
export const leftToRightWords = (isRightToLeft: () => boolean) =>
  Extension.create({
    name: 'leftToRightWords',
    addProseMirrorPlugins: () => [
      new Plugin({
        props: { decorations: ({ doc }) => (isRightToLeft() ? drawnParagraphs(doc) : DecorationSet.empty) },
      }),
    ],
  });

function drawnParagraphs(doc: Node): DecorationSet {
  const decorations: Decoration[] = [];
  doc.descendants((block, at) => {
    if (!block.isTextblock) return true;
    const isOther = holdsRightToLeftLetters(block.textContent);
    if (!isOther) decorations.push(Decoration.node(at, at + block.nodeSize, { class: LEFT_TO_RIGHT_CLASS }));
    return false;
  });
  return DecorationSet.create(doc, decorations);
}

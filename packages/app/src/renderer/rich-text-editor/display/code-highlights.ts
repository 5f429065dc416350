/** The colours and line numbers of code, as slides show them. Only changed code is read again. */
import { Extension } from '@tiptap/core';
import type { Node } from '@tiptap/pm/model';
import { Plugin } from '@tiptap/pm/state';
import { Decoration, DecorationSet } from '@tiptap/pm/view';
import { codeTokens } from '@velmora/core/markup/text/code';
import { codeFence } from '@velmora/core/words/markdown/code-fence';
import { differenceOf } from '../binding/document-changes.ts';

export const codeHighlights = Extension.create({
  name: 'codeHighlights',
  addProseMirrorPlugins: () => [
    new Plugin<DecorationSet>({
      state: {
        init: (_, { doc }) => DecorationSet.create(doc, codeDecorations(doc, 0, doc.content.size)),
        apply(transaction, decorations, before, { doc }) {
          if (!transaction.docChanged) return decorations;
          const mapped = decorations.map(transaction.mapping, doc);
          const difference = differenceOf(before.doc, doc);
          if (!difference) return mapped;
          const [$from, $to] = [doc.resolve(difference.newStart), doc.resolve(difference.newEnd)];
          // Widens the difference to whole blocks: one typed character can recolour all the code
          // after it, and codeDecorations reads a block only as a whole.
          const from = $from.depth > 0 ? $from.before() : difference.newStart;
          const to = $to.depth > 0 ? $to.after() : difference.newEnd;
          const old = mapped.find(from, to);
          const next = codeDecorations(doc, from, to);
          // The old decorations go before the new ones come in, or the block would be coloured
          // twice. Where there was no code and is none now, the mapped set is enough.
          return old.length + next.length === 0 ? mapped : mapped.remove(old).add(doc, next);
        },
      },
      props: {
        decorations(state) {
          return this.getState(state);
        },
      },
    }),
  ],
});

function codeDecorations(document: Node, from: number, to: number): Decoration[] {
  const decorations: Decoration[] = [];
  document.nodesBetween(from, to, (node, at) => {
    if (node.type.name !== 'codeBlock') return !node.isTextblock;
    const [info, code] = [String(node.attrs.language ?? ''), node.textContent];
    // The content begins one position after the block does. The token texts have to join up to
    // exactly the code, since each token starts where the one before it ends, coloured or not.
    let start = at + 1;
    for (const { text, classes } of codeTokens(code, info)) {
      const end = start + text.length;
      if (classes.length > 0) decorations.push(Decoration.inline(start, end, { class: classes.join(' ') }));
      start = end;
    }
    if (codeFence(info).lineNumbers) {
      let line = at + 1;
      for (const [index, { length }] of code.split('\n').entries()) {
        decorations.push(lineNumber(line, index + 1));
        // The split drops the newline, which still takes a position: in a block at 10, the lines
        // of "a\nbc" are at 11 and 13.
        line += length + 1;
      }
    }
    return false;
  });
  return decorations;
}

function lineNumber(at: number, number: number): Decoration {
  const draw = () => {
    const element = document.createElement('span');
    element.className = 'vq-code-line-number';
    element.textContent = String(number);
    return element;
  };
  // The key lets the view keep a number's element when its decoration is made again, as draw is a
  // new function each time. The negative side puts the number before what stands at that position.
  return Decoration.widget(at, draw, { side: -1, key: `code-line-${number}`, ignoreSelection: true });
}

/** What a typed letter costs in shared words, by how much stands around it. The page's own drawing isn't in it. */
import { markdownToEditorDocument } from '@velmora/core/words/rich-text/editor-document';
import { newSharedDocument, SharedElement } from '../../shared/document/crdt.ts';
import { sharedTypeName } from '../../shared/document/layout.ts';
import { writeTableEdit } from '../../shared/document/tables/grid.ts';
import { readTableMarkdown } from '../../shared/document/tables/table-words.ts';
import { editorDocToDelta } from '../../shared/document/words/delta.ts';
import type { TextEditorOptions } from './editor-options.ts';
import { SlideTextEditor } from './slide-text-editor.ts';

const LETTERS = 20;

/** Types letters into the middle of the words, one by one. */
function typing(options: Pick<TextEditorOptions, 'schema' | 'text' | 'fragment' | 'table'>) {
  const nothing = () => undefined;
  const { editor } = new SlideTextEditor({
    objectId: '',
    objectLabel: '',
    onBlur: nothing,
    onEscape: nothing,
    ...options,
  });
  // The middle can fall between two blocks or cells, where no text can stand, so the place moves
  // on to the next block that takes words.
  let place = Math.floor(editor.state.doc.content.size / 2);
  while (!editor.state.doc.resolve(place).parent.isTextblock) place++;
  // Only this function is meant to be repeated; building the document and the editor is done
  // before. It deletes the letters it typed, so each run begins with the same words. The deletion
  // is part of the run, which makes 21 transactions for 20 letters.
  return () => {
    // The state is read anew for each letter, since a transaction fits only the state it was made
    // from.
    for (let letter = 0; letter < LETTERS; letter++) editor.view.dispatch(editor.state.tr.insertText('x', place));
    editor.view.dispatch(editor.state.tr.delete(place, place + LETTERS));
  };
}

function inText(paragraphs: number) {
  const text = newSharedDocument().getText('words');
  // The bold number splits each paragraph into several pieces of text, so marks are part of what
  // is measured.
  const markdown = Array.from({ length: paragraphs }, (_, index) => `Paragraph **${index}** of a long text`).join(
    '\n\n',
  );
  text.applyDelta(editorDocToDelta(markdownToEditorDocument(markdown)));
  return typing({ schema: 'rich-text', text });
}

function inTable(cells: number) {
  const doc = newSharedDocument();
  const name = sharedTypeName({ part: 'grid', slideId: 'slide', inc: { kind: 'own', id: 'grid', number: 0 } });
  const fragment = doc.get(name, SharedElement);
  const row = `| ${Array.from({ length: 10 }, () => 'cell').join(' | ')} |`;
  // The first row is the header and counts too: 100 cells are the header and 9 rows of 10. The
  // number of cells must therefore be a multiple of 10, and at least 10.
  const markdown = [row, '| --- '.repeat(10).concat('|'), ...Array.from({ length: cells / 10 - 1 }, () => row)].join(
    '\n',
  );
  doc.transact(() => writeTableEdit(fragment, undefined, readTableMarkdown(markdown)!));
  const table = {
    columnWidths: [],
    rowHeights: [],
    strokeWeight: 1,
    strokeStyle: 'solid',
    gridlines: 'all',
    headerRow: false,
    headerColumn: false,
  } as const;
  return typing({ schema: 'table', fragment, table });
}

/**
 * The sizes are paragraphs in the first entry and cells in the second, so equal numbers don't mean
 * equally long documents.
 */
export const benchmarks = [
  { name: `type ${LETTERS} letters among paragraphs`, sizes: [30, 300, 3000], prepare: inText },
  { name: `type ${LETTERS} letters among cells`, sizes: [100, 1000, 5000], prepare: inTable },
];

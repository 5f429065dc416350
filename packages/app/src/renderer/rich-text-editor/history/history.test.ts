/*
 * Drives a mounted editor by keys, clipboard and transactions, and checks where steps of the
 * history begin and which ids paragraphs end up with. Each test opens its editor with editorOf,
 * which fills a shared text from Markdown, and most compare the Markdown that comes out. The
 * editor and the reported boundaries live in module variables that afterEach resets, so a test can
 * have one open editor at a time.
 */
import { markdownToEditorDocument } from '@velmora/core/words/rich-text/editor-document';
import { TextSelection } from '@tiptap/pm/state';
import { userEvent } from 'vitest/browser';
import { afterEach, expect, test } from 'vitest';
import { newSharedDocument } from '../../../shared/document/crdt.ts';
import { editorDocToDelta } from '../../../shared/document/words/delta.ts';
import { SlideTextEditor } from '../slide-text-editor.ts';

let open: SlideTextEditor | undefined;
const steps: (string | undefined)[] = [];
afterEach(() => {
  open?.destroy();
  document.body.replaceChildren();
  steps.length = 0;
});

function editorOf(markdown: string): SlideTextEditor {
  const text = newSharedDocument().getText('words');
  text.applyDelta(editorDocToDelta(markdownToEditorDocument(markdown)));
  const element = document.createElement('div');
  element.style.whiteSpace = 'pre-wrap';
  document.body.append(element);
  open = new SlideTextEditor({
    schema: 'rich-text',
    text,
    objectId: 'title',
    objectLabel: 'Title',
    onBlur: () => undefined,
    onEscape: () => undefined,
    // Records the label of each boundary; undefined stands for a step without a name.
    onUndoBoundary: (label) => steps.push(label),
  });
  open.mount(element);
  open.focus({ kind: 'end' });
  return open;
}

/**
 * Places count as in the document: a paragraph's opening takes one, so 1 is before its first
 * letter. Without `to` the selection is a bare caret.
 */
const caretAt = ({ editor }: SlideTextEditor, at: number, to = at) =>
  editor.view.dispatch(editor.state.tr.setSelection(TextSelection.create(editor.state.doc, at, to)));

test('typing is one step, deleting another, and typing elsewhere a third', async () => {
  const editor = editorOf('');
  await userEvent.keyboard('abc{Backspace}{Backspace}');
  // The first typing reports no boundary, only the change to deleting does. Three steps therefore
  // make two entries in the end.
  expect(steps).toEqual([undefined]);
  caretAt(editor, 1);
  await userEvent.keyboard('d');
  expect(steps).toHaveLength(2);
  expect(editor.markdown()).toBe('da');
});

test('each new line begins a step, also one that was typed before the editor stood there', async () => {
  const editor = editorOf('');
  await userEvent.keyboard('one{Enter}two{Shift>}{Enter}{/Shift}three');
  expect(steps).toHaveLength(2);
  editor.insertText('\rfour\rfive');
  expect(steps).toHaveLength(4);
  expect(editor.markdown()).toBe('one\n\ntwo\\\nthree\n\nfour\n\nfive');
});

test('a paste is a step with a name', async () => {
  const editor = editorOf('word');
  caretAt(editor, 1, 5);
  await userEvent.copy();
  caretAt(editor, 5);
  await userEvent.paste();
  expect(editor.markdown()).toBe('wordword');
  expect(steps).toEqual(['paste']);
});

/**
 * The ids aren't part of the text: the first paragraph spans 0 to 5 with its letters between 1 and
 * 4, and the second one's words start at 6. The carets below follow from that.
 */
const ONE = 'one <!-- id: one -->';
const TWO = 'two <!-- id: two -->';

test.each([
  ['split at its end', 4, '{Enter}next', `${ONE}\n\nnext\n\n${TWO}`],
  ['split at its start', 1, '{Enter}', `<br>\n\n${ONE}\n\n${TWO}`],
  ['split in the middle', 3, '{Enter}', `on <!-- id: one -->\n\ne\n\n${TWO}`],
  ['joined to the one before', 6, '{Backspace}', 'onetwo <!-- id: one -->'],
])('a paragraph %s', async (_, caret, keys, markdown) => {
  const editor = editorOf(`${ONE}\n\n${TWO}`);
  caretAt(editor, caret);
  await userEvent.keyboard(keys);
  expect(editor.markdown()).toBe(markdown);
});

test('a paragraph that is cut and pasted elsewhere brings its id', async () => {
  const editor = editorOf(`${ONE}\n\n${TWO}\n\nthree`);
  const { state, view } = editor.editor;
  const slice = state.doc.slice(0, 5);
  view.dispatch(state.tr.delete(0, 5));
  // The state has to be read afresh after each dispatch. With the first paragraph gone, the second
  // spans 0 to 5, so 5 is right behind it.
  view.dispatch(view.state.tr.replace(5, 5, slice));
  expect(editor.markdown()).toBe(`${TWO}\n\n${ONE}\n\nthree`);
  // The same slice comes a second time while its id is in use: the paragraph already there keeps
  // the id and the copy gets none.
  view.dispatch(view.state.tr.replace(0, 0, slice));
  expect(editor.markdown()).toBe(`one\n\n${TWO}\n\n${ONE}\n\nthree`);
});

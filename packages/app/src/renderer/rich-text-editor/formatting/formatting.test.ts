/*
 * Checks formatting from Markdown to Markdown: each test opens an editor on a short text with all
 * of it selected, changes the format, and compares what is written back. Looks are passed in where
 * the result depends on how the object draws its words. Refused changes and the steps of the
 * history are covered too.
 */
import { afterEach, expect, test } from 'vitest';
import type { TextEditorOptions, WordLook } from '../editor-options.ts';
import { SlideTextEditor } from '../slide-text-editor.ts';

const open: SlideTextEditor[] = [];
// `splice(0)` empties the list as it hands the editors over, so none is destroyed twice.
afterEach(() => {
  for (const editor of open.splice(0)) editor.destroy();
});

/** Not on a page, as for whole objects. */
function editorOf(markdown: string, look?: WordLook, options: Partial<TextEditorOptions> = {}): SlideTextEditor {
  const editor = new SlideTextEditor({
    schema: 'rich-text',
    markdown,
    objectId: '',
    objectLabel: '',
    look,
    onBlur: () => undefined,
    onEscape: () => undefined,
    ...options,
  });
  open.push(editor);
  // Formatting works on the selection, so without this the changes would meet a caret and leave
  // the Markdown as it is.
  editor.selectAll();
  return editor;
}

/**
 * Plain words are already bold and italic here, so turning either off has to be written out as
 * weight 400 or style normal, and turning it on again removes that.
 */
const HEAVY: WordLook = { weights: { text: 700 }, isItalic: true };

// Mixed words become bold as a whole, code is left out of bold, superscript replaces subscript,
// and a field stays outside the code around it.
test.each([
  ['one *two*', undefined, 'bold', '**one *two***'],
  ['**one** two', undefined, 'bold', '**one two**'],
  ['one', HEAVY, 'bold', '[one]{font-weight=400}'],
  ['[one]{font-weight=400}', HEAVY, 'bold', 'one'],
  ['one', HEAVY, 'italic', '[one]{font-style=normal}'],
  ['[one]{font-style=normal}', HEAVY, 'italic', 'one'],
  ['one `two`', undefined, 'bold', '**one** `two`'],
  ['<sub>one</sub>', undefined, 'superscript', '<sup>one</sup>'],
  ['one\n\ntwo', undefined, 'strikethrough', '~~one~~\n\n~~two~~'],
  ['one {{date}}', undefined, 'code', '`one `{{date}}'],
] as const)('%s, %o: %s gives %s', (before, look, format, after) => {
  const editor = editorOf(before, look);
  expect(editor.toggleFormat(format)).toBe(true);
  expect(editor.markdown()).toBe(after);
});

test('blanks don’t decide whether words are bold, and what is asked for isn’t done twice', () => {
  const editor = editorOf('**one** ');
  expect(editor.formatState().bold).toBe(true);
  // The second argument asks for a state instead of a switch: the words are bold already, so
  // nothing changes and the answer is false.
  expect(editor.toggleFormat('bold', true)).toBe(false);
  expect(editor.toggleFormat('unknown')).toBe(false);
  expect(editorOf('`code`').toggleFormat('bold')).toBe(false);
});

test('colours: what is drawn, what was given, and an undo step of its own', () => {
  const editor = editorOf('one **two** [three](#x)', { weights: { text: 400 }, marks: { bold: { color: 'accent' } } });
  // Three colours are drawn: none for plain words, the look's accent for bold ones, and the
  // link's. None of them was given to the words themselves, hence the single null in `own`.
  expect(editor.wordColor()).toEqual({ drawn: [null, 'accent', 'link'], own: [null], linked: false });
  expect(editor.setWordColor('nonsense!')).toBe(false);
  expect(editor.setWordColor('#ff0000')).toBe(true);
  expect(editor.wordColor()?.drawn).toEqual(['#ff0000']);
  expect(editor.historyName('undo')).toBe('Change Color');
  expect(editor.clearStyle()).toBe(true);
  expect(editor.markdown()).toBe('one two [three](#x)');
  expect(editor.clearStyle()).toBe(false);
  // The first undo brings the colour back, the second takes it away. Had both changes joined into
  // one step, the name of the redo would differ.
  editor.history('undo');
  editor.history('undo');
  expect(editor.markdown()).toBe('one **two** [three](#x)');
  expect([editor.canHistory('undo'), editor.historyName('redo')]).toEqual([false, 'Change Color']);
});

test('weights: words take one of their own and give it up again', () => {
  const editor = editorOf('one **two**');
  // Plain and bold words have no weight in common, which reads as null.
  expect(editor.wordWeight()).toBe(null);
  editor.setWordWeight(300);
  expect(editor.markdown()).toBe('[one two]{font-weight=300}');
  expect(editor.wordWeight()).toBe(300);
  // The bold went when the weight was set, so giving up the weight leaves plain words.
  editor.followWeight();
  expect(editor.markdown()).toBe('one two');
});

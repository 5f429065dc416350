/*
 * Runs list commands on a SlideTextEditor filled from Markdown and compares the Markdown that
 * comes out. A row of the table names the command, the text before, the words at which the
 * selection begins and ends, and the text after. Each row must also come back to its first text
 * with one undo. The last test asks only whether a command is possible.
 */
import { TextSelection } from '@tiptap/pm/state';
import { afterEach, expect, test } from 'vitest';
import { SlideTextEditor } from '../slide-text-editor.ts';
import type { ListCommand } from './list-commands.ts';

let open: SlideTextEditor | undefined;
afterEach(() => open?.destroy());

/** With what stands between the words "from" and "to" selected. */
function editorOf(markdown: string, from: string, to = from): SlideTextEditor {
  open = new SlideTextEditor({
    schema: 'rich-text',
    markdown,
    objectId: '',
    objectLabel: '',
    onBlur: () => undefined,
    onEscape: () => undefined,
  });
  const { editor } = open;
  // The walk goes on after a hit, so the last text node with the words wins. In "a\n\nb" the first
  // paragraph takes places 0 to 3, and "b" is found at 4.
  const placeOf = (words: string) => {
    let place = 0;
    editor.state.doc.descendants((node, at) => {
      if (node.isText && node.text!.includes(words)) place = at + node.text!.indexOf(words);
    });
    return place;
  };
  editor.view.dispatch(
    editor.state.tr.setSelection(TextSelection.create(editor.state.doc, placeOf(from), placeOf(to) + to.length)),
  );
  return open;
}

const ABC = '- a\n- b\n- c';
const NUMBERS = '1. a\n2. b\n3. c';

// Where "b" leaves "1. a, 2. b, 3. c", the item behind it goes on as 2, while "3. a, 4. b" without
// "a" begins at 3.
test.each<[ListCommand, string, string, string, string]>([
  ['bullet', 'a\n\nb\n\nc', 'a', 'c', ABC],
  ['bullet', ABC, 'a', 'c', 'a\n\nb\n\nc'],
  ['number', '- a\n\nb\n\n1. c', 'a', 'c', NUMBERS],
  ['bullet', '- a\n\nb\n\n- c', 'b', 'b', ABC],
  ['number', '1. a\n\nb\n\n2. c', 'b', 'b', NUMBERS],
  ['bullet', NUMBERS, 'b', 'b', '1. a\n\n- b\n\n2. c'],
  ['none', NUMBERS, 'b', 'b', '1. a\n\nb\n\n2. c'],
  ['none', '3. a\n4. b', 'a', 'a', 'a\n\n3. b'],
  ['indent', ABC, 'b', 'c', '- a\n  - b\n  - c'],
  ['indent', NUMBERS, 'b', 'b', '1. a\n   1. b\n2. c'],
  ['indent', '- a\n  - b\n- c', 'c', 'c', '- a\n  - b\n  - c'],
  ['outdent', NUMBERS, 'b', 'b', '1. a\n\nb\n\n2. c'],
  ['outdent', '- a\n  - b\n  - c', 'b', 'b', '- a\n- b\n  - c'],
  ['outdent', '- a\n  1. b\n  2. c\n- d', 'c', 'c', '- a\n  1. b\n\n1. c\n\n- d'],
  ['outdent', '- a\n  - b', 'a', 'a', 'a\n\n- b'],
  ['number', '- a\n\n  more\n- b', 'more', 'more', '1. a\n\n   more\n\n- b'],
  ['indent', '> - a\n> - b', 'b', 'b', '> - a\n>   - b'],
  ['number', 'a\n\n---\n\n```\ncode\n```\n\nb', 'a', 'b', '1. a\n\n---\n\n```\ncode\n```\n\n1. b'],
])('%s on %j from %s to %s', (command, before, from, to, after) => {
  const editor = editorOf(before, from, to);
  expect(editor.formatList(command)).toBe(true);
  expect(editor.markdown()).toBe(after);
  // A single step back must suffice, however many blocks the command changed.
  editor.history('undo');
  expect(editor.markdown()).toBe(before);
});

test('the first item moves nowhere in, and lists end where Markdown does', () => {
  expect(editorOf(ABC, 'a').canFormatList('indent')).toBe(false);
  // Depths 0 to 99, then "last" beside the deepest item: it has an item before it, so only the
  // depth can forbid the indent.
  const deep = Array.from({ length: 100 }, (_, depth) => `${'  '.repeat(depth)}- x`).join('\n');
  const editor = editorOf(`${deep}\n${'  '.repeat(99)}- last`, 'last');
  expect(editor.canFormatList('indent')).toBe(false);
  expect(editor.canFormatList('outdent')).toBe(true);
});

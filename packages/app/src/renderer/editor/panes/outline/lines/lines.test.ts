/*
 * Runs the keys of the outline and the merging of its lines on short texts, mostly in tables of
 * what goes in and what comes out. For the keys, a text with bars for its selection is taken
 * apart, given to the key's function, and put together again from the edit that comes back, so one
 * string checks both words and caret. The other tables compare settled texts, completed fences,
 * merged texts and mapped offsets directly.
 */
import { expect, test } from 'vitest';
import { completeCodeFence } from './code-fences.ts';
import type { KeyEdit } from './line-edits.ts';
import { mapCaretThroughPieces, mergeLineEdits } from './line-merge.ts';
import { outlineReturn } from './return-key.ts';
import { settleOutlineText } from './settled-text.ts';
import { indentOutline } from './tab-key.ts';
import { typedNumber } from './typed-number.ts';

/** A text with its caret or selection between bars, after a key. */
function pressed(marked: string, press: (text: string, start: number, end: number) => KeyEdit | null): string {
  const start = marked.indexOf('|');
  // The first bar shifts the second by one, hence the 1 taken off: "|a\nb|" has bars at 0 and 4
  // and selects 0 to 3. With a single bar that would fall before the start, so the larger of the
  // two leaves a caret.
  const end = Math.max(start, marked.lastIndexOf('|') - 1);
  const text = marked.replaceAll('|', '');
  const edit = press(text, start, end);
  // A null edit gets a word of its own, so that a key left alone can't be mistaken for an edit
  // that changes nothing.
  if (!edit) return 'nothing';
  const { from, to, insert, selectionStart, selectionEnd } = edit;
  const after = text.slice(0, from) + insert + text.slice(to);
  const selected = selectionEnd > selectionStart ? `|${after.slice(selectionStart, selectionEnd)}|` : '|';
  return after.slice(0, selectionStart) + selected + after.slice(selectionEnd);
}

// "2. " below words takes two rounds: it becomes "2. <br>" first, and as only a list from 1 may
// interrupt a paragraph, the next round puts a blank line before it. "2. b" has words of its own
// outside an item and stays.
test.each([
  ['a\n- ', 'a\n- <br>'],
  ['a\n2. ', 'a\n\n2. <br>'],
  ['a\n2. b', 'a\n2. b'],
  ['-\n\n  b', '- <br>\n\n  b'],
  ['- 2. **a**\n\nb', '- 2. **a**\n\nb'],
  ['> a\n> 2.', '> a\n>\n> 2. <br>'],
  ['a\n---', 'a\n---'],
  ['```\na', '```\na\n```'],
])('%j is meant as %j', (text, settled) => {
  expect(settleOutlineText(text).text).toBe(settled);
});

// Numbers follow only where the author counts: behind "1. 2. 3." the last item becomes 2, behind
// "1. 1. 1." it stays 1. A selection that starts at a line's start keeps what is put in there.
test.each([
  ['- a\n- b|', '- a\n  - b|'],
  ['- a\n- |', '- a\n  - |'],
  ['- a\n-\t|b\n- c', '- a\n  - |b\n- c'],
  ['1. a\n2. b|\n3. c', '1. a\n   1. b|\n2. c'],
  ['1. a\n1. b|\n1. c', '1. a\n   1. b|\n1. c'],
  ['* a\n|* b\n* c|', '* a\n|  * b\n  * c|'],
  ['|- a\n- b|', '|- a\n  - b|'],
  ['> - a\n> - b|', '> - a\n>   - b|'],
  ['- a\n- b|\n  more\n\n  words', '- a\n  - b|\n    more\n\n    words'],
  ['a| b', 'a\t| b'],
  ['a\n|b\nc|', 'a\n|\tb\n\tc|'],
  ['```\n|a\n```', '```\n  |a\n```'],
  ['```|\na\n```', 'nothing'],
])('Tab in %j', (before, after) => {
  expect(pressed(before, (text, start, end) => indentOutline(text, start, end, false))).toBe(after);
});

// An item that leaves the outermost list needs blank lines around it, or its words would go on
// with the item above.
test.each([
  ['- a\n  - b|', '- a\n- b|'],
  ['- a\n    - b|\n    - c', '- a\n- b|\n    - c'],
  ['- a\n- b|\n- c', '- a\n\nb|\n\n- c'],
  ['1. a|', 'a|'],
  ['- - a|', '- \n- a|'],
  ['- a\n- |\n- b', '- a\n\n|\n- b'],
  ['a\n\tb|', 'a\nb|'],
  ['```\n   a|\n```', '```\n a|\n```'],
])('Shift+Tab in %j', (before, after) => {
  expect(pressed(before, (text, start, end) => indentOutline(text, start, end, true))).toBe(after);
});

// With "9." and "10." the new item takes 10 and the old one becomes 11. Both are equally wide, so
// the list nested below needs no new indentation.
test.each([
  ['- a|', '- a\n- |'],
  ['- a| b', '- a\n- |b'],
  ['  * a|', '  * a\n  * |'],
  ['1. a|\n2. b', '1. a\n2. |\n3. b'],
  ['9. a|\n10. b\n    - c', '9. a\n10. |\n11. b\n    - c'],
  ['8. x\n9. a|\n10. b', '8. x\n9. a\n10. |\n11. b'],
  ['1. a|\n1. b', '1. a\n2. |\n1. b'],
  ['- a\n  - |', '- a\n- |'],
  ['- a\n- |', '- a\n\n|'],
  ['> a|', '> a\n> |'],
  ['> a\n> |', '> a\n|'],
  ['> ```\n> a|\n> ```', '> ```\n> a\n> |\n> ```'],
  ['- a\n\n  b|', '- a\n\n  b\n  |'],
  ['a|', 'nothing'],
  ['|a\nb|', 'nothing'],
])('Return in %j', (before, after) => {
  expect(pressed(before, outlineReturn)).toBe(after);
});

test.each([
  ['``', '```', '```\n```'],
  ['a\n``\nb', 'a\n```\nb', 'a\n```\n```\nb'],
  ['> ``', '> ```', '> ```\n> ```'],
  ['```\n```', '````\n```', '````\n````'],
  ['```\na\n``', '```\na\n```', 'nothing'],
  ['`a`', '`a``', 'nothing'],
])('from %j to %j', (before, after, completed) => {
  // The caret belongs behind the backtick just typed, normally the last one in the text. Where
  // both texts end in a fence line the search starts at index 3 instead, which finds the fourth
  // backtick of "````\n```" and puts the caret at 4.
  const caret = after.lastIndexOf('`', after.endsWith('\n```') && before.endsWith('\n```') ? 3 : undefined) + 1;
  const added = completeCodeFence(before, after, caret, '`');
  expect(added ? after.slice(0, added.from) + added.text + after.slice(added.to) : 'nothing').toBe(completed);
});

// Behind "12." a typed "14." would be counted as 13, so it becomes "14)" and begins its own list;
// 13 fits and keeps its dot.
test.each([
  ['12. a\n13. 14. |', '12. a\n14) |'],
  ['12. a\n13. 13. |\n14. b', '12. a\n13. |\n14. b'],
  ['> 1. 3. |', '> 3. |'],
  ['- 14. |', 'nothing'],
  ['```\n1. 3. |\n```', 'nothing'],
])('a number typed in %j', (typed, written) => {
  expect(pressed(typed, typedNumber)).toBe(written);
});

// Where both change the same word the typed one stays, and a line changed by typing outlives its
// removal by the other side. Lines put in at the same place are both kept, the typed one first.
test.each([
  ['a\nb\nc\nd\ne', 'a\nB\nc\nd\ne', 'a\nb\nc\nd\nE', 'a\nB\nc\nd\nE'],
  ['one two three', 'ONE two three', 'one two 3', 'ONE two 3'],
  ['the red cat', 'the blue cat', 'the green cat', 'the blue cat'],
  ['the red cat', 'the blue cat', 'the blue cat', 'the blue cat'],
  ['a\nb\nc', 'a\nnot b\nc', 'a\nc', 'a\nnot b\nc'],
  ['a\nd', 'a\nb\nd', 'a\nc\nd', 'a\nb\nc\nd'],
  ['1. a\n2. b\n3. c', '1. a\n2. c', '1. a\n2. b', '1. a'],
  ['1. a\n2. b\n3. c', '1. a\n2. new\n3. b\n4. c', '1. a\n2. b!\n3. c', '1. a\n2. new\n3. b!\n4. c'],
  ['- a\n- b', '- a\n  - b', '- a\n- b\n- c', '- a\n  - b\n- c'],
])('%j, typed %j and changed to %j', (base, typed, other, merged) => {
  expect(mergeLineEdits(base, typed, other)).toBe(merged);
});

// Four characters come in right at the caret: "before" leaves it at 3, "after" moves it to 7. A
// caret inside a replaced word goes to the start of that word.
test.each([
  ['ab cd', 'ab new cd', 3, 'before', 3],
  ['ab cd', 'ab new cd', 3, 'after', 7],
  ['ab cd ef', 'ab xx ef', 4, 'before', 3],
] as const)('in %j, now %j, the caret %i with the words %s it', (old, next, caret, bias, place) => {
  expect(mapCaretThroughPieces(old, next, caret, bias)).toBe(place);
});

test('a caret far down a long text stays in its word, whatever comes in above it', () => {
  const old = Array.from({ length: 1000 }, (_, index) => `- point ${index}`).join('\n');
  // The first change adds nine characters and the second takes four away, both above the caret, so
  // it has to move by five to keep its distance from the end.
  const next = old.replace('point 2', 'the second point').replace('point 990', 'point');
  expect(mapCaretThroughPieces(old, next, old.length - 5)).toBe(next.length - 5);
});

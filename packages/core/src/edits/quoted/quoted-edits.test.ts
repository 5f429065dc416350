/*
 * Checks applyQuotedEdit from outside, by the text it returns or the words it refuses with. One
 * table holds both kinds of answer, because told turns a thrown error into its message. Two more
 * tests look at the error's details and at a long text.
 */
import { expect, test } from 'vitest';
import { applyQuotedEdit } from './quoted-edits.ts';

/**
 * The new text would mean "the match" to String.replace; finding it unchanged in the answers shows
 * that it is put in literally.
 */
const edit = (text: string, old: string) => applyQuotedEdit(text, { old, new: '$&!' }, 2, 'the deck’s md part');
const told = (text: string, old: string) => {
  try {
    return edit(text, old);
  } catch (error) {
    return (error as Error).message.replace('"files_edit.edits[2].old"', 'E').replace('the deck’s md part', 'P');
  }
};

test.each([
  ['a quote that stands once', 'One two', 'two', 'One $&!'],
  ['an empty part', '', '', '$&!'],
  ['the first half of a line end', 'a\r\nb', 'a\r', '$&!\nb'],
  ['once whole, and once inside a character', 'e\u0301 e', 'e', 'e\u0301 $&!'],
  ['an empty quote', 'One', '', 'E is empty, but P isn’t: quote the text to replace.'],
  ['twice', 'aaa', 'aa', 'E occurs 2 times in P. Quote more of the text around it.'],
  ['nowhere', 'One', 'Two', 'E isn’t in P. Quote it as it stands there now.'],
  [
    'a part of a character',
    'cafe\u0301',
    'cafe',
    'E ends partway through a character in P. Write the quote as "caf⟦U+0065 U+0301⟧". Each ⟦ ⟧ is one character written as its code points.',
  ],
  [
    'a part of an emoji, in two places',
    '👩‍🔬 and 👩‍🔬',
    '👩',
    'E starts or ends partway through a character in each of 2 places in P. Write the quote as "⟦U+1F469 U+200D U+1F52C⟧". Each ⟦ ⟧ is one character written as its code points. Add more of the text around the place to change.',
  ],
  [
    'another apostrophe',
    'First\nDon’t stop\nLast',
    "Don't stop\nLast",
    'E isn’t in P, but text there looks the same. In the quote, write line 1 as "Don⟦U+2019⟧t stop". Each ⟦ ⟧ is one character written as its code points.',
  ],
])('%s', (_name, text, old, answer) => {
  expect(told(text, old)).toBe(answer);
});

// The quotes stand at 0, 2 and 4. Counting must go on after the second, or found would be 2.
test('a refusal says which edit failed, and how often its quote stands there', () => {
  expect(() => edit('a a a', 'a')).toThrow(
    expect.objectContaining({ code: 'refused', details: { edit: { index: 2, found: 3 } } }),
  );
});

// No two plain letters meet here, so the whole text is one stretch between certain cuts. It has to
// be split into characters once and kept; doing so for each of the 20,000 places would take far
// too long.
test('places in a long text without plain letters are found in one go', () => {
  const text = '👩‍🔬'.repeat(20_000);
  expect(told(text, '👩‍🔬')).toContain('occurs 20000 times');
});

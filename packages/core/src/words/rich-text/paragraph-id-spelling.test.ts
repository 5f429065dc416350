/*
 * Puts ids into an author's Markdown and takes them out again, expecting all other spelling to
 * stay. Each answer is read back, so undefined stands for a text that can't say what was asked.
 */
import { expect, test } from 'vitest';
import { canonicalEditorMarkdown } from './editor-document.ts';
import {
  readRichText,
  respellParagraphIds,
  spellingWithoutParagraphIds,
  spellingWithParagraphIds,
  withParagraphIds,
} from './paragraph-id-spelling.ts';

/**
 * The places in order: an underlined heading, words with two blanks behind them, an item, an empty
 * item, a quote in an item.
 */
const SPELLING = 'Title\n===\n\n__a__  \n\n* b\n*\n* > c ';

test("ids go into the author's lines and out of them", () => {
  const words = canonicalEditorMarkdown(withParagraphIds(readRichText(SPELLING), ['t', 'a', 'b', 'e', 'c']));
  const spelled = spellingWithParagraphIds(SPELLING, words)!;
  // Blanks before an id are trimmed on reading, so the second one behind `__a__` becomes `&#32;`.
  // The empty item needs `<br>` before its id.
  expect(spelled).toBe(
    'Title <!-- id: t -->\n===\n\n__a__ &#32; <!-- id: a -->\n\n* b <!-- id: b -->\n* <br> <!-- id: e -->\n* > c <!-- id: c --> ',
  );
  expect(canonicalEditorMarkdown(spellingWithoutParagraphIds(spelled)!)).toBe(canonicalEditorMarkdown(SPELLING));
  expect(spellingWithParagraphIds(SPELLING, words.replace('**a**', 'a'))).toBeUndefined();
});

// In the second row, dropping the id's line would join a and b into one paragraph, so it stays as
// a blank one.
test.each([
  ['a\n<!-- id: a -->\n\nb', 'a\n\nb'],
  ['a\n<!-- id: a -->\nb', 'a\n\nb'],
  ['> a\n> <!-- id: a -->\n> b', '> a\n>\n> b'],
  ['a  <!-- id: a --> b <!--id:a-->  ', 'a b'],
])('%j without its id', (spelling, plain) => {
  expect(spellingWithoutParagraphIds(spelling)).toBe(plain);
});

test('a text that has other places stays as it is', () => {
  expect(respellParagraphIds('a\n\nb', ['a'])).toBeUndefined();
  // The comment would stand behind the inner item, whose words are another paragraph.
  expect(spellingWithParagraphIds('- - a', '- <br> <!-- id: b -->\n  - a')).toBeUndefined();
  // The id of a doesn't change, so its comment keeps its tight spelling.
  expect(spellingWithParagraphIds('a <!--id:a-->\n\n__b__', 'a <!-- id: a -->\n\n**b** <!-- id: b -->')).toBe(
    'a <!--id:a-->\n\n__b__ <!-- id: b -->',
  );
});

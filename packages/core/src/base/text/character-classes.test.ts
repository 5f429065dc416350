/*
 * Checks the shared pieces of patterns against the language's own `\s`, against a text full of
 * special signs, and on lines that do or don't say something.
 */
import { expect, test } from 'vitest';
import { LINE_BREAKS_AND_CONTROLS, literalPattern, nonblankPattern, WHITESPACE_CLASS } from './character-classes.ts';

test('the class of white space is what the language calls white space', () => {
  const characters = Array.from({ length: 0x10000 }, (_, code) => String.fromCharCode(code));
  const listed = new RegExp(`[${WHITESPACE_CLASS}]`, 'u');
  expect(characters.filter((character) => listed.test(character))).toEqual(characters.filter((c) => /\s/.test(c)));
});

test('a literal pattern finds just its text', () => {
  const text = 'a.b*c+d?e^f${g}(h)|[i]\\j-k/l';
  // With the flag `u` a needless escape such as `\-` is a syntax error, so building the pattern is
  // already part of the check.
  expect(new RegExp(`^${literalPattern(text)}$`, 'u').test(text)).toBe(true);
});

test.each([
  ['a b', true],
  ['\u00a0 a\u00a0', true],
  ['none of it', true],
  ['', false],
  [' \u00a0', false],
  ['a\n', false],
  ['a\tb', false],
  [' none ', false],
])('%j as a line that says something: %s', (text, accepted) => {
  // "none of it" passes since the word is refused only when nothing but white space follows it.
  expect(nonblankPattern(LINE_BREAKS_AND_CONTROLS, 'none').test(text)).toBe(accepted);
});

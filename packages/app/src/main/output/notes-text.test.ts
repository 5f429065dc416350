/*
 * Pins down, row by row, which plain text a piece of notes turns into and whether formatting was
 * lost on the way.
 */
import { expect, test } from 'vitest';
import { notesPlainText } from './notes-text.ts';

// A hard break ends a line just as a paragraph does. A comment vanishes without counting as a
// loss, but bold words after it do count.
test.each([
  ['Say hello on {{date}}.  \nThen wait.\n\nGo on.\n', 'Say hello on Monday.\nThen wait.\nGo on.', false],
  ['# Plan\n\n- One\n- Two\n  - Deeper\n', 'Plan\n• One\n• Two\n  • Deeper', true],
  ['4. Four\n5. Five\n\n---\n', '4. Four\n5. Five\n────────', true],
  ['<!-- later -->\n\nWith **weight**', 'With weight', true],
  ['<!-- later -->\n\nPlain', 'Plain', false],
  ['4 × 10<sup>6</sup> €<sup>1</sup>', '4 × 10⁶ €¹', true],
  ['```\na\n\nb\n```', 'a\n\nb', true],
  ['| a | b |\n| - | - |\n| 1 | 2 |', '| a | b |\n| - | - |\n| 1 | 2 |', true],
])('notes %j as plain text', (notes, text, formattingLost) => {
  expect(notesPlainText(notes, { date: 'Monday' })).toEqual({ text, formattingLost });
});

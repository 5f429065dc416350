/*
 * Sets tables of growing length into a height of 700 and checks which font size and inset come
 * out.
 */
import { expect, test } from 'vitest';
import { withRowsFitting } from './fitted-rows.ts';

const theme = { textStyles: {}, defaultScale: 1 };

function setWith(rows: number, words = 'Town') {
  const text = `| a | b |\n| --- | --- |\n${`| ${words} | 3 |\n`.repeat(rows - 1)}`;
  const table = { type: 'table', text, fontSize: 40, lineHeight: 1.25, inset: 25, columnWidths: [400, 400] } as const;
  const { fontSize, inset } = withRowsFitting(table, 700, theme);
  return { fontSize, inset };
}

test('rows give up their air first, then letters become smaller as far as they can be read', () => {
  // Eight rows of 50 leave 300, or 18.75 above and below each, hence an inset of 18. Nine rows
  // need smaller letters even at the least inset.
  expect([7, 8, 9, 10, 14, 17, 40].map((rows) => setWith(rows))).toEqual([
    { fontSize: 40, inset: 25 },
    { fontSize: 40, inset: 18 },
    { fontSize: 36, inset: 16 },
    { fontSize: 32, inset: 15 },
    { fontSize: 24, inset: 10 },
    { fontSize: 24, inset: 5 },
    { fontSize: 24, inset: 5 }, // and they don't fit
  ]);
});

test('a row is as high as its longest words', () => {
  expect(setWith(7, 'A town that needs more than one line').fontSize).toBe(32);
});

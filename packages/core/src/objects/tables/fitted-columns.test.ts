/*
 * Checks that table columns share a given width by what their words need, and that letters shrink
 * or columns narrow where that width is too small. Tables are built as Markdown by `tableOf`, and
 * `theme` has no text styles and a scale of 1, so sizes come straight from each table. Bounds on
 * widths are estimates from letter counts, while totals are exact.
 */
import { expect, test } from 'vitest';
import { columnsFilling, fittedColumnWidths, withColumnsOnSlide, withTypeFitting } from './fitted-columns.ts';
import { sumOfTracks } from './tracks.ts';

// In the last row the needs leave 50 of 900 free. The second column gets its own 100 and that 50,
// a factor of 150 / 400, and the others stay at 500 and 250.
test.each([
  [[], [], [300, 300, 300]],
  [[100, 200], [], [129, 257, 514]],
  [[], [500, 0, 0], [500, 200, 200]],
  [[], [500, 100, 250], [500, 150, 250]],
])('widths %o with the needs %o fill the total', (given, needs, widths) => {
  expect(fittedColumnWidths(given, [400, 400, 400], needs, 900).map(Math.round)).toEqual(widths);
});

const row = (...cells: readonly string[]) => `| ${cells.join(' | ')} |`;
const tableOf = (...rows: readonly (readonly string[])[]) => {
  const [head = [], ...others] = rows;
  // The separator row takes its length from the head, so a single row already makes a table.
  return [head, head.map(() => '---'), ...others].map((cells) => row(...cells)).join('\n');
};
const theme = { textStyles: {}, defaultScale: 1 };
const table = { type: 'table', fontSize: 40, inset: 20 } as const;

test('where not all words fit into a line, sentences break before amounts', () => {
  const sentence = 'A sentence that is longer than the whole of this slide is wide';
  const text = tableOf(['Plan', 'Spent', 'What for'], ['3,970,229', '1 204 500 €', sentence]);
  const roomy = columnsFilling({ ...table, text }, 1900, theme);
  const narrow = columnsFilling({ ...table, text }, 900, theme);
  for (const [widths, total] of [[roomy, 1900] as const, [narrow, 900] as const]) {
    expect(sumOfTracks(widths)).toBe(total);
    // Twice the inset of 20, and nine characters at 0.55 of the font size: 238.
    expect(widths[0]).toBeGreaterThan(40 + 9 * 0.55 * 40);
    expect(widths[1]).toBeGreaterThan(40 + 11 * 0.5 * 40);
  }
  const drawn = [300, 300, 300];
  const short = tableOf(['a', 'b', 'c']);
  // `toBe` asks for the same array, not just equal widths.
  expect(columnsFilling({ ...table, text: short, columnWidths: drawn }, 900, theme)).toBe(drawn);
});

test('names get what amounts have only to spare', () => {
  const amounts = Array<string>(8).fill('3,970,229');
  const text = tableOf(['Region', ...amounts.map((_, year) => `Y${year}`)], ['Netherlands', ...amounts]);
  // Nine equal columns would be 192 wide each.
  const [name, amount] = columnsFilling({ type: 'table', text, fontSize: 34, inset: 12 }, 1728, theme);
  expect(name).toBeGreaterThan(24 + 4 * 34);
  expect(amount).toBeGreaterThan(24 + 4.9 * 34);
});

test('letters are made smaller until no word or number breaks, and no smaller for sentences and addresses', () => {
  const sizeOf = (...cells: readonly string[]) => {
    return withTypeFitting({ ...table, text: tableOf(cells) }, 1700, theme).fontSize;
  };
  const amounts = Array<string>(7).fill('3,970,229');
  expect(sizeOf('Netherlands', ...amounts.slice(3))).toBe(40);
  expect(sizeOf('Netherlands', ...amounts)).toBe(32);
  // Half of 40 is the last step, taken whether or not the words then fit.
  expect(sizeOf(...amounts, ...amounts)).toBe(20);
  expect(sizeOf('https://example.org/many-words/that-lead/to-one-of-many-places/in-a-long-list', 'b', 'c')).toBe(40);
  expect(sizeOf('日本語の文章は単語の間に空白がないので、どこでも改行することができます。'.repeat(3), 'b')).toBe(40);
});

test('a table without widths of its own stays on the slide', () => {
  const slide = { width: 1920, height: 1080 };
  const stands = (columns: number, x: number, columnWidths?: readonly number[]) => {
    const text = tableOf(Array.from({ length: columns }, (_, column) => `c${column}`));
    const placed = { ...table, text, frame: { x, y: 0, width: 0, height: 0 }, ...(columnWidths && { columnWidths }) };
    return withColumnsOnSlide(placed, slide, theme).columnWidths;
  };
  expect(stands(5, 100)).toBeUndefined();
  // The margin on the left is repeated on the right: 1920 - 60 - 60.
  expect(sumOfTracks(stands(8, 60)!)).toBe(1800);
  expect(stands(2, 1800, [400, 400])).toEqual([400, 400]); // its author wants it there
  // No room is left beyond the right edge, so the table comes back without widths.
  expect(stands(5, 2000)).toBeUndefined();
});

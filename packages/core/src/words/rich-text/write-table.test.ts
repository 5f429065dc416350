/*
 * Tables go through the writer, and the tests check either what parseVelMoraTable reads back or
 * the exact lines and refusals. The random test builds cells from pieces that clash with table and
 * inline syntax, so escapes in words, code and links are tried together. The others pin down
 * single cases: a backslash before a pipe, the width of sparse rows, and the place that a refusal
 * names.
 */
import { array, assert, constantFrom, oneof, property, record } from 'fast-check';
import { expect, test } from 'vitest';
import { mergeMarkdownTextNodes } from './record.ts';
import { parseVelMoraTable } from './read-table.ts';
import { sameInline } from './same-inline.ts';
import { tableCell } from './table-cells.ts';
import { serializeVelMoraSparseTable, tableMarkdown } from './write-table.ts';
import type { RichTextNode, TextMark } from './record.ts';
import type { SparseRow } from './sparse-table.ts';

const textCell = (text: string) => tableCell('tableCell', null, text ? [{ type: 'text', text }] : []);
const row = (...cells: RichTextNode[]): RichTextNode => ({ type: 'tableRow', content: cells });

/**
 * Joined without separators, so neighbours can form runs of backslashes before a pipe or several
 * backticks in a row.
 */
const PIECES = [
  'a',
  'b',
  ' ',
  '|',
  '\\',
  '\\|',
  '`',
  '*',
  '-',
  ':-',
  '#',
  '>',
  '<br>',
  '[',
  ']',
  '&#124;',
  '\t',
  '\u00a0',
];
const marks = constantFrom<TextMark[]>(
  [],
  ['code'],
  ['bold'],
  [{ type: 'link', href: 'a|b\\|c' }],
  [{ type: 'color', color: 'x' }],
);
const text = array(constantFrom(...PIECES), { minLength: 1, maxLength: 6 }).map((pieces) => pieces.join(''));
const word = oneof(
  record<RichTextNode>({ type: constantFrom('text'), text, marks }),
  constantFrom<RichTextNode>(
    { type: 'hardBreak' },
    { type: 'field', attrs: { name: 'date' } },
    { type: 'opaqueInline', raw: '<i title="|">' },
  ),
);
/**
 * Neighbouring runs with equal marks leave no boundary in the Markdown, so they are merged first:
 * reading could not give them back apart.
 */
const cell = array(word, { maxLength: 3 }).map(mergeMarkdownTextNodes);
const align = constantFrom(null, 'left', 'center', 'right');
const columns = array(record({ align, cells: array(cell, { minLength: 3, maxLength: 3 }) }), {
  minLength: 1,
  maxLength: 3,
});

test('random tables read back as they were written', () => {
  assert(
    property(columns, (given) => {
      const rows = [0, 1, 2].map((index) =>
        row(
          ...given.map(({ align: side, cells }) =>
            tableCell(index === 0 ? 'tableHeader' : 'tableCell', side, cells[index]),
          ),
        ),
      );
      const markdown = tableMarkdown({ type: 'table', content: rows });
      const { table } = parseVelMoraTable(markdown);
      for (const [index, { content = [] }] of rows.entries()) {
        for (const [column, written] of content.entries()) {
          const read = table?.content?.[index]?.content?.[column];
          expect([read?.type, read?.attrs], markdown).toEqual([written.type, written.attrs]);
          expect(sameInline(written.content![0]!.content!, read?.content?.[0]?.content ?? []), markdown).toBe(true);
        }
      }
    }),
    { seed: 1, numRuns: 1000 },
  );
});

test('a backslash before a pipe in linked code stays, and so does the link', () => {
  // The code is a backslash, a pipe and a bracket. Left whole, its one backslash would pass for
  // the pipe's escape in cellWords, which adds one only after an even number. Cut before the pipe,
  // the second part gets its own, and reading must join both into one linked node.
  const code: RichTextNode = { type: 'text', text: '\\|]', marks: ['code', { type: 'link', href: 'a' }] };
  const markdown = tableMarkdown({ type: 'table', content: [row(tableCell('tableHeader', null, [code]))] });
  expect(parseVelMoraTable(markdown).table?.content?.[0]?.content?.[0]?.content?.[0]?.content).toEqual([code]);
});

test('rows of a sparse table have all their cells within the budget, and no empty ones at their end past it', () => {
  const header = row(...['a', 'b', 'c', 'd'].map(textCell));
  const body: SparseRow[] = [
    [
      [0, textCell('a')],
      [2, textCell('c')],
    ],
    [],
  ];
  const lines = (rows: SparseRow[]) => serializeVelMoraSparseTable({ header, body: rows }).split('\n').slice(2, 4);
  expect(lines(body)).toEqual(['| a | | c | |', '| | | | |']);
  // With the header, 20,003 rows of 4 make 80,012 cells, past the budget, so the least width falls
  // from 4 to 1: the gap before c stays, the empty cell behind it goes, and an empty row keeps
  // one.
  expect(lines([...body, ...Array.from({ length: 20_000 }, () => [])])).toEqual(['| a | | c |', '| |']);
});

test.each([
  ['table.no-cells', 1, 1, []],
  ['table.no-cells', 1, 1, [row()]],
  ['table.unequal-rows', 3, 1, [row(textCell('a')), row(textCell('b')), row()]],
  ['table.invalid-cell', 1, 2, [row(textCell('a'), textCell('b\nc'))]],
  ['table.invalid-cell', 1, 1, [row({ ...textCell('a'), attrs: { colspan: 2 } })]],
] as const)('%s, in row %i, column %i', (code, line, column, rows) => {
  expect(() => tableMarkdown({ type: 'table', content: [...rows] })).toThrow(
    expect.objectContaining({ issue: { row: line, column, reason: { code } } }),
  );
});

// Cell indexes count from 0, refusals from 1 with the header as row 1. In two columns index 2 is
// refused as column 3; after index 1, index 0 comes too late and is refused as column 1.
test.each([
  [2, 3, [[2, textCell('a')]]],
  [
    2,
    1,
    [
      [1, textCell('a')],
      [0, textCell('b')],
    ],
  ],
] as const)('a sparse cell out of place is refused in row %i, column %i', (line, column, cells) => {
  const header = row(textCell('a'), textCell('b'));
  expect(() => serializeVelMoraSparseTable({ header, body: [cells] })).toThrow(
    expect.objectContaining({ issue: { row: line, column, reason: { code: 'table.unequal-rows' } } }),
  );
});

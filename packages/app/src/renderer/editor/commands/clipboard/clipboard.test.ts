import { localeNumberRule } from '@velmora/core/base/locales/number-format';
/** What other applications put on the clipboard. */
import { expect, test } from 'vitest';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { withFilesHere } from './carried-objects.ts';
import { copiedWords } from './copied-words.ts';
import type { ObjectPayload } from './object-payload.ts';
import { pasteOperation } from './paste-objects.ts';
import { pastedTable, spreadsheetWords, tabbedTable } from './pasted-table.ts';
import { pastedWords } from './pasted-words.ts';
import { atUnitScale } from './unit-scale.ts';

const table = (...rows: readonly (readonly string[])[]) =>
  `<table>${rows.map((row) => `<tr>${row.map((cell) => `<td>${cell}</td>`).join('')}</tr>`).join('')}</table>`;
const SHEET = `<meta name="progid" content="Excel.Sheet"><style>mso-displayed-decimal-separator:"\\,";mso-displayed-thousand-separator:"\\.";</style>`;

test.each([
  [
    'numbers as the presentation writes them',
    'de',
    table(['a', 'b', 'c'], ['x', '1,5', 'room 2'], ['y', '2', '']),
    [2],
  ],
  ['words among numbers, and nothing at all', 'en', table(['a', 'b'], ['1', ''], ['none', '']), []],
  ['numbers of another language, and names', 'en', table(['a', 'b'], ['M6', '0,10'], ['M8', '0,12']), [2]],
  ['article numbers', 'en', table(['a', 'b'], ['A-1000', '5'], ['A-1001', '7']), [2]],
  [
    'measurements',
    'en',
    table(['a', 'b', 'c'], ['5.6402(3)', '0.74 *', '5.6 ± 0.3'], ['5.9732(4)', '—', '< 6']),
    [1, 2, 3],
  ],
  ['numbers as their spreadsheet writes them', 'en', SHEET + table(['a'], ['1.234,5']), [1]],
])('a table stands right for %s', (_, locale, html, right) => {
  const [, line = ''] = pastedTable({ html }, locale)!.markdown.split('\n');
  const aligned = line.split('|').flatMap((cell, column) => (/-:\s*$/.test(cell) ? [column] : []));
  expect(aligned).toEqual(right);
});

test('other programs get copied objects as lines and cells', () => {
  const words = '| a | b |\n| --- | --- |\n| 1.5 | c<br>d |';
  const copied = [
    { type: 'text', text: '- a\n- **b**' },
    { type: 'table', text: words },
    { type: 'chart', text: words },
  ];
  expect(copiedWords(copied as Parameters<typeof copiedWords>[0], localeNumberRule('de'))).toBe(
    'a\nb\na\tb\n1.5\t"c\nd"\na\tb\n1,5\t"c\nd"',
  );
});

test('figures with a decimal comma come into an English chart, and points into a German one', () => {
  const html = table(['', '2025'], ['Parts', '18,2 %'], ['Tools', '1.310,0 %']);
  expect(pastedTable({ html }, 'en')!.chart().split('\n').slice(2)).toEqual([
    '| Parts | 18.2 % |',
    '| Tools | 1310.0 % |',
  ]);
  expect(tabbedTable('a\tb\nc\t1', 'en')!.markdown.split('\n').at(-1)).toBe('| c | 1 |');
  expect(tabbedTable('a\nb', 'en')).toBeUndefined();
  expect(spreadsheetWords('', [['1,310.5', '2.5']], localeNumberRule('de'))).toEqual([['1.310,5', '2,5']]);
  for (const [typed, meant] of [
    ['12,5', '12.5'],
    ['1,250', '1,250'],
  ] as const) {
    expect(spreadsheetWords('', [[typed]], localeNumberRule('en'))).toEqual([[meant]]);
  }
});

test.each([
  ['en', ['Sold', '987', '12.500', '1.234'], ['Sold', '987', '12,500', '1,234']],
  ['de', ['Sold', '$987', '$12,500'], ['Sold', '$987', '$12.500']],
  ['en', ['Weight', '1.234', '12.500'], ['Weight', '1.234', '12.500']],
  ['en', ['Weight', '2', '0.250', '1.234'], ['Weight', '2', '0.250', '1.234']],
])('in the %s figures %o a mark is what it is in their language', (locale, column, meant) => {
  const cells = column.map((words) => [words, '14.03.2026']);
  expect(spreadsheetWords('', cells, localeNumberRule(locale)).map(([words]) => words)).toEqual(meant);
});

test.each([
  ['-3.070e-05', 'en', '-0.00003070'],
  ['1.2E-05', 'de', '0,000012'],
  ['3,4E+06', 'en', '3400000'],
  ['12.345e2', 'en', '1234.5'],
  ['1E+00', 'en', '1'],
  ['3E10', 'en', '3E10'],
])('a chart takes %s, as instruments write it, for a number', (written, locale, meant) => {
  expect(spreadsheetWords('', [[written]], localeNumberRule(locale))).toEqual([[meant]]);
});

test('merged cells take their room, as long as a table has it', () => {
  const html = '<table><tr><td rowspan="2">a</td><td colspan="2">b</td></tr><tr><td>c</td><td>d</td></tr></table>';
  const { markdown } = pastedTable({ html }, 'en')!;
  expect(markdown.replaceAll(/ +/g, ' ').split('\n')).toEqual(['| a | b | |', '| --- | --- | --- |', '| | c | d |']);
  const endless = '<table><tr><td colspan="1000" rowspan="65534">x</td></tr></table>';
  expect(() => pastedTable({ html: endless }, 'en')).toThrow(/cells/);
  expect(pastedTable({ html: '<p>no table</p>', text: 'a\tb' }, 'en')).toBeUndefined();
});

test('a table among other words is pasted with them, in order', () => {
  const html = `<h2>Prices</h2>${table(['a', 'b'])}<p>and</p>${table(['c', 'd'])}`;
  expect(pastedTable({ html }, 'en')).toBeUndefined();
  expect(pastedWords({ html })).toBe('## Prices\n\na\tb\n\nand\n\nc\td');
});

test('cells have the lines that are seen in them', () => {
  const html = table(['<style>.a{}</style>a<br>b ', '<p>c</p><p>d</p>'], ['1<br>2', '3']);
  expect(pastedTable({ html }, 'en')!.markdown.split('\n')[0]).toBe('| a<br>b | c<br>d |');
});

test('a page can not hang the window with what it only begins to say', () => {
  expect(pastedTable({ html: `${table(['a'])}${'<meta '.repeat(100_000)}` }, 'en')).toMatchObject({ rows: 1 });
  expect(pastedWords({ html: `<p style="${'mso-list:'.repeat(100_000)}">a</p>` })).toBe('a');
});

test.each([
  [{ html: '<ul><li>a</li><li><b>b</b></li></ul>', text: 'a b' }, '- a\n- **b**'],
  [{ html: '<script>x</script>', text: 'a *b*\nc' }, 'a \\*b\\*\n\nc'],
  [{ html: '<div><br></div><div>a</div><div><br></div><div>b</div><div><br></div>' }, 'a\n\n<br>\n\nb'],
  [{ text: '' }, ''],
])('words come with what a text can have: %j', (contents, markdown) => {
  expect(pastedWords(contents)).toBe(markdown);
});

test('more words than a text can have are refused with a reason', () => {
  expect(() => pastedWords({ text: 'word '.repeat(210_000) })).toThrow(/1,000,000/);
});

test('models stay as large as they were seen, with what hangs on them and their animation', () => {
  const frame = { x: 10, y: 10, width: 20, height: 20 };
  const key = (value: number) => ({ id: 'key', time: 0, value });
  const curve = (parameter: string, value: number) => ({
    target: { objectIndex: 0, parameter },
    keyframes: [key(value)],
  });
  const copied = {
    unitScale: 0.01,
    objects: [
      { type: 'model', file: 'a.glb', position: { x: 100, y: 50, z: 10 } },
      { type: 'light', lightType: 'point', position: { x: 8, y: 4, z: 2 }, parentIndex: 0 },
      { type: 'shape', frame },
    ],
    initial: [{ target: { objectIndex: 0, parameter: 'scale.x' }, value: 3 }],
    steps: [{ curves: [curve('scale.y', 5), curve('position.x', 7)] }],
  } as unknown as ObjectPayload;
  expect(atUnitScale(copied, 0.01)).toBe(copied);
  expect(atUnitScale(copied, 0.02)).toMatchObject({
    objects: [
      { position: { x: 100, y: 50, z: 10 }, scale: { x: 2, y: 2, z: 2 } },
      { position: { x: 4, y: 2, z: 1 } },
      { type: 'shape', frame },
    ],
    initial: [{ value: 6 }],
    steps: [{ curves: [curve('scale.y', 10), curve('position.x', 7)] }],
  });
});

test('a picture of a theme keeps its file for each scheme, where a page can have them', async () => {
  const here = { folder: 'talk', presentation: '/talk', root: '/talk' };
  const schemeFiles = { light: 'media/day.png', dark: 'media/night.png' };
  const objects = [{ type: 'image', file: schemeFiles.light, schemeFiles }];
  const payload = { ...here, slideId: 'title', unitScale: 1, objects } as unknown as ObjectPayload;
  const carried = async (isOnTheme: boolean) =>
    (await withFilesHere(payload, { ...here, sessionId: 'one', imported: [] }, isOnTheme))?.objects;
  expect(await carried(true)).toEqual([{ type: 'image', file: schemeFiles }]);
  expect(await carried(false)).toEqual([{ type: 'image', file: schemeFiles.light }]);
});

test.each([
  ['sdval="0.125"', '0.125', '0,125'],
  ['x:num="1234.5"', '1,234.5', '1.234,5'],
  [`data-sheets-value='{"1":3,"3":0.07}'`, '7.0%', '7,0%'],
  ['sdval="1500"', '1.500', '1.500'],
  ['sdval="45000"', 'Monday', 'Monday'],
])('a cell with %s that shows %s is %s on a German slide', (attribute, words, expected) => {
  const html = `<table><tr><td ${attribute}>${words}</td></tr></table>`;
  expect(spreadsheetWords(html, [[words]], localeNumberRule('de'))).toEqual([[expected]]);
});

test('a copy comes to the same place on another slide, whose layout keeps that free', () => {
  const picture = { type: 'image', frame: { x: 900, y: 0, width: 1020, height: 1080 } };
  const slide = (more: object) => {
    const provenance = { objects: { photo: { level: 'layout', placeholder: true } } };
    return { id: 'two', objects: [{ ...picture, id: 'photo', ...more }], provenance } as unknown as ResolvedSlide;
  };
  const copy = { ...picture, file: 'media/a.jpg' };
  const offsetOn = (on: ResolvedSlide) =>
    pasteOperation({ objects: [copy] }, on, { width: 1920, height: 1080 }, { isFromHere: false }).offset;
  expect(offsetOn(slide({}))).toEqual({ x: 0, y: 0 });
  expect(offsetOn(slide({ file: 'media/b.jpg' }))).not.toEqual({ x: 0, y: 0 });
});

test('a model goes where it is pasted, along with what is flat', () => {
  const model = { type: 'model', position: { x: 500, y: 80, z: 0 }, scale: { x: 1, y: 1, z: 1 }, file: 'media/a.glb' };
  const shape = { type: 'shape', shapeType: 'rectangle', frame: { x: 100, y: 600, width: 200, height: 200 } };
  const slide = { id: 'two', objects: [], provenance: { objects: {} } } as unknown as ResolvedSlide;
  const landing = { at: { x: 300, y: 700 }, isFromHere: true };
  const movesOf = (...objects: readonly object[]) =>
    pasteOperation({ objects: objects as never }, slide, { width: 1920, height: 1080 }, landing);
  expect(movesOf(shape, model)).toMatchObject({ offset: { x: 200, y: 100 }, spaceOffset: { x: 200, y: -100, z: 0 } });
  expect(movesOf(model).spaceOffset).toEqual({ x: -200, y: 300, z: 0 });
});

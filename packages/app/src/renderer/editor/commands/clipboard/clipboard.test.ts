/** What other applications put on the clipboard. */
import { FILE_NUMBER_RULE, localeNumberRule } from '@velmora/core/base/locales/number-format';
import { readChartNumber, respellChartNumber } from '@velmora/core/objects/charts/written-numbers';
import { array, assert, constantFrom, integer, property, tuple } from 'fast-check';
import { expect, test } from 'vitest';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { withFilesHere } from './carried-objects.ts';
import { copiedTable, copiedWords } from './copied-words.ts';
import type { ObjectPayload } from './object-payload.ts';
import { pasteOperation } from './paste-objects.ts';
import { pastedTable, tabbedFigures, tabbedTable, tableAmongWords, writtenTable } from './pasted-table.ts';
import { pastedWords } from './pasted-words.ts';
import { atUnitScale } from './unit-scale.ts';
import { chartFigures } from './written-figures.ts';

/**
 * Cells are put in as they are, without escaping, so that the tests can give them markup.
 */
const table = (...rows: readonly (readonly string[])[]) =>
  `<table>${rows.map((row) => `<tr>${row.map((cell) => `<td>${cell}</td>`).join('')}</tr>`).join('')}</table>`;
/**
 * The head of a spreadsheet's copy, which declares a decimal comma and a point for thousands. That
 * lets 1.234,5 be read as a number in an English presentation.
 */
const SHEET = `<meta name="progid" content="Excel.Sheet"><style>mso-displayed-decimal-separator:"\\,";mso-displayed-thousand-separator:"\\.";</style>`;

// The last entry lists the columns that should stand right, counted from 1. An empty cell doesn't
// keep a column of numbers from it, but a word does, and a column with nothing in it stays left.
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
  // The second line of the markdown holds the alignment of the columns.
  const [, line = ''] = pastedTable({ html }, locale)!.markdown.split('\n');
  // Splitting "| --- | ---: |" at the bars gives an empty piece first, so the index of the second
  // column is 2. A colon after the dashes marks it as right.
  const aligned = line.split('|').flatMap((cell, column) => (/-:\s*$/.test(cell) ? [column] : []));
  expect(aligned).toEqual(right);
});

// Plain cells in a first row count as names, unless the mark of an editor's slice shows that it
// tells header cells apart. Then only th names the columns.
test.each([
  ['<td>a</td>', true],
  ['<td data-pm-slice="1 1 -2 []">a</td>', false],
  ['<th data-pm-slice="1 1 -2 []">a</th>', true],
])('the first row of %s names the columns: %s', (cell, isNamed) => {
  const html = `<table><tr>${cell}<td>b</td></tr><tr><td>1</td><td>2</td></tr></table>`;
  expect(pastedTable({ html }, 'en')!.hasHeader).toBe(isNamed);
});

test('other programs get copied objects as lines and cells', () => {
  const words = '| a | b |\n| --- | --- |\n| c<br>d | 1.5 |';
  const copied = [
    { type: 'text', text: '- a\n- **b**<sup>2</sup>' },
    { type: 'table', text: words },
    { type: 'chart', text: words },
  ];
  // Lists lose their bullets and raised figures become characters. A cell with a line break is
  // quoted, as spreadsheets expect. The 1.5 of a table is text and stays, while that of a chart is
  // written the German way, as 1,5.
  expect(copiedWords(copied as Parameters<typeof copiedWords>[0], localeNumberRule('de'))).toBe(
    'a\nb²\na\tb\n"c\nd"\t1.5\na\tb\n"c\nd"\t1,5',
  );
});

/** Of a chart, below a name. */
const BELOW = { row: 1, column: 1 };
/**
 * Puts each figure in a row of its own, so that they are judged together as one column.
 */
const valuesIn = (locale: string, ...figures: readonly string[]) => {
  const grid = figures.map((words) => [{ words }]);
  const { cells, doubtful } = chartFigures(grid, localeNumberRule(locale), {}, BELOW);
  return { cells: cells.flat(), doubtful };
};

test('a copied chart or table is read in another presentation as it was written', () => {
  const text = '| Day | m<sup>2</sup> |\n| --- | --- |\n| 1.234 | 12.315 |\n| b | 24 |\n| c | 10<sup>4</sup> |';
  const copy = (type: string, locale: string) =>
    copiedTable([{ type, text }] as Parameters<typeof copiedTable>[0], locale);
  // Charts have no markup in their words, so raised figures are expected as characters.
  const chart = text.replace('<sup>2</sup>', '²').replace('<sup>4</sup>', '⁴');
  // In German 1.234 could be read as a thousand. The copy has to carry how its numbers are
  // written, or the value would change on the way between languages.
  for (const [type, from, to] of [
    ['chart', 'de', 'en'],
    ['chart', 'en', 'de'],
    ['table', 'en', 'fr'],
  ] as const) {
    // No figure may be left in doubt, because the copy itself says how to read it.
    expect(pastedTable({ html: copy(type, from)! }, to)!.chart()).toMatchObject({
      words: chart,
      figures: { doubtful: [] },
    });
  }
});

test('the cells of a copied table keep their marks and links', () => {
  // The text goes out as HTML and must come back character for character, with bold, italics, link
  // and raised figure.
  const text = '| **a** | [*b*](https://b.example) |\n| --- | --- |\n| c<sup>2</sup> | d |';
  const copy = copiedTable([{ type: 'table', text }] as Parameters<typeof copiedTable>[0], 'en');
  expect(pastedTable({ html: copy! }, 'en')!.markdown).toBe(text);
});

test('a table from an English page is read so in a German presentation, also when it was copied there', () => {
  // 1,250 alone could be a German decimal. Beside 0.25 it has to be 1250.
  const html = table(['', 'a'], ['b', '1,250'], ['c', '0.25']);
  const { markdown: text, chart } = pastedTable({ html }, 'de')!;
  const copy = copiedTable([{ type: 'table', text }] as Parameters<typeof copiedTable>[0], 'de');
  // The second paste starts from a table that was already taken into the German presentation. It
  // must give the same chart as the first.
  expect(pastedTable({ html: copy! }, 'de')!.chart()).toEqual(chart());
  expect(chart().words).toMatch('| b | 1250 |');
});

test('figures with a decimal comma come into an English chart, and names stay as they are', () => {
  // The 404,656 stands in the header and 1e-9 in the column of names, so neither is respelled. Of
  // the values, 1.310,0 % loses its point for thousands and gets a decimal point.
  const html = table(['', '404,656'], ['Parts', '18,2 %'], ['1e-9', '1.310,0 %']);
  const { words } = pastedTable({ html }, 'en')!.chart();
  expect(words.split('\n')).toEqual(['| | 404,656 |', '| --- | --- |', '| Parts | 18.2 % |', '| 1e-9 | 1310.0 % |']);
  expect(tabbedTable({ text: 'a\tb\nc\t1' }, 'en')!.markdown.split('\n').at(-1)).toBe('| c | 1 |');
  // Lines without a tab are no table, even when the author asks for one.
  expect(tabbedTable({ text: 'a\nb' }, 'en')).toBeUndefined();
});

test('lines with tabs are a table where a column holds numbers, and a list or program stays what it is', () => {
  const isTable = (text: string, html?: string) => tabbedFigures({ text, html }, 'en') !== undefined;
  // One column of numbers is enough. The row of Aird lacks its last cell, and the line break at
  // the end adds no row.
  expect(isTable('Site\tCores\tNotes\nAird\t24\nDun\t17\twet\n')).toBe(true);
  // In turn: a numbered list, an indented program, a header without rows, and a table of words
  // alone.
  const others = ['1.\tone\n2.\ttwo', 'if a:\n\treturn 1', 'Site\tCores', 'a\tb\nc\td'];
  expect(others.filter((words) => isTable(words))).toEqual([]);
  // The HTML beside the text shows a list, which outweighs the numbers behind the tabs.
  expect(isTable('a\t1\nb\t2', '<ul><li>a 1</li><li>b 2</li></ul>')).toBe(false);
});

// Text with commas or semicolons is taken for figures only if its lines agree. A quoted cell may
// hold the separator. Figures without names get Category 1 and Series 1, and an empty expectation
// means that the text stays words.
test.each([
  ['en', 'Party,2022,2026\r\n"Red, left",48,"1,236"\r\nBlue,36.5,\r\n', 'Party|2022|2026/Red, left|48|1236/Blue|36.5|'],
  ['de', 'Partei;2022\nRot;48,5\nBlau;1.236,25', 'Partei|2022/Rot|48.5/Blau|1236.25'],
  ['de', 'Party,Share\nRed,12.315\nBlue,14.082', 'Party|Share/Red|12.315/Blue|14.082'],
  ['de', 'Share\n48,5\n36,2', '|Share/Category 1|48.5/Category 2|36.2'],
  ['en', '48\n36\n', '|Series 1/Category 1|48/Category 2|36'],
  ['en', 'Dear Ann,\nwe met 48 people, and 36 came back.', ''],
  ['en', 'Red,48\nBlue,36,2', ''],
  ['en', '1,apples\n2,pears', ''],
  ['en', 'In 2022, 48', ''],
])('in %s, %j is for a chart: %s', (locale, text, expected) => {
  const { words } = writtenTable({ text }, locale)?.chart() ?? {};
  // Drops the line of dashes, which says nothing about the cells.
  const rows = words?.split('\n').toSpliced(1, 1) ?? [];
  // Takes off the outer bars and the spaces around the inner ones: "| Rot | 48.5 |" becomes
  // "Rot|48.5". An empty last cell leaves its bar at the end.
  const cells = rows.map((row) =>
    row
      .slice(1, -1)
      .replaceAll(/ *\| */g, '|')
      .trim(),
  );
  expect(cells.join('/')).toBe(expected);
});

// The last number tells how many figures are reported as doubtful. Beside 24 and 31, the figures
// 12.315 and 14.082 stay as written but count as 2 doubts. With 1.234.567 in the column, points
// must separate thousands, so 12.500 becomes 12,500.
test.each([
  ['counts beside measurements', 'en', ['24', '31', '12.315', '14.082'], ['24', '31', '12.315', '14.082'], 2],
  ['the same in German', 'de', ['24', '12,315'], ['24', '12,315'], 1],
  ['measurements alone', 'en', ['12.315', '14.082'], ['12.315', '14.082'], 0],
  ['thousands of the own language', 'de', ['987', '12.500'], ['987', '12.500'], 0],
  ['thousands with a proof', 'en', ['987', '12.500', '1.234.567'], ['987', '12,500', '1,234,567'], 0],
  ['thousands beside decimals', 'de', ['$987', '$12,500', '$0.25'], ['$987', '$12.500', '$0,25'], 0],
  ['proofs of both', 'en', ['12.315', '0,5', '0.25'], ['12.315', '0.5', '0.25'], 0],
  ['marks that the language lacks', 'fr', ['12.315'], ['12,315'], 0],
  ['dates, which prove nothing', 'de', ['12.500', '14.03.'], ['12.500', '14.03.'], 0],
])('%s', (_, locale, written, meant, doubts) => {
  const { cells, doubtful } = valuesIn(locale, ...written);
  expect(cells).toEqual(meant);
  expect(doubtful).toHaveLength(doubts);
});

test('figures that are written as the presentation writes them are the same in a chart', () => {
  const locale = constantFrom('en', 'de', 'es', 'es-419', 'fr', 'ja', 'ko', 'pt-BR', 'zh-Hans');
  // Makes figures with up to four decimals: 12345 with 2 decimals gives "123.45". Zeros at the end
  // stay, as in "1.50".
  const figure = tuple(integer({ min: -9_999_999, max: 9_999_999 }), integer({ min: 0, max: 4 })).map(
    ([digits, decimals]) => (digits / 10 ** decimals).toFixed(decimals),
  );
  assert(
    property(locale, array(figure), (tag, figures) => {
      const rule = localeNumberRule(tag);
      // Each figure is respelled from the file's way of writing to that of the language, as an
      // author there would have typed it.
      const written = figures.map((each) => [{ words: respellChartNumber(each, FILE_NUMBER_RULE, rule)! }]);
      const { cells } = chartFigures(written, rule, {}, BELOW);
      // Values are compared and not spellings, since "1.50" and 1.5 are the same number. An empty
      // list of figures has to pass too.
      expect(cells.flat().map((each) => readChartNumber(each!, rule)?.value)).toEqual(figures.map(Number));
    }),
  );
});

test('merged cells take their room, as long as a table has it', () => {
  // The a takes two rows and the b two columns, which makes three columns. The room that they
  // cover is filled with empty cells.
  const html = '<table><tr><td rowspan="2">a</td><td colspan="2">b</td></tr><tr><td>c</td><td>d</td></tr></table>';
  const { markdown } = pastedTable({ html }, 'en')!;
  expect(markdown.replaceAll(/ +/g, ' ').split('\n')).toEqual(['| a | b | |', '| --- | --- | --- |', '| | c | d |']);
  // These spans would ask for 1000 * 65,534 cells, over 65 million. That must be refused before
  // they are made.
  const endless = '<table><tr><td colspan="1000" rowspan="65534">x</td></tr></table>';
  expect(() => pastedTable({ html: endless }, 'en')).toThrow(/cells/);
  // The tab in the plain text doesn't count here: pastedTable answers for tables in HTML.
  expect(pastedTable({ html: '<p>no table</p>', text: 'a\tb' }, 'en')).toBeUndefined();
});

test('a table among other words is pasted with them, in order', () => {
  const html = `<h2>Prices</h2>${table(['a', 'b'])}<p>and</p>${table(['c', 'd'])}`;
  // As a table alone this content would lose its heading and the word between, so pastedTable
  // declines and pastedWords writes the cells with tabs.
  expect(pastedTable({ html }, 'en')).toBeUndefined();
  expect(pastedWords({ html })).toBe('## Prices\n\na\tb\n\nand\n\nc\td');
});

test('the only table among other words can go to a place of its own', () => {
  const html = `<p>Rooms</p>${table(['a', 'b'], ['c', '1'])}<p>Below</p>`;
  // The rest comes back as HTML without the table, and can be pasted as words by itself.
  const { table: found, rest } = tableAmongWords(html, 'en')!;
  expect([found.columns, pastedWords({ html: rest })]).toEqual([2, 'Rooms\n\nBelow']);
  // A heading and a list within cells show a table that arranges a page. Like two tables at once,
  // it isn't taken out of its words.
  const arranging = table(['<h1>a</h1>', '<ul><li>b</li></ul>']);
  for (const other of [arranging, table(['a', 'b']) + table(['c', 'd'])]) {
    expect(tableAmongWords(`<p>a</p>${other}`, 'en')).toBeUndefined();
  }
});

test('cells have the lines that are seen in them', () => {
  // The style element isn't seen, so its content is left out. Two paragraphs in a cell become two
  // lines.
  const html = table(['<style>.a{}</style>a<br>b ', '<p>c</p><p>d</p>'], ['1<br>2', '3']);
  expect(pastedTable({ html }, 'en')!.markdown.split('\n')[0]).toBe('| a<br>b | c<br>d |');
  // The space that doesn't break survives, and the list keeps the number it starts with: 2.
  const marked = table(
    ['<h3>a</h3>1&nbsp;€', '<a href="https://b.example"><i>b</i></a>'],
    ['<ol start="2"><li>clause</li></ol>', 'd'],
  );
  expect(pastedTable({ html: marked }, 'en')!.markdown.split('\n')).toEqual([
    '| a<br>1\u00a0€ | [*b*](https://b.example) |',
    '| --- | --- |',
    '| 2. clause | d |',
  ]);
});

test('a page can not hang the window with what it only begins to say', () => {
  // An unfinished tag repeated 100,000 times would make a pattern that starts over at each of them
  // very slow. No time is measured: a test that takes far too long is the sign.
  expect(pastedTable({ html: `${table(['a'])}${'<meta '.repeat(100_000)}` }, 'en')).toMatchObject({ rows: 1 });
  expect(pastedWords({ html: `<p style="${'mso-list:'.repeat(100_000)}">a</p>` })).toBe('a');
});

// Plain text steps in when the HTML shows nothing, and its asterisks are escaped. Empty lines at
// the ends go, while one in the middle stays as a break. A vertical tab is a line break within its
// paragraph.
test.each([
  [{ html: '<ul><li>a</li><li><b>b</b></li></ul>', text: 'a b' }, '- a\n- **b**'],
  [{ html: '<script>x</script>', text: 'a *b*\nc' }, 'a \\*b\\*\n\nc'],
  [{ html: '<div><br></div><div>a</div><div><br></div><div>b</div><div><br></div>' }, 'a\n\n<br>\n\nb'],
  [{ html: '<h2>1.a</h2><ul><li>b</li><li><p>c</p></ul>', text: '1. a\n◦ b\n§ 2 c' }, '## 1. a\n\n- b\n\n§ 2 c'],
  [{ html: '<ol><li><p>a</p></ol>', text: 'a' }, 'a'],
  [{ text: 'a\vb\n' }, 'a\\\nb'],
  [{ text: '' }, ''],
])('words come with what a text can have: %j', (contents, markdown) => {
  expect(pastedWords(contents)).toBe(markdown);
});

test('more words than a text can have are refused with a reason', () => {
  // Five characters 210,000 times make 1,050,000, just above the limit that the message names.
  expect(() => pastedWords({ text: 'word '.repeat(210_000) })).toThrow(/1,000,000/);
});

test('models stay as large as they were seen, with what hangs on them and their animation', () => {
  const frame = { x: 10, y: 10, width: 20, height: 20 };
  const key = (value: number) => ({ id: 'key', time: 0, value });
  // Each curve belongs to the first object, the model, and has a single key.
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
  // At the same scale the very same payload comes back, not an equal copy.
  expect(atUnitScale(copied, 0.01)).toBe(copied);
  // Going from 0.01 to 0.02 halves the model's size, so its scale doubles, from an unwritten 1 to
  // 2. Its animated scales double too, from 3 to 6 and 5 to 10. The light hangs on the model and
  // is drawn with that scale, so its position is halved. The model's own position and its curve
  // stay.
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
  // Source and target are the same presentation, so paths stay as they are and no file is
  // imported.
  const here = { folder: 'talk', presentation: '/talk', root: '/talk' };
  const schemeFiles = { light: 'media/day.png', dark: 'media/night.png' };
  const objects = [{ type: 'image', file: schemeFiles.light, schemeFiles }];
  const payload = { ...here, slideId: 'title', unitScale: 1, objects } as unknown as ObjectPayload;
  const carried = async (isOnTheme: boolean) =>
    (await withFilesHere(payload, { ...here, sessionId: 'one', imported: [] }, isOnTheme))?.objects;
  // In both cases schemeFiles itself is gone: it belongs to the clipboard and not to an object.
  expect(await carried(true)).toEqual([{ type: 'image', file: schemeFiles }]);
  expect(await carried(false)).toEqual([{ type: 'image', file: schemeFiles.light }]);
});

// A value in an attribute decides how shown words are read: 1.500 is 1500 beside 1500, but keeps
// its zeros beside 1.5. Words such as Monday win over the number behind them. Footnote marks after
// a figure are dropped, though a cell that holds nothing else keeps its mark.
test.each([
  ['sdval="0.125"', '0.125', '0.125'],
  ['x:num="1234.5"', '1,234.5', '1234.5'],
  [`data-sheets-value='{"1":3,"3":0.07}'`, '7.0%', '7.0%'],
  ['sdval="1500"', '1.500', '1500'],
  ['sdval="1.5"', '1.500', '1.500'],
  ['sdval="45000"', 'Monday', 'Monday'],
  ['lang="en"', '1,500', '1500'],
  ['data-vq-numbers="en"', '1.500', '1.500'],
  ['', '6.022 × 10<sup>23</sup>', '6.022 × 10²³'],
  ['', '<span style="vertical-align:super">a</span> 12<sub>2</sub>', 'a 12₂'],
  ['', '12,5<sup><a><span>[</span>1<span>]</span></a></sup><sup>[a]</sup>', '12.5'],
  ['', '12,5[1][23]', '12.5'],
  ['', '[1]', '\\[1]'],
])('a cell with %s that shows %s is %s in the file of a German chart', (attribute, words, expected) => {
  const html = `<table ${attribute}><tr><td>a</td><td>b</td></tr><tr><td>c</td><td ${attribute}>${words}</td></tr></table>`;
  // Given a string, toMatch looks for it literally, so bars and brackets need no escaping. The
  // file has decimal points in a German presentation too.
  expect(pastedTable({ html }, 'de')!.chart().words).toMatch(`| c | ${expected} |`);
});

/**
 * Writes a chart's table with the rows Red and Blue and a 1 in each series, so that replaced
 * values stand out.
 */
const parties = (...series: readonly string[]) => {
  const lines = [
    ['Party', ...series],
    ['---', ...series.map(() => '---')],
    ...['Red', 'Blue'].map((name) => [name, ...series.map(() => '1')]),
  ];
  return lines.map((line) => `| ${line.join(' | ')} |`).join('\n');
};
// Two figures fit the two parties and take their names. A known header replaces that series alone,
// and a year takes the place of the only series that was a year. One figure for two parties fits
// nobody and starts a chart of its own.
test.each([
  ['the only series', parties('Seats'), ['48', '36'], '| Party | Seats |', '| Red | 48 |', '| Blue | 36 |'],
  ['a year', parties('2021'), ['2025', '48,5', '36'], '| Party | 2025 |', '| Red | 48.5 |', '| Blue | 36 |'],
  ['their series', parties('A', 'B'), ['B', '48', '36'], '| Party | A | B |', '| Red | 1 | 48 |', '| Blue | 1 | 36 |'],
  ['nobody', parties('A'), ['A', '48'], '| | A |', '| Category 1 | 48 |'],
  ['no chart yet', undefined, ['48', '36'], '| | Series 1 |', '| Category 1 | 48 |', '| Category 2 | 36 |'],
])('a column of figures without names belongs to %s', (_, before, column, header, ...rows) => {
  const { words } = pastedTable({ html: table(...column.map((cell) => [cell])) }, 'de')!.chart(before);
  // The gap in the pattern skips the line of dashes.
  const [first, , ...others] = words.split('\n');
  expect([first, ...others]).toEqual([header, ...rows]);
});

test('cells keep what is raised or lowered in them', () => {
  // The font element and the white space go, but the raised 4 stays. A power of ten is a number,
  // so that column stands right; H<sub>2</sub>O is a word.
  const html = table(['m<sup>2</sup>', 'x<sub>max</sub>'], [' 10<font><sup>4\n</sup></font> ', 'H<sub>2</sub>O']);
  const { markdown } = pastedTable({ html }, 'en')!;
  expect(markdown).toBe('| m<sup>2</sup> | x<sub>max</sub> |\n| ---: | --- |\n| 10<sup>4</sup> | H<sub>2</sub>O |');
});

test('a copy comes to the same place on another slide, whose layout keeps that free', () => {
  const picture = { type: 'image', frame: { x: 900, y: 0, width: 1020, height: 1080 } };
  const slide = (more: object) => {
    // The provenance marks the object as a place that the layout keeps free for content.
    const provenance = { objects: { photo: { level: 'layout', placeholder: true } } };
    return { id: 'two', objects: [{ ...picture, id: 'photo', ...more }], provenance } as unknown as ResolvedSlide;
  };
  const copy = { ...picture, file: 'media/a.jpg' };
  const offsetOn = (on: ResolvedSlide) =>
    pasteOperation({ objects: [copy] }, on, { width: 1920, height: 1080 }, { isFromHere: false }).offset;
  // With no file in it, the place is free, and the copy may lie exactly on it.
  expect(offsetOn(slide({}))).toEqual({ x: 0, y: 0 });
  // Once it shows a picture, a copy on the same spot would hide it, so it has to move.
  expect(offsetOn(slide({ file: 'media/b.jpg' }))).not.toEqual({ x: 0, y: 0 });
});

test('a model goes where it is pasted, along with what is flat', () => {
  // Positions in space count upwards from the lower edge: y 80 on a slide 1080 high is 1000 from
  // the top.
  const model = { type: 'model', position: { x: 500, y: 80, z: 0 }, scale: { x: 1, y: 1, z: 1 }, file: 'media/a.glb' };
  const shape = { type: 'shape', shapeType: 'rectangle', frame: { x: 100, y: 600, width: 200, height: 200 } };
  const slide = { id: 'two', objects: [], provenance: { objects: {} } } as unknown as ResolvedSlide;
  const landing = { at: { x: 300, y: 700 }, isFromHere: true };
  const movesOf = (...objects: readonly object[]) =>
    pasteOperation({ objects: objects as never }, slide, { width: 1920, height: 1080 }, landing);
  // Together their upper left corner is at 100 and 600, so it takes 200 and 100 to reach the
  // landing point. In space the same way down is -100.
  expect(movesOf(shape, model)).toMatchObject({ offset: { x: 200, y: 100 }, spaceOffset: { x: 200, y: -100, z: 0 } });
  // Alone, the model itself goes to the point: x from 500 to 300, and y from 80 to 1080 - 700 =
  // 380.
  expect(movesOf(model).spaceOffset).toEqual({ x: -200, y: 300, z: 0 });
});

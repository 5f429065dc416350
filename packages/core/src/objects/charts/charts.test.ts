/*
 * Checks charts by the ordinary objects that `expandCharts` makes of a Markdown table, and a few
 * helpers directly. Most cases go through `chart`, which makes the input, and `drawn`, which
 * splits off the object of the chart itself and returns its parts. The parts are found by their
 * words or by id, where labels share one count: first the names of the categories, then the cells
 * row by row, then the legend. Expected places are worked out from the shared frame, with its
 * corner at 100, 50 and its size of 1000 by 600.
 */
import { expect, test } from 'vitest';
import type { ShownObject } from '../../scene/nodes/node-input.ts';
import { charts } from '../catalogue/charts.ts';
import { sliceGeometry, stackLayers } from './bars-and-slices.ts';
import { counterWheels } from './counter.ts';
import { createChartMemo, expandCharts, leavesOutValues } from './draw.ts';
import { chartNamesBox, chartNamesMeasure } from './name-measures.ts';
import { chartPieceCount, growthShare, type WordedChart } from './values.ts';

const colors = { background: '#FFFFFF', text: '#101010', muted: '#666666', accent: '#0000FF' };
const HEAD = '|  | a | b |\n| --- | --- | --- |';
/**
 * y holds a loss and an empty cell, so it has one bar instead of two, and no slice in a pie. The
 * empty cell still keeps its number: cells take `label-3` to `label-8`, and `label-6` is left out.
 */
const THREE = `${HEAD}\n| x | 1 | 2 |\n| y | -3 | |\n| z | 4 | 4 |`;

const frame = { x: 100, y: 50, width: 1000, height: 600 };

function chart(chartType: WordedChart['chartType'], text: string, more: Partial<WordedChart> = {}) {
  // `more` is spread last, so a test can replace the shared frame with it as well as add
  // properties.
  return { id: 'sales', type: 'chart', chartType, frame, text, ...more } as WordedChart & ShownObject;
}

function drawn(...[type, text, more]: Parameters<typeof chart>) {
  // The first object stands for the chart as a whole. It is checked and taken off here, so the
  // tests index and count parts only.
  const [whole, ...pieces] = expandCharts([chart(type, text, more)], 'en', { colors });
  expect(whole!.type).toBe('chart');
  return pieces as (ShownObject & { frame: { x: number; y: number; width: number; height: number } })[];
}

test.each([
  [
    'column',
    [
      'swatch-0',
      'label-9',
      'swatch-1',
      'label-10',
      'label-0',
      'label-1',
      'label-2',
      'bar-0-0',
      'bar-0-1',
      'bar-1-0',
      'bar-2-0',
      'bar-2-1',
      'label-3',
      'label-4',
      'label-5',
      'label-7',
      'label-8',
    ],
  ],
  [
    'line',
    [
      'swatch-0',
      'label-9',
      'swatch-1',
      'label-10',
      'label-0',
      'label-1',
      'label-2',
      'series-0',
      'series-1',
      'label-3',
      'label-4',
      'label-5',
      'label-7',
      'label-8',
    ],
  ],
  [
    'pie',
    ['swatch-0', 'label-9', 'swatch-1', 'label-10', 'swatch-2', 'label-11', 'slice-0', 'slice-2', 'label-3', 'label-7'],
  ],
  ['counter', ['label-0']],
] as const)('a %s chart is drawn with ordinary objects', (type, ids) => {
  // Order matters in this comparison, not just presence: legend, names, shapes and then values.
  // `chartPieceCount` only has to be an upper bound, since cells without a number or a slice draw
  // nothing.
  const pieces = drawn(type, THREE);
  expect(pieces.map(({ id }) => id)).toEqual(ids.map((id) => `${id}~sales`));
  expect(new Set(pieces.map(({ original }) => original))).toEqual(new Set(['sales']));
  expect(chartPieceCount(chart(type, THREE))).toBeGreaterThanOrEqual(ids.length);
});

test('words that are no table, or a table without rows, leave the place of the chart', () => {
  for (const text of ['Nothing', HEAD]) {
    // The array pattern also fixes the length: exactly one object remains, and it is marked as
    // blank.
    expect(expandCharts([chart('bar', text)], 'en', { colors })).toMatchObject([{ blank: true }]);
  }
});

test.each(charts.chartType.values)('a %s chart that stands still is drawn once', (type) => {
  const memo = createChartMemo();
  const atHalf = () => expandCharts([chart(type, THREE, { progress: 0.5 })], 'en', { colors, memo });
  const first = atHalf();
  const again = atHalf();
  expect(first.length).toBeGreaterThan(1);
  // Compared by identity, not by content: with the same memo and the same progress, the very same
  // objects have to come back. Equal copies would fail.
  expect(again.every((object, index) => object === first[index])).toBe(true);
});

test('a chart that grows keeps what doesn’t change', () => {
  const memo = createChartMemo();
  const at = (progress: number) => {
    return expandCharts([chart('column', THREE, { progress, delivery: 'by-element' })], 'en', { colors, memo });
  };
  // Both calls share the memo, so an unchanged part is the same object in both results. Between
  // 0.5 and 0.6 the bar of x is kept while that of y is replaced, although the chart itself is a
  // new input each time.
  const half = at(0.5);
  const later = at(0.6);
  const kept = later.filter((object) => half.includes(object)).map(({ id }) => id);
  expect(kept).toEqual(expect.arrayContaining(['sales', 'label-0~sales', 'bar-0-0~sales']));
  expect(kept).not.toContain('bar-1-0~sales');
});

test('bars stand on 0, and a stack piles gains and losses apart', () => {
  const bar = (
    id: string,
    pieces = drawn('stacked-column', `${HEAD}\n| x | 2 | 3 |\n| y | -1 | 5 |`, { legend: 'none' }),
  ) => pieces.find((piece) => piece.id === `${id}~sales`)!.frame;
  // In x, 3 rests on the top of 2. In y, -1 hangs from the line of 0, which is the lower edge of
  // 2, and 5 stands on that same line instead of on the loss. Two categories share a width of
  // 1000, so each has 500, of which a bar takes 0.72, or 360.
  const [two, three, loss, five] = ['bar-0-0', 'bar-0-1', 'bar-1-0', 'bar-1-1'].map((id) => bar(id));
  expect(three!.y + three!.height).toBeCloseTo(two!.y, 4);
  expect(loss!.y).toBeCloseTo(two!.y + two!.height, 4);
  expect(five!.y + five!.height).toBeCloseTo(loss!.y, 4);
  expect(two!.width).toBeCloseTo(500 * 0.72, 4);

  // For 2, -1 and 3, each layer tells what lies below it before its own value is added. The third
  // therefore rests on gains of 2 and not on 1, because the loss of -1 is kept in a sum of its
  // own.
  const layers = stackLayers(1, 3, (_, series) => [2, -1, 3][series]!);
  expect(layers.map(({ gains, losses }) => [gains[0], losses[0]])).toEqual([
    [0, 0],
    [2, 0],
    [2, -1],
  ]);
});

test('the values of lines that run close together stand in the order of the lines', () => {
  const table = '|  | low | high | middle |\n| --- | --- | --- | --- |\n| x | 9.6 | 10 | 9.8 |\n| y | 16 | 13 | 14 |';
  // Two names come first, so the six values are `label-2` to `label-7`. They are sorted by height
  // here and split into the two categories by their left edge below.
  const labels = drawn('line', table, { legend: 'none' }).filter(({ id }) => /^label-[2-7]~/.test(id));
  const fromTheTop = labels.toSorted((a, b) => a.frame.y - b.frame.y).map((label) => [label.frame.x, label]);
  const wordsAt = (left: number) =>
    fromTheTop.flatMap(([x, label]) => (Number(x) < 400 === left < 400 ? [(label as { text?: string }).text] : []));
  expect([wordsAt(0), wordsAt(800)]).toEqual([
    ['10', '9.8', '9.6'],
    ['16', '14', '13'],
  ]);
});

test('values of two close lines stand on their outer sides, and lean away from the lines before they go further', () => {
  const table =
    '|  | low | high |\n| --- | --- | --- |\n| x | 3.4 | 3.6 |\n| y | 7.1 | 8.2 |\n| z | 11.2 | 11.9 |\n| w |  | 13.9 |';
  const pieces = drawn('line', table, { legend: 'none' });
  const frameOf = (words: string) => pieces.find((piece) => 'text' in piece && piece.text === words)!.frame;
  for (const [high, low] of [
    ['3.6', '3.4'],
    ['8.2', '7.1'],
    ['11.9', '11.2'],
  ].map((words) => words.map(frameOf))) {
    // From top to top there must be two label heights, which leaves at least one free height
    // between the two values for the lines. With labels 30 high and the upper one at 100, the
    // lower one may start from 160 up to, but not at, 250.
    expect(low!.y).toBeGreaterThanOrEqual(high!.y + 2 * high!.height);
    expect(low!.y).toBeLessThan(high!.y + 5 * high!.height);
  }
});

test.each(['line', 'stacked-area', 'stacked-column'] as const)(
  'long values of a %s chart stand at their own months',
  (type) => {
    // The numbers have to differ from each other, because a label is traced back to its month by
    // `indexOf`. The first becomes 382717 and is looked for without its commas.
    const values = [3.1, 2.6, 3.4, 5.2, 4.1, 4.4, 3.9, 6.8, 6.1, 7.3, 5.9, 8.2].map((each) =>
      Math.round(each * 123_457),
    );
    const table = `|  | a |\n| --- | --- |\n${values.map((value, month) => `| m${month} | ${value} |\n`).join('')}`;
    const pieces = drawn(type, table, { fontSize: 30 });
    const labels = pieces.flatMap((piece) => {
      // Parts without words, and words that are no number such as m3, become NaN. `indexOf` finds
      // NaN nowhere and gives -1, so they drop out.
      const month = values.indexOf(Number('text' in piece ? piece.text!.replaceAll(',', '') : NaN));
      return month < 0 ? [] : [{ month, x: piece.frame.x + piece.frame.width / 2 - frame.x }];
    });
    expect(labels.length).toBeGreaterThan(4);
    // Each month has a twelfth of the width, about 83.3. A label whose middle is 208 from the left
    // gives 2.496, which is month 2.
    for (const { month, x } of labels) expect(Math.floor((x / frame.width) * values.length)).toBe(month);
  },
);

test.each(['line', 'stacked-area'] as const)('in a long %s chart, each value stands at a week with a name', (type) => {
  const weeks = Array.from({ length: 52 }, (_, week) => `| W${week + 1} | ${300 + week * 2} |`);
  const pieces = drawn(type, `|  | a |\n| --- | --- |\n${weeks.join('\n')}`, { fontSize: 24 });
  // `parseInt` stops at the tilde, so `label-52~sales` gives 52. With 52 weeks and one series, 0
  // to 51 are names and 52 to 103 are values; taking 52 off a value leads to its week, which must
  // be among the named ones.
  const numbers = pieces.flatMap(({ id }) => (id.startsWith('label-') ? [Number.parseInt(id.slice(6), 10)] : []));
  const named = numbers.filter((number) => number < 52);
  const valued = numbers.filter((number) => number >= 52 && number < 104).map((number) => number - 52);
  expect(named.length).toBeLessThan(52);
  expect(valued.length).toBeGreaterThan(8);
  expect(valued.filter((week) => !named.includes(week))).toEqual([]);
});

test('values of lines that run along the names of their categories stand above them, in the order of the lines', () => {
  const pieces = drawn('line', '|  | a | b |\n| --- | --- | --- |\n| x | 96 | 90 |\n| y | 6 | 3 |\n| z | 2 | 1 |');
  const places = ['6', '3', '2', '1', 'y'].map((words) =>
    pieces.find((piece) => 'text' in piece && piece.text === words)!,
  );
  const [six, three, two, one, name] = places.map((piece) => piece.frame);
  // Each pair belongs to one category, with the higher line first. The name of y serves both
  // pairs, since the names of the categories stand in one row.
  for (const [high, low] of [
    [six, three],
    [two, one],
  ] as const) {
    expect(high!.y + high!.height).toBeLessThanOrEqual(low!.y + 10); // around their words is some air
    expect(low!.y + low!.height).toBeLessThanOrEqual(name!.y);
  }
});

test('values of areas go up or down where another one stands in the middle', () => {
  const weeks = ['5,659 | 3,865', '4,360 | 3,524', '6,930 | 2,267', '8,785 | 3,065', '8,044 | 3,408', '5,554 | 3,993'];
  const rows = [...weeks, '7,005 | 3,096'].map((values, week) => `| W${week} | ${values} |`);
  const areas = chart('stacked-area', [HEAD, ...rows].join('\n'), { fontSize: 48 });
  // `leavesOutValues` tells whether some value found no room, so `false` means that all 14 have a
  // place despite the large words.
  expect(leavesOutValues(areas, 'en')).toBe(false);
});

test('a number with raised digits is drawn by its power and labelled as it was written', () => {
  const pieces = drawn('column', '|  | a |\n| --- | --- |\n| x | 10<sup>3</sup> |\n| y | 500 |', { legend: 'none' });
  const [thousand, half] = pieces.filter(({ id }) => id.startsWith('bar-')).map((bar) => bar.frame.height);
  // 10 to the power of 3 is 1000, twice the 500 beside it. If the raised digit were read as a
  // plain one, 103 against 500 would give about 0.2.
  expect(thousand! / half!).toBeCloseTo(2);
  expect(pieces.some((piece) => 'text' in piece && piece.text === '10³')).toBe(true);
});

test('areas of a single category still tell their values', () => {
  // Values are drawn last, so without a legend the final two parts are the labels of 3 and 5.
  const labels = drawn('stacked-area', `${HEAD}\n| x | 3 | 5 |`, { legend: 'none' }).slice(-2);
  expect(labels).toMatchObject([{ text: '3' }, { text: '5' }]);
});

test('the value of a thin slice doesn’t cover the legend', () => {
  const thin = drawn('pie', '|  | a |\n| --- | --- |\n| x | 999 |\n| y | 1 |\n| z | 999 |');
  const legend = thin.find(({ id }) => id === 'swatch-0~sales')!.frame;
  // Three names take 0 to 2, so the values are 3 to 5. The slice of y is 1 of 1999, about 0.18
  // degrees, far too thin to hold its own label.
  const values = thin.filter(({ id }) => /^label-[345]~/.test(id));
  expect(values.length).toBeGreaterThan(1);
  for (const { frame: label } of values) expect(label.y).toBeGreaterThan(legend.y + legend.height);
});

test('the legend of a small chart is set smaller, so that its names are read whole', () => {
  const months = 'Jan Feb Mar Apr May Jun Jul Aug Sep Oct Nov Dec'.split(' ');
  const table = `|  | a |\n| --- | --- |\n${months.map((month) => `| ${month} | 9 |\n`).join('')}`;
  const small = drawn('donut', table, { frame: { ...frame, width: 560, height: 400 }, fontSize: 40 });
  // Only words equal to a whole month are counted, so a shortened name would be missing from the
  // twelve. The width is measured against the size that was really used: at 20, a name needs more
  // than 34.
  const names = small.flatMap((piece) => (piece.type === 'text' && months.includes(piece.text!) ? [piece] : []));
  expect(names).toHaveLength(12);
  for (const name of names) expect(name.frame.width).toBeGreaterThan(name.fontSize! * 1.7);
});

test('the legend shows no colour that no bar has', () => {
  const swatches = (...categoryColors: (string | null)[]) =>
    drawn('column', '|  | Seats |\n| --- | --- |\n| x | 1 |\n| y | 2 |', { categoryColors }).filter(({ id }) =>
      id.startsWith('swatch-'),
    ).length;
  // With one series, a category's own colour goes before that of the series. If only x has one, y
  // still shows the series colour and its swatch stays. If both have one, no bar shows that colour
  // and the swatch goes.
  expect([swatches('#FF0000'), swatches('#FF0000', '#00AA00')]).toEqual([1, 0]);
});

test('the highest column of a low chart with large words has its value, too', () => {
  // Hides the shared frame within this test and reaches the chart through `more`.
  const frame = { x: 0, y: 0, width: 960, height: 270 };
  const low = drawn('column', '|  | a | b |\n| --- | --- | --- |\n| x | 4 | 2 |\n| y | 7 | 5 |', {
    frame,
    fontSize: 37,
  });
  expect(low.flatMap((piece) => ('text' in piece ? [piece.text] : []))).toEqual(
    expect.arrayContaining(['4', '2', '7', '5']),
  );
});

test('all slices have their values, and none stands on another or on a slice that isn’t its own', () => {
  const parts = [41, 22, 17, 9, 4, 3, 2, 1, 1];
  const table = `|  | a |\n| --- | --- |\n${parts.map((part, at) => `| n${at} | ${part}% |\n`).join('')}`;
  const pieces = drawn('pie', table);
  const { frame: circle } = pieces.find(({ id }) => id === 'slice-0~sales')!;
  const labels = pieces.filter((piece) => piece.type === 'text' && /%/.test(piece.text ?? ''));
  expect(labels).toHaveLength(parts.length);
  // The last four parts, 3, 2, 1 and 1 percent, are the ones checked beside the circle; the larger
  // slices may carry their words on themselves.
  const beside = labels.slice(-4).map(({ frame: { x, y, width, height } }) => ({ x, y, width, height }));
  for (const [index, one] of beside.entries()) {
    const [x, y] = [circle.x + circle.width / 2, circle.y + circle.width / 2];
    // The point of the label's box that is closest to the centre: the centre is clamped to the box
    // in both directions. If this point is at least a radius away, no other point of the box can
    // lie on the circle.
    const near = {
      x: Math.min(Math.max(x, one.x), one.x + one.width),
      y: Math.min(Math.max(y, one.y), one.y + one.height),
    };
    expect(Math.hypot(near.x - x, near.y - y)).toBeGreaterThanOrEqual(circle.width / 2);
    // Two boxes are apart if one lies wholly beside, above or below the other. Sideways they may
    // overlap by up to 15, up and down not at all.
    const isApart = (other: typeof one) =>
      one.x + one.width <= other.x + 15 ||
      other.x + other.width <= one.x + 15 ||
      one.y + one.height <= other.y ||
      other.y + other.height <= one.y;
    expect(beside.slice(index + 1).every(isApart)).toBe(true);
  }
});

test('a value that makes way for others stands at no slice whose own value is elsewhere', () => {
  const parts = [74, 116, 172, 214, 290, 341, 396, 427, 495, 533, 602, 642].map((part) => part * 1000 + 0.5);
  const total = parts.reduce((sum, part) => sum + part, 0);
  const table = `|  | a |\n| --- | --- |\n${parts.map((part, at) => `| n${at} | ${part} Mio. € |\n`).join('')}`;
  const pieces = drawn('donut', table, { fontSize: 34 });
  const circle = pieces.find(({ id }) => id === 'slice-0~sales')!.frame;
  let sum = 0;
  // The assignment inside of `map` carries the sum along, so `ends` holds the share of the circle
  // at which each slice ends, in rising order. The first ends at 74000.5 of 4302006, about 0.017.
  const ends = parts.map((part) => (sum += part) / total);
  /** By slice, the one that its value stands at. */
  const places = new Map(
    pieces.flatMap(({ id, frame: { x, y, width, height } }) => {
      const slice = Number(/^label-(\d+)~/.exec(id)?.[1]) - parts.length;
      // Ids that are no label give NaN, which fails both comparisons. Writing the condition as a
      // negation drops them together with the names and the legend.
      if (!(slice >= 0 && slice < parts.length)) return [];
      const [right, down] = [x + width / 2 - circle.x - circle.width / 2, y + height / 2 - circle.y - circle.width / 2];
      // The share of a full turn, clockwise from the top. A label straight to the right has an
      // angle of a quarter turn, 0.25; one to the left has -0.25, which adding 1 and taking the
      // remainder make 0.75. The first slice that ends beyond the share is the one it stands at,
      // for 0.25 slice 5.
      const turn = (Math.atan2(right, -down) / (2 * Math.PI) + 1) % 1;
      return [[slice, ends.findIndex((end) => turn < end)] as const];
    }),
  );
  expect(places.size).toBeGreaterThan(9);
  // A value may have moved to another slice only if that slice's own value is drawn and stands at
  // its own place. If it were left out, `get` would give undefined and the check would fail.
  for (const place of places.values()) expect(places.get(place)).toBe(place);
});

test('a number that is wider than its column finds room where the others are lower', () => {
  const rows = Array.from(
    { length: 12 },
    (_, month) => `| m${month} | ${2400 + (month % 3) * 700} | ${1200 + (month % 4) * 150} |`,
  );
  const pieces = drawn('column', `|  | 2025 | 2026 |\n| --- | --- | --- |\n${rows.join('\n')}`, { fontSize: 37 });
  // Twelve months with two series make 24 values. The comma in the pattern keeps the series names
  // 2025 and 2026 in the legend from being counted.
  expect(pieces.filter((piece) => piece.type === 'text' && /^\d,\d{3}$/.test(piece.text ?? '')).length).toBe(24);
});

test('no value of a crowded chart stands at the bar of another one', () => {
  const rows = Array.from({ length: 12 }, (_, month) => {
    // Gives a spread of heights that is the same on each run: month 0 has 1.1 three times, month 1
    // has 38.3, 24.3 and 10.3.
    return `| m${month} | ${[3, 5, 7].map((step) => (((month * step * 31) % 97) / 2.5 + 1.1).toFixed(1)).join(' | ')} |`;
  });
  const table = `|  | a | b | c |\n| --- | --- | --- | --- |\n${rows.join('\n')}`;
  const pieces = drawn('column', table, { frame: { ...frame, width: 1700 }, fontSize: 36 });
  const ends = pieces.flatMap(({ id, frame: { x, y, width } }) => {
    const [, month, series] = /^bar-(\d+)-(\d+)~/.exec(id) ?? [];
    // `month` is still a string here, so "0" counts as true and the first month stays in; only
    // parts that are no bar leave it undefined. A cell is its month times 3 plus its series, the
    // same count that the value labels follow after the 12 names.
    return month ? [{ cell: Number(month) * 3 + Number(series), x: x + width / 2, y }] : [];
  });
  const values = pieces.flatMap(({ id, frame: { x, y, width, height } }) => {
    const cell = Number(/^label-(\d+)~/.exec(id)?.[1]) - rows.length;
    return cell >= 0 && cell < 36 ? [{ cell, x: x + width / 2, y: y + height }] : [];
  });
  expect(values.length).toBeGreaterThan(24);
  for (const { cell, x, y } of values) {
    // Measured from the middle of the label's lower edge to the middle of each bar's upper edge. A
    // reader takes the nearest bar for the one that is meant, so that has to be the label's own.
    const [nearest] = ends.toSorted((a, b) => Math.hypot(a.x - x, a.y - y) - Math.hypot(b.x - x, b.y - y));
    expect(nearest!.cell).toBe(cell);
  }
});

test('a value above that of its neighbour stands close to it', () => {
  const rows = Array.from({ length: 6 }, (_, site) => `| s${site} | 24 | 412.315 | 3.08 | 3.9 |`);
  const table = `|  | a | b | c | d |\n| --- | --- | --- | --- | --- |\n${rows.join('\n')}`;
  const pieces = drawn('column', table, { frame: { ...frame, width: 1130 }, fontSize: 37 });
  // All six sites have the same numbers, and `find` takes the first of each. 3.9 has to be the
  // higher one, but by less than one and a half label heights: for labels 40 high, by less than
  // 60.
  const [lower, upper] = ['3.08', '3.9'].map((words) => pieces.find(({ text }) => text === words)!.frame);
  expect(lower!.y - upper!.y).toBeGreaterThan(0);
  expect(lower!.y - upper!.y).toBeLessThan(1.5 * lower!.height);
});

test('no value stands beyond another line, unless that runs close to its own', () => {
  const high = [13.4, 14.9, 19.7, 25.2, 34.1, 41.6, 44.8, 42.3, 33.5, 24.6, 17.1, 13.8];
  // The middle line follows the upper one at about a third of its height, 6.16 under 13.4. The
  // lowest runs from 2.10 to 2.21, so each of its values has words of its own to be found by.
  const rows = high.map(
    (value, month) => `| m${month} | ${value} | ${(1.6 + value * 0.34).toFixed(2)} | 2.${month + 10} |`,
  );
  const table = `|  | a | b | c |\n| --- | --- | --- | --- |\n${rows.join('\n')}`;
  const pieces = drawn('line', table, { frame: { ...frame, width: 1428, height: 460 }, fontSize: 38 });
  const [upper, middle] = [0, 1].map((series) => {
    const { geometry, frame: box } = pieces.find(({ id }) => id === `series-${series}~sales`)! as (typeof pieces)[0] & {
      geometry: string;
    };
    // The second number of each `M` or `L` is a share of the height of the series' own box, and is
    // turned into a place on the slide here. One point per month is needed, as the checks below go
    // by index.
    return [...geometry.matchAll(/[ML] [\d.]+ ([\d.]+)/g)].map(([, share]) => box.y + Number(share) * box.height);
  });
  const lowest = high.map((_, month) => pieces.find(({ text }) => text === `2.${month + 10}`)!.frame);
  expect(lowest.every(({ y }, month) => y > upper![month]!)).toBe(true);
  // A label is struck when the middle line passes between its upper and lower edge. That is
  // allowed for up to three of the twelve months; standing above the upper line is allowed for
  // none.
  const struck = lowest.filter(({ y, height }, month) => y < middle![month]! && y + height > middle![month]!);
  expect(struck.length).toBeLessThan(4);
});

test('it is told when some values have no room, and only then', () => {
  const rows = (count: number) => Array.from({ length: count }, (_, at) => `| m${at} | 1234567 | 1234567 | 1234567 |`);
  const table = (count: number) => `|  | a | b | c |\n| --- | --- | --- | --- |\n${rows(count).join('\n')}`;
  const isTold = (count: number, more?: Partial<WordedChart>) =>
    leavesOutValues(chart('column', table(count), more), 'en');
  // Six numbers of seven digits fit, 36 do not. With `valueLabels` set to none, nothing is wanted,
  // so nothing counts as left out.
  expect([isTold(2), isTold(12), isTold(12, { valueLabels: 'none' })]).toEqual([false, true, false]);
  // A loss and a 0 have no slice in a pie, so their missing values are not reported either.
  expect(leavesOutValues(chart('pie', '|  | a |\n| --- | --- |\n| x | 3 |\n| y | -3 |\n| z | 0 |'), 'en')).toBe(false);
});

test.each([
  [
    'one long word is divided',
    ['Rechtsschutzversicherungen', 'IT', 'Lager', 'Einkauf', 'Verkauf', 'Vertrieb', 'Werbung', 'Labor'],
    'Rechts-\\\nschutzversi-\\\ncherungen',
  ],
  [
    'one without blanks breaks anywhere',
    ['社会主義左派党', '労働党', '保守党', '中央党', '進歩党', '自由党', '緑の党', 'その他'],
    '社会主義左派党',
  ],
  [
    'one breaks behind its hyphen and in Cyrillic letters',
    ['Социал-демократическая', 'Левая', 'Зелёные', 'Новая', 'Народная', 'Единая', 'Другие', 'Нет'],
    'Социал-демократи-\\\nческая',
  ],
  [
    'one breaks between Thai words',
    ['พรรคประชาธิปัตย์', 'พรรคเพื่อไทย', 'ก้าวไกล', 'ภูมิใจไทย', 'ไทย', 'ชาติ', 'ใหม่', 'อื่นๆ'],
    'พรรคประชาธิปัตย์',
  ],
])('below a chart %s, and costs no other category its name', (_, names, first) => {
  const pieces = drawn('column', `|  | a |\n| --- | --- |\n${names.map((name) => `| ${name} | 3 |\n`).join('')}`);
  const below = pieces.flatMap((piece) =>
    piece.type === 'text' && /^label-[0-7]~/.test(piece.id) ? [piece.text] : [],
  );
  // A backslash before a line break is a hard break in Markdown; it appears only where the name
  // was divided. The Japanese and Thai names keep their text as written, and the seven other names
  // have to be there whole.
  expect(below).toEqual([first, ...names.slice(1)]);
});

test('names of several lines stay inside of their chart', () => {
  const long = 'Old town, station and the university hospital';
  const [short, tall] = ['x', long].map((name) => {
    const names = drawn('column', `|  | a |\n| --- | --- |\n${`| ${name} | 3 |\n`.repeat(6)}`);
    return names.find(({ id }) => id === 'label-0~sales')!.frame.y;
  });
  // The top of the long name lies 4 lines above that of x: 4 times 28.05 times 1.2, about 134.6.
  // So the names grow upwards from the lower edge instead of running out of the chart.
  expect((short! - tall!) / 28.05 / 1.2).toBeCloseTo(4); // lines of its font size
});

test('a month without figures leaves a gap in areas, as it does in lines', () => {
  const table = '|  | a |\n| --- | --- |\n| x | 3 |\n| y | 5 |\n| z |  |\n| v | 4 |\n| w | 4 |';
  const outlines = ['stacked-area', 'line'].map((type) => {
    // Five categories have their middles at 0.1, 0.3, 0.5, 0.7 and 0.9 of the width. The empty z
    // at 0.5 ends the first run, so a second `M` begins at v, 0.7.
    const series = drawn(type as 'line', table).find(({ id }) => id === 'series-0~sales')!;
    return (series as unknown as { geometry: string }).geometry.match(/M [\d.]+/g);
  });
  expect(outlines).toEqual([
    ['M 0.1', 'M 0.7'],
    ['M 0.1', 'M 0.7'],
  ]);
});

test('each name is read in its own direction', () => {
  const names = drawn('column', '|  | Plan! |\n| --- | --- |\n| برلين! | 3 |').filter((piece) => piece.type === 'text');
  // The three texts are the legend, the name of the category and its value; only the name gets a
  // direction. The second case begins with Latin letters but is read from right to left in an
  // Arabic deck.
  expect(names.map((name) => name.textDirection)).toEqual([undefined, 'rtl', undefined]);
  const foreign = chart('column', '|  | Plan! |\n| --- | --- |\n| Google Sheets سهل! | 3 |');
  const inArabic = expandCharts([foreign], 'ar', { colors }).filter((piece) => piece.type === 'text');
  expect(inArabic.map((name) => name.textDirection)).toEqual([undefined, 'rtl', undefined]);
});

test('parts stand, turn and fade with their chart', () => {
  const pieces = drawn('column', THREE, { rotation: 90, opacity: 0.5, parent: 'group', legend: 'none' });
  const label = pieces.find(({ id }) => id === 'label-0~sales')!;
  expect(label).toMatchObject({ rotation: 90, opacity: 0.5, parent: 'group' });
  // The names stand below an upright chart, and to the left of one that is turned to the right.
  expect(label.frame.x + label.frame.width / 2).toBeLessThan(400);
});

test('the description of a chart is read once', () => {
  const pieces = drawn('pie', THREE, { alt: 'Two thirds are z' });
  // The first part carries the description and the others are marked as unread, so a screen reader
  // doesn't repeat it. Without `alt`, the first part names its chart and the chart's frame
  // instead.
  expect(pieces.map(({ description, unread }) => description ?? unread)).toEqual([
    'Two thirds are z',
    ...pieces.slice(1).map(() => true),
  ]);
  expect(drawn('pie', THREE)[0]).toMatchObject({ unnamedChart: 'sales', chartFrame: { width: 1000, height: 600 } });
});

test.each([
  ['all-at-once', 1, 0.5, [0.5, 0.5, 0.5, 0.5]],
  ['by-element', 1, 0.5, [1, 1, 0, 0]],
  ['by-element', 2, 0.5, [1, 0.75, 0.25, 0]],
] as const)('elements grow %s, %d together', (delivery, spread, progress, shares) => {
  const growing = chart('bar', '', { delivery, spread, progress });
  // The shares by element fit a row of 4 + spread - 1 steps. With a spread of 2, half of 5 steps
  // is 2.5; less the element's index and divided by 2, that is 1.25, 0.75, 0.25 and -0.25, kept
  // between 0 and 1.
  expect(shares.map((_, element) => growthShare(growing, element, 4))).toEqual(shares);
});

test('digits roll like those of an odometer', () => {
  const format = { decimals: 0, wholeDigits: 1 };
  const positions = (share: number, words: string) =>
    counterWheels(share, words, format, 0.25).map(({ position, opacity }) => [position, opacity]);
  // Half of 1250 is 625, so the wheel of the thousands rests at 0 and is faint, with the opacity
  // passed as the last argument. The comma has no wheel.
  expect(positions(0.5, '1,250')).toEqual([
    [0, 0.25],
    [6, undefined],
    [2, undefined],
    [5, undefined],
  ]);
  // 0.9975 of 199 is 198.5025: only the last wheel stands between two digits. A higher wheel moves
  // along only while those below it pass from 9 to 0, as at 199.5 in the last case, where all
  // three are half a digit on.
  expect(positions(0.9975, '199')).toEqual([
    [1, undefined],
    [9, undefined],
    [8.5025, undefined],
  ]);
  expect(positions(0.995, '200')).toEqual([
    [1, undefined],
    [9, undefined],
    [9, undefined],
  ]);
  expect(positions(0.75, '266')).toEqual([
    [1.5, undefined],
    [9.5, undefined],
    [9.5, undefined],
  ]);
});

test('a slice is a closed path, a whole one nearly so', () => {
  // A quarter runs from the middle of the top to the middle of the right side of a unit square,
  // then to its centre. With an inner radius, a whole turn has four such curves outside and four
  // inside.
  expect(sliceGeometry(0, Math.PI / 2)).toBe('M 0.5 0 C 0.776142 0 1 0.223858 1 0.5 L 0.5 0.5 Z');
  expect(sliceGeometry(0, 2 * Math.PI, 0.55).match(/C/g)).toHaveLength(8);
});

test('measures of other names are not used', () => {
  const bars = chart('bar', THREE);
  const box = chartNamesBox(bars)!;
  const { legend, column } = box;
  // The order is both keys, the size at which the legend was measured, its widths and then the
  // numbers of the column. Measured at twice its size, the legend's 100 and 200 are halved; the
  // column's are taken as they are.
  const measure = [legend!.key, column!.key, legend!.size * 2, 100, 200, 31, 32, 33];
  expect(chartNamesMeasure(box, measure)).toEqual({ legend: [50, 100], column: [31, 32, 33] });
  // A wrong key costs only its own part, while a list that is too short is refused as a whole.
  expect(chartNamesMeasure(box, measure.with(0, 1))).toEqual({ column: [31, 32, 33] });
  expect(chartNamesMeasure(box, measure.slice(0, -1))).toBeUndefined();
});

test('the names of twelve months are left out in part, and the others stay large', () => {
  const months = ['January', 'February', 'March', 'April', 'May', 'June', 'July', 'August', 'September', 'October'];
  const rows = [...months, 'November', 'December'].map((month) => `| ${month} | 5 |`);
  const pieces = drawn('column', ['|  | Sales |', '| --- | --- |', ...rows].join('\n'), { fontSize: 36 });
  // `months` holds ten names, so November and December are passed over here whether they are drawn
  // or not. Of the ten, every second one is expected.
  const names = pieces.filter(({ type, text }) => type === 'text' && months.includes(String(text)));
  expect(names.map(({ text }) => text)).toEqual(['January', 'March', 'May', 'July', 'September']);
  const [first] = names;
  expect(first && 'fontSize' in first && first.fontSize).toBeGreaterThan(25);
});

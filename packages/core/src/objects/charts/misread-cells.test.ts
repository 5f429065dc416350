/*
 * Builds small charts from Markdown tables and checks which cell, if any, is reported as drawn
 * differently than its words say. The first list holds values whose last one clashes with an
 * earlier one, the second holds values that may stand together.
 */
import { expect, test } from 'vitest';
import { parseVelMoraTable } from '../../words/rich-text/read-table.ts';
import type { ChartType } from '../records/object-record.ts';
import { misreadChartCell } from './misread-cells.ts';

/**
 * The header and the column of names are needed, as the first row and first column are skipped.
 */
const misread = (type: ChartType, ...values: readonly string[]) =>
  misreadChartCell(
    parseVelMoraTable(`|  | a |\n| --- | --- |\n${values.map((value) => `| x | ${value} |\n`).join('')}`).table!,
    type,
  );

test.each([
  ['column', ['$2.1M', '$900K'], '$2.1M'],
  ['line', ['3 Mio. €', '0', '850000 €'], '3 Mio. €'],
  ['column', ['€140k', '€1.3m'], '€140k'],
  ['column', ['1.2 M€', '900 €'], '1.2 M€'],
  ['bar', ['50 %', '0.25'], '50 %'],
  ['column', ['3万円', '2億円'], '3万円'],
  ['column', ['936', '1.521', '1,872'], '1.521'],
  ['bar', ['1.2 ms', '1.9 ms', '850 µs'], '1.2 ms'],
  ['bar', ['12 km', '9 m'], '12 km'],
  ['bar', ['1.2 mg/l', '20 μg/l'], '1.2 mg/l'],
  ['bar', ['2.1 MHz', '900 KHz'], '2.1 MHz'],
  ['bar', ['3 Sekunden', '850 Millisekunden'], '3 Sekunden'],
  ['bar', ['12¹', '10²'], '12¹'],
  ['pie', ['5', '-2'], undefined],
] as const)('a %s chart draws one of %j as something else', (type, values, other) => {
  // The header is row 1, so the last of two values is in row 3. A loss in a pie has no other
  // number to name.
  expect(misread(type, ...values)).toEqual({
    row: values.length + 1,
    column: 2,
    words: values.at(-1),
    ...(other && { other }),
  });
});

// A bare 60 beside 50% passes since it isn't below 1, and 3 beside 2.1M since it is below 1000. A
// counter returns before any cell is read.
test.each([
  ['column', ['2.1M', '3', '4.5M']],
  ['column', ['€1.2m', '€3.4m', '€5M']],
  ['column', ['12 km', '9 Km', '1500']],
  ['column', ['90 min', '5 in', '3 pt', '2 t', '60 dB', '5 B', '3 mM', '2 mm']],
  ['column', ['10²', '10³', '2 × 10³', '12 m²']],
  ['column', ['90 milliseconds', '5 μs', '7 µs', '6.5 × 10³ us']],
  ['column', ['50%', '60', '100']],
  ['column', ['1.521', '1.8', '2.347']],
  ['column', ['5', '-2']],
  ['counter', ['$2.1M', '$900K']],
] as const)('a %s chart of %j shows what they say', (type, values) => {
  expect(misread(type, ...values)).toBeUndefined();
});

import { expect, test } from 'vitest';
import { parseVelMoraTable } from '../../words/rich-text/read-table.ts';
import type { ChartType } from '../records/object-record.ts';
import { misreadChartCell } from './misread-cells.ts';

const misread = (type: ChartType, ...values: readonly string[]) =>
  misreadChartCell(
    parseVelMoraTable(`|  | a |\n| --- | --- |\n${values.map((value) => `| x | ${value} |\n`).join('')}`).table!,
    type,
  );

test.each([
  ['column', ['$2.1M', '$900K'], '$2.1M'],
  ['line', ['3 Mio. €', '0', '850000 €'], '3 Mio. €'],
  ['bar', ['50 %', '0.25'], '50 %'],
  ['column', ['3万円', '2億円'], '3万円'],
  ['column', ['936', '1.521', '1,872'], '1.521'],
  ['pie', ['5', '-2'], undefined],
] as const)('a %s chart draws one of %j as something else', (type, values, other) => {
  expect(misread(type, ...values)).toEqual({
    row: values.length + 1,
    column: 2,
    words: values.at(-1),
    ...(other && { other }),
  });
});

test.each([
  ['column', ['2.1M', '3', '4.5M']],
  ['column', ['12 km', '9 m', '1500']],
  ['column', ['50%', '60', '100']],
  ['column', ['1.521', '1.8', '2.347']],
  ['column', ['5', '-2']],
  ['counter', ['$2.1M', '$900K']],
] as const)('a %s chart of %j shows what they say', (type, values) => {
  expect(misread(type, ...values)).toBeUndefined();
});

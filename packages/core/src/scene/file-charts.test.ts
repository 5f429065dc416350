/*
 * Checks that filing a record rewrites the numbers in chart tables and leaves other words alone.
 */
import { expect, test } from 'vitest';
import { frame, resolved, theme } from './made-slides.ts';
import { fileRecordCharts } from './file-charts.ts';

test('charts are compared by the numbers that files hold, and other words as they are', () => {
  const table = '| a | b |\n| --- | --- |\n| c | 1,500 |';
  const chart = { id: 'sales', type: 'chart', frame };
  // `grid` is a chart only through its override, while `list` has the same table as a text and
  // must keep its comma.
  const slide = { overrides: { grid: { type: 'chart' } }, objects: [chart, { ...chart, id: 'list', type: 'text' }] };
  const { record } = resolved(slide, { sales: table, grid: table, list: table });
  const filed = fileRecordCharts(record, theme);
  const stored = table.replace(',', '');
  expect(filed.slides[0]!.text).toEqual({ sales: stored, grid: stored, list: table });
  // A record with nothing left to rewrite comes back as the same object.
  expect(fileRecordCharts(filed, theme)).toBe(filed);
});

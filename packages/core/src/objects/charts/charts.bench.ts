import { bench, describe } from 'vitest';
import type { ShownObject } from '../../scene/nodes/node-input.ts';
import { createChartMemo, expandCharts } from './draw.ts';

const colors = { background: '#FFFFFF', text: '#101010', muted: '#666666', accent: '#0000FF' };
const frame = { x: 100, y: 50, width: 1000, height: 600 };

function table(rows: number, columns: number): string {
  const row = (name: string, cell: (column: number) => string) =>
    `| ${[name, ...Array.from({ length: columns }, (_, column) => cell(column))].join(' | ')} |`;
  const values = Array.from({ length: rows }, (_, at) =>
    row(`r${at}`, (column) => String(((at * 37 + column * 11) % 97) - 20)),
  );
  return [row('', (column) => `s${column}`), row('---', () => '---'), ...values].join('\n');
}

for (const [rows, columns] of [
  [50, 20],
  [5000, 2],
] as const) {
  const text = table(rows, columns);
  describe(`${rows} × ${columns}`, () => {
    for (const chartType of ['column', 'stacked-bar', 'line', 'stacked-area', 'pie']) {
      const chart = { id: 'chart', type: 'chart', chartType, frame, text } as ShownObject;
      bench(`${chartType}, drawn anew`, () => void expandCharts([chart], 'en', { colors }));
      const memo = createChartMemo();
      let progress = 0;
      bench(`${chartType}, growing`, () => {
        progress = (progress + 0.01) % 1;
        expandCharts([{ ...chart, progress } as ShownObject], 'en', { colors, memo });
      });
    }
  });
}

/*
 * Feeds charts of generated numbers to `expandCharts` and hands each case back as a function that
 * can be run again and again. One half draws the same chart without a memo, the other half draws
 * it with a memo that outlives the calls while `progress` moves on. Table, chart and memo are made
 * in `prepare`, outside of the returned function.
 */
import type { ShownObject } from '../../scene/nodes/node-input.ts';
import { createChartMemo, expandCharts } from './draw.ts';

const colors = { background: '#FFFFFF', text: '#101010', muted: '#666666', accent: '#0000FF' };
const frame = { x: 100, y: 50, width: 1000, height: 600 };

function made(chartType: string, rows: number): ShownObject {
  const row = (name: string, cells: readonly string[]) => `| ${[name, ...cells].join(' | ')} |`;
  const values = Array.from({ length: rows }, (_, at) => {
    // Row 0 gets -20 and -9. The remainder keeps cells between -20 and 76, so losses occur too.
    const cell = (column: number) => String(((at * 37 + column * 11) % 97) - 20);
    return row(`r${at}`, [cell(0), cell(1)]);
  });
  const text = [row('', ['s0', 's1']), row('---', ['---', '---']), ...values].join('\n');
  return { id: 'chart', type: 'chart', chartType, frame, text } as ShownObject;
}

export const benchmarks = ['column', 'line', 'pie'].flatMap((chartType) => [
  {
    name: `Charts: ${chartType} drawn anew`,
    sizes: [500, 5000],
    unit: 'rows',
    prepare(size: number) {
      const chart = made(chartType, size);
      return () => expandCharts([chart], 'en', { colors });
    },
  },
  {
    name: `Charts: ${chartType} growing`,
    sizes: [500, 5000],
    unit: 'rows',
    prepare(size: number) {
      const chart = made(chartType, size);
      const memo = createChartMemo();
      let progress = 0;
      return () => {
        progress = (progress + 0.01) % 1;
        return expandCharts([{ ...chart, progress } as ShownObject], 'en', { colors, memo });
      };
    },
  },
]);

/**
 * Pasted figures that a chart takes for numbers with decimals and that may be thousands. Only their author knows, so their
 * cells say so until he types something else, as long as the window is open.
 */
import { text } from '@velmora/core/interface/text/current-text';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { showNotice } from '../../../session/notices.ts';
import type { ChartFigures } from './written-figures.ts';

/** By chart, the words of the cells. */
const told = createStore<ReadonlyMap<string, ReadonlySet<string>>>(() => new Map());

/** What is pasted now counts: the same words may have come from a place that knows them. */
export function tellDoubt(chartId: string, { cells, doubtful }: ChartFigures): void {
  const charts = told.getState();
  const words = new Set(charts.get(chartId));
  for (const pasted of cells.flat()) words.delete(pasted);
  for (const figure of doubtful) words.add(figure);
  told.setState(new Map(charts).set(chartId, words), true);
  if (doubtful[0] !== undefined) showNotice(text.notices.mayBeThousands(doubtful[0]));
}

/** For the cell of a chart with these words. */
export function useDoubt(chartId: string, words: string): string | undefined {
  const isTold = useStore(told, (charts) => charts.get(chartId)?.has(words) ?? false);
  return isTold ? text.notices.mayBeThousands(words) : undefined;
}

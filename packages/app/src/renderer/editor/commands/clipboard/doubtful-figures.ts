/**
 * Pasted figures that a chart takes for numbers with decimals and that may be thousands. Only their author knows, so their
 * cells say so until he types something else, as long as the window is open.
 */
import { text } from '@velmora/core/interface/text/current-text';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { showNotice } from '../../../session/notices.ts';

/** By chart, the words of the cells. */
const told = createStore<ReadonlyMap<string, ReadonlySet<string>>>(() => new Map());

export function tellDoubt(chartId: string, figures: readonly string[]): void {
  const [first] = figures;
  if (first === undefined) return;
  told.setState(new Map(told.getState()).set(chartId, new Set(figures)), true);
  showNotice(text.notices.mayBeThousands(first));
}

/** For the cell of a chart with these words. */
export function useDoubt(chartId: string, words: string): string | undefined {
  const isTold = useStore(told, (charts) => charts.get(chartId)?.has(words) ?? false);
  return isTold ? text.notices.mayBeThousands(words) : undefined;
}

/** The export that runs for this window. There is one at a time. */
import { createStore } from 'zustand/vanilla';
import type { ExportProgress } from '../../../shared/contracts/exports.ts';

export interface ExportTask {
  readonly message: string;
  /** Absent while nobody can tell how much is done. */
  readonly progress?: ExportProgress['slides'];
  readonly canceling: boolean;
  /** The author has chosen where it goes, so there is something to wait for. */
  readonly placed: boolean;
}

export const exportTask = createStore<{ readonly task: ExportTask | null }>(() => ({ task: null }));

export function changeExportTask(change: Partial<ExportTask>): void {
  exportTask.setState(({ task }) => ({ task: task && { ...task, ...change } }));
}

/** What the window's last PowerPoint file shows differently, until its author closes it. */
import type { PowerPointReport } from '@velmora/core/automation/powerpoint-report';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { setEditorUi } from './editor-ui-store.ts';

interface ShownReport {
  /** The presentation that was exported: the window can show another one by now. */
  readonly sessionId: string;
  readonly report: PowerPointReport;
}

const exportReport = createStore<{ readonly shown: ShownReport | null }>(() => ({ shown: null }));

export function useExportReport(sessionId: string | undefined): PowerPointReport | undefined {
  return useStore(exportReport, ({ shown }) => (shown?.sessionId === sessionId ? shown?.report : undefined));
}

export function showExportReport(sessionId: string, report: PowerPointReport): void {
  exportReport.setState({ shown: { sessionId, report } });
  setEditorUi({ inspectorVisible: true });
}

export function closeExportReport(): void {
  exportReport.setState({ shown: null });
}

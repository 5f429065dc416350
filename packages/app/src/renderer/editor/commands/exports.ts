/**
 * Exports: the host asks for the place and does the work, the window tells how far it is and may stop it. They take long
 * enough for their author to look away, so what became of them stays until somebody is there again.
 */
import { text } from '@velmora/core/interface/text/current-text';
import type { ExportFormat } from '../../../shared/contracts/exports.ts';
import { failureSentence } from '../../session/failure-sentences.ts';
import { fadeNotice, noticeState, showNotice } from '../../session/notices.ts';
import { windowSession, exportsBridge, runtimeNow } from '../state/editor-page.ts';
import { showExportReport } from '../state/export-report.ts';
import { changeExportTask, exportTask } from '../state/export-task.ts';

const MESSAGES = {
  pdf: () => text.output.exportingPdf,
  png: () => text.output.exportingPngs,
  pptx: () => text.output.exportingPowerPoint,
};

export const exportSlides = (format: ExportFormat) => async (): Promise<void> => {
  const sessionId = runtimeNow().snapshot?.sessionId;
  if (sessionId === undefined || exportTask.getState().task) return;
  exportTask.setState({ task: { message: MESSAGES[format](), canceling: false, placed: false } });
  const bridge = exportsBridge();
  const stopListening = bridge.onExportProgress((told) => {
    if (told.sessionId === sessionId) changeExportTask({ placed: true, progress: told.slides });
  });
  try {
    await windowSession().runtime.settle(); // all that was typed goes along
    const answer = await bridge.exportPresentation({ sessionId, format });
    if (answer.status === 'exported') {
      tellExported(answer.name);
      if (answer.report) showExportReport(sessionId, answer.report);
    }
  } catch (error) {
    showNotice(failureSentence(error, runtimeNow().snapshot), 'persistent', { failure: true });
  } finally {
    stopListening();
    exportTask.setState({ task: null });
  }
};

export function cancelExport(): void {
  changeExportTask({ canceling: true });
  void exportsBridge().cancelExport();
}

export function tellExported(name: string): void {
  const action = { ...text.export.showInFolder, run: () => exportsBridge().revealExport() };
  showNotice(text.export.done(name), 'persistent', { action });
  const { notice } = noticeState.getState();
  const seen = new AbortController();
  const leave = () => {
    seen.abort();
    fadeNotice(notice);
  };
  for (const sign of ['pointermove', 'keydown']) addEventListener(sign, leave, { signal: seen.signal, capture: true });
}

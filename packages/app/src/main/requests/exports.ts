/** Windows that export their presentation. */
import type { Page } from '@velmora/shell/desktop-shell';
import type { HandlersOf } from '../../shared/contracts/contract.ts';
import { EXPORT_FORMATS, type ExportRequest, type exportsContract } from '../../shared/contracts/exports.ts';
import type { WindowExports } from '../exports/window-exports.ts';
import type { WindowRuntimes } from '../runtime/window-runtimes.ts';
import { requestRecord, requireIdText, requireWord } from './argument-checkers.ts';

export interface ExportRequestServices {
  readonly runtimes: Pick<WindowRuntimes, 'sessionOf'>;
  readonly exports: WindowExports;
}

export function exportHandlers({ runtimes, exports }: ExportRequestServices): HandlersOf<typeof exportsContract, Page> {
  return {
    exportPresentation: {
      validate: [exportRequest],
      handle: (page, request) => exports.run(page, runtimes.sessionOf(page, request), request.format),
    },
    cancelExport: { handle: (page) => exports.cancel(page) },
    revealExport: { handle: (page) => exports.reveal(page) },
  };
}

function exportRequest(value: unknown): ExportRequest {
  const { sessionId, format } = requestRecord(value, 'Export request', ['sessionId', 'format']);
  return {
    sessionId: requireIdText(sessionId, 'Session id'),
    format: requireWord(format, EXPORT_FORMATS, 'Export format'),
  };
}

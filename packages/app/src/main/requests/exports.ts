/** Windows that export their presentation. */
import { readMovieOptions } from '@velmora/core/automation/movie-options';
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

/**
 * Running an export and asking for a movie schedule need the presentation, so they resolve a
 * session. Cancelling and revealing take no arguments and are addressed by the page alone.
 */
export function exportHandlers({ runtimes, exports }: ExportRequestServices): HandlersOf<typeof exportsContract, Page> {
  return {
    exportPresentation: {
      validate: [exportRequest],
      handle(page, request) {
        // Movie options exist only on the movie form of the request, so the format is compared
        // before they are read. For the other formats `run` receives undefined.
        const movie = request.format === 'movie' ? request.movie : undefined;
        return exports.run(page, runtimes.sessionOf(page, request), request.format, movie);
      },
    },
    movieSchedule: {
      validate: [sessionRequest],
      handle: (page, request) => exports.movieSchedule(page, runtimes.sessionOf(page, request)),
    },
    cancelExport: { handle: (page) => exports.cancel(page) },
    revealExport: { handle: (page) => exports.reveal(page) },
  };
}

function exportRequest(value: unknown): ExportRequest {
  const { sessionId, format, movie } = requestRecord(value, 'Export request', ['sessionId', 'format'], ['movie']);
  const session = { sessionId: requireIdText(sessionId, 'Session id') };
  // Movies come first because they alone carry options, which `readMovieOptions` checks even when
  // none were sent. For another format a `movie` key is accepted but does not reach the result.
  if (format === 'movie') return { ...session, format, movie: readMovieOptions(movie, 'movie') };
  return { ...session, format: requireWord(format, EXPORT_FORMATS, 'Export format') };
}

/**
 * The schedule is worked out for the whole presentation, so a session id is all that is asked for.
 */
function sessionRequest(value: unknown): { readonly sessionId: string } {
  const { sessionId } = requestRecord(value, 'Movie schedule request', ['sessionId']);
  return { sessionId: requireIdText(sessionId, 'Session id') };
}

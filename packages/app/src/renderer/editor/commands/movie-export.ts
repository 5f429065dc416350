/** Exports a movie: its author chooses how, then where, and may stop it while it is made. */
import type { MovieExportOptions } from '@velmora/core/automation/movie-options';
import { exportsBridge, runtimeNow, windowSession } from '../state/editor-page.ts';
import { exportTask } from '../state/export-task.ts';
import { CLOSED, movieExport } from '../state/movie-export.ts';
import { shownFailure } from '../state/shown-failure.ts';
import { tellExported } from './exports.ts';

export function openMovieExport(): void {
  const sessionId = runtimeNow().snapshot?.sessionId;
  if (sessionId !== undefined && !exportTask.getState().task) movieExport.setState({ ...CLOSED, sessionId });
}

/** Fails while the choices still stand there; what fails later brings them back with its reason. */
export async function exportMovie(sessionId: string, movie: MovieExportOptions): Promise<void> {
  const bridge = exportsBridge();
  const stopListening = bridge.onExportProgress((told) => {
    if (told.sessionId === sessionId) movieExport.setState({ progress: told.movie ?? { phase: 'preparing' } });
  });
  try {
    await windowSession().runtime.settle(); // all that was typed goes along
    const answer = await bridge.exportPresentation({ sessionId, format: 'movie', movie });
    closeMovieExport();
    if (answer.status === 'exported') tellExported(answer.name);
  } catch (error) {
    movieExport.setState({ progress: null, canceling: false, failure: shownFailure(error) });
    throw error;
  } finally {
    stopListening();
  }
}

export function closeMovieExport(): void {
  movieExport.setState(CLOSED);
}

export function cancelMovieExport(): void {
  movieExport.setState({ canceling: true });
  void exportsBridge().cancelExport();
}

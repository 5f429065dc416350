/** Shows, and the 3D content of their slides, which is filmed ahead so that it plays evenly. */
import { join } from 'node:path';
import { outside } from '@velmora/shell/linux/outside';
import { stateFolder } from '@velmora/storage/files/state-folder';
import { ScenePieceCache } from '../scene3d-pieces/piece-cache.ts';
import { pieceBuild, ScenePieceMovies } from '../scene3d-pieces/piece-movies.ts';
import { FilmsAhead } from '../show/films-ahead.ts';
import { ShowController } from '../show/show-controller.ts';
import type { Drawing } from './drawing.ts';
import type { ApplicationParts } from './parts.ts';

/** Bytes that filmed 3D layers may take of the disk between two runs. */
const FILMS_BUDGET = 4 * 2 ** 30;

interface Needed extends Pick<
  ApplicationParts,
  'application' | 'shell' | 'stateFolder' | 'appSettings' | 'questions' | 'restGate'
> {
  readonly drawing: Drawing;
}

interface FilmsAndShows extends Pick<ApplicationParts, 'filmsAhead' | 'shows'> {
  readonly pieces: ScenePieceCache;
}

/**
 * Builds from the bottom up: the store of movies, the piece cache over it, then filming ahead and
 * shows, which both get that same cache.
 */
export function filmsAndShows({
  application,
  shell,
  appSettings,
  questions,
  restGate,
  ...parts
}: Needed): FilmsAndShows {
  const { windows, channels } = shell;
  // `stateFolder` stays in `parts`: taken out by name, it would shadow the imported function that
  // is called here.
  const movies = new ScenePieceMovies(
    stateFolder(parts.stateFolder, '3d-movies'),
    pieceBuild(join(application.resourcesFolder, 'pages')),
    FILMS_BUDGET,
  );
  const pieces = new ScenePieceCache({
    ...parts.drawing,
    movies,
    restGate,
    // A function instead of a value, so the resolution comes from the settings as they are at the
    // call.
    resolution: async () => (await appSettings.load()).rendering3d.resolution,
  });
  // The named parts come after the spread, so they win over fields of the same name in `drawing`.
  const services = { ...parts.drawing, pieces, restGate, appSettings };
  return {
    pieces,
    filmsAhead: new FilmsAhead(services),
    shows: new ShowController({ ...services, windows, channels, questions, openOutside: outside.openOutside }),
  };
}

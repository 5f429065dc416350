/** What films 3D layers, for tests without windows. */
import type { OpenSlideOutputs } from '../../packages/app/scripts/slide-outputs.ts';
import { StillWorkQueue } from '../../packages/app/src/main/media/movie-stills/work-queue.ts';
import { RestGate } from '../../packages/app/src/main/rest-gate.ts';
import { ScenePieceCache } from '../../packages/app/src/main/scene3d-pieces/piece-cache.ts';
import { ScenePieceMovies } from '../../packages/app/src/main/scene3d-pieces/piece-movies.ts';

/** @param lines of the pictures */
export function scenePieces(outputs: OpenSlideOutputs, folder: string, lines: number): ScenePieceCache {
  // What stands later in the literal wins: the movies, the queue and the resolution given here
  // replace members of the same name from the outputs or their services.
  return new ScenePieceCache({
    ...outputs,
    ...outputs.services,
    movies: new ScenePieceMovies(folder, Promise.resolve('build'), 1 << 30),
    pieceTurns: new StillWorkQueue(1, new RestGate()),
    // Gives the same answer on each call, so another picture height needs another cache.
    resolution: async () => lines,
  });
}

/**
 * The films of the 3D layers of a running show. A move waits for those that it shows, and they are made before all others.
 * A film that can't be made is never waited for.
 */
import type { ShowSchedule } from '@velmora/core/animation/schedule/show-schedule';
import type { PieceNews } from '../../shared/scene3d-movies/manifest.ts';
import { neededMovies } from '../../shared/scene3d-movies/needed-movies.ts';
import type { ShownShow } from '../../shared/show/running-show.ts';
import { elapsedSeconds } from '../../shared/show/slide-clock.ts';
import type { StartedPieces } from '../scene3d-pieces/piece-cache.ts';

/** No audience waits longer than this for a film, in milliseconds. Without it the slide comes as far as it is there. */
const LONGEST_WAIT = 60_000;

export interface AwaitedFilmsOptions {
  readonly schedule: ShowSchedule;
  /** Whoever rehearses alone needn't wait for motions. */
  readonly isRehearsal: boolean;
  /** In milliseconds. */
  readonly longestWait?: number;
}

export class AwaitedFilms {
  readonly #pieces: Pick<StartedPieces, 'manifests' | 'news' | 'hurry'>;
  readonly #options: AwaitedFilmsOptions;
  readonly #settled = new Set<string>();
  #look: () => void = () => undefined;

  constructor(pieces: Pick<StartedPieces, 'manifests' | 'news' | 'hurry'>, options: AwaitedFilmsOptions) {
    this.#pieces = pieces;
    this.#options = options;
    this.take(pieces.news);
  }

  has(slide: number): boolean {
    return this.#pieces.manifests[slide] !== undefined;
  }

  take(news: readonly PieceNews[]): void {
    for (const { key } of news) this.#settled.add(key);
    this.#look();
  }

  /**
   * Settles when the show can go on to this, and nothing of it is missing any more. Nothing when it can at once. Only the
   * last one that was asked for is hurried.
   */
  ready(shown: ShownShow, now: number): Promise<void> | undefined {
    const { schedule, isRehearsal, longestWait = LONGEST_WAIT } = this.#options;
    const deck = { movies: this.#pieces.manifests, schedule };
    const needed = neededMovies(deck, shown, elapsedSeconds(shown.state, now));
    const keys = new Set(needed.flatMap(({ kind, key }) => (kind === 'video' && isRehearsal ? [] : [key])));
    const missing = () => [...keys].filter((key) => !this.#settled.has(key));
    this.#pieces.hurry(missing());
    if (missing().length === 0) return undefined;
    return new Promise((settle) => {
      const patience = setTimeout(settle, longestWait).unref();
      this.#look = () => {
        if (missing().length > 0) return;
        clearTimeout(patience);
        settle();
      };
    });
  }
}

/**
 * Has the 3D layers of a show filmed: what its first slide needs before it begins, the rest while it runs. What was filmed
 * once is there the next time, for every window. No show waits for ever: a piece that comes too late, or not at all, is left
 * to the pages, which draw a still in its place.
 */
import { randomUUID } from 'node:crypto';
import { sideBySide } from '@velmora/core/base/async';
import { BoundedCache } from '@velmora/core/base/caches/bounded-cache';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError, authorMessageOf } from '@velmora/core/messages/author-message';
import { reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import { schemeAddress } from '@velmora/shell/addresses';
import type { MovieManifests, PieceNews } from '../../shared/scene3d-movies/manifest.ts';
import type { HiddenWork } from '../capture/hidden-page.ts';
import { StillWorkQueue } from '../media/movie-stills/work-queue.ts';
import type { ExportDocument, FileRoot } from '../output/export-document.ts';
import type { HeldFolders } from '../serving/held-folders.ts';
import type { RestGate } from '../rest-gate.ts';
import { HeldPiecePage } from './piece-page.ts';
import { type ScenePieceMovies, smallFilm } from './piece-movies.ts';
import { filmSize, type ScenePiece } from './layer-pieces.ts';
import { type PlannedPieces, planPieces } from './piece-planner.ts';
import { type BegunFilm, bytesOfFilm, renderScenePiece } from './render-piece.ts';

export interface PieceServices extends HiddenWork {
  readonly movies: ScenePieceMovies;
  readonly restGate: Pick<RestGate, 'held' | 'subscribe'>;
  readonly heldFolders: Pick<HeldFolders, 'hold'>;
  /** How many lines their pictures have. */
  readonly resolution: () => Promise<number>;
}

export interface PieceWait {
  readonly signal: AbortSignal;
  /** Counts frames. */
  readonly progress: (done: number, total: number) => void;
}

/** The pieces of a show, until it lets them go. */
export interface StartedPieces {
  readonly manifests: MovieManifests;
  /** What is known of them by now. */
  readonly news: readonly PieceNews[];
  /** What pages must be granted to read them. */
  readonly fileRoot: FileRoot;
  /**
   * Films what is missing, and tells of each piece.
   *
   * @param shown answers where the show stands by then
   */
  goOn(tell: (news: PieceNews) => void, shown?: () => number): Promise<void>;
  /** Somebody waits for these: they come before all others, also before the one that is being filmed. */
  hurry(keys: readonly string[]): void;
  release(): void;
}

/** What nobody waits for. */
export interface FilmingAhead {
  readonly signal: AbortSignal;
  /** Settles when nothing else speaks against going on. */
  readonly rested: (signal: AbortSignal) => Promise<void>;
  /** False: the presentation has changed, and will be looked at anew. */
  readonly isCurrent: () => boolean;
  /** Hears which slides still miss a film, by their ids, whenever that changes. */
  readonly tell: (slideIds: readonly string[]) => void;
}

/** The films that a publication brings along. */
export interface PublishedPieces {
  readonly manifests: MovieManifests;
  /** By their keys: where each lies. They stay there for a day at least. A piece that couldn't be filmed isn't among them. */
  readonly files: ReadonlyMap<string, string>;
}

/** No audience waits longer than this for a show to begin. In milliseconds. */
const LONGEST_WAIT = 60_000;

/** A piece that has had no new frame for so many milliseconds comes too late. */
const PATIENCE = 60_000;

/** So many bytes of films that were interrupted wait in memory. */
const MOST_BEGUN = 256 * 2 ** 20;

export class ScenePieceCache {
  readonly #services: PieceServices;
  readonly #page: HeldPiecePage;
  /** One piece at a time, for all windows. */
  readonly #turns: StillWorkQueue;
  /** How many shows and publications wait for their pieces. */
  #waiting = 0;
  /** Films that were made ahead and that nobody has asked for since: by their keys, the folder of their presentation. */
  readonly #unseen = new Map<string, string>();
  /** By their keys. A show or its end interrupts them, and whoever wants them next goes on. */
  readonly #begun = new BoundedCache<string, BegunFilm>(MOST_BEGUN, bytesOfFilm);

  constructor(services: PieceServices) {
    this.#services = services;
    this.#page = new HeldPiecePage(services);
    const isHeld = () => services.restGate.held || this.#waiting > 0;
    this.#turns = new StillWorkQueue(1, {
      get held() {
        return isHeld();
      },
      subscribe: (listener) => services.restGate.subscribe(listener),
    });
  }

  /** Nothing for a show without 3D layers. */
  async showStart(document: ExportDocument, place: number, wait: PieceWait): Promise<StartedPieces | undefined> {
    const { movies, heldFolders, resolution } = this.#services;
    const { pieces, manifests } = this.#wanted(document, await resolution());
    if (pieces.length === 0) return undefined;
    const missing: ScenePiece[] = [];
    const news: PieceNews[] = [];
    const fileRoot = { key: randomUUID(), root: await movies.folder };
    const addressOf = (key: string) => schemeAddress('vq-file', fileRoot.key, `${key}.mp4`, 'v=1');
    const ready = async (key: string): Promise<PieceNews> => {
      const small = smallFilm(key);
      return { key, url: addressOf(key), ...((await movies.has(small)) && { small: addressOf(small) }) };
    };
    for (const piece of new Map(pieces.map((each) => [each.movie.key, each])).values()) {
      if (await movies.has(piece.movie.key)) news.push(await ready(piece.movie.key));
      else missing.push(piece);
    }

    const needed = inTurn(
      missing.filter((piece) => isNeededFirst(piece, place, document)),
      place,
    );
    const filmed = await this.#awaited(() => this.#filmFirst(needed, document, wait));
    const newsOf = async ({ movie: { key } }: ScenePiece, isThere: boolean): Promise<PieceNews> =>
      isThere ? ready(key) : { key, failed: true };
    news.push(...(await sideBySide([...filmed], ([piece, isThere]) => newsOf(piece, isThere))));

    const ending = new AbortController();
    const letGo = heldFolders.hold(fileRoot.key, () => fileRoot.root);
    const later = new Set(missing.filter((piece) => !filmed.has(piece)));
    const awaited = new Set<string>();
    const isAwaited = ({ movie }: ScenePiece) => awaited.has(movie.key);
    let giveWay: () => void = () => undefined;
    return {
      manifests,
      news,
      fileRoot,
      goOn: async (tell, shown = () => place) => {
        while (later.size > 0) {
          const inTheirTurn = byNeed([...later], shown(), document.slides.length);
          const piece = inTheirTurn.find(isAwaited) ?? inTheirTurn[0]!;
          const turn = new AbortController();
          giveWay = () => {
            const isSoonThere = isAwaited(piece) || piece.movie.kind === 'still';
            if (!isSoonThere && [...later].some(isAwaited)) turn.abort(new Error('Another piece is wanted first'));
          };
          const signal = AbortSignal.any([ending.signal, turn.signal]);
          const isThere = await this.#render(piece, document, signal).catch(() => false);
          if (ending.signal.aborted) return;
          if (!isThere && turn.signal.aborted) continue; // what was filmed of it is kept
          later.delete(piece);
          tell(await newsOf(piece, isThere));
        }
      },
      hurry: (keys) => {
        awaited.clear();
        for (const key of keys) awaited.add(key);
        giveWay();
      },
      release: () => {
        ending.abort(new Error('The show has ended'));
        letGo();
        movies.trim().catch(reportUnexpectedError);
      },
    };
  }

  /** Answers which pieces are there, or never will be. The others take too long, and the show begins without them. */
  async #filmFirst(
    needed: readonly ScenePiece[],
    document: ExportDocument,
    wait: PieceWait,
  ): Promise<ReadonlyMap<ScenePiece, boolean>> {
    const total = needed.reduce((sum, { movie }) => sum + movie.frames, 0);
    let done = 0;
    const onFrames = (count: number) => {
      done += count;
      wait.progress(Math.min(done, total - 1), total);
    };
    wait.progress(0, total);
    const filmed = new Map<ScenePiece, boolean>();
    const beginning = new AbortController();
    const timer = setTimeout(() => beginning.abort(new Error('The show begins')), LONGEST_WAIT);
    const signal = AbortSignal.any([wait.signal, beginning.signal]);
    try {
      for (const piece of needed) {
        filmed.set(piece, await this.#render(piece, document, signal, { onFrames }));
      }
    } catch (error) {
      if (wait.signal.aborted || !beginning.signal.aborted) throw error;
    } finally {
      clearTimeout(timer);
    }
    wait.progress(total, total);
    return filmed;
  }

  /**
   * Films all that its readers will see, and waits as long as that takes. Nothing for a presentation without 3D layers.
   *
   * @param lines how many the pictures have, if not as many as those of a show
   */
  async publish(
    document: ExportDocument,
    { signal, progress }: PieceWait,
    lines?: number,
  ): Promise<PublishedPieces | undefined> {
    const { movies, resolution } = this.#services;
    const { pieces, manifests } = this.#wanted(document, lines ?? (await resolution()));
    if (pieces.length === 0) return undefined;
    const distinct = [...new Map(pieces.map((piece) => [piece.movie.key, piece])).values()];
    const wanted = await sideBySide(distinct, async (piece) => {
      const sentAs = await movies.keyForOthers(piece.movie.key);
      return { piece, movie: piece.movie, sentAs, isThere: await movies.has(sentAs) };
    });
    const known = wanted.flatMap(({ movie, isThere }) => (isThere ? [movie] : []));
    const framesOf = (films: Iterable<{ readonly frames: number }>) =>
      Array.from(films).reduce((sum, { frames }) => sum + frames, 0);
    const total = framesOf(wanted.map(({ movie }) => movie));
    const files = new Map<string, string>();
    let done = framesOf(known);
    progress(done, total);
    await this.#awaited(async () => {
      for (const { piece, movie, sentAs, isThere } of wanted) {
        const { key, frames } = movie;
        const before = isThere ? done - frames : done;
        const onFrames = (count: number) => {
          done = Math.min(done + count, before + frames);
          progress(done, total);
        };
        if (await this.#render(piece, document, signal, { onFrames, sentAs }))
          files.set(key, await movies.path(sentAs));
        done = before + frames; // also when none could be made
        progress(done, total);
      }
    });
    return { manifests, files };
  }

  #wanted(document: ExportDocument, lines: number): PlannedPieces {
    const planned = piecesOf(document, lines);
    for (const { movie } of planned.pieces) this.#unseen.delete(movie.key);
    return planned;
  }

  /** What nobody waits for rests meanwhile. */
  async #awaited<Result>(work: () => Promise<Result>): Promise<Result> {
    this.#waiting += 1;
    this.#turns.reconsider();
    try {
      return await work();
    } finally {
      this.#waiting -= 1;
      this.#turns.reconsider();
    }
  }

  /** Films what no show has needed yet. It rests while one runs. */
  async filmAhead(document: ExportDocument, { signal, rested, isCurrent, tell }: FilmingAhead): Promise<void> {
    const { movies, resolution } = this.#services;
    const { pieces } = piecesOf(document, await resolution());
    const places = await sideBySide(pieces, async (piece) => ((await movies.has(piece.movie.key)) ? [] : [piece]));
    let missing = byNeed(places.flat(), 0, document.slides.length);
    const replaced = this.#replaced(document, pieces);
    if (replaced.length > 0) await movies.trim(replaced).catch(reportUnexpectedError);
    const slides = () => [...new Set(missing.map(({ place }) => document.slides[place]!.slideId))];
    tell(slides());
    let refusal: unknown;
    for (const piece of missing) {
      if (!missing.includes(piece)) continue; // another slide shows the same
      await rested(signal);
      if (!isCurrent()) return;
      const isThere = await this.#render(piece, document, signal, { rested }).catch((error: unknown) => {
        signal.throwIfAborted();
        refusal ??= error;
        return false;
      });
      if (!isThere) continue;
      this.#unseen.set(piece.movie.key, document.root);
      missing = missing.filter(({ movie }) => movie.key !== piece.movie.key);
      tell(slides());
    }
    if (refusal) throw refusal;
  }

  /** Each change of a slide in space makes new films, and those that it replaces would fill the drive. */
  #replaced({ root }: ExportDocument, pieces: readonly ScenePiece[]): readonly string[] {
    const needed = new Set(pieces.map(({ movie }) => movie.key));
    return [...this.#unseen].flatMap(([key, owner]) => (owner === root && !needed.has(key) ? [key] : []));
  }

  /** Answers whether the piece is there. Fails when the slide itself can't be drawn, and with the signal. */
  async #render(
    piece: ScenePiece,
    document: ExportDocument,
    signal: AbortSignal,
    waiting: { rested?: FilmingAhead['rested']; onFrames?: (count: number) => void; sentAs?: string } = {},
  ): Promise<boolean> {
    const { rested, onFrames, sentAs } = waiting;
    const { movies } = this.#services;
    const key = sentAs ?? piece.movie.key;
    let begun: BegunFilm | undefined;
    try {
      await this.#turns.take(
        async (turn) => {
          if (await movies.has(key)) return; // another window has wanted it, too
          const late = new AbortController();
          const giveUp = () => late.abort(new Error('A 3D piece came too late'));
          let timer = setTimeout(giveUp, PATIENCE);
          const told = async (count: number) => {
            clearTimeout(timer);
            onFrames?.(count);
            await rested?.(turn);
            timer = setTimeout(giveUp, PATIENCE);
          };
          begun = this.#begun.peek(key);
          const keep = (film: BegunFilm) => void this.#begun.set(key, film);
          const paths = [await movies.path(key), await movies.path(smallFilm(key))] as const;
          const order = { piece, document, paths, isSent: sentAs !== undefined, begun, keep, onFrames: told };
          try {
            await renderScenePiece(this.#page, { ...order, signal: AbortSignal.any([turn, late.signal]) });
            this.#begun.delete(key);
          } catch (error) {
            if (!turn.aborted) this.#begun.delete(key); // something in it may be wrong
            throw error;
          } finally {
            clearTimeout(timer);
          }
        },
        () => rested === undefined,
        AbortSignal.any([signal]), // the queue never stops listening to it, and a page lives long
      );
    } catch (error) {
      signal.throwIfAborted();
      if (begun) return this.#render(piece, document, signal, waiting); // from its first picture on
      if (authorMessageOf(error) === undefined) return false;
      const { renderFailed } = text.presentationRuntime.present;
      throw new AuthorError(renderFailed(document.slides[piece.place]!.index), { cause: error });
    }
    signal.throwIfAborted();
    return true;
  }
}

function piecesOf(document: ExportDocument, lines: number): PlannedPieces {
  return planPieces(document.slides, filmSize(document, lines), document.selfPlaying?.loop === 'repeat');
}

/** All of the slide on which a show begins, and how the next one stands when it comes. */
function isNeededFirst({ place, movie }: ScenePiece, start: number, { slides, selfPlaying }: ExportDocument): boolean {
  const next = start + 1 === slides.length && selfPlaying?.loop === 'repeat' ? 0 : start + 1;
  return place === start || (place === next && movie.kind === 'still');
}

/** With its stills a slide can be shown, and the next one has time until it comes. */
function inTurn(pieces: readonly ScenePiece[], start: number): readonly ScenePiece[] {
  const isLater = (piece: ScenePiece) => Number(piece.place !== start);
  return pieces.toSorted((a, b) => isLater(a) - isLater(b) || a.movie.frames - b.movie.frames);
}

/**
 * With its stills a show can go on, and each is made soon. So those of all slides come before the first film.
 *
 * @param place where the show stands: what lies ahead of it comes first
 */
function byNeed(pieces: readonly ScenePiece[], place: number, count: number): readonly ScenePiece[] {
  const rank = (piece: ScenePiece) =>
    ((piece.place - place + count) % count) + (piece.movie.kind === 'still' ? 0 : count);
  return pieces.toSorted((a, b) => rank(a) - rank(b));
}

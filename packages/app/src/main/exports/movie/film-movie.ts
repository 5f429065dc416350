/** Hidden pages that film a movie side by side: each takes the next part that nobody has begun. */
import { availableParallelism } from 'node:os';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { HiddenPage } from '@velmora/shell/desktop-shell';
import {
  type FilmedMovie,
  type FilmedPacket,
  MOVIE_PAGE_FILE,
  MOVIE_PAGE_SERVICE,
  type MoviePage,
} from '../../../shared/contracts/movie-page.ts';
import { MOVIE_KEY_FRAME_DISTANCE } from '../../../shared/movie/movie-clock.ts';
import { type HiddenWork, withHiddenPage } from '../../capture/hidden-page.ts';
import { documentFileRoots, type ExportDocument } from '../../output/export-document.ts';

export interface Filming {
  readonly hidden: HiddenWork;
  readonly document: ExportDocument;
  readonly movie: FilmedMovie;
  readonly frames: number;
  readonly signal: AbortSignal;
  /** Hears how many frames are filmed. */
  readonly onFrames: (done: number) => void;
}

/** How many frames a page films before it tells. */
const RUN = 10;

/** Gives the packets of the whole movie, in order. */
export function filmPackets(
  filming: Filming,
  take: (packets: readonly FilmedPacket[]) => Promise<void>,
): Promise<void> {
  return inParts(filming, MOVIE_KEY_FRAME_DISTANCE, take, async (page, first, end, told) => {
    const packets: FilmedPacket[] = [];
    for (let frame = first; frame < end; frame += RUN) {
      const count = Math.min(RUN, end - frame);
      packets.push(...(await page.film({ first: frame, count, ends: frame + count === end })));
      told(count);
    }
    return packets;
  });
}

/** Gives the pixels of each frame, in order. */
export function filmPixels(filming: Filming, take: (pixels: Uint8Array) => Promise<void>): Promise<void> {
  const last = new WeakMap<MoviePage, Uint8Array>();
  return inParts(filming, 1, take, async (page, frame, _, told) => {
    const pixels = (await page.pixels(frame)) ?? last.get(page)!;
    last.set(page, pixels);
    told(1);
    return pixels;
  });
}

/** More of them only wait for each other. */
const MOST_PAGES = 3;

/** No page goes on to its next part before the last one is taken: so no more than one of each page is held. */
async function inParts<Part>(
  { hidden, document, movie, frames, signal, onFrames }: Filming,
  length: number,
  take: (part: Part) => Promise<void>,
  film: (page: MoviePage, first: number, end: number, told: (count: number) => void) => Promise<Part>,
): Promise<void> {
  const parts = Math.ceil(frames / length);
  const failed = new AbortController();
  const ending = AbortSignal.any([signal, failed.signal]);
  const fileKeys = documentFileRoots(document).map(({ key }) => key);
  const { size, transparent = false } = movie;
  const needs = { size, transparent, fileKeys, name: text.export.names.movie, signal: ending };
  let [next, done] = [0, 0];
  let taken = Promise.resolve();
  let checked: Promise<void> | undefined;
  const told = (count: number) => onFrames((done += count));

  const work = async (hiddenPage: HiddenPage) => {
    const page = moviePageOf(hiddenPage, ending);
    await page.prepare(movie);
    await (checked ??= refuseUnplayable(page, document)); // one page does it for all
    while (next < parts) {
      const first = next * length;
      next += 1;
      const before = taken;
      const filmed = film(page, first, Math.min(first + length, frames), told);
      taken = Promise.all([filmed, before]).then(([part]) => take(part));
      await taken;
    }
  };
  const pages = Math.min(MOST_PAGES, parts, Math.max(1, availableParallelism() >> 1));
  const works = Array.from({ length: pages }, () => withHiddenPage(hidden, MOVIE_PAGE_FILE, needs, work));
  for (const each of works) each.catch((error: unknown) => failed.abort(error));
  await Promise.allSettled(works); // all pages are closed before anybody goes on
  ending.throwIfAborted();
}

async function refuseUnplayable(page: MoviePage, { slides }: ExportDocument): Promise<void> {
  const unplayable = await page.findUnplayable();
  if (!unplayable) return;
  const { gifUndecodable, videoUndecodable } = text.movie;
  throw new AuthorError(
    (unplayable.kind === 'gif' ? gifUndecodable : videoUndecodable)(slides[unplayable.slide]!.index),
  );
}

/** What the page offers, as calls. */
export function moviePageOf(page: HiddenPage, signal: AbortSignal): MoviePage {
  const call = (method: keyof MoviePage, ...words: readonly unknown[]) =>
    page.call(MOVIE_PAGE_SERVICE, method, words, { signal });
  return {
    prepare: (movie) => call('prepare', movie) as Promise<void>,
    findUnplayable: () => call('findUnplayable') as ReturnType<MoviePage['findUnplayable']>,
    film: (run) => call('film', run) as ReturnType<MoviePage['film']>,
    picture: (seconds) => call('picture', seconds) as Promise<Uint8Array>,
    pixels: (frame) => call('pixels', frame) as ReturnType<MoviePage['pixels']>,
  };
}

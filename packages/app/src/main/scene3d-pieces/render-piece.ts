/** Films one piece: its page draws it frame by frame, and the file gets its name only once it is whole. */
import { rename, rm } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { isDeepStrictEqual } from 'node:util';
import { stagedFileName } from '@velmora/storage/files/staged-names';
import { type FilmedPiece, type FilmedTracks, PIECE_FRAME_RATE } from '../../shared/contracts/piece-page.ts';
import { documentFileRoots, type ExportDocument } from '../output/export-document.ts';
import { openMp4Muxer } from '../video-files/mp4-file.ts';
import type { HeldPiecePage } from './piece-page.ts';
import { filmSize, type ScenePiece } from './layer-pieces.ts';

/** How a film begins. Whoever wants the whole one goes on from there. */
export type BegunFilm = FilmedTracks;

export const bytesOfFilm = (film: BegunFilm): number => film.flat().reduce((sum, { data }) => sum + data.length, 0);

export interface PieceOrder {
  readonly piece: ScenePiece;
  /** The one that the piece was planned for: its page reads files of it. */
  readonly document: ExportDocument;
  readonly paths: readonly [film: string, small: string];
  /** Others will watch it, on their computers. */
  readonly isSent: boolean;
  readonly signal: AbortSignal;
  readonly begun?: BegunFilm | undefined;
  readonly keep: (begun: BegunFilm) => void;
  /** Hears how many more frames are filmed, and lets the next ones wait. */
  readonly onFrames: (count: number) => Promise<void>;
}

/** How many lines a small film has, about as many as the presenter's copy of a slide. */
const SMALL_LINES = 480;

/** How many frames a page films before it tells. */
const RUN = 4;

/** So many bytes of a film stay in memory until it is whole: a slide may move for an hour. */
const MOST_KEPT = 64 * 2 ** 20;

/** A player can begin at any second. */
const KEY_FRAMES = PIECE_FRAME_RATE;

export async function renderScenePiece(
  held: HeldPiecePage,
  { piece, document, paths, isSent, signal, begun = [], keep, onFrames }: PieceOrder,
): Promise<void> {
  const { frames } = piece.movie;
  const fileKeys = documentFileRoots(document).map(({ key }) => key);
  const staged = paths.map((path) => join(dirname(path), stagedFileName()));
  const muxers: Awaited<ReturnType<typeof openMp4Muxer>>[] = [];
  const write = async (film: BegunFilm) => {
    for (const [place, packets] of film.entries()) {
      const [file, track] = [Math.floor(place / 2), place % 2];
      muxers[file] ??= await openMp4Muxer({ path: staged[file]!, fps: PIECE_FRAME_RATE, frames, tracks: 2 });
      for (const packet of packets) muxers[file].add({ ...packet, track });
    }
    for (const muxer of muxers) await muxer.room();
  };
  try {
    const common = begun.length > 0 ? Math.min(...begun.map(({ length }) => length)) : 0;
    let film: BegunFilm = begun.map((packets) => packets.slice(0, common));
    const last = film[0]?.at(-1);
    const there = last ? Math.round((last.timestamp * PIECE_FRAME_RATE) / 1e6) + 1 : 0;
    let bytes = bytesOfFilm(film);
    await write(film);
    if (there > 0) await onFrames(there);
    await held.work(fileKeys, signal, async (page) => {
      await page.prepare(filmedPiece(piece, document, isSent));
      for (let first = there; first < frames; first += RUN) {
        const count = Math.min(RUN, frames - first);
        const more = await page.film({ first, count, ends: first + count === frames });
        if (there > 0) requireSameEncoder(film, more);
        if (bytes < MOST_KEPT) {
          film = more.map((packets, track) => [...(film[track] ?? []), ...packets]);
          bytes += bytesOfFilm(more);
          keep(film);
        }
        await write(more);
        await onFrames(count);
      }
    });
    for (const muxer of muxers) await muxer.finish();
    signal.throwIfAborted();
    for (const file of [...muxers.keys()].toReversed()) await rename(staged[file]!, paths[file]!); // the film is there with all
  } finally {
    for (const muxer of muxers) await muxer.cancel();
    for (const path of staged) await rm(path, { force: true });
  }
}

/** Players read a track as its first picture says: what another encoder has written would be noise to them. */
function requireSameEncoder(begun: BegunFilm, more: BegunFilm): void {
  for (const [track, [first]] of begun.entries()) {
    const next = more[track]?.find(({ decoderConfig }) => decoderConfig);
    if (more.length !== begun.length || (next && !isDeepStrictEqual(next.decoderConfig, first?.decoderConfig))) {
      throw new Error('Another encoder had begun this film');
    }
  }
}

function filmedPiece(
  { movie, filmed }: ScenePiece,
  { width, height, page }: ExportDocument,
  isSent: boolean,
): FilmedPiece {
  const { frames, rendition } = movie;
  const isSmaller = Math.min(rendition.width, rendition.height) > SMALL_LINES;
  const loopStart = movie.kind === 'video' ? (movie.loopStart ?? 0) : 0;
  const seconds = Array.from({ length: Math.ceil(frames / KEY_FRAMES) }, (_, second) => second * KEY_FRAMES);
  return {
    style: page.style,
    filmed,
    settings: { width, height },
    size: { width: rendition.width, height: rendition.height },
    keyFrames: [...new Set([...seconds, loopStart])],
    isSent,
    ...(movie.kind === 'video' && isSmaller && { small: filmSize(rendition, SMALL_LINES) }),
  };
}

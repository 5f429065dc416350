/** Films one piece: its page draws it frame by frame, and the file gets its name only once it is whole. */
import { rename, rm } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { isDeepStrictEqual } from 'node:util';
import { stagedFileName } from '@velmora/storage/files/staged-names';
import { type FilmedPiece, PIECE_FRAME_RATE } from '../../shared/contracts/piece-page.ts';
import type { FilmedPacket } from '../../shared/contracts/movie-page.ts';
import { documentFileRoots, type ExportDocument } from '../output/export-document.ts';
import { openMp4Muxer } from '../video-files/mp4-file.ts';
import type { HeldPiecePage } from './piece-page.ts';
import type { ScenePiece } from './layer-pieces.ts';

/** How a film begins, picture and matte. Whoever wants the whole one goes on from there. */
export type BegunFilm = readonly (readonly FilmedPacket[])[];

export const bytesOfFilm = (film: BegunFilm): number => film.flat().reduce((sum, { data }) => sum + data.length, 0);

export interface PieceOrder {
  readonly piece: ScenePiece;
  /** The one that the piece was planned for: its page reads files of it. */
  readonly document: ExportDocument;
  readonly path: string;
  readonly signal: AbortSignal;
  readonly begun?: BegunFilm | undefined;
  readonly keep: (begun: BegunFilm) => void;
  /** Hears how many more frames are filmed, and lets the next ones wait. */
  readonly onFrames: (count: number) => Promise<void>;
}

/** How many frames a page films before it tells. */
const RUN = 4;

/** So many bytes of a film stay in memory until it is whole: a slide may move for an hour. */
const MOST_KEPT = 64 * 2 ** 20;

/** A player can begin at any second. */
const KEY_FRAMES = PIECE_FRAME_RATE;

export async function renderScenePiece(
  held: HeldPiecePage,
  { piece, document, path, signal, begun = [[], []], keep, onFrames }: PieceOrder,
): Promise<void> {
  const { frames } = piece.movie;
  const fileKeys = documentFileRoots(document).map(({ key }) => key);
  const staged = join(dirname(path), stagedFileName());
  const muxer = await openMp4Muxer({ path: staged, fps: PIECE_FRAME_RATE, frames, tracks: 2 });
  const write = async (film: BegunFilm) => {
    for (const [track, packets] of film.entries()) for (const packet of packets) muxer.add({ ...packet, track });
    await muxer.room();
  };
  try {
    const there = Math.min(...begun.map(({ length }) => length));
    let film: BegunFilm = begun.map((packets) => packets.slice(0, there));
    let bytes = bytesOfFilm(film);
    await write(film);
    if (there > 0) await onFrames(there);
    await held.work(fileKeys, signal, async (page) => {
      await page.prepare(filmedPiece(piece, document));
      for (let first = there; first < frames; first += RUN) {
        const count = Math.min(RUN, frames - first);
        const more = await page.film({ first, count, ends: first + count === frames });
        if (there > 0) requireSameEncoder(film, more);
        if (bytes < MOST_KEPT) {
          film = film.map((packets, track) => [...packets, ...more[track]!]);
          bytes += bytesOfFilm(more);
          keep(film);
        }
        await write(more);
        await onFrames(count);
      }
    });
    await muxer.finish();
    signal.throwIfAborted();
    await rename(staged, path);
  } finally {
    await muxer.cancel();
    await rm(staged, { force: true });
  }
}

/** Players read a track as its first picture says: what another encoder has written would be noise to them. */
function requireSameEncoder(begun: BegunFilm, more: BegunFilm): void {
  for (const [track, [first]] of begun.entries()) {
    const next = more[track]!.find(({ decoderConfig }) => decoderConfig);
    if (next && !isDeepStrictEqual(next.decoderConfig, first?.decoderConfig)) {
      throw new Error('Another encoder had begun this film');
    }
  }
}

function filmedPiece({ movie, filmed }: ScenePiece, { width, height, page }: ExportDocument): FilmedPiece {
  const { frames, rendition } = movie;
  const loopStart = movie.kind === 'video' ? (movie.loopStart ?? 0) : 0;
  const seconds = Array.from({ length: Math.ceil(frames / KEY_FRAMES) }, (_, second) => second * KEY_FRAMES);
  return {
    style: page.style,
    filmed,
    settings: { width, height },
    size: { width: rendition.width, height: rendition.height },
    keyFrames: [...new Set([...seconds, loopStart])],
  };
}

/**
 * The pictures that stand for movies until they play. A still is made once for each version of a file and each moment,
 * and kept for later runs. Whoever draws asks for it and goes on without it; they are called when it is there.
 */
import { domainHash } from '@velmora/core/base/digests';
import { pngStoredSize } from '@velmora/core/media/pictures/headers/png';
import type { PictureSize } from '@velmora/core/media/pictures/types';
import type { MediaTools } from '../../media-tools/run-tool.ts';
import type { RunCache } from '../../run-folders.ts';
import { type Made, MadePictures, type MakingOptions, type PictureOrder } from '../made-pictures.ts';
import { type DecodedFrame, probeAndDecodeFrame } from './decode-frame.ts';
import { framePng } from './frame-png.ts';

export interface Movie {
  readonly absolutePath: string;
  /** Another one after every change of the file. */
  readonly fingerprint: string;
}

export interface VideoStill {
  /** Names it in addresses. */
  readonly hash: string;
  readonly size: PictureSize;
  /** Pages can't decode the movie itself. */
  readonly unplayable?: true;
}

export interface VideoStillsOptions extends MakingOptions {
  /** Without them there are no stills. */
  readonly tools: MediaTools | undefined;
  readonly cache: Pick<RunCache, 'read' | 'write'>;
}

/** What pages play, by the programs' names. */
const PLAYED = new Set(['h264', 'vp8', 'vp9', 'av1', ...(process.platform === 'linux' ? [] : ['hevc'])]);
/** A still keeps by its ending whether its movie plays. */
const ENDINGS = { played: 'png', unplayable: 'unplayable.png' } as const;

export class VideoStills {
  readonly #tools: MediaTools | undefined;
  readonly #cache: VideoStillsOptions['cache'];
  readonly #stills: MadePictures<VideoStill>;

  constructor({ tools, cache, ...making }: VideoStillsOptions) {
    this.#tools = tools;
    this.#cache = cache;
    this.#stills = new MadePictures(making);
  }

  /**
   * What is known by now: nothing while the still is being made, null for a movie without a picture.
   *
   * @param arrived is called once when there is more to know
   */
  peek(movie: Movie, time: number, arrived: () => void): Made<VideoStill> {
    return this.#tools && this.#stills.peek(this.#order(this.#tools, movie, time), arrived);
  }

  /** For outputs, which wait. */
  async get(movie: Movie, time: number): Promise<VideoStill | null> {
    return this.#tools ? this.#stills.get(this.#order(this.#tools, movie, time)) : null;
  }

  /** The PNG. */
  async read(hash: string): Promise<Uint8Array | undefined> {
    const kept = (await this.#cache.read(hash, ENDINGS.played)) ?? (await this.#cache.read(hash, ENDINGS.unplayable));
    return kept?.bytes;
  }

  #order(tools: MediaTools, { absolutePath, fingerprint }: Movie, time: number): PictureOrder<VideoStill> {
    const hash = domainHash('velmora-video-still', [fingerprint, String(time)]);
    return {
      name: hash,
      source: absolutePath,
      kept: () => this.#kept(hash),
      make: async (signal) => {
        const { frame } = await probeAndDecodeFrame(tools, absolutePath, time, signal);
        return frame && this.#keep(hash, frame);
      },
    };
  }

  async #kept(hash: string): Promise<VideoStill | undefined> {
    for (const ending of [ENDINGS.played, ENDINGS.unplayable]) {
      const kept = await this.#cache.read(hash, ending);
      const size = kept && pngStoredSize(kept.bytes);
      if (size) return { hash, size, ...(ending === ENDINGS.unplayable && { unplayable: true }) };
    }
    return undefined;
  }

  async #keep(hash: string, frame: DecodedFrame): Promise<VideoStill | null> {
    const isPlayed = PLAYED.has(frame.plan.codec);
    const png = await framePng(frame);
    const isKept = await this.#cache.write(hash, isPlayed ? ENDINGS.played : ENDINGS.unplayable, png);
    const size = pngStoredSize(png);
    return isKept && size ? { hash, size, ...(!isPlayed && { unplayable: true }) } : null;
  }
}

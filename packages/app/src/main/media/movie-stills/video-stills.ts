/**
 * The pictures that stand for movies until they play. A still is made once for each version of a file and each moment,
 * and kept for later runs. Whoever draws asks for it and goes on without it; they are called when it is there.
 */
import { BoundedCache } from '@velmora/core/base/caches/bounded-cache';
import { domainHash } from '@velmora/core/base/digests';
import { pngStoredSize } from '@velmora/core/media/pictures/headers/png';
import type { PictureSize } from '@velmora/core/media/pictures/types';
import { pathExists } from '@velmora/storage/files/file-identity';
import type { MediaTools } from '../../media-tools/run-tool.ts';
import type { RunCache } from '../../run-folders.ts';
import { probeAndDecodeFrame } from './decode-frame.ts';
import { framePng } from './frame-png.ts';
import type { StillWorkQueue } from './work-queue.ts';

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

export interface VideoStillsOptions {
  /** Without them there are no stills. */
  readonly tools: MediaTools | undefined;
  readonly cache: Pick<RunCache, 'read' | 'write'>;
  readonly queue: Pick<StillWorkQueue, 'take' | 'reconsider'>;
  readonly report: (error: unknown) => void;
}

interface Making {
  /** Nothing when the movie is no longer where it was: whoever finds it again asks anew. */
  readonly still: Promise<VideoStill | null | undefined>;
  /** An output waits for it. */
  isForOutput: boolean;
}

const KNOWN = 10_000;
/** What pages play, by the programs' names. */
const PLAYED = new Set(['h264', 'vp8', 'vp9', 'av1', ...(process.platform === 'linux' ? [] : ['hevc'])]);
/** A still keeps by its ending whether its movie plays. */
const ENDINGS = { played: 'png', unplayable: 'unplayable.png' } as const;

export class VideoStills {
  readonly #options: VideoStillsOptions;
  readonly #known = new BoundedCache<string, { readonly still: VideoStill | null }>(KNOWN);
  readonly #making = new Map<string, Making>();

  constructor(options: VideoStillsOptions) {
    this.#options = options;
  }

  /**
   * What is known by now: nothing while the still is being made, null for a movie without a picture.
   *
   * @param arrived is called once when there is more to know
   */
  peek(movie: Movie, time: number, arrived: () => void): VideoStill | null | undefined {
    const known = this.#known.peek(stillHash(movie, time));
    if (known || !this.#options.tools) return known?.still;
    void this.#make(movie, time).still.then((still) => still !== undefined && arrived());
    return undefined;
  }

  /** For outputs, which wait. */
  async get(movie: Movie, time: number): Promise<VideoStill | null> {
    const known = this.#known.peek(stillHash(movie, time));
    if (known || !this.#options.tools) return known?.still ?? null;
    const making = this.#make(movie, time);
    making.isForOutput = true;
    this.#options.queue.reconsider();
    return (await making.still) ?? null;
  }

  /** The PNG. */
  async read(hash: string): Promise<Uint8Array | undefined> {
    const { cache } = this.#options;
    return ((await cache.read(hash, ENDINGS.played)) ?? (await cache.read(hash, ENDINGS.unplayable)))?.bytes;
  }

  #make(movie: Movie, time: number): Making {
    const hash = stillHash(movie, time);
    const known = this.#making.get(hash);
    if (known) return known;
    const still = this.#kept(hash)
      .then((kept) => kept ?? this.#options.queue.take((signal) => this.#draw(hash, movie, time, signal), isForOutput))
      .then((made = null) => made)
      .catch(async (error: unknown) => {
        if (!(await pathExists(movie.absolutePath))) return undefined;
        this.#options.report(error);
        return null;
      })
      .then((made) => {
        if (made !== undefined) this.#known.set(hash, { still: made });
        this.#making.delete(hash);
        return made;
      });
    const making: Making = { still, isForOutput: false };
    const isForOutput = () => making.isForOutput;
    this.#making.set(hash, making);
    return making;
  }

  async #kept(hash: string): Promise<VideoStill | undefined> {
    for (const ending of [ENDINGS.played, ENDINGS.unplayable]) {
      const kept = await this.#options.cache.read(hash, ending);
      const size = kept && pngStoredSize(kept.bytes);
      if (size) return { hash, size, ...(ending === ENDINGS.unplayable && { unplayable: true }) };
    }
    return undefined;
  }

  async #draw(hash: string, movie: Movie, time: number, signal: AbortSignal): Promise<VideoStill | null> {
    const { frame } = await probeAndDecodeFrame(this.#options.tools!, movie.absolutePath, time, signal);
    if (!frame) return null;
    const isPlayed = PLAYED.has(frame.plan.codec);
    const png = await framePng(frame);
    const isKept = await this.#options.cache.write(hash, isPlayed ? ENDINGS.played : ENDINGS.unplayable, png);
    const size = pngStoredSize(png);
    return isKept && size ? { hash, size, ...(!isPlayed && { unplayable: true }) } : null;
  }
}

const stillHash = ({ fingerprint }: Movie, time: number): string =>
  domainHash('velmora-video-still', [fingerprint, String(time)]);

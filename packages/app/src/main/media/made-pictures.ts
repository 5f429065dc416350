/**
 * Pictures that are made of files once somebody wants to draw them: each once, in its turn, and then remembered. Whoever
 * paints a window asks for one and goes on without it; outputs wait.
 */
import { BoundedCache } from '@velmora/core/base/caches/bounded-cache';
import { pathExists } from '@velmora/storage/files/file-identity';
import type { StillWorkQueue } from './movie-stills/work-queue.ts';

export interface MakingOptions {
  readonly queue: Pick<StillWorkQueue, 'take' | 'reconsider'>;
  readonly report: (error: unknown) => void;
}

/** Null when there can't be one, nothing when its file is no longer where it was: whoever finds that again asks anew. */
export type Made<Picture> = Picture | null | undefined;

export interface PictureOrder<Picture> {
  /** Another one for each picture. */
  readonly name: string;
  /** The path of the file that it is made of. */
  readonly source: string;
  /** What earlier runs have left of it. */
  readonly kept: () => Promise<Picture | undefined>;
  readonly make: (signal: AbortSignal) => Promise<Picture | null>;
  /** Hears of it before all who asked. */
  readonly settled?: (made: Made<Picture>) => void;
}

interface Making<Picture> {
  readonly made: Promise<Made<Picture>>;
  /** An output waits for it. */
  isForOutput: boolean;
}

const KNOWN = 10_000;

export class MadePictures<Picture> {
  readonly #options: MakingOptions;
  readonly #known = new BoundedCache<string, { readonly picture: Picture | null }>(KNOWN);
  readonly #making = new Map<string, Making<Picture>>();

  constructor(options: MakingOptions) {
    this.#options = options;
  }

  /**
   * What is known by now: nothing while the picture is being made.
   *
   * @param arrived is called once when there is more to know
   */
  peek(order: PictureOrder<Picture>, arrived: () => void): Made<Picture> {
    const known = this.#known.peek(order.name);
    if (known) return known.picture;
    void this.#begin(order).made.then((made) => made !== undefined && arrived());
    return undefined;
  }

  /** For outputs, which wait. */
  async get(order: PictureOrder<Picture>): Promise<Picture | null> {
    const known = this.#known.peek(order.name);
    if (known) return known.picture;
    const making = this.#begin(order);
    making.isForOutput = true;
    this.#options.queue.reconsider();
    return (await making.made) ?? null;
  }

  #begin(order: PictureOrder<Picture>): Making<Picture> {
    const begun = this.#making.get(order.name);
    if (begun) return begun;
    const making: Making<Picture> = { made: this.#remember(order, () => making.isForOutput), isForOutput: false };
    this.#making.set(order.name, making);
    return making;
  }

  async #remember(order: PictureOrder<Picture>, isForOutput: () => boolean): Promise<Made<Picture>> {
    const picture = await this.#make(order, isForOutput);
    if (picture !== undefined) this.#known.set(order.name, { picture });
    order.settled?.(picture);
    this.#making.delete(order.name);
    return picture;
  }

  async #make({ source, kept, make }: PictureOrder<Picture>, isForOutput: () => boolean): Promise<Made<Picture>> {
    try {
      return (await kept()) ?? (await this.#options.queue.take(make, isForOutput)) ?? null;
    } catch (error) {
      if (!(await pathExists(source))) return undefined;
      this.#options.report(error);
      return null;
    }
  }
}

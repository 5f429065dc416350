/** The pictures that videos of the web show before they play. Presentations keep only addresses, so they are kept here. */
import { domainHash } from '@velmora/core/base/digests';
import { encodedImageSize } from '@velmora/core/media/pictures/encoded-pictures';
import type { PictureSize } from '@velmora/core/media/pictures/types';
import type { RunCache } from '../run-folders.ts';
import { nameByContent } from './file-kinds.ts';

export interface WebVideoPoster {
  /** Names it in addresses. */
  readonly hash: string;
  readonly size: PictureSize;
}

const ENDING = 'poster';

export class WebVideoPosters {
  readonly #cache: Pick<RunCache, 'read' | 'write'>;
  /**
   * By address. Null means that the cache was asked and had no usable picture; a missing entry
   * means that nobody has asked yet.
   */
  readonly #known = new Map<string, WebVideoPoster | null>();
  /**
   * Reads under way, so that callers who ask for the same address at once share one.
   */
  readonly #reading = new Map<string, Promise<WebVideoPoster | null>>();

  constructor(cache: Pick<RunCache, 'read' | 'write'>) {
    this.#cache = cache;
  }

  async keep(url: string, picture: Uint8Array): Promise<void> {
    const hash = posterHash(url);
    const size = pictureSize(picture);
    // Remembered only if its size can be read and the cache took it; otherwise an earlier entry
    // stays as it was.
    if (size && (await this.#cache.write(hash, ENDING, picture))) this.#known.set(url, { hash, size });
  }

  /** @param arrived is called when there is one after all */
  peek(url: string, arrived: () => void): WebVideoPoster | undefined {
    const known = this.#known.get(url);
    // Only an address not asked for yet starts a read. After a null the callback isn't called, and
    // later peeks don't read again.
    if (known === undefined) void this.get(url).then((poster) => poster && arrived());
    return known ?? undefined;
  }

  async get(url: string): Promise<WebVideoPoster | null> {
    const known = this.#known.get(url);
    if (known !== undefined) return known;
    let reading = this.#reading.get(url);
    // The entry goes when the read ends, whether it worked or failed, so a failed read can be
    // tried again.
    if (!reading) this.#reading.set(url, (reading = this.#read(url).finally(() => this.#reading.delete(url))));
    return reading;
  }

  async read(hash: string): Promise<Uint8Array | undefined> {
    return (await this.#cache.read(hash, ENDING))?.bytes;
  }

  async #read(url: string): Promise<WebVideoPoster | null> {
    const hash = posterHash(url);
    const kept = await this.read(hash);
    const size = kept && pictureSize(kept);
    const poster = size ? { hash, size } : null;
    // A picture may have been kept while the cache was being read. That newer entry must win, or a
    // null from the read would hide it.
    if (!this.#known.get(url)) this.#known.set(url, poster);
    return this.#known.get(url)!;
  }
}

const posterHash = (url: string): string => domainHash('velmora-web-video-poster', [url]);

function pictureSize(picture: Uint8Array): PictureSize | undefined {
  try {
    // The first 16 bytes decide the type, whatever the site called the picture.
    return encodedImageSize(picture, nameByContent('poster', picture.subarray(0, 16)).type.mime);
  } catch {
    // Bytes that can't be measured count as no poster, for new pictures and for kept ones alike.
    return undefined; // no picture
  }
}

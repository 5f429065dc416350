/**
 * Smaller copies of pictures that have far more pixels than a screen shows. A page decodes a picture whole, however
 * small it stands on the slide: a few of them would hold up the author's window for minutes. Copies are made one after
 * the other, out of everybody's way, and kept for later runs. Whoever draws asks for one and goes on without it.
 */
import { BoundedCache } from '@velmora/core/base/caches/bounded-cache';
import { domainHash } from '@velmora/core/base/digests';
import { displayedSize } from '@velmora/core/media/pictures/encoded-pictures';
import type { PictureSize } from '@velmora/core/media/pictures/types';
import { hasManyPixels } from '@velmora/core/render/picture-copies';
import type { HiddenPages } from '@velmora/shell/desktop-shell';
import { imageFileSize } from '@velmora/storage/resources/picture-files';
import type { RunCache } from '../run-folders.ts';
import { type Made, MadePictures, type MakingOptions, type PictureOrder } from './made-pictures.ts';
import { DRAWN_FORMATS, scaleForSlides, smallerPicture } from './redraw-picture.ts';

export interface LargePicture {
  readonly absolutePath: string;
  /** Another one after every change of the file. */
  readonly fingerprint: string;
  readonly mime: string;
  readonly size: PictureSize;
}

export interface ShownPicturesOptions extends MakingOptions {
  readonly hiddenPages: HiddenPages;
  readonly cache: Pick<RunCache, 'read' | 'write'>;
}

/** Pixels across a large screen. */
export const SCREEN = 4096;
/** Enough for a small picture on an enlarged canvas. */
const SHORTEST = 2048;
/** A copy with more of the pixels than this isn't worth its making. */
const MOST_KEPT = 0.5;
const KNOWN = 10_000;
const ENDING = 'picture';

export class ShownPictures {
  readonly #hiddenPages: HiddenPages;
  readonly #cache: ShownPicturesOptions['cache'];
  /** The copies, by their names. */
  readonly #copies: MadePictures<string>;
  /** The copy of each picture that was made last: it stands in while one of another size is being made. */
  readonly #last = new BoundedCache<string, string>(KNOWN);
  /** Who lists the picture, by its fingerprint. */
  readonly #listed = new BoundedCache<string, () => void>(KNOWN);

  constructor({ hiddenPages, cache, ...making }: ShownPicturesOptions) {
    this.#hiddenPages = hiddenPages;
    this.#cache = cache;
    this.#copies = new MadePictures(making);
  }

  /**
   * The name of the copy that there is by now: null for a picture that is shown as it is, which most are until the first
   * is made. Nothing for one that would hold up the window.
   *
   * @param part how long the picture's longer side is drawn, with 1 for the slide's
   * @param arrived is called once when there is more to know
   */
  peek(picture: LargePicture, part: number, arrived: () => void): Made<string> {
    const size = copySize(picture, part);
    if (!size) return null;
    const copy = this.#copies.peek(this.#order(picture, size), arrived);
    if (copy !== undefined) return copy;
    return this.#last.peek(picture.fingerprint) ?? (hasManyPixels(picture.size) ? undefined : null);
  }

  /**
   * For outputs, which wait.
   *
   * @param across how many pixels wide the slide is painted
   */
  async get(picture: LargePicture, part: number, across = SCREEN): Promise<string | null> {
    const size = copySize(picture, part, across);
    return size ? this.#copies.get(this.#order(picture, size)) : null;
  }

  /** For lists, which show all pictures of a folder in small: any copy that there is. */
  listed(fingerprint: string, arrived: () => void): string | undefined {
    const copy = this.#last.peek(fingerprint);
    if (copy === undefined) this.#listed.set(fingerprint, arrived);
    return copy;
  }

  /** Whether a list has to wait for a copy. Only now, when it loads the picture, its size is looked at. */
  async isAwaited(picture: Omit<LargePicture, 'size'>): Promise<boolean> {
    if (!DRAWN_FORMATS.has(picture.mime)) return false;
    const facts = await imageFileSize(picture.absolutePath);
    return hasManyPixels(facts) && this.peek({ ...picture, size: displayedSize(facts) }, 0, () => {}) !== null;
  }

  async read(name: string): Promise<Uint8Array | undefined> {
    return (await this.#cache.read(name, ENDING))?.bytes;
  }

  #order({ absolutePath, fingerprint, mime }: LargePicture, size: PictureSize): PictureOrder<string> {
    const name = domainHash('velmora-shown-picture', [fingerprint, `${size.width}x${size.height}`]);
    return {
      name,
      source: absolutePath,
      kept: async () => ((await this.read(name)) ? name : undefined),
      make: async () => {
        const bytes = await smallerPicture(this.#hiddenPages, absolutePath, mime, size);
        return bytes && (await this.#cache.write(name, ENDING, bytes)) ? name : null;
      },
      settled: (copy) => {
        if (typeof copy === 'string') this.#last.set(fingerprint, copy);
        this.#listed.peek(fingerprint)?.();
      },
    };
  }
}

/** Sides double from one copy to the next, so that a picture isn't drawn anew whenever somebody pulls at it. */
function copySize({ size, mime }: LargePicture, part: number, across = SCREEN): PictureSize | undefined {
  if (!DRAWN_FORMATS.has(mime)) return undefined;
  const side = Math.max(SHORTEST, 2 ** Math.ceil(Math.log2(across * part)));
  const scale = Math.min(scaleForSlides(size), side / Math.max(size.width, size.height));
  if (scale ** 2 > MOST_KEPT) return undefined;
  const scaled = (length: number) => Math.max(1, Math.round(length * scale));
  return { width: scaled(size.width), height: scaled(size.height) };
}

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
import { pathExists } from '@velmora/storage/files/file-identity';
import { imageFileSize } from '@velmora/storage/resources/picture-files';
import type { RunCache } from '../run-folders.ts';
import type { StillWorkQueue } from './movie-stills/work-queue.ts';
import { DRAWN_FORMATS, scaleForSlides, smallerPicture } from './redraw-picture.ts';

export interface LargePicture {
  readonly absolutePath: string;
  /** Another one after every change of the file. */
  readonly fingerprint: string;
  readonly mime: string;
  readonly size: PictureSize;
}

export interface ShownPicturesOptions {
  readonly hiddenPages: HiddenPages;
  readonly cache: Pick<RunCache, 'read' | 'write'>;
  readonly queue: Pick<StillWorkQueue, 'take' | 'reconsider'>;
  readonly report: (error: unknown) => void;
}

interface Making {
  /** The copy's name. Null when the picture is shown as it is, nothing when it is no longer where it was. */
  readonly copy: Promise<string | null | undefined>;
  /** An output waits for it. */
  isForOutput: boolean;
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
  readonly #options: ShownPicturesOptions;
  readonly #known = new BoundedCache<string, { readonly copy: string | null }>(KNOWN);
  /** The copy of each picture that was made last: it stands in while one of another size is being made. */
  readonly #last = new BoundedCache<string, string>(KNOWN);
  /** Who lists the picture, by its fingerprint. */
  readonly #listed = new BoundedCache<string, () => void>(KNOWN);
  readonly #making = new Map<string, Making>();

  constructor(options: ShownPicturesOptions) {
    this.#options = options;
  }

  /**
   * The name of the copy that there is by now: nothing while the first is being made, null for a picture that is shown
   * as it is.
   *
   * @param part how long the picture's longer side is drawn, with 1 for the slide's
   * @param arrived is called once when there is more to know
   */
  peek(picture: LargePicture, part: number, arrived: () => void): string | null | undefined {
    const size = copySize(picture, part);
    if (!size) return null;
    const known = this.#known.peek(copyName(picture, size));
    if (known) return known.copy;
    void this.#make(picture, size).copy.then((copy) => copy !== undefined && arrived());
    return this.#last.peek(picture.fingerprint);
  }

  /**
   * For outputs, which wait.
   *
   * @param across how many pixels wide the slide is painted
   */
  async get(picture: LargePicture, part: number, across = SCREEN): Promise<string | null> {
    const size = copySize(picture, part, across);
    if (!size) return null;
    const known = this.#known.peek(copyName(picture, size));
    if (known) return known.copy;
    const making = this.#make(picture, size);
    making.isForOutput = true;
    this.#options.queue.reconsider();
    return (await making.copy) ?? null;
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
    return (await this.#options.cache.read(name, ENDING))?.bytes;
  }

  #make(picture: LargePicture, size: PictureSize): Making {
    const name = copyName(picture, size);
    const begun = this.#making.get(name);
    if (begun) return begun;
    const copy = this.read(name)
      .then((kept) => (kept ? name : this.#options.queue.take(() => this.#draw(name, picture, size), isForOutput)))
      .then((made = null) => made)
      .catch(async (error: unknown) => {
        if (!(await pathExists(picture.absolutePath))) return undefined;
        this.#options.report(error);
        return null;
      })
      .then((made) => {
        if (made !== undefined) this.#known.set(name, { copy: made });
        if (typeof made === 'string') this.#last.set(picture.fingerprint, made);
        this.#listed.peek(picture.fingerprint)?.();
        this.#making.delete(name);
        return made;
      });
    const making: Making = { copy, isForOutput: false };
    const isForOutput = () => making.isForOutput;
    this.#making.set(name, making);
    return making;
  }

  async #draw(name: string, { absolutePath, mime }: LargePicture, size: PictureSize): Promise<string | null> {
    const { hiddenPages, cache } = this.#options;
    const bytes = await smallerPicture(hiddenPages, absolutePath, mime, size);
    return bytes && (await cache.write(name, ENDING, bytes)) ? name : null;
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

const copyName = ({ fingerprint }: LargePicture, { width, height }: PictureSize): string =>
  domainHash('velmora-shown-picture', [fingerprint, `${width}x${height}`]);

/**
 * Pictures of 3D layers as they looked at rest. When a slide comes whose models aren't there yet, the last one of them
 * stands in.
 */
import { sha256HexOfText } from '@velmora/core/base/digests';
import type { Rect } from '@velmora/core/base/paths/contours';
import type { PageFrame } from '../frame/page-frame.ts';

/** Where pictures stay when the page is gone. */
export interface StillStore {
  readonly spaceStill: (key: string) => Promise<Uint8Array | null>;
  readonly keepSpaceStill: (key: string, picture: Uint8Array) => Promise<void>;
}

const TYPE = 'image/webp';
const QUALITY = 0.9;

export class Stills {
  readonly #store: StillStore;
  readonly #kept = new Set<string>();

  constructor(store: StillStore) {
    this.#store = store;
  }

  /** Nothing when the layer never stood there like this. */
  async find(frame: PageFrame): Promise<ImageBitmap | undefined> {
    const key = keyOf(frame);
    try {
      const picture = await this.#store.spaceStill(key);
      if (!picture) return undefined;
      this.#kept.add(key);
      return await createImageBitmap(new Blob([picture as Uint8Array<ArrayBuffer>], { type: TYPE }));
    } catch {
      return undefined; // the layer itself is on its way
    }
  }

  /**
   * Must be called in the task in which the layer was drawn.
   *
   * @param region what the canvas shows, in slide pixels
   */
  async keep(frame: PageFrame, canvas: HTMLCanvasElement, region: Rect): Promise<void> {
    const { width, height } = frame;
    const holdsSlide =
      region.x <= 0 && region.y <= 0 && region.x + region.width >= width && region.y + region.height >= height;
    const key = keyOf(frame);
    if (!holdsSlide || this.#kept.has(key)) return;
    this.#kept.add(key);
    const scale = canvas.width / region.width;
    const picture = new OffscreenCanvas(Math.round(width * scale), Math.round(height * scale));
    const from = { x: -region.x * scale, y: -region.y * scale };
    picture
      .getContext('2d')!
      .drawImage(canvas, from.x, from.y, width * scale, height * scale, 0, 0, picture.width, picture.height);
    const file = await picture.convertToBlob({ type: TYPE, quality: QUALITY });
    await this.#store.keepSpaceStill(key, new Uint8Array(await file.arrayBuffer()));
  }
}

/** Each page has other addresses for the same files. Their names and versions are alike. */
function keyOf(frame: PageFrame): string {
  return sha256HexOfText(JSON.stringify(frame).replaceAll(/vq-[a-z]+\/[^"?]*\//g, ''));
}

/** An animated picture. Its slide shows a still, which it becomes again when it is covered or over. */
import type { MediaPlayer, SlideMedium } from './slide-medium.ts';

export class GifPlayer implements MediaPlayer {
  readonly objectId: string;
  readonly #animation: string;
  readonly #still: string;
  #images: readonly HTMLImageElement[];
  #shown: string;

  /** Nothing when the slide has no such picture. */
  static of(medium: SlideMedium, root: ParentNode): GifPlayer | undefined {
    const images = imagesOf(root, medium.objectId);
    return images.length > 0 ? new GifPlayer(medium, images) : undefined;
  }

  private constructor({ objectId, src }: SlideMedium, images: readonly HTMLImageElement[]) {
    this.objectId = objectId;
    this.#images = images;
    this.#still = images[0]!.getAttribute('src') ?? '';
    this.#animation = this.#shown = src;
    this.#show(src);
  }

  pause(isCovered: boolean): void {
    this.#show(isCovered ? this.#still : this.#animation);
  }

  retry(): boolean {
    return false;
  }

  /** The slide was written anew. */
  rebind(root: ParentNode): boolean {
    const images = imagesOf(root, this.objectId);
    if (images.length === 0) return false;
    this.#images = images;
    this.#show(this.#shown);
    return true;
  }

  close(): void {
    this.#show(this.#still);
  }

  #show(source: string): void {
    this.#shown = source;
    for (const image of this.#images) if (image.getAttribute('src') !== source) image.src = source;
  }
}

const imagesOf = (root: ParentNode, objectId: string): readonly HTMLImageElement[] => [
  ...root.querySelectorAll<HTMLImageElement>(`[data-vq-object="${CSS.escape(objectId)}"] img`),
];

/**
 * What glass sees of the flat objects of the slide that somebody edits. They change with every stroke, and a picture of
 * them takes a while: so a new one is made once they rest.
 */
import type { SlideSize } from '@velmora/core/themes/records';
import { flatPicture } from './flat-picture.ts';

/** In milliseconds. */
const REST = 150;

export class GlassGround {
  readonly #changed: () => void;
  #slide: HTMLElement | undefined;
  #picture: ImageBitmap | undefined;
  #rest: ReturnType<typeof setTimeout> | undefined;
  /** One picture after the other: an earlier one would land behind a later one, and stay. */
  #taking = Promise.resolve();

  /** @param changed called when there is another picture */
  constructor(changed: () => void) {
    this.#changed = changed;
  }

  of(slide: HTMLElement | undefined): ImageBitmap | undefined {
    return slide === this.#slide ? this.#picture : undefined;
  }

  look(slide: HTMLElement, size: SlideSize): void {
    if (slide !== this.#slide) this.forget();
    this.#slide = slide;
    clearTimeout(this.#rest);
    this.#rest = setTimeout(() => {
      this.#taking = this.#taking.then(() => this.#take(slide, size)).catch(reportError);
    }, REST);
  }

  forget(): void {
    clearTimeout(this.#rest);
    this.#slide = this.#picture = undefined;
  }

  async #take(slide: HTMLElement, size: SlideSize): Promise<void> {
    if (slide !== this.#slide) return;
    const picture = await flatPicture(slide, size, 1);
    if (slide !== this.#slide || picture === this.#picture) return;
    this.#picture = picture;
    this.#changed();
  }
}

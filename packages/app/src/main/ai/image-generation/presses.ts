/**
 * Numbers the presses on the restyles of each picture. Answers take their time, and only what the author pressed last
 * may have a consequence.
 */
import type { PictureTarget } from '@velmora/core/edits/operations';

interface Presses {
  readonly last: number;
  /** The last one that asked for the original. */
  readonly none: number;
}

/** Names the place of a picture. Windows come and go, the presentation stays. */
export const placeOf = (presentationId: string, target: PictureTarget): string =>
  JSON.stringify([presentationId, target.slide, target.type === 'image-object' ? target.object : null]);

export class RestylePresses {
  readonly #places = new Map<string, Presses>();

  press(place: string, asksForOriginal: boolean): number {
    const before = this.#places.get(place) ?? { last: 0, none: 0 };
    const last = before.last + 1;
    this.#places.set(place, { last, none: asksForOriginal ? last : before.none });
    return last;
  }

  isOvertaken(place: string, press: number): boolean {
    return (this.#places.get(place)?.last ?? 0) > press;
  }

  /** Whether the author wanted the original back since. Another restyle can't begin while one is made. */
  isTakenBack(place: string, press: number): boolean {
    return (this.#places.get(place)?.none ?? 0) > press;
  }
}

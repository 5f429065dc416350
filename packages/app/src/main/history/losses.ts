/** What others deleted a moment ago. Whoever was writing there can have it back, also in a room, where it is no step of his. */
import type { PresentationRecord } from '@velmora/core/presentation/file/records';
import type { TextPlace } from '../../shared/contracts/runtime-edits.ts';
import { placeKey } from './touched-places.ts';

export interface Loss {
  /** Slides by their id, objects by those of their slide and their own. */
  readonly ids: ReadonlySet<string>;
  readonly before: PresentationRecord;
  readonly after: PresentationRecord;
}

/** The window tells at once that the words in it are gone. */
const MOST = 20;

export class Losses {
  #all: readonly Loss[] = [];

  note(loss: Loss): void {
    if (loss.ids.size > 0) this.#all = [...this.#all, loss].slice(-MOST);
  }

  of(place: TextPlace): Loss | undefined {
    return this.#all.findLast(({ ids }) => holds(ids, place));
  }
}

/** Whether the words went with one of these slides and objects. */
export function holds(ids: ReadonlySet<string>, place: TextPlace): boolean {
  return ids.has(place.slideId) || ids.has(placeKey(place));
}

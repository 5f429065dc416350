/**
 * When each slide last changed, told apart from what was only typed there. Somebody may be typing all the time: most edits
 * of others are for objects, whatever their words say meanwhile.
 */
import { batchMembers, type OperationRecord } from '@velmora/core/edits/operations';
import { changedSlideIds } from '../../../shared/document/changed-slides.ts';
import { SharedText, type Transaction } from '../../../shared/document/crdt.ts';
import type { DocumentHost } from '../../documents/document-host.ts';
import { placeKey } from '../../history/touched-places.ts';
import { textPlaceOf } from './text-place.ts';

export class SlideChanges {
  readonly #host: Pick<DocumentHost, 'core' | 'handles'>;
  /** The ordinal at which the document took the place of another one. */
  #since: number;
  /** At which ordinal something else than words changed, by slide. */
  readonly #slides = new Map<string, number>();
  /** At which ordinal the words of an object changed. */
  readonly #words = new Map<string, number>();

  constructor(host: Pick<DocumentHost, 'core' | 'handles'>) {
    this.#host = host;
    this.#since = host.core.ordinal;
  }

  note({ changed }: Transaction): void {
    const { core, handles } = this.#host;
    const others = new Map([...changed].filter(([type]) => !(type instanceof SharedText)));
    for (const type of changed.keys()) {
      const place = others.has(type) ? undefined : textPlaceOf(type);
      if (place) this.#words.set(placeKey(place), core.ordinal);
    }
    for (const slideId of changedSlideIds(others, handles, true)) this.#slides.set(slideId, core.ordinal);
  }

  /** Another document has taken the place of this one. */
  startAnew(): void {
    this.#since = this.#host.core.ordinal;
    this.#slides.clear();
    this.#words.clear();
  }

  /** Whether a slide is another one since then for an edit that was made for it. */
  concern(operation: OperationRecord, slides: readonly string[], since: number): boolean {
    const isNewer = (ordinal = this.#since): boolean => ordinal > since;
    return (
      slides.some((id) => isNewer(this.#slides.get(id))) ||
      wordsBehind(operation).some((place) => isNewer(this.#words.get(place)))
    );
  }
}

/** The words that an operation was made from: it writes them anew, or makes other objects of them. */
function wordsBehind(operation: OperationRecord): readonly string[] {
  const members = batchMembers(operation);
  const isRemade = members.some(({ type }) => type === 'pasteObjects');
  return members.flatMap((member) => {
    if (member.type === 'setText') return [placeKey(member)];
    if (member.type !== 'deleteObjects' || !isRemade) return [];
    return member.objectIds.map((objectId) => placeKey({ slideId: member.slideId, objectId }));
  });
}

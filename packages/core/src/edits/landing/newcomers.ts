/**
 * Objects that a new layout brings to a slide with an order of its own. What that order doesn't name stands behind all
 * others, words behind the shapes of their own layout. So each newcomer gets a place right above its neighbour there.
 */
import { ownEntry } from '../../base/data/plain-data.ts';
import type { SlideRecord } from '../../presentation/file/records.ts';

export interface Newcomers {
  /** What an object of the slide is called now; nothing when it went with the old layout. */
  readonly idAfter: (id: string) => string | undefined;
  /** What the new layout gives, from back to front. */
  readonly given: Iterable<string>;
  /** What the slide had of its layout before. */
  readonly known: Pick<ReadonlySet<string>, 'has'>;
}

export function orderWithNewcomers(
  { order = [], objects }: Pick<SlideRecord, 'order' | 'objects'>,
  { idAfter, given, known }: Newcomers,
): readonly string[] {
  const left = order.map(idAfter);
  const placed = new Set(left);
  const lowest: string[] = [];
  const above = new Map<string, string[]>();
  let next = lowest;
  for (const id of given) {
    if (placed.has(id)) above.set(id, (next = []));
    else if (!known.has(id)) next.push(id);
  }
  // Those without a neighbour below begin where the old layout began: what was sent to the back stays there.
  const start = order.findIndex((id) => {
    const entry = ownEntry(objects, id);
    return entry?.type !== 'own' || entry.placeholder !== undefined;
  });
  return left
    .toSpliced(Math.max(0, start), 0, ...lowest)
    .flatMap((id) => (id === undefined ? [] : [id, ...(above.get(id) ?? [])]));
}

/** The order of things that two sides have moved, added and deleted. */
import { rebaseOrderedIds } from '../../shared/document/order-keys.ts';
import type { Versions } from './merge-words.ts';

/** The order here with what the file added in its place; the file's own order when it moved something. */
export function mergeOrder({ base, live, file }: Versions<readonly string[]>): string[] {
  const known = new Set(live);
  const all = [...live, ...file.filter((id) => !known.has(id))];
  // What was deleted here and comes back is new at its place.
  const stood = base.filter((id) => known.has(id));
  const rebased = rebaseOrderedIds(all, stood, file);
  if (rebased) return rebased;
  // What only stands here follows whatever it followed.
  const placed = new Set(file);
  const followers = new Map(live.flatMap((id, index) => (placed.has(id) ? [] : [[live[index - 1], id] as const])));
  const order: string[] = [];
  for (const start of [undefined, ...file]) {
    for (let id = start ?? followers.get(undefined); id !== undefined; id = followers.get(id)) order.push(id);
  }
  return order;
}

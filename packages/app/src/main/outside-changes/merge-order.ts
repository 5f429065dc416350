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
  const order = [...file];
  live.forEach((id, index) => {
    if (placed.has(id)) return;
    order.splice(index === 0 ? 0 : order.indexOf(live[index - 1]!) + 1, 0, id);
    placed.add(id);
  });
  return order;
}

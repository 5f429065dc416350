/** The order of things that two sides have moved, added and deleted. */
import { longestIncreasingRun, rebaseOrderedIds } from '../../shared/document/order-keys.ts';
import type { Versions } from './merge-words.ts';

/** The order here, with what the file added or moved in its place there. */
export function mergeOrder({ base, live, file }: Versions<readonly string[]>): string[] {
  const known = new Set(live);
  const all = [...live, ...file.filter((id) => !known.has(id))];
  // What was deleted here and comes back is new at its place, and so is what the file has moved.
  const places = new Map(file.map((id, index) => [id, index]));
  const stood = base.filter((id) => known.has(id) && places.has(id));
  const unmoved = longestIncreasingRun(stood.map((id) => places.get(id)!)).map((index) => stood[index]!);
  return rebaseOrderedIds(all, unmoved, file)!;
}

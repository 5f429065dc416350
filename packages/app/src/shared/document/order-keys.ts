/**
 * Order keys: texts by which slides, sections, objects, steps and table tracks stand in order.
 *
 * There is always room for a key between two others. So a move writes one key, for what moved, and people who move
 * different things at the same moment don't undo each other's work.
 */
import { appendTo, compareText, sameStrings } from '@velmora/core/base/data/lists';
import { generateKeyBetween, generateNKeysBetween } from 'fractional-indexing';

export interface Ordered {
  readonly id: string;
  readonly order: string;
}

/**
 * A key between the bounds, which may stand in either order; an absent bound leaves that side open.
 *
 * @param digits characters of a key, ascending
 * @param heads characters that begin a key, ascending and even in number; by default `digits`, if those are given
 */
export function orderKeyBetween(
  lower: string | undefined,
  upper: string | undefined,
  digits?: string,
  heads?: string,
): string {
  return generateKeyBetween(lower, upper, digits, heads);
}

/** So many ascending keys between the bounds. */
export function orderKeysBetween(count: number, lower?: string, upper?: string): string[] {
  const reversed = lower !== undefined && upper !== undefined && lower > upper;
  return reversed ? generateNKeysBetween(upper, lower, count) : generateNKeysBetween(lower, upper, count);
}

/**
 * A key is a head that says how many digits follow at least, those digits, and a fraction that doesn't end in 0.
 * One that has grown very long counts as none, so that it is replaced when its neighbours are next put in order.
 */
export function isOrderKey(key: unknown): key is string {
  if (typeof key !== 'string' || key.length > LONGEST || !/^[A-Za-z][0-9A-Za-z]+$/.test(key)) return false;
  const head = key.charCodeAt(0);
  const digits = head >= LOWER_A ? head - LOWER_A + 1 : UPPER_Z - head + 1;
  if (key.length < 1 + digits) return false;
  return key.length > 1 + digits ? !key.endsWith('0') : key !== SMALLEST;
}

const LONGEST = 1000;
const LOWER_A = 'a'.charCodeAt(0);
const UPPER_Z = 'Z'.charCodeAt(0);
const SMALLEST = `A${'0'.repeat(26)}`;

/** Whether the keys can't be built upon: one is malformed, or they don't ascend. */
function orderKeysNeedRepair(keys: readonly string[]): boolean {
  return keys.some((key, index) => !isOrderKey(key) || (index > 0 && keys[index - 1]! >= key));
}

/** In the order of their keys; of equal keys the smaller id stands first, on every computer. */
export function inKeyOrder<Entity extends Ordered>(entities: readonly Entity[]): Entity[] {
  return [...entities].sort((a, b) => compareText(a.order, b.order) || compareText(a.id, b.id));
}

/** The new keys that bring the entities into the wanted order. As few as possible get one. */
export function reorderKeys(entities: readonly Ordered[], targetIds: readonly string[]): Map<string, string> {
  const sorted = inKeyOrder(entities);
  const positions = new Map(sorted.map(({ id }, index) => [id, index]));
  const targets = new Set(targetIds);
  const namesEachOnce =
    targetIds.length === entities.length &&
    targets.size === targetIds.length &&
    targetIds.every((id) => positions.has(id));
  if (!namesEachOnce) throw new RangeError('A reorder must name every entity exactly once');

  const changed = new Map<string, string>();
  if (sorted.every(({ id }, index) => id === targetIds[index])) return changed;

  let keys = sorted.map(({ order }) => order);
  if (orderKeysNeedRepair(keys)) {
    keys = orderKeysBetween(keys.length);
    sorted.forEach(({ id, order }, index) => {
      if (order !== keys[index]) changed.set(id, keys[index]!);
    });
  }
  const wanted = targetIds.map((id) => positions.get(id)!);
  const kept = [...longestIncreasingRun(wanted), wanted.length];
  let start = 0;
  let before: string | undefined;
  for (const end of kept) {
    const after = end < wanted.length ? keys[wanted[end]!] : undefined;
    orderKeysBetween(end - start, before, after).forEach((key, index) => changed.set(targetIds[start + index]!, key));
    start = end + 1;
    before = after;
  }
  return changed;
}

/**
 * The key of each target: entities that stand in order keep theirs, new ones get keys after the last, and whatever
 * moved gets one between its neighbours.
 */
export function targetOrderKeys(current: readonly Ordered[], targetIds: readonly string[]): Map<string, string> {
  const targets = new Set(targetIds);
  const kept = inKeyOrder(current.filter(({ id }) => targets.has(id)));
  const keptIds = kept.map(({ id }) => id);
  const keys = new Map(kept.map(({ id, order }) => [id, order]));
  if (sameStrings(keptIds, targetIds)) return keys;

  if (orderKeysNeedRepair(kept.map(({ order }) => order))) {
    const fresh = orderKeysBetween(kept.length);
    keptIds.forEach((id, index) => keys.set(id, fresh[index]!));
  }
  const added = targetIds.filter((id) => !keys.has(id));
  const last = keptIds.length === 0 ? undefined : keys.get(keptIds.at(-1)!);
  const addedKeys = orderKeysBetween(added.length, last);
  added.forEach((id, index) => keys.set(id, addedKeys[index]!));
  const entities = Array.from(keys, ([id, order]) => ({ id, order }));
  for (const [id, key] of reorderKeys(entities, targetIds)) keys.set(id, key);
  if (!orderKeysNeedRepair(targetIds.map((id) => keys.get(id)!))) return keys;

  const fresh = orderKeysBetween(targetIds.length);
  return new Map(targetIds.map((id, index) => [id, fresh[index]!]));
}

/**
 * The current order with what `after` added since `before`, each right after the neighbour it follows there. Absent
 * when `after` also moved something, since no place can then be told from the neighbours.
 */
export function rebaseOrderedIds(
  current: readonly string[],
  before: readonly string[],
  after: readonly string[],
): string[] | undefined {
  const known = new Set(before);
  const stays = new Set(after);
  const shared = before.filter((id) => stays.has(id));
  if (
    !sameStrings(
      shared,
      after.filter((id) => known.has(id)),
    )
  )
    return undefined;

  const present = new Set(current);
  const isAdded = (id: string): boolean => !known.has(id) && present.has(id);
  const followers = new Map<string | undefined, string[]>();
  let neighbour: string | undefined;
  for (const id of after) {
    if (isAdded(id)) appendTo(followers, neighbour, id);
    else if (present.has(id)) neighbour = id;
  }
  const added = new Set(after.filter(isAdded));
  const rebased = [...(followers.get(undefined) ?? [])];
  for (const id of current) if (!added.has(id)) rebased.push(id, ...(followers.get(id) ?? []));
  return rebased;
}

/** Indexes of a longest run of the numbers that increases, others left out. */
export function longestIncreasingRun(numbers: readonly number[]): number[] {
  const ends: number[] = []; // ends[n]: index of the smallest number that ends a run of n + 1
  const previous = numbers.map((number, index) => {
    let [low, high] = [0, ends.length];
    while (low < high) {
      const middle = (low + high) >> 1;
      if (numbers[ends[middle]!]! < number) low = middle + 1;
      else high = middle;
    }
    ends[low] = index;
    return low > 0 ? ends[low - 1] : undefined;
  });
  const run: number[] = [];
  for (let index = ends.at(-1); index !== undefined; index = previous[index]) run.push(index);
  return run.reverse();
}

/**
 * A file of a theme that was changed here and elsewhere. Whatever only one side changed is taken from it, down to the
 * single colour; of what both changed, the file's own stays.
 */
import { isRecord, namedRecord, sameData } from '@velmora/core/base/data/plain-data';
import { mergeOrder } from './merge-order.ts';
import type { Versions } from './merge-words.ts';

export function mergeThemeValue({ base, live, file }: Versions<unknown>): unknown {
  if (sameData(base, live) || sameData(live, file)) return file;
  if (sameData(base, file)) return live;
  const [ours, theirs] = [partsOf(live), partsOf(file)];
  if (!ours || !theirs || !isOneKind(live, file)) return file;
  const before = partsOf(base) ?? new Map<string, unknown>();
  const order = mergeOrder({ base: [...before.keys()], live: [...ours.keys()], file: [...theirs.keys()] });
  const merged = order.flatMap((key) => {
    const value = mergeThemeValue({ base: before.get(key), live: ours.get(key), file: theirs.get(key) });
    return value === undefined ? [] : [[key, value] as const];
  });
  return Array.isArray(file) ? merged.map(([, value]) => value) : namedRecord(merged);
}

/** In how many single values the two differ. */
export function themeDifferences(a: unknown, b: unknown): number {
  if (sameData(a, b)) return 0;
  const [some, others] = [partsOf(a), partsOf(b)];
  if (!some || !others) return 1;
  const keys = new Set([...some.keys(), ...others.keys()]);
  const count = [...keys].reduce((sum, key) => sum + themeDifferences(some.get(key), others.get(key)), 0);
  return Math.max(1, count); // their order may be all
}

/** By their names: the members of a record, objects in a list, and names in one. Other lists are one value. */
function partsOf(value: unknown): ReadonlyMap<string, unknown> | undefined {
  if (!Array.isArray(value)) return isRecord(value) ? new Map(Object.entries(value)) : undefined;
  const names = value.map((each: unknown) => (isRecord(each) ? each.id : each));
  const areNames = names.every((name) => typeof name === 'string') && new Set(names).size === names.length;
  return areNames ? new Map(names.map((name, index) => [name, value[index]])) : undefined;
}

/** What became another kind of thing is taken whole. */
function isOneKind(a: unknown, b: unknown): boolean {
  return Array.isArray(a) === Array.isArray(b) && (!isRecord(a) || !isRecord(b) || a.type === b.type);
}

/** Lists whose items are known by their ids, so that each is found again after the list has changed. */
import { appendTo } from '../../base/data/lists.ts';
import { isRecord } from '../../base/data/plain-data.ts';

/** Whether these are versions of such a list. A newer format may have some that we don't know, so the items tell. */
export function isKeyedList(...lists: readonly (readonly unknown[])[]): boolean {
  return lists.some((list) => list.some((item) => isRecord(item) && itemKey(item) !== undefined));
}

/** A text stands for the item of that id. */
export function itemKey(item: unknown): string | undefined {
  const key = isRecord(item) ? item.id : item;
  return typeof key === 'string' ? key : undefined;
}

export function itemsByKey(list: readonly unknown[]): ReadonlyMap<string | undefined, unknown> {
  return new Map(list.map((item) => [itemKey(item), item]));
}

/** An item of a list or a member of a record, with the key by which it is found again. */
export type KeyedEntry<Value = unknown> = readonly [key: string | undefined, value: Value];

/**
 * Puts what a file has besides the entries written now behind what it followed there, or behind the nearest before
 * that is still written. `filed` lists all that the file has, without a value for what doesn't stay.
 */
export function withLeftovers<Value>(
  written: readonly KeyedEntry<Value>[],
  filed: readonly KeyedEntry<Value | undefined>[],
): KeyedEntry<Value>[] {
  const keys = new Set(written.map(([key]) => key));
  const followers = new Map<string | undefined, KeyedEntry<Value>[]>();
  let leader: string | undefined;
  for (const [key, value] of filed) {
    if (key !== undefined && keys.has(key)) leader = key;
    else if (value !== undefined) appendTo(followers, leader, [key, value]);
  }
  const after = (key: string | undefined) => followers.get(key) ?? [];
  return [
    ...after(undefined),
    ...written.flatMap((entry) => [entry, ...(entry[0] === undefined ? [] : after(entry[0]))]),
  ];
}

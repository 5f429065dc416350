/** Lists whose items are known by their ids, so that each is found again after the list has changed. */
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

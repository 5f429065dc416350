/** Lists and maps of lists: comparing, searching, grouping, and the one order in which texts are sorted. */

/** The order of two texts by their UTF-16 code units: the same on every computer, whatever its language. */
export function compareText(a: string, b: string): number {
  if (a === b) return 0;
  return a < b ? -1 : 1;
}

export function sameStrings(a: readonly string[], b: readonly string[]): boolean {
  return a.length === b.length && a.every((text, index) => text === b[index]);
}

/** Whether both lists hold the same keys in the same order, whatever else their items hold. */
export function sameOrderBy<Item>(a: readonly Item[], b: readonly Item[], key: (item: Item) => unknown): boolean {
  return a.length === b.length && a.every((item, index) => key(item) === key(b[index]!));
}

/** How many items two lists share at their beginnings and at their ends. No item counts on both sides. */
export function sameEnds<Item>(
  a: readonly Item[],
  b: readonly Item[],
  same: (a: Item, b: Item) => boolean = Object.is,
): { readonly head: number; readonly tail: number } {
  const shorter = Math.min(a.length, b.length);
  let head = 0;
  while (head < shorter && same(a[head]!, b[head]!)) head++;
  let tail = 0;
  while (tail < shorter - head && same(a[a.length - 1 - tail]!, b[b.length - 1 - tail]!)) tail++;
  return { head, tail };
}

/** The first index from `start` to `end` at which the test fails. It must hold up to there and nowhere after. */
export function partitionPoint(start: number, end: number, holds: (index: number) => boolean): number {
  let [low, high] = [start, end];
  while (low < high) {
    const middle = low + Math.floor((high - low) / 2);
    if (holds(middle)) low = middle + 1;
    else high = middle;
  }
  return low;
}

/** Adds the item to the list under the key, which begins with it when there is none. */
export function appendTo<Key, Item>(lists: Map<Key, Item[]>, key: Key, item: Item): void {
  const list = lists.get(key);
  if (list) list.push(item);
  else lists.set(key, [item]);
}

export function groupedBy<Key, Item>(items: Iterable<Item>, keyOf: (item: Item) => Key): Map<Key, Item[]> {
  const groups = new Map<Key, Item[]>();
  for (const item of items) appendTo(groups, keyOf(item), item);
  return groups;
}

/**
 * What was made of each item of a list. The next list mostly has one other item: only that one is looked into, and what
 * was made of all others is taken over. When nothing else was made, it is the very same list.
 */
import { drained, type Resumable } from '../resumable.ts';

/** Shorter lists take no time, and must not displace a long one. */
const MANY = 20;

export class KeptList<Item, Made> {
  #last: { readonly items: readonly Item[]; readonly made: readonly Made[]; readonly args: readonly unknown[] } = {
    items: [],
    made: [],
    args: [],
  };

  /** @param args all else that `make` depends on */
  of(items: readonly Item[], make: (item: Item) => Made, ...args: readonly unknown[]): readonly Made[] {
    return drained(this.steps(items, make, ...args));
  }

  /** The same with a pause after each item that something was made of. */
  *steps(items: readonly Item[], make: (item: Item) => Made, ...args: readonly unknown[]): Resumable<readonly Made[]> {
    const { items: before, made: earlier, args: given } = this.#last;
    const isKnown = args.length === given.length && args.every((arg, at) => arg === given[at]);
    let copy = earlier.length > items.length ? earlier.slice(0, items.length) : undefined;
    // No iterator: for a long list, the pairs that one gives are more than all else that is made here.
    for (let at = 0; at < items.length; at += 1) {
      const item = items[at]!;
      if (isKnown && before[at] === item) continue;
      const each = make(item);
      if (at >= earlier.length || each !== earlier[at]) (copy ??= [...earlier])[at] = each;
      yield;
    }
    const made = copy ?? earlier;
    if (items.length >= MANY) this.#last = { items, made, args };
    return made;
  }
}

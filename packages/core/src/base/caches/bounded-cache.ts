/**
 * A cache that holds values up to a total weight and lets go of those unused for longest. The value set last
 * always stays, even one heavier than the whole capacity: somebody is about to use it.
 */
export class BoundedCache<Key, Value> {
  /** The least recently used come first. */
  readonly #entries = new Map<Key, { readonly value: Value; readonly weight: number }>();
  readonly #weigh: (value: Value) => number;
  #total = 0;

  constructor(
    readonly capacity: number,
    weigh: (value: Value) => number = () => 1,
  ) {
    this.#weigh = weigh;
  }

  /** The value kept under the key, or the one that `make` gives, which is kept then. */
  get(key: Key, make: (key: Key) => Value): Value {
    return this.peek(key) ?? this.set(key, make(key));
  }

  /** The value kept, if there is one; it counts as used now. */
  peek(key: Key): Value | undefined {
    const entry = this.#entries.get(key);
    if (!entry) return undefined;
    this.#entries.delete(key);
    this.#entries.set(key, entry);
    return entry.value;
  }

  set(key: Key, value: Value): Value {
    const weight = this.#weigh(value);
    this.delete(key);
    this.#entries.set(key, { value, weight });
    this.#total += weight;
    for (const oldest of this.#entries.keys()) {
      if (this.#total <= this.capacity || oldest === key) break;
      this.delete(oldest);
    }
    return value;
  }

  delete(key: Key): void {
    const entry = this.#entries.get(key);
    if (!entry) return;
    this.#entries.delete(key);
    this.#total -= entry.weight;
  }
}

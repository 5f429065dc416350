/**
 * Values worked out once for an object that never changes, and gone when the object goes. Nothing is written on
 * the object itself, so frozen records take part and a copy starts without its original's values.
 */

/** One value for each object; every instance is a slot of its own. */
export class Carried<Key extends object, Value> extends WeakMap<Key, Value> {}

/** One result for each object, worked out again when a further argument is another than the last time. */
export class Memo<Key extends object, Value> {
  readonly #results = new Carried<Key, { readonly args: readonly unknown[]; readonly value: Value }>();

  get<Args extends readonly unknown[]>(object: Key, make: (object: Key, ...args: Args) => Value, ...args: Args): Value {
    const last = this.#results.get(object);
    if (last && last.args.length === args.length && last.args.every((arg, index) => arg === args[index])) {
      return last.value;
    }
    const value = make(object, ...args);
    this.#results.set(object, { args, value });
    return value;
  }

  delete(object: Key): void {
    this.#results.delete(object);
  }
}

/** A function that makes its value on the first call and gives the same one ever after. */
export function lazily<Value>(make: () => Value): () => Value {
  let made: { readonly value: Value } | undefined;
  return () => (made ??= { value: make() }).value;
}

/**
 * Plain data: the records, lists, texts and numbers that files, requests and messages are made of.
 *
 * Ids and names are the author's, and `constructor` is a valid id. So a record that is used as a map has no
 * prototype, and a key is looked up only where the record holds it itself.
 */

export type PlainRecord = Readonly<Record<string, unknown>>;

/** Whether the value can hold members by name: an object that is neither null nor a list. */
export function isRecord(value: unknown): value is PlainRecord {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

/** Whether the value is a record of plain data, and not bytes, a date, a map or an instance of some class. */
export function isPlainRecord(value: unknown): value is PlainRecord {
  if (!isRecord(value)) return false;
  const prototype: unknown = Object.getPrototypeOf(value);
  return prototype === null || Object.getPrototypeOf(prototype) === null;
}

/** The value as a record, or a refusal that names what was expected to be one: "Text request must be a record". */
export function asRecord(value: unknown, label: string): PlainRecord {
  if (!isPlainRecord(value)) throw new TypeError(`${label} must be a record`);
  return value;
}

/** The records of a list that another program gave; none of what is no list. */
export function recordsIn(value: unknown): readonly PlainRecord[] {
  return Array.isArray(value) ? value.filter(isRecord) : [];
}

/** A record that holds the entries given and nothing else; a later entry of the same key wins. */
export function namedRecord<Value>(entries: Iterable<readonly [string, Value]> = []): Record<string, Value> {
  const record: Record<string, Value> = Object.create(null);
  for (const [key, value] of entries) record[key] = value;
  return record;
}

export function namedRecordOf<Value>(record: Readonly<Record<string, Value>>): Record<string, Value> {
  return namedRecord(Object.entries(record));
}

/** The empty named record, shared wherever no entries are the default. */
export const NO_NAMES: Readonly<Record<string, never>> = Object.freeze(namedRecord<never>());

/** The record's own value under the key: never a member of its prototype. */
export function ownEntry<Value>(record: Readonly<Record<string, Value>> | undefined, key: string): Value | undefined {
  return record !== undefined && Object.hasOwn(record, key) ? record[key] : undefined;
}

/** `{ key: value }` for a value that says something and `{}` for another: spread it to leave out what is empty. */
export function truthyField<Key extends string, Value>(key: Key, value: Value): { [K in Key]?: NonNullable<Value> } {
  return (value ? { [key]: value } : {}) as { [K in Key]?: NonNullable<Value> };
}

/**
 * Deep equality of plain data. The order of keys doesn't matter, and NaN equals NaN. Anything else, such as a map or
 * bytes, equals only itself.
 */
export function sameData(a: unknown, b: unknown): boolean {
  if (Object.is(a, b) || a === b) return true;
  if (Array.isArray(a) || Array.isArray(b)) {
    if (!Array.isArray(a) || !Array.isArray(b) || a.length !== b.length) return false;
    return a.every((item, index) => sameData(item, b[index]));
  }
  if (!isPlainRecord(a) || !isPlainRecord(b)) return false;
  const keys = Object.keys(a);
  if (keys.length !== Object.keys(b).length) return false;
  return keys.every((key) => Object.hasOwn(b, key) && sameData(a[key], b[key]));
}

/** Whether there are records or lists in each other on more levels than these. */
export function isDeeperThan(value: unknown, levels: number): boolean {
  if (typeof value !== 'object' || value === null || ArrayBuffer.isView(value)) return false;
  return levels === 0 || Object.values(value).some((inner) => isDeeperThan(inner, levels - 1));
}

/** A text that is equal for the same data (as `sameData` compares it) and for nothing else: the key of a map. */
export function dataKey(value: unknown): string {
  if (Array.isArray(value)) return `[${value.map(dataKey).join()}]`;
  if (isRecord(value)) {
    const keys = Object.keys(value).sort();
    return `{${keys.map((key) => `${JSON.stringify(key)}:${dataKey(value[key])}`).join()}}`;
  }
  return typeof value === 'string' ? JSON.stringify(value) : String(value);
}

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

/** A record that holds the entries given and nothing else; a later entry of the same key wins. */
export function namedRecord<Value>(entries: Iterable<readonly [string, Value]> = []): Record<string, Value> {
  const record: Record<string, Value> = Object.create(null);
  for (const [key, value] of entries) record[key] = value;
  return record;
}

/** The record's own value under the key: never a member of its prototype. */
export function ownEntry<Value>(record: Readonly<Record<string, Value>> | undefined, key: string): Value | undefined {
  return record !== undefined && Object.hasOwn(record, key) ? record[key] : undefined;
}

/** Deep equality of plain data. The order of keys doesn't matter, and NaN equals NaN. */
export function sameData(a: unknown, b: unknown): boolean {
  if (Object.is(a, b) || a === b) return true;
  if (Array.isArray(a) || Array.isArray(b)) {
    if (!Array.isArray(a) || !Array.isArray(b) || a.length !== b.length) return false;
    return a.every((item, index) => sameData(item, b[index]));
  }
  if (!isRecord(a) || !isRecord(b)) return false;
  const keys = Object.keys(a);
  if (keys.length !== Object.keys(b).length) return false;
  return keys.every((key) => Object.hasOwn(b, key) && sameData(a[key], b[key]));
}

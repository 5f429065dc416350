/**
 * The two spellings of every key: `background-color` in files, `backgroundColor` in memory. They follow from
 * each other by rule, so no table lists both.
 */
import { isPlainRecord, isRecord, namedRecord, ownEntry } from '../data/plain-data.ts';

export function kebabCaseKey(key: string): string {
  return key.replace(/[A-Z]/g, (letter) => `-${letter.toLowerCase()}`);
}

export function camelCaseKey(key: string): string {
  if (!key.includes('-')) return key; // most keys inside of values
  return key.replace(/-([a-z0-9])/g, (_, character: string) => character.toUpperCase());
}

/** The value with every key in the spelling of files, at every depth. */
export function kebabCaseKeys(value: unknown): unknown {
  return withKeys(value, kebabCaseKey);
}

/** The value with every key in the spelling of memory, at every depth. */
export function camelCaseKeys(value: unknown): unknown {
  return withKeys(value, camelCaseKey);
}

/** What needs no other spelling stays the same object: most records inside of values. */
function withKeys(value: unknown, spelling: (key: string) => string): unknown {
  if (Array.isArray(value)) {
    const items = value.map((item) => withKeys(item, spelling));
    return items.every((item, index) => item === value[index]) ? value : items;
  }
  if (!isPlainRecord(value)) return value;
  const keys = Object.keys(value);
  const entries = keys.map((key): [string, unknown] => [spelling(key), withKeys(value[key], spelling)]);
  const isSame = entries.every(([key, item], index) => key === keys[index] && item === value[key]);
  return isSame ? value : Object.fromEntries(entries);
}

/**
 * The file spelling of a memory key, when it is one of those known. `column2` has none beside `column-2`, since
 * reading that gives `column2` but writing `column2` would not give it back.
 */
export function sourceKeyIn(known: ReadonlySet<string>, key: string): string | undefined {
  const sourceKey = kebabCaseKey(key);
  return known.has(sourceKey) && camelCaseKey(sourceKey) === key ? sourceKey : undefined;
}

/** The record with the keys that the table names replaced; the others stay. */
export function respelledKeys<Value>(
  record: Readonly<Record<string, Value>>,
  newKeys: Readonly<Record<string, string>>,
): Record<string, Value> {
  return Object.fromEntries(Object.entries(record).map(([key, value]) => [ownEntry(newKeys, key) ?? key, value]));
}

export interface SourceKeys {
  readonly sourceKey: string;
  /** File spellings of the components that are animated apart, for a property that has some. */
  readonly componentSourceKeys?: readonly string[];
}

/** A table by property name whose descriptors also know how files spell the property and its components. */
export function descriptorsWithSourceKeys<Key extends string, Descriptor extends object>(
  table: Readonly<Record<Key, Descriptor>>,
): Readonly<Record<Key, Descriptor & SourceKeys>> {
  const entries = Object.entries<Descriptor>(table).map(([key, descriptor]) => {
    const components = animatedComponents(descriptor);
    const sourceKeys: SourceKeys = {
      sourceKey: kebabCaseKey(key),
      ...(components && { componentSourceKeys: components.map(kebabCaseKey) }),
    };
    return [key, { ...descriptor, ...sourceKeys }] as const;
  });
  return namedRecord(entries) as Record<Key, Descriptor & SourceKeys>;
}

function animatedComponents(descriptor: object): readonly string[] | undefined {
  const animation = 'animation' in descriptor ? descriptor.animation : undefined;
  const components = isRecord(animation) ? animation.components : undefined;
  return Array.isArray(components) ? components : undefined;
}

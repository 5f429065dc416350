/**
 * What a slide lays over the record of an object to show it: its words, its file, the link to its video. None of it is
 * stored with the record.
 */
import { PRESENTATION_OBJECT_SOURCE_KEYS } from '../catalogue/object-keys.ts';
import { PRESENTATION_OBJECT_TYPES, type ObjectType } from '../object-types.ts';
import { isShownBeside, objectModelKey } from './object-key-names.ts';
import type { ObjectRecord } from './object-record.ts';

export function withoutShownValues(object: ObjectRecord): ObjectRecord {
  const names = RECORD_NAMES.get(object.type)!;
  const entries = Object.entries(object);
  const held = entries.filter(([name]) => names.has(name));
  return held.length === entries.length ? object : (Object.fromEntries(held) as unknown as ObjectRecord);
}

/** All that the records of each kind can hold. */
const RECORD_NAMES: ReadonlyMap<ObjectType, ReadonlySet<string>> = new Map(
  PRESENTATION_OBJECT_TYPES.map((type) => {
    const keys = [...PRESENTATION_OBJECT_SOURCE_KEYS[type]].filter((key) => !isShownBeside(type, key));
    return [type, new Set(['id', ...keys.map((key) => objectModelKey(type, key))])];
  }),
);

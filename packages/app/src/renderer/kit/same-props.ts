import { isValidElement } from 'react';
import { isPlainRecord, sameData } from '@velmora/core/base/data/plain-data';

/**
 * Whether props say the same, however deep. Elements are equal to themselves only: what they hold isn't ours to read.
 * A selector that compares by it keeps its old value, and nothing renders anew.
 */
export function sameProps(a: unknown, b: unknown): boolean {
  if (Object.is(a, b)) return true;
  if (isValidElement(a) || isValidElement(b)) return false;
  if (Array.isArray(a) && Array.isArray(b)) {
    return a.length === b.length && a.every((item, index) => sameProps(item, b[index]));
  }
  if (!isPlainRecord(a) || !isPlainRecord(b)) return sameData(a, b);
  const keys = Object.keys(b);
  return (
    keys.length === Object.keys(a).length && keys.every((key) => Object.hasOwn(a, key) && sameProps(a[key], b[key]))
  );
}

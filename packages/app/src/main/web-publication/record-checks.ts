/** How a record that strangers wrote is taken apart: the first thing that doesn't belong there is refused by its place. */
import { isPlainRecord, type PlainRecord } from '@velmora/core/base/data/plain-data';
import { finiteNumber } from '@velmora/core/base/numbers/rounding';
import { withoutDiagramLayer } from '@velmora/shell/addresses';
import type { PublishedPaths } from './allowed-markup.ts';

export function demand(holds: boolean, place: string): asserts holds {
  if (!holds) throw new TypeError(`The published page’s ${place} isn’t what the service reads`);
}

export function within(place: string, read: () => unknown): void {
  try {
    read();
  } catch (cause) {
    throw new TypeError(`The published page’s ${place} isn’t what the service reads`, { cause });
  }
}

/** A record with all of the keys, and besides them at most the others. */
export function record(
  value: unknown,
  place: string,
  keys: readonly string[],
  others: readonly string[] = [],
): PlainRecord {
  demand(isPlainRecord(value), place);
  for (const key of keys) demand(Object.hasOwn(value, key), `${place}.${key}`);
  for (const key of Object.keys(value)) demand(keys.includes(key) || others.includes(key), `${place}.${key}`);
  return value;
}

export function list(value: unknown, place: string): readonly unknown[] {
  demand(Array.isArray(value), place);
  return value;
}

export function readNumbers(value: unknown, place: string, keys: readonly string[]): void {
  const numbers = record(value, place, keys);
  demand(
    keys.every((key) => finiteNumber(numbers[key])),
    place,
  );
}

export const isFrom = (value: unknown, least: number): value is number => finiteNumber(value) && value >= least;
export const isAbove = (value: unknown, limit: number): value is number => finiteNumber(value) && value > limit;
export const isFile = (value: unknown, files: PublishedPaths): boolean =>
  typeof value === 'string' && files.has(withoutDiagramLayer(value));
/** Of an object, or of a copy that a repeater makes of it. */
export const isObjectId = (value: unknown): boolean =>
  typeof value === 'string' && /^(?:o\d+|camera|world)(?:~(?:o?\d+))*$/.test(value);

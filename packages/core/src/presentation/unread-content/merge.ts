/**
 * Saving a file of a newer minor format without losing what this version doesn't know.
 *
 * Three values meet: `source` is what the file held, `read` is what this version would have written for it then, and
 * `next` is what it writes now. Where `read` and `next` differ the author has changed something, and `next` wins.
 * What `source` has beyond `read` was never understood, and stays. That `source` and `next` differ means nothing.
 */
import { isRecord, ownEntry, sameData, type PlainRecord } from '../../base/data/plain-data.ts';
import type { ObjectSourceKey } from '../../objects/catalogue/object-properties.ts';
import type { ListFormat, MapFormat, RecordFormat, ValueFormat } from '../../values/formats.ts';
import { isKeyedList, itemKey, itemsByKey, withLeftovers, type KeyedEntry } from './keyed-lists.ts';

export function mergeUnreadValue(source: unknown, read: unknown, next: unknown, format?: ValueFormat): unknown {
  if (source === undefined) return next;
  if (sameData(read, next)) return source;
  if (isRecord(source) && isRecord(next)) return mergeRecords(source, read, next, format);
  if (!Array.isArray(source) || !Array.isArray(next) || !isKeyedList(source, next)) return next;
  return mergeKeyedList(source, Array.isArray(read) ? read : [], next, format);
}

// Records

/** Keys of which nothing unread may stay once another key has changed. */
const DEPENDENT_KEYS: ReadonlyMap<string, string> = new Map<ObjectSourceKey, ObjectSourceKey>([
  ['parent-node', 'parent'],
  ['parent-inverse', 'parent'],
  ['rotation', 'rotation-mode'],
  ['media-trim', 'file'],
]);

function mergeRecords(source: PlainRecord, known: unknown, next: PlainRecord, format?: ValueFormat): PlainRecord {
  const read = isRecord(known) ? known : undefined;
  const hasChanged = (key: string) => !sameData(ownEntry(read, key), ownEntry(next, key));
  const formats = valueFormatsOf(format, next);
  if (formats.flatMap(discriminatingKeys).some(hasChanged)) return next; // what was unread was of another kind

  const isOutdated = (key: string) => {
    const governor = DEPENDENT_KEYS.get(key);
    return governor !== undefined && formats.some((each) => hasField(each, governor)) && hasChanged(governor);
  };

  const written = Object.entries(next).map(([key, value]): KeyedEntry => {
    if (isOutdated(key)) return [key, value];
    return [key, mergeUnreadValue(ownEntry(source, key), ownEntry(read, key), value, memberFormat(formats, key))];
  });
  const unread = Object.entries(source).map(([key, value]): KeyedEntry => {
    // A value that couldn't be read at all was replaced by the author. Only what we have no name for outlives that.
    if (isOutdated(key) || (!read && formats.some((each) => hasField(each, key)))) return [key, undefined];
    return [key, unreadRest(value, ownEntry(read, key), memberFormat(formats, key))];
  });
  return Object.fromEntries(withLeftovers(written, unread) as [string, unknown][]);
}

/** What a member holds beyond what was read of it: all that stays when the member itself is no longer written. */
function unreadRest(source: unknown, read: unknown, format: ValueFormat | undefined): unknown {
  if (read === undefined) return source;
  if (Array.isArray(source)) {
    const rest = isKeyedList(source) ? mergeKeyedList(source, Array.isArray(read) ? read : [], [], format) : [];
    return rest.length > 0 ? rest : undefined;
  }
  if (!isRecord(source) || !valueFormatsOf(format, source).some(({ kind }) => kind === 'map')) return undefined;
  const rest = Object.entries(source).filter(([key]) => !isRecord(read) || !Object.hasOwn(read, key));
  return rest.length > 0 ? Object.fromEntries(rest) : undefined;
}

// Lists

function mergeKeyedList(
  source: readonly unknown[],
  read: readonly unknown[],
  next: readonly unknown[],
  format: ValueFormat | undefined,
): unknown[] {
  const sources = itemsByKey(source);
  const reads = itemsByKey(read);
  const itemFormat = valueFormatsOf(format, next).find((each) => each.kind === 'list')?.item;
  const written = next.map((item): KeyedEntry => {
    const key = itemKey(item);
    return [key, key === undefined ? item : mergeUnreadValue(sources.get(key), reads.get(key), item, itemFormat)];
  });
  const unread = source.map((item): KeyedEntry => {
    const key = itemKey(item);
    const isUnread = key !== undefined && (!reads.has(key) || (isRecord(item) && !isRecord(reads.get(key))));
    return [key, isUnread ? item : undefined];
  });
  return withLeftovers(written, unread).map(([, item]) => item);
}

// Formats

type ContainerFormat = RecordFormat | MapFormat | ListFormat;

/** The formats that the value can have, as far as they say something about its members or items. */
function valueFormatsOf(format: ValueFormat | undefined, value: unknown): ContainerFormat[] {
  switch (format?.kind) {
    case 'any-of':
      return format.of.flatMap((each) => valueFormatsOf(each, value));
    case 'one-of': {
      const chosen = isRecord(value) ? ownEntry(format.records, String(value[format.key])) : undefined;
      return (chosen ? [chosen] : Object.values(format.records)).flatMap((each) => valueFormatsOf(each, value));
    }
    case 'record':
    case 'map':
    case 'list':
      return [format];
    default:
      return [];
  }
}

/** The keys that tell what kind of record it is: each kind knows one word there. */
function discriminatingKeys(format: ContainerFormat): string[] {
  if (format.kind !== 'record') return [];
  return Object.entries(format.fields).flatMap(([key, { value, required }]) =>
    required && value.kind === 'words' && value.words.length === 1 ? [key] : [],
  );
}

function hasField(format: ContainerFormat, key: string): boolean {
  return format.kind === 'record' && Object.hasOwn(format.fields, key);
}

function memberFormat(formats: readonly ContainerFormat[], key: string): ValueFormat | undefined {
  for (const format of formats) {
    const value = format.kind === 'map' ? format.value : format.kind === 'record' && memberOfRecord(format, key);
    if (value) return value;
  }
  return undefined;
}

function memberOfRecord({ fields, named }: RecordFormat, key: string): ValueFormat | undefined {
  return ownEntry(fields, key)?.value ?? named?.value;
}

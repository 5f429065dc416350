/**
 * Pictures and clips in whose place another program put others. It rarely thinks of what was said of the old file: how
 * it is described, what stands for it and which part of it plays. That goes, as when the author chooses another file.
 */
import { namedRecord, ownEntry, type PlainRecord, sameData } from '@velmora/core/base/data/plain-data';
import { presentationMediaTypeForPath } from '@velmora/core/base/names/member-paths';
import { FILE_DEPENDENT_KEYS } from '@velmora/core/objects/catalogue/key-families';
import { objectModelKey } from '@velmora/core/objects/records/object-key-names';
import type { ObjectEntry, ObjectRecord } from '@velmora/core/objects/records/object-record';
import type { SlideRecord } from '@velmora/core/presentation/file/records';

/** @param stands whether the presentation's folder has the file. One that is gone may only have got another name. */
export function withReplacedMedia(
  before: SlideRecord,
  after: SlideRecord,
  stands: (file: string) => boolean,
): SlideRecord {
  const replaced = Object.entries(after.objects).flatMap(([id, entry]): [string, ObjectEntry][] => {
    const old = ownEntry(before.objects, id);
    const next = old && withoutOldFile(old, entry, stands);
    return next ? [[id, next]] : [];
  });
  if (replaced.length === 0) return after;
  return { ...after, objects: namedRecord([...Object.entries(after.objects), ...replaced]) };
}

function withoutOldFile(
  old: ObjectEntry,
  next: ObjectEntry,
  stands: (file: string) => boolean,
): ObjectEntry | undefined {
  const [from, to] = [fileOf(old), fileOf(next)];
  if (from === undefined || to === undefined || from === to || !stands(from)) return undefined;
  const kind = presentationMediaTypeForPath(to);
  const keys = kind && kind === presentationMediaTypeForPath(from) ? (FILE_DEPENDENT_KEYS[kind] ?? []) : [];
  if (old.type === 'own' && next.type === 'own') {
    const names = keys.map((key) => objectModelKey(next.object.type, key));
    const object = withoutKnown(names, old.object, next.object);
    return object && { ...next, object: object as unknown as ObjectRecord };
  }
  if (old.type !== 'override' || next.type !== 'override') return undefined;
  const properties = withoutKnown(keys, old.properties, next.properties);
  return properties && { ...next, properties };
}

function fileOf(entry: ObjectEntry): string | undefined {
  const file = entry.type === 'own' ? entry.file : entry.type === 'override' ? entry.properties.file : undefined;
  return typeof file === 'string' ? file : undefined;
}

/** Nothing when the record has none of the keys, or when somebody who changed one of them has thought of them all. */
function withoutKnown(keys: readonly string[], old: object, next: object): PlainRecord | undefined {
  const [before, after] = [old, next] as readonly PlainRecord[] as readonly [PlainRecord, PlainRecord];
  if (!keys.some((key) => after[key] !== undefined)) return undefined;
  if (!keys.every((key) => sameData(before[key], after[key]))) return undefined;
  return Object.fromEntries(Object.entries(after).filter(([key]) => !keys.includes(key)));
}

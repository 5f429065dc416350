/**
 * The files that a presentation names, wherever it does: when a file moves, every mention of it follows. The rules about
 * which property names a file are those of records; stored values are spelled like overrides, so they serve for both.
 */
import { appendTo } from '@velmora/core/base/data/lists';
import { isPlainRecord, type PlainRecord } from '@velmora/core/base/data/plain-data';
import { renameObjectEntryFiles, renamePresentationFiles } from '@velmora/core/presentation/file/file-uses';
import type { Soundtrack } from '@velmora/core/presentation/file/records';
import { FORMAT_VERSION } from '@velmora/core/values/format-version';
import { type SharedType, SharedMap } from './crdt.ts';
import { elementContextOf, type ElementRecord, elementRegistry, slideIdOf } from './element-registry.ts';
import { readSequenceValues, writeSequenceValues } from './entity-values.ts';
import { type Entity, sequenceOf, type SharedDocumentHandles } from './layout.ts';
import { changedSlideIds, type TypeChanges } from './changed-slides.ts';
import type { Registry } from './navigation.ts';
import { readUnreadContent, UNREAD } from './read-presentation.ts';
import type { StoredReader } from './stored-reader.ts';
import { overrideKey, parseSlideKey } from './slide-keys.ts';

/** Where a file is named: an entity, its stored key, and the keys inside of the value. */
export interface FileReferencePlace {
  readonly record: Entity;
  /**
   * The key as the record stores it, so an override on a slide still has its object's id in it;
   * `ownerOf` takes the two apart.
   */
  readonly key: string;
  /**
   * For the second file of a soundtrack this is `files`, 1. It is empty when the value itself is
   * the path, and also for unread content, whatever the depth of the mention.
   */
  readonly path: readonly (string | number)[];
}

/** Gives the path that takes the place of another one, or the same. */
export type ReferenceRename = (path: string, place: FileReferencePlace) => string;

/**
 * The value is the whole new value of the property, not just the renamed piece, because
 * `writeSequenceValues` compares and stores whole values.
 */
export type FileReferenceWrite = readonly [record: Entity, key: string, value: unknown];

/** The writes that rename what the presentation names. Nothing is written here. */
export function renameFileReferences(
  { settings, slides, doc }: SharedDocumentHandles,
  rename: ReferenceRename,
  { values = readSequenceValues, entries = (registry) => registry.entries() }: StoredReader = {},
): FileReferenceWrite[] {
  const writes = settingsWrites(settings, values(settings), rename);
  for (const [slideId, slide] of entries(slides)) {
    writes.push(...slideWrites(slide, values(slide), rename));
    // Elements are reached through the id of their slide, so a slide that `entries` leaves out
    // takes its elements with it.
    for (const [, record] of entries(elementRegistry(doc, slideId).objects)) {
      const changed = renamedProperties(values(record), (key, path) => ({ record, key, path }), rename);
      for (const [key, value] of changed) writes.push([record, key, value]);
    }
  }
  return writes;
}

function settingsWrites(settings: Entity, stored: PlainRecord, rename: ReferenceRename): FileReferenceWrite[] {
  const writes: FileReferenceWrite[] = [];
  const { soundtrack } = stored;
  if (isPlainRecord(soundtrack) && Array.isArray(soundtrack.files)) {
    const { files } = soundtrack as unknown as Soundtrack;
    // Entries that are no strings pass through unchanged, so the others keep their index.
    const renamed = files.map((file, index) =>
      typeof file === 'string' ? rename(file, { record: settings, key: 'soundtrack', path: ['files', index] }) : file,
    );
    // `map` gives a new array even when no name changed, so the items are compared one by one to
    // avoid a needless write.
    if (renamed.some((file, index) => file !== files[index])) {
      writes.push([settings, 'soundtrack', { ...soundtrack, files: renamed }]);
    }
  }
  const unread = settings instanceof SharedMap ? readUnreadContent(settings, stored[UNREAD]) : undefined;
  if (unread) {
    // Every path in the unread content gets this same place. The content is put into an otherwise
    // empty presentation so that the usual renaming can walk it, and it is written back as JSON
    // text only if a different object comes out.
    const place = { record: settings, key: UNREAD, path: [] };
    const alone = { format: FORMAT_VERSION, type: 'presentation', id: '', theme: '', slides: [], unread } as const;
    const renamed = renamePresentationFiles(alone, (path) => rename(path, place)).unread;
    if (renamed !== unread) writes.push([settings, UNREAD, JSON.stringify(renamed)]);
  }
  return writes;
}

function slideWrites(slide: Entity, stored: PlainRecord, rename: ReferenceRename): FileReferenceWrite[] {
  const writes: FileReferenceWrite[] = [];
  const { background } = stored;
  if (isPlainRecord(background) && isPlainRecord(background.image)) {
    const placeOf = (key: string, path: readonly string[]): FileReferencePlace => ({
      record: slide,
      key: 'background',
      path: ['image', key, ...path],
    });
    const changed = renamedProperties(background.image, placeOf, rename);
    if (changed.length > 0) {
      // All renamed fields go into one write of the whole background. Separate writes under the
      // same key would replace each other, and only the last would remain.
      const image = { ...background.image, ...Object.fromEntries(changed) };
      writes.push([slide, 'background', { ...background, image }]);
    }
  }
  // Overrides are stored one property to a key, so they are gathered by object first to give
  // `renamedProperties` a record like that of an element. The stored key is put together again for
  // each write.
  const overrides = new Map<string, Record<string, unknown>>();
  for (const [key, value] of Object.entries(stored)) {
    const name = parseSlideKey(key);
    if (name?.kind !== 'override') continue;
    const properties = overrides.get(name.objectId) ?? {};
    properties[name.property] = value;
    overrides.set(name.objectId, properties);
  }
  for (const [objectId, properties] of overrides) {
    const placeOf = (key: string, path: readonly string[]): FileReferencePlace => ({
      record: slide,
      key: overrideKey(objectId, key),
      path,
    });
    for (const [key, value] of renamedProperties(properties, placeOf, rename)) {
      writes.push([slide, overrideKey(objectId, key), value]);
    }
  }
  return writes;
}

/**
 * Dresses the properties up as an override entry so that the rules for object entries find the
 * files in them, and returns only the top-level properties whose value changed.
 */
function renamedProperties(
  properties: PlainRecord,
  placeOf: (key: string, path: readonly string[]) => FileReferencePlace,
  rename: ReferenceRename,
): (readonly [key: string, value: unknown])[] {
  const entry = { type: 'override', properties } as const;
  const renamed = renameObjectEntryFiles(entry, (path, field) => {
    // A field such as `a.b.c` splits into the key `a` and the inner path `b`, `c`; without a dot
    // the inner path is empty.
    const [key = field, ...inside] = field.split('.');
    return rename(path, placeOf(key, inside));
  });
  // Getting the same entry back means that nothing was renamed. The check of the type narrows the
  // result so that its properties can be read.
  if (renamed === entry || renamed.type !== 'override') return [];
  return Object.entries(renamed.properties).filter(([key, value]) => value !== properties[key]);
}

/** Where a reference stands, for those who don't know the document. */
export interface ReferenceOwner {
  /** None for what the whole presentation names. */
  readonly slideId?: string;
  readonly objectId?: string;
  /**
   * For an override this is the name of the property alone, without the object's id.
   */
  readonly key: string;
}

/**
 * Renames files in the document, in one transaction. Says whether there was anything to rename.
 *
 * @param changes limits the search to what these touched
 */
export function rewriteFileReferences(
  handles: SharedDocumentHandles,
  changes: TypeChanges | undefined,
  rename: (path: string, owner: ReferenceOwner) => string,
  origin: unknown,
): boolean {
  // Without changes `touched` stays undefined and the whole document is searched; an empty set
  // ends the search at once.
  const touched = changes && touchedSequences(changes);
  if (touched?.size === 0) return false;
  // An untouched entity reads as an empty record, which yields no writes and spares reading its
  // sequence.
  const values = (entity: Entity): PlainRecord =>
    touched && !touched.has(sequenceOf(entity)!) ? {} : readSequenceValues(entity);
  const slideIds = changes && changedSlideIds(changes, handles, false);
  // Only the registry of slides is narrowed by id. Registries of elements pass whole, since
  // `values` already empties the untouched ones.
  const entries = (registry: Registry): [string, Entity][] =>
    [...registry.entries()].filter(([id]) => registry !== handles.slides || !slideIds || slideIds.has(id));
  const writes = renameFileReferences(
    handles,
    (path, place) => {
      // A path whose place has no owner stays as it is, and the caller's `rename` never hears of
      // it.
      const owner = ownerOf(place);
      return owner ? rename(path, owner) : path;
    },
    { values, entries },
  );
  if (writes.length === 0) return false;
  // Grouping gives each record a single call, so its sequence is read once and changes that belong
  // to one stored unit are planned together.
  const byRecord = new Map<Entity, [string, unknown][]>();
  for (const [record, key, value] of writes) appendTo(byRecord, record, [key, value]);
  handles.doc.transact(() => {
    for (const [record, recordWrites] of byRecord) writeSequenceValues(record, recordWrites);
  }, origin);
  return true;
}

/**
 * Holds the changed types and also the sequences of changed maps, because `rewriteFileReferences`
 * looks entities up by their sequence.
 */
function touchedSequences(changes: TypeChanges): Set<SharedType> {
  const touched = new Set<SharedType>();
  for (const type of changes.keys()) {
    touched.add(type);
    const sequence = type instanceof SharedMap ? sequenceOf(type) : undefined; // a map that is new holds a new one
    if (sequence) touched.add(sequence);
  }
  return touched;
}

function ownerOf({ record, key }: FileReferencePlace): ReferenceOwner | undefined {
  const context = elementContextOf(record);
  if (context?.kind === 'element') {
    // An element that its registry can't find has no owner, so its references are left alone.
    const objectId = context.registry.elementOf(record as ElementRecord)?.inc.id;
    return objectId === undefined ? undefined : { slideId: context.registry.slideId, objectId, key };
  }
  if (!(record instanceof SharedMap)) return undefined;
  const slideId = slideIdOf(record);
  // A map that belongs to no slide is taken for the settings, and its owner has only a key.
  if (slideId === undefined) return { key };
  const name = parseSlideKey(key);
  return name?.kind === 'override' ? { slideId, objectId: name.objectId, key: name.property } : { slideId, key };
}

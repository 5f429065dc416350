/**
 * The objects of a scene, which is a slide, a layout or a master. Its file has its own objects in `objects`, back to
 * front, with the ids of inherited ones among them where these have a place; and what it changes of inherited objects
 * in `overrides`. Memory has one entry for each object.
 *
 * A record that can't be read is left out alone. Where it isn't even clear which objects there are, the whole scene is.
 */
import { compareText } from '../../base/data/lists.ts';
import { isRecord, namedRecord, ownEntry, type PlainRecord } from '../../base/data/plain-data.ts';
import { validStableId } from '../../base/text/stable-ids.ts';
import { reportMissingKey, requiredRecord } from '../../issues/refusal-issues.ts';
import type { KeyPath } from '../../messages/any-message.ts';
import { missingKeyRefusal } from '../../messages/author-message.ts';
import type { AuthorMessage } from '../../messages/message-record.ts';
import { FRAME_KEYS } from '../../objects/catalogue/key-families.ts';
import { compareObjectSourceKeys } from '../../objects/catalogue/object-keys.ts';
import { isObjectType, isPlaceholderType } from '../../objects/object-types.ts';
import type { ObjectEntry, OwnObjectEntry } from '../../objects/records/object-record.ts';
import { readObjectWithMedia } from '../../objects/records/read-object.ts';
import { objectSourceEntries } from '../../objects/records/write-object.ts';
import { readOverride, readsLayoutKey } from './read-override.ts';
import type { ObjectEntries } from './records.ts';
import { reportObject, type SceneReading } from './scene-reading.ts';
import { readPlaceholderMark, themeObjectAllowed } from './theme-object-rules.ts';

export interface SceneObjects {
  readonly entries: ObjectEntries;
  /** All objects from back to front, present when an inherited one has a place. */
  readonly order?: readonly string[];
  /** Own objects that are in the file but couldn't be read. */
  readonly unreadObjects?: readonly string[];
}

// Reading

/** Nothing when the objects of the scene can't be told; the issues say why. */
export function parseObjectEntries(
  { overrides, objects }: { readonly overrides?: unknown; readonly objects?: unknown },
  scene: SceneReading,
): SceneObjects | undefined {
  const { path } = scene;
  const entries = namedRecord<ObjectEntry>();
  const isWhole = overrides === undefined || readOverrides(overrides, entries, scene);
  if (objects === undefined) return isWhole ? { entries } : undefined;
  if (!Array.isArray(objects)) {
    const at = [...path, 'objects'];
    reportObject(scene, 'invalid-objects', { code: 'file.objects-array', values: { at } }, at);
    return undefined;
  }

  const list = new ObjectList(scene, entries);
  const failed = objects.filter((item: unknown, index) =>
    typeof item === 'string' ? !list.placeInherited(item, index) : !list.readOwn(item, index),
  );
  if (!isWhole || failed.length > 0) return undefined;
  const unread = [...list.unread].filter((id) => !Object.hasOwn(entries, id));
  return {
    entries,
    ...(list.placed.size > 0 && { order: [...list.sequence] }),
    ...(unread.length > 0 && { unreadObjects: unread }),
  };
}

function readOverrides(overrides: unknown, entries: Record<string, ObjectEntry>, scene: SceneReading): boolean {
  const record = requiredRecord(overrides, [...scene.path, 'overrides'], scene.issues);
  if (!record) return false;
  let isWhole = true;
  for (const [id, value] of Object.entries(record)) {
    const entry = readOverride(id, value, scene);
    if (!entry) isWhole = false;
    else if (entry !== 'passed-over') entries[id] = entry;
  }
  return isWhole;
}

/** The list of objects while it is read. */
class ObjectList {
  /** Inherited objects that have a place. */
  readonly placed = new Set<string>();
  readonly sequence = new Set<string>();
  readonly unread = new Set<string>();

  constructor(
    readonly scene: SceneReading,
    readonly entries: Record<string, ObjectEntry>,
  ) {}

  /** False when the list can't be read with this item. */
  placeInherited(id: string, index: number): boolean {
    const { path, inherits } = this.scene;
    const list = [...path, 'objects'];
    const at = [...list, index];
    if (!inherits) {
      const message: AuthorMessage = { code: 'file.uninherited-order-id', values: { at, id } };
      return this.refuse('invalid-objects', message, at);
    }
    if (!validStableId(id)) {
      return this.refuse('invalid-object-id', { code: 'file.object-entry', values: { at } }, at);
    }
    if (this.placed.has(id) || this.entries[id]?.type === 'own') {
      const message: AuthorMessage = { code: 'file.object-repeated', values: { id, at: list } };
      return this.refuse('duplicate-object-id', message, [...list, id]);
    }
    this.placed.add(id);
    this.sequence.add(id);
    return true;
  }

  readOwn(item: unknown, index: number): boolean {
    const { path, issues, formatReading, theme } = this.scene;
    const place = [...path, 'objects', index];
    const record = requiredRecord(item, place, issues);
    if (!record) return false;
    const { id, type } = record;
    if (id === undefined) {
      reportMissingKey('id', place, issues);
      return false;
    }
    if (!validStableId(id)) {
      const at = [...place, 'id'];
      return this.refuse('invalid-object-id', { code: 'file.stable-id', values: { at } }, at);
    }

    const at = [...path, 'objects', id];
    if (this.isRepeated(id, at)) return true;
    this.unread.add(id); // until it has an entry
    const prepared = this.hasOwnType(type, at) ? this.prepared(id, record, at) : undefined;
    if (!prepared) return true;
    const { source, placeholder } = prepared;
    const read = readObjectWithMedia(id, source, at, issues, formatReading, theme !== undefined);
    if (read) this.entries[id] = { type: 'own', ...read, ...(placeholder !== undefined && { placeholder }) };
    if (read || typeof type !== 'string' || isObjectType(type)) this.sequence.add(id);
    return true;
  }

  private isRepeated(id: string, at: KeyPath): boolean {
    const entry = this.entries[id];
    if (this.placed.has(id) || entry?.type === 'own') {
      const values = { id, at: at.slice(0, -1) };
      this.refuse('duplicate-object-id', { code: 'file.object-repeated', values }, at);
      return true;
    }
    if (entry) {
      this.refuse('duplicate-object-id', { code: 'file.object-owned-and-overridden', values: { id } }, at);
    }
    return entry !== undefined;
  }

  /** Whether the scene can have an object of the type. A record without one is often meant as an override. */
  private hasOwnType(type: unknown, at: KeyPath): boolean {
    const { inherits, theme } = this.scene;
    const place = [...at, 'type'];
    if (type === undefined) {
      const missing = missingKeyRefusal(at, 'type').authorMessage;
      const reasons = [missing, { code: 'file.inherited-change' }] as const;
      return this.refuse('missing-key', inherits ? { code: 'file.reasons', values: { reasons } } : missing, place);
    }
    if (theme) return true;
    if (type === 'camera') return this.refuse('camera-outside-master', { code: 'file.own-camera' }, place);
    if (type === 'world') return this.refuse('world-outside-master', { code: 'file.own-world' }, place);
    return true;
  }

  /** The record without its mark as a placeholder, which the entry keeps. */
  private prepared(
    id: string,
    record: PlainRecord,
    at: KeyPath,
  ): { readonly source: PlainRecord; readonly placeholder?: true | string } | undefined {
    if (this.scene.theme) {
      const mark = themeObjectAllowed(id, record, at, this.scene) && readPlaceholderMark(id, record, at, this.scene);
      if (!mark) return undefined;
      const { placeholder: _placeholder, ...source } = record;
      return { source, ...(mark.mark && { placeholder: true }) };
    }
    const { 'placeholder-layout': layout, ...source } = record;
    const takesLayout = isObjectType(record.type) && isPlaceholderType(record.type);
    if (layout === undefined || !takesLayout) return { source: record };
    return readsLayoutKey(layout, at, this.scene) ? { source, placeholder: layout } : undefined;
  }

  private refuse(code: string, message: AuthorMessage, at: KeyPath): false {
    reportObject(this.scene, code, message, at);
    return false;
  }
}

// Writing

/** The entry as files hold it; null for a removal. */
export function objectEntrySource(id: string, entry: ObjectEntry): PlainRecord | null {
  if (entry.type === 'removal') return null;
  if (entry.type === 'override') {
    const properties = Object.entries(entry.properties).filter(([, value]) => value !== undefined);
    const sorted = properties.sort(([a], [b]) => compareObjectSourceKeys(a, b));
    return Object.fromEntries(sorted.map(([key, value]) => [key, key === 'frame' ? frameInOrder(value) : value]));
  }
  return ownObjectSource(id, entry);
}

/** The order in which its sides were changed is nothing that files tell. */
function frameInOrder(frame: unknown): unknown {
  if (!isRecord(frame)) return frame;
  const known = FRAME_KEYS.filter((key) => Object.hasOwn(frame, key));
  return { ...Object.fromEntries(known.map((key) => [key, frame[key]])), ...frame };
}

function ownObjectSource(id: string, { object, retained, ...companions }: OwnObjectEntry): PlainRecord {
  const record = object.id === id ? object : { ...object, id };
  const source = objectSourceEntries(record, companions, retained);
  return Object.fromEntries(source.map(({ key, value }) => [key, value]));
}

/** The members `overrides` and `objects` of a scene's record, each only when it says something. */
export function sceneObjectsSource({ entries, order }: SceneObjects): {
  readonly overrides?: PlainRecord;
  readonly objects?: readonly (PlainRecord | string)[];
} {
  const changes = Object.entries(entries).filter(([, { type }]) => type !== 'own');
  const sorted = changes.sort(([a], [b]) => compareText(a, b));
  const overrides = sorted.map(([id, entry]) => [id, objectEntrySource(id, entry)] as const);

  const own = Object.keys(entries).filter((id) => entries[id]!.type === 'own');
  const placed = new Set(order);
  const objects = [...placed, ...own.filter((id) => !placed.has(id))].map((id) => {
    const entry = ownEntry(entries, id);
    return entry?.type === 'own' ? ownObjectSource(id, entry) : id;
  });
  return {
    ...(overrides.length > 0 && { overrides: namedRecord(overrides) }),
    ...(objects.length > 0 && { objects }),
  };
}

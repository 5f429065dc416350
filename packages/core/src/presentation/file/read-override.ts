/**
 * Changes that a scene makes to an inherited object. An override doesn't say what kind of object it changes, so each
 * value is right when any kind of object could hold it; what the object can't take is told when the scene is built.
 */
import { isRecord, type PlainRecord } from '../../base/data/plain-data.ts';
import { validStableId } from '../../base/text/stable-ids.ts';
import { memberRefusalIssue, reportUnknownKeys, requiredRecord } from '../../issues/refusal-issues.ts';
import type { KeyPath } from '../../messages/any-message.ts';
import { compareObjectSourceKeys, PRESENTATION_OBJECT_SOURCE_KEYS } from '../../objects/catalogue/object-keys.ts';
import type { ObjectSourceKey } from '../../objects/catalogue/object-properties.ts';
import { CAMERA_ID, PRESENTATION_OBJECT_TYPES, WORLD_OBJECT_ID, type ObjectType } from '../../objects/object-types.ts';
import type { OverrideObjectEntry, RemovalObjectEntry } from '../../objects/records/object-record.ts';
import { changedKeyFormat, LAYOUT_KEY, overrideKeyFormat } from '../../objects/records/record-formats.ts';
import { keepsUnknownKey } from '../../values/format-reading.ts';
import type { AnyOfFormat } from '../../values/formats.ts';
import { readFormatValue } from '../../values/read-value.ts';
import { reportObject, type SceneReading } from './scene-reading.ts';
import { themeObjectAllowed } from './theme-object-rules.ts';

/** The keys that an override may hold, beside those that fill a placeholder. */
const OVERRIDE_KEYS = keysOf(PRESENTATION_OBJECT_TYPES);

/** Objects whose ids tell what they are. */
const FIXED_KEYS: ReadonlyMap<string, { readonly type: ObjectType; readonly keys: ReadonlySet<string> }> = new Map(
  (
    [
      [CAMERA_ID, 'camera'],
      [WORLD_OBJECT_ID, 'world'],
    ] as const
  ).map(([id, type]) => [id, { type, keys: keysOf([type]) }]),
);

function keysOf(types: readonly ObjectType[]): ReadonlySet<string> {
  const keys = new Set(types.flatMap((type) => [...PRESENTATION_OBJECT_SOURCE_KEYS[type]]));
  keys.delete('type');
  return new Set([...keys].sort(compareObjectSourceKeys));
}

/** `passed-over` leaves out the override alone; nothing means that the scene's objects can't be told. */
export function readOverride(
  id: string,
  value: unknown,
  scene: SceneReading,
): OverrideObjectEntry | RemovalObjectEntry | 'passed-over' | undefined {
  const { path, issues, formatReading, theme } = scene;
  const at = [...path, 'overrides', id];
  if (!validStableId(id)) {
    reportObject(scene, 'invalid-object-id', { code: 'file.object-id', values: { id } }, at);
    return undefined;
  }
  if (value === null) return { type: 'removal' };
  const record = requiredRecord(value, at, issues);
  if (!record) return undefined;

  const filling = theme ? {} : readFilling(record, at, scene);
  if (!filling) return undefined;
  const { type, 'placeholder-layout': layout, ...properties } = record;
  if (type !== undefined && filling.type === undefined && !keepsUnknownKey('type', formatReading)) {
    const code = theme ? 'file.override-type' : 'file.override-fill-type';
    reportObject(scene, 'unknown-key', { code, values: { at } }, [...at, 'type'], 'type');
    return 'passed-over';
  }
  const changes = theme && layout !== undefined ? { 'placeholder-layout': layout, ...properties } : properties;
  const read = readChanges(id, changes, at, scene);
  if (theme && !themeObjectAllowed(id, read, at, scene)) return undefined;
  return { type: 'override', properties: { ...filling, ...read } };
}

/** What fills a placeholder of a layout with other content. Nothing when it contradicts itself. */
function readFilling(record: PlainRecord, at: KeyPath, scene: SceneReading): PlainRecord | undefined {
  const { type, file, 'placeholder-layout': layout } = record;
  const isFilled = type === 'chart' || type === 'table';
  if (isFilled && file !== undefined) {
    reportObject(scene, 'invalid-value', { code: 'file.override-fill', values: { at } }, [...at, 'type']);
    return undefined;
  }
  if (layout !== undefined && !readsLayoutKey(layout, at, scene)) return undefined;
  return { ...(layout !== undefined && { 'placeholder-layout': layout }), ...(isFilled && { type }) };
}

/** Reports a `placeholder-layout` that names no layout. */
export function readsLayoutKey(value: unknown, at: KeyPath, scene: SceneReading): value is string {
  const place = [...at, 'placeholder-layout'];
  try {
    readFormatValue(LAYOUT_KEY, value, place, scene.formatReading);
    return true;
  } catch (error) {
    memberRefusalIssue(error, place, scene.issues, 'invalid-placeholder');
    return false;
  }
}

/** The changes that can be read, in the order in which files list them. */
function readChanges(id: string, changes: PlainRecord, at: KeyPath, scene: SceneReading): PlainRecord {
  const { issues, formatReading, theme } = scene;
  const keys = FIXED_KEYS.get(id)?.keys ?? OVERRIDE_KEYS;
  reportUnknownKeys(changes, keys, at, issues, formatReading);
  const read = Object.entries(changes).flatMap(([key, value]): [string, unknown][] => {
    if (value === undefined || !keys.has(key)) return [];
    const place = [...at, key];
    try {
      const format = changeFormat(id, key as ObjectSourceKey, theme !== undefined);
      return [[key, asGiven(readFormatValue(format, value, place, formatReading), value)]];
    } catch (error) {
      memberRefusalIssue(error, place, issues, 'invalid-value', formatReading);
      return [];
    }
  });
  return Object.fromEntries(read.sort(([a], [b]) => compareObjectSourceKeys(a, b)));
}

const fixedFormats = new Map<string, AnyOfFormat>();

function changeFormat(id: string, key: ObjectSourceKey, theme: boolean): AnyOfFormat {
  const type = FIXED_KEYS.get(id)?.type;
  if (!type) return overrideKeyFormat(key, { theme });
  const name = `${type} ${key} ${theme}`;
  let format = fixedFormats.get(name);
  if (!format) fixedFormats.set(name, (format = changedKeyFormat(key, [type], { theme })));
  return format;
}

/** What was read without the defaults that reading added: of a record, an override may mean to change one part. */
function asGiven(read: unknown, given: unknown): unknown {
  if (Array.isArray(read)) {
    return Array.isArray(given) && given.length === read.length
      ? read.map((item, index) => asGiven(item, given[index]))
      : read;
  }
  if (!isRecord(read) || !isRecord(given)) return read;
  const parts = Object.keys(read).filter((key) => given[key] !== undefined);
  return Object.fromEntries(parts.map((key) => [key, asGiven(read[key], given[key])]));
}

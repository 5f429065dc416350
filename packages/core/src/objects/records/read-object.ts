/**
 * Object records from files.
 *
 * A presentation is often written by hand or by a program that guesses. So each object is read by itself: what is
 * wrong with it becomes an issue at its place, and the other objects of the slide don't suffer.
 */
import type { PlainRecord } from '../../base/data/plain-data.ts';
import { errorCount, pushIssue } from '../../issues/issue-list.ts';
import type { Issue } from '../../issues/issue.ts';
import { memberRefusalIssue } from '../../issues/refusal-issues.ts';
import type { KeyPath } from '../../messages/any-message.ts';
import type { AuthorMessage } from '../../messages/message-record.ts';
import { keepsUnknown, readsNewerMinor, type FormatReading } from '../../values/format-reading.ts';
import { newerRecordRefusal } from '../../values/record-keys.ts';
import { OBJECT_REQUIRED_KEYS, PRESENTATION_OBJECT_SOURCE_KEYS } from '../catalogue/object-keys.ts';
import { CAMERA_ID, isObjectType, WORLD_OBJECT_ID, type ObjectType } from '../object-types.ts';
import { keyOptions, readKey, type ObjectReadContext } from './object-fields.ts';
import { objectKeyRefusals } from './object-key-refusals.ts';
import { readObjectOfKind } from './object-kinds.ts';
import type { ObjectFile, ObjectRecord } from './object-record.ts';
import type { WebVideo } from './property-values.ts';
import { normalizeWebVideo } from './web-video-links.ts';

/** An object with what travels beside its record. */
export interface ReadObject {
  readonly object: ObjectRecord;
  readonly file?: ObjectFile;
  readonly webVideo?: WebVideo;
}

/** Nothing means that the object is left out; the issues say why. */
export function readObjectWithMedia(
  id: string,
  source: PlainRecord,
  path: KeyPath,
  issues: Issue[],
  reading?: FormatReading,
  theme = false,
): ReadObject | undefined {
  const startErrors = errorCount(issues);
  const type = checkObjectRecordType(id, source, path, issues, reading);
  if (!type) return undefined;
  const options = keyOptions(source, type, theme);
  const context: ObjectReadContext = { id, type, source, path, issues, startErrors, reading, options };
  const object = readObjectOfKind(context);
  const media = object && readMedia(context);
  return media && { object, ...media };
}

/** The kind of the object, once its keys have been checked. What is wrong with them is told here. */
function checkObjectRecordType(
  id: string,
  source: PlainRecord,
  path: KeyPath,
  issues: Issue[],
  reading?: FormatReading,
): ObjectType | undefined {
  const { type } = source;
  if (!isObjectType(type)) {
    refuseType(source, path, issues, reading);
    return undefined;
  }
  const reserved = reservedIdRefusal(id, type);
  if (reserved) {
    pushIssue(issues, 'error', 'velc', reserved.issue, reserved.message, path);
    return undefined;
  }
  objectKeyRefusals(source, type, path, reading, ({ key, issue, message }) => {
    const subject = issue === 'unknown-key' ? key : undefined;
    pushIssue(issues, 'error', 'velc', issue, message, [...path, key], { subject });
  });
  return type;
}

/** A kind that a newer version added is left out without a word, unless its keys show that it is none. */
function refuseType(source: PlainRecord, path: KeyPath, issues: Issue[], reading: FormatReading | undefined): void {
  if (typeof source.type !== 'string' || !readsNewerMinor(reading)) {
    pushIssue(issues, 'error', 'velc', 'invalid-object-type', { code: 'file.object-type' }, [...path, 'type']);
    return;
  }
  const misspelt = newerRecordRefusal(source, path);
  if (misspelt) memberRefusalIssue(misspelt, path, issues, 'unknown-key', reading);
  else keepsUnknown(reading);
}

/** Only the camera and the World of a master have their ids. */
function reservedIdRefusal(id: string, type: ObjectType): { issue: string; message: AuthorMessage } | undefined {
  if ((type === 'camera') !== (id === CAMERA_ID)) {
    const message: AuthorMessage =
      type === 'camera'
        ? { code: 'file.camera-elsewhere', values: { id } }
        : { code: 'file.camera-id-taken', values: { type } };
    return { issue: 'reserved-camera-id', message };
  }
  if ((type === 'world') !== (id === WORLD_OBJECT_ID)) {
    const message: AuthorMessage =
      type === 'world'
        ? { code: 'file.world-elsewhere', values: { id } }
        : { code: 'file.world-id-taken', values: { type } };
    return { issue: 'reserved-world-id', message };
  }
  return undefined;
}

/** The file or the video that the object shows. Nothing when it can't be read and the object is nothing without it. */
function readMedia(context: ObjectReadContext): Omit<ReadObject, 'object'> | undefined {
  const { type, source } = context;
  if (type === 'web-video') {
    const url = readKey(context, 'url');
    const poster = source.poster === undefined ? undefined : readKey(context, 'poster');
    const webVideo = normalizeWebVideo({ url, poster });
    return webVideo && { webVideo };
  }
  if (source.file === undefined || !PRESENTATION_OBJECT_SOURCE_KEYS[type].has('file')) return {};
  const file = readKey(context, 'file') as ObjectFile | undefined;
  if (file !== undefined) return { file };
  return OBJECT_REQUIRED_KEYS[type].has('file') ? undefined : {};
}

/**
 * New objects from their descriptions: what an author, an agent or a paste writes becomes the record of an object, or
 * is refused with the place of what is wrong.
 *
 * A description has the keys of memory (`fontSize`). It is put into the form of files and read by their reader, so that
 * no edit makes what the next opening would refuse.
 */
import { isRecord, type PlainRecord } from '../base/data/plain-data.ts';
import { presentationMediaTypeForPath, isPresentationFilePath } from '../base/names/member-paths.ts';
import { kebabCaseKey } from '../base/text/keys.ts';
import type { Issue } from '../issues/issue.ts';
import type { KeyPath } from '../messages/any-message.ts';
import { coded } from '../messages/author-message.ts';
import { locationText } from '../messages/format-message.ts';
import type { AuthorMessage } from '../messages/message-record.ts';
import { grownSides, NO_GROWN_SIDES, type GrownSides } from '../objects/catalogue/grown-sides.ts';
import { canonicalSourceForms } from '../objects/catalogue/spatial-values.ts';
import { fileChartTable } from '../objects/charts/cell-numbers.ts';
import {
  isFixedObjectType,
  isObjectType,
  LIGHT_TYPES,
  presentationObjectHolds,
  type ObjectType,
} from '../objects/object-types.ts';
import { holdsWords, wordsWithout } from '../objects/object-words.ts';
import { objectKeyRefusals, type ObjectKeyRefusal } from '../objects/records/object-key-refusals.ts';
import { objectModelKey } from '../objects/records/object-key-names.ts';
import type { TextObject } from '../objects/records/object-record.ts';
import type { Frame } from '../objects/records/property-values.ts';
import { sourceOfEdit } from '../objects/records/read-object-key.ts';
import { readObjectWithMedia, type ReadObject } from '../objects/records/read-object.ts';
import { normalizePresentationTextValue } from '../words/rich-text/stored-words.ts';
import { storedPathInput } from './path-input.ts';

/** A new object with what travels beside its record. */
export interface InsertedObject extends ReadObject {
  /** Absent for objects that hold no words. */
  readonly text?: string;
}

export interface InsertOptions {
  /** Where the description stands in the operation. */
  readonly at?: KeyPath;
  /** A path is given by its geometry, as records hold it, and not by places on the slide. */
  readonly stored?: boolean;
  /** The object goes into a layout or a master, whose files are those of the theme. */
  readonly theme?: boolean;
}

/** What a new chart shows until it gets numbers of its own. */
export const DEFAULT_CHART_MARKDOWN = [
  '| | A | B |',
  '| --- | --- | --- |',
  '| 1 | 4 | 2 |',
  '| 2 | 5 | 3 |',
  '| 3 | 7 | 5 |',
].join('\n');

export function insertObjectSource(value: unknown, id: string, options: InsertOptions = {}): InsertedObject {
  const { at = ['insertObject', 'object'], stored = false, theme = false } = options;
  if (!isRecord(value) || !isObjectType(value.type)) throw new TypeError(`${locationText(at)} must be a typed object`);
  const { type } = value;
  if (isFixedObjectType(type)) throw coded(new TypeError(), { code: 'edit.insert-fixed', values: { at, type } });

  const { id: _, text, ...described } = value;
  const input = type === 'path' && !stored ? storedPathInput(described, at) : described;
  const source = sourceOfInput(id, input, type, at);
  if (!theme) refuseOtherFiles(source.file, type, at);

  const grows = type === 'table' ? TRACKED_SIDES : type === 'text' ? grownSides(input) : NO_GROWN_SIDES;
  const read = readStrictly(id, withoutGrownSides(source, grows), at, theme);
  const words = insertedWords(read.object, text, at);
  return {
    ...read,
    ...(type === 'text' && { object: drawnText(read.object as TextObject, input.frame as Partial<Frame>, grows, at) }),
    ...(words !== undefined && { text: words }),
  };
}

// Keys

/** The description in the form of files, once its keys are known to belong to the kind. */
function sourceOfInput(id: string, input: PlainRecord, type: ObjectType, at: KeyPath): PlainRecord {
  const unknown: string[] = [];
  const source: Record<string, unknown> = { id };
  for (const [key, value] of Object.entries(input)) {
    if (value === undefined) continue;
    const sourceKey = type === 'audio' && key === 'iconPosition' ? 'frame' : kebabCaseKey(key);
    if (objectModelKey(type, sourceKey) !== key) unknown.push(key);
    else if (value === null) throw new TypeError(`${locationText([...at, sourceKey])} cannot be null`);
    else source[sourceKey] = sourceOfEdit(sourceKey, value);
  }
  refuseKeys(source, type, unknown, at);
  return source;
}

function refuseKeys(source: PlainRecord, type: ObjectType, unknown: string[], at: KeyPath): void {
  const missing: string[] = [];
  const dependent: AuthorMessage[] = [];
  objectKeyRefusals(source, type, at, undefined, (refusal) => {
    const name = objectModelKey(type, refusal.key);
    if (dependsOnAnother(refusal)) dependent.push(refusal.message);
    else (refusal.issue === 'unknown-key' ? unknown : missing).push(name);
  });
  if (unknown.length > 0 || missing.length > 0) {
    throw coded(new TypeError(), { code: 'file.record-keys', values: { at, unknown, missing } });
  }
  if (type === 'light' && !LIGHT_TYPES.some((each) => each === source['light-type'])) {
    throw coded(new TypeError(), { code: 'file.light-type', values: { at, words: LIGHT_TYPES } });
  }
  if (dependent[0]) throw coded(new TypeError(), dependent[0]);
}

/** Whether only another value of the record makes the key wrong, or makes it necessary. */
function dependsOnAnother({ neededBy, message }: ObjectKeyRefusal): boolean {
  return neededBy !== undefined || message.code === 'file.light-key' || message.code === 'file.light-intensity';
}

// Values

function refuseOtherFiles(file: unknown, type: ObjectType, at: KeyPath): void {
  if (file === undefined || presentationObjectHolds(type) !== 'file') return;
  if (!isPresentationFilePath(file)) {
    throw new TypeError(`${locationText(at)}.file must be a file in the presentation's media or generated folder`);
  }
  if (type !== 'model' && presentationMediaTypeForPath(file) !== type) {
    throw new TypeError(`${locationText(at)}.file does not match ${type} object`);
  }
}

function readStrictly(id: string, source: PlainRecord, at: KeyPath, theme: boolean): ReadObject {
  const issues: Issue[] = [];
  const read = readObjectWithMedia(id, source, at, issues, undefined, theme);
  const refused = issues.find(({ severity }) => severity === 'error')?.authorMessage;
  if (refused) throw coded(new TypeError(), refused);
  if (!read) throw new TypeError(`${locationText(at)} must be a typed object`);
  return read;
}

function insertedWords(object: ReadObject['object'], text: unknown, at: KeyPath): string | undefined {
  if (presentationObjectHolds(object.type) !== 'words') {
    if (text === undefined) return undefined;
    throw new TypeError(`${locationText(at)}.text is allowed only for text, table, chart, or shape objects`);
  }
  if (text !== undefined && typeof text !== 'string') throw new TypeError(`${locationText(at)}.text must be a string`);
  const words = text === undefined ? '' : normalizePresentationTextValue(text);
  if (object.type === 'chart') return fileChartTable(holdsWords(words) ? words : DEFAULT_CHART_MARKDOWN);
  if (object.type === 'shape' && text === undefined) return undefined;
  return holdsWords(words) ? words : wordsWithout(object);
}

// Sides that follow from what is inside

/** A table is as large as its columns and rows. */
const TRACKED_SIDES: GrownSides = { width: true, height: true };

/** Files leave out the sides that grow; a description may tell how long they are drawn. */
function withoutGrownSides(source: PlainRecord, grows: GrownSides): PlainRecord {
  if (!isRecord(source.frame)) return source;
  const kept = Object.entries(source.frame).filter(([side]) => !isGrown(side, grows));
  return { ...source, frame: Object.fromEntries(kept) };
}

function isGrown(side: string, grows: GrownSides): boolean {
  return (side === 'width' && grows.width) || (side === 'height' && grows.height);
}

function drawnText(text: TextObject, frame: Partial<Frame>, grows: GrownSides, at: KeyPath): TextObject {
  const { width = text.frame.width, height = text.frame.height } = frame;
  if ((!grows.width || frame.width === undefined) && (!grows.height || frame.height === undefined)) return text;
  // A side that nobody has measured yet is 0, which no file may say.
  const sides = canonicalSourceForms.frame({ x: 0, y: 0, width: width || 1, height: height || 1 }, [...at, 'frame']);
  return {
    ...text,
    frame: {
      x: text.frame.x,
      y: text.frame.y,
      width: width && sides.width,
      height: height && Math.max(sides.height, text.minHeight ?? 0),
    },
  };
}

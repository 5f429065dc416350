/**
 * Objects in the spelling of files, in which overrides are written, and back. The record goes that way; what the object
 * shows beside it (its words, its file) is set aside and put back afterwards.
 */
import type { PlainRecord } from '../../base/data/plain-data.ts';
import type { ResourceScope } from '../../base/names/resource-keys.ts';
import type { Issue } from '../../issues/issue.ts';
import { authorMessageOf, coded } from '../../messages/author-message.ts';
import type { AuthorMessage } from '../../messages/message-record.ts';
import { readObjectWithMedia } from '../../objects/records/read-object.ts';
import { objectSourceEntries } from '../../objects/records/write-object.ts';
import { readingNewerMinor, type FormatReading } from '../../values/format-reading.ts';
import type { SlideObject } from '../resolution-types.ts';

/** The object as its file holds it, without its words. */
export function fileForm(object: SlideObject): PlainRecord {
  const { file, webVideo } = object;
  return Object.fromEntries(objectSourceEntries(object, { file, webVideo }).map(({ key, value }) => [key, value]));
}

/** Throws when no file could hold the object. */
export type FormReader = (form: PlainRecord) => SlideObject;

/** Reads the records of one object, and gives each what the object shows. */
export function formReader(object: SlideObject, isNewerMinor: boolean): FormReader {
  const shown = shownBeside(object);
  const isOfTheme = object.scope === 'theme' || object.posterScope === 'theme';
  return (form) => {
    const read = (reading?: FormatReading) => readForm(object.id, form, isOfTheme, reading);
    const record = isNewerMinor ? readingNewerMinor(read).value : read();
    return { ...record, ...shown };
  };
}

function readForm(id: string, form: PlainRecord, isOfTheme: boolean, reading: FormatReading | undefined): SlideObject {
  const issues: Issue[] = [];
  const read = readObjectWithMedia(id, form, [], issues, reading, isOfTheme);
  const reasons = issues.flatMap(({ severity, authorMessage }) =>
    severity === 'error' && authorMessage ? [authorMessage] : [],
  );
  if (reasons.length > 0) throw coded(new TypeError(), joined(reasons));
  if (!read) throw new BeyondThisVersion();
  return read.object;
}

function joined(reasons: readonly AuthorMessage[]): AuthorMessage {
  return reasons.length === 1 ? reasons[0]! : { code: 'file.reasons', values: { reasons } };
}

/** The record of a newer format means something that this version doesn't know. There is nothing to complain about. */
class BeyondThisVersion extends TypeError {}

/** Why no file could hold the record, if that can be told. Throws what is no refusal. */
export function formRefusal(error: unknown): AuthorMessage | undefined {
  const message = authorMessageOf(error);
  if (!message && !(error instanceof BeyondThisVersion)) throw error;
  return message;
}

export type ShownBeside = Pick<SlideObject, (typeof SHOWN_BESIDE)[number]>;

const SHOWN_BESIDE = ['text', 'file', 'scope', 'fileMap', 'posterScope', 'webVideo'] as const;

export function shownBeside(object: SlideObject): ShownBeside {
  return Object.fromEntries(
    SHOWN_BESIDE.flatMap((key) => (object[key] === undefined ? [] : [[key, object[key]]])),
  ) as ShownBeside;
}

export function withoutShownBeside(object: SlideObject): SlideObject {
  const entries = Object.entries(object).filter(([key]) => !(SHOWN_BESIDE as readonly string[]).includes(key));
  return Object.fromEntries(entries) as unknown as SlideObject;
}

/** The object with a file in place of the one it had. Without a scope the file is one of the presentation. */
export function withFile(object: SlideObject, file: string | undefined, scope: ResourceScope | undefined): SlideObject {
  const { file: _file, scope: _scope, fileMap: _fileMap, ...rest } = object;
  return { ...rest, ...(file !== undefined && { file, ...(scope && { scope }) }) } as SlideObject;
}

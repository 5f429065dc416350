/**
 * What both kinds of theme file have in common: the head that says what the file is, and the way in which a file of
 * a newer minor format is read without losing what this version doesn't know.
 */
import { isRecord, type PlainRecord } from '../base/data/plain-data.ts';
import { writeJsonValue, type JsonLayout } from '../base/json/write-json.ts';
import { authorMessageOf, inFileMessage } from '../messages/author-message.ts';
import type { AuthorMessage } from '../messages/message-record.ts';
import { retainJsonSpelling } from '../presentation/file/keep-json-spelling.ts';
import { mergeUnreadValue } from '../presentation/unread-content/merge.ts';
import type { UnreadContent } from '../presentation/unread-content/uses.ts';
import { readingNewerMinor, type FormatReading } from '../values/format-reading.ts';
import { FORMAT_VERSION, formatVersionStanding } from '../values/format-version.ts';
import { formatKeys, formatRequiredKeys, type RecordFormat } from '../values/formats.ts';
import { JsonReadError, parseJsonFile } from '../values/read-json.ts';
import { assertFormatKeys, requireFormatKeys } from '../values/record-keys.ts';
import { unpairedSurrogate, unpairedSurrogateRefusal } from '../values/unpaired-surrogates.ts';
import {
  asFileRefusal,
  NewerFormatError,
  refusedAt,
  ThemeFileRefusal,
  type ThemeFileWarning,
} from './file-refusals.ts';

type FileKind = 'master' | 'layout';

/** A file that was read, with what is odd about it. */
export interface ThemeFileReading<FileRecord> {
  readonly record: FileRecord;
  readonly warnings: readonly ThemeFileWarning[];
}

interface WithUnread {
  readonly unread?: UnreadContent;
}

/**
 * Reads a theme file: `read` gets its members once the head is right. `source` gives the record in its file form,
 * which tells what a newer file holds beyond it.
 */
export function readThemeFile<FileRecord extends WithUnread>(
  text: string,
  kind: FileKind,
  file: string,
  format: RecordFormat,
  read: (source: PlainRecord, reading: FormatReading) => ThemeFileReading<FileRecord>,
  source: (record: FileRecord) => PlainRecord,
): ThemeFileReading<FileRecord> {
  const members = themeJsonObject(text, file);
  try {
    const standing = readHead(members, kind, file, formatRequiredKeys(format));
    const readBody = (reading: FormatReading) => {
      assertFormatKeys(members, formatKeys(format), [], [], reading);
      return read(members, reading);
    };
    if (standing === 'readable') return readBody({});

    const { value, kept } = readingNewerMinor(readBody);
    if (!kept) return value;
    const message: AuthorMessage = { code: 'file.newer-minor-content', values: { kind } };
    return {
      record: { ...value.record, unread: { source: members, read: source(value.record) } },
      warnings: [...value.warnings, { code: 'newer-minor-content', message: inFileMessage(file, message) }],
    };
  } catch (error) {
    throw asFileRefusal(file, error);
  }
}

/** The members of a theme file, whatever they are. */
export function themeJsonObject(text: string, file: string): PlainRecord {
  const value = parseJsonFile(text, file);
  if (isRecord(value)) return value;
  throw new JsonReadError({ code: 'json.not-object', values: { file } });
}

/** Refuses a format that can't be read; a newer major one may mean anything, so nothing else is asked of it. */
export function readableThemeFormat(version: unknown, kind: FileKind, file: string): 'readable' | 'newer-minor' {
  const standing = formatVersionStanding(version);
  if (standing === 'newer') throw new NewerFormatError(kind, String(version));
  if (standing !== 'invalid') return standing;
  const message: AuthorMessage = { code: 'theme-file.format-version', values: { file, readable: FORMAT_VERSION } };
  throw new ThemeFileRefusal(message, 'invalid-format-version', { at: ['velmora'] });
}

function readHead(members: PlainRecord, kind: FileKind, file: string, required: readonly string[]) {
  if (formatVersionStanding(members.velmora) === 'newer') readableThemeFormat(members.velmora, kind, file);
  requireFormatKeys(members, required, []);
  const standing = readableThemeFormat(members.velmora, kind, file);
  if (members.type !== kind) {
    const message: AuthorMessage = { code: 'theme-file.type', values: { file, type: kind } };
    throw new ThemeFileRefusal(message, 'invalid-type', { at: ['type'] });
  }
  const broken = unpairedSurrogate(members);
  if (broken) throw refusedAt(file, unpairedSurrogateRefusal(broken), 'invalid-value', broken);
  return standing;
}

/**
 * The text of a theme file. Unread content of a newer file goes back in; and where the file has a text already, what
 * didn't change keeps its spelling there.
 */
export function writtenThemeFile<FileRecord extends WithUnread>(
  record: FileRecord,
  { format, source, layout, read }: ThemeFileWriting<FileRecord>,
  previous?: string,
): string {
  const text = canonicalText(record);
  const base = previous === undefined ? undefined : readable(previous);
  return previous !== undefined && base ? retainJsonSpelling(previous, canonicalText(base), text).text : text;

  function canonicalText(each: FileRecord): string {
    const members = source(each);
    const { unread } = each;
    const value = unread?.source ? mergeUnreadValue(unread.source, unread.read, members, format) : members;
    return `${writeJsonValue(value, layout)}\n`;
  }

  function readable(text: string): FileRecord | undefined {
    try {
      return read(text);
    } catch (error) {
      if (authorMessageOf(error)) return undefined; // what nobody could read has no spelling worth keeping
      throw error;
    }
  }
}

interface ThemeFileWriting<FileRecord> {
  readonly format: RecordFormat;
  readonly layout: JsonLayout;
  /** The members that say what the record says. */
  readonly source: (record: FileRecord) => PlainRecord;
  readonly read: (text: string) => FileRecord;
}

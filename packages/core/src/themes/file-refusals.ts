/**
 * Why a theme file can't be read. Every refusal names its file, since a theme has many, and says where in it the
 * problem is, so that whoever looks through a folder can make an issue of it.
 */
import { InvalidUtf8Error } from '../base/text/utf8.ts';
import type { KeyPath } from '../messages/any-message.ts';
import {
  authorMessageOf,
  authorReason,
  englishAuthorMessage,
  inFile,
  inFileMessage,
  type CodedError,
} from '../messages/author-message.ts';
import type { AuthorMessage } from '../messages/message-record.ts';
import { FORMAT_MAJOR } from '../values/format-version.ts';
import { JsonReadError } from '../values/read-json.ts';
import type { ThemeFilePlace } from './records.ts';

export class ThemeFileRefusal extends Error implements CodedError {
  override readonly name = 'ThemeFileRefusal';
  readonly authorMessage: AuthorMessage;
  readonly issueCode: string;
  readonly place: ThemeFilePlace;

  constructor(authorMessage: AuthorMessage, issueCode: string, place: ThemeFilePlace = {}) {
    super(englishAuthorMessage(authorMessage));
    this.authorMessage = authorMessage;
    this.issueCode = issueCode;
    this.place = place;
  }
}

export class NewerFormatError extends Error implements CodedError {
  override readonly name = 'NewerFormatError';
  readonly code = 'newer-major-version';
  readonly authorMessage: AuthorMessage;
  readonly documentKind: 'master' | 'layout';
  readonly declaredFormat: string;
  readonly readableFormat: string;

  constructor(kind: 'master' | 'layout', declared: string, readable = String(FORMAT_MAJOR)) {
    const message: AuthorMessage = { code: 'file.newer-format', values: { kind, declared, readable } };
    super(englishAuthorMessage(message));
    this.authorMessage = message;
    this.documentKind = kind;
    this.declaredFormat = declared;
    this.readableFormat = readable;
  }
}

/** What is wrong with a file that was read all the same. */
export interface ThemeFileWarning {
  readonly code: string;
  readonly message: AuthorMessage;
  readonly at?: KeyPath;
}

/** A refusal of something inside the file. */
export function refusedAt(file: string, reason: AuthorMessage, issueCode: string, at: KeyPath): ThemeFileRefusal {
  return new ThemeFileRefusal(inFileMessage(file, reason), issueCode, { at });
}

/** What a reader of values refused, as a refusal of the file. Faults of the program stay what they are. */
export function asFileRefusal(file: string, thrown: unknown, at: KeyPath = [], issueCode?: string): unknown {
  const reason = authorMessageOf(thrown);
  if (!reason || thrown instanceof ThemeFileRefusal || thrown instanceof NewerFormatError) return thrown;
  const { at: place = at, unknownKey } = thrown as CodedError;
  const code = issueCode ?? (unknownKey === undefined ? KINDS.get(reason.code) : 'unknown-key') ?? 'invalid-value';
  return refusedAt(file, reason, code, place);
}

const KINDS: ReadonlyMap<string, string> = new Map([
  ['format.missing-key', 'missing-key'],
  ['format.requires-key', 'missing-key'],
  ['master.scheme-required', 'missing-key'],
  ['master.brand-color-undefined', 'unknown-brand-color'],
  ['file.theme-path', 'invalid-file-path'],
  ['file.background-generation-in-theme', 'generation-in-theme'],
]);

/** The code and the place of the issue that tells why a theme file wasn't read. */
export function themeFileRefusalPlace(thrown: unknown): { readonly code: string; readonly place: ThemeFilePlace } {
  if (thrown instanceof ThemeFileRefusal) return { code: thrown.issueCode, place: thrown.place };
  if (thrown instanceof NewerFormatError) return { code: thrown.code, place: { at: ['velmora'] } };
  if (thrown instanceof JsonReadError) {
    const { position, authorMessage } = thrown;
    return { code: authorMessage.code, place: position ? { position } : {} };
  }
  return { code: thrown instanceof InvalidUtf8Error ? 'unreadable-files' : 'invalid-theme-file', place: {} };
}

/** What the issue says: the refusal, naming its file once. */
export function themeFileRefusalMessage(file: string, thrown: unknown): AuthorMessage {
  const namesItsFile = thrown instanceof ThemeFileRefusal || thrown instanceof JsonReadError;
  return namesItsFile ? authorReason(thrown) : inFile(file, thrown);
}

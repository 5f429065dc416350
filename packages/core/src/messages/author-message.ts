/**
 * Errors that carry a message for the author, and the refusals that readers of files make. What a message is stands in
 * `message-record.ts`.
 */
import { MAX_LAYOUT_LENGTH } from '../base/limits.ts';
import { InvalidUtf8Error } from '../base/text/utf8.ts';
import { sourceKeyIn } from '../base/text/keys.ts';
import type { KeyPath } from './any-message.ts';
import { isDriveFull, isFileSystemFailure, reportUnexpectedError } from './caught-errors.ts';
import { AUTHOR_MESSAGES } from './english/author-messages.ts';
import type { DescribeCode, ExpectedValue } from './expected-value.ts';
import { formatAuthorMessage, isMessage } from './format-message.ts';
import type { AuthorMessage } from './message-record.ts';

export function englishAuthorMessage(message: AuthorMessage): string {
  return formatAuthorMessage(AUTHOR_MESSAGES, message);
}

/** The two fields by which an issue tells its problem. */
export function issueMessage(message: AuthorMessage): { message: string; authorMessage: AuthorMessage } {
  return { message: englishAuthorMessage(message), authorMessage: message };
}

/** An error that carries a message. Its own text is the English sentence. */
export interface CodedError extends Error {
  authorMessage: AuthorMessage;
  /** The place that the refusal concerns. */
  at?: KeyPath;
  /** The key that was not known. */
  unknownKey?: string;
  /** A newer minor format could hold this value, so a reader of such a file may leave the item out. */
  unknownValue?: true;
}

export function coded<Kind extends Error>(error: Kind, message: AuthorMessage): Kind & CodedError {
  return Object.assign(error, issueMessage(message));
}

/** A refusal that is expected and shown to the author as it is. */
export class AuthorError extends Error {
  declare readonly authorMessage?: AuthorMessage;

  constructor(message: AuthorMessage | string, options?: ErrorOptions) {
    super(typeof message === 'string' ? message : englishAuthorMessage(message), options);
    this.name = 'AuthorError';
    if (typeof message !== 'string') this.authorMessage = message;
  }
}

/** Marks an error as an expected refusal. */
export function authored<Kind extends Error>(error: Kind, message?: AuthorMessage): Kind {
  error.name = 'AuthorError';
  return message ? coded(error, message) : error;
}

export function isAuthorError(thrown: unknown): thrown is Error {
  return thrown instanceof Error && thrown.name === 'AuthorError';
}

/** What an error tells the author. A full drive needs no message of its own, whoever wrote to it. */
export function authorMessageOf(thrown: unknown): AuthorMessage | undefined {
  const message = thrown instanceof Error && 'authorMessage' in thrown ? thrown.authorMessage : undefined;
  if (isMessage(message)) return message;
  return isDriveFull(thrown) ? { code: 'folder.drive-full' } : undefined;
}

/** Why something failed. An error without a message is a fault of the program: it is logged, never shown. */
export function authorReason(thrown: unknown): AuthorMessage {
  const message = authorMessageOf(thrown);
  if (message) return message;
  reportUnexpectedError(thrown);
  return { code: 'internal.unexpected' };
}

/** Why a file wasn't read, or null when the file system failed: the caller has words of its own for that. */
export function readFailureReason(thrown: unknown): AuthorMessage | null {
  if (!authorMessageOf(thrown) && isFileSystemFailure(thrown)) return null;
  return authorReason(thrown);
}

export function inField(at: KeyPath, thrown: unknown): AuthorMessage {
  return { code: 'file.in-field', values: { at, reason: authorReason(thrown) } };
}

export function inFileMessage(file: string, reason: AuthorMessage): AuthorMessage {
  return { code: 'file.in-file', values: { file, reason } };
}

export function readFailedMessage(file: string): AuthorMessage {
  return { code: 'file.read-failed', values: { file } };
}

export function inFile(file: string, thrown: unknown): AuthorMessage {
  const reason = readFailureReason(thrown);
  return reason ? inFileMessage(file, reason) : readFailedMessage(file);
}

/** For readers whose own refusals already name the file. */
export function fileRefusal(file: string, thrown: unknown): AuthorMessage {
  return authorMessageOf(thrown) ?? inFile(file, thrown);
}

export function authoredDecodeError<Thrown>(thrown: Thrown, file: string): Thrown {
  return thrown instanceof InvalidUtf8Error ? authored(thrown, readFailedMessage(file)) : thrown;
}

type ErrorClass = new (message?: string) => Error;

/** The value at this place isn't what was expected. Like all refusals, it is returned for the caller to throw. */
export function refusal(Kind: ErrorClass, at: KeyPath, expected: ExpectedValue): CodedError {
  return coded(new Kind(), { code: 'format.must-be', values: { at, expected } });
}

export function placedRefusal<Kind extends Error>(error: Kind, message: AuthorMessage, at: KeyPath): Kind & CodedError {
  return Object.assign(coded(error, message), { at });
}

/** Refuses a key that the record at `at` doesn't know; one that is only written in camel case is told its spelling. */
export function unknownKeyRefusal(at: KeyPath, key: string, known: Iterable<string>): CodedError {
  const spelling = sourceKeyIn(known instanceof Set ? known : new Set(known), key);
  const message: AuthorMessage =
    spelling !== undefined && spelling !== key
      ? { code: 'file.spelled', values: { at: [...at, key], spelling } }
      : { code: 'format.unknown-key', values: { key, ...placeUnlessRoot(at) } };
  return Object.assign(placedRefusal(new TypeError(), message, at), { unknownKey: key });
}

export function missingKeyRefusal(at: KeyPath, key: string): CodedError {
  return placedRefusal(new TypeError(), { code: 'format.missing-key', values: { key, ...placeUnlessRoot(at) } }, [
    ...at,
    key,
  ]);
}

export function requiresKeyRefusal(at: KeyPath, key: string, needs: string): CodedError {
  return placedRefusal(new TypeError(), { code: 'format.requires-key', values: { at, key, needs } }, [...at, needs]);
}

/** Marks a refusal of something that a newer minor format could hold. */
export function unknownValue<Kind extends Error>(error: Kind): Kind {
  return Object.assign(error, { unknownValue: true as const });
}

/** Few come near the largest length of a layout. Its figure would hide from all others what is asked for: a number. */
const isTold = (bound: number): boolean => Number.isFinite(bound) && Math.abs(bound) !== MAX_LAYOUT_LENGTH;

export function numberRefusal(
  at: KeyPath,
  domain: { readonly minimum?: number; readonly maximum?: number; readonly exact?: true },
  whole = false,
  value?: unknown,
): CodedError {
  const { minimum = -Infinity, maximum = Infinity, exact } = domain;
  const number = typeof value === 'number' ? value : 0;
  return refusal(RangeError, at, {
    kind: 'number',
    ...((isTold(minimum) || number < minimum) && { minimum }),
    ...((isTold(maximum) || number > maximum) && { maximum }),
    ...(whole && { whole }),
    ...(exact && { exact }),
  });
}

export function wordsRefusal(
  at: KeyPath,
  expected: { readonly words: readonly string[] } | { readonly describe: DescribeCode },
): CodedError {
  return refusal(TypeError, at, 'words' in expected ? { kind: 'words', ...expected } : { kind: 'text', ...expected });
}

function placeUnlessRoot(at: KeyPath): { at?: KeyPath } {
  return at.length > 0 ? { at } : {};
}

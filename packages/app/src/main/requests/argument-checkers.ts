/**
 * Checkers that every request shares. A page shows what others made, so each argument is read into a fresh value that
 * holds only what is known. Every refusal names the request or the field that it is about.
 *
 * A request is read in one order: `requestRecord` first, once its variant is known, then each field.
 */
import { asRecord, type PlainRecord } from '@velmora/core/base/data/plain-data';
import { validStableId } from '@velmora/core/base/text/stable-ids';
import { requireStableId } from '@velmora/core/values/ids';
import type { SessionRequest } from '../../shared/contracts/runtime.ts';

/** A record with all of the required keys and no others but the optional ones. */
export function requestRecord(
  value: unknown,
  label: string,
  required: readonly string[],
  optional: readonly string[] = [],
): PlainRecord {
  const record = asRecord(value, label);
  requireKeys(record, required, optional, label);
  return record;
}

export function requireKeys(
  record: PlainRecord,
  required: readonly string[],
  optional: readonly string[],
  label: string,
): void {
  const missing = required.find((key) => record[key] === undefined);
  if (missing !== undefined) throw new TypeError(`${label} must have the key "${missing}"`);
  const unknown = Object.keys(record).find((key) => !required.includes(key) && !optional.includes(key));
  if (unknown !== undefined) throw new TypeError(`${label} may not have the key "${unknown}"`);
}

/** The text that names a session, a request, an edit or the like. */
export function requireIdText(value: unknown, label: string): string {
  if (requireString(value, label) === '') throw new TypeError(`${label} must not be empty`);
  return value as string;
}

export function requireString(value: unknown, label: string): string {
  if (typeof value !== 'string') throw new TypeError(`${label} must be a text`);
  return value;
}

export function requireSlideObjectId(value: unknown, label: string): string {
  if (!validStableId(value)) throw new TypeError(`${label} must be the id of a slide or an object`);
  return value;
}

/** An id as files hold it, refused in the words of the file. */
export function stableIdAt(value: unknown, ...at: readonly (string | number)[]): string {
  requireStableId(value, at);
  return value;
}

export function requireFlag(value: unknown, label: string): boolean {
  if (typeof value !== 'boolean') throw new TypeError(`${label} must be true or false`);
  return value;
}

/** A count, an index or a sequence. */
export function requireWholeNumber(value: unknown, label: string): number {
  if (!Number.isSafeInteger(value) || (value as number) < 0) throw new TypeError(`${label} must be a whole number`);
  return value as number;
}

export function requireFinite(value: unknown, label: string): number {
  if (!Number.isFinite(value)) throw new TypeError(`${label} must be a number`);
  return value as number;
}

export function requireList<Item>(value: unknown, label: string, item: (value: unknown) => Item): Item[] {
  if (!Array.isArray(value)) throw new TypeError(`${label} must be a list`);
  return Array.from(value, (each: unknown) => item(each));
}

export function requireWord<Word extends string>(value: unknown, words: readonly Word[], label: string): Word {
  const found = words.find((word) => word === value);
  if (found === undefined)
    throw new TypeError(`${label} must be one of ${words.map((word) => `"${word}"`).join(', ')}`);
  return found;
}

/** The request that only says which session of the window it is for. */
export function sessionRequest(value: unknown): SessionRequest {
  return sessionOf(requestRecord(value, 'Session request', ['sessionId']));
}

export function sessionOf({ sessionId }: PlainRecord): SessionRequest {
  return { sessionId: requireIdText(sessionId, 'Session id') };
}

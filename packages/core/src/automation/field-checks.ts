/**
 * Checks for the fields of a request, which methods put together to check what they are given.
 *
 * Each is handed the place of its value, such as `models_animate.actions[0].id`, and gives the value back as what it
 * proved to be. A refusal names that place, so whoever wrote the request finds it, however deep it stands.
 */
import { isPlainRecord, type PlainRecord } from '../base/data/plain-data.ts';
import { MAX_PRESENTATION_ANIMATION_TIME } from '../base/limits.ts';
import { listWords, type ListKind } from '../base/locales/list-words.ts';
import { finiteNumber } from '../base/numbers/rounding.ts';
import { validStableId } from '../base/text/stable-ids.ts';
import { RequestRefusedError } from '../messages/request-errors.ts';

/** Tells absolute paths of this computer from others, which only a program with a file system can. */
export type IsAbsolutePath = (path: string) => boolean;

/** `fieldRefusal('slides_render.click', 'must be 0.')` says: "slides_render.click" must be 0. */
export function fieldRefusal(at: string, words: string): RequestRefusedError {
  return new RequestRefusedError(`"${at}" ${words}`);
}

/** The value as a record. The words say what the place takes instead: `takes { doc?, heading? }.` */
export function readRecord(value: unknown, at: string, words: string): PlainRecord {
  if (!isPlainRecord(value)) throw fieldRefusal(at, words);
  return value;
}

/** Refuses a record that lacks a required key or holds one that is neither required nor optional. */
export function assertKeys(
  record: PlainRecord,
  at: string,
  required: readonly string[],
  optional: readonly string[] = [],
): void {
  const missing = required.find((key) => !Object.hasOwn(record, key));
  if (missing !== undefined) throw fieldRefusal(at, `needs "${missing}".`);
  const known = [...required, ...optional];
  const extra = Object.keys(record).find((key) => !known.includes(key));
  if (extra === undefined) return;
  const takes = known.length > 0 ? `It takes ${quotedNames(known)}.` : 'It takes nothing.';
  throw fieldRefusal(at, `has no field "${extra}". ${takes}`);
}

/** `{ key: what was read }` when the record holds the key and `{}` otherwise: spread it into what a check gives back. */
export function optionalField<Key extends string, Value>(
  record: PlainRecord,
  key: Key,
  at: string,
  read: (value: unknown, at: string) => Value,
): { readonly [Name in Key]?: Value } {
  if (!Object.hasOwn(record, key)) return {};
  return { [key]: read(record[key], `${at}.${key}`) } as { readonly [Name in Key]?: Value };
}

/** A list whose items are read one by one, each at its own place. */
export function readList<Item>(value: unknown, at: string, readItem: (item: unknown, at: string) => Item): Item[] {
  if (!Array.isArray(value)) throw fieldRefusal(at, 'must be a list.');
  return value.map((item, index) => readItem(item, `${at}[${index}]`));
}

export function readId(value: unknown, at: string): string {
  if (validStableId(value)) return value;
  throw fieldRefusal(at, 'must be an id: lower-case letters, digits and single hyphens, such as "title-card".');
}

export function readOneOf<const Choice extends string | number>(
  value: unknown,
  at: string,
  choices: readonly Choice[],
): Choice {
  const chosen = choices.find((choice) => choice === value);
  if (chosen !== undefined) return chosen;
  const names = choices.map((choice) => JSON.stringify(choice));
  throw fieldRefusal(at, `must be ${listWords(names, 'en', 'disjunction')}.`);
}

export function readText(value: unknown, at: string, words = 'must be text that isn’t blank.'): string {
  if (typeof value !== 'string' || value.trim() === '') throw fieldRefusal(at, words);
  return value;
}

export function readAbsolutePath(value: unknown, at: string, isAbsolute: IsAbsolutePath, words: string): string {
  if (typeof value !== 'string' || value.includes('\0') || !isAbsolute(value)) throw fieldRefusal(at, words);
  return value;
}

export function readBoolean(value: unknown, at: string): boolean {
  if (typeof value !== 'boolean') throw fieldRefusal(at, 'must be true or false.');
  return value;
}

export interface NumberBounds {
  readonly minimum?: number;
  readonly maximum?: number;
  /** What the refusal says: `must be between 0 and 60 seconds.` */
  readonly words?: string;
}

/** A finite number within the bounds. */
export function readNumber(
  value: unknown,
  at: string,
  { minimum = -Infinity, maximum = Infinity, words = 'must be a number.' }: NumberBounds = {},
): number {
  if (finiteNumber(value) && value >= minimum && value <= maximum) return value;
  throw fieldRefusal(at, words);
}

/** A safe whole number within the bounds. */
export function readWholeNumber(
  value: unknown,
  at: string,
  {
    minimum = 0,
    maximum = Number.MAX_SAFE_INTEGER,
    words = `must be a whole number from ${minimum}.`,
  }: NumberBounds = {},
): number {
  if (Number.isSafeInteger(value)) return readNumber(value, at, { minimum, maximum, words });
  throw fieldRefusal(at, words);
}

/** A time in a slide's motion. */
export function readSeconds(value: unknown, at: string): number {
  const maximum = MAX_PRESENTATION_ANIMATION_TIME;
  return readNumber(value, at, { minimum: 0, maximum, words: `must be a time in seconds from 0 to ${maximum}.` });
}

/** Names of fields as sentences list them: "frame", "rotation", or "scale". */
export function quotedNames(names: readonly string[], kind?: ListKind): string {
  const quoted = names.map((name) => `"${name}"`);
  return listWords(quoted, 'en', kind);
}

/**
 * The keys of a record: which are unknown, missing or stand without one they need. The values play no part, except
 * the word that chooses the record where there are several.
 */
import { ownEntry, type PlainRecord } from '../base/data/plain-data.ts';
import type { KeyPath } from '../messages/any-message.ts';
import {
  authored,
  missingKeyRefusal,
  placedRefusal,
  requiresKeyRefusal,
  unknownKeyRefusal,
  type CodedError,
} from '../messages/author-message.ts';
import { locationText } from '../messages/format-message.ts';
import type { AuthorMessage } from '../messages/message-record.ts';
import { keepsUnknownKey, readsNewerMinor, type FormatReading } from './format-reading.ts';
import { recordKeysOf, recordsOf, type OneOfFormat, type RecordField, type RecordFormat } from './formats.ts';
import { ValueRefusal, type ValuePlace } from './value-refusal.ts';

/** Reports every key that is unknown, missing or lacks one it needs; the values are not read. */
export function refuseRecordKeys(
  format: RecordFormat | OneOfFormat,
  value: PlainRecord,
  at: KeyPath,
  reading: FormatReading | undefined,
  report: (problem: CodedError) => void,
): void {
  for (const problem of keyProblems(format, value, at, reading)) report(problem.error as CodedError);
}

/** Refuses a key that is neither allowed nor left out from a newer file, then a required one that is absent. */
export function assertFormatKeys(
  record: PlainRecord,
  allowed: readonly string[],
  required: readonly string[],
  at: KeyPath,
  reading?: FormatReading,
): void {
  const unknown = Object.keys(record).find((key) => !allowed.includes(key) && !keepsUnknownKey(key, reading));
  if (unknown !== undefined) throw unknownKeyRefusal(at, unknown, allowed);
  requireFormatKeys(record, required, at);
}

export function requireFormatKeys(record: PlainRecord, keys: readonly string[], at: KeyPath): void {
  const missing = keys.find((key) => record[key] === undefined);
  if (missing !== undefined) throw missingKeyRefusal(at, missing);
}

/** For requests, whose keys are all known: the record has these keys, each of them, and no others. */
export function assertExactKeys(record: PlainRecord, keys: readonly string[], at: KeyPath): void {
  const given = Object.keys(record);
  if (given.length === keys.length && keys.every((key) => given.includes(key))) return;
  throw new TypeError(`${locationText(at)} must have exactly these keys: ${keys.join(', ')}`);
}

/** Refuses a key that only other kinds of the record take, in words that say so. */
export function refuseOtherKindKey(at: KeyPath, key: string, message: AuthorMessage, reading?: FormatReading): void {
  if (keepsUnknownKey(key, reading)) return;
  throw Object.assign(placedRefusal(new TypeError(), message, at), { unknownKey: key });
}

/**
 * Why a record of a kind that isn't known is not of a newer format after all: no version has a key with a capital
 * letter.
 */
export function newerRecordRefusal(record: PlainRecord, at: KeyPath): CodedError | undefined {
  const misspelt = Object.keys(record).find((key) => /[A-Z]/.test(key));
  return misspelt === undefined ? undefined : unknownKeyRefusal(at, misspelt, []);
}

interface FieldShape {
  readonly key: string;
  readonly field: RecordField;
  readonly index: number;
}

/** What a record format says about keys, worked out once. */
export interface RecordShape {
  readonly fields: readonly FieldShape[];
  readonly byKey: ReadonlyMap<string, FieldShape>;
  readonly required: readonly FieldShape[];
  readonly needing: readonly FieldShape[];
}

const shapes = new WeakMap<RecordFormat, RecordShape>();

export function shapeOf(format: RecordFormat): RecordShape {
  const known = shapes.get(format);
  if (known) return known;
  const fields = Object.entries(format.fields).map(([key, field], index) => ({ key, field, index }));
  const shape: RecordShape = {
    fields,
    byKey: new Map(fields.map((each) => [each.key, each])),
    required: fields.filter(({ field }) => field.required),
    needing: fields.filter(({ field }) => field.requires),
  };
  shapes.set(format, shape);
  return shape;
}

/** The entries of a record, told apart by whether the format has a field for them. */
export interface GivenEntries {
  /** The value of each field, in the order of the format. */
  readonly fields: readonly unknown[];
  /** Keys that aren't fields. */
  readonly others: readonly string[];
}

/** Most records hold a few of many fields: going through what they hold is faster than asking for each field. */
export function givenEntries({ fields, byKey }: RecordShape, value: PlainRecord): GivenEntries {
  const given = Array<unknown>(fields.length);
  const others: string[] = [];
  for (const key of Object.keys(value)) {
    const known = byKey.get(key);
    if (known) given[known.index] = value[key];
    else if (value[key] !== undefined) others.push(key);
  }
  return { fields: given, others };
}

function keyProblems(
  format: RecordFormat | OneOfFormat,
  value: PlainRecord,
  place: ValuePlace,
  reading: FormatReading | undefined,
): ValueRefusal[] {
  if (format.kind === 'record')
    return recordProblems(format, value, givenEntries(shapeOf(format), value).others, place, reading);
  const { record, problems } = pickRecord(format, value, place, reading);
  if (record) return [...problems, ...keyProblems(record, value, place, reading)];
  if (readsNewerMinor(reading)) return problems;

  // The record isn't known, but what no record has, and what every record needs, can still be told.
  const known = recordKeysOf(format);
  const unknown = Object.keys(value).filter(
    (key) => key !== format.key && !known.includes(key) && !format.reserved?.includes(key),
  );
  const needed = known.filter((key) => recordsOf(format).every(({ fields }) => ownEntry(fields, key)?.required));
  const missing = needed.filter((key) => key !== format.key && value[key] === undefined);
  return [
    ...problems,
    ...unknown.map((key) => new ValueRefusal(place, (at) => unknownKeyRefusal(at, key, known))),
    ...missing.map((key) => new ValueRefusal(place, (at) => missingKeyRefusal(at, key))),
  ];
}

export function recordProblems(
  format: RecordFormat,
  value: PlainRecord,
  others: readonly string[],
  place: ValuePlace,
  reading: FormatReading | undefined,
): ValueRefusal[] {
  const { required, needing } = shapeOf(format);
  const problems = others.length > 0 ? otherKeyProblems(format, others, place, reading) : [];
  for (const { key } of required) {
    if (value[key] === undefined) problems.push(new ValueRefusal(place, (at) => missingKeyRefusal(at, key)));
  }
  for (const { key, field } of needing) {
    const missing = value[key] === undefined ? undefined : field.requires?.find((each) => value[each] === undefined);
    if (missing !== undefined) problems.push(new ValueRefusal(place, (at) => requiresKeyRefusal(at, key, missing)));
  }
  return problems;
}

/** The keys that aren't fields: each is told once, those the author named wrongly first. */
function otherKeyProblems(
  format: RecordFormat,
  others: readonly string[],
  place: ValuePlace,
  reading: FormatReading | undefined,
): ValueRefusal[] {
  const { named, reserved = [] } = format;
  const unknown = (key: string, known: Iterable<string>) =>
    new ValueRefusal(place, (at) => unknownKeyRefusal(at, key, known));

  const misnamed = named ? others.filter((key) => !named.key.test(key) || named.admits?.(key) === false) : [];
  const forbidden = others.filter((key) => reserved.includes(key) && !misnamed.includes(key));
  const unheardOf = named ? [] : others.filter((key) => !reserved.includes(key) && !keepsUnknownKey(key, reading));
  return [
    ...misnamed.map((key) => {
      const refused = named?.refused;
      if (!refused) return unknown(key, []);
      return new ValueRefusal(place, (at) => placedRefusal(authored(new TypeError()), refused(at, key), [...at, key]));
    }),
    ...forbidden.map((key) => unknown(key, [])),
    ...unheardOf.map((key) => unknown(key, Object.keys(format.fields))),
  ];
}

/** The record that the discriminating key names, and what is wrong with the choice. */
export function pickRecord(
  format: OneOfFormat,
  value: PlainRecord,
  place: ValuePlace,
  reading: FormatReading | undefined,
): { record?: RecordFormat | OneOfFormat; problems: ValueRefusal[] } {
  const problems = (format.reserved ?? [])
    .filter((key) => value[key] !== undefined)
    .map((key) => new ValueRefusal(place, (at) => unknownKeyRefusal(at, key, [])));

  const word = value[format.key];
  if (word === undefined) problems.push(new ValueRefusal(place, (at) => missingKeyRefusal(at, format.key)));
  if (typeof word !== 'string') return { problems };

  const record = ownEntry(format.records, word);
  if (record) return { record, problems };
  if (readsNewerMinor(reading)) {
    // A misspelt key is more likely than a newer kind of record.
    const misspelt = newerRecordRefusal(value, []);
    if (misspelt) problems.push(new ValueRefusal(place, (at) => newerRecordRefusal(value, at)));
  }
  return { problems };
}

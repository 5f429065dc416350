/** What to say when none of several alternatives takes a value. */
import { isRecord, sameData, type PlainRecord } from '../base/data/plain-data.ts';
import type { KeyPath } from '../messages/any-message.ts';
import { authorMessageOf, coded, refusal, unknownValue, type CodedError } from '../messages/author-message.ts';
import { errorMessage } from '../messages/caught-errors.ts';
import type { RecordFormat, ValueFormat } from './formats.ts';
import { shapeOf } from './record-keys.ts';
import { Refusal, type Place } from './value-refusal.ts';

/** The refusal that speaks for the alternatives; `reasons` has one for each of them. */
export function refusedByAll(
  alternatives: readonly ValueFormat[],
  reasons: readonly Refusal[],
  value: unknown,
  place: Place,
): Refusal {
  const closest = isRecord(value) ? closestRecord(alternatives, value) : undefined;
  return (
    reasons.find((_, index) => alternatives[index] === closest) ??
    new Refusal(place, (at) => joinedReasons(reasons, value, at))
  );
}

/** The record that the author probably meant: the one that knows most of the keys, if only one knows as many. */
export function closestRecord(alternatives: readonly ValueFormat[], value: PlainRecord): RecordFormat | undefined {
  const records = alternatives.filter((each) => each.kind === 'record');
  if (records.length < alternatives.length) return undefined;
  const known = records.map((record) => Object.keys(value).filter((key) => shapeOf(record).byKey.has(key)).length);
  const most = Math.max(...known);
  return known.indexOf(most) === known.lastIndexOf(most) ? records[known.indexOf(most)] : undefined;
}

function joinedReasons(reasons: readonly Refusal[], value: unknown, at: KeyPath): unknown {
  const errors = reasons.map((reason) => reason.error as CodedError);
  const first = errors[0];
  const sameUnknownKey = errors.every(
    (error) => error.unknownKey !== undefined && error.unknownKey === first?.unknownKey && sameData(error.at, first.at),
  );
  if (sameUnknownKey) return first;

  const messages = errors.flatMap((error) => authorMessageOf(error) ?? []);
  if (messages.length < errors.length) return new TypeError(errors.map(errorMessage).join('; or '));
  const distinct = messages.filter(
    (message, index) => messages.findIndex((earlier) => sameData(earlier, message)) === index,
  );
  const expected = distinct.flatMap((message) =>
    message.code === 'format.must-be' && sameData(message.values.at, at) ? [message.values.expected] : [],
  );
  if (expected.length < distinct.length) {
    return coded(new TypeError(), { code: 'format.any-of', values: { reasons: distinct } });
  }
  const error = refusal(TypeError, at, { kind: 'any-of', of: expected });
  return typeof value === 'string' ? unknownValue(error) : error;
}

/** What to say when none of several alternatives takes a value. */
import { isRecord, sameData, type PlainRecord } from '../base/data/plain-data.ts';
import type { KeyPath } from '../messages/any-message.ts';
import { authorMessageOf, coded, refusal, unknownValue, type CodedError } from '../messages/author-message.ts';
import { errorMessage } from '../messages/caught-errors.ts';
import type { RecordFormat, ValueFormat } from './formats.ts';
import { shapeOf } from './record-keys.ts';
import { ValueRefusal, type ValuePlace } from './value-refusal.ts';

/** The refusal that speaks for the alternatives; `reasons` has one for each of them. */
export function refusedByAll(
  alternatives: readonly ValueFormat[],
  reasons: readonly ValueRefusal[],
  value: unknown,
  place: ValuePlace,
): ValueRefusal {
  const closest = isRecord(value) ? closestRecords(alternatives, value) : [];
  const meant =
    closest.length > 0 ? reasons.filter((_, index) => closest.some((each) => each === alternatives[index])) : reasons;
  return meant.length === 1 ? meant[0]! : new ValueRefusal(place, (at) => joinedReasons(meant, value, at));
}

/** The record that the author probably meant: the one that knows most of the keys, if only one knows as many. */
export function closestRecord(alternatives: readonly ValueFormat[], value: PlainRecord): RecordFormat | undefined {
  const [closest, ...others] = closestRecords(alternatives, value);
  return others.length === 0 ? closest : undefined;
}

/** Those that know most of the keys; none unless all alternatives are records. */
function closestRecords(alternatives: readonly ValueFormat[], value: PlainRecord): readonly RecordFormat[] {
  const records = alternatives.filter((each) => each.kind === 'record');
  if (records.length < alternatives.length) return [];
  const known = records.map((record) => Object.keys(value).filter((key) => shapeOf(record).byKey.has(key)).length);
  const most = Math.max(...known);
  return records.filter((_, index) => known[index] === most);
}

function joinedReasons(reasons: readonly ValueRefusal[], value: unknown, at: KeyPath): unknown {
  const errors = reasons.map((reason) => reason.error as CodedError);
  const first = errors[0];
  const sameUnknownKey = errors.every(
    (error) => error.unknownKey !== undefined && error.unknownKey === first?.unknownKey && sameData(error.at, first.at),
  );
  if (sameUnknownKey) return first;

  const messages = errors.flatMap((error) => authorMessageOf(error) ?? []);
  if (messages.length < errors.length) return new TypeError(errors.map(errorMessage).join('; or '));
  // What is wrong with a value that stands there is true in any case; what else a record may need isn't.
  const aboutValues = messages.filter(({ code }) => code !== 'format.missing-key');
  const told = aboutValues.length > 0 ? aboutValues : messages;
  const distinct = told.filter((message, index) => told.findIndex((earlier) => sameData(earlier, message)) === index);
  if (distinct.length === 1) return errors[messages.indexOf(distinct[0]!)];
  const expected = distinct.flatMap((message) =>
    message.code === 'format.must-be' && sameData(message.values.at, at) ? [message.values.expected] : [],
  );
  if (expected.length < distinct.length) {
    return coded(new TypeError(), { code: 'format.any-of', values: { reasons: distinct } });
  }
  const error = refusal(TypeError, at, { kind: 'any-of', of: expected });
  return typeof value === 'string' ? unknownValue(error) : error;
}

/**
 * Reads a value against its format: gives the value to keep, or refuses it with one error that says what is wrong
 * and where.
 *
 * Most files are large and right, so the way is short for values that fit. A place is a linked list, written out
 * only for a refusal; and a refusal becomes an error, which words a whole sentence, only when somebody asks for it.
 * Of several alternatives that refuse a value most are never told.
 */
import { isRecord, namedRecord, namedRecordOf, type PlainRecord } from '../base/data/plain-data.ts';
import { millionths } from '../base/numbers/rounding.ts';
import type { KeyPath } from '../messages/any-message.ts';
import {
  authored,
  coded,
  missingKeyRefusal,
  numberRefusal,
  placedRefusal,
  refusal,
  unknownKeyRefusal,
  unknownValue,
  wordsRefusal,
} from '../messages/author-message.ts';
import type { ExpectedValue } from '../messages/expected-value.ts';
import { closestRecord, refusedByAll } from './alternatives.ts';
import {
  forgetNotesSince,
  keepsUnknown,
  noteRounding,
  notesSoFar,
  readingOwnMinor,
  readsNewerMinor,
  type FormatReading,
  type NotesSoFar,
} from './format-reading.ts';
import {
  formatJsonType,
  type AnyOfFormat,
  type DependentParts,
  type JsonType,
  type ListFormat,
  type MapFormat,
  type NamedKeys,
  type NumberDomain,
  type OneOfFormat,
  type PartCondition,
  type RecordFormat,
  type TextFormat,
  type ValueFormat,
  type WordsFormat,
} from './formats.ts';
import { givenEntries, pickRecord, recordProblems, shapeOf, type RecordShape } from './record-keys.ts';
import { keyPath, mustBe, ValueRefusal, type ValuePlace } from './value-refusal.ts';

/**
 * Inside this module a refusal travels as a returned ValueRefusal; here it becomes a thrown error.
 * Before the throw, whatever the failed attempt noted is taken back, so a caller that catches the
 * error and goes on with the same reading finds its notes as they were.
 */
export function readFormatValue(format: ValueFormat, value: unknown, at: KeyPath, reading?: FormatReading): unknown {
  const notes = notesSoFar(reading);
  const read = valueOrRefusal(format, value, at, reading);
  if (!(read instanceof ValueRefusal)) return read;
  forgetNotesSince(notes, reading);
  throw read.error;
}

/**
 * The cast holds because a number format yields either a finite number or a refusal, and the
 * refusal is thrown.
 */
export function readFormatNumber(domain: NumberDomain, value: unknown, at: KeyPath, reading?: FormatReading): number {
  return readFormatValue({ kind: 'number', domain }, value, at, reading) as number;
}

/** Whether the value can be read. For choosing among formats: nothing is noted and no refusal is worded. */
export function fitsFormat(format: ValueFormat, value: unknown, reading?: FormatReading): boolean {
  const notes = notesSoFar(reading);
  const read = valueOrRefusal(format, value, [], reading);
  // Runs for a value that fits as well, since a successful read may also have noted a rounding or
  // an omission.
  forgetNotesSince(notes, reading);
  return !(read instanceof ValueRefusal);
}

/**
 * The central step, which the readers of nested values call again for each part. It returns a
 * refusal like any other result, so every caller has to test for ValueRefusal before using what it
 * gets.
 */
function valueOrRefusal(
  format: ValueFormat,
  value: unknown,
  place: ValuePlace,
  reading: FormatReading | undefined,
): unknown {
  switch (format.kind) {
    case 'number':
      return readNumber(format.domain, value, place, reading);
    case 'boolean':
      return typeof value === 'boolean' ? value : mustBe(place, { kind: 'boolean' });
    case 'null':
      return value === null ? value : mustBe(place, { kind: 'null' });
    case 'words':
      return readWords(format, value, place);
    case 'text':
      return readText(format, value, place, reading);
    case 'record':
      return readRecord(format, value, place, reading);
    case 'one-of':
      return readOneOf(format, value, place, reading);
    case 'list':
      return readList(format, value, place, reading);
    case 'map':
      return readMap(format, value, place, reading);
    case 'any-of':
      return readAnyOf(format, value, place, reading);
    case 'json':
      // Only the outermost type is looked at. The value is handed back as it is, the same object,
      // with nothing inside it read or rounded.
      if (jsonTypeOf(value) === format.type) return value;
      return mustBe(place, format.type === 'array' ? { kind: 'list', minimum: 0 } : { kind: 'record' });
  }
}

function readNumber(
  domain: NumberDomain,
  value: unknown,
  place: ValuePlace,
  reading: FormatReading | undefined,
): unknown {
  // NaN and the infinities are refused together with other types. This refusal isn't marked as an
  // unknown value, so even a newer file can't have it left out.
  if (typeof value !== 'number' || !Number.isFinite(value)) {
    return new ValueRefusal(place, (at) => numberRefusal(at, domain, domain.integer));
  }
  const { minimum = -Infinity, maximum = Infinity, integer, values } = domain;
  // Rounding comes before the checks, so they judge the number that will be kept: 1.0000001
  // becomes 1 and passes a maximum of 1, unless the domain is exact.
  const number = domain.exact ? value : millionths(value);
  const broken = integer && !Number.isInteger(number);
  if (broken || number < minimum || number > maximum) {
    // The message is built from the number as written, not from the rounded one. The mark as
    // unknown value lets a newer file lose the field.
    return new ValueRefusal(place, (at) => unknownValue(numberRefusal(at, domain, broken, value)));
  }
  if (values && !values.includes(number)) {
    return new ValueRefusal(place, (at) => unknownValue(wordsRefusal(at, { words: values.map(String) })));
  }
  // Noted last, so a number that is refused never counts as rounded.
  if (number !== value) noteRounding(reading);
  return number;
}

function readWords(format: WordsFormat, value: unknown, place: ValuePlace): unknown {
  const { words, refused, describe } = format;
  if (typeof value === 'string' && words.includes(value)) return value;
  const plain = (at: KeyPath) => wordsRefusal(at, describe ? { describe } : { words });
  // Something that isn't text is a mistake in any file. Only a text that isn't listed may be a
  // word of a newer format, so only that one is marked as unknown.
  if (typeof value !== 'string') return new ValueRefusal(place, plain);
  return new ValueRefusal(place, (at) =>
    unknownValue(refused ? coded(new TypeError(), refused(at, value)) : plain(at)),
  );
}

function readText(format: TextFormat, value: unknown, place: ValuePlace, reading: FormatReading | undefined): unknown {
  // For a value that isn't text, a format with a description is told by that description, even if
  // it has a refusal of its own.
  if (typeof value !== 'string') return refusedText(format, value, place, format.describe !== undefined);
  // A pattern with the g or y flag remembers its position between calls of test and would give
  // changing answers, so patterns of formats must do without them.
  if (format.pattern && !format.pattern.test(value)) return refusedText(format, value, place, false);
  if (!format.check) return value;
  try {
    // The result of the check replaces the text. The path is written out only for a check that
    // declares two parameters; length doesn't count a parameter with a default or a rest
    // parameter, so a check that wants the path must declare it plainly.
    return format.check(value, format.check.length > 1 ? keyPath(place) : [], reading);
  } catch (error) {
    // The error thrown by the check becomes the refusal, so the remaining reading handles it like
    // any other.
    return new ValueRefusal(place, () => error);
  }
}

function refusedText(format: TextFormat, value: unknown, place: ValuePlace, plainly: boolean): ValueRefusal {
  const { refused, describe, added } = format;
  return new ValueRefusal(place, (at) => {
    const error =
      refused && !plainly
        ? authored(new TypeError(), typeof refused === 'function' ? refused(at, value) : refused)
        : refusal(TypeError, at, describe ? { kind: 'text', describe } : { kind: 'text' });
    // A text that matches added is treated as something a newer format may bring, and so can be
    // left out there.
    return typeof value === 'string' && added?.test(value) ? unknownValue(error) : error;
  });
}

/**
 * Judges the keys first, then reads the fields in the order of the format, then settles what
 * depends on other fields, and last adds the entries under free names. The result is a new object,
 * and the given one stays untouched.
 */
function readRecord(
  format: RecordFormat,
  value: unknown,
  place: ValuePlace,
  reading: FormatReading | undefined,
): unknown {
  if (!isRecord(value)) return mustBe(place, expectedRecord(format));
  const shape = shapeOf(format);
  const { fields, others } = givenEntries(shape, value);
  // Of all problems with the keys only the first is told here. A wrong key is therefore reported
  // before a wrong value, wherever the two stand.
  const problem = recordProblems(format, value, others, place, reading)[0];
  if (problem) return problem;

  const read: Record<string, unknown> = {};
  let unread = NO_KEYS;
  let dropped = NO_KEYS;
  for (const { key, field, index } of shape.fields) {
    const source = fields[index];
    if (source !== undefined && !dropped.includes(key)) {
      const notes = notesSoFar(reading);
      const fieldValue = valueOrRefusal(field.value, source, { above: place, step: key }, reading);
      if (!(fieldValue instanceof ValueRefusal)) {
        read[key] = fieldValue;
        continue;
      }
      // The order of the two questions matters: mayBeLeftOut changes the notes, so it may be asked
      // only once the field is known to be dispensable.
      if (isIndispensable(shape, key, value) || !mayBeLeftOut(fieldValue, notes, reading)) return fieldValue;
      unread = [...unread, key];
      dropped = [...dropped, ...(field.leavesOut ?? [])];
    }
    // Reached by fields that are absent, dropped or left out. The default is put in as it stands,
    // without being read, so records share it if it is an object.
    if (field.default !== undefined) read[key] = field.default;
  }
  // A field can drop one that stands before it in the format and has already been read, so the
  // loop above can't settle this alone. Each dropped field ends up with its default or disappears.
  for (const key of dropped) {
    const standIn = format.fields[key]?.default;
    if (standIn === undefined) delete read[key];
    else read[key] = standIn;
  }

  // Receives the given value and the read one: the conditions are judged on what the file says,
  // and the changes go into the result.
  const refused = format.gives && settleDependentParts(format.gives, value, read, place, unread, reading);
  if (refused) return refused;
  return format.named ? withNamedEntries(format.named, read, others, value, place, reading) : read;
}

/**
 * One shared empty list for the many records that lose nothing. Additions build a new array, so
 * this one stays empty.
 */
const NO_KEYS: readonly string[] = [];

/** Whether a refused part of a newer file can go. What it noted goes with it, and that something is missing is noted. */
function mayBeLeftOut(refused: ValueRefusal, notes: NotesSoFar, reading: FormatReading | undefined): boolean {
  // A newer file alone is not enough. A corner radius of 2 where 1 is the maximum can go, but a
  // number in place of a word is refused there too.
  if (!readsNewerMinor(reading) || !refused.isUnknownValue) return false;
  // Has to come before keepsUnknown, or it would wipe out the note of the omission as well.
  forgetNotesSince(notes, reading);
  return keepsUnknown(reading);
}

function withNamedEntries(
  named: NamedKeys,
  fields: PlainRecord,
  keys: readonly string[],
  value: PlainRecord,
  place: ValuePlace,
  reading: FormatReading | undefined,
): unknown {
  // The keys here come from the file and could be names that objects inherit, so the fields move
  // into a record made for such names.
  const read = namedRecordOf(fields);
  for (const key of keys) {
    const entry = valueOrRefusal(named.value, value[key], { above: place, step: key }, reading);
    // An entry that can't be read takes the whole record with it, in a newer file too.
    if (entry instanceof ValueRefusal) return entry;
    read[key] = entry;
  }
  return read;
}

/** A short record is described by its keys. */
function expectedRecord(format: RecordFormat): ExpectedValue {
  const keys = Object.keys(format.fields);
  // Four keys are still listed; from five on, or with free names allowed, the message just says
  // that a record is expected.
  return keys.length > 4 || format.named ? { kind: 'record' } : { kind: 'record', keys };
}

/** Whether a field that can't be read takes the whole record with it. */
function isIndispensable({ byKey, needing }: RecordShape, key: string, value: PlainRecord): boolean {
  const field = byKey.get(key)?.field;
  // Comes before the question whether the field is required, because a default can stand in even
  // for a required field.
  if (field?.default !== undefined) return false;
  if (field?.required) return true;
  // A field is also needed when another given field requires it, unless leaving this one out
  // removes that other field too. With delay given and requiring order, an unreadable order is
  // refused; with only seed given, which order leaves out, both go.
  return needing.some(
    (other) =>
      value[other.key] !== undefined && other.field.requires?.includes(key) && !field?.leavesOut?.includes(other.key),
  );
}

/** Takes off the parts that a newer file gives where they don't belong; refuses a part that is wrong or missing. */
function settleDependentParts(
  { key, parts }: DependentParts,
  value: PlainRecord,
  read: Record<string, unknown>,
  place: ValuePlace,
  unread: readonly string[],
  reading: FormatReading | undefined,
): ValueRefusal | undefined {
  const holder = value[key];
  // Without a holder there is no part to judge.
  if (!isRecord(holder)) return undefined;
  for (const [part, condition] of Object.entries(parts)) {
    const isGiven = holder[part] !== undefined;
    // A condition that holds means the part follows from other fields and must be absent;
    // otherwise it must be given. So the two sides have to differ: both true is a part too many,
    // both false a part missing.
    if (isGiven !== conditionHolds(condition, value, reading)) continue;
    const holderPlace = { above: place, step: key };
    if (!isGiven) {
      // If a field of the condition couldn't be read, the part may be missing because of a newer
      // word there. With grows set to an unknown word and no height, the refusal is marked as
      // unknown, so that a record further out can be left out instead of failing the file.
      const mayBeNewer = Object.keys(condition.holds).some((each) => unread.includes(each));
      return new ValueRefusal(holderPlace, (at) => {
        const error = missingKeyRefusal(at, part);
        return mayBeNewer ? unknownValue(error) : error;
      });
    }
    if (!keepsUnknown(reading)) return new ValueRefusal(holderPlace, (at) => unknownKeyRefusal(at, part, []));
    // The holder may itself have been left out of the result, so it is tested again. The part is
    // removed by building a new object, since a json format hands back the caller's own object and
    // a deletion would change it.
    const kept = read[key];
    if (isRecord(kept)) read[key] = Object.fromEntries(Object.entries(kept).filter(([name]) => name !== part));
  }
  return undefined;
}

/**
 * Works on the given fields, not on the defaults. An absent field breaks the condition only if it
 * is marked as required there: without grows, the condition for the height fails and the frame
 * must give one.
 */
function conditionHolds(condition: PartCondition, value: PlainRecord, reading: FormatReading | undefined): boolean {
  return (
    condition.lacks.every((key) => value[key] === undefined) &&
    Object.entries(condition.holds).every(([key, { value: format, required }]) =>
      value[key] === undefined ? !required : fitsFormat(format, value[key], reading),
    )
  );
}

function readOneOf(
  format: OneOfFormat,
  value: unknown,
  place: ValuePlace,
  reading: FormatReading | undefined,
): unknown {
  if (!isRecord(value)) return mustBe(place, { kind: 'record' });
  const { record, problems } = pickRecord(format, value, place, reading);
  // Problems with the keys win over an unknown kind, so a misspelt key is told even beside a type
  // that no record has.
  if (problems[0]) return problems[0];
  if (record) return valueOrRefusal(record, value, place, reading);
  // Reached when no record matches the kind. A text may name a newer kind, so a list in a newer
  // file can skip that item; any other type is a mistake.
  return new ValueRefusal({ above: place, step: format.key }, (at) => {
    const error = wordsRefusal(at, { words: Object.keys(format.records) });
    return typeof value[format.key] === 'string' ? unknownValue(error) : error;
  });
}

function readList(format: ListFormat, value: unknown, place: ValuePlace, reading: FormatReading | undefined): unknown {
  const { minimum = 0, maximum = Infinity } = format;
  if (!Array.isArray(value) || value.length < minimum || value.length > maximum) {
    return mustBe(place, expectedList(format));
  }
  const items: unknown[] = [];
  for (let index = 0; index < value.length; index++) {
    const notes = notesSoFar(reading);
    const item = valueOrRefusal(format.item, value[index], { above: place, step: index }, reading);
    // Leaving out an item moves the later ones forward, which a positional list can't bear.
    // Numbers are never left out of a list either: a newer file may lose zz from a and zz, but 0
    // and 2 with a maximum of 1 is refused at index 1.
    if (!(item instanceof ValueRefusal)) items.push(item);
    else if (format.positional || typeof value[index] === 'number' || !mayBeLeftOut(item, notes, reading)) return item;
  }
  // The length was right as given, so this can fail only after items were left out. It is marked
  // as unknown, which lets the field holding the list go as well.
  if (items.length < minimum) {
    return new ValueRefusal(place, (at) => unknownValue(refusal(TypeError, at, expectedList(format))));
  }
  // Both checks see the items as read. In a unique list 0.1234567 and 0.123457 are repeated,
  // because the first is rounded to the second.
  return (
    (format.unique && repeatedItem(items, place)) || (format.fixed && wrongItem(format.fixed, items, place)) || items
  );
}

function expectedList({ minimum = 0, maximum = Infinity }: ListFormat): ExpectedValue {
  return { kind: 'list', minimum, ...(maximum < Infinity && { maximum }) };
}

function repeatedItem(items: readonly unknown[], place: ValuePlace): ValueRefusal | undefined {
  const seen = new Set<unknown>();
  // A Set returns itself from add, so the second half records a new item and is false. Records and
  // lists are compared by identity, so two with equal content don't count as repeated.
  const repeated = items.find((item) => seen.has(item) || !seen.add(item));
  if (repeated === undefined) return undefined;
  return new ValueRefusal(place, (at) =>
    coded(new TypeError(), { code: 'format.repeated', values: { at, value: String(repeated) } }),
  );
}

function wrongItem(fixed: Readonly<Record<number, number>>, items: readonly unknown[], place: ValuePlace) {
  // Object.entries gives the positions as text, hence the conversion. A fixed position past the
  // end finds undefined and is refused too: with 0 fixed at index 1, both a lone 5 and the pair 5
  // and 1 fail there.
  const wrong = Object.entries(fixed).find(([index, number]) => items[Number(index)] !== number);
  if (!wrong) return undefined;
  const [index, number] = wrong;
  return new ValueRefusal({ above: place, step: Number(index) }, (at) =>
    refusal(RangeError, at, { kind: 'number', minimum: number, maximum: number }),
  );
}

function readMap(format: MapFormat, value: unknown, place: ValuePlace, reading: FormatReading | undefined): unknown {
  if (!isRecord(value)) return mustBe(place, { kind: 'record' });
  const { minimum, describe } = format;
  const entries = Object.entries(value);
  // Counts the entries as given, before any is left out.
  if (minimum && entries.length < minimum.count) {
    return new ValueRefusal(place, (at) => placedRefusal(new TypeError(), minimum.refused(at), at));
  }
  const map = namedRecord<unknown>();
  for (const [key, entry] of entries) {
    const entryPlace = { above: place, step: key };
    if (!format.key.test(key)) {
      return new ValueRefusal(entryPlace, (at) => {
        // The last step of the path is the key itself, which the message names separately, so it
        // gets the path of the map. At the top that path is empty and is omitted.
        const record = at.slice(0, -1);
        const values = { key, describe, ...(record.length > 0 && { at: record }) };
        return coded(new TypeError(), { code: 'format.map-key', values });
      });
    }
    // Taken anew for each entry, so that leaving one out takes back its own notes and not those of
    // the entries before it.
    const notes = notesSoFar(reading);
    const read = valueOrRefusal(format.value, entry, entryPlace, reading);
    if (!(read instanceof ValueRefusal)) map[key] = read;
    else if (!format.independent || !mayBeLeftOut(read, notes, reading)) return read;
  }
  return map;
}

function readAnyOf(
  format: AnyOfFormat,
  value: unknown,
  place: ValuePlace,
  reading: FormatReading | undefined,
): unknown {
  const candidates = candidatesOf(format, jsonTypeOf(value));
  // A lone candidate answers for itself, so its refusal names the exact part that is wrong and not
  // a choice of alternatives.
  if (candidates.length === 1 && candidates[0]) return valueOrRefusal(candidates[0], value, place, reading);

  const notes = notesSoFar(reading);
  // Only for newer files: there the first alternative might accept the value by leaving out much
  // that a later one knows.
  const likely = readsNewerMinor(reading) ? likelyCandidate(candidates, value, reading) : undefined;
  if (likely) {
    const read = valueOrRefusal(likely, value, place, reading);
    if (!(read instanceof ValueRefusal)) return read;
    forgetNotesSince(notes, reading);
  }
  const reasons: ValueRefusal[] = [];
  for (const candidate of candidates) {
    // Words that don't match are refused without a full read. The message lists the words
    // themselves, even where the format has a description or a refusal of its own.
    if (candidate.kind === 'words' && !candidate.words.includes(value as string)) {
      reasons.push(new ValueRefusal(place, (at) => wordsRefusal(at, { words: candidate.words })));
      continue;
    }
    const read = valueOrRefusal(candidate, value, place, reading);
    if (!(read instanceof ValueRefusal)) return read;
    // Each alternative must start from the same notes, or one that succeeds later would carry the
    // roundings and omissions of those refused before it.
    forgetNotesSince(notes, reading);
    reasons.push(read);
  }
  return refusedByAll(candidates, reasons, value, place);
}

/**
 * In a file of a newer minor format nearly every record would do, with all left out that it doesn't know. So the one
 * that takes the whole value is asked first, or else the one that knows most of it.
 */
function likelyCandidate(
  candidates: readonly ValueFormat[],
  value: unknown,
  reading: FormatReading | undefined,
): ValueFormat | undefined {
  // Reads as for a file of the own minor format, where nothing may be left out, so a fit here
  // means that the whole value is taken.
  const whole = readingOwnMinor((own) => candidates.find((each) => fitsFormat(each, value, own)), reading);
  return whole ?? (isRecord(value) ? closestRecord(candidates, value) : undefined);
}

function jsonTypeOf(value: unknown): JsonType | undefined {
  if (value === null) return 'null';
  if (Array.isArray(value)) return 'array';
  const type = typeof value;
  // Gives undefined for what JSON can't hold, such as a function or a bigint.
  return type === 'object' || type === 'string' || type === 'number' || type === 'boolean' ? type : undefined;
}

/**
 * Remembers the choice for each format and type, so the alternatives are filtered once and not for
 * every value. This relies on the alternatives of a format staying as they were at its first read.
 */
const candidatesByType = new WeakMap<AnyOfFormat, Map<JsonType | undefined, readonly ValueFormat[]>>();

/** The alternatives that take values of this type; all of them when none does. */
function candidatesOf(format: AnyOfFormat, type: JsonType | undefined): readonly ValueFormat[] {
  let byType = candidatesByType.get(format);
  if (!byType) candidatesByType.set(format, (byType = new Map()));
  let candidates = byType.get(type);
  if (!candidates) {
    // An alternative without a single JSON type of its own stays in for every type. If nothing is
    // left, all are kept, so that the refusal can tell everything that was expected.
    const fitting = format.of.filter((each) => [undefined, type].includes(formatJsonType(each)));
    candidates = fitting.length > 0 ? fitting : format.of;
    byType.set(type, candidates);
  }
  return candidates;
}

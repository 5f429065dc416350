/**
 * Value formats: what a field of a file or a request may hold.
 *
 * A format is data, not code. One reader reads any value against any format, and the published schemas, the
 * format reference and the refusals are made from the same records. Formats are shared and never changed.
 */
import { isRecord, namedRecord, ownEntry, sameData } from '../base/data/plain-data.ts';
import { LINE_BREAKS_AND_CONTROLS, nonblankPattern } from '../base/text/character-classes.ts';
import { LOWERCASE_UUID } from '../base/text/stable-ids.ts';
import type { KeyPath } from '../messages/any-message.ts';
import type { DescribeCode } from '../messages/expected-value.ts';
import type { AuthorMessage } from '../messages/message-record.ts';
import type { FormatReading } from './format-reading.ts';

export type UnitName = keyof typeof UNIT_WORDS;

export interface NumberDomain {
  readonly minimum?: number;
  readonly maximum?: number;
  /** Whole numbers only. */
  readonly integer?: true;
  /** Kept as written; other numbers are rounded to millionths. */
  readonly exact?: true;
  /** The only numbers allowed. */
  readonly values?: readonly number[];
  readonly unit?: UnitName;
  /** How the number follows a change of scale: by the factor to this power. A length has 1, an area 2. */
  readonly exponent?: number;
  /** The same for numbers in meters, which follow the growth of 3D models. */
  readonly meterExponent?: number;
}

/** Documentation of a field: what it says, and when the field is needed. */
export interface About {
  readonly text: string;
  readonly required?: true | string;
}

/** Documentation of a record that stands at a place of its own in a file. */
export interface RecordAbout {
  readonly id: string;
  readonly file: string;
  readonly at: string;
  readonly text: string;
}

export interface RecordField {
  readonly value: ValueFormat;
  readonly required?: boolean;
  /** What a missing key stands for. */
  readonly default?: unknown;
  /** Keys that must be present whenever this one is. */
  readonly requires?: readonly string[];
  /** Keys that are dropped too when this field of a newer file can't be read. */
  readonly leavesOut?: readonly string[];
  readonly about?: About;
}

export type RecordFields = Readonly<Record<string, RecordField>>;

/**
 * Parts of the record under `key` that depend on the fields around it: a part must be absent while its condition
 * holds, and present otherwise.
 */
export interface DependentParts {
  readonly key: string;
  readonly parts: Readonly<Record<string, PartCondition>>;
}

/** Holds when the keys of `lacks` are absent, and those of `holds` can be read or, unless required, are absent. */
export interface PartCondition {
  readonly holds: Readonly<Record<string, { readonly value: ValueFormat; readonly required?: boolean }>>;
  readonly lacks: readonly string[];
}

export interface NumberFormat {
  readonly kind: 'number';
  readonly domain: NumberDomain;
}
export interface BooleanFormat {
  readonly kind: 'boolean';
}
export interface NullFormat {
  readonly kind: 'null';
}
export interface WordsFormat {
  readonly kind: 'words';
  readonly words: readonly string[];
  /** Says what is wrong with a text that isn't one of the words. */
  readonly refused?: (at: KeyPath, value: string) => AuthorMessage;
  /** The phrase that stands for the words. */
  readonly describe?: DescribeCode;
}
export interface TextFormat {
  readonly kind: 'text';
  readonly pattern?: RegExp;
  readonly describe?: DescribeCode;
  readonly refused?: AuthorMessage | ((at: KeyPath, value: unknown) => AuthorMessage);
  /** Gives the value to keep, and may refuse the text. A check that declares no second parameter gets no place. */
  readonly check?: (text: string, at: KeyPath, reading: FormatReading | undefined) => unknown;
  /** Texts of this shape may be defined by a newer minor format. */
  readonly added?: RegExp;
  /** The name under which schemas publish the format once. */
  readonly definition?: string;
}
export interface RecordFormat {
  readonly kind: 'record';
  /** In the order in which the record's keys are written. */
  readonly fields: RecordFields;
  /** Keys that are refused in every version. */
  readonly reserved?: readonly string[];
  readonly named?: NamedKeys;
  readonly gives?: DependentParts;
  readonly about?: RecordAbout;
  readonly definition?: string;
}

/** Further keys of a record, which the author chooses. */
export interface NamedKeys {
  readonly key: RegExp;
  readonly admits?: (key: string) => boolean;
  /** Gets the place of the record. */
  readonly refused?: (at: KeyPath, key: string) => AuthorMessage;
  readonly value: ValueFormat;
  readonly about?: About;
}

export interface ListFormat {
  readonly kind: 'list';
  readonly item: ValueFormat;
  readonly minimum?: number;
  readonly maximum?: number;
  readonly unique?: boolean;
  /** The only value allowed at an index. */
  readonly fixed?: Readonly<Record<number, number>>;
  /** The items hang together: none may be left out. */
  readonly positional?: boolean;
}
export interface OneOfFormat {
  readonly kind: 'one-of';
  /** The key whose word chooses the record. */
  readonly key: string;
  readonly records: Readonly<Record<string, RecordFormat | OneOfFormat>>;
  readonly reserved?: readonly string[];
  readonly about?: RecordAbout;
}
export interface AnyOfFormat {
  readonly kind: 'any-of';
  readonly of: readonly ValueFormat[];
  readonly definition?: string;
}
export interface JsonFormat {
  readonly kind: 'json';
  readonly type: 'array' | 'object';
}
export interface MapFormat {
  readonly kind: 'map';
  readonly key: RegExp;
  /** The phrase that describes the keys. */
  readonly describe: DescribeCode;
  readonly value: ValueFormat;
  readonly minimum?: { readonly count: number; readonly refused: (at: KeyPath) => AuthorMessage };
  /** The entries stand alone, so one that can't be read may be left out. */
  readonly independent?: boolean;
  readonly definition?: string;
}

export type ValueFormat =
  | NumberFormat
  | BooleanFormat
  | NullFormat
  | WordsFormat
  | TextFormat
  | RecordFormat
  | ListFormat
  | OneOfFormat
  | AnyOfFormat
  | JsonFormat
  | MapFormat;

/** The words that a description puts beside a number; units without words are not named. */
const UNIT_WORDS = {
  fraction: '',
  'signed fraction': '',
  'canvas units': 'canvas units',
  'font weight': '',
  columns: 'columns',
  'line-height ratio': '× the font size',
  em: 'ems',
  'icon units': 'icon units',
  'zoom ratio': '',
  'image fraction': 'of the picture',
  'box fraction': 'of the box',
  points: 'points',
  'chord lengths': '× the distance between its ends',
  'path fraction': 'of its length',
  'text path fraction': "of its path's length",
  copies: '',
  degrees: 'degrees',
  ratio: '',
  'frame fraction': 'of the frame',
  seconds: 'seconds',
  intervals: 'intervals',
  seed: '',
  millimeters: 'millimeters',
  'box diagonals': 'box diagonals',
  frames: 'frames',
  'samples a second': 'samples a second',
  'cycles a second': 'cycles a second',
  watts: 'watts',
  percent: '%',
  meters: 'meters',
  'meters per canvas unit': 'meters',
  bytes: 'bytes',
  pixels: 'pixels',
} as const;

export const FORMAT_BOOLEAN: BooleanFormat = { kind: 'boolean' };
export const FORMAT_NULL: NullFormat = { kind: 'null' };

/** Presentations, saves and the like. */
export const UUID_VALUE: TextFormat = {
  kind: 'text',
  pattern: LOWERCASE_UUID,
  refused: (at) => ({ code: 'file.uuid', values: { at } }),
  definition: 'uuid',
};

export const NONBLANK_LINE_VALUE: TextFormat = {
  kind: 'text',
  pattern: nonblankPattern(LINE_BREAKS_AND_CONTROLS),
  describe: 'describe.nonblank-line',
  definition: 'nonblank-line',
};

export function formatNumber(domain: NumberDomain): NumberFormat {
  return { kind: 'number', domain };
}

export function formatWords(words: readonly string[], refused?: WordsFormat['refused']): WordsFormat {
  return refused ? { kind: 'words', words, refused } : { kind: 'words', words };
}

export function formatRecord(fields: RecordFields): RecordFormat {
  return { kind: 'record', fields };
}

/** A record of numbers. A key that has a default may be missing; the others are required. */
export function numberRecordFormat(
  domains: Readonly<Record<string, NumberDomain>>,
  defaults: Readonly<Record<string, number>> = {},
): RecordFormat {
  return formatRecord(
    Object.fromEntries(
      Object.entries(domains).map(([key, domain]): [string, RecordField] => {
        const value = formatNumber(domain);
        return [key, Object.hasOwn(defaults, key) ? { value, default: defaults[key] } : { value, required: true }];
      }),
    ),
  );
}

export function aboutText(text: string, required?: true | string): About {
  return required === undefined ? { text } : { text, required };
}

export function formatKeys(format: ValueFormat): string[] {
  return format.kind === 'record' ? Object.keys(format.fields) : [];
}

export function formatRequiredKeys(format: ValueFormat): string[] {
  return format.kind === 'record' ? formatKeys(format).filter((key) => format.fields[key]?.required) : [];
}

/** The records that a value of the format can be, each once. */
export function recordsOf(format: ValueFormat): RecordFormat[] {
  switch (format.kind) {
    case 'record':
      return [format];
    case 'one-of':
      return distinct(Object.values(format.records).flatMap(recordsOf));
    case 'any-of':
      return distinct(format.of.filter((each) => each.kind !== 'map').flatMap(recordsOf));
    case 'map':
      return recordsOf(format.value);
    default:
      return [];
  }
}

/** The field keys of all these records, in order of first appearance. */
export function recordKeysOf(format: ValueFormat): string[] {
  return distinct(recordsOf(format).flatMap(formatKeys));
}

function distinct<Item>(items: readonly Item[]): Item[] {
  return [...new Set(items)];
}

export type JsonType = 'number' | 'boolean' | 'string' | 'object' | 'array' | 'null';

/** The JSON type of the format's values; an any-of has none of its own. */
export function formatJsonType(format: ValueFormat): JsonType | undefined {
  return format.kind === 'json' ? format.type : JSON_TYPES[format.kind];
}

const JSON_TYPES: Readonly<Record<Exclude<ValueFormat['kind'], 'json'>, JsonType | undefined>> = {
  number: 'number',
  boolean: 'boolean',
  words: 'string',
  text: 'string',
  record: 'object',
  'one-of': 'object',
  map: 'object',
  list: 'array',
  null: 'null',
  'any-of': undefined,
};

export function unitWords(unit: UnitName | undefined): string | undefined {
  return (unit && UNIT_WORDS[unit]) || undefined;
}

/** Whether the words follow a number without "in": "50%", "2 × the font size". */
export function unitFollowsNumber(words: string): boolean {
  return /^(?:of |×|%)/.test(words);
}

/** The value without the fields that equal their defaults. Unknown members stay. */
export function withoutDefaults(format: ValueFormat, value: unknown): unknown {
  if (!isRecord(value)) return value;
  if (format.kind === 'map') {
    return namedRecord(Object.entries(value).map(([key, entry]) => [key, withoutDefaults(format.value, entry)]));
  }
  if (format.kind !== 'record') return value;
  const kept = Object.entries(value).flatMap(([key, entry]): [string, unknown][] => {
    const field = ownEntry(format.fields, key);
    if (!field) return [[key, entry]];
    const isDefault = !field.required && field.default !== undefined && sameData(entry, field.default);
    return isDefault ? [] : [[key, withoutDefaults(field.value, entry)]];
  });
  return Object.fromEntries(kept);
}

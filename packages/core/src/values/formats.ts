/**
 * Value formats: what a field of a file or a request may hold.
 *
 * A format is data, not code. One reader reads any value against any format, and the published schemas, the
 * format reference and the refusals are made from the same records. Formats are shared and never changed.
 */
import type { AuthorMessage, KeyPath } from '../messages/author-message.ts';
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

/** Parts of the record under `key` that must be absent when their condition holds, and present when it doesn't. */
export interface DependentParts {
  readonly key: string;
  readonly parts: Readonly<
    Record<
      string,
      {
        readonly holds: Readonly<Record<string, { readonly value: ValueFormat; readonly required?: boolean }>>;
        readonly lacks: readonly string[];
      }
    >
  >;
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
  readonly refused?: (at: KeyPath, value: string) => AuthorMessage;
  readonly describe?: string;
}
export interface TextFormat {
  readonly kind: 'text';
  readonly pattern?: RegExp;
  readonly describe?: string;
  readonly refused?: AuthorMessage | ((at: KeyPath, value: unknown) => AuthorMessage);
  /** Gives the text to keep, and may refuse it. */
  readonly check?: (text: string, at: KeyPath, reading: FormatReading | undefined) => string;
  /** Texts of this shape may be defined by a newer minor format. */
  readonly added?: RegExp;
  readonly definition?: string;
}
export interface RecordFormat {
  readonly kind: 'record';
  readonly fields: RecordFields;
  readonly reserved?: readonly string[];
  readonly named?: {
    readonly key: RegExp;
    readonly admits?: (key: string) => boolean;
    readonly refused?: (at: KeyPath, key: string) => AuthorMessage;
    readonly value: ValueFormat;
    readonly about?: About;
  };
  readonly gives?: DependentParts;
  readonly about?: RecordAbout;
  readonly definition?: string;
}
export interface ListFormat {
  readonly kind: 'list';
  readonly item: ValueFormat;
  readonly minimum?: number;
  readonly maximum?: number;
  readonly unique?: boolean;
  /** The only value allowed at an index. */
  readonly fixed?: Readonly<Record<number, unknown>>;
  /** The items hang together: none may be left out. */
  readonly positional?: boolean;
}
export interface OneOfFormat {
  readonly kind: 'one-of';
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
  readonly describe?: string;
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
export const UNIT_WORDS = {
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
  'text path fraction': 'of its path’s length',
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

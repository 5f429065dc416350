/**
 * What the reference says of the keys of a record. The words are written by people; everything else is read off the
 * grammar by which files are read: order, needs, ranges, values and defaults.
 */
import { sameData } from '../base/data/plain-data.ts';
import { describedAs } from '../values/schema-descriptions.ts';
import {
  type About,
  type NumberDomain,
  recordKeysOf,
  type RecordField,
  type RecordFormat,
  recordsOf,
  type ValueFormat,
} from '../values/formats.ts';
import { englishList } from '../messages/english/words.ts';
import type { DescribeCode } from '../messages/expected-value.ts';
import { referenceRangeWords, valueWords } from './phrases.ts';

export interface KeyFacts extends ValueForms {
  /** What the key is for, and what its absence means. */
  readonly text: string;
  readonly range?: NumberDomain;
  /** When the key is needed; absent for one that never is. */
  readonly required?: true | string;
}

/** The words that a value can be, and what else it can be. */
export interface ValueForms {
  readonly values?: readonly string[];
  readonly forms?: readonly string[];
}

export type KeyTable = ReadonlyMap<string, KeyFacts>;

/** @param describe gives the words for a key, out of the first field that has it */
export function referenceKeyTable(node: ValueFormat, describe: (key: string, field: RecordField) => string): KeyTable {
  const records = recordsOf(node);
  return new Map(
    orderedKeys(node).map((key) => {
      const holders = records.filter((record) => Object.hasOwn(record.fields, key));
      const fields = holders.map((record) => record.fields[key]!);
      const required = fields[0]!.about?.required ?? neededIn(node, records, key);
      const range = commonRange(fields.map(({ value }) => value));
      const facts: KeyFacts = {
        text: withDefault(describe(key, fields[0]!), defaultSentence(fields)),
        ...(range && { range }),
        ...(!(range && fields.every(({ value }) => value.kind === 'number')) &&
          valueForms(fields.map(({ value }) => value))),
        ...(required && { required }),
      };
      return [key, facts];
    }),
  );
}

/** Each key behind those that stand right before it in any of the records, as far as the records agree. */
function orderedKeys(node: ValueFormat): string[] {
  const left = new Set(recordKeysOf(node));
  const before = new Map(Array.from(left, (key) => [key, new Set<string>()]));
  for (const { fields } of recordsOf(node)) {
    const keys = Object.keys(fields);
    keys.slice(1).forEach((key, index) => before.get(key)!.add(keys[index]!));
  }
  const ordered: string[] = [];
  while (left.size > 0) {
    const waiting = [...left];
    const next = waiting.find((key) => ![...before.get(key)!].some((other) => left.has(other))) ?? waiting[0]!;
    left.delete(next);
    ordered.push(next);
  }
  return ordered;
}

function neededIn(node: ValueFormat, records: readonly RecordFormat[], key: string): true | string | undefined {
  const needs = (record: RecordFormat) => record.fields[key]?.required === true;
  if (records.every(needs)) return true;
  if (node.kind === 'one-of' && records.some(needs)) {
    const words = Object.entries(node.records).flatMap(([word, each]) => (recordsOf(each).every(needs) ? [word] : []));
    return `with ${node.key} ${englishList(words)}`;
  }
  const asking = records.flatMap(({ fields }) =>
    Object.entries(fields).flatMap(([other, { requires = [] }]) => (requires.includes(key) ? [other] : [])),
  );
  return asking.length > 0 ? `with ${englishList([...new Set(asking)])}` : undefined;
}

/** The range that holds all the numbers of the values; a record of numbers counts when all of them share one. */
export function commonRange(formats: readonly ValueFormat[]): NumberDomain | undefined {
  const domains = formats.map((format) => {
    if (format.kind === 'number') return format.domain;
    if (format.kind !== 'record') return undefined;
    const [first, ...others] = Object.values(format.fields).map(({ value }) => commonRange([value]));
    return first && others.length > 0 && others.every((other) => sameRange(first, other)) ? first : undefined;
  });
  return domains.every((domain) => domain !== undefined)
    ? domains.reduce<NumberDomain | undefined>(merged, undefined)
    : undefined;
}

function sameRange(a: NumberDomain, b: NumberDomain | undefined): boolean {
  return b !== undefined && (['minimum', 'maximum', 'integer', 'unit'] as const).every((key) => a[key] === b[key]);
}

function merged(a: NumberDomain | undefined, b: NumberDomain): NumberDomain {
  if (!a || sameData(a, b)) return b;
  const { minimum: _minimum, maximum: _maximum, unit, ...kept } = a;
  const [minimum, maximum] = [both(a.minimum, b.minimum, Math.min), both(a.maximum, b.maximum, Math.max)];
  return {
    ...kept,
    ...(unit !== undefined && unit === b.unit && { unit }),
    ...(minimum !== undefined && { minimum }),
    ...(maximum !== undefined && { maximum }),
  };
}

const both = (a: number | undefined, b: number | undefined, wider: (a: number, b: number) => number) =>
  a === undefined || b === undefined ? undefined : wider(a, b);

/** Numbers have ranges instead, and null is told where nothing stands for it. */
export function valueForms(formats: readonly ValueFormat[]): ValueForms {
  const values = new Set<string>();
  const forms = new Set<string>();
  const collect = (format: ValueFormat): void => {
    switch (format.kind) {
      case 'words':
        for (const word of format.words) values.add(word);
        break;
      case 'any-of':
        // Where any record may stand, the other forms alone would say that none can.
        if (!format.of.some(({ kind }) => kind === 'json')) format.of.forEach(collect);
        break;
      case 'list': {
        const inner = valueForms([format.item]);
        const each = [...(inner.values ?? []), ...(inner.forms ?? [])].join(', ');
        forms.add(each === '' ? 'a list' : each === 'any number' ? 'a list of numbers' : `a list, each ${each}`);
        break;
      }
      default: {
        const form = formOf(format);
        if (form !== undefined) forms.add(form);
      }
    }
  };
  formats.forEach(collect);
  return { ...(values.size > 0 && { values: [...values] }), ...(forms.size > 0 && { forms: [...forms] }) };
}

/** What keeps these texts from being any text at all, nobody writes by accident. */
const ANY_TEXT: ReadonlySet<DescribeCode> = new Set([
  'describe.nonblank-line',
  'describe.nonblank-text',
  'describe.prompt',
  'describe.image-style',
  'describe.model-node-name',
]);

function formOf(format: ValueFormat): string | undefined {
  switch (format.kind) {
    case 'number':
      return referenceRangeWords(format.domain);
    case 'boolean':
      return 'true or false';
    case 'text':
      if (format.describe === undefined) return undefined;
      return ANY_TEXT.has(format.describe) ? 'text' : describedAs(format.describe);
    case 'record':
      return recordForm(format);
    case 'one-of':
      return `{ ${format.key}: ${Object.keys(format.records).join(' | ')}, … }`;
    case 'map':
      return `${format.value.kind === 'text' ? 'texts' : 'records'} by ${describedAs(format.describe).replace(/^an? /, '')}`;
    default:
      return undefined;
  }
}

const SHOWN_KEYS = 8;

/** `{ x, y, width?, height? }` */
function recordForm({ fields, named }: RecordFormat): string {
  const keys = Object.entries(fields).map(([key, { required }]) => (required ? key : `${key}?`));
  const shown = keys.length > SHOWN_KEYS || named ? [...keys.slice(0, SHOWN_KEYS), '…'] : keys;
  return `{ ${shown.join(', ')} }`;
}

function defaultSentence(fields: readonly RecordField[]): string {
  const [{ default: first } = { default: undefined }, ...others] = fields;
  if (first === undefined || !others.every((field) => sameData(field.default, first))) return '';
  return `Absent: ${valueWords(first)}.`;
}

/** Either may be empty. */
function withDefault(text: string, sentence: string): string {
  return [text, sentence].filter((part) => part !== '').join(' ');
}

/** The facts of a record whose words are written beside the grammar, in the order in which they are written there. */
export function describedKeys(node: ValueFormat, authored: Readonly<Record<string, About>>): KeyTable {
  assertSameKeys(Object.keys(authored), recordKeysOf(node), 'grammar');
  const facts = referenceKeyTable(node, (key) => authored[key]!.text);
  return new Map(
    Object.entries(authored).map(([key, { required }]) => {
      const own = facts.get(key)!;
      return [key, required === undefined ? own : { ...own, required }];
    }),
  );
}

export function assertSameKeys(authored: readonly string[], held: readonly string[], grammar: string): void {
  const known = new Set(held);
  if (authored.length === known.size && authored.every((key) => known.has(key))) return;
  throw new Error(`The reference describes ${authored.join(', ')}, the ${grammar} holds ${held.join(', ')}`);
}

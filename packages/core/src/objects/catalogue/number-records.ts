/**
 * Records of numbers, such as a point or a wipe, described once: a list of their parts gives the format of the
 * record, the range of each part for animation and scaling, and the parts that are animated.
 */
import { namedRecord } from '../../base/data/plain-data.ts';
import { kebabCaseKey } from '../../base/text/keys.ts';
import {
  formatNumber,
  formatRecord,
  type NumberDomain,
  type RecordField,
  type RecordFields,
  type RecordFormat,
} from '../../values/formats.ts';

/**
 * The range of a part and what a missing one stands for. Without a second member the part is required; with null it
 * may be missing and stands for nothing.
 */
export type NumberPart = readonly [range: NumberDomain, missing?: number | null];

export interface NumberRecord<Name extends string> {
  readonly value: RecordFormat;
  readonly numericComponents: Readonly<Record<Name, NumberDomain>>;
  readonly animation: { readonly components: readonly Name[] };
}

/** The parts by their paths in memory: `numbers({ scale: [zoom, 1], 'focalPoint.x': [fraction, 0.5], … })`. */
export function numbers<Name extends string>(parts: Readonly<Record<Name, NumberPart>>): NumberRecord<Name> {
  const names = Object.keys(parts) as Name[];
  const ranges = Object.fromEntries(names.map((name) => [name, parts[name][0]])) as Record<Name, NumberDomain>;
  const required = names.filter((name) => parts[name].length === 1);
  const missing = names.flatMap((name): [string, number][] => {
    const number = parts[name][1];
    return typeof number === 'number' ? [[name, number]] : [];
  });
  return {
    value: formatRecord(dottedRecordFields(ranges, required, namedRecord(missing))),
    numericComponents: ranges,
    animation: { components: names },
  };
}

/**
 * The fields of a record, given the ranges of its numbers by dotted path: `spring.response` is the number under
 * "response" in the record under "spring". A record whose numbers all have a default has them as its own.
 */
export function dottedRecordFields(
  ranges: Readonly<Record<string, NumberDomain>>,
  required: readonly string[] = [],
  defaults: Readonly<Record<string, number>> = {},
): RecordFields {
  const heads = new Set(Object.keys(ranges).map((path) => path.split('.', 1)[0]!));
  return Object.fromEntries(
    Array.from(heads, (head): [string, RecordField] => {
      const range = ranges[head];
      if (!range) {
        const fields = dottedRecordFields(below(head, ranges), restsBelow(head, required), below(head, defaults));
        return [kebabCaseKey(head), { value: formatRecord(fields), ...defaultRecord(fields) }];
      }
      const value = formatNumber(range);
      if (required.includes(head)) return [kebabCaseKey(head), { value, required: true }];
      return [kebabCaseKey(head), head in defaults ? { value, default: defaults[head] } : { value }];
    }),
  );
}

function defaultRecord(fields: RecordFields): Pick<RecordField, 'default'> {
  const entries = Object.entries(fields);
  if (!entries.every(([, field]) => 'default' in field)) return {};
  return { default: Object.fromEntries(entries.map(([key, field]) => [key, field.default])) };
}

function below<Value>(head: string, paths: Readonly<Record<string, Value>>): Record<string, Value> {
  const rests = Object.entries(paths).filter(([path]) => path.startsWith(`${head}.`));
  return namedRecord(rests.map(([path, value]) => [path.slice(head.length + 1), value]));
}

function restsBelow(head: string, paths: readonly string[]): string[] {
  return paths.filter((path) => path.startsWith(`${head}.`)).map((path) => path.slice(head.length + 1));
}

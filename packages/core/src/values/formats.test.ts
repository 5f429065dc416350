/*
 * Checks two walks over formats: dropping the fields that equal their defaults, and collecting the
 * field keys of all records that a value can be.
 */
import { expect, test } from 'vitest';
import {
  FORMAT_BOOLEAN,
  formatRecord,
  formatWords,
  numberRecordFormat,
  recordKeysOf,
  withoutDefaults,
  type ValueFormat,
} from './formats.ts';

const POINT = numberRecordFormat({ x: {}, y: {} }, { y: 0 });

test('what equals its default is left out, unless it is required or unknown', () => {
  const format = formatRecord({
    at: { value: POINT, default: { x: 1, y: 0 } },
    from: { value: POINT },
    kind: { value: formatWords(['a']), required: true, default: 'a' },
  });
  const map: ValueFormat = { kind: 'map', key: /^/, describe: 'describe.stable-id', value: format };
  // `at` equals its default although its keys are in another order. `from` has no default and
  // stays, but loses its inner `y` of 0. `kind` stays because it is required.
  const value = { at: { y: 0, x: 1 }, from: { x: 1, y: 0 }, kind: 'a', more: 0 };
  expect(withoutDefaults(map, { constructor: value })).toEqual({ constructor: { from: { x: 1 }, kind: 'a', more: 0 } });
  expect(withoutDefaults(format, { at: { x: 1, y: 2 } })).toEqual({ at: { x: 1, y: 2 } });
});

test('the keys of every record that a value can be', () => {
  const a = formatRecord({ type: { value: formatWords(['a']) }, size: { value: POINT } });
  const b = formatRecord({ type: { value: formatWords(['b']) }, color: { value: FORMAT_BOOLEAN } });
  // The same record stands under two words, yet its keys are listed once.
  const nested: ValueFormat = { kind: 'one-of', key: 'type', records: { a, a2: a, b } };
  expect(recordKeysOf({ kind: 'any-of', of: [FORMAT_BOOLEAN, nested, POINT] })).toEqual([
    'type',
    'size',
    'color',
    'x',
    'y',
  ]);
  expect(recordKeysOf({ kind: 'list', item: a })).toEqual([]);
});

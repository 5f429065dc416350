/*
 * Checks where the scans cut objects and lists out of a JSON text, and that they give nothing for
 * a text whose brackets, commas, colons or names don't fit.
 */
import { expect, test } from 'vitest';
import { objectAt, recordListAt } from './scan-json.ts';

test('members have their places, and those asked for are scanned in turn', () => {
  // The name of the second member decodes to "slides", and the brace inside the string "}" must
  // not be counted as the end of an object.
  const text = ' { "x" : 1 , "sl\\u0069des" : {"a":{"b":"}"}} , "y" : [2] }';
  // The scan starts at 1 because `objectAt` wants the brace exactly at the offset and skips no
  // white space before it.
  const scan = objectAt(text, 1, new Set(['slides', 'y']));
  expect(scan?.members.map(({ id, start, valueStart, end }) => [id, text[start], text.slice(valueStart, end)])).toEqual(
    [
      ['x', '"', '1'],
      ['slides', '"', '{"a":{"b":"}"}}'],
      ['y', '"', '[2]'],
    ],
  );
  expect(scan?.end).toBe(text.length);
  // "y" was asked for as well, but its value is a list, so it has a span and no scanned object.
  expect(scan?.members.map(({ object }) => object?.members.map(({ id }) => id))).toEqual([undefined, ['a'], undefined]);
  // The names to descend into aren't handed on, so inside "slides" the value of "a" is only
  // measured, though it is an object.
  expect(scan?.members[1]?.object?.members[0]).not.toHaveProperty('object');
});

// In turn: no name after the comma, no colon, a name without quotes, an escape that can't be
// decoded, no closing brace, and the wrong bracket.
test.each(['{"a":1,}', '{"a" 1}', '{a:1}', '{"\\x":1}', '{"a":1', '[]'])('%s is no object to cut', (text) => {
  expect(objectAt(text, 0)).toBeUndefined();
});

test('items of a list are known by their ids, and texts by themselves', () => {
  // The empty object nested under "n" must not count as an item of the outer list.
  const text = '[ {"id":"a","n":[{}]}, "b", {"n":1}, 2 ]';
  expect(
    recordListAt(text, 0)?.records.map(({ id, index, start, end }) => [id, index, text.slice(start, end)]),
  ).toEqual([
    ['a', 0, '{"id":"a","n":[{}]}'],
    ['b', 1, '"b"'],
    [undefined, 2, '{"n":1}'],
    [undefined, 3, '2'],
  ]);
  expect(recordListAt('[]', 0)).toEqual({ start: 0, end: 2, records: [] });
  // After the trailing comma the item would start at the bracket and have no length, which ends
  // the scan; in the last text neither a comma nor a bracket follows the 1.
  for (const other of ['{}', '[{"id":"a"},]', '[1 2]']) expect(recordListAt(other, 0)).toBeUndefined();
});

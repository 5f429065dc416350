/*
 * Checks the fault finders on short texts whose offsets can be counted by hand, and on generated
 * JSON. Offsets count from 0, lines and columns from 1.
 */
import { assert, json, property } from 'fast-check';
import { expect, test } from 'vitest';
import {
  firstMergeConflict,
  jsonKeyCount,
  jsonKeysAt,
  jsonPosition,
  jsonSyntaxErrorOffset,
  jsonValueFacts,
  repeatedJsonKey,
} from './json-faults.ts';

// In the second row the quoted brace is skipped and the bare one closes the inner record, so the
// last key goes back from a to one.
test.each([
  ['{"slides": {"one": {"a": 1},\r\n "two": {"layout": "ti', ['slides', 'two', 'layout']],
  ['{"slides": {"one": {"a": "}"}', ['slides', 'one']],
  ['', ['']],
])('the keys that lead to where a text is cut off: %s', (text, keys) => {
  expect(jsonKeysAt(text, jsonPosition(text, text.length))).toEqual(keys);
});

// Literals are passed letter by letter, so tru3 fails at its 3, offset 9.
test.each([
  ['', 0],
  ['{"a": 1,}', 8],
  ['[1,]', 3],
  ['{"a": tru3}', 9],
  ['{"a": "b\nc"}', 8],
  ['{"a": "b', 8],
  ['["\\u12G4"]', 6],
  ['[1. ]', 3],
  ['[01]', 2],
  ['{} x', 3],
  ['{"a" 1}', 5],
  ['{"a": [{}, {"b": []}] "c": 1}', 22],
  ["{'a': 1}", 1],
])('%o stops being JSON at %i', (text, offset) => {
  expect(jsonSyntaxErrorOffset(text)).toBe(offset);
});

test('a text that is JSON has its fault at its end', () => {
  assert(
    property(json(), (text) => {
      expect(jsonSyntaxErrorOffset(text)).toBe(text.length);
    }),
  );
});

test('facts count members, depth and the first number out of range', () => {
  expect(jsonValueFacts(JSON.parse('{"a":[1,{"b":{}}],"c":2}'))).toEqual({ members: 3, depth: 4 });
  // JSON.parse turns 1e400 into Infinity. The walk stops there, so members and depth cover only
  // what was visited.
  expect(jsonValueFacts(JSON.parse('{"a":[1,1e400,-1e400]}'))).toMatchObject({ notFinite: ['a', 1] });
  expect(jsonValueFacts(Infinity)).toEqual({ members: 0, depth: 0, notFinite: [] });
  expect(jsonValueFacts('text')).toEqual({ members: 0, depth: 0 });
});

test.each([
  ['{"a": {"b": 1, "b": 2}}', ['a', 'b'], 15],
  ['[0, {"a": [",", {}], "\\u0061": 2}]', [1, 'a'], 21],
  ['{"__proto__": 1, "__proto__": 2}', ['__proto__'], 17],
])('%s names a key twice', (text, path, offset) => {
  expect(repeatedJsonKey(text)).toEqual({ path, key: path.at(-1), offset });
  // JSON.parse keeps one member per repeated key: the first row writes 3 keys but yields 2
  // members.
  expect(jsonKeyCount(text)).toBeGreaterThan(jsonValueFacts(JSON.parse(text)).members);
});

test('the same key in two objects, or as a value, is no repetition', () => {
  const text = '{"a": [{"b": "b"}, {"b\\"" : "\\\\"}], "b": {}}';
  expect(repeatedJsonKey(text)).toBeUndefined();
  expect(jsonKeyCount(text)).toBe(jsonValueFacts(JSON.parse(text)).members);
});

test('a merge conflict opens at the start of a line', () => {
  const text = 'a <<<<<<< b\r\n<<<<<<< HEAD\n';
  expect(firstMergeConflict(text)).toBe(13);
  // The end is exclusive, so a conflict starting at 13 is not found.
  expect(firstMergeConflict(text, 13)).toBeUndefined();
  // Neither eight signs nor seven without a following space open a conflict.
  expect(firstMergeConflict('<<<<<<<<\n<<<<<<<')).toBeUndefined();
  expect(jsonPosition(text, 14)).toEqual({ line: 2, column: 2 });
});

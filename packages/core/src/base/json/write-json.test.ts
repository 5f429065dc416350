/*
 * Compares whole written texts, so that key order, line breaks, indents and left-out members are
 * all held to the exact character.
 */
import { expect, test } from 'vitest';
import { canonicalJson, SPACED, writeJsonValue, type JsonLayout } from './write-json.ts';

test('canonical JSON is the same for the same data', () => {
  // The key "10" comes before "9" because keys are compared as text, not as numbers. A missing
  // value becomes null in a list, where leaving it out would move the items after it, but drops
  // out of an object.
  expect(canonicalJson({ b: [undefined, 'ä'], a: { '10': 1, '9': null }, c: undefined })).toBe(
    '{"a":{"10":1,"9":null},"b":[null,"ä"]}',
  );
  // The number sits in a list inside an object, so the error has to come up through the nested
  // calls.
  expect(() => canonicalJson({ a: [Infinity] })).toThrow('Canonical JSON holds only finite numbers');
});

/**
 * The last member is really named `*`, like the sign for all others in a layout, and its empty
 * object stays `{}` under each layout.
 */
const value = { id: 'x', list: [{ a: 1 }, { b: { c: [] } }], gone: undefined, '*': {} };

// A `*` that is present but undefined still counts as named and keeps the value on one line. In
// the last row it stops `SPACED` from breaking the list in turn, as `'spaced'` does two rows
// earlier.
test.each<[string, JsonLayout, string]>([
  ['nothing', undefined, '{"id":"x","list":[{"a":1},{"b":{"c":[]}}],"*":{}}'],
  ['true', true, '{\n  "id": "x",\n  "list": [{"a":1},{"b":{"c":[]}}],\n  "*": {}\n}'],
  ['spaced', 'spaced', '{\n  "id": "x",\n\n  "list": [\n    {"a":1},\n    {"b":{"c":[]}}\n  ],\n\n  "*": {}\n}'],
  [
    'a layout for each member',
    { list: { '1': true, '*': undefined } },
    '{\n  "id": "x",\n  "list": [\n    {"a":1},\n    {\n      "b": {"c":[]}\n    }\n  ],\n  "*": {}\n}',
  ],
  [
    'spaced members',
    { [SPACED]: true, '*': undefined },
    '{\n  "id": "x",\n\n  "list": [{"a":1},{"b":{"c":[]}}],\n\n  "*": {}\n}',
  ],
])('laid out with %s', (_, layout, text) => {
  expect(writeJsonValue(value, layout)).toBe(text);
});

/*
 * Checks which JSON texts are refused, with which code and position, and that reading in steps
 * gives the same kind of result.
 */
import { expect, test } from 'vitest';
import { MAX_JSON_DEPTH, parseJsonFile, parseJsonFileSteps } from './read-json.ts';

const nested = (depth: number) => '['.repeat(depth) + ']'.repeat(depth);

test.each([
  ['{"a": 1,}', 'syntax', { line: 1, column: 9 }, { line: 1, column: 9 }],
  ['\ufeff{\r\n  "a": 01}', 'syntax', { line: 2, column: 9 }, { line: 2, column: 9 }],
  ['', 'syntax', { line: 1, column: 1 }, { line: 1, column: 1 }],
  ['{\n<<<<<<< HEAD\n"a": 1\n=======', 'merge-conflict', { line: 2 }, { line: 2 }],
  ['{"a": [1, 1e400]}', 'not-finite', { at: ['a', 1] }, undefined],
  [nested(MAX_JSON_DEPTH + 1), 'too-deep', { levels: MAX_JSON_DEPTH }, undefined],
  ['{"a": {"b": 1,\n"\\u0062": 2}}', 'key-twice', { at: ['a', 'b'] }, { line: 2, column: 1 }],
])('%.40j is refused: %s', (text, code, values, position) => {
  expect(() => parseJsonFile(text, 'deck.velc')).toThrow(
    expect.objectContaining({
      authorMessage: { code: `json.${code}`, values: { file: 'deck.velc', ...values } },
      ...(position && { position }),
      ...(code === 'key-twice' && { key: 'b' }),
    }),
  );
});

test('what only looks like a fault is read', () => {
  // The marker sits inside a string, and the two keys a belong to different records.
  expect(parseJsonFile('\ufeff{"a": "\\n<<<<<<< HEAD", "b": {"a": 1e300}}', '')).toEqual({
    a: '\n<<<<<<< HEAD',
    b: { a: 1e300 },
  });
  expect(() => parseJsonFile(nested(MAX_JSON_DEPTH), '')).not.toThrow();
});

test('the work pauses twice', () => {
  const steps = parseJsonFileSteps('[]', '');
  // The pauses come after parsing and after the checks of depth and numbers; the third call looks
  // for repeated keys and returns.
  expect([steps.next().done, steps.next().done, steps.next()]).toEqual([false, false, { done: true, value: [] }]);
});

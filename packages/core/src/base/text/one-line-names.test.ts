import { expect, test } from 'vitest';
import { oneLineName } from './one-line-names.ts';

test.each([
  ['one\n\u0007\ttwo', 'one two'],
  ['on\u0007e', 'one'],
  ['\u0007', ''],
  ['\u00a0 a \u3000 b\u2028', 'a b'],
  ['Cafe\u0301', 'Caf\u00e9'],
])('%j is named %j', (typed, name) => {
  expect(oneLineName(typed)).toBe(name);
});

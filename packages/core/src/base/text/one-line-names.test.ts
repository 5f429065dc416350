/*
 * Checks that typed names become one clean line and that long ones are shortened between whole
 * characters.
 */
import { expect, test } from 'vitest';
import { oneLineName, shortName } from './one-line-names.ts';

test.each([
  ['one\n\u0007\ttwo', 'one two'],
  ['on\u0007e', 'one'],
  ['\u0007', ''],
  ['\u00a0 a \u3000 b\u2028', 'a b'],
  ['Cafe\u0301', 'Caf\u00e9'],
])('%j is named %j', (typed, name) => {
  expect(oneLineName(typed)).toBe(name);
});

test('a short name ends between two characters', () => {
  // The wave sign takes two code units, so the first name is just 7 long and stays whole.
  expect(['wave 🌊', 'wave 🌊🌊', 'wave on wave'].map((name) => shortName(name, 7))).toEqual([
    'wave 🌊',
    'wave 🌊…',
    'wave on…',
  ]);
  // The cut at 6 falls inside the sign: its first half goes, then the space before it.
  expect(shortName('wave 🌊🌊', 6)).toBe('wave…');
});

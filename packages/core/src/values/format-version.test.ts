/*
 * Checks how a declared version ranks against the written one, 1.0, which version a save declares,
 * and which state records can be read back.
 */
import { expect, test } from 'vitest';
import {
  formatVersionStanding,
  laterFormatVersion,
  readStateRecord,
  savedFormatVersion,
  stateRecord,
} from './format-version.ts';

// Nine digits are the limit for each number, so 1.999999999 is still a version and 1.1000000000 is
// none.
test.each([
  ['1.0', 'readable'],
  ['1.999999999', 'newer-minor'],
  ['2.0', 'newer'],
  ['0.9', 'invalid'],
  ['01.0', 'invalid'],
  ['1.1000000000', 'invalid'],
  ['1.0\n', 'invalid'],
  ['1', 'invalid'],
  [1, 'invalid'],
])('version %o is %s', (version, standing) => {
  expect(formatVersionStanding(version)).toBe(standing);
});

// The parts are compared as numbers: 10 is later than 2, though it sorts before it as text.
test.each([
  ['1.2', '1.10', '1.10'],
  ['2.0', '1.9', '2.0'],
  ['x', '1.0', '1.0'],
  ['1.0', 'x', '1.0'],
])('of %s and %s the later is %s', (a, b, later) => {
  expect(laterFormatVersion(a, b)).toBe(later);
});

test('a save keeps a newer minor version and replaces a broken one', () => {
  expect([undefined, '1.3', '0.5', 'x'].map(savedFormatVersion)).toEqual(['1.0', '1.3', '1.0', '1.0']);
});

test('a state record is read by its own type and version only', () => {
  const record = stateRecord('journal', { step: 1 });
  expect(readStateRecord(JSON.parse(JSON.stringify(record)), 'journal')).toEqual({
    standing: 'readable',
    fields: { step: 1 },
  });
  expect(readStateRecord(record, 'other')).toEqual({ standing: 'invalid' });
  // A newer minor version is enough to refuse a state record, unlike other files.
  expect(readStateRecord({ ...record, velmora: '1.1' }, 'journal')).toEqual({ standing: 'newer' });
  expect(readStateRecord([record], 'journal')).toEqual({ standing: 'invalid' });
});

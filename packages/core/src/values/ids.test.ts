/*
 * Checks that request keys are turned into the spelling of files, and that unknown keys and
 * malformed ids are refused with their place.
 */
import { expect, test } from 'vitest';
import { requireStableId, sourceKeyedRecord } from './ids.ts';

test('a request’s keys become those of files, if files have them', () => {
  const keys = new Set(['fade-in', 'column-2']);
  expect(sourceKeyedRecord({ fadeIn: { keptAs: 1 } }, keys, [])).toEqual({ 'fade-in': { keptAs: 1 } });
  expect(sourceKeyedRecord([1], keys, [])).toEqual([1]);
  // The files' own spelling is refused in a request too. `JSON.parse` makes `__proto__` an
  // ordinary own key, which an object literal would not.
  for (const key of ['fade-in', 'column2', '__proto__']) {
    expect(() => sourceKeyedRecord(JSON.parse(`{"${key}": 1}`), keys, ['a'])).toThrow(
      expect.objectContaining({ authorMessage: { code: 'format.unknown-key', values: { key, at: ['a'] } } }),
    );
  }
});

test('an id is refused with its place', () => {
  expect(() => requireStableId('title-card', ['id'])).not.toThrow();
  expect(() => requireStableId('Title', ['id'])).toThrow(
    expect.objectContaining({ authorMessage: { code: 'file.stable-id', values: { at: ['id'] } } }),
  );
});

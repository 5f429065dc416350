/*
 * Calls the field checks directly with a made-up place "t" and looks at the wording of their
 * refusals, then at how `optionalField` treats absent keys.
 */
import { expect, test } from 'vitest';
import {
  assertKeys,
  optionalField,
  readId,
  readList,
  readNumber,
  readOneOf,
  readSeconds,
  readWholeNumber,
} from './field-checks.ts';

// The third row follows a place as it grows: `optionalField` turns "t" into "t.a", `readList` adds
// "[1]", and "X" fails there for its capital. The last row's 2 ** 33 is twice the maximum.
test.each<[string, () => unknown]>([
  ['"t" needs "b".', () => assertKeys({ a: 1 }, 't', ['a', 'b'])],
  ['"t" has no field "constructor". It takes "a".', () => assertKeys({ constructor: 1 }, 't', [], ['a'])],
  ['"t.a[1]" must be an id: ', () => optionalField({ a: ['x', 'X'] }, 'a', 't', (v, at) => readList(v, at, readId))],
  ['"t" must be "md" or "velc".', () => readOneOf('MD', 't', ['md', 'velc'])],
  ['"t" must be 720 or 1080.', () => readOneOf('720', 't', [720, 1080])],
  ['"t" must be a whole number from 0.', () => readWholeNumber(1.5, 't')],
  ['"t" must be a whole number from 0.', () => readWholeNumber(-1, 't')],
  ['"t" must be a number.', () => readNumber(Number.NaN, 't')],
  ['"t" must be a time in seconds from 0 to 4294967296.', () => readSeconds(2 ** 33, 't')],
])('a refusal names the place: %s', (message, check) => {
  expect(check).toThrow(expect.objectContaining({ code: 'refused', message: expect.stringContaining(message) }));
});

test('a field that was not given is left out', () => {
  // `readWholeNumber` would refuse undefined, so the empty result also shows that the reader isn't
  // called.
  expect(optionalField({}, 'click', 't', readWholeNumber)).toEqual({});
  expect(optionalField({ click: 0 }, 'click', 't', (value, at) => readWholeNumber(value, at))).toEqual({ click: 0 });
});

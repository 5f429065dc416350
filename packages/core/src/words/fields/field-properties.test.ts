/*
 * Checks which footers, dates and locales are kept, in what form, and the message code that
 * refuses the others.
 */
import { expect, test } from 'vitest';
import { canonicalPresentationFieldProperty } from './field-properties.ts';

// 2000 is a leap year because 400 divides it. An empty footer is a value of its own, unlike null,
// which takes the property away.
test.each([
  ['footer', 'Annual meeting', 'Annual meeting'],
  ['footer', '', ''],
  ['footer', null, null],
  ['date', '2024-02-29', '2024-02-29'],
  ['date', '2000-02-29', '2000-02-29'],
  ['date', '2026-12-31', '2026-12-31'],
  ['locale', 'iw', 'he'],
] as const)('a %s of %j is kept as %j', (property, value, kept) => {
  expect(canonicalPresentationFieldProperty(property, value)).toBe(kept);
});

// 1900 is divisible by 100 but not by 400, so it has no 29 February. A line break after a valid
// date is refused too.
test.each([
  ['footer', 'Two\nlines', 'field.footer-one-line'],
  ['footer', 'A\ttab', 'field.footer-one-line'],
  ['footer', 3, 'format.must-be'],
  ['date', '2026-02-29', 'field.invalid-date'],
  ['date', '1900-02-29', 'field.invalid-date'],
  ['date', '2026-04-31', 'field.invalid-date'],
  ['date', '2026-3-14', 'field.invalid-date'],
  ['date', '2026-03-14\n', 'field.invalid-date'],
  ['locale', 'en-US-posix', 'field.invalid-locale'],
  ['locale', 'en-1901-1901', 'field.invalid-locale'],
] as const)('a %s of %j is refused', (property, value, code) => {
  expect(() => canonicalPresentationFieldProperty(property, value)).toThrow(
    expect.objectContaining({ authorMessage: expect.objectContaining({ code }) }),
  );
});

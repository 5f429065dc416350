/*
 * Pins down which double braces count as a field, and what one shows when its value is empty, null
 * or absent.
 */
import { expect, test } from 'vitest';
import {
  fieldNamesIn,
  matchPresentationField,
  presentationFieldSource,
  presentationFieldText,
} from './field-syntax.ts';

test('only well-formed names in double braces are fields', () => {
  expect(fieldNamesIn('{{date}} {{Date}} {{1st}} {{slide--number-}} {{ date }} {{date}}')).toEqual([
    'date',
    'slide--number-',
  ]);
  expect(matchPresentationField('{{a}} b')).toEqual({ raw: '{{a}}', name: 'a' });
  expect(matchPresentationField(' {{a}}')).toBeNull();
  expect(() => presentationFieldSource('Footer')).toThrow(
    expect.objectContaining({ authorMessage: { code: 'field.invalid-name' } }),
  );
});

test('a field without a value shows as written', () => {
  const values = { footer: '', date: null };
  // Every plain object inherits `constructor`, so this name shows that inherited properties don't
  // pass for values; the empty string does count as one.
  const shown = ['footer', 'date', 'constructor'].map((name) => presentationFieldText(name, values));
  expect(shown).toEqual(['', '{{date}}', '{{constructor}}']);
});

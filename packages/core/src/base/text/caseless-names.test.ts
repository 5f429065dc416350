/*
 * Checks which spellings share one caseless key, among them composed and decomposed letters, final
 * sigma and letters of two code units.
 */
import { expect, test } from 'vitest';
import { caselessKey } from './caseless-names.ts';

test.each([
  ['Ärger.PNG', 'a\u0308rger.png'],
  ['\u212aelvin', 'KELVIN'],
  ['ΣΊΣΥΦΟΣ', 'σίσυφος'],
  ['ΤΑΪ\u0301ΖΩ', 'ταΐζω'],
  ['\u{10400}', '\u{10428}'],
])('%j and %j are one name', (a, b) => {
  expect(caselessKey(a)).toBe(caselessKey(b));
});

test('letters that fold to more than one, or only in some languages, stay apart', () => {
  // Only the S becomes small.
  expect(caselessKey('Straße İ')).toBe('straße İ');
});

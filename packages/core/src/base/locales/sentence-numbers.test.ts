/*
 * Checks how numbers become text; the rows compute their texts while the table is built, so the
 * test body only compares strings.
 */
import { expect, test } from 'vitest';
import { decimalText, percentText, readoutNumber, sentenceNumber } from './sentence-numbers.ts';

// Rounding -0.04 gives -0, and adding 0 makes it 0. 2.675 is stored just below the half, so it
// gives 2.67.
test.each([
  [decimalText(-0.04, 'en', 1), '0'],
  [decimalText(1234.5, 'de'), '1234,5'],
  [decimalText(2.675, 'en', 2), '2.67'],
  [sentenceNumber(0.0000001, 'fr'), '0,0000001'],
  [sentenceNumber(62700, 'en'), '62700'],
  [readoutNumber(10, 'en'), '10'],
  [readoutNumber(10.25, 'en'), '10.3'],
  [percentText(12.5, 'en'), '12.5%'],
  [percentText(33.333, 'en', 1), '33.3%'],
])('%s', (written, expected) => {
  expect(written).toBe(expected);
});

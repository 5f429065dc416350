/*
 * Checks the size formula around the step from one group of three bytes to the next.
 */
import { expect, test } from 'vitest';
import { base64Length } from './limits.ts';

test('the sizes of Base64 texts count whole groups', () => {
  // One to three bytes fill one group of four characters, padding included; the fourth byte opens
  // a second, 4 * ceil(4 / 3) = 8.
  expect([0, 1, 2, 3, 4].map(base64Length)).toEqual([0, 4, 4, 4, 8]);
});

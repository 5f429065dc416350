import { expect, test } from 'vitest';
import { base64Length, maxBase64Bytes, maxDataUrlBytes } from './limits.ts';

test('the sizes of Base64 texts count whole groups', () => {
  expect([0, 1, 2, 3, 4].map(base64Length)).toEqual([0, 4, 4, 4, 8]);
  expect([-5, 0, 3, 4, 7, 8].map(maxBase64Bytes)).toEqual([0, 0, 0, 3, 3, 6]);
  expect(maxDataUrlBytes('image/png')).toBe(402653148);
});

/*
 * Checks what a header means for a file of ten bytes, both ends included, and what is refused.
 */
import { expect, test } from 'vitest';
import { parseByteRange } from './byte-ranges.ts';

test.each([
  ['bytes=0-0', { start: 0, end: 0 }],
  ['bytes=5-', { start: 5, end: 9 }],
  [' bytes=5-100 ', { start: 5, end: 9 }],
  ['bytes=-3', { start: 7, end: 9 }],
  ['bytes=-20', { start: 0, end: 9 }],
  [null, undefined],
])('%j of ten bytes', (header, range) => {
  expect(parseByteRange(header, 10)).toEqual(range);
});

// "bytes=-0" and "bytes=-" both ask for the last 0 bytes: they would start at 10, past the last
// byte, 9.
test.each(['bytes=10-', 'bytes=5-3', 'bytes=-0', 'bytes=-', 'bytes=0-1,4-5', 'items=0-1', 'bytes= 0-1'])(
  '%j can’t be answered',
  (header) => {
    expect(() => parseByteRange(header, 10)).toThrow('Unsatisfiable byte range');
  },
);

test('an empty file has no ranges', () => {
  expect(() => parseByteRange('bytes=0-', 0)).toThrow('Unsatisfiable byte range');
  expect(() => parseByteRange('bytes=-1', 0)).toThrow('Unsatisfiable byte range');
});

/*
 * Pins the rounding helpers down with a table of borderline values, with random numbers and with
 * the texts that numbers become.
 */
import { assert, double, oneof, property } from 'fast-check';
import { expect, test } from 'vitest';
import {
  cleanFloatingPoint,
  hundredths,
  millionths,
  nineDigitText,
  tenThousandths,
  thousandths,
  upToMicrosecond,
  wholeCount,
} from './rounding.ts';

test.each([
  [hundredths, -0.125, -0.12],
  [hundredths, 1.005, 1],
  [thousandths, -0.0001, 0],
  [tenThousandths, -0.00004, 0],
  [millionths, -0.0000004, 0],
  [millionths, 1.0000005, 1.000001],
  [millionths, 1e300, 1e300],
  [upToMicrosecond, 0.1 + 0.2, 0.3],
  [upToMicrosecond, 1 / 3, 0.333334],
  [wholeCount, 0.00004, 0],
  [wholeCount, 0.4, 1],
  [wholeCount, 2.99996, 3],
  [wholeCount, -3, 0],
  [wholeCount, Number.NaN, 0],
  [cleanFloatingPoint, 2.0000000004, 2],
  [cleanFloatingPoint, 2.000000002, 2.000000002],
  [cleanFloatingPoint, 5e-11, 0],
])('%o of %d is %d', (rounded, value, expected) => {
  // `toBe` tells -0 from 0, so the rows that round a small negative number to 0 also show that no
  // negative zero comes out.
  expect(rounded(value)).toBe(expected);
});

test('rounding to millionths a second time changes nothing, however large the number', () => {
  const anyNumber = double({ noNaN: true, noDefaultInfinity: true });
  // Scaled by 1e6, this range runs from 1e15 to 1e16 and so crosses 2^51 and 2^53, where
  // `millionths` changes its method; numbers drawn from all doubles would seldom land here.
  const aroundTheLastMillionths = double({ min: 1e9, max: 1e10, noNaN: true });
  const rounds = property(oneof(anyNumber, aroundTheLastMillionths), (value) => {
    const once = millionths(value);
    expect(millionths(once)).toBe(once);
    expect(Math.abs(once - value)).toBeLessThanOrEqual(0.000001);
  });
  assert(rounds, { numRuns: 5000 });
});

test('nine digits are written as shortly as they read back', () => {
  // At nine digits 123456789.5 becomes 123456790, while 1e21 is whole but too large for the short
  // way and passes through `toPrecision`.
  expect([0.1 + 0.2, 1 / 3, -0, 1e21, 1e-7, 123456789.5].map(nineDigitText)).toEqual([
    '0.3',
    '0.333333333',
    '0',
    '1e+21',
    '1e-7',
    '123456790',
  ]);
});

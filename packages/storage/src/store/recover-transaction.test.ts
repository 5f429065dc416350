import { expect, test } from 'vitest';
import { isTornWrite } from './recover-transaction.ts';

/** Blocks of one letter each: "aab" is two blocks of "a" and one of "b"; a digit is a short piece. */
const bytes = (blocks: string) =>
  Buffer.concat(Array.from(blocks, (block) => Buffer.alloc(/[A-Z]/.test(block) ? 100 : 4096, block.toLowerCase())));

test.each([
  ['aab', 'aaa', 'bbb', true],
  ['aba', 'aaa', 'bbb', true], // blocks reach the disk in any order
  ['Ab', 'aaa', 'bbb', false], // shorter than both
  ['abc', 'aaa', 'bbb', false],
  ['', '', 'bb', true], // made, and nothing written yet
  ['aaa', 'aa', 'bbbb', false], // what lies past the old end was never written
])('%j between %j and %j is torn: %s', (current, first, second, torn) => {
  expect(isTornWrite(bytes(current), bytes(first), bytes(second))).toBe(torn);
});

test('one block may be split, and what was not written yet reads as zeros', () => {
  const [first, second] = [bytes('aaa'), bytes('bbb')];
  const split = Buffer.from(second);
  split.fill('a', 0, 1000);
  expect(isTornWrite(split, first, second)).toBe(true);
  expect(isTornWrite(split, second, first)).toBe(false); // begins as the first version, not as the second
  split.fill('a', 4096, 5000);
  expect(isTornWrite(split, first, second)).toBe(false);
  const growing = Buffer.concat([Buffer.alloc(500, 'a'), Buffer.alloc(3000)]);
  expect(isTornWrite(growing, bytes('a'), Buffer.alloc(0))).toBe(true);
});

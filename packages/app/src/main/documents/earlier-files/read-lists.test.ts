/*
 * Checks which files two writers have both read, judged by the order of names in their lists.
 * Short names are padded to digest length, so that the part before the dash is the digest and the
 * whole is one save. `ReadLists` gets the others' lists and this window's own, and follows each
 * save back through them.
 */
import { expect, test } from 'vitest';
import { ReadLists } from './read-lists.ts';

/** Names as windows give them: what the file says, and whose save it is. */
const list = (files: string) =>
  files.split(' ').map((file) => file.replace(/^(\+?)(\w+)/, (_, taken, says) => taken + says.padEnd(12, '.')));
const digests = (...files: readonly string[]) => files.map((file) => file.padEnd(12, '.'));

/** Two people who type. Ben has taken in Anna's second file, and she his first one. */
const ANNA = '+start-0 a1-A a2-A +b1-B a3-A';
/**
 * b2-B stands behind a2-A, and that behind a1-A in Anna's list, so Ben has read a1 without naming
 * it.
 */
const BEN = '+start-0 b1-B +a2-A b2-B';

// `+a1` is a bare digest, which the other list turns into a1-A.
test.each([
  ['what each of two had of the other one', BEN, 'b2-B', ANNA, ['b1', 'a2']],
  ['his own one, where he had nothing newer', '+start-0 b1-B b2-B', 'b2-B', ANNA, ['b1']],
  ['what both began with', '+start-0 b1-B', 'b1-B', '+start-0 a1-A', ['start']],
  ['nothing', 'b1-B', 'b1-B', 'a1-A', []],
  ['a file that somebody else told of later', 'a1-A b1-B', 'b1-B', '+a1 a2-C', ['a1']],
  [
    'none that another one read who saved the same words',
    '+start-0 same-B +new-C same-B*2',
    'same-B',
    '+start-0 same-A +new-C',
    ['start'],
  ],
])('whoever saves has read %s', (_, theirs, file, own, last) => {
  // Oldest first: the search starts at the end, so a2 is found before a1 and rules it out.
  const kept = digests('start', 'a1', 'a2', 'b1', 'same', 'new');
  const common = new ReadLists([list(theirs)], list(own), true).lastCommon(list(file)[0]!, kept);
  expect(common.last.toSorted()).toEqual(digests(...last).toSorted());
});

test('what somebody had from a third person counts as read, too', () => {
  const lists = new ReadLists([list('+start-0 +a2-A b1-B'), list('+b1-B c1-C')], list('+start-0 a1-A a2-A a3-A'), true);
  expect(lists.lastCommon(list('c1-C')[0]!, digests('start', 'a1', 'a2', 'a3')).last).toEqual(digests('a2'));
});

// x-B*2 has the digest of x-B but stands behind y-B, so the last common file is y.
test('a file that says what an older one did is another one once its writer tells', () => {
  const [own, [x]] = [list('+x-B +y-B'), digests('x')];
  const before = new ReadLists([list('x-B y-B')], own, true);
  expect([before.news(x!), before.hasRead(x!)]).toEqual([undefined, true]);
  const back = new ReadLists([list('x-B y-B x-B*2')], own, true);
  expect(back.lastCommon(back.news(x!)!, digests('x', 'y')).last).toEqual(digests('y'));
});

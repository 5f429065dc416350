import { expect, test } from 'vitest';
import { ReadLists } from './read-lists.ts';

/** Two people who type. Ben has taken in Anna's second file, and she his first one. */
const ANNA = ['+start', 'a1', 'a2', '+b1', 'a3'];
const BEN = ['+start', 'b1', '+a2', 'b2'];

test.each([
  ['what each of two had of the other one', BEN, 'b2', ANNA, { last: ['b1', 'a2'], isMore: false }],
  ['his own one, where he had nothing newer', ['+start', 'b1', 'b2'], 'b2', ANNA, { last: ['b1'], isMore: false }],
  ['what both began with', ['+start', 'b1'], 'b1', ['+start', 'a1'], { last: ['start'], isMore: false }],
  ['nothing', ['b1'], 'b1', ['a1'], { last: [], isMore: false }],
])('whoever saves has read %s', (_, theirs, file, own, common) => {
  const kept = own.map((name) => name.replace('+', ''));
  expect(new ReadLists([theirs], own, true).lastCommon(file, kept)).toEqual(common);
});

test('what somebody had from a third person counts as read, too', () => {
  const lists = new ReadLists(
    [
      ['+start', '+a2', 'b1'],
      ['+b1', 'c1'],
    ],
    ['+start', 'a1', 'a2', 'a3'],
    true,
  );
  expect(lists.lastCommon('c1', ['start', 'a1', 'a2', 'a3'])).toEqual({ last: ['a2'], isMore: false });
});

test('a file that says what an older one did is another one', () => {
  const ben = ['x', 'y'];
  expect(new ReadLists([ben], ['+x', '+y'], true).news('x')).toBeUndefined(); // he may still tell
  const back = new ReadLists([[...ben, 'x*2']], ['+x', '+y'], true);
  expect(back.news('x')).toBe('x*2');
  expect(back.lastCommon('x*2', ['x', 'y'])).toEqual({ last: ['y'], isMore: false });
  expect(new ReadLists([], ben, false).newName('x')).toBe('x*2');
});

/*
 * Reads comments from plain values, writes them back and reads them again, to show that nothing
 * but line breaks changes on the way. Further tests vary one valid comment to see what is refused,
 * and how a list gets past members that can't be read.
 */
import { expect, test } from 'vitest';
import { readIssues } from '../../issues/issue-list.ts';
import { readingNewerMinor } from '../../values/format-reading.ts';
import { commentSource, commentTextAsTyped, readComment, readComments } from './comments.ts';

const created = '2026-10-17T19:30:00.000Z';
const later = '2026-10-17T19:31:00.000Z';
const account = 'dropbox:dbid:AAH4f99T0taONIb-OurWxbNQ6ywGRopQngc';
const reply = { author: { name: 'Bo' }, created, text: 'Yes' };
const comment = {
  slide: 'gone',
  author: { name: 'Ada', id: account },
  created,
  text: 'One\r\ntwo\rthree\t',
  position: { x: 10, y: 20 },
};

test('a comment with its replies, and back', () => {
  // Replies a and b share a time, so the id decides between them; the third is a minute later and
  // comes last. Its id, constructor, is also the name of an inherited property and has to work
  // like any other.
  const replies = { b: reply, constructor: { ...reply, created: later }, a: reply };
  const read = readComment('c1', { ...comment, replies });
  expect(read).toMatchObject({ id: 'c1', text: 'One\ntwo\nthree\t', slide: 'gone', resolved: false });
  expect(read.replies.map(({ id }) => id)).toEqual(['a', 'b', 'constructor']);
  expect(readComment('c1', commentSource(read))).toEqual(read);
  // An open comment without replies is written without the members resolved and replies, so only
  // the text differs from what was given.
  expect(commentSource(readComment('c1', comment))).toEqual({ ...comment, text: read.text });
});

// Each row replaces one member of a valid comment. The date of 30 February has the right digits in
// the right places and fails only at the calendar.
test.each<[object, string]>([
  [{ text: ' \n\t' }, 'Comment "c1" can’t be blank'],
  [{ text: 'a\u0007' }, 'control characters'],
  [{ text: 'a\ud800' }, 'unpaired surrogate'],
  [{ replies: { a: { ...reply, text: '' } } }, 'Reply "a" can’t be blank'],
  [{ resolved: 'true' }, 'comments.c1.resolved'],
  [{ created: '2026-02-30T19:30:00.000Z' }, 'UTC timestamp'],
  [{ author: { name: 'Ada', id: 'dropbox:AAH4' } }, 'dbid:'],
  [{ author: { name: 'Ada', id: 'cloud:1' } }, 'comments.c1.author.id'],
  [{ slide: 'Intro' }, 'comments.c1.slide'],
  [{ position: undefined }, 'position'],
])('a comment with %j is refused', (change, reason) => {
  expect(() => readComment('c1', { ...comment, ...change })).toThrow(reason);
});

test('one that can not be read costs no other, and newer files may know other accounts', () => {
  const issues = readIssues();
  // The id Bad has a capital letter and b has a number for text; a is a minute younger than c, so
  // c comes first.
  const comments = { a: { ...comment, created: later }, Bad: comment, b: { ...comment, text: 5 }, c: comment };
  expect(readComments(comments, issues).map(({ id }) => id)).toEqual(['c', 'a']);
  expect(issues.map(({ code, at }) => [code, at])).toEqual([
    ['invalid-value', ['comments', 'Bad']],
    ['invalid-value', ['comments', 'b', 'text']],
  ]);

  const newer = { ...comment, author: { name: 'Ada', id: 'cloud:1' } };
  const read = readingNewerMinor((reading) => readComments({ c: newer }, issues, reading));
  // In a newer minor format the unknown account is dropped and the name stays. The list of issues
  // still holds just the two from before.
  expect([read.kept, read.value[0]?.author]).toEqual([true, { name: 'Ada' }]);
  expect(issues).toHaveLength(2);
});

test('typed text loses what no comment holds', () => {
  expect(commentTextAsTyped('a\u0000b\r\n\tc\u0085')).toBe('ab\n\tc');
});

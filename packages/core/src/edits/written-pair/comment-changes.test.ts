/*
 * Runs comment edits from start to end: `changed` signs them against a small base deck and gives
 * back either the comments that result or the sentence that a refusal becomes. The base holds one
 * thread by each of two authors, and the signer owns only the second, so a case shows by its
 * thread which rule applies. Stamping of raw file text is tested apart from that, since it works
 * on JSON before there are records.
 */
import { expect, test } from 'vitest';
import type { CommentRecord, PresentationRecord } from '../../presentation/file/records.ts';
import { commentFileEdits, withCommentStamps } from './comment-changes.ts';
import { writtenPairRefusal } from './refusals.ts';

const [me, other] = [
  { id: 'local:me', name: 'Me' },
  { id: 'local:other', name: 'Other' },
];
/**
 * `then` stands in all that the base holds, `now` is the clock passed in. A message dated `now`
 * was therefore stamped anew.
 */
const [then, now] = ['2026-01-01T00:00:00.000Z', '2026-02-02T00:00:00.000Z'];
const said = { author: other, created: then, text: 'Why?' };
const theirs: CommentRecord = {
  ...said,
  id: 'theirs',
  slide: 'one',
  position: { x: 1, y: 2 },
  resolved: false,
  replies: [{ ...said, id: 'because' }],
};
const mine: CommentRecord = { ...theirs, id: 'mine', author: me, replies: [] };

/**
 * The arguments are the whole list as written: a base thread that isn't among them counts as
 * deleted. The cast is enough because only `slides` and `comments` are read.
 */
const changed = (...comments: readonly CommentRecord[]) => {
  const slides = [{ id: 'one' }, { id: 'two' }];
  const base = { slides, comments: [theirs, mine] } as unknown as PresentationRecord;
  const result = commentFileEdits(base, { ...base, comments }, { author: me, ownAuthorIds: [me.id] }, now);
  return 'refused' in result
    ? writtenPairRefusal({ status: 'comment', refusals: result.refused }).message
    : result.document.comments;
};

// `mine` is left out, which its own author may do. The new reply and `fresh` claim the other
// author, but their ids aren't in the base, so both get `me` and `now`; the resolved thread keeps
// its old stamp.
test('anybody answers and resolves, under his own name and at the time it is', () => {
  const reply = { ...said, id: 'new' };
  const resolved = { ...theirs, resolved: true, replies: [...theirs.replies, reply] };
  const fresh = { ...mine, id: 'fresh', author: other };
  expect(changed(resolved, fresh)).toEqual([
    { ...resolved, replies: [...theirs.replies, { ...reply, author: me, created: now }] },
    { ...fresh, author: me, created: now },
  ]);
});

test('a comment that is written into the file needs no name and no time', () => {
  const { text, slide, position } = mine;
  const signer = { author: me, ownAuthorIds: [] };
  const written = { comments: { a: { text, slide, position, replies: { b: { text } } }, c: { author: other } } };
  expect(JSON.parse(withCommentStamps(JSON.stringify(written), signer, now)).comments).toEqual({
    a: { text, slide, position, author: me, created: now, replies: { b: { text, author: me, created: now } } },
    c: { author: other, created: now },
  });
  // Without a record of comments the very same string comes back, not indented anew.
  expect(withCommentStamps('{"theme": 1}', signer, now)).toBe('{"theme": 1}');
});

// Each case breaks one rule, except for the emptied thread: its missing reply is found before its
// changed text, so the reply is named first. In the last case the comment is the signer's own,
// which leaves only the slide to refuse.
test.each<[string, CommentRecord[], string]>([
  ['deleted', [mine], 'Comment "theirs" is another author’s. It stays as written.'],
  ['reworded', [{ ...theirs, text: 'What?' }, mine], 'Comment "theirs" is another author’s.'],
  ['moved', [{ ...theirs, slide: 'two' }, mine], 'Comment "theirs" is another author’s.'],
  [
    'deleted with an answer',
    [{ ...theirs, text: '', replies: [] }, mine],
    'Reply "because" of comment "theirs" and comment "theirs" each belong to another author.',
  ],
  [
    'dated back',
    [theirs, { ...mine, created: now }],
    'A comment’s "author" and "created" can’t change. Write them back as they were in comment "mine".',
  ],
  [
    'pinned nowhere',
    [theirs, { ...mine, slide: 'gone' }],
    'the deck’s md part lists no slide "gone". Pin comment "mine" to a slide the deck’s md part lists.',
  ],
])('a comment can’t be %s', (_name, comments, words) => {
  expect(changed(...comments)).toContain(words);
});

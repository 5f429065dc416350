/*
 * Checks which parts of a colleague's file count as read because they once stood here. Each test
 * passes `withUntouchedParts` an assumed base, his file and the earlier saves, newest last, then
 * looks at the base that comes back.
 */
import type { CommentRecord, PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import { expect, test } from 'vitest';
import { withUntouchedParts } from './untouched-parts.ts';

/**
 * `x` belongs to the JSON half and `words` to the Markdown half, so a test can change either
 * alone.
 */
const slide = (id: string, x: number, words = id): SlideRecord => ({
  id,
  layout: 'plain',
  skipped: false,
  objects: { card: { type: 'own', frame: { x } } as never },
  text: { card: words },
});
const comment = (id: string): CommentRecord => ({
  id,
  slide: 'a',
  author: { name: 'Ada' },
  created: '2027-01-02T00:00:00.000Z',
  text: id,
  position: { x: 0, y: 0 },
  resolved: false,
  replies: [],
});
const deck = (theme: string, slides: readonly SlideRecord[], comments: readonly string[] = []): PresentationRecord => ({
  format: '1.0',
  type: 'presentation',
  id: '',
  theme,
  slides,
  comments: comments.map(comment),
});

// His b and c at x 1 match the first save, so they count as read, though b was moved and c deleted
// here since. His a at x 5 never stood here: the base keeps 1, and 5 remains his change.
test('what a colleague has as it once stood here is none of his changes', () => {
  const sent = deck('plain', [slide('a', 1), slide('b', 1), slide('c', 1)]);
  const moved = deck('calm', [slide('a', 1), slide('b', 2), slide('c', 2)], ['mine']);
  const deleted = deck('calm', [slide('a', 1), slide('b', 2, 'b typed')], ['mine']);
  const theirs = deck('plain', [slide('a', 5), slide('b', 1), slide('c', 1)], ['theirs']);
  const base = withUntouchedParts(deleted, theirs, 'json', [sent, moved, deleted]);
  expect(base).toEqual(deck('plain', [slide('a', 1), slide('b', 1, 'b typed'), slide('c', 1)]));
});

// In the first row x and y are new to "a to b" and weigh 1000 each. "a to b to c" costs 2000 more,
// as its missing c counts double.
test.each([
  ['didn’t read the last words', 'a to b to x to y', ['a', 'a to b', 'a to b to c', 'a to b to c to d'], 'a to b'],
  [
    'deleted others',
    'a to c to d',
    ['a to b to b2', 'a to c to b to b2', 'a to c to d to b to b2'],
    'a to c to d to b to b2',
  ],
])('a colleague who goes on with a text and %s had read what he has of it', (_, words, states, read) => {
  const [theirs, ...earlier] = [words, ...states].map((text) => deck('', [slide('a', 1, text)]));
  const base = withUntouchedParts(earlier[0]!, theirs!, 'markdown', earlier);
  expect(base.slides[0]!.text.card).toBe(read);
});

test.each([
  ['wrote on a slide whose first words never reached him', 'his', ''],
  ['deleted all but one word', 'and', 'Sun and rain'],
])('a colleague who %s had read what he has of it', (_, words, read) => {
  // This save without the text is what lets "his", which shares no word with the full one, be
  // measured against an empty text.
  const empty = { ...slide('a', 1), text: {} };
  const [theirs, full] = [words, 'Sun and rain'].map((text) => deck('', [slide('a', 1, text)]));
  const base = withUntouchedParts(full!, theirs!, 'markdown', [deck('', [empty]), full!]);
  expect(base.slides[0]!.text.card).toBe(read);
});

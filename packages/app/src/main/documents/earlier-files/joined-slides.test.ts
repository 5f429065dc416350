/*
 * Checks which words of a slide count as read before, when one of the two files lacks that slide
 * and it was joined from what is known here. Each row gives what the files name and what had been
 * read; the titles expected back show whose words the slide "new" ends up with.
 */
import type { PresentationRecord } from '@velmora/core/presentation/file/records';
import { expect, test } from 'vitest';
import { withPartsFromHere } from './joined-slides.ts';

/** Slides by id, with their titles. */
function recordOf(titles: Readonly<Record<string, string>>): PresentationRecord {
  const slides = Object.entries(titles).map(([id, title]) => {
    return { id, layout: 'blank', skipped: false, objects: {}, text: { title } };
  });
  return { format: '1.0', type: 'presentation', id: '', theme: '', slides };
}

const titlesIn = ({ slides }: PresentationRecord) => Object.fromEntries(slides.map(({ id, text }) => [id, text.title]));

test.each([
  ['presentation.velc was written without a new slide', { json: 'a' }, { a: 'One', new: 'Four apprentices' }],
  [
    'presentation.velc was, and he had once read the slide',
    { json: 'a', had: 'Four' },
    { a: 'One', new: 'Four apprentices' },
  ],
  ['both were', { json: 'a', areWordsNew: true }, { a: 'One', new: 'Four' }],
  ['slides.md was', { markdown: 'a', areWordsNew: true }, { a: 'One', new: 'Four apprentices' }],
  ['both name it, and it is a colleague’s', {}, { a: 'One' }],
])('nobody seems to have written the words that were joined from here: %s', (_, written, titles) => {
  // A row states only what differs: a file it leaves out names both slides.
  const { json = 'a new', markdown = 'a new', had, areWordsNew = false } = written as Readonly<Record<string, never>>;
  const named = { json: new Set(json.split(' ')), markdown: new Set(markdown.split(' ')) };
  // "Four" is known here in each row, but was read only where `had` is given.
  const [read, known] = [recordOf({ a: 'One', ...(had ? { new: had } : {}) }), recordOf({ a: 'One', new: 'Four' })];
  const file = recordOf({ a: 'One', new: 'Four apprentices' });
  // With both files written, "Four apprentices" shrinks to "Four", the words also known here.
  const found = withPartsFromHere(read, { known, file, named, areWordsNew });
  expect(titlesIn(found)).toEqual(titles);
  // Nothing was joined, so the very same object has to come back.
  if (!('new' in titles)) expect(found).toBe(read);
});

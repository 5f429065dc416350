/*
 * Puts one fixture to the questions asked of unread content: which files it still uses, which
 * objects it keeps back, and what a copied slide takes along. The answers about files and objects
 * come from what source has and read lacks.
 */
import { expect, test } from 'vitest';
import type { ObjectEntry } from '../../objects/records/object-record.ts';
import { duplicatedUnread, unreadFileUses, unreadObjectIds, type UnreadContent } from './uses.ts';

const unread: UnreadContent = {
  source: {
    jingle: 'media/jingle.mp3',
    slides: {
      one: {
        filter: { file: 'media/lut.png' },
        objects: [
          { id: 'a', type: 'icon', glint: ['media/a.png'] },
          { id: 'gone', type: 'icon', glint: 'media/gone.png' },
          { id: 'b', type: 'hologram', file: 'media/b.png' },
          'c',
        ],
      },
      deleted: { filter: 'media/deleted.png' },
    },
  },
  read: {
    slides: { one: { objects: [{ id: 'a', type: 'icon' }, { id: 'gone', type: 'icon' }, 'c'] }, deleted: {} },
  },
  markdownBlocks: [{ text: '<!-- poll -->', page: 'one' }, { text: '<!-- end -->' }],
};
/**
 * Only the presence of the id among the slide's objects counts, so even a removal will do.
 */
const held: ObjectEntry = { type: 'removal' };

test('unread content uses files as long as its slide and its object are there', () => {
  // b counts without being held because the whole object is unread; gone was read, so its glint
  // needs the object to be there still.
  expect(unreadFileUses({ slides: [{ id: 'one', objects: { a: held } }], unread })).toEqual([
    ['media/jingle.mp3', { kind: 'unread', slideId: null }],
    ['media/lut.png', { kind: 'unread', slideId: 'one' }],
    ['media/a.png', { kind: 'unread', slideId: 'one' }],
    ['media/b.png', { kind: 'unread', slideId: 'one' }],
  ]);
});

test('the copy of a slide takes along what is unread on it', () => {
  const copied = duplicatedUnread(unread, [['one', 'two']])!;
  expect(unreadObjectIds(copied, 'two')).toEqual(['b']);
  expect(copied.markdownBlocks?.at(-1)).toEqual({ text: '<!-- poll -->', page: 'two' });
  expect(copied.markdownBlocks).toHaveLength(3);
  // Neither a slide nor a block's page is called other, so the very same object comes back.
  expect(duplicatedUnread(unread, [['other', 'two']])).toBe(unread);
});

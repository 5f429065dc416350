/*
 * Checks the search from query to edit on one shared set of slides: which stretches are found,
 * which match follows a place, and which operation replaces them. Expected matches are written as
 * short strings of object, block and start offset in the plain text, so marks don't count in the
 * numbers.
 */
import { drained } from '@velmora/core/base/resumable';
import type { OperationOf } from '@velmora/core/edits/operations';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { expect, it } from 'vitest';
import { findWords, nextMatch, replaceOperation, type WordMatch, type WordPlace } from './find-words.ts';

function slide(id: string, objects: readonly Partial<SlideObject>[], notes?: string) {
  // The level decides whether a text is searched: "footer" comes from the layout and is left out,
  // though it says "tree".
  const levels = objects.map((object) => [object.id, { level: object.id === 'footer' ? 'layout' : 'slide' }]);
  return {
    id,
    objects: objects.map((object) => ({ type: 'text', ...object })),
    provenance: { objects: Object.fromEntries(levels) },
    ...(notes !== undefined && { notes }),
  } as unknown as ResolvedSlide;
}

const SLIDES = [
  slide(
    'first',
    [
      { id: 'group', type: 'group', locked: true } as never,
      { id: 'title', text: 'A **tr**ee’s shade' },
      { id: 'held', text: 'Trees', parent: 'group' } as never,
      { id: 'footer', text: 'tree' },
      { id: 'table', type: 'table', text: '| tree | b |\n| --- | --- |\n| c | a tree |' } as never,
    ],
    'Say tree.',
  ),
  slide('second', [{ id: 'hidden', text: 'street', visible: false } as never]),
  slide('third', [
    { id: 'spanish', text: 'La célula, une ce\u0301lula' },
    { id: 'broken', text: 'A cup\u00adboard' },
    { id: 'joined', text: 'Ann Lloyd\u2011Jones' },
    { id: 'arabic', text: 'في الطَّبيعةِ أيضًا' },
    { id: 'hebrew', text: 'זה שָׁלוֹם' },
  ]),
];

const search = (query: string, options = {}) =>
  drained(findWords(SLIDES, { query, wholeWords: false, matchCase: false, replaces: false, ...options }));
/**
 * Joining writes null as nothing, so a match in the notes begins with a space, as in " 0 4".
 */
const places = (matches: readonly WordMatch[]) =>
  matches.map(({ objectId, block, start }) => [objectId, block, start].join(' '));

it('words are found under marks, in groups, tables and notes, hidden or not, but not those of the theme', () => {
  const found = search('tree');
  // In "A tree’s shade" the word starts at 2. The cells of the table count as blocks row by row,
  // so "a tree" in the second row is block 3.
  expect(places(found)).toEqual(['title 0 2', 'held 0 0', 'table 0 0', 'table 3 2', ' 0 4', 'hidden 0 1']);
  // "held" is locked only through its group.
  expect(found.map(({ locked, visible }) => [locked, visible])).toEqual([
    [false, true],
    [true, true],
    [false, true],
    [false, true],
    [false, true],
    [false, false],
  ]);
  expect(search('')).toEqual([]);
});

// Whole words leave out "Trees", "tree’s" and "street". The second "célula" is written with a
// separate accent, and is found at 15 all the same. A vowel sign after the last Arabic letter has
// to belong to the match, or its end would not be the end of a word.
it.each([
  ['Tree', { matchCase: true }, ['held 0 0']],
  ['tree', { wholeWords: true }, ['table 0 0', 'table 3 2', ' 0 4']],
  ["tree's", {}, ['title 0 2']],
  ['a (tree', {}, []],
  ['Celula', {}, ['spanish 0 3', 'spanish 0 15']],
  ['الطبيعة', { wholeWords: true }, ['arabic 0 3']],
  ['الطَّبيعة', {}, ['arabic 0 3']],
  ['ايضا', {}, ['arabic 0 14']],
  ['שלום', {}, ['hebrew 0 3']],
  ['celula', { replaces: true }, []],
  ['cupboard', { wholeWords: true }, ['broken 0 2']],
  ['Lloyd-Jones', { replaces: true }, ['joined 0 4']],
])('%j with %j', (query, options, expected) => {
  expect(places(search(query, options))).toEqual(expected);
});

// Forwards the start of a match is compared with the place, backwards its end: "tree" in the title
// ends at 6, so going back from 2 finds nothing before it and wraps round.
it.each<[string, WordPlace, 1 | -1, string]>([
  ['a match that begins there', { slideId: 'first', objectId: 'title', block: 0, offset: 2 }, 1, 'title 0 2'],
  ['the next one', { slideId: 'first', objectId: 'title', block: 0, offset: 3 }, 1, 'held 0 0'],
  ['notes after all objects', { slideId: 'first', objectId: 'table', block: 3, offset: 6 }, 1, ' 0 4'],
  ['the first one after the last', { slideId: 'second', objectId: 'hidden', block: 0, offset: 5 }, 1, 'title 0 2'],
  ['the last one before the first', { slideId: 'first', objectId: 'title', block: 0, offset: 2 }, -1, 'hidden 0 1'],
  ['from an object without words', { slideId: 'second', objectId: '', block: 0, offset: 0 }, -1, ' 0 4'],
])('goes to %s', (_, place, direction, expected) => {
  expect(places([nextMatch(SLIDES, search('tree'), place, direction)!])).toEqual([expected]);
});

it('all replacements in a text are one target', () => {
  const operation = replaceOperation(search('tree'), 'bush');
  expect(operation).toMatchObject({ type: 'replaceText' });
  // Both matches in the table share one target, since they change the same text. The locked "held"
  // stays among the targets.
  expect(
    (operation as OperationOf<'replaceText'>).targets.map(({ objectId, replacements }) => [
      objectId,
      replacements.length,
    ]),
  ).toEqual([
    ['title', 1],
    ['held', 1],
    ['table', 2],
    [null, 1],
    ['hidden', 1],
  ]);
  expect(replaceOperation([], 'bush')).toBeNull();
});

it('the name of a section is found on its first slide, and replaced with the words of slides', () => {
  const sections = [{ id: 'one', name: 'Trees, tree by tree' }];
  // Neither slide names a section, so both count to the first one, whose name is searched only
  // once, on "second".
  const found = drained(
    findWords(SLIDES.slice(1), { query: 'tree', wholeWords: true, matchCase: false, replaces: true }, sections),
  );
  expect(found.map(({ slideId, sectionId }) => [slideId, sectionId])).toEqual([
    ['second', 'one'],
    ['second', 'one'],
  ]);
  // The matches start at 7 and 15. They are replaced from the last to the first, because the
  // shorter "oak" at 7 would move the other one to 14.
  expect(replaceOperation(found, 'oak')).toEqual({
    type: 'renameSection',
    sectionId: 'one',
    name: 'Trees, oak by oak',
  });
});

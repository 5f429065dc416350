/*
 * Runs applyPartEdits on one small two-slide presentation that the cases share. The first test
 * sends a batch whose steps depend on their order, and checks the outcome. The table sends batches
 * that must throw and gives a piece of the message, since toThrow with a string looks for it
 * anywhere in the text.
 */
import { expect, test } from 'vitest';
import type { PairPages } from '../../presentation/file/pair-pages.ts';
import type { SlideRecord } from '../../presentation/file/records.ts';
import { applyPartEdits, type PartEdit } from './part-checks.ts';

const parts: PairPages = {
  deck: { md: '---\nvelmora: "1.0"\n---\n<!-- slide: one -->\n<!-- slide: two -->\n', velc: '{}' },
  pages: new Map([
    ['one', { md: '<!-- text: title -->\nHello', velc: '{"layout": "title"}' }],
    ['two', { md: '', velc: '{"layout": "blank"}' }],
  ]),
};
/**
 * The cast is enough because applyPartEdits reads nothing of these slides but their ids; their
 * order yields the number in "two" (2).
 */
const document = { slides: [{ id: 'one' }, { id: 'two' }] as unknown as readonly SlideRecord[] };
const deck = (old: string, written: string): PartEdit => ({ file: 'md', old, new: written });
const page = (slideId: string, old: string, written: string, file: 'md' | 'velc' = 'md'): PartEdit => ({
  slideId,
  file,
  old,
  new: written,
});
const TWO = '<!-- slide: two -->\n';
const NEW = '<!-- slide: new -->\n';

// Passes because lost markers are looked for after the last edit: that of "two" is gone between
// the first edit and the second. The edit for "new" needs the marker that the second one wrote.
test('a slide is marked and filled in one call, and another one moves', () => {
  const edited = applyPartEdits(
    parts,
    [deck(TWO, ''), deck('<!-- slide: one', `${TWO}${NEW}<!-- slide: one`), page('new', '', '{}', 'velc')],
    document,
  );
  expect(edited.deck.md).toContain(`${TWO}${NEW}<!-- slide: one -->`);
  expect(edited.pages.get('new')).toEqual({ md: '', velc: '{}' });
  expect(edited.touched).toEqual({ deck: true, pages: ['new'] });
  expect(parts.pages.has('new')).toBe(false);
});

// Slide "new" isn't in the document, so its refusal says "drop" where that of "two" says "delete".
// "two" has an empty md part, but its velc part is enough to count as content.
test.each<[string, PartEdit[], string]>([
  ['an unknown slide', [page('new', '', 'Words')], 'marks no slide "new": add <!-- slide: new --> there first.'],
  ['words in the deck’s part', [deck(TWO, `${TWO}\n Words\n`)], 'has "Words" after <!-- slide: two -->. Write those'],
  ['a marker in a slide', [page('two', '', NEW)], 'Write that marker in the deck’s md part with an edit that has no'],
  [
    'a known marker in a slide',
    [page('two', '', '<!-- slide: one -->')],
    'The deck’s md part already has that marker.',
  ],
  [
    'a lost marker',
    [deck(TWO, '')],
    'VelMora would delete slide "two" (2) with everything on it because the edits take its marker out of the deck’s md part.',
  ],
  ['a page lost again', [deck(TWO, TWO + NEW), page('new', '', 'W'), deck(NEW, '')], 'would drop slide "new" with'],
  ['a marker twice', [deck(TWO, TWO + TWO)], 'two'],
  ['a broken slide', [page('one', '{"layout": "title"}', '{', 'velc')], '"one"’s velc part isn’t JSON: '],
  ['a broken deck', [{ file: 'velc', old: '{}', new: '{' }], 'The deck’s velc part isn’t JSON: '],
])('%s is refused', (_name, edits, words) => {
  expect(() => applyPartEdits(parts, edits, document)).toThrow(words);
});

/*
 * Checks the English sentences in two ways. The first test formats the sample messages and looks
 * for traces of values that didn't arrive; the second compares chosen messages with their full
 * wording. One hands the table to the formatter itself, the other goes through
 * `englishAuthorMessage`, which uses the same table.
 */
import { expect, test } from 'vitest';
import { englishAuthorMessage } from '../author-message.ts';
import { formatAuthorMessage } from '../format-message.ts';
import type { AuthorMessage } from '../message-record.ts';
import { sampleMessages } from '../sample-messages.ts';
import { AUTHOR_MESSAGES } from './author-messages.ts';

test('every sentence finds its values', () => {
  const sentences = sampleMessages().map((message) => formatAuthorMessage(AUTHOR_MESSAGES, message));
  // A missing value shows up as "undefined", or as "NaN" after arithmetic; an object that nobody
  // worded shows as "[object", and an empty text between quotes as a pair of quotes. Comparing the
  // filtered list with an empty one makes a failure print the bad sentences themselves.
  expect(sentences.filter((sentence) => /undefined|NaN|\[object|""/.test(sentence))).toEqual([]);
});

/**
 * 300 rows by 300 columns make 90,000 cells. At 300 columns, 209 rows fill the maximum of 62,700
 * exactly, and one more row would pass it. The chart row below spreads these values and overrides
 * the shown counts to reach the wording for a part of the first row.
 */
const table = { type: 'table', rows: 300, columns: 300, shownRows: 209, shownColumns: 300, maximum: 62700 };
/**
 * The annotation keeps the code a literal; without it the type would widen to any string and the
 * rows below would not accept it.
 */
const emptyName: AuthorMessage = { code: 'name.empty' };

// The rows are picked for the branches in the sentences: one and many, an optional value present
// and absent, an empty path, a list with no slides. A new branch in a sentence needs a row here,
// since the test above looks only for broken values and not for wrong grammar.
test.each<[AuthorMessage, string]>([
  [{ code: 'edit.object-locked', values: { id: 'card' } }, 'Object "card" is locked.'],
  [{ code: 'describe.well-formed-text' }, String.raw`text with no unpaired surrogate such as \ud800`],
  [{ code: 'json.syntax', values: { file: 'a.velc' } }, 'a.velc isn’t valid JSON.'],
  [
    { code: 'json.syntax', values: { file: 'a.velc', line: 3, column: 7 } },
    'a.velc isn’t valid JSON at line 3, column 7.',
  ],
  [
    { code: 'format.map-key', values: { key: 'A b', describe: 'describe.theme-key' } },
    '"A b" must be a theme key, such as "basic".',
  ],
  [{ code: 'format.any-of', values: { reasons: [emptyName, emptyName] } }, 'Enter a name. Or Enter a name.'],
  [{ code: 'format.requires-key', values: { at: [], key: 'x', needs: 'y' } }, '"x" needs "y" beside it.'],
  [{ code: 'file.issue-count-limit', values: { count: 1 } }, 'VelMora leaves out 1 more issue.'],
  [{ code: 'file.issue-count-limit', values: { count: 1200 } }, 'VelMora leaves out 1,200 more issues.'],
  [
    { code: 'file.record-keys', values: { at: 'fill', unknown: ['a', 'b'], missing: ['c'] } },
    '"fill" has unknown keys "a", "b" and is missing "c".',
  ],
  [{ code: 'file.light-intensity', values: { type: 'area' } }, 'An area light needs "intensity" in watts.'],
  [
    { code: 'scene.table-cell-limit', values: { ...table, slide: 4 } },
    'A table on slide 4 has 90,000 cells, but it can have at most 62,700. Only its first 209 rows show. Delete rows or columns to show the whole table.',
  ],
  [
    {
      code: 'scene.table-cell-limit',
      values: { ...table, type: 'chart', name: 'Sales', shownRows: 1, shownColumns: 2 },
    },
    'Chart “Sales” has 90,000 cells, but it can have at most 62,700. Only the first 2 columns of its first row show. Remove rows or columns to show the whole chart.',
  ],
  [
    { code: 'scene.chart-cell-no-value', values: { words: 'n/a', row: 2, column: 3, others: 0, example: '1,5' } },
    'A chart can’t use "n/a" in row 2, column 3 as a number. Retype the number like 1,5.',
  ],
  [
    { code: 'scene.effect-size-limit', values: { place: 'background', effect: 'blur', value: 1000, maximum: 250.5 } },
    'At this slide size, the blur of the background image is set to 1000 but drawn at 250.5. Make the blur smaller or the slide larger.',
  ],
  [
    { code: 'scene.loops-misaligned-followed', values: { ids: ['car'], others: ['sun', 'fan'] } },
    'In a show, the slide’s 3D objects stop moving until the next click. The camera follows "car". Its Action doesn’t line up with the loops of "sun" and "fan". Change the “Clip scale” of "car".',
  ],
  [{ code: 'layout.alt-text', values: { id: 'car', type: 'model' } }, '3D model "car" needs alt text.'],
  [{ code: 'edit.rescale-overflow', values: { key: 'width' } }, '"width" would become too large.'],
  [
    { code: 'edit.import-overlap', values: { slides: ['a'], comments: true } },
    'Slide "a" and the comments were changed in the folder as well as in the shared presentation. VelMora reads the folder again once the shared presentation’s changes reach it.',
  ],
  [
    { code: 'edit.import-overlap', values: { slides: [], frontmatter: true } },
    'The frontmatter was changed in the folder as well as in the shared presentation. VelMora reads the folder again once the shared presentation’s changes reach it.',
  ],
  [
    { code: 'comment.invalid-text', values: { id: 'c1', reply: true } },
    'Reply "c1" can’t be blank or contain control characters except line breaks and tabs.',
  ],
  [
    { code: 'themes.unstable', values: { path: 'themes', attempts: 1 } },
    'The themes folder themes kept changing during 1 attempt to read it.',
  ],
])('$code: %s', (message, sentence) => {
  // Compares the whole text, so a changed quote mark or thousands separator fails too. A new
  // wording has to be changed in both places.
  expect(englishAuthorMessage(message)).toBe(sentence);
});

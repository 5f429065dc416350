/*
 * Checks that lists of marks come down to one canonical form, that sorting for markup nests them
 * from the outside in, and that the colours of a tree are gathered in reading order. The two
 * orders differ: the canonical list ends with the link, while nesting puts the link outside bold.
 */
import { expect, test } from 'vitest';
import { canonicalMarks, sortedByNesting, wordColorMarks } from './marks.ts';
import type { TextMark } from './record.ts';

const link: TextMark = { type: 'link', href: 'a' };

// Each row pairs the given marks with the canonical list, and order counts. In the first, the
// second bold goes and subscript yields to superscript. In the second, the attributes go because
// `color` is a key with a mark of its own.
test.each<[TextMark[], TextMark[]]>([
  [
    ['italic', 'bold', 'superscript', 'subscript', 'bold'],
    ['superscript', 'bold', 'italic'],
  ],
  [
    [link, { type: 'attributes', attributes: 'color=red' }, { type: 'color', color: 'red' }, 'code'],
    ['code', { type: 'color', color: 'red' }, link],
  ],
  // The author's spelling decides
  [
    [{ type: 'color', written: 'color=#abc', color: 'red' }],
    [{ type: 'color', written: 'color=#abc', color: '#AABBCC' }],
  ],
  [[{ type: 'weight', written: 'font-weight=750' }], [{ type: 'weight', written: 'font-weight=750' }]],
  [
    [{ type: 'weight', written: 'font-weight=700 font-weight=300' }],
    [{ type: 'weight', written: 'font-weight=700 font-weight=300', weight: 700 }],
  ],
  [[{ type: 'weight', written: 'x=1', weight: 650 }], []],
  // Code has no weight and no slant of its own
  [
    [{ type: 'weight', weight: 700 }, { type: 'slant', written: 'font-style=normal' }, 'code'],
    ['code', { type: 'slant', written: 'font-style=normal' }],
  ],
])('the marks %o', (marks, canonical) => {
  expect(canonicalMarks(marks)).toEqual(canonical);
});

test('marks enclose each other in the order of markup', () => {
  expect(sortedByNesting(['strikethrough', { type: 'color', color: 'red' }, 'bold', link, 'subscript'])).toEqual([
    'subscript',
    link,
    'bold',
    'strikethrough',
    { type: 'color', color: 'red' },
  ]);
});

test('the colours of words are told in their order', () => {
  const word = (color: string) => ({ type: 'text' as const, text: 'a', marks: [{ type: 'color' as const, color }] });
  // `#12` is no colour text, so it is left out of the result, while the repeated `accent` stays.
  const content = [word('accent'), word('#12'), word('#FFF'), word('accent')];
  expect(wordColorMarks({ type: 'doc', content: [{ type: 'paragraph', content }] })).toEqual([
    'accent',
    '#FFF',
    'accent',
  ]);
});

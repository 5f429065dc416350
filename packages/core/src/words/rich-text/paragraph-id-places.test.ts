/*
 * Checks what is reported about ids in Markdown and where an id would be written or is found.
 * Slips count lines from 1, slots from 0, so the expected numbers of the two differ by one for the
 * same line.
 */
import { expect, test } from 'vitest';
import { paragraphIdSlips, paragraphIdSlots, textSlips } from './paragraph-id-places.ts';

test.each([
  ['a <!-- id: k3x9a2 -->\n\n- [x] b <!-- id: b -->\n\n  c\n- <br><!-- id: d -->', []],
  ['a <!-- id: a -->\n\n# b\n<!-- id: a -->', ['4 repeated a']],
  ['- a\n\n  b <!-- id: b -->\n- > c <!-- id: c -->', ['3 later b', '4 later c']],
  ['a\n\n<!-- id: a -->', ['3 misspelled <!-- id: a -->']],
  ['a <!-- id: a --> b\n*c <!-- ID=1 -->*', ['1 misspelled <!-- id: a -->', '2 misspelled <!-- ID=1 -->']],
  ['a <!-- id: a --> b <!-- id: a -->', ['1 joined a']],
  ['<!--\nnote\n--> <!-- id: A -->', ['3 misspelled <!-- id: A -->']],
])('the slips of %j', (markdown, slips) => {
  expect(
    paragraphIdSlips(markdown).map((slip) => `${slip.line} ${slip.kind} ${'id' in slip ? slip.id : slip.comment}`),
  ).toEqual(slips);
});

test('only rich text has ids', () => {
  const markdown = '<!-- id: a -->\n[b]{c=1}';
  expect(textSlips(markdown, false)).toEqual({ ids: [], spans: [expect.objectContaining({ line: 2 })] });
  expect(textSlips(markdown, true).ids).toHaveLength(1);
});

/** The lines with a bar where an id goes and brackets around the present ones. */
function marked(markdown: string, padding?: 'all' | 'separator'): string[] | undefined {
  // A bar shows the column, and behind it stand the places of present ids, as `line:from-to` or as
  // a whole line.
  const slots = paragraphIdSlots(markdown, padding);
  return slots?.map(({ line, column, breakless, identity }) => {
    const text = markdown.split('\n')[line] ?? '';
    const places = identity.map((place) =>
      'whole' in place ? `line ${place.line}` : `${place.line}:${place.from}-${place.to}`,
    );
    return [`${text.slice(0, column)}|`, ...(breakless ? ['breakless'] : []), ...places].join(' ');
  });
}

test('each paragraph has a place for its id', () => {
  // The rule and the `<br>` below `f` get no slot: neither shows words nor opens an item.
  expect(marked('a\nb  \n\n> # c ##\n\nd #\n===\n\n---\n\n- [ ] e\n-\n- <br>\n- f\n\n  <br>')).toEqual([
    'b  |',
    '> # c|',
    'd #|',
    '- [ ] e|',
    '-| breakless',
    '- <br>|',
    '- f|',
  ]);
});

test('present ids are found with their blanks', () => {
  const markdown = 'a  <!-- id: a -->  \n\nb <!-- id: b --> c <!-- id: b -->\n\nd\n <!-- id: d -->';
  // In the first line the comment covers 3 to 17. With all blanks its range is 1 to 19; with the
  // separator alone it is 2 to 17, so one blank stays behind `a`.
  expect(marked(markdown)).toEqual(['a| 0:1-19', 'b <!-- id: b --> c| 2:1-16 2:18-33', 'd| line 5']);
  expect(marked(markdown, 'separator')?.[0]).toBe('a | 0:2-17');
});

/*
 * Checks what readMarkdownPlaces tells about blocks, items, quotes and code, with lines counted
 * from 0. The first tests compare hand-written texts with exact places. The last one joins random
 * pieces of Markdown and holds the placed blocks against the leaves of velMoraSemanticTree, so the
 * two readings can't drift apart unnoticed.
 */
import { array, assert, constantFrom, property } from 'fast-check';
import { expect, test } from 'vitest';
import { listMarkerColumns, readMarkdownPlaces } from './block-places.ts';
import { velMoraSemanticTree } from './semantic-tree.ts';
import type { PlacedBlock } from './block-places.ts';
import type { RichTextNode } from './record.ts';

/** Each block with its own part of its lines, and what opens it. */
function outline(markdown: string): string[] {
  // The offset in `words` counts from the start of the source line, so slicing there drops quote
  // marks, list markers and the indentation of items.
  const lines = markdown.split('\n');
  return readMarkdownPlaces(markdown).blocks.map(({ kind, rows, marker, opener, markerLine }) => {
    const words = rows.map((row) => `${row.line}:${lines[row.line]?.slice(row.words)}`);
    const opened = [marker && `by ${marker.bullet}`, opener && `in ${opener.bullet}`, markerLine !== null && 'above'];
    return [kind, ...words, ...opened.filter(Boolean)].join(' ');
  });
}

test('blocks are told by their lines', () => {
  const markdown = '# a\n\nb\n  c\n<!-- id: d -->\n\n- e\n\n  > f\ng\n- > h\n1.\n   i\n2. - j\n>';
  expect(outline(markdown)).toEqual([
    'heading 0:# a',
    'paragraph 2:b 3:  c 4:<!-- id: d -->',
    'paragraph 6:e by -',
    'paragraph 8:f 9:g',
    'paragraph 10:h in -',
    'paragraph 12:i by 1. above',
    'emptyItem 13: by 2.',
    'paragraph 13:j by -',
    'emptyQuote 14:',
  ]);
});

test('quotes and items tell what they hold', () => {
  const { items, quotes } = readMarkdownPlaces('> - a\n>   b\nc\n> - d\n\n1. e\n   - f\n\n   g');
  expect(quotes).toEqual([
    expect.objectContaining({
      first: 0,
      last: 3,
      lazy: [2],
      words: new Map([
        [0, 2],
        [1, 2],
        [2, 0],
        [3, 2],
      ]),
    }),
  ]);
  const [a, d, e, f] = items;
  expect(items.map(({ first, last, container }) => [first, last, container])).toEqual([
    [0, 2, 0],
    [3, 3, 0],
    [5, 8, 0],
    [6, 6, 3],
  ]);
  expect([a?.siblings, f?.parent, a?.quotes]).toEqual([[a, d], e, [0]]);
});

test('code tells its fence, and whether that is left open', () => {
  const codes = readMarkdownPlaces('    a\n\n- ~~~ js\n  b\n  ~~~\n\n  ````\n  ```').blocks.map((block) => block.code);
  expect(codes).toEqual([
    { text: 'a' },
    { text: 'b', fence: { run: '~~~', indent: 0 } },
    { text: '```', fence: { run: '````', indent: 0 }, openTo: 7 },
  ]);
});

// A tab after `12)` runs from column 5 to the stop at 8. More than four blanks after a bullet
// begin indented code, so the content then starts one column behind the bullet.
test.each([
  ['-  a', { indent: 0, bullet: '-', content: 3 }],
  ['  12)\ta', { indent: 2, bullet: '12)', content: 8 }],
  ['-      a', { indent: 0, bullet: '-', content: 2 }],
  ['-   ', { indent: 0, bullet: '-', content: 2 }],
  ['a', { indent: 0, bullet: null, content: 0 }],
])('the columns of %j', (line, columns) => {
  expect(listMarkerColumns(line, 0, 0)).toEqual(columns);
});

test('the blocks are those of the rich text, and their lines hold what it keeps', () => {
  // Line feeds and bullets are repeated to be drawn more often, which gives more texts with
  // several blocks and nested lists.
  const pieces = [
    'a',
    'b',
    '\n',
    '\n',
    '\n',
    '> ',
    '>',
    '- ',
    '- ',
    '1. ',
    '  ',
    '\t',
    '# ',
    '---',
    '```',
    '<p>',
    '[x] ',
    '<!-- id: c -->',
  ];
  const leaves = (node: RichTextNode): RichTextNode[] =>
    node.content?.length && !['paragraph', 'heading'].includes(node.type) ? node.content.flatMap(leaves) : [node];
  // The tree has no kinds of its own for empty containers: an empty item holds a paragraph, an
  // empty quote is a leaf itself.
  const kindOf = ({ kind }: PlacedBlock) =>
    ({ emptyItem: 'paragraph', emptyQuote: 'blockquote' })[kind as string] ?? kind;
  const words = (lines: readonly string[]) => lines.map((line) => line.trim()).filter(Boolean);
  const texts = array(constantFrom(...pieces), { minLength: 1, maxLength: 20 }).map((all) => all.join(''));
  assert(
    property(texts, (text) => {
      const lines = text.split('\n');
      const { blocks } = readMarkdownPlaces(text);
      const nodes = velMoraSemanticTree(text).content!.flatMap(leaves);
      expect(blocks.map(kindOf)).toEqual(nodes.map((node) => node.type));
      for (const [index, { raw }] of nodes.entries()) {
        const rows = blocks[index]!.rows.map((row) => lines[row.line]!.slice(row.words));
        // Only trimmed lines that aren't blank are compared, so differences in indentation don't
        // count.
        if (raw !== undefined) expect(words(rows)).toEqual(words(raw.split('\n')));
      }
    }),
    { numRuns: 2000 },
  );
});

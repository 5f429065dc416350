/*
 * Checks that Markdown taken through the editor's document comes out as canonicalizeVelMora writes
 * it directly. Further tests pin what becomes of empty words, how blocks carry their place in
 * lists as attributes, and which block keeps an id that several claim.
 */
import { expect, test } from 'vitest';
import { canonicalEditorMarkdown, markdownToEditorDocument, paragraphIdentities } from './editor-document.ts';
import { canonicalizeVelMora } from './write-blocks.ts';
import type { TextSchema } from './semantic-tree.ts';

test.each<[string, TextSchema?]>([
  ['# a **b**\nc *d\ne*<br>f\n\n> - g {{date}}\n>\n> > h\n\n---'],
  ['- a\n- b\n\n  c\n  3. d\n  4. e\n\n  f\n\n1. g\n\n1) h\n* - i\n  - j\n* k'],
  ['[a]{font-weight=600 x=y} `b` [`c`]{font-weight=700 font-weight=600} [d](e "f") [**g**][h]\n\n[h]: i'],
  ['x^2^ H~2~O ==y== ~~z~~ <b>k</b> [l]{color=accent-1} [m]{color=none}'],
  ['```js {lines:true}\na\n\nb\n```\n\n```\n```\n\n<div>\nm\n</div>\n\n- ```\n  n\n  ```\n- ---\n- > o'],
  ['a <!-- id: a -->\n\n- b <!-- id: b -->\n- <br> <!-- id: c -->\n\n# d <!-- id: d -->'],
  ['| a | *b* |\n| --- | :-: |\n| c<br>d | `e\\|f` |', 'table'],
  ['a *b*\n~~c~~', 'inline'],
])('%j is the same once an editor had it', (markdown, schema) => {
  expect(canonicalEditorMarkdown(markdown, schema)).toBe(canonicalizeVelMora(markdown, schema));
});

test('words without anything in them are none', () => {
  expect(['', '<br>', ' \n<br> <!-- id: a -->'].map((markdown) => canonicalEditorMarkdown(markdown))).toEqual([
    '',
    '',
    '',
  ]);
  // In an item the lone break stays, since the item itself is something to keep.
  expect(canonicalEditorMarkdown('- <br>')).toBe('- <br>');
  expect(markdownToEditorDocument('')).toEqual({ type: 'doc', content: [{ type: 'paragraph' }] });
});

test('blocks say where they stand in lists', () => {
  // Both `1.` and `1)` begin at 1, but only the second gets a `listStart`, which tells its list
  // from the one before.
  const markdown = '- a\n- b\n  3. c\n     ```\n     ```\n\n  d\n\n1. e\n\n1) f';
  expect(markdownToEditorDocument(markdown).content!.map(({ attrs }) => attrs)).toEqual([
    { list: 'bullet' },
    { list: 'bullet' },
    { list: 'ordered', listLevel: 1, listStart: 3 },
    { language: null, list: 'ordered', listLevel: 1, listItem: false },
    { list: 'bullet', listItem: false },
    { list: 'ordered' },
    { list: 'ordered', listStart: 1 },
  ]);
});

// Each pair is the id a block states and the one it held. A stated id beats one merely held, and
// among blocks that state the same, the one that held it wins, else the first. In the last case
// the third block finds `a` taken and falls back to its held `b`.
test.each([
  [
    [['a'], ['a'], ['b']],
    ['a', undefined, 'b'],
  ],
  [
    [['a'], ['a', 'a']],
    [undefined, 'a'],
  ],
  [
    [
      [undefined, 'a'],
      ['a', 'b'],
    ],
    [undefined, 'a'],
  ],
  [
    [
      [undefined, 'a'],
      ['a', 'a'],
      ['a', 'b'],
    ],
    [undefined, 'a', 'b'],
  ],
])('of blocks that state and held %j', (blocks, ids) => {
  expect(paragraphIdentities(blocks.map(([stated, held]) => ({ stated, held, holds: true })))).toEqual(ids);
});

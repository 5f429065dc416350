/*
 * Ties ranges of plain text to the nodes they come from. Replacements are run through Markdown and
 * compared as whole texts, then unsound ranges are tried and must be refused. The mapping tests
 * follow each span's path into an editor's tree and cut out the words there, so a wrong offset
 * shows as wrong words. The last test checks requests by their shape alone.
 */
import { expect, test } from 'vitest';
import { markdownToEditorDocument } from './editor-document.ts';
import { velMoraSemanticTree } from './semantic-tree.ts';
import {
  assertTextReplacementTargets,
  mapMarkdownTextSearchBlocks,
  orderedTextReplacements,
  replaceMarkdownText,
  textSearchBlocks,
  textSearchRangeSpans,
  type TextReplacement,
  type WordsNode,
} from './text-ranges.ts';
import type { TextSchema } from './semantic-tree.ts';

const range = (start: number, end: number, value = 'x', block = 0): TextReplacement => ({ block, start, end, value });

// Offsets count shown characters, not marks. In the second case 2 to 6 covers "e " and the bold
// "tw": the value goes into the first node and the second only loses its part. A backslash with a
// line feed becomes a break in a paragraph but stays text in code. In the table each cell is a
// block, so "d d" is block 3.
test.each<[string, TextReplacement[], string, TextSchema?]>([
  ['one **two**', [range(4, 7, 'three')], 'one **three**'],
  ['one **two** three', [range(2, 6, 'X')], 'onX**o** three'],
  ['# a\n\n- b **b**\n- c', [range(0, 1, 'A'), range(2, 3, 'B', 1), range(0, 1, 'C', 2)], '# A\n\n- b **B**\n- C'],
  ['a b', [range(1, 2, '\\\n')], 'a\\\nb'],
  ['a<br>b', [range(1, 2, ' ')], 'a b'],
  ['```\na b\n```', [range(1, 2, '\\\n')], '```\na\\\nb\n```'],
  ['| a | b |\n| --- | --- |\n| c | d d |', [range(2, 3, 'e', 3)], '| a | b |\n| --- | --- |\n| c | d e |', 'table'],
])('%j with %j', (markdown, replacements, result, schema = 'rich-text') => {
  expect(replaceMarkdownText(markdown, schema, replacements)).toBe(result);
});

test.each<[string, TextReplacement[] | undefined]>([
  ['Text replacement needs at least one range.', []],
  ['Text replacement range is outside its text block.', [range(1, 1)]],
  ['Text replacement range is outside its text block.', [range(0, 1, 'x', 1)]],
  ['Text replacement ranges overlap.', [range(2, 5), range(4, 6)]],
  ['A replacement can’t include a field.', [range(7, 9)]],
  ['Text replacement splits a Unicode character.', [range(1, 3)]],
])('%s', (message, replacements) => {
  // The emoji takes offsets 0 and 1, the typed object character 2, the letters 3 to 7 and the
  // field 8.
  const blocks = textSearchBlocks(velMoraSemanticTree('😀\ufffcabcde{{date}}'));
  expect(() => orderedTextReplacements(blocks, replacements)).toThrow(message);
  // Touching ranges don't overlap, and a typed object character may be replaced, unlike a field.
  // The later range comes first.
  expect(orderedTextReplacements(blocks, [range(2, 5), range(5, 8)]).map(({ start }) => start)).toEqual([5, 2]);
});

test('a place in the Markdown is found in an editor', () => {
  const markdown = '- one\n- **two**\n  three<br>four\n\n```\nfive  six\n```';
  const document = markdownToEditorDocument(markdown);
  const nodeAt = (path: readonly number[]) => path.reduce<WordsNode>((node, index) => node.content![index]!, document);
  const blocks = mapMarkdownTextSearchBlocks(markdown, 'rich-text', document);
  const found = (block: number, words: string) => {
    const start = blocks[block]!.text.indexOf(words);
    // A break has no text of its own, so its span gives undefined.
    return textSearchRangeSpans(blocks[block]!, { start, end: start + words.length }).map(
      ({ path, sourceFrom, sourceTo }) => nodeAt(path).text?.slice(sourceFrom, sourceTo),
    );
  };
  expect(found(1, 'wo\nthree\nf')).toEqual(['wo', undefined, 'three', undefined, 'f']);
  // Words and the gaps between them are matched one by one, so a single code node yields three
  // spans.
  expect(found(2, 'e  s')).toEqual(['e  s'.slice(0, 1), '  ', 's']);
  expect(() => mapMarkdownTextSearchBlocks('one', 'rich-text', document)).toThrow('cannot be mapped');
});

test('breaks may be spelled otherwise in an editor', () => {
  const words = (text: string) => ({
    type: 'doc',
    content: [{ type: 'paragraph', content: [{ type: 'text', text }] }],
  });
  const spans = (text: string) =>
    mapMarkdownTextSearchBlocks('a\nb', 'rich-text', words(text))[0]!.spans.map((span) => [
      span.from,
      span.sourceFrom,
      span.sourceTo,
    ]);
  // The break is one place in the Markdown's text but three characters in the editor, so "b" is at
  // 2 in one and at 4 in the other.
  expect(spans('a  \nb')).toEqual([
    [0, 0, 1],
    [1, 1, 4],
    [2, 4, 5],
  ]);
  expect(spans('a\\\nb')).toHaveLength(3);
  // A plain blank doesn't spell a break: the words still match, but the gap gets no span.
  expect(spans('a b')).toHaveLength(2);
});

test.each([
  ['replaceText.targets must contain at least one target.', []],
  ['replaceText.before must be the current Markdown text.', [{ before: 1 }]],
  ['replaceText cannot address the same text twice.', [{}, {}]],
  ['replaceText needs at least one range per target.', [{ replacements: [] }]],
  ['replaceText ranges need integer offsets and a string value.', [{ replacements: [{ ...range(0, 1), start: 0.5 }] }]],
  ['exactly these keys', [{ more: 1 }]],
])('%s', (message, targets) => {
  // A sound target; each case above spoils one part of it, or repeats it.
  const target = { slideId: 'a', objectId: null, before: '', replacements: [range(0, 1)] };
  expect(() => assertTextReplacementTargets(targets.map((each) => ({ ...target, ...each })))).toThrow(message);
  // The same slide with another objectId is another text.
  expect(() => assertTextReplacementTargets([target, { ...target, objectId: 'b' }])).not.toThrow();
});

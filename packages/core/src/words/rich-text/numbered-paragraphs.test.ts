/*
 * Checks how the paragraphs of a text are numbered, from Markdown and from a tree built by hand:
 * which blocks count, what depth and parent they get, and who holds an id.
 */
import { expect, test } from 'vitest';
import { motionParagraphsForTree, motionTextParagraphs } from './numbered-paragraphs.ts';

test('paragraphs and list items are numbered in reading order, nested items below theirs', () => {
  // The lone `<br>` and the code block get no number, but list items without words do. The quote
  // around `f` adds no depth: it is still a child of item 3.
  const markdown = `# a <!-- id: x -->

<br>

> b  {{date}}<br>*c*

- d

  e
  ***
  > - f <!-- id: y -->
-
- - g

\`\`\`
h
\`\`\``;
  const paragraphs = motionTextParagraphs(markdown);
  expect(paragraphs.map(({ index, depth, parent, text, id }) => [index, depth, parent, text, id])).toEqual([
    [1, 0, undefined, 'a', 'x'],
    [2, 0, undefined, 'b {{date}} c', undefined],
    [3, 0, undefined, 'de', undefined],
    [4, 1, 3, 'f', 'y'],
    [5, 0, undefined, '', undefined],
    [6, 0, undefined, '', undefined],
    [7, 1, 6, 'g', undefined],
  ]);
  expect(paragraphs[4]?.idNode).toEqual({ type: 'paragraph', content: [] });
});

test('of two paragraphs with one id the first has it', () => {
  const paragraph = (text: string) => ({
    type: 'paragraph' as const,
    attrs: { id: 'x' },
    content: [{ type: 'text' as const, text }],
  });
  const paragraphs = motionParagraphsForTree({ type: 'doc', content: [paragraph('a'), paragraph('b')] });
  expect(paragraphs.map(({ id }) => id)).toEqual(['x', undefined]);
});

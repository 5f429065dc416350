import { expect, test } from 'vitest';
import { velMoraSemanticTree } from './semantic-tree.ts';
import { inlineLength, textBlockWalk, textSourceBlocks } from './text-blocks.ts';

const TREE = velMoraSemanticTree(
  'a {{date}} **b**<br>c<!-- d -->\n\n- e\n  > ## f\n\n---\n\n    g\n\n<div>h</div>\n\n<!-- i -->',
);

// The rule between the list and the code has index 2 in the tree but is no text block, so the
// paths go from 1 to 3.
test('blocks are told with their way from the root and the words they show', () => {
  expect(Array.from(textBlockWalk(TREE), ({ node, path }) => [node.type, ...path])).toEqual([
    ['paragraph', 0],
    ['paragraph', 1, 0, 0],
    ['heading', 1, 0, 1, 0],
    ['codeBlock', 3],
    ['opaque', 4],
    ['opaque', 5],
  ]);
  const blocks = textSourceBlocks(TREE, { date: 'May 1' });
  // The lone comment still takes a place in the list, with empty text.
  expect(blocks.map(({ text }) => text)).toEqual(['a May 1 b\nc', 'e', 'f', 'g', '<div>h</div>', '']);
  // The lengths add up to 11, that of the first block's text.
  expect(blocks[0]?.nodes.map(inlineLength)).toEqual([2, 5, 1, 1, 1, 1, 0]);
});

/*
 * Swaps nodes between two paragraphs of a small page, then applies the inverse map and expects the
 * first markup again.
 */
import { expect, test } from 'vitest';
import { swapNodes } from './swap-nodes.ts';

test('nodes change places, across parents, and back', () => {
  const page = document.createElement('div');
  page.innerHTML = '<p><i>1</i><i>2</i><i>3</i></p><p><i>4</i></p>';
  const before = page.innerHTML;
  const [first, second, , fourth] = page.querySelectorAll('i');
  const fresh = document.createElement('b');
  // The first and fourth are each both key and replacement; the second gives way to a node without
  // a parent.
  const swaps: (readonly [ChildNode, ChildNode])[] = [
    [first!, fourth!],
    [fourth!, first!],
    [second!, fresh],
  ];
  swapNodes(new Map(swaps));
  expect(page.innerHTML).toBe('<p><i>4</i><b></b><i>3</i></p><p><i>1</i></p>');
  swapNodes(new Map(swaps.map(([node, replacement]) => [replacement, node])));
  expect(page.innerHTML).toBe(before);
});

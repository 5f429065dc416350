/*
 * Checks the tree of boxes against a plain search through a list, then its rule for touching edges
 * and for no boxes.
 */
import { expect, test } from 'vitest';
import { FrameTree } from './frame-tree.ts';

test('a box meets the very boxes that a look at each of them finds', () => {
  let seed = 7;
  // The product stays below 2 ** 53, so the sequence is exact and the same in each run.
  const random = (most: number) => (seed = (seed * 48_271) % 2_147_483_647) % most;
  const box = () => ({ x: random(1000), y: random(600), width: random(90), height: random(90) });
  const boxes = Array.from({ length: 700 }, (_, item) => [item, box()] as const);
  const tree = new FrameTree(boxes);
  for (const asked of Array.from({ length: 40 }, box)) {
    const met = boxes.filter(([, { x, y, width, height }]) => {
      const isBeside = x > asked.x + asked.width || asked.x > x + width;
      return !isBeside && y <= asked.y + asked.height && asked.y <= y + height;
    });
    // The tree finds items in no set order while the filter keeps them ascending, so only the
    // tree's are sorted.
    expect(tree.meeting(asked).sort((a, b) => a - b)).toEqual(met.map(([item]) => item));
  }
});

test('boxes that touch meet, and an empty tree meets nothing', () => {
  const frame = { x: 0, y: 0, width: 10, height: 10 };
  expect(new FrameTree([['it', frame]]).meeting({ ...frame, x: 10 })).toEqual(['it']);
  expect(new FrameTree([['it', frame]]).meeting({ ...frame, x: 11 })).toEqual([]);
  expect(new FrameTree([]).meeting(frame)).toEqual([]);
});

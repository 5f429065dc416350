/*
 * Checks how far objects paint, first directly and then through a wipe that depends on it. The
 * table compares boxes counted from the corner of the frame, not of the slide. The last test
 * renders a whole scene and reads the edge of the wipe from its HTML, in slide coordinates.
 */
import { expect, test } from 'vitest';
import { drained } from '../base/resumable.ts';
import type { FramedNode, GroupLayer, PathNode } from '../scene/node-types.ts';
import { objectInk } from './ink.ts';
import { MADE_BASE, MADE_STYLE, madeOptions, madeScene, madeShape, madeText } from './made-scenes.ts';
import { sceneMarkup } from './slide.ts';

const frame = { x: 100, y: 100, width: 200, height: 100 };
const dropShadow = { color: '#000000', opacity: 1, size: 10, spread: 0, offset: { x: 30, y: 0 } };
const path: PathNode = {
  ...MADE_BASE,
  type: 'path',
  id: 'path',
  frame,
  geometry: 'M-0.5 0 L1 1',
  fillRule: 'nonzero',
  fill: {},
  stroke: 'text',
  strokeWeight: 4,
  strokeStyle: 'solid',
  trim: { start: 0, end: 1 },
};

// The shadow reaches 15 around the box and 30 more to the right: 15 + 200 + 15 + 30 = 260. The
// path starts half a frame to the left, at -100, and half its stroke adds 2.
test.each<[string, FramedNode, readonly number[]]>([
  ['a plain box paints its frame', madeShape({ frame }), [0, 0, 200, 100]],
  ['a shadow falls beyond it', madeShape({ frame, dropShadow }), [-15, -15, 260, 130]],
  ['a path leaves its frame', path, [-102, -2, 304, 104]],
  ['words are higher than their frame', madeText({ frame, wordsHeight: 150 }), [0, 0, 200, 150]],
  [
    'words grow upwards from the foot of their frame, and cast their shadow there',
    madeText({ frame, wordsHeight: 150, style: { ...MADE_STYLE, verticalAlign: 'bottom', dropShadow } }),
    [-15, -65, 260, 180],
  ],
])('%s', (_, node, expected) => {
  const { x, y, width, height } = objectInk(node);
  // Adding 0 turns -0 into 0, which toEqual tells apart.
  expect([x, y, width, height].map((side) => Math.round(side * 1000) / 1000 + 0)).toEqual(expected);
});

test('the wipe of a group travels over the shadows of its members, too', () => {
  const wipe = { wipe: { progress: 1 - 1e-9, angle: 90, feather: 0 }, box: frame };
  const edgeOf = (changes: object) => {
    const groups: GroupLayer[] = [{ id: 'card', opacity: 1, wipe }];
    const { parts } = drained(sceneMarkup(madeScene([madeShape({ frame, groups, ...changes })]), madeOptions()));
    return Number(/#000 ([\d.]+)px/.exec(parts[0]!.html)![1]);
  };
  expect(edgeOf({})).toBe(300);
  // The frame ends at 300, its shadow 45 further.
  expect(edgeOf({ dropShadow })).toBe(345);
});

/*
 * Checks how far a group's wipe has to travel for a single node in it. The result is measured from
 * the corner of the wipe's own box, and what is painted can only extend that box.
 */
import { expect, test } from 'vitest';
import type { FlatNode, GroupLayer, ShapeNode } from '../../scene/node-types.ts';
import { groupWipeTravels } from './group-wipes.ts';

const frame = { x: 100, y: 100, width: 200, height: 100 };
const wiped: GroupLayer = { id: 'g', opacity: 1, wipe: { wipe: { progress: 0.5, angle: 90, feather: 0 }, box: frame } };
const node = (groups: readonly GroupLayer[], rest: object = {}) =>
  ({ id: 'a', type: 'shape', frame, rotation: 0, visible: true, groups, ...rest }) as unknown as ShapeNode;
const travel = (each: FlatNode, painted?: typeof frame) =>
  groupWipeTravels([each], { distance: 1000, paintedBox: () => painted }).get('g');

test('covers the box of the group, and what is painted beyond it', () => {
  const box = { x: 0, y: 0, width: 200, height: 100 };
  expect(travel(node([wiped]))).toEqual(box);
  const shadow = { x: -10, y: 0, width: 220, height: 130 };
  const reach = travel(node([wiped]), shadow)!;
  expect([reach.x, reach.y, reach.width, reach.height].map(Math.round)).toEqual([-10, 0, 220, 130]);
  // A hidden node paints nothing, so its shadow doesn't count.
  expect(travel(node([wiped], { visible: false }), shadow)).toEqual(box);
});

test('follows a tilted group inside', () => {
  const tilted = (rotationY: number): GroupLayer => ({
    id: 'h',
    opacity: 1,
    tilt: { origin: { x: 200, y: 150 }, rotationX: 0, rotationY },
  });
  const reach = travel(node([wiped, tilted(30)]))!;
  expect(reach.height).toBeGreaterThan(100); // the near side is seen larger
  expect(reach.width).toBe(200);
  // The far edge lies 4900 from the tilt's origin, beyond the viewer's distance of 1000. It has no
  // picture once turned towards the viewer, so the wipe's own box remains.
  const behind = node([wiped, tilted(-90)], { frame: { ...frame, width: 5000 } });
  expect(travel(behind)).toEqual({ x: 0, y: 0, width: 200, height: 100 });
});

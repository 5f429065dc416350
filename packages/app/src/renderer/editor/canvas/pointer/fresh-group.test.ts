/*
 * Checks a press on a member of a group that is selected but missing from the drawn state. One
 * list of objects serves as the present state throughout, while the drawn one changes from loose
 * shapes to the grouped list.
 */
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { expect, test } from 'vitest';
import { freshGroupAround } from './fresh-group.ts';

const shape = (id: string, parent?: string) => ({ id, type: 'shape', ...(parent !== undefined && { parent }) });
const group = { id: 'group', type: 'group' };

test('who presses a member of a selected group that isn’t drawn yet means all of it', () => {
  const apart = new ObjectHierarchy([shape('a'), shape('b'), shape('c')] as unknown as CanvasObject[]);
  const together = [shape('a', 'group'), shape('b', 'group'), group, shape('c')];
  const now = new ObjectHierarchy(together as unknown as SlideObject[]);
  expect(freshGroupAround('a', ['group'], { drawn: apart, now })).toEqual(['a', 'b', 'group']);
  expect(freshGroupAround('c', ['group'], { drawn: apart, now })).toEqual([]);
  // Now the drawn state holds the group as well, so the search finds nothing undrawn and the list
  // stays empty.
  const drawn = new ObjectHierarchy(together as unknown as CanvasObject[]);
  expect(freshGroupAround('a', ['group'], { drawn, now })).toEqual([]);
});

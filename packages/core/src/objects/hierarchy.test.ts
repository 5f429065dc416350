/*
 * Checks the group tree that is read from a flat object list, the reuse of its shape between
 * versions of that list, and the links of 3D objects to what they hang on. The first two tests
 * share one fixture, so its order decides the expected strings.
 */
import { expect, test } from 'vitest';
import { HierarchyShape, ObjectHierarchy } from './hierarchy.ts';
import { spaceParentLink, type TreeObject } from './parents.ts';

/**
 * The lamp comes before its car, and its parent is no group, so both count as top-level.
 */
const objects: (TreeObject & { locked?: boolean; visible?: boolean })[] = [
  { id: 'outer', type: 'group', locked: true },
  { id: 'a', type: 'icon', parent: 'outer' },
  { id: 'inner', type: 'group', parent: 'outer', visible: false },
  { id: 'b', type: 'icon', parent: 'inner' },
  { id: 'lamp', type: 'light', parent: 'car' },
  { id: 'car', type: 'model' },
];
const ids = (list: Iterable<TreeObject>) => Array.from(list, ({ id }) => id).join(' ');

test('a hierarchy answers from the groups around and inside an object', () => {
  const tree = new ObjectHierarchy(objects);
  expect(ids(tree.ancestors('b'))).toBe('inner outer');
  expect(tree.outermostAncestor('b', () => true)?.id).toBe('outer');
  // The walk pops from the end of a stack: `inner`, then its child `b`, then `a`. A subtree keeps
  // list order instead.
  expect(ids(tree.descendants('outer'))).toBe('inner b a');
  expect(ids(tree.subtree('outer'))).toBe('outer a inner b');
  expect(ids(tree.subtree('a'))).toBe('');
  expect(ids(tree.children.get(undefined)!)).toBe('outer lamp car');
  // Only groups bring their contents along, so choosing `car` leaves out `lamp`.
  expect(ids(tree.expand(['inner', 'car']))).toBe('inner b car');
  expect(ids(tree.selectionRoots(['b', 'outer', 'car']))).toBe('outer car');
  expect(['outer', 'b', 'car'].map((id) => tree.hasFlag(id, 'locked'))).toEqual([true, true, false]);
  expect(['outer', 'b', 'car'].map((id) => tree.isVisible(id))).toEqual([true, false, true]);
});

test('a shape outlives every change but those of the tree', () => {
  const shape = HierarchyShape.of(objects)!;
  expect(
    HierarchyShape.of(
      objects.map((object) => ({ ...object, locked: false })),
      shape,
    ),
  ).toBe(shape);
  expect(HierarchyShape.of([...objects].reverse(), shape)).not.toBe(shape);
  // Seven objects with six distinct ids give no shape.
  expect(HierarchyShape.of([...objects, objects[0]!])).toBeUndefined();
});

test.each<[TreeObject['type'], string | undefined, object | undefined]>([
  ['model', undefined, { parent: 'car', type: 'model' }],
  ['model', 'lamp', { refused: 'loop' }],
  ['floor', undefined, { refused: 'invalid' }],
])('a light on a %s that hangs on %s', (type, parent, link) => {
  const car = { id: 'car', type, parent };
  const lamp: TreeObject = { id: 'lamp', type: 'light', parent: 'car' };
  expect(spaceParentLink(lamp, (id) => [car, lamp].find((each) => each.id === id))).toEqual(link);
});

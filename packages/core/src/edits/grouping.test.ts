/*
 * Checks who stands in which group after objects are grouped, ungrouped, moved or pasted, and
 * which changes are refused. The first tests compare only the order and parents of the records.
 * The later ones pass the regrouped records through `poseKeepingObjects`, together with the
 * records from before, and check that everything is still drawn in the same place.
 */
import { expect, test } from 'vitest';
import { restPlacement } from '../objects/geometry/group-poses.ts';
import { groupTransformPoint } from '../objects/geometry/poses.ts';
import type { ObjectRecord } from '../objects/records/object-record.ts';
import {
  checkInsertParent,
  groupSelectedObjects,
  pastedParent,
  placePastedObjects,
  reparentSelection,
  ungroupSelection,
  type Regrouping,
} from './grouping.ts';
import { poseKeepingObjects } from './kept-poses.ts';

function shape(id: string, more: object = {}): ObjectRecord {
  return { id, type: 'shape', shapeType: 'rectangle', frame: { x: 100, y: 0, width: 20, height: 10 }, ...more };
}
function group(id: string, more: object = {}): ObjectRecord {
  return { id, type: 'group', ...more };
}
/**
 * Writes each object as parent/id, so an object on the slide itself begins with a slash.
 */
const tree = ({ objects }: Regrouping) =>
  objects.map((object) => `${'parent' in object ? object.parent : ''}/${object.id}`);
/**
 * A refusal that carries values only matches when they are given here too.
 */
const refusal = (code: string, values?: object) =>
  expect.objectContaining({ authorMessage: values ? { code, values } : { code } });

const slide = [shape('a'), group('g'), shape('b', { parent: 'g' }), shape('c', { parent: 'g' }), shape('d')];

test('a new group stands where the last of its members stood', () => {
  // "g" is the last root, so the group is put in at its place, and "a" is then sorted in behind
  // its new parent.
  expect(tree(groupSelectedObjects(slide, ['a', 'g'], 'new'))).toEqual(['/new', 'new/a', 'new/g', 'g/b', 'g/c', '/d']);
  // The order of the ids doesn't matter, as roots follow the slide. Both stand in "g", so the new
  // group does too.
  expect(tree(groupSelectedObjects(slide, ['c', 'b'], 'new')).slice(1, 5)).toEqual(['/g', 'g/new', 'new/b', 'new/c']);
});

// The calls are wrapped so that they throw inside the test, not while the table is built. In the
// first, "b" already lies in "g", which leaves one root where two are needed.
test.each([
  [() => groupSelectedObjects(slide, ['g', 'b'], 'new'), 'edit.group-two'],
  [() => groupSelectedObjects(slide, ['a', 'b'], 'new'), 'edit.group-siblings'],
  [() => reparentSelection(slide, ['g'], { parent: 'g' }), 'edit.group-parent-cycle'],
])('%s is refused with %s', (change, code) => {
  expect(change).toThrow(refusal(code));
});

test('what is locked stays where it is', () => {
  const locked = [group('g', { locked: true }), shape('b', { parent: 'g' }), shape('a')];
  // "b" has no lock of its own and is refused for its group's. This check comes before the one
  // that asks for a group.
  expect(() => ungroupSelection(locked, ['b'])).toThrow(refusal('edit.object-locked', { id: 'b' }));
  expect(() => reparentSelection(locked, ['a'], { parent: 'g' })).toThrow(refusal('edit.group-locked', { id: 'g' }));
});

test('members of a hidden group stay hidden without it', () => {
  const hidden = slide.map((object) => (object.id === 'g' ? group('g', { visible: false }) : object));
  const { objects, selectedIds } = ungroupSelection(hidden, ['g']);
  expect(selectedIds).toEqual(['b', 'c']);
  // Only former members get the field; "a" and "d" never had it.
  expect(objects.map((object) => 'visible' in object)).toEqual([false, true, true, false]);
});

test('objects move before a member of their new group', () => {
  expect(tree(reparentSelection(slide, ['d'], { parent: 'g', beforeObjectId: 'c' }))).toEqual([
    '/a',
    '/g',
    'g/b',
    'g/d',
    'g/c',
  ]);
  // "a" stays, but on the slide and not in "g", so it can't mark a place there.
  expect(() => reparentSelection(slide, ['d'], { parent: 'g', beforeObjectId: 'a' })).toThrow('that stays there');
  // Without a `beforeObjectId`, the paste goes behind the last object in the group, which is
  // before "d".
  expect(
    placePastedObjects(slide, [shape('p')], { parent: 'g' })
      .map(({ id }) => id)
      .join(''),
  ).toBe('agbcpd');
});

test('groups end at a depth, whichever way they are made', () => {
  // Sixteen groups, each inside the one before: "g15" has 15 groups around it, the most that a
  // group may have.
  const deep = Array.from({ length: 16 }, (_, depth) => group(`g${depth}`, depth ? { parent: `g${depth - 1}` } : {}));
  const full = [...deep, shape('x', { parent: 'g15' }), shape('y', { parent: 'g15' })];
  const tooDeep = refusal('edit.group-depth', { maximum: 16 });
  expect(() => checkInsertParent(deep, group('new', { parent: 'g15' }))).toThrow(tooDeep);
  // A shape may have 16 groups around it, one more than a group may.
  expect(() => checkInsertParent(deep, shape('new', { parent: 'g15' }))).not.toThrow();
  // Here the depth is only found when the whole result is put in order, hence the other code.
  expect(() => groupSelectedObjects(full, ['x', 'y'], 'new')).toThrow(
    refusal('edit.group-membership', { maximum: 16 }),
  );
});

test('pasted items name groups that come before them', () => {
  const earlier = [{ object: group('new'), depth: 0 }];
  expect(pastedParent({ type: 'shape', parentIndex: 0 }, 1, earlier)).toBe('new');
  // The item is itself at index 1, and only a lower index counts as earlier.
  expect(() => pastedParent({ type: 'shape', parentIndex: 1 }, 1, earlier)).toThrow('must name an earlier group');
  expect(() => pastedParent({ type: 'shape', parent: 'g' }, 1, earlier)).toThrow(
    'pasteObjects.objects[1] must use parentIndex',
  );
});

// Where everything is drawn

const inverse = { x: 30, y: -20, rotation: 90, scale: 2 };
const posed = [
  group('outer'),
  group('g', { parent: 'outer', parentInverse: inverse }),
  shape('b', { parent: 'g' }),
  group('inner', { parent: 'g' }),
  shape('c', { parent: 'inner', parentInverse: { x: 5, y: 6, rotation: 10, scale: 0.5 } }),
  shape('top'),
];

/**
 * Gives the centre, rotation and scale as drawn at rest. Absent values become 0 and 1, so a record
 * that leaves them out equals one that writes them.
 */
function drawn(objects: readonly ObjectRecord[], id: string) {
  const { frame, rotation = 0, scale } = restPlacement(objects).placed(id) as ObjectRecord & { type: 'shape' };
  return [frame.x + frame.width / 2, frame.y + frame.height / 2, rotation, scale?.x ?? 1];
}

// The moved ids leave out "c", which goes along inside "inner" and still has to be drawn as
// before.
test.each([
  ['out of all groups', reparentSelection(posed, ['b', 'inner'], { parent: null }), ['b', 'inner']],
  ['into a posed group', reparentSelection(posed, ['top'], { parent: 'g' }), ['top']],
  ['out of a dissolved group', ungroupSelection(posed, ['g']), ['b', 'inner']],
])('objects that move %s are drawn as before', (_, { objects }, movedIds) => {
  const kept = poseKeepingObjects(posed, objects, { movedIds });
  // All three are compared in each case, so an object that didn't move mustn't shift either.
  for (const id of ['b', 'c', 'top'])
    expect(drawn(kept, id)).toEqual(drawn(posed, id).map((each) => expect.closeTo(each, 3)));
  // A `parentInverse` may only remain on an object that still has a parent.
  expect(kept.every((object) => !('parentInverse' in object) || 'parent' in object)).toBe(true);
});

test('an object leaves a moving group where the moment shows it', () => {
  const pose = { id: 'g', members: new Set(['g', 'b', 'c']), center: { x: 0, y: 0 }, x: 40, y: 0, angle: 0, k: 1 };
  // This changes the parent alone; the frame is still the one that "b" had inside the group.
  const { objects } = reparentSelection(slide, ['b'], { parent: null });
  const kept = poseKeepingObjects(slide, objects, { movedIds: ['b'], poses: [pose] });
  // The expected corner is the stored corner of "b" taken through the same pose.
  const at = groupTransformPoint(pose, { x: 100, y: 0 });
  expect(kept.find(({ id }) => id === 'b')).toMatchObject({ frame: at });
  expect(() => poseKeepingObjects(slide, objects, { movedIds: ['b'], poses: [{ ...pose, k: 0 }] })).toThrow(
    refusal('parent.no-size', { parent: 'g' }),
  );
});

test('nothing that joins a group while it is tiny becomes larger than any layout later', () => {
  const pose = {
    id: 'g',
    members: new Set(['g', 'b', 'c']),
    center: { x: 0, y: 0 },
    x: 0,
    y: 0,
    angle: 0,
    k: 0.000001,
  };
  // Regrouping knows nothing of poses and accepts the move, so the refusal has to come from
  // `poseKeepingObjects`.
  const { objects } = reparentSelection(slide, ['d'], { parent: 'g' });
  // The value is tiny but not 0, so the code differs from `parent.no-size`, and the object that
  // joins is named too.
  expect(() => poseKeepingObjects(slide, objects, { movedIds: ['d'], poses: [pose] })).toThrow(
    refusal('parent.too-small', { id: 'd', parent: 'g' }),
  );
});

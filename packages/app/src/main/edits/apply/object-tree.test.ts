/*
 * Runs the grouping, parenting and order operations on a one-slide presentation and checks what is
 * drawn afterwards. Each check resolves the slide anew and compares places or paint order with
 * those before the operation. The last test covers the refusals, where a group has something that
 * its members can't take over.
 */
import { restPlacement } from '@velmora/core/objects/geometry/group-poses';
import { isFixedObjectType } from '@velmora/core/objects/object-types';
import { resolveSlide } from '@velmora/core/scene/resolve-slide';
import { theme } from '@velmora/core/scene/made-slides';
import { expect, test } from 'vitest';
import { openPresentation } from '../edits-fixture.ts';

const frame = { x: 100, y: 100, width: 200, height: 100 };
const box = { type: 'shape', 'shape-type': 'rectangle', frame };

function opened(objects: readonly object[]) {
  const presentation = openPresentation({ one: { objects } });
  // Reads and resolves on each call, so a check after run() sees the edited slide and not the one
  // first opened.
  const drawn = () => {
    const record = presentation.read();
    const { objects: shown } = resolveSlide(record, record.slides[0]!, theme).slide;
    return restPlacement(shown).records;
  };
  // The frame's values and the rotation as strings of four decimals, so that rounding errors from
  // turning and scaling back don't fail the comparison.
  const placeOf = (id: string) => {
    const object = drawn().find((each) => each.id === id) as { frame: object; rotation?: number };
    return [...Object.values(object.frame), object.rotation ?? 0].map((value: number) => value.toFixed(4));
  };
  return {
    ...presentation,
    placeOf,
    ids: () => drawn().flatMap(({ id, type }) => (isFixedObjectType(type) ? [] : [id])),
  };
}

test('objects stay where they are drawn when they leave a group and join another', () => {
  const inverse = { x: 40, y: -10, rotation: 30, scale: 0.5 };
  const { run, slide, placeOf } = opened([
    { id: 'outer', type: 'group' },
    { id: 'turned', type: 'group', parent: 'outer', 'parent-inverse': inverse },
    { id: 'a', ...box, parent: 'turned' },
    { id: 'b', ...box, parent: 'turned', frame: { ...frame, x: 500 } },
    { id: 'c', ...box, parent: 'turned', frame: { ...frame, y: 500 } },
  ]);
  const before = ['a', 'b', 'c'].map(placeOf);
  // Both leave two nested groups at once, one of them turned by 30 degrees and scaled by half, so
  // their frames must be rewritten to look unmoved.
  run({ type: 'reparentObjects', slideId: 'one', objectIds: ['a', 'b'], parent: null });
  expect(slide('one').objects.a).not.toHaveProperty('object.parent');
  // c stays behind in the group and is checked as well, since losing members mustn't shift it.
  expect(['a', 'b', 'c'].map(placeOf)).toEqual(before);
  const { ids } = run({ type: 'groupObjects', slideId: 'one', objectIds: ['a', 'b'], groupId: 'pair' });
  expect(ids.objects.created).toEqual([{ slideId: 'one', id: 'pair' }]);
  expect(['a', 'b', 'c'].map(placeOf)).toEqual(before);
  run({ type: 'ungroupObjects', slideId: 'one', objectIds: ['pair'] });
  expect(['a', 'b', 'c'].map(placeOf)).toEqual(before);
});

test('own objects can stand between inherited ones, and go back in front of them', () => {
  const { run, slide, ids } = opened([
    { id: 'a', ...box },
    { id: 'b', ...box },
  ]);
  const order = ids();
  run({ type: 'reorderObjects', slideId: 'one', order: [...order.slice(0, -2), 'b', 'a'] });
  // With the inherited objects still behind both own ones, the new order needs no order entry on
  // the slide.
  expect([ids(), slide('one').order]).toEqual([[...order.slice(0, -2), 'b', 'a'], undefined]);
  // Puts a behind the inherited objects and b in front of them.
  const between = ['a', ...order.slice(0, -2), 'b'];
  run({ type: 'reorderObjects', slideId: 'one', order: between });
  expect(ids()).toEqual(between);
});

test('a group keeps what its members could not take over', () => {
  // The animation alone must hold this group: it has no opacity of its own, unlike the other one.
  const show = { id: 'show', curves: { 'moved.opacity': { keyframes: { k: { time: 1, value: 0 } } } } };
  const objects = [
    { id: 'pale', type: 'group', opacity: 0.5 },
    { id: 'a', ...box, parent: 'pale' },
    { id: 'moved', type: 'group' },
    { id: 'b', ...box, parent: 'moved' },
  ];
  const { run } = openPresentation({ one: { objects, steps: [show] } });
  const ungroup = (id: string) => () => run({ type: 'ungroupObjects', slideId: 'one', objectIds: [id] });
  expect(ungroup('pale')).toThrow(/opacity/);
  expect(ungroup('moved')).toThrow(/anim/);
});

/*
 * Checks how a slide's objects become rows, and how a dropped row becomes an edit. One small
 * slide, with a group, a model that carries a light, and a camera, serves nearly all cases, so the
 * expected orders depend on the order of its objects. The drop tests come in two halves: first the
 * place that a target, a placement and a depth give, then the operation, `stands` or null that
 * follows from such a place.
 */
import { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { describe, expect, it } from 'vitest';
import { dropPlace, layersDropOperation } from './layer-drops.ts';
import { layerRows, layerRowsModel, layerRowState } from './layer-rows.ts';
import { madeSlide } from './made-slide.ts';

/**
 * Listed from back to front, so the rows come out in reverse. `n` is hidden by its own flag, which
 * the test of inherited states relies on.
 */
const slide = madeSlide([
  { id: 'camera', type: 'camera' },
  { id: 'logo', type: 'image' },
  { id: 'a', type: 'shape' },
  { id: 'group', type: 'group', locked: false },
  { id: 'm', type: 'shape', parent: 'group' },
  { id: 'n', type: 'shape', parent: 'group', visible: false },
  { id: 'car', type: 'model', position: { x: 0, y: 0, z: 0 } },
  { id: 'lamp', type: 'light', position: { x: 0, y: 0, z: 0 }, parent: 'car' },
]);
const withMaster = {
  ...slide,
  provenance: { objects: { logo: { level: 'master', overridden: [] } } } as never,
};
const listed = (rows: readonly { object: SlideObject; depth: number }[]) =>
  rows.map(({ object, depth }) => `${'-'.repeat(depth)}${object.id}`).join(' ');

describe('rows', () => {
  it('list members under their group and lights under what carries them, frontmost first', () => {
    // Only `group` is closed. Its members get no rows, and the selected `m` is reported through
    // the group.
    const model = layerRowsModel(withMaster, ['m'], (id) => id !== 'group');
    expect(listed(model.rows)).toBe('car -lamp group a');
    expect([...model.holdingSelection]).toEqual(['group']);
    expect(model.navIds).toEqual(['car', 'lamp', 'group', 'a', 'logo', 'camera']);
    // The slice holds `a`, `group`, `m` and `n`, this time with nothing closed.
    expect(listed(layerRows(slide.objects.slice(2, 6), new Set()).rows)).toBe('group -n -m a');
  });

  it('tell what an object has from its group', () => {
    const objects = slide.objects.map((object) => (object.id === 'group' ? { ...object, locked: true } : object));
    // Index 5 is `n`: its lock comes from the group, but it is hidden by itself.
    const state = layerRowState(new ObjectHierarchy(objects as SlideObject[]), objects[5] as SlideObject, new Set());
    expect(state).toMatchObject({
      locked: true,
      lockInherited: true,
      hidden: true,
      eyeInherited: false,
      restingSlots: 2,
    });
  });
});

describe('a dropped row', () => {
  // The first two cases differ only in depth: at 1 the row stays in the group, at 0 it leaves it
  // and lands before `car`, the next top-level object.
  it.each([
    ['n', 'before', 1, { parent: 'group' }],
    ['n', 'before', 0, { parent: null, beforeObjectId: 'car' }],
    ['m', 'after', 1, { parent: 'group', beforeObjectId: 'm' }],
    ['group', 'inside', 0, { parent: 'group' }],
    [undefined, 'after', 0, { parent: null, beforeObjectId: 'logo' }],
  ] as const)('at %s %s, %i deep', (target, placement, depth, expected) => {
    expect(dropPlace(slide.objects, target, placement, depth)).toEqual(expected);
  });

  it.each([
    [
      { objectIds: ['m'], parent: 'group' },
      { type: 'reorderObjects', order: ['logo', 'a', 'group', 'n', 'm', 'car', 'lamp'] },
    ],
    [{ objectIds: ['n'], parent: 'group' }, 'stands'],
    [
      { objectIds: ['a'], parent: 'group', beforeObjectId: 'm' },
      { type: 'reparentObjects', objectIds: ['a'], parent: 'group' },
    ],
    [{ objectIds: ['group'], parent: 'group' }, null],
    [{ objectIds: ['a'], parent: 'car' }, null],
    [{ objectIds: ['car'], parent: 'lamp' }, null],
    [
      { objectIds: ['lamp'], parent: null },
      { type: 'reparentObjects', parent: null },
    ],
    [{ objectIds: ['lamp'], parent: 'car' }, 'stands'],
  ])('as %j', (drop, expected) => {
    const operation = layersDropOperation(slide, drop);
    // Objects are matched in part, so fields such as the slide's id needn't be spelled out. Null
    // has the type `object` too, hence the separate check.
    if (expected !== null && typeof expected === 'object') expect(operation).toMatchObject(expected);
    else expect(operation).toBe(expected);
  });
});

/*
 * Checks which objects a mask clips and the outline it clips them with. Canvas objects are
 * resolved from plain records first, since the clips are worked out on the slide; the result is
 * keyed by the id of the clipped object. Record order matters: a mask reaches only what comes
 * after it in its group.
 */
import { expect, test } from 'vitest';
import { pathContoursBounds } from '../../base/paths/contours.ts';
import { resolveCanvasObjects } from '../geometry/canvas-objects.ts';
import type { ObjectRecord, ShapeObject } from '../records/object-record.ts';
import { siblingClips } from './mask-clips.ts';

const group = (id: string, parent?: string): ObjectRecord => ({ id, type: 'group', ...(parent && { parent }) });
const shape = (id: string, parent: string, rest: Partial<ShapeObject> = {}): ObjectRecord => ({
  id,
  type: 'shape',
  shapeType: 'ellipse',
  parent,
  frame: { x: 100, y: 0, width: 100, height: 50 },
  ...rest,
});
const mask = (id: string, parent: string, rest: Partial<ShapeObject> = {}) =>
  shape(id, parent, { useAsMask: true, ...rest });
const clipped = (...objects: ObjectRecord[]) => [...siblingClips(resolveCanvasObjects(objects)).keys()];

test('clips what follows in the group, until the mask ends', () => {
  const objects = [group('g'), shape('before', 'g'), mask('m', 'g'), shape('after', 'g')];
  expect(clipped(...objects)).toEqual(['after']);
  // A hidden mask still ends the reach of the one before it but clips nothing itself, so `free`
  // stays whole.
  expect(clipped(...objects, mask('n', 'g', { visible: false }), shape('free', 'g'))).toEqual(['after']);
  const nested = [group('inner', 'g'), shape('deep', 'inner')];
  // The mask reaches a later group and also the objects inside it, each under its own id.
  expect(clipped(...objects, ...nested)).toEqual(['after', 'deep', 'inner']);
  // With a mask of its own inside, the group is no longer listed, while the shape after that inner
  // mask is.
  expect(clipped(...objects, group('inner', 'g'), mask('n', 'inner'), shape('deep', 'inner'))).toEqual([
    'after',
    'deep',
  ]);
});

test('cuts along the mask as it is drawn', () => {
  // Scaling makes the 100 × 50 frame 200 × 50 about its centre (150, 25); the quarter turn makes
  // that 50 × 200, from (125, -75).
  const turned = mask('m', 'g', { rotation: 90, scale: { x: 2, y: 1 } });
  const clip = siblingClips(resolveCanvasObjects([group('g'), turned, shape('a', 'g')])).get('a')!;
  const { x, y, width, height } = pathContoursBounds(clip.outline);
  expect([x, y, width, height].map(Math.round)).toEqual([125, -75, 50, 200]);
  // The key is left out altogether for other masks, not set to false.
  expect(clip).not.toHaveProperty('evenodd');

  // Path geometry is in fractions of the frame, so 1 lands at 10, and `Z` shows as `closed` rather
  // than as a fourth point.
  const path: ObjectRecord = {
    id: 'm',
    type: 'path',
    parent: 'g',
    frame: { x: 0, y: 0, width: 10, height: 10 },
    geometry: 'M0 0 L1 0 L1 1 Z',
    fillRule: 'evenodd',
    useAsMask: true,
  };
  expect(siblingClips(resolveCanvasObjects([group('g'), path, shape('a', 'g')])).get('a')).toEqual({
    outline: [
      {
        closed: true,
        points: [
          { x: 0, y: 0 },
          { x: 10, y: 0 },
          { x: 10, y: 10 },
        ],
      },
    ],
    evenodd: true,
  });
});

/*
 * Pins down the numbers that placing models yields: scale, position, and the lights that come
 * along. Boxes go through modelsInRow, whose foot and height modelStaging then takes; here that
 * row is written by hand. On this slide of 1080, a model stands 180 above the lower edge and is
 * 540 high unless its room is too small.
 */
import type { VertexBox } from '@velmora/core/media/models/posed-vertices';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { expect, test } from 'vitest';
import { carriedWorldLight, modelsInRow, modelStaging } from './model-placement.ts';

const SLIDE = { size: { width: 1920, height: 1080 }, unitScale: 0.01, objects: [] };

const box = (width: number, height: number, depth = 1, x = 0, y = 0): VertexBox => ({
  min: { x: x - width / 2, y, z: -depth / 2 },
  max: { x: x + width / 2, y: y + height, z: depth / 2 },
});

// Scale is height over the box's height, times unitScale: 540 / 1.8 * 0.01 = 3. The last two start
// too large and are halved down until all corners are seen within the central 80 percent.
test.each([
  ['a person in metres', box(0.6, 1.8), 3],
  ['the same in millimetres', box(600, 1800, 1000), 0.003],
  ['a wide one is no wider than there is room', box(40, 2), 0.381],
  ['a sheet without height', box(2, 0, 2), 4.44],
])('%s', (_, room, scale) => {
  const { objects } = modelsInRow([{ file: 'media/a.glb', box: room }], SLIDE);
  expect(objects).toMatchObject([{ position: { x: 960, y: 180 }, scale: { x: scale } }]);
});

test('one that takes the place of a picture stands in its frame', () => {
  const frame = { x: 1000, y: 0, width: 920, height: 1000 };
  const { objects } = modelsInRow([{ file: 'media/a.glb', box: box(1, 2) }], SLIDE, { frame });
  const [{ position, scale }] = objects as unknown as [{ position: object; scale: { x: number } }];
  // The foot lies at 0.9 of the frame's height: 1080 - 900 = 180. A full 1000 would need scale 5,
  // but less than that is left above the foot.
  expect(position).toEqual({ x: 1460, y: 180, z: 0 });
  expect(scale.x).toBeGreaterThan(3);
  expect(scale.x).toBeLessThan(5);
});

test('several stand side by side on the ground, wherever their files have them', () => {
  // The first box lies off its origin, so its position must make up for 5 across and -3 up.
  const models = [box(1, 2, 1, 5, -3), box(2, 2)].map((room) => ({ file: 'media/a.glb', box: room }));
  const { objects, tall } = modelsInRow(models, SLIDE, { at: { x: 1000, y: 980 } });
  expect(tall).toBe(540);
  // 270 and 540 wide, 60 between them.
  expect(objects.map(({ position }) => position)).toEqual([
    { x: 1000 - 300 - 5 * 270, y: 100 + 3 * 270, z: 0 },
    { x: 1000 + 165, y: 100, z: 0 },
  ]);
});

test('only the first model gets a floor and lights', () => {
  const row = { foot: { x: 960, y: 180, z: 0 }, tall: 540 };
  const staging = (objects: readonly object[]) => modelStaging('s', objects as readonly SlideObject[], SLIDE.size, row);
  expect(staging([])).toMatchObject([
    { object: { type: 'floor', position: { y: 180 } } },
    { object: { position: { x: 460, y: 1150, z: 900 }, pointOfInterest: { x: 960, y: 450, z: 0 } } },
    { object: { position: { x: 960, y: 1380, z: 200 }, pointOfInterest: { x: 960, y: 180, z: 0 } } },
    { type: 'updateObjectProperties', objectId: 'world' },
  ]);
  // A world that already shines keeps its intensity, so the fourth operation drops out.
  expect(staging([{ id: 'world', type: 'world', intensity: 0.2 }])).toHaveLength(3);
  expect(staging([{ id: 'lamp', type: 'light' }])).toEqual([]);
});

// A world without an intensity counts as dark.
test.each([
  ['a slide without light', [{ id: 'world', type: 'world' }], 1],
  ['one with a lamp', [{ id: 'lamp', type: 'light' }], 0],
  ['one that is lit from all around', [{ id: 'world', type: 'world', intensity: 0.2 }], 0],
])('copied lights bring what came from all around or not, to %s', (_, objects, count) => {
  expect(carriedWorldLight('s', objects as unknown as readonly SlideObject[], 0.5)).toHaveLength(count);
});

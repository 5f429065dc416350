/*
 * Puts made frames through the whole path of a click: the renderer loads and places a frame, a ray
 * goes from the camera through a pixel, pickAlong gathers the hits, and lineHitHolds drops lines
 * that are too far off on the screen. The tests share one renderer and compare only node ids.
 */
import { composeMatrix4 } from '@velmora/core/base/numbers/matrices';
import { Raycaster, Vector2 } from 'three';
import { afterAll, expect, test } from 'vitest';
import { boxFile, madeFrame, madeModel } from '../made-frames.ts';
import { Scene3dRenderer } from '../renderer.ts';
import { lineHitHolds, pickAlong } from './picking.ts';

const renderer = new Scene3dRenderer();
afterAll(() => renderer.dispose());

const SIZE = { width: 480, height: 270 };

async function picked(nodes: Parameters<typeof madeFrame>[0], x: number, y: number, reach = 0) {
  const frame = madeFrame(nodes);
  // Loading comes first, as placing leaves out models whose file hasn't arrived.
  await renderer.load(frame);
  const placed = renderer.place(frame);
  const ray = new Raycaster();
  // A raycaster starts with layer 0 alone, and pickAlong passes over objects on layers that the
  // ray lacks.
  ray.layers.enableAll();
  ray.setFromCamera(new Vector2((2 * x) / 480 - 1, 1 - (2 * y) / 270), placed.camera);
  const picks = pickAlong(ray, placed, reach);
  return picks
    .filter(({ hit }) => lineHitHolds(hit, placed.camera, SIZE, { x, y }, reach))
    .map((pick) => pick.placed.node.id);
}

test('a ray meets objects from front to back, and a floor under them', async () => {
  const at = (id: string, z: number) =>
    madeModel(boxFile(), { id, world: composeMatrix4([240, 135, z], [0, 0, 0, 1], [40, 40, 40]) });
  const reflection = { strength: 0, roughness: 0, reach: 1 };
  const floor = { type: 'floor', id: 'floor', height: 100, shadowColor: '#000000', opacity: 1, reflection } as const;
  const nodes = [at('back', -100), floor, at('front', 100)];
  // One box can be hit more than once, so the set keeps the first hit of each id and with it the
  // order.
  expect([...new Set(await picked(nodes, 240, 135))]).toEqual(['front', 'back']);
  expect(await picked(nodes, 400, 260)).toEqual(['floor']);
  expect(await picked(nodes, 400, 20)).toEqual([]);
});

test('a line is met by whoever comes near it on the screen, however large its model is', async () => {
  const lines = boxFile({
    values: { ends: { type: 'VEC3', data: [-0.5, 0, 0, 0.5, 0, 0], min: [-0.5, 0, 0], max: [0.5, 0, 0] } },
    rest: { meshes: [{ primitives: [{ attributes: { POSITION: 'ends' }, mode: 1 }] }] },
  });
  const line = madeModel(lines);
  // With a reach of 6, y 138 finds the line and y 145 doesn't.
  expect([await picked([line], 240, 138, 6), await picked([line], 240, 145, 6)]).toEqual([['model'], []]);
});

/*
 * Builds small sets of objects in space through `buildSceneNodes` with a fixed context of 1920 by
 * 1080, and checks the places, sizes and defaults that come out. The objects are bare records,
 * cast to the type that the build expects, so each test states only the properties it is about.
 */
import { expect, test } from 'vitest';
import type { SlideObject } from '../resolution-types.ts';
import { drained } from '../../base/resumable.ts';
import { buildSceneNodes } from './build-nodes.ts';

const context = {
  slideId: 'one',
  fields: {},
  locale: 'en-US',
  colorRoles: { text: '#000000' },
  size: { width: 1920, height: 1080 },
  defaultScale: 1,
  motionParagraphs: [],
};
const at = (x: number, y = 0, z = 0) => ({ position: { x, y, z } });
const built = (...objects: object[]) => drained(buildSceneNodes(objects as SlideObject[], context));
/**
 * Gives the first light of the scene, or undefined when the light is off and thus left out.
 */
const light = (lightType: string, more: object = {}) => {
  return built({ id: 'lamp', type: 'light', lightType, ...at(0, 0, 100), ...more }).lights[0];
};

test('a model stands in meters, on what it hangs on', () => {
  const { nodes, issues } = built(
    { id: 'desk', type: 'model', file: 'desk.glb', ...at(100, 20), scale: { x: 2, y: 2, z: 2 } },
    { id: 'cup', type: 'model', file: 'cup.glb', parent: 'desk', ...at(10) },
    { id: 'gone', type: 'model', ...at(0) },
  );
  expect(nodes).toMatchObject([{ id: 'desk' }, { id: 'cup', parented: true }]);
  const [desk, cup] = nodes as unknown as { world: number[] }[];
  // At a scale of 2 the desk gets 200 slide units to the meter, 100 for each step of scale.
  expect([desk!.world[0], desk!.world[12], desk!.world[13]]).toEqual([200, 100, 20]);
  // The cup stands 10 along the x axis of the desk, which doubles it: 100 + 2 × 10 = 120. It takes
  // over the scale too.
  expect([cup!.world[0], cup!.world[12], cup!.world[13]]).toEqual([200, 120, 20]);
  // A model without a file gives a warning and no node.
  expect(issues).toMatchObject([{ code: 'missing-key', objectId: 'gone' }]);
});

test('lights have what their type has', () => {
  expect(light('spot', { coneAngle: 60 })).toMatchObject({ falloffAngle: 15, intensity: 0, radius: 0 });
  // The falloff of 40 is held at 30, half of the cone angle.
  expect(light('spot', { coneAngle: 60, falloffAngle: 40 })).toMatchObject({ falloffAngle: 30 });
  // The target lies as far ahead as the longer side of the slide: 100 − 1920 = −1820.
  expect(light('directional')).toMatchObject({ intensity: 1, target: { x: 0, y: 0, z: -1820 } });
  expect(light('area', { scale: { x: 2, y: 1, z: 1 } })).toMatchObject({
    sizeX: 400,
    sizeY: 200,
    areaShape: 'rectangle',
  });
  expect(light('point')).not.toHaveProperty('target');
  expect(light('point', { visible: false })).toBeUndefined();
  const aimed = light('spot', { pointOfInterest: { x: 0, y: 500, z: 100 } });
  expect(aimed).toMatchObject({ target: { y: 500 } });
});

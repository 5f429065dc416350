/*
 * Compares the keys that `scene3dPieceKey` gives for small scenes, to pin down what changes the
 * key of a 3D layer. `keyOf` turns a table of resource keys and digests into records, so that a
 * test can vary nodes, files, scene or object ids against one shared plan. The second test calls
 * the function directly, because `keyOf` doesn't pass on any flat files.
 */
import { expect, test } from 'vitest';
import type { ModelNode, SceneNode } from '../scene/node-types.ts';
import { MADE_BASE, madeScene, madeText } from '../scene/made-scenes.ts';
import type { AnimationScene } from './animation-scene.ts';
import type { ResourceRecord } from './files.ts';
import { scene3dPieceKey } from './scene3d-piece-key.ts';

const CAR: ModelNode = {
  ...MADE_BASE,
  type: 'model',
  id: 'car',
  file: { path: 'car.glb', url: { scope: 'presentation', path: 'car.glb' } },
  world: [] as never,
  castShadow: true,
  alt: '',
  decorative: false,
  colors: {},
};
const context = { slideId: 'one', fields: {}, locale: 'en', colorRoles: {}, size: { width: 1, height: 1 } };
const plan = { objects: [{ id: 'car' }, { id: 'title' }], context } as unknown as AnimationScene;

function keyOf(nodes: readonly SceneNode[], files: Record<string, string> = {}, scene: object = {}, ids = ['car']) {
  const records = Object.entries(files).map(([key, sha256]) => ({ key, sha256, kind: key.split(':')[0] }));
  const made = madeScene(nodes, scene);
  return scene3dPieceKey({ records: records as ResourceRecord[] }, made, plan, new Set(ids));
}

test('the key of a 3D layer follows what the layer shows, and nothing else', () => {
  // Has to equal the key made from the car's `url`. Otherwise the model's record wouldn't be
  // found, and changing its digest would change nothing.
  const model = 'model:presentation:car.glb';
  const key = keyOf([CAR], { [model]: 'a' });
  expect(key).toBeDefined();
  expect(keyOf([CAR], {}, {}, [])).toBeUndefined();
  // The flat text is filtered out of the layer, and without text the fonts and their files don't
  // count.
  expect(keyOf([CAR, madeText()], { [model]: 'a', 'font:theme:a': 'b' }, { fonts: {} })).toBe(key);
  expect(keyOf([CAR], { [model]: 'b' })).not.toBe(key);
  expect(keyOf([CAR], { [model]: 'a' }, { world: { intensity: 2 } })).not.toBe(key);

  // Text with a `model` stands in the layer itself, so a font's digest counts here.
  const letters = madeText({ model: { colors: {}, size: 32, castShadow: true } });
  const lettered = keyOf([letters], { 'font:theme:a': 'a' });
  expect(keyOf([letters], { 'font:theme:a': 'b' })).not.toBe(lettered);
});

test('where glass shows the flat objects, they count, too', () => {
  const keyOfFlat = (content: string, files = 'a') =>
    scene3dPieceKey({ records: [] }, madeScene([CAR, madeText({ content })]), plan, new Set(['car']), files);
  expect(keyOfFlat('One')).toBe(keyOfFlat('One'));
  expect(new Set([keyOfFlat('One'), keyOfFlat('Two'), keyOfFlat('One', 'b')]).size).toBe(3);
});

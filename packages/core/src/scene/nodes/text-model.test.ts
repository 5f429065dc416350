/*
 * Checks what textModelOf records for a text that names a 3D model, an extrusion or a file. One
 * fixed text node and a small context serve all tests, and modelOf lays the changes of a case over
 * them. Two flags are followed: stale, until the letters are ready, and linksAway, while links
 * don't lie where their letters are.
 */
import { expect, test } from 'vitest';
import { glbRig } from '../../media/models/model-rig.ts';
import { filledModel } from '../../media/models/tiny-models.ts';
import type { TextNode } from '../node-types.ts';
import type { SceneContext } from '../types.ts';
import type { ShownObjectOf } from './node-input.ts';
import { textModelOf } from './text-model.ts';

const context = { colorRoles: { text: '#111111', accent: '#ff0000' } } as unknown as SceneContext;
/**
 * The link in the content lets linksAway appear at all. The line height gives a reach of 1.2 / 2 =
 * 0.6, beyond which letters count as away.
 */
const node = { style: { fontSize: 40, lineHeight: 1.2 }, content: 'See [more](https://a.b)' } as unknown as TextNode;
const modelOf = (object: object, changes: Partial<SceneContext> = {}, words: object = {}) =>
  textModelOf(
    { id: 'title', type: 'text', ...object } as ShownObjectOf<'text'>,
    { ...node, ...words },
    {
      ...context,
      ...changes,
    },
  );

test('letters made of outlines are stale until the host has made them', () => {
  const model = { type: 'extrusion', depth: 0.2, bevel: 0 };
  expect(modelOf({})).toBeUndefined();
  // The scheme lacks brand, so it takes the color of text. With no letterModels entry for title,
  // stale stands in place of file.
  expect(modelOf({ model }, {}, { unknownRoles: ['brand'] })).toEqual({
    extrusion: { depth: 0.2, bevel: 0 },
    size: 40,
    castShadow: true,
    colors: { text: '#111111', accent: '#ff0000', brand: '#111111' },
    stale: true,
  });
  const made = modelOf({ model }, { letterModels: { title: 'a.glb' } });
  expect(made).toMatchObject({ file: { path: 'a.glb', url: { scope: 'cache', path: 'a.glb' } } });
  expect(made).not.toHaveProperty('stale');
});

test('links are away while an Action has moved the letters from their places', () => {
  const rig = glbRig(
    filledModel(
      {
        corners: { data: [0, 0, 0, 1, 1, 0], type: 'VEC3', min: [0, 0, 0], max: [1, 1, 0] },
        times: { data: [0, 1] },
        places: { data: [0, 0, 0, 3, 0, 0], type: 'VEC3' },
      },
      {
        scenes: [{ nodes: [0] }],
        nodes: [{ mesh: 0 }],
        meshes: [{ primitives: [{ attributes: { POSITION: 'corners' } }] }],
        animations: [
          {
            name: 'Fly',
            samplers: [{ input: 'times', output: 'places' }],
            channels: [{ sampler: 0, target: { node: 0, path: 'translation' } }],
          },
        ],
      },
    ),
  );
  const model = { type: 'file', file: 'media/title.glb' };
  // The key has to match what preparedResourceKey makes of the file, or the rig isn't found.
  // Listing title in textModels clears stale.
  const context3d = { rigs: { 'model:presentation:media/title.glb': rig }, textModels: ['title'] };
  const away = (elapsed: number, content?: string) =>
    modelOf({ model, actionPose: { action: 'Fly', elapsed } }, context3d, content ? { content } : {})?.linksAway;
  // The mesh is at x 0.3 after 0.1, within the reach of 0.6, and at 1.5 after 0.5, beyond it.
  // Without a link the rig isn't asked.
  expect([away(0.1), away(0.5), away(0.5, 'No link')]).toEqual([undefined, true, undefined]);
  expect(modelOf({ model })).toMatchObject({ stale: true });
  expect(modelOf({ model }, context3d)).not.toHaveProperty('stale');
});

// No rig is given, so the motion alone decides: an exit counts from progress 1, and an offset of 3
// exceeds 0.6.
test.each([
  ['has left', { exit: { progress: 1, to: { offset: { x: 0, y: 0 }, opacity: 0 } } }, true],
  ['is leaving', { exit: { progress: 0.9, to: { offset: { x: 0, y: 0 }, opacity: 0 } } }, undefined],
  ['waits elsewhere', { enter: { progress: 0, from: { offset: { x: 0, y: 3 } } } }, true],
  ['waits in its place', { enter: { progress: 0, from: { offset: { x: 0, y: 0 }, opacity: 0.5 } } }, undefined],
])('a text that %s is a link only where its letters are', (_, motion, away) => {
  for (const model of [
    { type: 'extrusion', depth: 0.2, bevel: 0 },
    { type: 'file', file: 'media/title.glb' },
  ]) {
    expect(modelOf({ model, ...motion })?.linksAway).toBe(away);
  }
});

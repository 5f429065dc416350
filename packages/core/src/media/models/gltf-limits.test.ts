/*
 * Holds the measures of models against figures worked out by hand, and the limits against the
 * refusals they bring. `measuresOf` puts the same four accessors under each model, and the models
 * name them by position. The last test calls `checkModelLimits` itself, with bare JSON that has no
 * accessors at all.
 */
import { expect, test } from 'vitest';
import type { Gltf } from './gltf.ts';
import { checkModelLimits, gltfMeasures } from './gltf-limits.ts';
import { tinyModel } from './tiny-models.ts';

const [CORNERS, INDICES, TEXTURE_PLACES, TURNS] = [0, 1, 2, 3];

function measuresOf(rest: Gltf) {
  const accessors = [
    { type: 'VEC3', count: 300 },
    { type: 'SCALAR', count: 300, componentType: 5125 },
    { type: 'VEC2', count: 300 },
    { type: 'VEC4', count: 10, componentType: 5122, normalized: true },
  ];
  return gltfMeasures(tinyModel(accessors, rest).json);
}

test('what nodes share in the file costs anew for each of them', () => {
  const target = { POSITION: CORNERS, NORMAL: CORNERS };
  const strip = { attributes: { POSITION: CORNERS }, mode: 5, targets: [target, target] };
  const points = { attributes: { POSITION: CORNERS }, mode: 0 };
  const turned = { sampler: 0, target: { node: 1, path: 'rotation' } };
  // The mesh has 2 targets and one primitive that morphs. The first node to draw it adds 2 + 2
  // influences, by the mesh's weights; the second adds 2 + 3, as its own list of weights is
  // longer.
  const measures = measuresOf({
    nodes: [{ children: [2] }, { mesh: 0, skin: 0 }, { mesh: 0, skin: 0, weights: [0, 0, 0], children: [1] }],
    meshes: [{ primitives: [strip, points], weights: [0, 0] }],
    skins: [{ joints: [0, 1, 2] }],
    animations: [{ channels: [turned, turned], samplers: [{ output: TURNS }] }],
  });
  // A strip of 300 vertices makes 298 triangles, each with 3 corners of its own.
  const corners = 3 * 298;
  expect(measures).toEqual({
    depth: 3,
    drawnPrimitives: 4,
    morphInfluences: 2 + 2 + (2 + 3),
    morphTextureBytes: corners * 2 * 2 * 16,
    flatNormalBytes: corners * (12 + 12 + 2 * 24),
    jointCopies: 2 * 2 * 3,
    clipCopyBytes: 2 * 4 * 10 * 4,
  });
});

test('flat normals take a copy of the vertex where triangles share it', () => {
  const costOf = (...primitives: object[]) =>
    measuresOf({ nodes: [{ mesh: 0 }, { mesh: 0 }], meshes: [{ primitives }, { primitives }] }).flatNormalBytes;
  const plain = { attributes: { POSITION: CORNERS } };
  // A vertex takes 12 + 8 + 12 = 32 bytes, copied for each corner because of the indices, besides
  // 12 for the new normal.
  const shared = { attributes: { POSITION: CORNERS, TEXCOORD_0: TEXTURE_PLACES, COLOR_0: CORNERS }, indices: INDICES };
  expect(costOf(plain)).toBe(300 * 12);
  expect(costOf(shared)).toBe(300 * (12 + 32));
  expect(costOf(shared, { ...shared })).toBe(300 * (12 + 32)); // drawn from one copy
  expect(costOf({ attributes: { POSITION: CORNERS, NORMAL: CORNERS } })).toBe(0);
});

test('a small file that makes too much is refused with what it makes', () => {
  // Each node holds the one before it, so the last stands at the top.
  const chain = Array.from({ length: 200_000 }, (_, index) => ({ children: index === 0 ? [] : [index - 1] }));
  expect(() => checkModelLimits({ nodes: chain })).toThrow('The file makes 200000 nodes deep, more than 1000');
  const nodes = Array.from({ length: 30_000 }, () => ({ mesh: 0 }));
  const primitives = Array.from({ length: 30_000 }, () => ({ mode: 0 }));
  const tooMany = 'The file makes 900000000 drawn primitives, more than 20000';
  expect(() => checkModelLimits({ nodes, meshes: [{ primitives }] })).toThrow(tooMany);
});

/*
 * Poses tiny models with `glbVertexPoser` and compares the flat x, y, z lists with sums that can
 * be done by hand. `poserOf` supplies a shared scene, which the cases vary by mesh, node or skin.
 * Refusals come when the poser is made, before any pose is asked for.
 */
import { expect, test } from 'vitest';
import { glbVertexPoser } from './posed-vertices.ts';
import { filledModel } from './tiny-models.ts';

const line = { data: [0, 0, 0, 1, 0, 0], type: 'VEC3' };

/**
 * Node 2 draws the mesh too but is not in the scene, so it adds no vertices. Later arguments
 * override the defaults by spreading.
 */
function poserOf(mesh: object, node: object = {}, rest: object = {}) {
  const model = filledModel(
    {
      line,
      lift: { data: [0, 2, 0, 0, 4, 0], type: 'VEC3' },
      slots: { data: Uint8Array.of(0, 1, 0, 0, 1, 0, 0, 0), type: 'VEC4' },
      shares: { data: Uint8Array.of(255, 0, 0, 0, 255, 0, 0, 0), type: 'VEC4' },
    },
    {
      scenes: [{ nodes: [0, 1] }],
      nodes: [{ mesh: 0, translation: [10, 0, 0], ...node }, { translation: [0, 5, 0] }, { mesh: 0 }],
      meshes: [{ primitives: [{ attributes: { POSITION: 'line' }, ...mesh }] }],
      ...rest,
    },
  );
  return glbVertexPoser(model);
}

// The pose replaces only the scale: x = 1 becomes 1 × 3 + 10 = 13, with the translation kept.
test('a model is posed by its nodes, and each drawn node has its own vertices', () => {
  const poser = poserOf({});
  expect([...poser()]).toEqual([10, 0, 0, 11, 0, 0]);
  expect([...poser(new Map([[0, { scale: [3, 1, 1] }]]))]).toEqual([10, 0, 0, 13, 0, 0]);
  expect(poser.parts).toMatchObject([{ node: 0, start: 0, end: 2, deforms: false }]);
});

// At weight 0.25 the lifts of 2 and 4 give 0.5 and 1. A posed weight replaces the node's own and
// isn't added to it.
test('morph targets move vertices as far as they weigh', () => {
  const poser = poserOf({ targets: [{ POSITION: 'lift' }, {}] }, { weights: [0.25] });
  expect([...poser()]).toEqual([10, 0.5, 0, 11, 1, 0]);
  expect([...poser(new Map([[0, { weights: [0.5] }]]))]).toEqual([10, 1, 0, 11, 2, 0]);
});

// Vertex 0 follows node 1 and rises by 5. Vertex 1 follows node 2, which has no world matrix and
// so counts as identity. The drawing node's shift of 10 appears in neither.
test('a skin follows its joints and not the node that draws it; a joint outside the scene stands still', () => {
  const attributes = { POSITION: 'line', JOINTS_0: 'slots', WEIGHTS_0: 'shares' };
  const poser = poserOf({ attributes }, { skin: 0 }, { skins: [{ joints: [1, 2] }] });
  expect([...poser()]).toEqual([0, 5, 0, 1, 0, 0]);
  expect(poser.parts[0]!.deforms).toBe(true);
  expect(() => poserOf({ attributes }, { skin: 0 }, { skins: [{ joints: [1] }] })).toThrow('Mesh 0 follows a joint');
});

test.each([
  ['Mesh 7 does not exist', {}, { mesh: 7 }],
  ['Mesh 0 is Draco-compressed', { extensions: { KHR_draco_mesh_compression: {} } }, {}],
  ['Node 0 draws its mesh as instances', {}, { extensions: { EXT_mesh_gpu_instancing: {} } }],
  ['Mesh 0: accessor 2 is not', { attributes: { POSITION: 'slots' } }, {}],
])('%s', (problem, mesh, node) => {
  expect(() => poserOf(mesh, node)).toThrow(problem);
});

// Each drawing has 1,000,000 vertices and the limit is 2 ** 24 = 16,777,216, so the seventeenth
// node is refused.
test('twenty thousand drawings of a large mesh are refused before they take any room', () => {
  const { json, bin } = filledModel(
    { line: { data: Array(3_000_000).fill(0), type: 'VEC3' } },
    {
      scenes: [{ nodes: Array.from({ length: 20_000 }, (_, node) => node) }],
      nodes: Array.from({ length: 20_000 }, () => ({ mesh: 0 })),
      meshes: [{ primitives: [{ attributes: { POSITION: 'line' } }] }],
    },
  );
  expect(() => glbVertexPoser({ json, bin: bin! })).toThrow('The file draws more than');
});

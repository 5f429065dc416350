/*
 * Starts from one sound model, changes a single value at a path, and checks whether the model is
 * let in or refused with the expected sentence. The model is built so that its parts depend on
 * each other: nodes on a mesh and a skin, channels on samplers, samplers on accessors. One change
 * can thus break a rule somewhere else. At the end, unfit values are put at every path to show
 * that refusals are deliberate errors.
 */
import { expect, test } from 'vitest';
import type { Gltf } from './gltf.ts';
import { checkGltf } from './gltf-checks.ts';
import type { TinyAccessor } from './tiny-models.ts';
import { tinyModel } from './tiny-models.ts';

// A triangle that has three morph targets, and is moved by an animation of two keys.
const TIMES = 2;
/**
 * Other parts name these by index. The last one holds the keys of the weights: two times with
 * three morph targets each make six numbers.
 */
const accessors: readonly TinyAccessor[] = [
  { type: 'VEC3', count: 3 },
  { type: 'SCALAR', count: 3, componentType: 5125 },
  { type: 'SCALAR', count: TIMES },
  { type: 'VEC4', count: TIMES },
  { type: 'SCALAR', count: TIMES * 3 },
];
const target = { POSITION: 0 };
/**
 * The third channel names a sampler that doesn't exist, but it has no target node either, and the
 * model is still let in.
 */
const rest = {
  scene: 0,
  scenes: [{ nodes: [0] }],
  nodes: [{ children: [1] }, { mesh: 0, skin: 0, weights: [0, 0, 0] }],
  skins: [{ joints: [0, 1] }],
  meshes: [{ primitives: [{ attributes: { POSITION: 0 }, indices: 1, targets: [target, target, target] }] }],
  materials: [{}],
  animations: [
    {
      channels: [
        { sampler: 0, target: { node: 1, path: 'rotation' } },
        { sampler: 1, target: { node: 1, path: 'weights' } },
        { sampler: 7, target: { path: 'translation' } },
      ],
      samplers: [
        { input: 2, output: 3 },
        { input: 2, output: 4, interpolation: 'LINEAR' },
      ],
    },
  ],
} satisfies Gltf & { readonly materials: unknown };

/** The model with the value at the path replaced, or taken away. */
function changed(path: string, value: unknown): unknown {
  // The clone keeps one case from changing the model of the next.
  const json: Record<string, unknown> = structuredClone(tinyModel(accessors, rest).json);
  const keys = path.split('.');
  const last = keys.pop()!;
  // Missing parents are created on the way, so a path may lead to a record that the sound model
  // lacks. List indexes work as keys, and `accessors.5` adds a sixth accessor.
  const parent = keys.reduce((at, key) => (at[key] ??= {}) as Record<string, unknown>, json);
  if (value === undefined) delete parent[last];
  else parent[last] = value;
  return json;
}

const { json: sound, binLength } = tinyModel(accessors, rest);

// An accessor without a buffer view stands for zeros, and rotations may be stored as normalized
// shorts.
test.each<[string, unknown]>([
  ['asset.version', '2.1'],
  ['scene', undefined],
  ['extensionsUsed', ['KHR_lights_punctual']],
  ['extensionsRequired', ['KHR_texture_transform']],
  ['images', [{ uri: 'data:,' }]],
  ['accessors.0.bufferView', undefined],
  ['accessors.0.sparse', { count: 3, indices: { bufferView: 1, componentType: 5125 }, values: { bufferView: 0 } }],
  ['accessors.3', { type: 'VEC4', count: 2, bufferView: 3, componentType: 5122, normalized: true }],
])('a model is let in with %s as %j', (path, value) => {
  const json = changed(path, value);
  // The check hands back the very object it was given, not a copy.
  expect(checkGltf(json, binLength)).toBe(json);
});

const outside = (index: number) => `Buffer view ${index} is not within the file's BIN chunk`;
const notKeyed = (path: string) => `Animation 0: a channel keys node 1's ${path} as glTF doesn't`;

// Many cases break just one rule. Three positions fill 36 bytes, so a count of 4 or an offset of 4
// runs past them. Floats as indices take the same room as the integers, so only their type is
// wrong. A cubic spline needs three values per key, 18 weights instead of 6. The name
// `constructor` is one that plain objects inherit, so a careless lookup would find it.
test.each<[string, unknown, string]>([
  ['asset.version', undefined, 'The file states no glTF version'],
  ['asset.version', '2.0.1', 'The file\'s glTF version is "2.0.1", not 2.x'],
  ['asset.version', 2, "The file's glTF version is 2, not 2.x"],
  ['skins.0.joints', {}, "The file's joints is not a list"],
  ['nodes.0', null, "The file's nodes is not a list of records"],
  ['extensionsUsed', ['X', 'EXT_meshopt_compression'], 'The file uses EXT_meshopt_compression, which'],
  ['textures', [{ extensions: { KHR_texture_basisu: {} } }], 'The file uses KHR_texture_basisu, which'],
  ['meshes.0.primitives.0.extensions', { KHR_draco_mesh_compression: {} }, 'The file uses KHR_draco_mesh_compression'],
  ['extensionsRequired', ['KHR_lights_punctual'], 'The file requires KHR_lights_punctual, which'],
  ['extensionsRequired', [5], 'The file requires an extension it names by no string'],
  ['scene', 1, 'Scene 1 does not exist'],
  ['buffers.0.uri', 'data:,', 'The file names data outside itself'],
  ['images', [{ uri: 'https://x/y.png' }], 'The file names data outside itself'],
  ['bufferViews.0.buffer', 1, outside(0)],
  ['bufferViews.1.byteOffset', binLength - 8, outside(1)],
  ['bufferViews.1.byteLength', -4, outside(1)],
  ['bufferViews.1.byteStride', 6, outside(1)],
  ['bufferViews', [0, 0].map(() => ({ buffer: 0, byteLength: binLength })), outside(1)],
  ['accessors.0.type', 'constructor', 'Accessor 0 is not one glTF reads'],
  ['accessors.0.count', 1e300, 'Accessor 0 is not one glTF reads'],
  ['accessors.0.count', 4, 'Accessor 0: its values run past their buffer view'],
  ['accessors.0.byteOffset', 4, 'Accessor 0: its values run past their buffer view'],
  ['accessors.0.bufferView', 9, 'Accessor 0: buffer view 9 does not exist'],
  [
    'accessors.0.sparse',
    { count: 4, indices: { componentType: 5125 } },
    "Accessor 0: its sparse values are not glTF's",
  ],
  [
    'accessors.0.sparse',
    { count: 1, indices: { componentType: 5125 } },
    'Accessor 0: its values run past their buffer',
  ],
  ['accessors.5', { type: 'MAT4', componentType: 5126, count: 2 ** 40 }, 'The file declares more values than its BIN'],
  ['accessors.1.componentType', 5126, "Mesh 0: a primitive's indices are not glTF's"],
  ['bufferViews.1.byteStride', 4, "Mesh 0: a primitive's indices are not glTF's"],
  ['animations.0.parameters', {}, "Animation 0 names its keys by glTF 1's parameters"],
  ['animations.0.samplers.1.interpolation', 'CUBICSPLINE', notKeyed('weights')],
  ['accessors.3.componentType', 5125, notKeyed('rotation')],
  ['accessors.3.normalized', true, notKeyed('rotation')],
  ['animations.0.channels.0.target.path', 'translation', notKeyed('translation')],
  ['animations.0.channels.0.target.path', 'constructor', notKeyed('constructor')],
  ['nodes.1.mesh', undefined, notKeyed('weights')],
  ['nodes.1.children', [0], 'Node 0 is its own ancestor'],
  ['nodes.0.children', [1, 1], 'Node 1 has more than one parent'],
  ['nodes.0.children', [0.5], 'Node 0.5 does not exist'],
  ['scenes.0.nodes', [1], 'Node 1 is not a root of the scene'],
])('a model is refused with %s as %j', (path, value, message) => {
  expect(() => checkGltf(changed(path, value), binLength)).toThrow(message);
});

test('whatever stands in the file, the refusal is a sentence and no accident', () => {
  // Lists the path of each record, list and plain value, a parent before what it holds.
  const paths = (value: unknown, path: string): string[] => [
    ...(path ? [path] : []),
    ...(typeof value === 'object' && value !== null ? Object.entries(value) : []).flatMap(([key, inner]) =>
      paths(inner, path ? `${path}.${key}` : key),
    ),
  ];
  for (const path of paths(sound, '')) {
    // `undefined` takes the value away, and `length` is a string that is also the name of a
    // property of lists.
    for (const value of [null, -1, 0.5, 1e9, 'length', [], {}, [null], undefined]) {
      try {
        // Some changes leave a model that is let in, which is fine here; only what is thrown gets
        // examined.
        checkGltf(changed(path, value), binLength);
      } catch (error) {
        // A TypeError or RangeError would mean that the check stumbled over a value it had not
        // looked at first.
        expect((error as Error).name, `${path} as ${JSON.stringify(value)}: ${error}`).toMatch(
          /^(?:ModelLimit)?Error$/,
        );
      }
    }
  }
});

/**
 * What drawing a model will cost, told from its JSON before anything is decoded. A small file can ask for a lot:
 * many nodes may draw one mesh, and what a mesh shares in the file is copied when it is drawn.
 */
import { dataKey } from '../../base/data/plain-data.ts';
import { largest } from '../../base/numbers/rounding.ts';
import type { Gltf, GltfAccessor, GltfAttributes, GltfMesh, GltfPrimitive } from './gltf.ts';
import { ELEMENT_WIDTHS, elementSize, entryAt, existing } from './gltf.ts';
import { ModelLimitError } from './model-refusal.ts';
import { gltfNodeOrder } from './node-tree.ts';

export type GltfMeasure = keyof typeof MODEL_LIMITS;
export type GltfMeasures = Readonly<Record<GltfMeasure, number>>;

const HALF_GIGABYTE = 2 ** 29;

/** In the order in which a model is held against them. */
const MODEL_LIMITS = {
  depth: { limit: 1000, words: 'nodes deep' },
  drawnPrimitives: { limit: 20_000, words: 'drawn primitives' },
  morphInfluences: { limit: 200_000, words: 'morph influences' },
  morphTextureBytes: { limit: HALF_GIGABYTE, words: 'bytes of morph texture' },
  flatNormalBytes: { limit: HALF_GIGABYTE, words: 'bytes of flat normals' },
  jointCopies: { limit: 500_000, words: 'joint copies' },
  clipCopyBytes: { limit: HALF_GIGABYTE, words: 'bytes of normalized keys copied for each channel' },
} as const;

export function checkModelLimits(gltf: Gltf): void {
  const measures = gltfMeasures(gltf);
  for (const measure of Object.keys(MODEL_LIMITS) as GltfMeasure[]) {
    const { limit, words } = MODEL_LIMITS[measure];
    if (measures[measure] > limit) {
      throw new ModelLimitError(`The file makes ${measures[measure]} ${words}, more than ${limit}`, {
        kind: 'too-large',
      });
    }
  }
}

export function gltfMeasures(gltf: Gltf): GltfMeasures {
  const meshes = (gltf.meshes ?? []).map(meshMeasures); // once for each mesh, however many nodes draw it
  const drawnMeshes = new Set<GltfMesh>();
  let [drawnPrimitives, morphInfluences, jointCopies] = [0, 0, 0];
  for (const { mesh, skin, weights = [] } of gltf.nodes ?? []) {
    if (mesh === undefined) continue;
    drawnMeshes.add(existing(gltf.meshes, mesh, 'Mesh'));
    const drawn = meshes[mesh]!;
    drawnPrimitives += drawn.primitives;
    morphInfluences += drawn.targets + drawn.morphing * Math.max(drawn.weights, weights.length);
    if (skin !== undefined) jointCopies += drawn.primitives * (existing(gltf.skins, skin, 'Skin').joints ?? []).length;
  }
  return {
    depth: largest(nodeDepths(gltfNodeOrder(gltf).parents), 0),
    drawnPrimitives,
    morphInfluences,
    morphTextureBytes: sum(gltf.meshes, ({ primitives }) => sum(primitives, (each) => morphTextureBytes(gltf, each))),
    flatNormalBytes: flatNormalBytes(gltf, drawnMeshes),
    jointCopies,
    clipCopyBytes: clipCopyBytes(gltf),
  };
}

function meshMeasures({ primitives = [], weights = [] }: GltfMesh) {
  return {
    primitives: primitives.length,
    targets: sum(primitives, ({ targets = [] }) => targets.length),
    morphing: primitives.filter(({ targets = [] }) => targets.length > 0).length,
    weights: weights.length,
  };
}

/** For each node how many stand above it, itself counted. */
function nodeDepths(parents: readonly number[]): number[] {
  const depths: number[] = parents.map(() => 0);
  for (const start of parents.keys()) {
    const above: number[] = [];
    let node = start;
    while (node !== -1 && depths[node] === 0) {
      above.push(node);
      node = parents[node]!;
    }
    let depth = depths[node] ?? 0;
    for (const each of above.toReversed()) depths[each] = ++depth;
  }
  return depths;
}

/** Morph targets are drawn from a texture, with a pixel of 16 bytes for each thing they move at each vertex. */
function morphTextureBytes(gltf: Gltf, primitive: GltfPrimitive): number {
  const { targets = [], attributes = {} } = primitive;
  if (targets.length === 0) return 0;
  const channels = ['POSITION', 'NORMAL', 'COLOR_0'].findLastIndex((name) => movedBySome(targets, name)) + 1;
  const flat = flatNormalCost(gltf, primitive);
  const vertices = flat?.copied ? flat.corners : vertexCount(gltf, attributes);
  return vertices * channels * targets.length * 16;
}

/** Primitives that share all their data are drawn from one copy. */
function flatNormalBytes(gltf: Gltf, drawnMeshes: Iterable<GltfMesh>): number {
  const costs = new Map<string, number>();
  for (const { primitives = [] } of drawnMeshes) {
    for (const primitive of primitives) {
      const { indices, attributes, mode, targets } = primitive;
      const cost = flatNormalCost(gltf, primitive);
      if (cost) costs.set(dataKey([indices, attributes, mode, targets]), cost.bytes);
    }
  }
  return sum([...costs.values()], (bytes) => bytes);
}

const TRIANGLES = 4;
const TRIANGLE_STRIP = 5;
const TRIANGLE_FAN = 6;

/**
 * What it takes to give the triangles normals of their own; nothing when the file has normals or there are no
 * triangles. Triangles that share vertices need a copy of each for every corner.
 */
function flatNormalCost(
  gltf: Gltf,
  { attributes = {}, indices, mode = TRIANGLES, targets = [] }: GltfPrimitive,
): { readonly corners: number; readonly copied: boolean; readonly bytes: number } | undefined {
  if (attributes.NORMAL !== undefined || ![TRIANGLES, TRIANGLE_STRIP, TRIANGLE_FAN].includes(mode)) return undefined;
  const count = indices === undefined ? vertexCount(gltf, attributes) : accessorAt(gltf, indices).count;
  const corners = mode === TRIANGLES ? count : 3 * Math.max(0, count - 2);
  const copied = indices !== undefined || mode !== TRIANGLES;
  return { corners, copied, bytes: corners * (12 + (copied ? vertexBytes(gltf, attributes, targets) : 0)) };
}

/** The bytes of a vertex: all that the file says of it, and what its morph targets move. */
function vertexBytes(gltf: Gltf, attributes: GltfAttributes, targets: readonly GltfAttributes[]): number {
  const moved = { POSITION: 12, NORMAL: 12, COLOR_0: 16 };
  const movedBytes = sum(Object.entries(moved), ([name, bytes]) => (movedBySome(targets, name) ? bytes : 0));
  const ownBytes = sum(Object.values(attributes), (accessor) => elementSize(accessorAt(gltf, accessor)));
  return ownBytes + targets.length * movedBytes;
}

function movedBySome(targets: readonly GltfAttributes[], name: string): boolean {
  return targets.some((target) => target[name] !== undefined);
}

/** Keys that the file keeps as small integers are copied as floats, anew for each channel that reads them. */
function clipCopyBytes(gltf: Gltf): number {
  return sum(gltf.animations, ({ channels, samplers }) =>
    sum(channels, ({ sampler, target }) => {
      const output = entryAt(gltf.accessors, entryAt(samplers, sampler)?.output);
      if (target?.node === undefined || output?.normalized !== true) return 0;
      return 4 * output.count * ELEMENT_WIDTHS.get(output.type)!;
    }),
  );
}

function vertexCount(gltf: Gltf, { POSITION }: GltfAttributes): number {
  return POSITION === undefined ? 0 : accessorAt(gltf, POSITION).count;
}

function accessorAt(gltf: Gltf, index: number): GltfAccessor {
  return existing(gltf.accessors, index, 'Accessor');
}

function sum<Item>(items: readonly Item[] | undefined, amount: (item: Item) => number): number {
  return (items ?? []).reduce((total, item) => total + amount(item), 0);
}

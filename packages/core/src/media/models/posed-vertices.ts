/**
 * The vertices of a model in any pose of its nodes, without a 3D engine: to measure how high a model stands, and what
 * room an Action takes.
 */
import { IDENTITY_MATRIX4, multiplyMatrix4, type Matrix4 } from '../../base/numbers/matrices.ts';
import { smallest } from '../../base/numbers/rounding.ts';
import type { SpacePoint } from '../../objects/records/property-values.ts';
import type { Glb } from './glb.ts';
import { fractionBase, glbAccessorReader, type AccessorReader } from './gltf-accessors.ts';
import type { Gltf, GltfAccessor, GltfNode, GltfPrimitive } from './gltf.ts';
import { existing } from './gltf.ts';
import { restWeights } from './model-rig.ts';
import { ModelLimitError } from './model-refusal.ts';
import { glbWorldMatrices, type NodePoses } from './node-matrices.ts';
import { gltfNodeOrder } from './node-tree.ts';

export interface VertexPoser {
  /** Three numbers for each vertex, in the space of the model. Without a pose, the model at rest. */
  (pose?: NodePoses): Float64Array;
  readonly parts: readonly DrawnPart[];
  /** The height of the lowest vertex, `Infinity` without any. Quicker than all places: an Action has thousands of poses. */
  lowest(pose?: NodePoses): number;
}

/** A primitive that a node draws. */
export interface DrawnPart {
  readonly node: number;
  readonly primitive: GltfPrimitive;
  /** Its vertices among all, the end excluded. */
  readonly start: number;
  readonly end: number;
  /** It has a skin or morph targets. */
  readonly deforms: boolean;
}

interface PartShape extends DrawnPart {
  readonly positions: Float64Array;
  /** For each morph target how far it moves each vertex; nothing for one that moves none. */
  readonly morphs?: readonly (Float64Array | undefined)[] | undefined;
  readonly weights: readonly number[];
  readonly skin?: PartSkin | undefined;
}

/** Each vertex follows up to four joints. */
interface PartSkin {
  readonly joints: readonly number[];
  readonly inverseBinds?: Float64Array | undefined;
  readonly slots: Float64Array;
  readonly weights: Float64Array;
}

const SLOTS = 4;

/** Many nodes can draw one mesh. That costs a file nothing, but each has its own vertices here. */
const MOST_VERTICES = 2 ** 24;

/** The model must have passed the checks: they bound what its vertices take. */
export function glbVertexPoser(glb: Glb, reader: AccessorReader = glbAccessorReader(glb)): VertexPoser {
  const { json } = glb;
  const shapes: PartShape[] = [];
  let end = 0;
  for (const node of gltfNodeOrder(json).order) {
    for (const shape of nodeShapes(json, node, reader, end)) {
      shapes.push(shape);
      end = shape.end;
    }
  }
  const poser = (pose?: NodePoses): Float64Array => {
    const worlds = glbWorldMatrices(json, pose);
    const vertices = new Float64Array(3 * end);
    for (const shape of shapes) {
      const weights = pose?.get(shape.node)?.weights;
      const morphed = morphedPositions(shape, (target) => weights?.[target] ?? shape.weights[target]!);
      const into = vertices.subarray(3 * shape.start, 3 * shape.end);
      if (shape.skin) placeSkinned(morphed, shape.skin, worlds, into);
      else placeAll(morphed, worlds.get(shape.node)!, into);
    }
    return vertices;
  };
  const lowest = (pose?: NodePoses): number => {
    const worlds = glbWorldMatrices(json, pose);
    return smallest(
      shapes.map((shape) => {
        const weights = pose?.get(shape.node)?.weights;
        const morphed = morphedPositions(shape, (target) => weights?.[target] ?? shape.weights[target]!);
        if (shape.skin) return lowestSkinned(morphed, shape.skin, worlds);
        return lowestPlaced(morphed, worlds.get(shape.node)!);
      }),
    );
  };
  return Object.assign(poser, { parts: shapes, lowest });
}

function nodeShapes(gltf: Gltf, index: number, reader: AccessorReader, before: number): PartShape[] {
  const node = gltf.nodes![index]!;
  if (node.extensions?.EXT_mesh_gpu_instancing) {
    throw new Error(`Node ${index} draws its mesh as instances, which import refuses`);
  }
  if (node.mesh === undefined) return [];
  let start = before;
  return (existing(gltf.meshes, node.mesh, 'Mesh').primitives ?? []).flatMap((primitive): PartShape[] => {
    if (primitive.extensions?.KHR_draco_mesh_compression) throw new Error(`Mesh ${node.mesh} is Draco-compressed`);
    const { attributes = {}, targets = [] } = primitive;
    if (attributes.POSITION === undefined) return [];
    const source: Source = { gltf, reader, name: `Mesh ${node.mesh}` };
    const positions = valuesOf(source, attributes.POSITION, 'VEC3');
    const count = positions.length / 3;
    if (start + count > MOST_VERTICES) {
      const message = `The file draws more than ${MOST_VERTICES} vertices`;
      throw new ModelLimitError(message, { kind: 'too-large' });
    }
    const morphs = targets.some(({ POSITION }) => POSITION !== undefined)
      ? targets.map(({ POSITION: moved }) => (moved === undefined ? undefined : valuesOf(source, moved, 'VEC3', count)))
      : undefined;
    const skin = skinOf(source, node, primitive, count);
    const shape = {
      node: index,
      primitive,
      start,
      end: start + count,
      deforms: morphs !== undefined || skin !== undefined,
      positions,
      morphs,
      weights: restWeights(gltf, node, targets.length),
      skin,
    };
    start = shape.end;
    return [shape];
  });
}

function skinOf(
  source: Source,
  { skin }: GltfNode,
  { attributes = {} }: GltfPrimitive,
  count: number,
): PartSkin | undefined {
  const { JOINTS_0: slotsAt, WEIGHTS_0: weightsAt } = attributes;
  if (skin === undefined || slotsAt === undefined || weightsAt === undefined) return undefined;
  const { gltf, reader, name } = source;
  const { joints = [], inverseBindMatrices: binds } = existing(gltf.skins, skin, 'Skin');
  valuesOf(source, slotsAt, 'VEC4', count);
  const slots = reader.readStored(slotsAt);
  if (slots.some((slot) => !(slot < joints.length))) throw new Error(`${name} follows a joint that skin ${skin} lacks`);
  return {
    joints,
    inverseBinds: binds === undefined ? undefined : valuesOf(source, binds, 'MAT4', joints.length),
    slots,
    weights: skinWeights(valuesOf(source, weightsAt, 'VEC4', count), gltf.accessors![weightsAt]!),
  };
}

/** Weights in small integers are fractions, whether or not the file says so. */
function skinWeights(weights: Float64Array, { normalized, componentType }: GltfAccessor): Float64Array {
  const one = normalized === true ? undefined : fractionBase(componentType);
  return one === undefined ? weights : weights.map((weight) => weight / one);
}

interface Source {
  readonly gltf: Gltf;
  readonly reader: AccessorReader;
  /** What the values are for, in refusals. */
  readonly name: string;
}

/** The values of an accessor that must have that type and at least so many elements. */
function valuesOf({ gltf, reader, name }: Source, accessor: number, type: string, count = 0): Float64Array {
  const { type: found, count: length } = existing(gltf.accessors, accessor, 'Accessor');
  if (found !== type || length < count) throw new Error(`${name}: accessor ${accessor} is not ${count} of ${type}`);
  return reader.read(accessor);
}

// Posing

function morphedPositions({ positions, morphs }: PartShape, weightOf: (target: number) => number): Float64Array {
  if (!morphs) return positions;
  const moved = positions.slice();
  for (const [target, offsets] of morphs.entries()) {
    const weight = weightOf(target);
    if (!offsets || weight === 0) continue;
    for (let at = 0; at < moved.length; at++) moved[at]! += weight * offsets[at]!;
  }
  return moved;
}

function placeAll(positions: Float64Array, matrix: Matrix4, into: Float64Array): void {
  for (let at = 0; at < positions.length; at += 3) addPlaced(positions, at, matrix, 1, into);
}

/** What the joints do takes the place of what the node does that draws the skin. */
function placeSkinned(
  positions: Float64Array,
  { joints, inverseBinds, slots, weights }: PartSkin,
  worlds: ReadonlyMap<number, Matrix4>,
  into: Float64Array,
): void {
  const matrices = jointMatrices(joints, inverseBinds, worlds);
  for (let at = 0, slot = 0; at < positions.length; at += 3) {
    for (const end = slot + SLOTS; slot < end; slot++) {
      const weight = weights[slot]!;
      if (weight !== 0) addPlaced(positions, at, matrices[slots[slot]!]!, weight, into);
    }
  }
}

function jointMatrices(
  joints: readonly number[],
  inverseBinds: Float64Array | undefined,
  worlds: ReadonlyMap<number, Matrix4>,
): Matrix4[] {
  return joints.map((joint, index) => {
    const world = worlds.get(joint) ?? IDENTITY_MATRIX4;
    if (!inverseBinds) return world;
    return multiplyMatrix4(world, Array.from(inverseBinds.subarray(16 * index, 16 * index + 16)) as unknown as Matrix4);
  });
}

function lowestPlaced(positions: Float64Array, matrix: Matrix4): number {
  const [x, y, z, up] = [matrix[1], matrix[5], matrix[9], matrix[13]];
  let lowest = Infinity;
  for (let at = 0; at < positions.length; at += 3) {
    const height = x * positions[at]! + y * positions[at + 1]! + z * positions[at + 2]! + up;
    if (height < lowest) lowest = height;
  }
  return lowest;
}

function lowestSkinned(
  positions: Float64Array,
  { joints, inverseBinds, slots, weights }: PartSkin,
  worlds: ReadonlyMap<number, Matrix4>,
): number {
  const rows = new Float64Array(4 * joints.length); // of each matrix what gives heights
  for (const [index, matrix] of jointMatrices(joints, inverseBinds, worlds).entries()) {
    rows.set([matrix[1], matrix[5], matrix[9], matrix[13]], 4 * index);
  }
  let lowest = Infinity;
  for (let at = 0, slot = 0; at < positions.length; at += 3) {
    const [x, y, z] = [positions[at]!, positions[at + 1]!, positions[at + 2]!];
    let height = 0;
    for (const end = slot + SLOTS; slot < end; slot++) {
      const weight = weights[slot]!;
      if (weight === 0) continue;
      const row = 4 * slots[slot]!;
      height += weight * (rows[row]! * x + rows[row + 1]! * y + rows[row + 2]! * z + rows[row + 3]!);
    }
    if (height < lowest) lowest = height;
  }
  return lowest;
}

function addPlaced(positions: Float64Array, at: number, matrix: Matrix4, weight: number, into: Float64Array): void {
  const [x, y, z] = [positions[at]!, positions[at + 1]!, positions[at + 2]!];
  into[at]! += weight * (matrix[0] * x + matrix[4] * y + matrix[8] * z + matrix[12]);
  into[at + 1]! += weight * (matrix[1] * x + matrix[5] * y + matrix[9] * z + matrix[13]);
  into[at + 2]! += weight * (matrix[2] * x + matrix[6] * y + matrix[10] * z + matrix[14]);
}

export interface VertexBox {
  readonly min: SpacePoint;
  readonly max: SpacePoint;
}

/** The box around the vertices; nothing when there are none. */
export function glbBounds(vertices: Float64Array): VertexBox | undefined {
  if (vertices.length === 0) return undefined;
  const [min, max] = [
    [Infinity, Infinity, Infinity],
    [-Infinity, -Infinity, -Infinity],
  ];
  for (let at = 0; at < vertices.length; at += 3) {
    for (let axis = 0; axis < 3; axis++) {
      const value = vertices[at + axis]!;
      if (value < min[axis]!) min[axis] = value;
      if (value > max[axis]!) max[axis] = value;
    }
  }
  return { min: pointOf(min), max: pointOf(max) };
}

function pointOf([x, y, z]: readonly number[]): SpacePoint {
  return { x: x!, y: y!, z: z! };
}

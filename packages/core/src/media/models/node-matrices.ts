/** Where the nodes of a model stand, and how large its meshes are, told from the JSON alone. */
import { Memo } from '../../base/caches/carried.ts';
import { composeMatrix4, decomposeMatrix4, multiplyMatrix4, type Matrix4 } from '../../base/numbers/matrices.ts';
import type { Transform } from '../../base/numbers/matrices.ts';
import type { Turn, Vector3 } from '../../base/numbers/quaternions.ts';
import { finiteNumber } from '../../base/numbers/rounding.ts';
import { fractionBase } from './gltf-accessors.ts';
import type { Gltf, GltfNode } from './gltf.ts';
import { entryAt, existing } from './gltf.ts';
import { gltfNodeOrder, type NodeTree } from './node-tree.ts';

/** What a pose gives a node in place of its own. */
export interface NodePose {
  readonly translation?: readonly number[];
  readonly rotation?: readonly number[];
  readonly scale?: readonly number[];
  readonly weights?: readonly number[];
}

/** By the index of the node. */
export type NodePoses = ReadonlyMap<number, NodePose>;

/** The box around a mesh, from its least corner to its greatest. */
export type MeshBox = readonly [min: Vector3, max: Vector3];

/** Shared by all nodes that stand still: a file may have a million of them. */
const AT_REST: Transform = { translation: [0, 0, 0], rotation: [0, 0, 0, 1], scale: [1, 1, 1] };

/** Where the node stands in the one above it. */
export function nodeTransform(node: GltfNode, index: number): Transform {
  const { matrix, translation, rotation, scale } = node;
  if (matrix) return decomposeMatrix4(numbersOf<Matrix4>(matrix, 16, index, 'matrix'));
  if (!translation && !rotation && !scale) return AT_REST;
  return {
    translation: translation ? numbersOf<Vector3>(translation, 3, index, 'translation') : AT_REST.translation,
    rotation: rotation ? numbersOf<Turn>(rotation, 4, index, 'rotation') : AT_REST.rotation,
    scale: scale ? numbersOf<Vector3>(scale, 3, index, 'scale') : AT_REST.scale,
  };
}

function numbersOf<Numbers>(value: unknown, count: number, node: number, name: string): Numbers {
  if (Array.isArray(value) && value.length === count && value.every(finiteNumber)) return value as Numbers;
  throw new Error(`Node ${node}'s ${name} is not ${count} numbers`);
}

interface NodesAtRest extends NodeTree {
  /** By node, each in the one above it. */
  readonly matrices: readonly Matrix4[];
}

const nodesAtRest = new Memo<Gltf, NodesAtRest>();

function restOf(gltf: Gltf): NodesAtRest {
  const matrices = (gltf.nodes ?? []).map((node, index) => {
    if (node.matrix) return numbersOf<Matrix4>(node.matrix, 16, index, 'matrix');
    return matrixOf(nodeTransform(node, index));
  });
  return { ...gltfNodeOrder(gltf), matrices };
}

export function matrixOf({ translation, rotation, scale }: Transform): Matrix4 {
  return composeMatrix4(translation, rotation, scale);
}

/** The nodes of the file's scene in the space of the model. A pose takes the place of what the file says. */
export function glbWorldMatrices(gltf: Gltf, pose?: NodePoses): Map<number, Matrix4> {
  const { parents, order, matrices } = nodesAtRest.get(gltf, restOf);
  const worlds = new Map<number, Matrix4>();
  for (const node of order) {
    const posed = pose?.get(node);
    const isMoved = posed && (posed.translation || posed.rotation || posed.scale);
    const own = isMoved
      ? matrixOf(posedNodeTransform(nodeTransform(gltf.nodes![node]!, node), posed))
      : matrices[node]!;
    const above = worlds.get(parents[node]!);
    worlds.set(node, above ? multiplyMatrix4(above, own) : own);
  }
  return worlds;
}

/** The place of a node with what a pose changes of it. */
export function posedNodeTransform(rest: Transform, { translation, rotation, scale }: NodePose): Transform {
  return {
    translation: (translation as Vector3 | undefined) ?? rest.translation,
    rotation: (rotation as Turn | undefined) ?? rest.rotation,
    scale: (scale as Vector3 | undefined) ?? rest.scale,
  };
}

/** As the file declares it; null for a mesh that says nothing. */
export function glbMeshBox(gltf: Gltf, mesh: number | undefined): MeshBox | null {
  const bounds = (entryAt(gltf.meshes, mesh)?.primitives ?? []).flatMap(({ attributes }): MeshBox[] => {
    if (attributes?.POSITION === undefined) return [];
    const { min, max, normalized, componentType } = existing(gltf.accessors, attributes.POSITION, 'Accessor');
    if (!isPoint(min) || !isPoint(max)) return [];
    const one = (normalized === true && fractionBase(componentType)) || 1;
    return [[pointOf((axis) => min[axis] / one), pointOf((axis) => max[axis] / one)]];
  });
  if (bounds.length === 0) return null;
  return bounds.reduce(([min, max], [otherMin, otherMax]) => [
    pointOf((axis) => Math.min(min[axis], otherMin[axis])),
    pointOf((axis) => Math.max(max[axis], otherMax[axis])),
  ]);
}

function isPoint(value: readonly number[] | undefined): value is Vector3 {
  return Array.isArray(value) && value.length === 3 && value.every(finiteNumber);
}

function pointOf(at: (axis: 0 | 1 | 2) => number): Vector3 {
  return [at(0), at(1), at(2)];
}

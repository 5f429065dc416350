/** Nodes that are scaled away while no Action plays: a prop that only some Action brings in. */
import { axesOf } from '../../base/numbers/matrices.ts';
import { symmetricEigen3 } from '../../base/numbers/principal-axes.ts';
import { dot, type Vector3 } from '../../base/numbers/quaternions.ts';
import { smallest } from '../../base/numbers/rounding.ts';
import type { SpacePoint } from '../../objects/records/property-values.ts';
import type { Glb } from './glb.ts';
import { glbWorldMatrices } from './node-matrices.ts';
import { gltfNodeOrder } from './node-tree.ts';
import { glbBounds, type VertexPoser } from './posed-vertices.ts';

export interface HiddenNode {
  readonly nodeIndex: number;
  readonly name: string;
  readonly globalScale: SpacePoint;
}

/** Of a model and of its nodes, this is too little to be seen. */
const UNSEEN = 0.01;

/** Nodes inside each other hold the same vertices. Where a file has ever so many of both, the last are not looked at. */
const MOST_VISITS = 2 ** 28;

/** The topmost nodes of which nothing but a line or a point is left. What is flat is seen from its face. */
export function hiddenNodesAtRest(
  { json }: Pick<Glb, 'json'>,
  { parts }: Pick<VertexPoser, 'parts'>,
  rest: Float64Array,
  names: readonly string[],
): HiddenNode[] {
  const box = glbBounds(rest);
  if (!box) return [];
  const size = Math.hypot(box.max.x - box.min.x, box.max.y - box.min.y, box.max.z - box.min.z);
  const { order, parents } = gltfNodeOrder(json);
  const worlds = glbWorldMatrices(json);
  const vertexRange = subtreeVertices(order, parents, parts);
  const hidden = new Map<number, HiddenNode>();
  const below = new Set<number>();
  let visits = 0;
  for (const node of order) {
    const parent = parents[node]!;
    if (hidden.has(parent) || below.has(parent)) {
      below.add(node);
      continue;
    }
    const [x, y, z] = axesOf(worlds.get(node)!).map((axis) => Math.hypot(...axis)) as [number, number, number];
    const [start, end] = vertexRange(node);
    if (smallest([x, y, z]) >= UNSEEN || start === end) continue;
    visits += end - start;
    if (visits > MOST_VISITS) break;
    const thin = principalExtents(rest.subarray(3 * start, 3 * end)).filter((extent) => extent < UNSEEN * size);
    if (thin.length >= 2) hidden.set(node, { nodeIndex: node, name: names[node]!, globalScale: { x, y, z } });
  }
  return [...hidden.values()];
}

/** What a node and all nodes below it draw stands together, since parts follow the order of the tree. */
function subtreeVertices(order: readonly number[], parents: readonly number[], parts: VertexPoser['parts']) {
  const ranges = new Map<number, [start: number, end: number]>();
  const widen = (node: number, start: number, end: number) => {
    const range = ranges.get(node);
    ranges.set(node, range ? [Math.min(range[0], start), Math.max(range[1], end)] : [start, end]);
  };
  for (const { node, start, end } of parts) widen(node, start, end);
  for (const node of order.toReversed()) {
    const range = ranges.get(node);
    if (range && parents[node] !== -1) widen(parents[node]!, ...range);
  }
  return (node: number) => ranges.get(node) ?? [0, 0];
}

/** How far the vertices reach along the directions in which they lie. */
function principalExtents(vertices: Float64Array): number[] {
  const count = vertices.length / 3;
  const mean = [0, 0, 0];
  for (let at = 0; at < vertices.length; at++) mean[at % 3]! += vertices[at]! / count;
  let [xx, yy, zz, xy, xz, yz] = [0, 0, 0, 0, 0, 0];
  for (let at = 0; at < vertices.length; at += 3) {
    const [x, y, z] = [vertices[at]! - mean[0]!, vertices[at + 1]! - mean[1]!, vertices[at + 2]! - mean[2]!];
    xx += x * x;
    yy += y * y;
    zz += z * z;
    xy += x * y;
    xz += x * z;
    yz += y * z;
  }
  const directions = symmetricEigen3([
    [xx, xy, xz],
    [xy, yy, yz],
    [xz, yz, zz],
  ]);
  return directions.map(({ axis }) => extentAlong(vertices, axis));
}

function extentAlong(vertices: Float64Array, axis: Vector3): number {
  let [least, most] = [Infinity, -Infinity];
  for (let at = 0; at < vertices.length; at += 3) {
    const place = dot([vertices[at]!, vertices[at + 1]!, vertices[at + 2]!], axis);
    if (place < least) least = place;
    if (place > most) most = place;
  }
  return most - least;
}

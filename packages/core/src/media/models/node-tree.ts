/** The nodes of a model as a tree. Files list children only, and nothing keeps them from leading in a circle. */
import type { Gltf } from './gltf.ts';

export interface NodeTree {
  /** For each node its parent, or −1 for a root. */
  readonly parents: readonly number[];
  /** The nodes of the file's scene: each before its children, and these in the order of their list. */
  readonly order: readonly number[];
}

export function gltfNodeOrder(gltf: Gltf): NodeTree {
  const parents = nodeParents(gltf);
  refuseCycles(parents);
  for (const { nodes = [] } of gltf.scenes ?? []) {
    const roots = new Set<number>();
    for (const root of nodes) {
      refuseMissing(parents, root);
      if (parents[root] !== -1 || roots.has(root)) throw new Error(`Node ${root} is not a root of the scene`);
      roots.add(root);
    }
  }
  return { parents, order: depthFirst(gltf) };
}

function nodeParents({ nodes = [] }: Gltf): number[] {
  const parents = nodes.map(() => -1);
  for (const [index, { children = [] }] of nodes.entries()) {
    for (const child of children) {
      refuseMissing(parents, child);
      if (parents[child] !== -1) throw new Error(`Node ${child} has more than one parent`);
      parents[child] = index;
    }
  }
  return parents;
}

function refuseMissing(nodes: readonly unknown[], node: number): void {
  if (!Number.isInteger(node) || nodes[node] === undefined) throw new Error(`Node ${node} does not exist`);
}

/** Walks up from each node, as far as no earlier walk came: so every node is met once. */
function refuseCycles(parents: readonly number[]): void {
  const metFrom = parents.map(() => -1);
  for (const start of parents.keys()) {
    let node = start;
    while (node !== -1 && metFrom[node] === -1) {
      metFrom[node] = start;
      node = parents[node]!;
    }
    if (metFrom[node] === start) throw new Error(`Node ${node} is its own ancestor`);
  }
}

function depthFirst({ scene = 0, scenes = [], nodes = [] }: Gltf): number[] {
  const order: number[] = [];
  const waiting = (scenes[scene]?.nodes ?? []).toReversed();
  for (let node = waiting.pop(); node !== undefined; node = waiting.pop()) {
    order.push(node);
    for (const child of (nodes[node]!.children ?? []).toReversed()) waiting.push(child);
  }
  return order;
}

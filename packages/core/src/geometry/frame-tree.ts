/**
 * Boxes that are asked often which of them another box meets. The tree is packed once, from slices of the boxes in both
 * directions, and never changes; a question then looks only where boxes are near.
 */
import { GEOMETRY_EPSILON } from '../base/numbers/rounding.ts';

interface Frame {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

interface Edges {
  readonly left: number;
  readonly top: number;
  readonly right: number;
  readonly bottom: number;
}

type TreeNode<Item> = Leaf<Item> | Branch<Item>;
interface Leaf<Item> extends Edges {
  readonly item: Item;
  /**
   * Declared here so that a look at `children` tells a leaf from a branch, whatever the item is,
   * even undefined.
   */
  readonly children?: undefined;
}
interface Branch<Item> extends Edges {
  readonly children: readonly TreeNode<Item>[];
}

const CAPACITY = 8;

export class FrameTree<Item> {
  readonly #root: TreeNode<Item> | undefined;

  constructor(entries: Iterable<readonly [item: Item, frame: Frame]>) {
    let level: TreeNode<Item>[] = Array.from(entries, ([item, frame]) => ({ item, ...edgesOf(frame, 0) }));
    // Each round leaves an eighth of the nodes, rounded up: 700 boxes become 88, 11, 2 and then 1.
    // No boxes skip the loop and leave no root.
    while (level.length > 1) level = packed(level);
    this.#root = level[0];
  }

  /** In no order. Boxes that only touch meet, too. */
  meeting(frame: Frame): Item[] {
    // The small growth lets edges touch that rounding has drawn slightly apart.
    const asked = edgesOf(frame, GEOMETRY_EPSILON);
    const found: Item[] = [];
    const ahead = this.#root ? [this.#root] : [];
    for (let node = ahead.pop(); node; node = ahead.pop()) {
      // A branch encloses its children, so a miss here rules out all that lies below it.
      if (!meet(node, asked)) continue;
      if (node.children) for (const child of node.children) ahead.push(child);
      else found.push(node.item);
    }
    return found;
  }
}

function packed<Item>(level: readonly TreeNode<Item>[]): TreeNode<Item>[] {
  // A multiple of the capacity, so only the last slice can leave a node partly filled. For 700
  // boxes: 88 nodes, whose square root of 9.4 rounds up to 10, give slices of 80.
  const slice = Math.ceil(Math.sqrt(Math.ceil(level.length / CAPACITY))) * CAPACITY;
  // The sum of opposite edges is twice the centre, which sorts alike.
  const across = level.toSorted((a, b) => a.left + a.right - (b.left + b.right));
  return chunks(across, slice).flatMap((part) => {
    const down = part.toSorted((a, b) => a.top + a.bottom - (b.top + b.bottom));
    return chunks(down, CAPACITY).map((children) => ({ children, ...edgesAround(children) }));
  });
}

function chunks<Item>(items: readonly Item[], size: number): Item[][] {
  return Array.from({ length: Math.ceil(items.length / size) }, (_, at) => items.slice(at * size, (at + 1) * size));
}

function edgesOf({ x, y, width, height }: Frame, grown: number): Edges {
  return { left: x - grown, top: y - grown, right: x + width + grown, bottom: y + height + grown };
}

/**
 * Needs at least one box, since the minimum of none is Infinity; `packed` passes 1 to 8.
 */
function edgesAround(boxes: readonly Edges[]): Edges {
  return {
    left: Math.min(...boxes.map(({ left }) => left)),
    top: Math.min(...boxes.map(({ top }) => top)),
    right: Math.max(...boxes.map(({ right }) => right)),
    bottom: Math.max(...boxes.map(({ bottom }) => bottom)),
  };
}

function meet(a: Edges, b: Edges): boolean {
  return a.right >= b.left && a.left <= b.right && a.bottom >= b.top && a.top <= b.bottom;
}

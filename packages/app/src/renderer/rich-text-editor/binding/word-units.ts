/**
 * The two ways to count in the same words. A shared text counts units: a letter, an embed, or the line feed with which a
 * block begins. The editor counts the openings and ends of its nodes, too.
 */
import type { Node } from '@tiptap/pm/model';
import { partitionPoint } from '@velmora/core/base/data/lists';

const counted = new WeakMap<Node, number>();

/** How many units the node takes in a shared text. */
export function unitsIn(node: Node): number {
  if (node.isTextblock) return 1 + node.content.size;
  if (node.isLeaf) return node.type.name === 'opaque' ? 2 : node.nodeSize;
  const known = counted.get(node);
  if (known !== undefined) return known;
  let units = 0;
  node.forEach((child) => void (units += unitsIn(child)));
  counted.set(node, units);
  return units;
}

interface BlockPlace {
  readonly block: Node;
  /** The unit with which the block begins. */
  readonly unit: number;
  /** The place before it in the editor. */
  readonly at: number;
}

export interface UnitRange {
  readonly start: number;
  readonly end: number;
}

/** Leads from units to places and back. Reading the blocks once is quicker than going through them for each unit. */
export class WordUnits {
  readonly #blocks: BlockPlace[] = [];
  readonly #size: number;
  readonly length: number;

  constructor(document: Node) {
    this.#size = document.content.size;
    let unit = 0;
    const walk = (node: Node, start: number) => {
      node.forEach((block, offset) => {
        const at = start + offset;
        if (block.isTextblock || block.isLeaf) {
          this.#blocks.push({ block, unit, at });
          unit += unitsIn(block);
        } else walk(block, at + 1);
      });
    };
    walk(document, 0);
    this.length = unit;
  }

  /** Where the unit stands in the editor; behind the last one, the end. */
  placeOf(unit: number): UnitRange {
    if (unit >= this.length) return { start: this.#size, end: this.#size };
    const index = partitionPoint(0, this.#blocks.length, (each) => this.#blocks[each]!.unit <= unit) - 1;
    const { block, unit: first, at } = this.#blocks[index]!;
    const start = block.isLeaf ? at : at + unit - first;
    return { start, end: start + 1 };
  }

  /** How many units stand before the place. */
  unitAt(place: number): number {
    const index = partitionPoint(0, this.#blocks.length, (each) => this.#blocks[each]!.at < place) - 1;
    const found = this.#blocks[index];
    if (!found) return 0;
    return found.unit + Math.min(unitsIn(found.block), found.block.isLeaf ? Infinity : place - found.at);
  }

  /** The units that begin blocks, in a stretch of them. */
  openersIn({ start, end }: UnitRange): number[] {
    const first = partitionPoint(0, this.#blocks.length, (each) => this.#blocks[each]!.unit < start);
    const openers: number[] = [];
    for (let index = first; index < this.#blocks.length && this.#blocks[index]!.unit < end; index++) {
      openers.push(this.#blocks[index]!.unit);
    }
    return openers;
  }
}

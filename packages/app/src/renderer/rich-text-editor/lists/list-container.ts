/**
 * The blocks of a document, or of a quote, with their places in lists. A list command works on a copy of those places
 * and writes back what changed: blocks are never moved, so everybody's carets and ids stay where they are.
 */
import type { Node } from '@tiptap/pm/model';
import type { Selection, Transaction } from '@tiptap/pm/state';
import type { ListKind } from '@velmora/core/words/markdown/block-separators';
import {
  type EditorNode,
  listAttributes,
  type ListPosition,
  listPositions,
} from '@velmora/core/words/rich-text/editor-lists';

/** Where a block stands in lists; nothing outside of them. */
export interface ListPlace {
  readonly kind: ListKind;
  readonly depth: number;
  /** False for a block that goes on with the item above it. */
  readonly item: boolean;
  /** The first number of a list that doesn't go on with the one before. */
  readonly start?: number | undefined;
}

export type ListPlaces = readonly (ListPlace | undefined)[];

export interface ListContainer {
  readonly blocks: readonly { readonly node: Node; readonly at: number }[];
  readonly positions: readonly (ListPosition | undefined)[];
  /** How many quotes and lists are around all of it. */
  readonly nesting: number;
}

export function listContainer(node: Node, start: number, nesting = 0): ListContainer {
  const blocks: { node: Node; at: number }[] = [];
  node.forEach((block, offset) => void blocks.push({ node: block, at: start + offset }));
  return { blocks, positions: listPositions(blocks.map((block) => listAttributes(asRecord(block.node)))), nesting };
}

/** The record's functions read nothing but the attributes. */
export function asRecord({ type, attrs }: Node): EditorNode {
  return { type: type.name, attrs };
}

export function placesOf({ blocks, positions }: ListContainer): ListPlaces {
  return positions.map((position, index) => {
    if (!position) return undefined;
    const { kind, depth, item } = position;
    return { kind, depth, item, start: listAttributes(asRecord(blocks[index]!.node))?.listStart };
  });
}

export function positionsOf(places: ListPlaces): (ListPosition | undefined)[] {
  return listPositions(
    places.map(
      (place) =>
        place && {
          list: place.kind,
          listLevel: place.depth,
          listItem: place.item,
          ...(place.start !== undefined && { listStart: place.start }),
        },
    ),
  );
}

/** Writes the places that are others now. Blocks stay where they are, so their places in the document hold. */
export function writePlaces(transaction: Transaction, { blocks }: ListContainer, places: ListPlaces): void {
  const positions = positionsOf(places);
  for (const [index, { node, at }] of blocks.entries()) {
    const [place, position] = [places[index], positions[index]];
    const next = {
      list: position?.kind ?? null,
      listLevel: position?.depth || null,
      listItem: position?.item === false ? false : null,
      listStart: place?.start ?? null,
    };
    for (const [name, value] of Object.entries(next)) {
      if (name in node.attrs && node.attrs[name] !== value) transaction.setNodeAttribute(at, name, value);
    }
  }
}

// What is selected

/** An item with all that is in it, or a block outside of lists. */
export interface ListUnit {
  readonly first: number;
  readonly end: number;
}

export interface SelectedList {
  readonly container: ListContainer;
  readonly units: readonly ListUnit[];
}

/** Blocks that are no point of anything: lists are made around them, and they only go along in an item. */
const NO_POINTS: ReadonlySet<string> = new Set(['horizontalRule', 'codeBlock']);

/** The selected items of each container. A quote counts where its own blocks are in no list but it is. */
export function selectedLists(document: Node, { ranges }: Selection): SelectedList[] {
  const found: SelectedList[] = [];
  const isSelected = (at: number, node: Node) =>
    ranges.some(({ $from, $to }) => $from.pos < at + node.nodeSize && $to.pos > at);
  const walk = (node: Node, start: number, nesting: number): boolean => {
    const container = listContainer(node, start, nesting);
    const units = new Map<number, ListUnit>();
    for (const [index, block] of container.blocks.entries()) {
      if (!('list' in block.node.attrs) || !isSelected(block.at, block.node)) continue;
      const position = container.positions[index];
      if (!position && NO_POINTS.has(block.node.type.name)) continue;
      if (block.node.type.name === 'blockquote') {
        const around = nesting + 1 + (position ? position.depth + 1 : 0);
        if (walk(block.node, block.at + 1, around) || !position) continue;
      }
      const unit = unitAt(container, index);
      units.set(unit.first, unit);
    }
    if (units.size > 0) found.push({ container, units: [...units.values()] });
    return container.positions.some((position, index) => position && units.has(index));
  };
  walk(document, 0, 0);
  return found;
}

function unitAt({ positions }: ListContainer, index: number): ListUnit {
  const position = positions[index];
  if (!position) return { first: index, end: index + 1 };
  const { depth } = position;
  let first = index;
  while (first > 0 && !(positions[first]!.item && positions[first]!.depth <= depth)) first--;
  let end = index + 1;
  while (
    positions[end] &&
    (positions[end]!.depth > depth || (positions[end]!.depth === depth && !positions[end]!.item))
  ) {
    end++;
  }
  return { first, end };
}

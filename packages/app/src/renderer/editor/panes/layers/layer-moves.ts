/** How the selection moves through the list of layers, by the pointer and by the keys. */
import type { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { reduceListSelection } from '../../../session/list-selection.ts';
import type { LayersModel } from '../../plans/layer-rows.ts';

/**
 * 'move', 'into' and 'out' end with one object selected, while 'toggle', 'range', 'step' and an
 * extended 'end' build on what is selected already.
 */
export type LayersMovement =
  | { readonly kind: 'select' | 'toggle' | 'range'; readonly id: string }
  | { readonly kind: 'move' | 'step'; readonly toward: 'up' | 'down' }
  | { readonly kind: 'end'; readonly toward: 'up' | 'down'; readonly extend: boolean }
  | { readonly kind: 'into' | 'out' };

export interface LayersSelection {
  readonly ids: readonly string[];
  readonly primary: string | null;
}

type Model = Pick<LayersModel, 'rows' | 'navIds'>;

/**
 * What is selected afterwards; null when nothing changes. Whatever stands in a selected group is selected with it, so
 * the group stands for it.
 */
export function layersMove(
  { rows, navIds }: Model,
  hierarchy: ObjectHierarchy<SlideObject>,
  { ids, primary }: LayersSelection,
  movement: LayersMovement,
): LayersSelection | null {
  // Falls back to the id itself, so an object outside every selected group is its own root.
  const rootAmong = (selected: ReadonlySet<string>, id: string): string =>
    hierarchy.outermostAncestor(id, (group) => selected.has(group.id))?.id ?? id;
  const selected = new Set(ids);
  const rootOf = (id: string): string => rootAmong(selected, id);
  // The primary object comes first, then the first selected one that is listed. It is null when
  // none of them has a row, for instance because they all stand in closed groups.
  const anchor = [primary, ...ids].find((id): id is string => id !== null && navIds.includes(id)) ?? null;
  const only = (id: string | undefined): LayersSelection | null =>
    id === undefined ? null : { ids: [id], primary: id };
  const reduced = (type: 'toggle' | 'range' | 'step', id: string): LayersSelection | null => {
    // Rows inside a selected group drop out here, so a range or a step counts the group and its
    // contents as one stop.
    const roots = navIds.filter((each) => rootOf(each) === each);
    const before = { selected: new Set(ids.map(rootOf)), cursor: anchor === null ? null : rootOf(anchor) };
    const after = reduceListSelection(roots, before, { type, id: rootOf(id) });
    // The reduction may leave a group selected beside something it holds. With group g and its
    // child c both in the set, both map to g and only g stays.
    const chosen = new Set([...after.selected].map((each) => rootAmong(after.selected, each)));
    // Listed objects come out in the order of the rows, whatever order they were selected in.
    // Selected ones without a row follow them, so they are not lost.
    const listed = new Set(navIds.filter((each) => chosen.has(each)));
    const others = [...chosen].filter((each) => !listed.has(each));
    return { ids: [...listed, ...others], primary: after.cursor && rootAmong(after.selected, after.cursor) };
  };

  switch (movement.kind) {
    case 'select':
      return only(movement.id);
    case 'toggle':
    case 'range':
      return reduced(movement.kind, movement.id);
    case 'end': {
      const end = movement.toward === 'up' ? navIds[0] : navIds.at(-1);
      return end !== undefined && movement.extend ? reduced('range', end) : only(end);
    }
    case 'into':
    case 'out': {
      // An anchor that is not among the rows, such as an object of the master, gives index -1 and
      // no depth, so nothing changes.
      const place = rows.findIndex(({ object }) => object.id === anchor);
      const depth = rows[place]?.depth;
      if (depth === undefined) return null;
      const next = rows[place + 1];
      const isDeeper = next !== undefined && next.depth > depth;
      if (movement.kind === 'into') return isDeeper ? only(next.object.id) : null;
      // With depths 0, 1, 1 and the anchor on the third row, the search backwards for depth 0
      // finds the first. At depth 0 nothing matches and the result is null.
      return only(rows.slice(0, place).findLast((row) => row.depth === depth - 1)?.object.id);
    }
    default: {
      const way = movement.toward === 'up' ? -1 : 1;
      // Without an anchor, down starts at the first row and up at the last.
      if (anchor === null) return only(way > 0 ? navIds[0] : navIds.at(-1));
      // At either end the anchor stays, which still reduces a larger selection to that one object.
      if (movement.kind === 'move') return only(navIds[navIds.indexOf(anchor) + way] ?? anchor);
      const roots = navIds.filter((each) => rootOf(each) === each);
      const next = roots[roots.indexOf(rootOf(anchor)) + way];
      return next === undefined ? null : reduced('step', next);
    }
  }
}

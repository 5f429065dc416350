/** Rows that are dropped elsewhere in the list of layers. */
import type { OperationOf } from '@velmora/core/edits/operations';
import { reparentSelection } from '@velmora/core/edits/grouping';
import { authorMessageOf } from '@velmora/core/messages/author-message';
import { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import { isFixedObjectType, takesSpaceParent } from '@velmora/core/objects/object-types';
import { isSpaceParentType, spaceParentLink } from '@velmora/core/objects/parents';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { objectsBesideKeptWords } from './kept-words.ts';
import { rowAbove } from './layer-rows.ts';
import { slideHierarchy } from '../../../shared/plans/slide-hierarchy.ts';

/**
 * Objects are stored from back to front, while the list shows the frontmost first. Going before an
 * object in the array therefore means going behind it on the slide, and below its row in the list.
 */
export interface DropPlace {
  /** Null for the top of the slide. */
  readonly parent: string | null;
  /** The object in front of which they are painted last; absent for the very front. */
  readonly beforeObjectId?: string;
}

/**
 * @param placement `before` is above the row, which is in front of its object
 * @param depth how far the row was dropped to the right
 */
export function dropPlace(
  objects: readonly SlideObject[],
  targetId: string | undefined,
  placement: 'inside' | 'before' | 'after',
  depth = 0,
): DropPlace {
  const byId = new Map(objects.map((object) => [object.id, object]));
  const dropped = targetId === undefined ? undefined : byId.get(targetId);
  // An absent or unknown target sends the rows to the very back: before the first top-level object
  // that isn't of a fixed type, if there is one.
  if (!dropped) {
    const backmost = objects.find((object) => !isFixedObjectType(object.type) && !rowAbove(object, byId));
    return { parent: null, ...(backmost && { beforeObjectId: backmost.id }) };
  }
  // Without `beforeObjectId` the rows go to the front of the holder. `inside` on an object that
  // can't hold others falls through and ends up handled like `before`.
  if (placement === 'inside' && (dropped.type === 'group' || isSpaceParentType(dropped.type))) {
    return { parent: dropped.id };
  }
  // Runs from the outermost holder down to the dropped row. The length check ends the walk if
  // parents form a ring.
  const chain = [dropped];
  for (let above = rowAbove(dropped, byId); above !== undefined && chain.length <= objects.length;) {
    const holder = byId.get(above)!;
    chain.unshift(holder);
    above = rowAbove(holder, byId);
  }
  // The depth picks the level at which the rows land, and one that is too large means the dropped
  // row itself. With `n` in `group` the chain is [group, n]: depth 0 aims at `group`, depth 1 or
  // more at `n`.
  const target = chain[Math.min(depth, chain.length - 1)]!;
  const parent = rowAbove(target, byId);
  if (placement === 'after') return { parent: parent ?? null, beforeObjectId: target.id };
  // Above a row is in front of it, so the anchor is the next sibling in the array. After the last
  // sibling there is none, which means the front of the parent.
  const siblings = objects.filter((object) => rowAbove(object, byId) === parent && !isFixedObjectType(object.type));
  const next = siblings[siblings.indexOf(target) + 1];
  return { parent: parent ?? null, ...(next && { beforeObjectId: next.id }) };
}

export type LayerDrop = DropPlace & { readonly objectIds: readonly string[]; readonly parentNode?: string };

/** `stands` when nothing would change, null when it isn't allowed. */
export function layersDropOperation(
  slide: Pick<ResolvedSlide, 'id' | 'objects' | 'provenance'>,
  { objectIds, parent, parentNode, beforeObjectId }: LayerDrop,
): OperationOf<'reorderObjects' | 'reparentObjects'> | 'stands' | null {
  const hierarchy = slideHierarchy(slide);
  const beside = objectsBesideKeptWords(slide);
  const roots = hierarchy.selectionRoots(objectIds);
  const isHeld = ({ id, type }: SlideObject) =>
    isFixedObjectType(type) || beside.has(id) || hierarchy.hasFlag(id, 'locked');
  // One root that is held refuses the whole drop, so a selection isn't moved in part.
  if (roots.length === 0 || roots.some(isHeld)) return null;

  const place = { parent, ...(beforeObjectId !== undefined && { beforeObjectId }) };
  const ids = roots.map(({ id }) => id);
  const carrier = parent === null ? undefined : hierarchy.get(parent);
  if (
    isSpaceParentType(carrier?.type) ||
    roots.some((root) => rowAbove(root, hierarchy.byId) && takesSpaceParent(root.type))
  ) {
    return carriedDrop(slide.id, roots, carrier, hierarchy, {
      objectIds: ids,
      ...place,
      ...(parentNode !== undefined && { parentNode }),
    });
  }
  const isSameParent = roots.every((root) => (rowAbove(root, hierarchy.byId) ?? null) === parent);
  // A lone row dropped in front of itself stays. Several rows go on, because they may still have
  // to close up around the anchor.
  if (beforeObjectId !== undefined && ids.includes(beforeObjectId) && isSameParent && ids.length === 1) return 'stands';
  try {
    // The move is tried out even when the parent changes: an author error thrown here is how a
    // forbidden move, such as a group into itself, becomes null.
    const { objects } = reparentSelection(slide.objects, ids, nextStaying(slide.objects, ids, place, hierarchy));
    const isSameOrder = objects.every(({ id }, index) => id === slide.objects[index]!.id);
    if (!isSameParent) return { type: 'reparentObjects', slideId: slide.id, objectIds: ids, ...place };
    if (isSameOrder) return 'stands';
    const order = objects.filter(({ type }) => !isFixedObjectType(type)).map(({ id }) => id);
    return { type: 'reorderObjects', slideId: slide.id, order };
  } catch (error) {
    if (authorMessageOf(error)) return null;
    throw error;
  }
}

/** Dropped in front of one of their own, they go in front of the next object that stays. */
function nextStaying(
  objects: readonly SlideObject[],
  moving: readonly string[],
  place: DropPlace,
  { byId }: ObjectHierarchy<SlideObject>,
): DropPlace {
  const { parent, beforeObjectId } = place;
  if (beforeObjectId === undefined || !moving.includes(beforeObjectId)) return place;
  const from = objects.findIndex(({ id }) => id === beforeObjectId);
  // The anchor moves too, so it can't mark the place. With siblings a, b and c, where a and b are
  // dropped before a, the search starts at a, skips both and finds c.
  const next = objects
    .slice(from)
    .find((object) => !moving.includes(object.id) && (rowAbove(object, byId) ?? null) === parent);
  return { parent, ...(next && { beforeObjectId: next.id }) };
}

/** Onto a model or a light, or off it. */
function carriedDrop(
  slideId: string,
  roots: readonly SlideObject[],
  carrier: SlideObject | undefined,
  hierarchy: ObjectHierarchy<SlideObject>,
  drop: LayerDrop,
): OperationOf<'reparentObjects'> | 'stands' | null {
  const parent = carrier?.id;
  if (!roots.every(({ type }) => takesSpaceParent(type)) || carrier?.type === 'group') return null;
  // The link is tested on a copy that already has the new parent, and only an answer with
  // `refused` counts against it. Off a carrier there is no link to test.
  const hangs = (object: SlideObject) => {
    const link = parent === undefined ? undefined : spaceParentLink({ ...object, parent }, (id) => hierarchy.get(id));
    return !link || !('refused' in link);
  };
  if (!roots.every((root) => root.id !== parent && hangs(root))) return null;
  // When a node is named, the same parent isn't enough for `stands`, as the node itself may be
  // what changes.
  if (
    parent !== undefined &&
    drop.parentNode === undefined &&
    roots.every((root) => rowAbove(root, hierarchy.byId) === parent)
  ) {
    return 'stands';
  }
  // This operation carries no place in the order, only the new parent and its node.
  const { beforeObjectId: _before, ...rest } = drop;
  return { type: 'reparentObjects', slideId, ...rest };
}

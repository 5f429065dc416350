/** Selected objects that are moved, each by an offset of its own or all by the same. */
import type { ObjectTransform, OperationOf } from '@velmora/core/edits/operations';
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import type { Point } from '@velmora/core/objects/records/property-values';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { type DrawnObjects, drawnObjects } from '../../../shared/plans/drawn-objects.ts';
import { moveTransform } from '../../../shared/plans/move-transform.ts';
import { spaceMoves } from './space-writes.ts';

/**
 * What happens to each selected object that can move. What stands in a selected group moves with it; locked objects
 * stay. Of a line only free ends move: the others follow the objects that they hold on to, or stay with them.
 */
export function offsetSelectionFrames(
  objects: DrawnObjects,
  selectedIds: Iterable<string>,
  offsetOf: (object: CanvasObject) => Point,
): readonly ObjectTransform[] {
  return objects
    .selectionRoots(selectedIds)
    .flatMap((object) => (objects.hasFlag(object.id, 'locked') ? [] : (moveTransform(object, offsetOf(object)) ?? [])));
}

/** The selection moved with its animation. Null when nothing of it can move. */
export function moveByVector(
  slide: { readonly id: string; readonly objects: readonly SlideObject[] },
  selectedIds: Iterable<string>,
  vector: Point,
): OperationOf<'transformObjects'> | null {
  const selected = [...selectedIds];
  const moves = [
    ...offsetSelectionFrames(drawnObjects(slide.objects), selected, () => vector),
    ...spaceMoves(slide.objects, selected, vector),
  ];
  if (moves.length === 0) return null;
  return { type: 'transformObjects', slideId: slide.id, transforms: moves.map(withAnimation) };
}

/**
 * What follows the pointer. Lines by themselves take along what they are attached to, or they would have to let go of it;
 * when that is locked or hidden, nothing moves.
 */
export function withHeldObjects(objects: DrawnObjects, ids: readonly string[]): readonly string[] {
  const held = ids.map((id) => heldObjects(objects, objects.get(id)));
  if (!held.every((each) => each !== undefined)) return ids;
  const all = held.flat();
  const isFree = all.every((id) => objects.isVisible(id) && !objects.hasFlag(id, 'locked'));
  // A group brings its own lines along.
  return isFree ? objects.selectionRoots([...ids, ...all]).map(({ id }) => id) : [];
}

/** With the groups that they stand in, as far as the line doesn't. Nothing for other objects than lines. */
function heldObjects(objects: DrawnObjects, line: CanvasObject | undefined): readonly string[] | undefined {
  if (line?.type !== 'line') return undefined;
  const around = new Set(objects.ancestorChain(line.id).map(({ id }) => id));
  const ends = [line.startAnchor, line.endAnchor].flatMap((end) => (end && objects.get(end.object)) ?? []);
  return ends.map((end) => [end, ...objects.ancestorChain(end.id)].findLast(({ id }) => !around.has(id))!.id);
}

/** Animated places move along. The icon of a sound has none. */
export function withAnimation(transform: ObjectTransform): ObjectTransform {
  const isPlain = 'iconPosition' in transform || 'space' in transform || 'scale' in transform;
  return isPlain ? transform : { ...transform, withAnimation: true };
}

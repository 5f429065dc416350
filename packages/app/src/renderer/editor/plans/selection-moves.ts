/** Selected objects that are moved, each by an offset of its own or all by the same. */
import { millionths } from '@velmora/core/base/numbers/rounding';
import type { LineTransform, ObjectTransform, OperationOf } from '@velmora/core/edits/operations';
import type { CanvasLine, CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import type { Point } from '@velmora/core/objects/records/property-values';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { type DrawnObjects, drawnObjects } from './drawn-objects.ts';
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

/** Null when nothing of the object moves. */
export function moveTransform(object: CanvasObject, { x, y }: Point): ObjectTransform | null {
  const by = { x: millionths(x), y: millionths(y) };
  if (by.x === 0 && by.y === 0) return null;
  const moved = (point: Point): Point => ({ x: millionths(point.x + by.x), y: millionths(point.y + by.y) });
  const { id: objectId } = object;
  if (object.type === 'audio') return { objectId, iconPosition: moved(object.iconPosition) };
  if (object.type === 'line') return movedLine(object, moved);
  const rotation = ('rotation' in object && object.rotation) || 0;
  return { objectId, frame: { ...object.frame, ...moved(object.frame) }, rotation };
}

function movedLine(line: CanvasLine, moved: (point: Point) => Point): LineTransform | null {
  const { id: objectId, start, end, startAnchor, endAnchor } = line;
  if (startAnchor && endAnchor) return null;
  return { objectId, ...(!startAnchor && { start: moved(start) }), ...(!endAnchor && { end: moved(end) }) };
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

/** Animated places move along. The icon of a sound has none. */
export function withAnimation(transform: ObjectTransform): ObjectTransform {
  const isPlain = 'iconPosition' in transform || 'space' in transform || 'scale' in transform;
  return isPlain ? transform : { ...transform, withAnimation: true };
}

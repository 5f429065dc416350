/** One object in another place. */
import { millionths } from '@velmora/core/base/numbers/rounding';
import type { LineTransform, ObjectTransform } from '@velmora/core/edits/operations';
import type { CanvasLine, CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import type { Point } from '@velmora/core/objects/records/property-values';

/** Null when nothing of the object moves. */
export function moveTransform(object: CanvasObject, { x, y }: Point): ObjectTransform | null {
  // Rounded before the comparison, so a shift that rounds to zero gives null instead of an edit
  // without effect.
  const by = { x: millionths(x), y: millionths(y) };
  if (by.x === 0 && by.y === 0) return null;
  const moved = (point: Point): Point => ({ x: millionths(point.x + by.x), y: millionths(point.y + by.y) });
  const { id: objectId } = object;
  if (object.type === 'audio') return { objectId, iconPosition: moved(object.iconPosition) };
  if (object.type === 'line') return movedLine(object, moved);
  const rotation = ('rotation' in object && object.rotation) || 0;
  // The moved x and y must be spread last to replace the old ones. Height is taken out so that a
  // height of 0 can be left off, not written as a size.
  const { height, ...frame } = { ...object.frame, ...moved(object.frame) };
  return { objectId, frame: height > 0 ? { ...frame, height } : frame, rotation }; // nobody has measured its words yet
}

function movedLine(line: CanvasLine, moved: (point: Point) => Point): LineTransform | null {
  const { id: objectId, start, end, startAnchor, endAnchor } = line;
  // An anchored end gets no new point. With one anchor only the free end moves, so the line
  // changes its length or direction; with two nothing is left to move.
  if (startAnchor && endAnchor) return null;
  return { objectId, ...(!startAnchor && { start: moved(start) }), ...(!endAnchor && { end: moved(end) }) };
}

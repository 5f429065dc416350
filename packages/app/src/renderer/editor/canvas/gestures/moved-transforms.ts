/** What a move by a vector does to each object. */
import type { ObjectTransform } from '@velmora/core/edits/operations';
import { millionths } from '@velmora/core/base/numbers/rounding';
import { grownSides } from '@velmora/core/objects/catalogue/grown-sides';
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import type { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import type { Point } from '@velmora/core/objects/records/property-values';
import { rotationOf } from '../rotation-of.ts';

/**
 * Only plans the transforms and changes no object itself. Ids that aren't found are passed over,
 * so the result can be shorter than the list of ids, and it is empty when both distances are zero.
 */
export function movedTransforms(
  objects: ObjectHierarchy<CanvasObject>,
  ids: readonly string[],
  dx: number,
  dy: number,
): readonly ObjectTransform[] {
  if (dx === 0 && dy === 0) return [];
  const moved = ({ x, y }: Point): Point => ({ x: millionths(x + dx), y: millionths(y + dy) });
  return ids.flatMap((objectId): ObjectTransform[] => {
    const object = objects.get(objectId);
    if (!object) return [];
    if (object.type === 'audio') return [{ objectId, iconPosition: moved(object.iconPosition) }];
    if (object.type === 'line') {
      const { start, end, startAnchor, endAnchor } = object;
      // An anchored end is left out, so only the free one is written: a line anchored at its start
      // and moved by 10, 0 gets just a new end, 10 further along x. With both ends anchored
      // nothing is left to write.
      const ends = { ...(!startAnchor && { start: moved(start) }), ...(!endAnchor && { end: moved(end) }) };
      return startAnchor && endAnchor ? [] : [{ objectId, ...ends }];
    }
    const { frame } = object;
    // Tables, and texts that grow in height, get no height here. Their width is still written.
    const isAsHigh = object.type === 'table' || (object.type === 'text' && grownSides(object).height);
    const { height, width } = frame;
    const place = { ...moved(frame), width, ...(!isAsHigh && { height }) };
    return [{ objectId, frame: place, rotation: rotationOf(object) }];
  });
}

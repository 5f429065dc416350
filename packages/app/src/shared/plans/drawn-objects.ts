/**
 * The objects of a slide as its canvas draws them at rest: boxes as large as they are seen, turned about their middle,
 * with all copies that repeaters draw. Everything here that places objects speaks of these; `resolveAimedOperation` tells
 * it in the terms of records.
 */
import { Carried } from '@velmora/core/base/caches/carried';
import { type CanvasObject, canvasObjectGeometry } from '@velmora/core/objects/geometry/canvas-objects';
import { restingObjects } from '@velmora/core/objects/geometry/resting-objects';
import { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import type { ObjectRecord } from '@velmora/core/objects/records/object-record';

export type DrawnObjects = ObjectHierarchy<CanvasObject>;

const drawings = new Carried<readonly ObjectRecord[], DrawnObjects>();

export function drawnObjects(objects: readonly ObjectRecord[]): DrawnObjects {
  let drawn = drawings.get(objects);
  if (!drawn) drawings.set(objects, (drawn = canvasObjectGeometry(restingObjects(objects)).held));
  return drawn;
}

/**
 * Says that the groups among these objects are drawn like those of another list. A group has no box of its own: where
 * the others are told as their records hold them, it still has the one that is seen.
 */
export function drawGroupsAs(objects: readonly ObjectRecord[], shown: DrawnObjects): void {
  const drawn = drawnObjects(objects).objects.map((object) =>
    object.type === 'group' ? (shown.get(object.id) ?? object) : object,
  );
  drawings.set(objects, new ObjectHierarchy(drawn));
}

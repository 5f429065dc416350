/** In degrees. Not every kind of object can be turned. */
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';

export function rotationOf(object: CanvasObject): number {
  return ('rotation' in object && object.rotation) || 0;
}

/** The upright box around several objects. */
import { enclosing } from '@velmora/core/geometry/plane';
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import type { Frame } from '@velmora/core/objects/records/property-values';
import { objectBounds } from '../geometry/object-bounds.ts';

export function boundsOf(objects: readonly CanvasObject[]): Frame | undefined {
  const boxes = objects.flatMap((object) => objectBounds(object) ?? []);
  return boxes.length > 0 ? boxes.reduce(enclosing) : undefined;
}

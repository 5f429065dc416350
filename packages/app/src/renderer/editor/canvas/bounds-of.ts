/** The upright box around several objects, such as the selected ones. */
import { enclosing } from '@velmora/core/geometry/plane';
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import type { Frame } from '@velmora/core/objects/records/property-values';
import { objectBounds } from '../../../shared/plans/object-bounds.ts';
import { selectionNow } from '../state/selection.ts';
import type { CanvasStore } from './canvas-store.ts';

/**
 * Objects without bounds add no box. When no box is left the answer is undefined, and reduce is
 * spared an empty array, on which it would throw.
 */
export function boundsOf(objects: readonly CanvasObject[]): Frame | undefined {
  const boxes = objects.flatMap((object) => objectBounds(object) ?? []);
  return boxes.length > 0 ? boxes.reduce(enclosing) : undefined;
}

/**
 * Selected ids that the store doesn't hold are passed over; without a selection there is no box.
 */
export function selectionBounds(store: CanvasStore): Frame | undefined {
  const { objects } = store.getState();
  return boundsOf((selectionNow()?.objectIds ?? []).flatMap((id) => objects.get(id) ?? []));
}

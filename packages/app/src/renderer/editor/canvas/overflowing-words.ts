/** The upright box around several objects, such as the selected ones, and around words that run out of theirs. */
import { enclosing } from '@velmora/core/geometry/plane';
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import type { Frame } from '@velmora/core/objects/records/property-values';
import { objectBounds } from '../../../shared/plans/object-bounds.ts';
import { objectInkBox } from '../../slide-text/word-boxes.ts';
import { selectionNow } from '../state/selection.ts';
import type { CanvasContext } from './canvas-context.ts';
import type { CanvasStore } from './canvas-store.ts';

export function boundsOf(objects: readonly CanvasObject[]): Frame | undefined {
  const boxes = objects.flatMap((object) => objectBounds(object) ?? []);
  return boxes.length > 0 ? boxes.reduce(enclosing) : undefined;
}

export function selectionBounds(store: CanvasStore): Frame | undefined {
  const { objects } = store.getState();
  return boundsOf((selectionNow()?.objectIds ?? []).flatMap((id) => objects.get(id) ?? []));
}

/** The box with all words that don't fit into the frames of their objects. */
export function withOverflowingWords(
  { store, surface, elements, viewport: { scale } }: CanvasContext,
  box: Frame,
  isWanted: (objectId: string) => boolean = () => true,
): Frame {
  const slide = elements.size.getBoundingClientRect();
  const words = store.getState().overflowing.flatMap(({ id, side }): Frame[] => {
    const object = side && isWanted(id) ? surface.dom?.element(`object:${id}`) : undefined;
    const ink = object && objectInkBox(object, scale);
    if (!ink) return [];
    const { left, top } = object.getBoundingClientRect();
    return [{ ...ink, x: ink.x + (left - slide.left) / scale, y: ink.y + (top - slide.top) / scale }];
  });
  return words.reduce(enclosing, box);
}

/** Words that run out of their objects belong to what is seen of them. */
import { enclosing } from '@velmora/core/geometry/plane';
import type { Frame } from '@velmora/core/objects/records/property-values';
import { objectInkBox } from '../../slide-text/word-boxes.ts';
import type { CanvasContext } from './canvas-context.ts';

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

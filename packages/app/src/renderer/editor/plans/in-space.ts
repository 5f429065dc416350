/** Which objects make the 3D layer of a slide. A camera and a World are on every one, and show nothing by themselves. */
import type { SlideObject } from '@velmora/core/scene/resolution-types';

const IN_SPACE: ReadonlySet<SlideObject['type']> = new Set(['model', 'light', 'shadow-catcher', 'floor']);

/** Whether anything of the slide stands in space, or shines there. */
export function hasSpace(objects: readonly SlideObject[]): boolean {
  return objects.some((object) => IN_SPACE.has(object.type) || (object.type === 'text' && object.model !== undefined));
}

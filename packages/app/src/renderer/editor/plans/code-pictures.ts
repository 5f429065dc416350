/** Which pictures don't show the code that they are made from. */
import { pictureLook, pictureRenderNeed } from '@velmora/core/objects/paint/picture-freshness';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import type { ThemeFonts } from '@velmora/core/themes/records';
import { slideHierarchy } from './slide-hierarchy.ts';

/** Of the objects, those that can be drawn anew: the others show their code already, have none, or are locked. */
export function picturesToRender(
  slide: ResolvedSlide,
  objectIds: readonly string[],
  fonts: ThemeFonts,
): readonly string[] {
  const hierarchy = slideHierarchy(slide);
  return objectIds.filter((id) => {
    const object = hierarchy.get(id);
    return object !== undefined && pictureNeed(object, fonts) !== 'none' && !hierarchy.hasFlag(id, 'locked');
  });
}

export function pictureNeed(object: SlideObject, fonts: ThemeFonts): ReturnType<typeof pictureRenderNeed> {
  if (object.type !== 'image') return 'none';
  return pictureRenderNeed(
    object,
    pictureLook((role) => fonts[role].family),
  );
}

/** Which pictures don't show the code that they are made from. */
import type { Issue } from '@velmora/core/issues/issue';
import { pictureLook, pictureRenderNeed, pictureSourceOf } from '@velmora/core/objects/paint/picture-freshness';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import type { ThemeFonts } from '@velmora/core/themes/records';
import { lostPictureIds } from './document-warnings.ts';
import { slideHierarchy } from '../../../shared/plans/slide-hierarchy.ts';

export interface PictureFacts {
  readonly fonts: ThemeFonts;
  /** What is wrong with the presentation: a picture's file may be gone. */
  readonly issues: readonly Issue[];
}

/** Of the objects, those that can be drawn anew: the others show their code already, have none, or are locked. */
export function picturesToRender(
  slide: ResolvedSlide,
  objectIds: readonly string[],
  { fonts, issues }: PictureFacts,
): readonly string[] {
  const hierarchy = slideHierarchy(slide);
  const lost = lostPictureIds(issues, slide.id);
  return objectIds.filter((id) => {
    const object = hierarchy.get(id);
    if (object?.type !== 'image' || !pictureSourceOf(object) || hierarchy.hasFlag(id, 'locked')) return false;
    return lost.has(id) || pictureNeed(object, fonts) !== 'none';
  });
}

export function pictureNeed(object: SlideObject, fonts: ThemeFonts): ReturnType<typeof pictureRenderNeed> {
  if (object.type !== 'image') return 'none';
  return pictureRenderNeed(
    object,
    pictureLook((role) => fonts[role].family),
  );
}

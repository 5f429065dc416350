/** The group tree of a slide: one for each state of its objects, for everybody who asks about it. */
import { Carried } from '@velmora/core/base/caches/carried';
import { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';

const hierarchies = new Carried<readonly SlideObject[], ObjectHierarchy<SlideObject>>();

export function slideHierarchy({ objects }: Pick<ResolvedSlide, 'objects'>): ObjectHierarchy<SlideObject> {
  let known = hierarchies.get(objects);
  if (!known) hierarchies.set(objects, (known = new ObjectHierarchy(objects)));
  return known;
}

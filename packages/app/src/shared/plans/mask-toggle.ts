/** Shapes that clip what stands above them in their group, or stop to. */
import { joinOperations, type OperationRecord } from '@velmora/core/edits/operations';
import { isClipSource } from '@velmora/core/objects/geometry/masks';
import { groupOf } from '@velmora/core/objects/parents';
import { canClipFollowing } from '@velmora/core/scene/checks/masks';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { slideHierarchy } from './slide-hierarchy.ts';

/** Whether the object clips others, or would if it were told to. One that is a mask in vain can still stop to be one. */
export function mayMask(object: SlideObject): boolean {
  return isClipSource(object) || (canClipFollowing(object) && groupOf(object) !== undefined);
}

/** All that is selected, or nothing when some of it can't be a mask. */
export function possibleMasks(slide: Pick<ResolvedSlide, 'objects'>, ids: readonly string[]): readonly SlideObject[] {
  const hierarchy = slideHierarchy(slide);
  const shapes = ids.flatMap((id) => hierarchy.get(id) ?? []);
  return shapes.every((object) => mayMask(object) && !hierarchy.hasFlag(object.id, 'locked')) ? shapes : [];
}

/** All of them become masks, unless all are. */
export function toggledMask(slide: ResolvedSlide, ids: readonly string[]): OperationRecord | null {
  const shapes = possibleMasks(slide, ids);
  const value = !shapes.every(isClipSource);
  return joinOperations(
    shapes
      .filter((shape) => isClipSource(shape) !== value)
      .map(({ id: objectId }) => ({
        type: 'updateObjectProperties',
        slideId: slide.id,
        objectId,
        changes: [{ property: 'useAsMask', value }],
      })),
  );
}

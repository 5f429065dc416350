/**
 * Sizes for previews. Texts and tables are as large as their words, which operations don't say; a preview that is
 * painted before anybody has measured anew takes the sizes from the slide that the edit was made on. A gesture that has
 * measured them itself says so in its operation.
 */
import { batchMembers, joinOperations, type OperationRecord } from '@velmora/core/edits/operations';
import { grownSides } from '@velmora/core/objects/catalogue/grown-sides';
import { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import type { SlideSize } from '@velmora/core/themes/records';

export function addPlannedSides(
  operation: OperationRecord,
  { id, objects }: Pick<ResolvedSlide, 'id' | 'objects'>,
): OperationRecord {
  let isChanged = false;
  const members = batchMembers(operation).map((member) => {
    if (member.type !== 'transformObjects' || member.slideId !== id) return member;
    const moved = member.transforms.flatMap((transform) => ('frame' in transform ? [transform.objectId] : []));
    const sides = new ObjectHierarchy(objects).expand(moved).flatMap(sidesOfWords);
    if (sides.length === 0) return member;
    isChanged = true;
    return { ...member, plannedSides: { ...Object.fromEntries(sides), ...member.plannedSides } };
  });
  return isChanged ? joinOperations(members)! : operation;
}

function sidesOfWords(object: SlideObject): (readonly [string, SlideSize])[] {
  if (object.type !== 'text' && object.type !== 'table') return [];
  const grows = object.type === 'table' || grownSides(object).width || grownSides(object).height;
  const { width, height } = object.frame;
  return grows ? [[object.id, { width, height }]] : [];
}

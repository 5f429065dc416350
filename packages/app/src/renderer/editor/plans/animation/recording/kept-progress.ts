/** A look that is given to words without saying how far they have come leaves that as it was. */
import { isRecord, ownEntry, type PlainRecord } from '@velmora/core/base/data/plain-data';
import { batchMembers, joinOperations, type OperationRecord } from '@velmora/core/edits/operations';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { slideHierarchy } from '../../../../../shared/plans/slide-hierarchy.ts';

const LOOKS: ReadonlySet<string> = new Set(['enter', 'exit', 'wipe']);

/** The very same operation when it has no such look. */
export function carryEffectProgress(operation: OperationRecord, slide: ResolvedSlide): OperationRecord {
  let isChanged = false;
  const members = batchMembers(operation).map((member) => {
    if (member.type !== 'updateObjectProperties' || member.slideId !== slide.id) return member;
    const changes = member.changes.map((change) => {
      const { property, value, part } = change;
      if (!LOOKS.has(property) || part !== undefined || !isRecord(value) || 'progress' in value) return change;
      const before = ownEntry(slideHierarchy(slide).get(member.objectId) as PlainRecord | undefined, property);
      const progress = isRecord(before) ? before.progress : undefined;
      if (progress === undefined) return change;
      isChanged = true;
      return { ...change, value: { ...value, progress } };
    });
    return { ...member, changes };
  });
  return isChanged ? joinOperations(members)! : operation;
}

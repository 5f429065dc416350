/**
 * Plans speak of objects as they are drawn: stretched, turned about their middle, and wherever their groups carry them.
 * Records say the same in terms of the object itself.
 */
import { placeAtRest, unposedObjectChanges } from '@velmora/core/animation/edits/posed-objects';
import {
  batchMembers,
  joinOperations,
  type ObjectTransform,
  type OperationOf,
  type OperationRecord,
} from '@velmora/core/edits/operations';
import type { ObjectRecord } from '@velmora/core/objects/records/object-record';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';

/** @param objects the slide's, with the anchor points that they have after the edit */
export function inOwnTerms(
  operation: OperationRecord,
  slide: Pick<ResolvedSlide, 'id' | 'objects'>,
  objects: readonly ObjectRecord[] = slide.objects,
): OperationRecord | null {
  const byId = new Map(objects.map((object) => [object.id, object]));
  return joinOperations(
    batchMembers(operation).map((member) => {
      if (transformsOn(slide, member).length === 0) return member;
      const { transforms, ...rest } = member as OperationOf<'transformObjects'>;
      return { ...rest, transforms: transforms.map((each) => ownTransform(each, byId.get(each.objectId), objects)) };
    }),
  );
}

export function transformsOn(
  { id }: Pick<ResolvedSlide, 'id'>,
  operation: OperationRecord,
): readonly ObjectTransform[] {
  return operation.type === 'transformObjects' && operation.slideId === id ? operation.transforms : [];
}

function ownTransform(
  transform: ObjectTransform,
  object: ObjectRecord | undefined,
  objects: readonly ObjectRecord[],
): ObjectTransform {
  const isPlaced = 'frame' in transform || 'start' in transform || 'end' in transform;
  if (!object || !isPlaced) return transform;
  return { ...transform, ...unposedObjectChanges(transform, placeAtRest(objects, object)) } as ObjectTransform;
}

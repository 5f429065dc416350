/**
 * Objects in new boxes. Where a repeater draws copies of one, its way from copy to copy grows with the box, as it does in a
 * group that is stretched: a larger star would cover the next one.
 */
import { millionths } from '@velmora/core/base/numbers/rounding';
import {
  joinOperations,
  type ObjectTransform,
  type OperationOf,
  type OperationRecord,
} from '@velmora/core/edits/operations';
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import { stretchedRepeater } from '@velmora/core/objects/geometry/group-transforms';

/** @param objects before the change, told as the transforms are: as they are drawn, or as their records hold them */
export function resizeOperation(
  slideId: string,
  objects: { get(id: string): unknown },
  transforms: readonly ObjectTransform[],
  sizes: Pick<OperationOf<'transformObjects'>, 'plannedSides'> = {},
): OperationRecord {
  const repeaters = transforms.flatMap((transform): OperationRecord[] => {
    const object = objects.get(transform.objectId) as CanvasObject | undefined;
    // The members of a group, and its own copies, follow from its box.
    if (!object || !('frame' in object) || object.type === 'group' || !('frame' in transform)) return [];
    const { width, height } = object.frame;
    const { frame } = transform;
    const factors = [frame.width / width, (frame.height ?? height) / height].map(millionths) as [number, number];
    const { repeater: value } = factors.every(Number.isFinite) ? stretchedRepeater(object, factors) : {};
    if (!value) return [];
    const { objectId } = transform;
    return [{ type: 'updateObjectProperties', slideId, objectId, changes: [{ property: 'repeater', value }] }];
  });
  return joinOperations([{ type: 'transformObjects', slideId, transforms, ...sizes }, ...repeaters])!;
}

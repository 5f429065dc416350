/**
 * Edits of what is drawn, in the objects' own terms.
 *
 * Whoever makes an edit speaks of the slide as the canvas shows it. Here, when the edit's turn has come, this is told as
 * the records hold it; and an object whose anchor point is moved gets the frame that keeps it where it is. Outside of
 * Base the edit becomes keyframes.
 */
import { placeAtRest, unposedObjectChanges } from '@velmora/core/animation/edits/posed-objects';
import {
  batchMembers,
  joinOperations,
  type ObjectTransform,
  type OperationOf,
  type OperationRecord,
} from '@velmora/core/edits/operations';
import { mintId } from '@velmora/core/base/text/stable-ids';
import { authorMessageOf, isAuthorError } from '@velmora/core/messages/author-message';
import type { ObjectRecord } from '@velmora/core/objects/records/object-record';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import type { ResolveAimed } from '../../../../session/submit-edit.ts';
import { withDeliveryForTextPath } from '../effects/delivery.ts';
import { anchorsAfter, keepAnchorPointInPlace } from './anchor-moves.ts';
import { recordingContext } from './context.ts';
import { carryEffectProgress } from './kept-progress.ts';
import { recordEdit } from './record-edit.ts';

export const resolveAimedOperation: ResolveAimed = (operation, aim, slide, { keyframeId, scene } = {}) => {
  if (aim.slideId !== slide.id) return { operation };
  if (aim.scope.kind === 'base') {
    const own = aim.geometrySpace === 'canvas' ? inOwnTerms(operation, slide) : operation;
    const edit = own && carryEffectProgress(keepAnchorPointInPlace(operation, own, slide), slide);
    return { operation: edit && withDeliveryForTextPath(slide, edit) };
  }
  try {
    const recorded = recordEdit(operation, recordingContext(slide, aim, scene, keyframeId ?? newKeyframeId));
    const landing = recorded.operation;
    if (!landing) return recorded;
    const edit = keepAnchorPointInPlace(operation, landing, slide);
    return { ...recorded, operation: withDeliveryForTextPath(slide, edit) };
  } catch (error) {
    if (isAuthorError(error) && !authorMessageOf(error)) return { operation: null, refusal: error.message };
    throw error;
  }
};

export const newKeyframeId = (): string => mintId('keyframe', new Map());

function inOwnTerms(operation: OperationRecord, slide: ResolvedSlide): OperationRecord | null {
  const members = batchMembers(operation);
  const transformed = new Set(members.flatMap((member) => transformsOn(slide, member).map(({ objectId }) => objectId)));
  if (transformed.size === 0) return operation;

  // A frame means another place once the anchor point has moved, so that goes first.
  const movesAnchor = (member: OperationRecord): boolean =>
    member.type === 'updateObjectProperties' &&
    transformed.has(member.objectId) &&
    member.changes.some(({ property }) => property === 'anchorPoint');
  const ordered = [...members.filter(movesAnchor), ...members.filter((member) => !movesAnchor(member))];
  const objects = anchorsAfter(operation, slide);
  const byId = new Map(objects.map((object) => [object.id, object]));
  return joinOperations(
    ordered.map((member) => {
      if (transformsOn(slide, member).length === 0) return member;
      const { transforms, ...rest } = member as OperationOf<'transformObjects'>;
      return { ...rest, transforms: transforms.map((each) => ownTransform(each, byId.get(each.objectId), objects)) };
    }),
  );
}

function transformsOn({ id }: ResolvedSlide, operation: OperationRecord): readonly ObjectTransform[] {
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

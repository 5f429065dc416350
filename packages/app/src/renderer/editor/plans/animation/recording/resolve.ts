/**
 * Edits of what is drawn, in the objects' own terms.
 *
 * Whoever makes an edit speaks of the slide as the canvas shows it. Here, when the edit's turn has come, this is told as
 * the records hold it; and an object whose anchor point is moved gets the frame that keeps it where it is. Outside of
 * Base the edit becomes keyframes.
 */
import { batchMembers, joinOperations, type OperationRecord } from '@velmora/core/edits/operations';
import { mintId } from '@velmora/core/base/text/stable-ids';
import { authorMessageOf, isAuthorError } from '@velmora/core/messages/author-message';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { inOwnTerms, transformsOn } from '../../../../../shared/plans/own-terms.ts';
import type { ResolveAimed } from '../../../../session/submit-edit.ts';
import { withDeliveryForTextPath } from '../effects/delivery.ts';
import { anchorsAfter, keepAnchorPointInPlace } from './anchor-moves.ts';
import { recordingContext } from './context.ts';
import { carryEffectProgress } from './kept-progress.ts';
import { recordEdit } from './record-edit.ts';

export const resolveAimedOperation: ResolveAimed = (operation, aim, slide, { keyframeId, scene } = {}) => {
  if (aim.slideId !== slide.id) return { operation };
  if (aim.scope.kind === 'base') {
    const own = aim.geometrySpace === 'canvas' ? withAnchorsFirst(operation, slide) : operation;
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

/** A frame means another place once the anchor point has moved, so that goes first. */
function withAnchorsFirst(operation: OperationRecord, slide: ResolvedSlide): OperationRecord | null {
  const members = batchMembers(operation);
  const transformed = new Set(members.flatMap((member) => transformsOn(slide, member).map(({ objectId }) => objectId)));
  if (transformed.size === 0) return operation;

  const movesAnchor = (member: OperationRecord): boolean =>
    member.type === 'updateObjectProperties' &&
    transformed.has(member.objectId) &&
    member.changes.some(({ property }) => property === 'anchorPoint');
  const ordered = [...members.filter(movesAnchor), ...members.filter((member) => !movesAnchor(member))];
  return inOwnTerms(joinOperations(ordered)!, slide, anchorsAfter(operation, slide));
}

/** From what a gesture does to the slide, as it is drawn, to its preview and to the host. */
import { batchMembers, joinOperations, type OperationRecord } from '@velmora/core/edits/operations';
import { text } from '@velmora/core/interface/text/current-text';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import type { RuntimeSnapshot } from '../../../../shared/contracts/runtime-snapshot.ts';
import { showNotice } from '../../../session/notices.ts';
import { editingUnavailable } from '../../../session/runtime-state.ts';
import type { EditAim, SubmitOptions } from '../../../session/submit-edit.ts';
import { transportState } from '../../../session/step-transport.ts';
import { addPlannedSides } from '../../plans/animation/recording/planned-sides.ts';
import { resolveAimedOperation } from '../../plans/animation/recording/resolve.ts';
import type { CanvasContext } from '../canvas-context.ts';

/** Where the edits of a gesture land, whatever its author looks at by the time they are written. */
export function aimNow({ session, store }: CanvasContext): EditAim | null {
  const { snapshot } = session.runtime.getState();
  const { slideId } = store.getState();
  if (!snapshot || slideId === null) return null;
  const { editing } = session.scopes.getState();
  const scope = editing.slideId === slideId ? editing.scope : ({ kind: 'base' } as const);
  return { sessionId: snapshot.sessionId, slideId, scope, geometrySpace: 'canvas' };
}

/** Whether a gesture that changes the slide can begin now. */
export function mayEditNow(context: CanvasContext): boolean {
  const { session } = context;
  const isPlaying = transportState.getState().playback !== null;
  return !isPlaying && !editingUnavailable(session.runtime.getState()) && aimNow(context)?.scope.kind === 'base';
}

/** The operation as its preview is painted; null when it can't be done. */
export function plannedOperation(
  context: CanvasContext,
  operation: OperationRecord,
  aim: EditAim,
): OperationRecord | null {
  const slide = paintedSlide(context, aim);
  const resolved = slide && resolveAimedOperation(operation, aim, slide, undefined).operation;
  return resolved ? addPlannedSides(resolved, slide) : null;
}

/** The slide as its author sees it, with all edits that are on their way. */
function paintedSlide({ session, painter }: CanvasContext, { slideId }: EditAim): ResolvedSlide | undefined {
  const { snapshot } = session.runtime.getState();
  const slide = snapshot && slideIn(snapshot, slideId);
  const drawn = painter.drawn();
  return slide && drawn ? { ...slide, objects: drawn.plan.objects } : undefined;
}

function slideIn({ document }: RuntimeSnapshot, slideId: string): ResolvedSlide | undefined {
  return document.presentation.slides.find(({ id }) => id === slideId);
}

/**
 * Writes what the gesture did, and keeps it painted until a drawing shows it.
 *
 * @param operation as it is drawn
 */
export function submitGesture(
  context: CanvasContext,
  operation: OperationRecord,
  aim: EditAim,
  options: SubmitOptions = {},
): void {
  const planned = plannedOperation(context, operation, aim);
  if (!planned) return;
  const { pendingWrites, submitEdit } = context.session;
  const out = pendingWrites.open(aim.slideId, planned);
  void submitEdit((snapshot) => forThoseLeft(operation, snapshot, aim), undefined, aim, { ...options, out });
}

/** Somebody may have deleted some of the objects meanwhile. The others are changed all the same. */
function forThoseLeft(
  operation: OperationRecord,
  snapshot: RuntimeSnapshot,
  { slideId }: EditAim,
): OperationRecord | null {
  const ids = new Set(slideIn(snapshot, slideId)?.objects.map(({ id }) => id));
  const left = batchMembers(operation).flatMap((member): OperationRecord[] => {
    if (member.type === 'transformObjects') {
      const transforms = member.transforms.filter(({ objectId }) => ids.has(objectId));
      return transforms.length > 0 ? [{ ...member, transforms }] : [];
    }
    return 'objectId' in member && typeof member.objectId === 'string' && !ids.has(member.objectId) ? [] : [member];
  });
  if (left.length === 0) showNotice(text.notices.gestureGeometryChanged);
  return joinOperations(left);
}

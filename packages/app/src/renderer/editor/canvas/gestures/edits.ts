/** From what a gesture does to the slide, as it is drawn, to its preview and to the host. */
import { Carried } from '@velmora/core/base/caches/carried';
import type { OperationRecord } from '@velmora/core/edits/operations';
import { text } from '@velmora/core/interface/text/current-text';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import type { RuntimeSnapshot } from '../../../../shared/contracts/runtime-snapshot.ts';
import type { CommandResult } from '../../../../shared/contracts/runtime-edits.ts';
import { showNotice } from '../../../session/notices.ts';
import { editingUnavailable } from '../../../session/runtime-state.ts';
import { transportState } from '../../../session/step-transport.ts';
import { type KeyframeId, keyframeIds } from '../../../session/pending-writes.ts';
import type { EditAim, SeenSlide, SubmitOptions } from '../../../session/submit-edit.ts';
import { addPlannedSides } from '../../plans/animation/recording/planned-sides.ts';
import { resolveAimedOperation } from '../../plans/animation/recording/resolve.ts';
import { seenSlide, slideOfPlan } from '../../plans/animation/seen-slide.ts';
import { type DrawnObjects, drawnObjects } from '../../../../shared/plans/drawn-objects.ts';
import type { CanvasContext } from '../canvas-context.ts';

/** Makes the operation for the objects as they are drawn. Null: nothing of them is left as the gesture found it. */
export type GestureEdit = (objects: DrawnObjects, slide: ResolvedSlide) => OperationRecord | null;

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
  const isPlaying = transportState.getState().playback !== null;
  const isTaken = editingUnavailable(context.session.runtime.getState());
  const aim = aimNow(context);
  return !isPlaying && !isTaken && aim !== null && hasScope(context, aim);
}

/** Somebody may have deleted the step that is being edited. */
function hasScope({ session }: CanvasContext, { slideId, scope }: EditAim): boolean {
  const { snapshot } = session.runtime.getState();
  return scope.kind !== 'step' || !!slideIn(snapshot!, slideId)?.steps.some(({ id }) => id === scope.stepId);
}

/** Shows what the slide would be after the edit. */
export function previewEdit(context: CanvasContext, edit: GestureEdit | null, aim: EditAim): void {
  context.painter.preview(edit && plannedOperation(context, edit, aim));
}

/** The edit as it goes to the host, planned on the slide that its author sees. */
export function plannedOperation(context: CanvasContext, edit: GestureEdit, aim: EditAim): OperationRecord | null {
  const drawn = drawnSlide(context, aim);
  if (!drawn) return null;
  const { slide, scene } = drawn;
  const seen = seenSlide(slide, aim, scene);
  const operation = edit(drawnObjects(seen.objects), seen);
  const keyframeId = keyframeIdsOf(aim);
  const resolved = operation && resolveAimedOperation(operation, aim, slide, { keyframeId, scene }).operation;
  return resolved ? addPlannedSides(resolved, slide) : null;
}

/** The objects as they stand where edits land now. */
export function seenObjects(context: CanvasContext): readonly SlideObject[] {
  const aim = aimNow(context);
  const drawn = aim && drawnSlide(context, aim);
  return drawn ? seenSlide(drawn.slide, aim, drawn.scene).objects : [];
}

/** At rest, with all edits that are on their way. */
function drawnSlide({ session, painter }: CanvasContext, { slideId }: EditAim) {
  const { snapshot } = session.runtime.getState();
  const slide = snapshot && slideIn(snapshot, slideId);
  const scene = painter.drawn()?.plan;
  return slide && scene && { slide: slideOfPlan(slide, scene), scene };
}

function slideIn({ document }: RuntimeSnapshot, slideId: string): ResolvedSlide | undefined {
  return document.presentation.slides.find(({ id }) => id === slideId);
}

/** A gesture has one aim from its press on: its keyframes keep their ids while it goes on, and when it is written. */
const keyframeIdsByAim = new Carried<EditAim, KeyframeId>();

function keyframeIdsOf(aim: EditAim): KeyframeId {
  let ids = keyframeIdsByAim.get(aim);
  if (!ids) keyframeIdsByAim.set(aim, (ids = keyframeIds()));
  return ids;
}

/**
 * Writes what the gesture did, and keeps it painted until a drawing shows it. The operation is made once more when its
 * turn comes: by then somebody else may have changed the slide.
 */
export function submitEdit(
  context: CanvasContext,
  edit: GestureEdit,
  aim: EditAim,
  options: SubmitOptions = {},
  coalesceKey?: string,
): Promise<CommandResult | null> {
  const { pendingWrites, submitEdit: submit } = context.session;
  const keyframeId = keyframeIdsOf(aim);
  const out = pendingWrites.open(aim.slideId, plannedOperation(context, edit, aim), { keyframeId });
  const atTurn = (snapshot: RuntimeSnapshot, seen: SeenSlide): OperationRecord | null => {
    const now = slideIn(snapshot, aim.slideId);
    const slide = now && seen(now);
    const operation = slide ? edit(drawnObjects(slide.objects), slide) : null;
    if (!operation) showNotice(text.notices.gestureGeometryChanged);
    return operation;
  };
  return submit(atTurn, coalesceKey, aim, { ...options, out });
}

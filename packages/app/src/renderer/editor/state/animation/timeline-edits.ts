/**
 * Edits of keyframes on their way: tried out while something is dragged, then written as one step of the history. They
 * are changes of the step itself, so nothing of them is recorded again.
 */
import type { OperationRecord } from '@velmora/core/edits/operations';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import type { CommandResult } from '../../../../shared/contracts/runtime-edits.ts';
import { type KeyframeEdit, keyframeEditStepName } from '../../../../shared/history-step-names.ts';
import { showNotice } from '../../../session/notices.ts';
import { editingUnavailable } from '../../../session/runtime-state.ts';
import type { DrawnScene, EditAim } from '../../../session/submit-edit.ts';
import {
  type TimelineAnswer,
  type TimelineEdit,
  timelineKeyframeEdit,
} from '../../plans/animation/keyframes/timeline-edit.ts';
import { slideOfPlan } from '../../plans/animation/seen-slide.ts';
import { canvasSlot } from '../canvas-slots.ts';
import { openDrawnEdit } from '../drawn-edits.ts';
import { runtimeNow, windowSession } from '../editor-page.ts';
import { propertyDraftsOf } from '../property-drafts.ts';
import { activeSlide } from '../shown-objects.ts';

/** The step that is being edited; nothing in Base and before the first step. */
export function timelineAim(): EditAim | null {
  const { snapshot } = runtimeNow();
  const { slideId, scope } = windowSession().scopes.getState().editing;
  if (!snapshot || slideId === null || scope.kind !== 'step' || activeSlide()?.id !== slideId) return null;
  return { sessionId: snapshot.sessionId, slideId, scope, geometrySpace: 'parameter' };
}

const drafts = () => propertyDraftsOf(windowSession().pendingWrites);

/** Paints what the edit would make of the slide; null ends that. A refusal is told only when the edit is written. */
export function holdTimelineEdit(aim: EditAim, edit: TimelineEdit | null): void {
  const slide = activeSlide();
  const scene = canvasSlot('drawn')?.(aim.slideId)?.plan;
  if (!edit || !scene || slide?.id !== aim.slideId) {
    drafts().dropDrafts();
    return;
  }
  const { operation } = planned(edit, aim, slideOfPlan(slide, scene), scene);
  if (operation) drafts().change(slide.id, { property: 'transform', edit: operation });
  else drafts().dropDrafts();
}

/** @param coalesceKey edits with the same one are one step of the history */
export async function commitTimelineEdit(
  aim: EditAim,
  edit: TimelineEdit,
  coalesceKey?: string,
): Promise<CommandResult | null> {
  if (editingUnavailable(runtimeNow())) {
    drafts().dropDrafts();
    return null;
  }
  const scene = canvasSlot('drawn')?.(aim.slideId)?.plan;
  const atRest: EditAim = { ...aim, scope: { kind: 'base' } };
  const plan = (slide: ResolvedSlide): OperationRecord | null =>
    scene ? planned(edit, aim, slide, scene).operation : null;
  const out = openDrawnEdit(atRest, plan) ?? undefined;
  drafts().dropDrafts();
  return windowSession().submitEdit(
    ({ document }) => {
      const slide = document.presentation.slides.find(({ id }) => id === aim.slideId);
      if (!slide || !scene) return null;
      const { operation, refusal } = planned(edit, aim, slide, scene);
      if (refusal !== undefined) showNotice(refusal);
      return operation;
    },
    coalesceKey,
    atRest,
    { ...(out && { out }), stepName: stepNameOf(edit) },
  );
}

function planned(edit: TimelineEdit, aim: EditAim, slide: ResolvedSlide, scene: DrawnScene): TimelineAnswer {
  const sessionId = runtimeNow().snapshot?.sessionId ?? '';
  return timelineKeyframeEdit(edit, aim, { sessionId, slide, scene });
}

function stepNameOf(edit: TimelineEdit): string {
  const isTimed = edit.kind === 'values' && edit.keyframes.some(({ time }) => time !== undefined);
  return keyframeEditStepName(NAMED_AS[edit.kind], isTimed);
}

const NAMED_AS: Readonly<Record<TimelineEdit['kind'], KeyframeEdit>> = {
  move: 'move',
  nudge: 'nudge',
  interpolation: 'interpolation',
  values: 'values',
  remove: 'remove',
  paste: 'paste',
  loop: 'loop',
  loopKeyframe: 'loop',
  exponentialScale: 'values',
  path: 'values',
};

/**
 * The one road of what the Animate tab changes: steps and effects. They are changes of the slide itself, wherever its
 * author is editing, and the step that they make or touch is shown when they have landed.
 */
import type { OperationRecord } from '@velmora/core/edits/operations';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import type { StepKind } from '../../../../shared/history-step-names.ts';
import { editorSessions } from '../../../kit/editor-sessions.ts';
import { isRuntimeReadOnly } from '../../../session/runtime-state.ts';
import { stopTransport, transportState } from '../../../session/step-transport.ts';
import type { PendingWriteHandle } from '../../../session/pending-writes.ts';
import type { EditAim } from '../../../session/submit-edit.ts';
import { runtimeNow, windowSession } from '../editor-page.ts';
import { editorUi } from '../editor-ui-store.ts';
import { activeSlide, activeSlideOf } from '../shown-objects.ts';
import { playedStep, previewStep } from './auditions.ts';

/** Made at the edit's turn, of the slide as it is then. Null: there is nothing to do. */
export type AnimationChange = (slide: ResolvedSlide) => OperationRecord | null;

export interface AnimationCommitOptions {
  /** Plays the step afterwards. */
  readonly preview?: boolean;
  /** Its author goes on where they are, and new steps aren't shown. */
  readonly stays?: boolean;
  /** What the undo menu calls it. */
  readonly step?: StepKind | undefined;
  /** The step that the change is about, where the operation doesn't name it. */
  readonly played?: string | undefined;
  /** What is painted until the change has landed. */
  readonly out?: PendingWriteHandle | undefined;
}

/** Whether it was applied. Otherwise the author has been told why. */
export async function commitAnimationChange(
  change: AnimationChange,
  { preview = false, stays = false, step, played, out: painted }: AnimationCommitOptions = {},
): Promise<boolean> {
  const slide = activeSlide();
  if (!slide || isRuntimeReadOnly(runtimeNow())) return false;
  stopTransport();
  if (!editorSessions.flushForPersistence()) return false;
  const { offsets, pendingWrites, scopes, submitEdit } = windowSession();
  offsets.reset();
  const aim = aimAtRest(slide.id);
  const { editing } = scopes.getState();
  let operation: OperationRecord | null = null;
  const out = painted ?? pendingWrites.open(slide.id, null, { atTurn: true });
  const result = await submitEdit(
    ({ document }) => {
      const current = document.presentation.slides.find(({ id }) => id === slide.id);
      return (operation = current ? change(current) : null);
    },
    undefined,
    aim,
    { out, ...(step && { step }) },
  );
  if (result?.status !== 'applied') return false;
  const touched = preview && operation ? (playedStep(operation) ?? played) : undefined;
  const shown = result.ids.steps?.created?.[0]?.id ?? touched;
  // Whoever has gone on to another step meanwhile, or plays something, isn't called back.
  const isWaiting = scopes.getState().editing === editing && !transportState.getState().playback;
  if (shown !== undefined && !stays && isWaiting) showStep(aim, shown, preview);
  return true;
}

/** Steps and effects are never recorded as keyframes. */
function aimAtRest(slideId: string): EditAim {
  return {
    sessionId: runtimeNow().snapshot!.sessionId,
    slideId,
    scope: { kind: 'base' },
    geometrySpace: 'parameter',
  };
}

/** Unless another slide is shown by now. */
function showStep({ sessionId, slideId }: EditAim, stepId: string, preview: boolean): void {
  const { snapshot } = runtimeNow();
  const slide = activeSlideOf({ snapshot });
  const isThere = slide?.id === slideId && slide.steps.some(({ id }) => id === stepId);
  if (snapshot?.sessionId !== sessionId || !isThere) return;
  const { scopes } = windowSession();
  const isTyping = Boolean(editorSessions.session?.words);
  const isEdited = !isTyping && (!preview || editorUi().timelineVisible);
  if (isEdited) scopes.showScope(slideId, { kind: 'step', stepId });
  else scopes.showScope(slideId, { kind: 'base' }, stepId);
  if (preview && !isTyping) previewStep(stepId);
}

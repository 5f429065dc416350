/**
 * Steps that play on the canvas: one of the slide, or one that its author only points at in a menu. Nothing is written
 * for that: the canvas paints the slide as it would be.
 */
import { heldTiming } from '@velmora/core/animation/edits/held-samples';
import { effectivePresentationStepDuration } from '@velmora/core/animation/steps/clicks';
import { batchMembers, type OperationRecord } from '@velmora/core/edits/operations';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import { editorSessions } from '../../../kit/editor-sessions.ts';
import {
  startTransport,
  stopTransport,
  type TransportRequest,
  transportState,
} from '../../../session/step-transport.ts';
import { applyToPlan } from '../../plans/apply-to-plan.ts';
import { canvasSlot } from '../canvas-slots.ts';
import { activeSlide } from '../shown-objects.ts';

/** Plays what the operation would add to the shown slide. Null ends the trying. */
export function auditionEffect(operation: OperationRecord | null, playedStepId?: string): void {
  if (operation || transportState.getState().playback?.mode === 'audition') stopTransport();
  const slide = activeSlide();
  if (!operation || !slide || editorSessions.session?.words) return;
  const drawn = canvasSlot('drawn')?.(slide.id)?.plan;
  const stepId = playedStep(operation) ?? playedStepId;
  if (!drawn || stepId === undefined) return;
  const scene = applyToPlan(drawn, operation, slide.provenance);
  const plan = { ...timedPlan(scene), scene };
  startTransport({
    source: { slideId: slide.id, stepId },
    mode: 'audition',
    plan: () => plan,
    end: endOf(scene, stepId),
    ...preparationOf(scene, stepId),
  });
}

/** The step that an operation adds or changes. */
export function playedStep(operation: OperationRecord): string | undefined {
  for (const member of batchMembers(operation)) {
    if (member.type === 'insertSteps') return member.steps[0]?.id;
    if (member.type === 'updateStep') return member.stepId;
  }
  return undefined;
}

/** Plays a step of the shown slide as it stands. */
export function previewStep(stepId: string): void {
  const slide = activeSlide();
  const scene = slide && canvasSlot('drawn')?.(slide.id)?.plan;
  if (!scene) return;
  stopTransport();
  const plan = () => {
    const latest = canvasSlot('drawn')?.(slide.id)?.plan;
    return latest ? timedPlan(latest) : null;
  };
  startTransport({
    source: { slideId: slide.id, stepId },
    mode: 'preview',
    plan,
    end: endOf(scene, stepId),
    ...preparationOf(scene, stepId),
  });
}

/** Nothing in the middle of the step may have to wait for what it shows in space. */
function preparationOf(scene: AnimationScene, stepId: string): Pick<TransportRequest, 'prepare'> {
  const prepare = canvasSlot('stepPreparation')?.(scene, stepId);
  return prepare ? { prepare } : {};
}

const timedPlan = ({ animation }: AnimationScene) => ({
  hasStep: (stepId: string) => animation.steps.some(({ id }) => id === stepId),
});

function endOf({ animation, objects, actions }: AnimationScene, stepId: string): number {
  const step = heldTiming({ ...animation, objects }, actions).timed.steps.find(({ id }) => id === stepId);
  return step ? effectivePresentationStepDuration(step) : 0;
}

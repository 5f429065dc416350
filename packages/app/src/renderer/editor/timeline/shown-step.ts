/** The step whose keyframes the timeline shows, with everything that is tried out on the canvas and on its way. */
import { heldTiming } from '@velmora/core/animation/edits/held-samples';
import { stepEditForm } from '@velmora/core/animation/edits/step-edit-form';
import type { PresentationStep, TimedStep } from '@velmora/core/animation/records';
import { effectivePresentationStepDuration } from '@velmora/core/animation/steps/clicks';
import { presentationStepLocalTime } from '@velmora/core/animation/steps/waiting-loops';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import type { RuntimeState } from '../../session/runtime-state.ts';
import { animationView, transportState } from '../../session/step-transport.ts';
import type { EditAim } from '../../session/submit-edit.ts';
import { slideOfPlan } from '../plans/animation/seen-slide.ts';
import { canvasSlot } from '../state/canvas-slots.ts';
import { runtimeNow, windowSession } from '../state/editor-page.ts';
import { activeSlideOf } from '../state/shown-objects.ts';
import { isThemeShown } from '../state/theme-editing.ts';

export interface ShownStep {
  /** Where its edits land. */
  readonly aim: EditAim;
  readonly slide: ResolvedSlide;
  readonly scene: AnimationScene;
  /** As its author wrote it. */
  readonly step: PresentationStep;
  /** The same without what is only tried out, for the fields in which that is done. */
  readonly written: PresentationStep;
  /** One play of it, with the curves of its effects. */
  readonly timed: TimedStep;
}

let last: { readonly of: readonly unknown[]; readonly shown: ShownStep | null } = { of: [], shown: null };

/** The very same one for as long as nothing of it changes. */
export function shownStep(): ShownStep | null {
  const runtime = runtimeNow();
  const slide = isThemeShown(runtime) ? null : activeSlideOf(runtime);
  const stepId = slide && animationView(slide.id, windowSession().scopes.getState().editing, null).listStepId;
  // What is painted may still be the slide before.
  const drawn = slide && stepId !== null ? canvasSlot('drawn')?.(slide.id)?.plan : undefined;
  const scene = drawn ? (canvasSlot('painted')?.plan() ?? null) : null;
  const of = [slide, stepId, scene, drawn];
  if (of.some((each, index) => each !== last.of[index])) {
    last = {
      of,
      shown: slide && stepId !== null && scene && drawn ? stepOf(runtime, slide, stepId, { scene, drawn }) : null,
    };
  }
  return last.shown;
}

function stepOf(
  { snapshot }: RuntimeState,
  standing: ResolvedSlide,
  stepId: string,
  { scene, drawn }: { readonly scene: AnimationScene; readonly drawn: AnimationScene },
): ShownStep | null {
  const slide = slideOfPlan(standing, scene);
  const step = stepEditForm(slide, stepId);
  const timed = heldTiming(slide, scene.actions).timed.steps.find(({ id }) => id === stepId);
  const written = stepEditForm(slideOfPlan(standing, drawn), stepId);
  if (!snapshot || !step || !timed || !written) return null;
  const scope = { kind: 'step', stepId } as const;
  const aim: EditAim = { sessionId: snapshot.sessionId, slideId: slide.id, scope, geometrySpace: 'parameter' };
  return { aim, slide, scene, step, written, timed };
}

export function followShownStep(listener: () => void): () => void {
  const { runtime, scopes } = windowSession();
  const ends = [runtime.subscribe(listener), scopes.subscribe(listener), canvasSlot('painted')?.subscribe(listener)];
  return () => {
    for (const end of ends) end?.();
  };
}

// The playhead

/** Whether the shown step plays on the canvas. */
export function isStepPlaying({ slide, step }: ShownStep): boolean {
  const source = transportState.getState().playback?.source;
  return source?.slideId === slide.id && source.stepId === step.id;
}

/** Seconds within one play of the step. Without a time of its own the playhead stands at the end. */
export function playheadTime(shown: ShownStep): number {
  const { timed, step } = shown;
  const { scope } = windowSession().scopes.getState().editing;
  const chosen = scope.kind === 'step' && scope.stepId === step.id ? scope.time : undefined;
  const time = isStepPlaying(shown) ? transportState.getState().playback!.time : chosen;
  const end = effectivePresentationStepDuration(timed);
  return time === undefined ? timed.pass : presentationStepLocalTime(timed, Math.min(time, end));
}

export function movePlayhead({ step, timed }: ShownStep, time: number): void {
  windowSession().scopes.movePlayhead(step.id, Math.min(Math.max(time, 0), timed.pass));
}

export function followPlayhead(listener: () => void): () => void {
  const ends = [windowSession().scopes.subscribe(listener), transportState.subscribe(listener)];
  return () => {
    for (const end of ends) end();
  };
}

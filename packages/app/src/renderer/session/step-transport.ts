/**
 * What plays in the editor: a step that its author looks at again, or an effect that is tried out. One thing plays at a
 * time.
 */
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import { createStore } from 'zustand/vanilla';
import type { AnimationScope, EditScope } from './edit-scope.ts';

export interface StepSource {
  readonly slideId: string;
  readonly stepId: string;
}

/** An audition tries something that the slide doesn't hold yet. */
export type PlaybackMode = 'preview' | 'audition';

/** A slide's animation as far as playing needs it. */
export interface TimedPlan {
  hasStep(stepId: string): boolean;
  /** Of an audition: the slide with what is tried out. */
  readonly scene?: AnimationScene;
}

export interface StepPlayback {
  readonly source: StepSource;
  readonly mode: PlaybackMode;
  readonly plan: TimedPlan;
  /** On the clock of the page, in milliseconds. */
  readonly startedAt: number;
  readonly preparing: boolean;
  /** Seconds since the step began, and when it ends. */
  readonly time: number;
  readonly end: number;
}

/** Gets ready what the step shows. The answer is called when the playback goes on. */
export type Preparation = (signal: AbortSignal) => Promise<((startedAt: number) => void) | void>;

export interface TransportState {
  readonly playback: StepPlayback | null;
}

export const transportState = createStore<TransportState>(() => ({ playback: null }));

let preparation: AbortController | undefined;

export interface TransportRequest {
  readonly source: StepSource;
  readonly mode: PlaybackMode;
  readonly plan: () => TimedPlan | null;
  /** In seconds. */
  readonly end: number;
  readonly prepare?: Preparation;
}

/** Does nothing while something plays, or when the step is gone. */
export function startTransport({ source, mode, plan: readPlan, end, prepare }: TransportRequest): void {
  const plan = readPlan();
  if (transportState.getState().playback || !plan?.hasStep(source.stepId)) return;
  const startedAt = performance.now();
  const first: StepPlayback = { source, mode, plan, startedAt, preparing: prepare !== undefined, time: 0, end };
  transportState.setState({ playback: first });
  if (!prepare) {
    requestAnimationFrame(advance);
    return;
  }
  const stop = new AbortController();
  preparation = stop;
  const isCurrent = (): boolean => preparation === stop && transportState.getState().playback?.preparing === true;
  prepare(stop.signal).then(
    (goOn) => {
      if (!isCurrent()) return;
      preparation = undefined;
      const { playback } = transportState.getState();
      const latest = readPlan() ?? plan;
      if (!latest.hasStep(source.stepId)) {
        stopTransport();
        return;
      }
      const resumedAt = performance.now() - playback!.time * 1000;
      transportState.setState({ playback: { ...playback!, plan: latest, startedAt: resumedAt, preparing: false } });
      requestAnimationFrame(advance);
      goOn?.(resumedAt);
    },
    () => isCurrent() && stopTransport(),
  );
}

export function stopTransport(): void {
  preparation?.abort();
  preparation = undefined;
  if (transportState.getState().playback) transportState.setState({ playback: null });
}

function advance(now: number): void {
  const { playback } = transportState.getState();
  if (!playback || playback.preparing) return;
  const time = Math.max(0, (now - playback.startedAt) / 1000);
  if (time >= playback.end) {
    stopTransport();
    return;
  }
  transportState.setState({ playback: { ...playback, time } });
  requestAnimationFrame(advance);
}

// What the slide shows

export interface AnimationView {
  readonly playback: StepPlayback | null;
  /** The steps of this slide play. */
  readonly previewing: boolean;
  /** What is shown, and what is edited. */
  readonly scope: AnimationScope;
  readonly editScope: AnimationScope;
  readonly activeStepId: string | null;
  readonly timingStepId: string | null;
  readonly listStepId: string | null;
}

export function animationView(slideId: string, editing: EditScope, running: StepPlayback | null): AnimationView {
  const playback = running?.mode === 'audition' ? null : running;
  const previewing = playback?.source.slideId === slideId;
  const editScope: AnimationScope = editing.slideId === slideId ? editing.scope : { kind: 'base' };
  const scope: AnimationScope = previewing
    ? { kind: 'step', stepId: playback.source.stepId, time: playback.time }
    : editScope;
  const timingStepId = (editing.slideId === slideId && editing.timing) || null;
  return {
    playback,
    previewing,
    scope,
    editScope,
    activeStepId: scope.kind === 'step' ? scope.stepId : null,
    timingStepId,
    listStepId: editScope.kind === 'step' ? editScope.stepId : timingStepId,
  };
}

/**
 * Which moment of its slide the canvas shows: the slide at rest in Base, otherwise the playhead, or what plays. Values
 * that are tried out there are painted as the step would keep them.
 */
import type { AnimationMoment } from '@velmora/core/animation/records';
import type { OperationRecord } from '@velmora/core/edits/operations';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import { keyframeIds } from '../../../session/pending-writes.ts';
import { animationView, transportState } from '../../../session/step-transport.ts';
import type { WindowSession } from '../../../session/window-session.ts';
import { resolveAimedOperation } from '../../plans/animation/recording/resolve.ts';
import { scopeMoment, slideOfPlan } from '../../plans/animation/seen-slide.ts';

export class ShownScope {
  readonly #session: WindowSession;
  readonly #keyframeId = keyframeIds();

  constructor(session: WindowSession) {
    this.#session = session;
  }

  /** The slide with what is tried out on it, while that plays. */
  auditioned(slideId: string): AnimationScene | undefined {
    const { playback } = transportState.getState();
    return playback?.source.slideId === slideId ? playback.plan.scene : undefined;
  }

  /** Nothing while the slide is shown as it is at rest. */
  momentOf({ animation, objects, actions }: AnimationScene, slideId: string): AnimationMoment | undefined {
    if (this.auditioned(slideId)) {
      const { source, time } = transportState.getState().playback!;
      return { stepId: source.stepId, time, running: true };
    }
    const { scope, previewing } = this.#view(slideId);
    const moment = scopeMoment({ ...animation, objects }, scope, actions);
    if (!moment || !previewing || scope.kind !== 'step') return moment;
    return { stepId: scope.stepId, time: scope.time ?? moment.time, running: true };
  }

  /** What fields try out speaks of the objects' own values. */
  recorded(operation: OperationRecord | null, scene: AnimationScene, slideId: string): OperationRecord | null {
    const { editScope: scope } = this.#view(slideId);
    const { snapshot } = this.#session.runtime.getState();
    const slide = snapshot?.document.presentation.slides.find(({ id }) => id === slideId);
    if (!operation || !slide || scope.kind === 'base') return operation;
    const aim = { sessionId: snapshot!.sessionId, slideId, scope, geometrySpace: 'parameter' } as const;
    const edit = { keyframeId: this.#keyframeId, scene };
    return resolveAimedOperation(operation, aim, slideOfPlan(slide, scene), edit).operation;
  }

  subscribe(listener: () => void): () => void {
    const ends = [
      this.#session.scopes.subscribe(listener),
      transportState.subscribe((state, before) => state.playback !== before.playback && listener()),
    ];
    return () => {
      for (const end of ends) end();
    };
  }

  #view(slideId: string) {
    return animationView(slideId, this.#session.scopes.getState().editing, transportState.getState().playback);
  }
}

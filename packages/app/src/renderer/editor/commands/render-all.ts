/**
 * Has all 3D objects filmed ahead, so that the next show begins at once. Until the presentation changes there is nothing
 * more to do then.
 */
import { Memo } from '@velmora/core/base/caches/carried';
import { createStore } from 'zustand/vanilla';
import type { ProjectionSlide } from '../../../shared/contracts/runtime-snapshot.ts';
import { failureSentence } from '../../session/failure-sentences.ts';
import { showNotice } from '../../session/notices.ts';
import type { RuntimeState } from '../../session/runtime-state.ts';
import { presentingBridge, runtimeNow, windowSession } from '../state/editor-page.ts';

/** The revision that is filmed, or on its way. */
export const filmedSpace = createStore<{ readonly revision: string | null }>(() => ({ revision: null }));

export async function renderAll(): Promise<void> {
  await windowSession().runtime.settle(); // all that was typed goes along
  const { snapshot, surfaceRender } = runtimeNow();
  if (!snapshot || !surfaceRender) return;
  const { revision } = surfaceRender;
  filmedSpace.setState({ revision });
  try {
    await presentingBridge().runtimeRenderAll({ sessionId: snapshot.sessionId });
  } catch (error) {
    if (filmedSpace.getState().revision === revision) filmedSpace.setState({ revision: null });
    showNotice(failureSentence(error, runtimeNow().snapshot), 'transient', { failure: true });
  }
}

export function canRenderAll({ surfaceRender }: Pick<RuntimeState, 'surfaceRender'>): boolean {
  if (!surfaceRender?.projection || surfaceRender.revision === filmedSpace.getState().revision) return false;
  return inSpace.get(surfaceRender.projection.slides, (slides) => slides.some(standsInSpace));
}

const inSpace = new Memo<readonly ProjectionSlide[], boolean>();

const standsInSpace = ({ animationScene }: ProjectionSlide): boolean =>
  animationScene?.objects.some((object) => object.type === 'model' || (object.type === 'text' && object.model)) ??
  false;

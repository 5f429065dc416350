/**
 * Which slides have 3D objects that aren't filmed for shows yet. The host films them while the author rests, and hears from
 * here when there may be something new.
 */
import { Memo } from '@velmora/core/base/caches/carried';
import { createStore } from 'zustand/vanilla';
import type { ProjectionSlide } from '../../../shared/contracts/runtime-snapshot.ts';
import type { RuntimeState } from '../../session/runtime-state.ts';
import { presentingBridge, runtimeNow, windowSession } from './editor-page.ts';

interface UnrenderedSpace {
  readonly slideIds: ReadonlySet<string>;
  /** The host hasn't looked since the presentation changed. */
  readonly isOutdated: boolean;
}

/**
 * Outdated rather than done: an empty set alone would read as if the host had found nothing left
 * to film.
 */
const NONE: UnrenderedSpace = { slideIds: new Set(), isOutdated: true };

export const unrenderedSpace = createStore<UnrenderedSpace>(() => NONE);

export function followUnrenderedSpace(): () => void {
  const look = ({ snapshot, surfaceRender }: RuntimeState): void => {
    if (!snapshot || !hasSpace({ surfaceRender })) {
      unrenderedSpace.setState(NONE);
      return;
    }
    // Only the flag changes, so the slides told last stay until the host answers. It is set before
    // the host hears of the change, so that it can't overwrite the answer.
    unrenderedSpace.setState({ isOutdated: true });
    presentingBridge().runtimeSpaceChanged({ sessionId: snapshot.sessionId });
  };
  const ends = [
    windowSession().runtime.subscribe((state, before) => {
      const isSame = state.surfaceRender?.revision === before.surfaceRender?.revision;
      if (!isSame || state.snapshot?.sessionId !== before.snapshot?.sessionId) look(state);
    }),
    presentingBridge().onUnrendered3d(({ sessionId, slideIds }) => {
      // An answer may come after another presentation has been opened; its slides would be taken
      // for those of the new one.
      if (sessionId !== runtimeNow().snapshot?.sessionId) return;
      unrenderedSpace.setState({ slideIds: new Set(slideIds), isOutdated: false });
    }),
  ];
  look(runtimeNow()); // the presentation may be there already
  return () => {
    for (const end of ends) end();
  };
}

/**
 * Until the host has looked, any 3D object is enough for a yes. Once it has answered with no
 * slides, the same presentation gives false.
 */
export function canRenderAll(runtime: Pick<RuntimeState, 'surfaceRender'>): boolean {
  const { slideIds, isOutdated } = unrenderedSpace.getState();
  return (isOutdated || slideIds.size > 0) && hasSpace(runtime);
}

/**
 * Asked again and again for the same slides, so the answer is kept under their array. Without a
 * projection there is no space.
 */
function hasSpace({ surfaceRender }: Pick<RuntimeState, 'surfaceRender'>): boolean {
  const slides = surfaceRender?.projection?.slides;
  return slides !== undefined && inSpace.get(slides, (all) => all.some(standsInSpace));
}

const inSpace = new Memo<readonly ProjectionSlide[], boolean>();

/**
 * Text counts only when it has a model; a slide without a scene counts as flat.
 */
const standsInSpace = ({ animationScene }: ProjectionSlide): boolean =>
  animationScene?.objects.some((object) => object.type === 'model' || (object.type === 'text' && object.model)) ??
  false;

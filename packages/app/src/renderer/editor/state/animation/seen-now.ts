/** The slide as its author sees it now, for whoever shows or prepares something: edits take it at their turn. */
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { renderEntryOf } from '../../../session/render-state.ts';
import type { RuntimeState } from '../../../session/runtime-state.ts';
import type { EditAim } from '../../../session/submit-edit.ts';
import { seenSlide } from '../../plans/animation/seen-slide.ts';
import { runtimeNow, windowSession } from '../editor-page.ts';
import { activeSlideOf } from '../shown-objects.ts';

/** The very same slide in Base, and otherwise the same objects for as long as nothing changes. */
export function slideSeenIn(
  state: RuntimeState,
  slide: ResolvedSlide,
  geometrySpace: EditAim['geometrySpace'] = 'parameter',
): ResolvedSlide {
  const { slideId, scope } = windowSession().scopes.getState().editing;
  if (slideId !== slide.id || scope.kind === 'base') return slide;
  const scene = renderEntryOf(state, slide.id)?.section.animationScene;
  return seenSlide(slide, { scope, geometrySpace }, scene);
}

/** The shown slide as it is drawn where its author edits: in a step objects come and go. */
export function drawnSlideNow(): ResolvedSlide | null {
  const state = runtimeNow();
  const slide = activeSlideOf(state);
  return slide && slideSeenIn(state, slide, 'canvas');
}

export function followSeenSlide(listener: () => void): () => void {
  const { runtime, scopes } = windowSession();
  const ends = [runtime.subscribe(listener), scopes.subscribe(listener)];
  return () => {
    for (const end of ends) end();
  };
}

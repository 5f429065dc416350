/** The slide as its author sees it now, for whoever shows or prepares something: edits take it at their turn. */
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { renderEntryOf } from '../../../session/render-state.ts';
import type { RuntimeState } from '../../../session/runtime-state.ts';
import type { EditAim } from '../../../session/submit-edit.ts';
import { scopeSample, seenSlide } from '../../plans/animation/seen-slide.ts';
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

/** How much larger than at rest the step makes a group. Its record has no place for that. */
export function groupScaleNow(groupId: string): number {
  const state = runtimeNow();
  const slide = activeSlideOf(state);
  const scene = slide && renderEntryOf(state, slide.id)?.section.animationScene;
  const sample = scene && scopeSample(slide, windowSession().scopes.getState().editing.scope, scene);
  const scale = sample?.value({ objectId: groupId, parameter: 'scale' });
  return typeof scale === 'number' ? scale : 1;
}

export function followSeenSlide(listener: () => void): () => void {
  const { runtime, scopes } = windowSession();
  const ends = [runtime.subscribe(listener), scopes.subscribe(listener)];
  return () => {
    for (const end of ends) end();
  };
}

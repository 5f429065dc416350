/** What the selected objects do in a step of their own. */
import { text } from '@velmora/core/interface/text/current-text';
import { samplingContext } from '@velmora/core/scene/build/slide-objects';
import type { CopySource } from '../../../shared/contracts/media.ts';
import { showNotice } from '../../session/notices.ts';
import { renderEntryOf } from '../../session/render-state.ts';
import { copyAnimation } from '../plans/animation/copying/copy.ts';
import { pasteAnimationOperation } from '../plans/animation/copying/paste.ts';
import { revealInNextStep } from '../plans/visibility.ts';
import { applyEffect, lastEffect, placeOfNewStep } from '../state/animation/chosen-effects.ts';
import { commitAnimationChange } from '../state/animation/commits.ts';
import { copiedAnimation, keepCopiedAnimation } from '../state/animation/copied-animation.ts';
import { runtimeNow } from '../state/editor-page.ts';
import { selectionNow } from '../state/selection.ts';
import { activeSlide } from '../state/shown-objects.ts';

/** The last effect that was chosen, always in a new step. */
export async function repeatLastEffect(): Promise<void> {
  // The choice is kept apart from the selection, so it can be repeated on other objects. Without
  // one the author is told; without selected objects nothing happens.
  const { choice } = lastEffect.getState();
  if (!choice) {
    showNotice(text.notices.chooseEffectFirst);
    return;
  }
  const objectIds = selectionNow()?.objectIds ?? [];
  if (objectIds.length > 0) await applyEffect(choice, { objectIds, stepId: null });
}

/** Hides the objects until the next click. */
export async function revealSelection(): Promise<void> {
  const objectIds = selectionNow()?.objectIds ?? [];
  // The place of the new step is worked out from the slide that the commit hands in, so both
  // arguments speak of the same state.
  await commitAnimationChange((slide) => revealInNextStep(slide, objectIds, placeOfNewStep(slide)), { preview: true });
}

/** Of one object; its own place in the steps is copied with it. */
export function copySelectedAnimation(): void {
  // The rest of the selection is taken apart only to tell one object from several: with two
  // selected, others has one entry and nothing is copied.
  const [objectId, ...others] = selectionNow()?.objectIds ?? [];
  const slide = activeSlide();
  const scene = slide && drawnScene(slide.id);
  const isOne = objectId !== undefined && others.length === 0;
  // Stays undefined until the slide has been drawn. The copy then fails with the same notice as a
  // wrong selection.
  const context = scene && samplingContext(scene.context, scene.actions);
  const copy = slide && context && isOne ? copyAnimation(slide, objectId, openPresentation(), context) : null;
  if (copy) keepCopiedAnimation(copy);
  else showNotice(text.notices.copyAnimationSelection);
}

export async function pasteAnimation(): Promise<void> {
  const { copy } = copiedAnimation.getState();
  if (!copy) {
    showNotice(text.notices.copyAnimationFirst);
    return;
  }
  const objectIds = selectionNow()?.objectIds ?? [];
  // The plan is made inside the callback, from the slide given there. It returns null when that
  // slide has no drawn scene or the paste is refused.
  await commitAnimationChange(
    (slide) => {
      const scene = drawnScene(slide.id);
      if (!scene) return null;
      const answer = pasteAnimationOperation({ slide, copy, objectIds, source: openPresentation(), scene });
      // An operation may bring a notice with it, while a refusal comes without an operation.
      // Either way at most one sentence is shown.
      const sentence = answer.operation ? answer.notice : answer.refusal;
      if (sentence !== undefined) showNotice(sentence);
      return answer.operation;
    },
    { preview: true, step: 'changeAnimation' },
  );
}

/** Nothing before the slide was drawn for the first time. */
const drawnScene = (slideId: string) => renderEntryOf(runtimeNow(), slideId)?.section.animationScene;

/**
 * Throws without an open presentation. Both callers come here only after they have found a drawn
 * scene. The presentation is its own root here, so both fields hold the same folder.
 */
function openPresentation(): CopySource {
  const { folder, root } = runtimeNow().snapshot!.document;
  return { folder, presentation: root, root };
}

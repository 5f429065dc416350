/** What the selected objects do in a step of their own. */
import { text } from '@velmora/core/interface/text/current-text';
import { showNotice } from '../../session/notices.ts';
import { revealInNextStep } from '../plans/visibility.ts';
import { applyEffect, lastEffect, placeOfNewStep } from '../state/animation/chosen-effects.ts';
import { commitAnimationChange } from '../state/animation/commits.ts';
import { selectionNow } from '../state/selection.ts';

/** The last effect that was chosen, always in a new step. */
export async function repeatLastEffect(): Promise<void> {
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
  await commitAnimationChange((slide) => revealInNextStep(slide, objectIds, placeOfNewStep(slide)), { preview: true });
}

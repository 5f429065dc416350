/** What steps can do with the selected objects. */
import type { MenuFlag } from '@velmora/core/interface/commands/menu-state';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { isAnimated } from '../../plans/animation/copying/copy.ts';
import { takesEffects } from '../../plans/animation/effects/choices.ts';
import { revealInNextStep } from '../../plans/visibility.ts';
import { lastEffect } from '../../state/animation/chosen-effects.ts';
import { copiedAnimation } from '../../state/animation/copied-animation.ts';
import { selectedObjectsOf } from '../../state/shown-objects.ts';

/**
 * A null slide and an empty selection lead to the same empty answer, so callers need no check of
 * their own.
 */
export interface AnimationStateInputs {
  /** Null while a theme is edited. */
  readonly slide: ResolvedSlide | null;
  readonly objectIds: readonly string[];
  readonly readOnly: boolean;
}

/**
 * The answer is partial and is meant to be spread over defaults: a flag that is left out keeps the
 * value it had. Two flags read the stores copiedAnimation and lastEffect directly, so the inputs
 * alone don't tell when the answer changes.
 */
export function animationStates({
  slide,
  objectIds,
  readOnly,
}: AnimationStateInputs): Readonly<Partial<Record<MenuFlag, boolean>>> {
  if (!slide || objectIds.length === 0) return {};
  // The length test comes first and makes the non-null assertion on the first id hold.
  const canCopyAnimation = objectIds.length === 1 && isAnimated(slide, objectIds[0]!);
  // Copying leaves the slide as it is, so this flag survives in a read-only presentation.
  if (readOnly) return { canCopyAnimation };
  return {
    canCopyAnimation,
    canPasteAnimation: copiedAnimation.getState().copy !== null,
    canRevealObjectSelection: revealInNextStep(slide, objectIds, 0, () => 'keyframe') !== null,
    canRepeatLastEffect:
      lastEffect.getState().choice !== null &&
      selectedObjectsOf(slide, objectIds).some((object) => takesEffects(object)),
  };
}

/** Why a target can't take a keyframe in a step, or an initial value before the first one. */
import type { AnimationTarget } from '@velmora/core/animation/records';
import { firstPassages, laterEntranceInitials } from '@velmora/core/animation/effects/later-entrances';
import { HIDING_PARAMETERS } from '@velmora/core/animation/effects/sampled-values';
import { presentationAnimationTargetKey } from '@velmora/core/animation/targets';
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import type { AnimationScope } from '../../../../session/edit-scope.ts';
import { slideHierarchy } from '../../../../../shared/plans/slide-hierarchy.ts';
import { effectName, stepName } from '../names.ts';

/**
 * Nothing when the target can be keyed there.
 *
 * @param slide at rest, with the curves of its effects
 */
export function keyingRefusal(
  slide: ResolvedSlide,
  scope: Exclude<AnimationScope, { kind: 'base' }>,
  target: AnimationTarget,
): string | undefined {
  const { refusals } = text.animation;
  const { objectId } = target;
  const hierarchy = slideHierarchy(slide);
  const object = hierarchy.get(objectId);
  if (!object || hierarchy.hasFlag(objectId, 'locked') || !hierarchy.isVisible(objectId)) {
    return refusals.selectionUnavailable;
  }
  const name = objectDisplayName(object);
  const place = scope.kind === 'step' ? slide.steps.findIndex(({ id }) => id === scope.stepId) : -1;
  const playing = slide.steps[place]?.effects?.find((effect) => effect.objectId === objectId);
  if (playing) return refusals.playedByEffect(effectName(playing, object), name);

  // Before it enters, its effect decides how it stands.
  const decided = laterEntranceInitials(slide, place);
  const shows = HIDING_PARAMETERS.has(target.parameter);
  if (!shows && !decided.has(presentationAnimationTargetKey(target))) return undefined;
  // Once it has come or gone, it comes back as it was left.
  const passage = firstPassages(slide.steps).get(objectId);
  const later = slide.steps.slice(place + 1).find(({ id }) => id === passage);
  const entrance = later?.effects?.find((effect) => effect.objectId === objectId && effect.kind === 'enter');
  return entrance && refusals.enteredLater(effectName(entrance, object), name, stepName(slide.steps, later!.id));
}

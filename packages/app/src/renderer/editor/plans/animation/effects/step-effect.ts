/** Whether an object can have an effect at a place among the steps, and whether anybody would see it there. */
import { samePresentationAnimationValue } from '@velmora/core/animation/effects/presets';
import { presentationAnimationTargetKey } from '@velmora/core/animation/targets';
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { slideHierarchy } from '../../../../../shared/plans/slide-hierarchy.ts';
import type { BuiltEffect, EffectBuilder } from './builders.ts';
import type { AnimatedSlide, EffectPlacement } from './placement.ts';
import { hiddenBy, unseenSentence } from './visibility-test.ts';

/** @param keyedLater what steps after this one decide already, by the keys of its targets */
export function checkStepEffect(
  slide: AnimatedSlide,
  object: SlideObject,
  { kind, build }: EffectBuilder,
  placement: EffectPlacement,
  keyedLater: () => ReadonlySet<string> = () => placement.keyedLater,
): BuiltEffect {
  const { refusals } = text.effects;
  const name = objectDisplayName(object);
  const from = placement.from(object, kind === 'enter');
  const built = build(from, object);
  if (!built) return { curves: [], refusal: refusals.cannotTake(name) };
  // The built curves stay beside the refusal, so a caller has to test refusal and not whether
  // there are curves.
  const refused = (refusal: string): BuiltEffect => ({ ...built, refusal });
  // A hold curve on a target that the placement doesn't open counts from the value found there,
  // and from its own start only if none is found.
  const startOf = ({ target, from: start, interpolation }: BuiltEffect['curves'][number]) =>
    interpolation === 'hold' && !placement.opens(target) ? (from.value(target) ?? start) : start;
  // An entrance is judged by the look it ends with, any other kind by the look it starts from.
  const set = new Map(
    built.curves.map((curve) => [
      presentationAnimationTargetKey(curve.target),
      kind === 'enter' ? curve.to : startOf(curve),
    ]),
  );
  const line = [object, ...slideHierarchy(slide).ancestorChain(object.id)];
  // Ancestors count as well as the object. The effect is refused only if something hides it at
  // every moment; values it sets itself win over those of the moment.
  const unseen = placement.moments(object).map((moment) =>
    hiddenBy(line, (target) => {
      const key = presentationAnimationTargetKey(target);
      return set.has(key) ? set.get(key) : moment?.value(target);
    }),
  );
  if (unseen[0] && unseen.every(Boolean)) return refused(unseenSentence(kind, object, unseen[0]));

  // A curve from 1 to 1 changes nothing, but with a mid value of 1.2 it does. An effect without
  // curves counts as no change.
  const changesNothing = built.curves.every(
    (curve) =>
      samePresentationAnimationValue(startOf(curve), curve.to) &&
      (!curve.mid || samePresentationAnimationValue(curve.mid.value, curve.to)),
  );
  if (changesNothing) return refused(refusals[kind === 'enter' ? 'alreadyVisible' : 'noChange'](name));
  if (kind === 'enter') {
    // Called only for entrances that have passed the checks above, so other effects never ask for
    // the later keys.
    const later = keyedLater();
    if (built.curves.some(({ target }) => later.has(presentationAnimationTargetKey(target)))) {
      return refused(refusals.animatesLater(name));
    }
    if (built.curves.some(({ target }) => placement.isGiven(target))) return refused(refusals.cannotTake(name));
  }
  return built;
}

/** What keeps an object out of sight: itself or a group around it, by one of the parameters that can. */
import { valueHidesObject } from '@velmora/core/animation/effects/entrances';
import { HIDING_PARAMETERS } from '@velmora/core/animation/effects/sampled-values';
import type { AnimationTarget, AnimationValue, EffectKind } from '@velmora/core/animation/records';
import { animatesPresentationParameter } from '@velmora/core/animation/target-values';
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import type { SlideObject } from '@velmora/core/scene/resolution-types';

export interface HiddenBy {
  readonly object: SlideObject;
  readonly parameter: string;
}

/** @param line the object and the groups around it */
export function hiddenBy(
  line: readonly SlideObject[],
  valueOf: (target: AnimationTarget) => AnimationValue | undefined,
): HiddenBy | undefined {
  for (const object of line) {
    for (const parameter of HIDING_PARAMETERS) {
      if (!animatesPresentationParameter(object, parameter)) continue;
      const target = { objectId: object.id, parameter };
      if (valueHidesObject(target, valueOf(target), valueOf)) return { object, parameter };
    }
  }
  return undefined;
}

/** Why nobody would see the effect. */
export function unseenSentence(kind: EffectKind, object: SlideObject, { object: hidden, parameter }: HiddenBy): string {
  const { refusals } = text.effects;
  if (kind !== 'enter') return refusals[kind === 'exit' ? 'alreadyHidden' : 'notVisible'](objectDisplayName(object));
  const name = objectDisplayName(hidden);
  if (parameter.startsWith('trim.')) return refusals.trimmedToNothing(name);
  if (parameter === 'wipe.progress') return refusals.wipedToNothing(name);
  return refusals.staysInvisible(name, parameter !== 'opacity');
}

/** Which objects a copied animation fits, and how words have to move for it. */
import type { AnimationTarget } from '@velmora/core/animation/records';
import { animatesPresentationParameter } from '@velmora/core/animation/target-values';
import { hasProperty } from '@velmora/core/objects/catalogue/object-properties';
import { takesSpaceParent } from '@velmora/core/objects/object-types';
import type { TextMotionKind, TextMotions } from '@velmora/core/objects/records/text-motion';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { identifyTextParagraphs } from '../../identify-paragraphs.ts';
import { takesEffects } from '../effects/choices.ts';
import type { CopiedAnimation } from './copy.ts';
import { copiedCue } from './tell-values.ts';

/**
 * Effects, animated parameters and cues are judged in turn. Any effect needs a target that takes
 * effects, and every animated parameter must suit the target, so one misfit refuses the whole
 * copy.
 */
export function takesAnimation(copy: CopiedAnimation, slide: ResolvedSlide, target: SlideObject): boolean {
  const { object, initial, steps } = copy;
  const animated = [...initial, ...steps.flatMap(({ curves }) => curves)].map((each) => each.target);
  if (steps.some(({ effect }) => effect) && !takesEffects(target)) return false;
  // Without parameters there are only effects and cues. An effect has passed the check above and
  // suffices; otherwise at least one cue must have a counterpart on the target.
  if (animated.length === 0) {
    const cues = steps.flatMap((step) => step.cues);
    const paragraphs = identifyTextParagraphs(slide, target.id)?.ids ?? [];
    const hasEffect = steps.some(({ effect }) => effect);
    return hasEffect || cues.some((cue) => copiedCue(cue, target, paragraphs) !== undefined);
  }
  // The target is judged as it would be with the copied motions, because a parameter such as
  // `enter.progress` depends on them.
  const moving = { ...target, ...copiedMotions(copy, target) } as SlideObject;
  return animated.every(
    ({ parameter }) => animatesPresentationParameter(moving, parameter) && meansTheSame(parameter, object, target),
  );
}

/** Objects in space turn and grow about three axes, the others in their plane. */
function meansTheSame(parameter: string, source: SlideObject, target: SlideObject): boolean {
  // The part before the first dot: `rotation.x` and plain `rotation` both give `rotation`.
  const head = parameter.split('.', 1)[0];
  if (head !== 'rotation' && head !== 'scale') return true;
  return takesSpaceParent(source.type) === takesSpaceParent(target.type);
}

/** How the copied words come in and go out, where the animation plays that. */
export function copiedMotions(
  { object, initial, steps }: Pick<CopiedAnimation, 'object' | 'initial' | 'steps'>,
  target: SlideObject,
): Partial<TextMotions> {
  const moves = ({ target: { parameter } }: { readonly target: AnimationTarget }, kind: TextMotionKind) =>
    parameter === `${kind}.progress`;
  // A motion is played by its progress parameter, at the start or in a curve, or by a 'pieces'
  // effect of that kind. A cue that calls a paragraph counts for 'enter' only.
  const plays = (kind: TextMotionKind): boolean =>
    initial.some((each) => moves(each, kind)) ||
    steps.some(
      ({ curves, cues, effect }) =>
        curves.some((each) => moves(each, kind)) ||
        (effect?.effect === 'pieces' && effect.kind === kind) ||
        (kind === 'enter' && cues.some(({ cue }) => cue.type === 'paragraph')),
    );
  const motions = (['enter', 'exit'] as const).flatMap((kind) => {
    const motion = (object as Partial<TextMotions>)[kind];
    // All three must hold: the source has the motion, the target's type has such a property, and
    // the animation uses it. Otherwise the kind is left out, so spreading the result keeps the
    // target's own motion.
    return motion && hasProperty(target.type, kind) && plays(kind) ? [[kind, motion] as const] : [];
  });
  return Object.fromEntries(motions);
}

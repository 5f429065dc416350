/** Takes something away from an object together with the animation that speaks of it. */
import { authoredAnimation } from '@velmora/core/animation/effects/expansion';
import type { AnimationTarget } from '@velmora/core/animation/records';
import { joinOperations, type OperationRecord } from '@velmora/core/edits/operations';
import { constraintStrengthParameter } from '@velmora/core/objects/catalogue/animation-parameters';
import type { ObjectProperty } from '@velmora/core/objects/catalogue/object-properties';
import type { Constraint } from '@velmora/core/objects/records/property-values';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';

type AnimatedSlide = Pick<ResolvedSlide, 'id' | 'objects' | 'initial' | 'steps' | 'heldAnimation'>;

/** @param constraintId takes this one off the object's `constraints` and leaves the others */
export function removePropertyOperation(
  slide: AnimatedSlide,
  objectId: string,
  property: ObjectProperty,
  constraintId?: string,
): OperationRecord | null {
  // The object is looked up first, so an unknown id yields null before any removal is built.
  const object = slide.objects.find(({ id }) => id === objectId);
  if (!object) return null;
  const { constraints = [] } = object as { readonly constraints?: readonly Constraint[] };
  // Without a `constraintId` nothing is left and the property is cleared whole. With one, the
  // remaining list is written back under `property`, so the caller has to pass the property that
  // holds the constraints.
  const left = constraintId === undefined ? [] : constraints.filter(({ id }) => id !== constraintId);
  // A single constraint is animated through its strength, so only that parameter's keyframes go;
  // those of the other constraints stay.
  const removed = constraintId === undefined ? property : constraintStrengthParameter(constraintId);
  // Joined into one operation, so that the value and its animation go together. Taking off the
  // last constraint leaves an empty list, which clears the property instead of storing an empty
  // array.
  return joinOperations([
    ...animationRemovals(slide, objectId, [removed]),
    {
      type: 'updateObjectProperties',
      slideId: slide.id,
      objectId,
      changes: [left.length > 0 ? { property, value: left } : { property, value: null, clear: true }],
    },
  ]);
}

/** @param parameters with everything inside of them: `size` means `size.x`, too */
export function animationRemovals(
  slide: AnimatedSlide,
  objectId: string,
  parameters: readonly string[],
): readonly OperationRecord[] {
  const { id: slideId } = slide;
  const { steps, initial } = authoredAnimation(slide);
  // The dot keeps names apart that merely begin alike: `size` takes `size.x` with it, but not a
  // parameter such as `sizeMode`.
  const isGone = (target: AnimationTarget): boolean =>
    target.objectId === objectId &&
    parameters.some((each) => target.parameter === each || target.parameter.startsWith(`${each}.`));
  // Keyframes are removed by mapping their ids to null, with one operation per step; steps that
  // lose nothing get none.
  const updates = steps.flatMap(({ id: stepId, curves }): OperationRecord[] => {
    const keyframes = curves.filter(({ target }) => isGone(target)).flatMap((curve) => curve.keyframes);
    if (keyframes.length === 0) return [];
    return [
      { type: 'updateStep', slideId, stepId, keyframes: Object.fromEntries(keyframes.map(({ id }) => [id, null])) },
    ];
  });
  // Starting values are kept apart from the steps and need a removal of their own.
  const values = initial.flatMap(({ target }) => (isGone(target) ? [{ target, value: null }] : []));
  return values.length === 0 ? updates : [...updates, { type: 'updateInitial', slideId, values }];
}

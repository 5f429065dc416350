/** Blurs that are larger than a slide of this size draws them. */
import { lazily } from '../../base/caches/carried.ts';
import { objectBlurLimit } from '../../objects/catalogue/common.ts';
import { isClipSource } from '../../objects/geometry/masks.ts';
import { ObjectHierarchy } from '../../objects/hierarchy.ts';
import type { FilePlace } from '../../presentation/file/places.ts';
import { propertyPlace } from '../inherit/provenance.ts';
import type { ResolvedSlide } from '../resolution-types.ts';
import type { AnimatedValue } from './animated-values.ts';
import { pushPlacedWarning, type CheckContext } from './placed-warnings.ts';

/**
 * Compares the blur that each object has at rest, and then each animated blur, with one limit that
 * follows from the master's slide size. Objects that aren't drawn are passed over.
 */
export function checkEffectSizes(
  context: CheckContext,
  slide: ResolvedSlide,
  animated: readonly AnimatedValue[],
): void {
  const { objects } = slide;
  const maximum = objectBlurLimit(context.theme.master.size);
  // A mask clips instead of being drawn, but one whose `useAsMask` is animated may be drawn at
  // some moment, so its blur counts.
  const unmasked = new Set(
    animated.flatMap(({ target }) => (target.parameter === 'useAsMask' ? [target.objectId] : [])),
  );
  const hierarchy = lazily(() => new ObjectHierarchy(objects));
  const hasHidden = objects.some((object) => 'visible' in object && object.visible === false);
  // Put off until a blur exceeds the limit. The hierarchy is put off further, until some object is
  // hidden; without one, visibility needs no look at the groups.
  const drawn = lazily(
    () =>
      new Set(
        objects.flatMap((object) => {
          const isDrawn = !isClipSource(object) || unmasked.has(object.id);
          return isDrawn && (!hasHidden || hierarchy().isVisible(object.id)) ? [object.id] : [];
        }),
      ),
  );
  const check = (
    id: string,
    value: unknown,
    where: { readonly place: 'object' | 'start' | 'step'; readonly step?: string },
    place: FilePlace | undefined,
  ) => {
    // The limit itself is allowed: with a maximum of 100, 100 is silent and 101 is told. `drawn()`
    // comes last so that slides with moderate blurs don't build the set.
    if (typeof value !== 'number' || value <= maximum || !drawn().has(id)) return;
    const message = {
      code: 'scene.effect-size-limit',
      values: { ...where, id, effect: 'blur', value, maximum },
    } as const;
    pushPlacedWarning(context, 'effect-size-limit', message, place, { objectId: id, property: 'blur' });
  };
  for (const object of objects) {
    if ('blur' in object)
      check(object.id, object.blur, { place: 'object' }, propertyPlace(slide, object, 'blur')?.place);
  }
  for (const { target, value, place, step } of animated) {
    if (target.parameter !== 'blur') continue;
    // A value without a step is a start value, and the message then names no step.
    check(target.objectId, value, step === undefined ? { place: 'start' } : { place: 'step', step }, place);
  }
}

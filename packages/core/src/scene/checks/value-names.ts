/** Names in the animation that the theme doesn't know: colour roles and text styles. */
import type { AnimationTarget, AnimationValue } from '../../animation/records.ts';
import { animationValueToSource } from '../../animation/target-values.ts';
import { ownEntry } from '../../base/data/plain-data.ts';
import { OBJECT_PROPERTY_DESCRIPTORS, type ObjectProperty } from '../../objects/catalogue/object-properties.ts';
import { propertyValueFormat } from '../../objects/catalogue/property-formats.ts';
import type { ObjectType } from '../../objects/object-types.ts';
import { schemeColorRoles, selectedScheme } from '../../themes/schemes.ts';
import type { ResolvedSlide } from '../resolution-types.ts';
import type { AnimatedValue } from './animated-values.ts';
import { colorsInValue, type ValueColor } from './colors-in-values.ts';
import { pushPlacedWarning, type CheckContext } from './placed-warnings.ts';

export function checkAnimatedNames(
  context: CheckContext,
  slide: ResolvedSlide,
  animated: readonly AnimatedValue[],
): void {
  if (animated.length === 0) return;
  const { master } = context.theme;
  const scheme = selectedScheme(master, slide.scheme);
  // Without a selected scheme no role is known, and each role name in the animation is then
  // reported.
  const roles = scheme ? schemeColorRoles(scheme) : {};
  const types = new Map(slide.objects.map(({ id, type }) => [id, type]));
  for (const { target, value, place } of animated) {
    const about = { objectId: target.objectId, property: target.parameter };
    // An object that isn't on the slide has no type here; `animatedColors` accepts that and passes
    // it on to the choice of format.
    for (const { color: role } of animatedColors(target, value, types.get(target.objectId))) {
      // A value that starts with # is a colour itself and not a name. `ownEntry` keeps names such
      // as `constructor` from being found on the prototype.
      if (role.startsWith('#') || ownEntry(roles, role) !== undefined) continue;
      pushPlacedWarning(
        context,
        'unknown-color-role',
        { code: 'scene.role-undeclared', values: { role } },
        place,
        about,
      );
    }
  }
  // A second pass, so all warnings about colours come before those about text styles. Styles are
  // looked up in the master and don't depend on the scheme.
  for (const { target, value, place } of animated) {
    if (target.parameter !== 'textStyle' || typeof value !== 'string') continue;
    if (ownEntry(master.textStyles, value) !== undefined) continue;
    const message = { code: 'scene.text-style-undeclared', values: { style: value } } as const;
    const about = { objectId: target.objectId, property: target.parameter };
    pushPlacedWarning(context, 'unknown-text-style', message, place, about);
  }
}

/**
 * The format of the property tells where colours stand in a value, so the value is first turned
 * into its source form and then searched by that format.
 */
export function animatedColors(
  target: AnimationTarget,
  value: AnimationValue,
  type: ObjectType | undefined,
): readonly ValueColor[] {
  const { parameter } = target;
  // A parameter that is no object property has no format and yields no colours. The test is also
  // what makes the cast below hold.
  if (!Object.hasOwn(OBJECT_PROPERTY_DESCRIPTORS, parameter)) return [];
  return colorsInValue(propertyValueFormat(parameter as ObjectProperty, type), animationValueToSource(target, value));
}

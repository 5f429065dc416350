/** What the interface calls an animated parameter, as rows of the timeline and sentences about keyframes show it. */
import { constraintStrengthParameter } from '../../objects/catalogue/animation-parameters.ts';
import type { ObjectType } from '../../objects/object-types.ts';
import type { ObjectRecord } from '../../objects/records/object-record.ts';
import type { Constraint } from '../../objects/records/property-values.ts';
import { text } from '../text/current-text.ts';
import { propertyKeyName } from './property-names.ts';

/**
 * Nothing for a parameter without a name, such as the strength of a constraint that the object doesn't have.
 *
 * @param type of the object, where that is known without it
 */
export function parameterLabel(
  parameter: string,
  type?: ObjectType,
  object?: Pick<ObjectRecord, 'type'> & { readonly constraints?: readonly Constraint[] },
): string | undefined {
  const constraint = object?.constraints?.find(({ id }) => constraintStrengthParameter(id) === parameter);
  return constraint ? constraintStrengthLabel(constraint.type) : propertyKeyName(parameter, type ?? object?.type);
}

export function constraintStrengthLabel(type: Constraint['type']): string {
  const { aimStrength, positionStrength, squashAndStretchStrength } = text.inspector.propertyNames;
  return { aim: aimStrength, position: positionStrength, 'squash-and-stretch': squashAndStretchStrength }[type];
}

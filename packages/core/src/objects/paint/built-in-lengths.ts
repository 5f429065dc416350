/** The lengths that objects show where they set none: the defaults of their kind, at the scale of the theme. */
import { descriptorDefault } from '../catalogue/defaults.ts';
import type { ObjectProperty } from '../catalogue/object-properties.ts';
import type { ObjectType } from '../object-types.ts';

/** The length that the object sets for a property, else the default of its kind as the object shows it. */
export function fittedBuiltInLength<Property extends 'inset' | 'strokeWeight'>(
  type: ObjectType,
  object: { readonly [Key in Property]?: number } & { readonly fitScale?: number },
  property: Property,
  defaultScale: number,
): number {
  return object[property] ?? builtInLength(type, property, defaultScale) * (object.fitScale ?? 1);
}

/** The default of a length, 0 where the kind has none. */
export function builtInLength(type: ObjectType, property: ObjectProperty, defaultScale: number): number {
  return (descriptorDefault(type, property, defaultScale) as number | undefined) ?? 0;
}

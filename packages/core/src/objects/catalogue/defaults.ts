/**
 * What a property is where an object doesn't set it.
 *
 * Two questions differ. What does the object show? A default, with its lengths at the scale of the theme. And may a
 * value be left out of the file? Only if reading the file again gives the same value whatever stands around it.
 */
import { isRecord, sameData } from '../../base/data/plain-data.ts';
import { millionths } from '../../base/numbers/rounding.ts';
import type { NumberDomain } from '../../values/formats.ts';
import type { LightType, ObjectType } from '../object-types.ts';
import { OBJECT_PROPERTY_DESCRIPTORS, type ObjectProperty } from './object-properties.ts';
import { propertyNumberDomain } from './property-formats.ts';

/** The default of a property for a kind; nothing where it has none or where it follows from other values. */
export function descriptorDefault(type: ObjectType, property: ObjectProperty, defaultScale = 1): unknown {
  const { defaultValue, defaultsByType } = OBJECT_PROPERTY_DESCRIPTORS[property];
  const value = defaultsByType && Object.hasOwn(defaultsByType, type) ? defaultsByType[type] : defaultValue;
  return defaultScale === 1 ? value : withLengths(type, property, value, (length) => millionths(length * defaultScale));
}

/** The answer for a value that has to be written, whatever it is. */
export const NO_CANONICAL_DEFAULT: unique symbol = Symbol('no canonical default');

interface JudgedObject {
  readonly type: ObjectType;
  readonly textStyle?: string;
  readonly lightType?: LightType;
}

/** The value that a file may leave out for this object. */
export function objectPropertyDefault(
  object: JudgedObject,
  property: ObjectProperty,
  styled = hasTextStyle(object),
  lightType = object.lightType,
): unknown {
  const { type } = object;
  const { types, fromTextStyle, required } = OBJECT_PROPERTY_DESCRIPTORS[property];
  const isRequired = required === true || (lightType && required?.includes(lightType));
  if (!types.includes(type) || isRequired || (styled && fromTextStyle)) return NO_CANONICAL_DEFAULT;

  if (property === 'anchorPoint') return NO_CANONICAL_DEFAULT; // a text that grows has another one
  if (property === 'align' && type !== 'chart') return NO_CANONICAL_DEFAULT; // it follows the direction of the words

  const value = descriptorDefault(type, property);
  return value === undefined || holdsLength(type, property, value) ? NO_CANONICAL_DEFAULT : value;
}

export function hasTextStyle(object: { readonly textStyle?: string }): boolean {
  return Boolean(object.textStyle);
}

/** The value as a record in memory keeps it: nothing for one that goes without saying. */
export function keptPropertyValue<Value>(
  type: ObjectType,
  property: ObjectProperty,
  value: Value | undefined,
  lightType?: LightType,
): Value | undefined {
  return sameData(value, objectPropertyDefault({ type }, property, false, lightType)) ? undefined : value;
}

/** Under another default scale the object would show another length. Only 0 stays what it is. */
function holdsLength(type: ObjectType, property: ObjectProperty, value: unknown): boolean {
  return !sameData(
    value,
    withLengths(type, property, value, (length) => length * 2),
  );
}

function withLengths(
  type: ObjectType,
  property: ObjectProperty,
  value: unknown,
  scaled: (length: number) => number,
): unknown {
  if (isRecord(value)) {
    const ranges = OBJECT_PROPERTY_DESCRIPTORS[property].numericComponents ?? {};
    return Object.fromEntries(Object.entries(value).map(([key, part]) => [key, withLength(ranges[key], part, scaled)]));
  }
  return withLength(propertyNumberDomain(property, type), value, scaled);
}

function withLength(range: NumberDomain | undefined, value: unknown, scaled: (length: number) => number): unknown {
  return typeof value === 'number' && range?.exponent === 1 ? scaled(value) : value;
}

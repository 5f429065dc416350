/**
 * What a property may hold, as a value format or as the range of its numbers.
 *
 * A format is made once for everyone who asks, since schemas and readers keep what they derive from it beside it.
 */
import { Memo } from '../../base/caches/carried.ts';
import { kebabCaseKey } from '../../base/text/keys.ts';
import {
  formatNumber,
  formatWords,
  type AnyOfFormat,
  type ListFormat,
  type NumberDomain,
  type NumberFormat,
  type RecordFormat,
  type ValueFormat,
  type WordsFormat,
} from '../../values/formats.ts';
import { isAxisScaledObjectType, takesSpaceParent, type LightType, type ObjectType } from '../object-types.ts';
import type { PropertyDescriptor } from './descriptor.ts';
import { NO_GROWN_SIDES, type GrownSides } from './grown-sides.ts';
import {
  OBJECT_PROPERTIES,
  OBJECT_PROPERTY_DESCRIPTORS,
  propertyOfSourceKey,
  type ObjectProperty,
} from './object-properties.ts';
import {
  frameFormat,
  partialRecordFormat,
  positionFormat,
  rotationFormat,
  scaleFormat,
  type RotationMode,
} from './spatial-values.ts';

/** What files hold under a property's key; without a kind, whatever any kind's files hold there. */
export function propertyValueFormat(
  property: ObjectProperty,
  type?: ObjectType,
  lightType?: LightType,
  theme = false,
): ValueFormat | undefined {
  const descriptor: PropertyDescriptor = OBJECT_PROPERTY_DESCRIPTORS[property];
  const { themeValue, value, valueByType, numericItems } = descriptor;
  if (theme && themeValue) return themeValue;
  if (value) {
    if (type) return valueByType?.[type] ?? value;
    return valueByType ? unions.get(descriptor, valueOfAnyType) : value;
  }
  const domain = propertyNumberDomain(property, type, lightType);
  if (domain) return numberFormats.get(domain, formatNumber);
  if (numericItems) return listFormats.get(numericItems, listOfNumbers);
  const words = (type && descriptor.valuesByType?.[type]) ?? descriptor.values;
  return words && wordsFormats.get(words, wordsOf);
}

const unions = new Memo<PropertyDescriptor, AnyOfFormat>();
const numberFormats = new Memo<NumberDomain, NumberFormat>();
const listFormats = new Memo<NumberDomain, ListFormat>();
const wordsFormats = new Memo<readonly string[], WordsFormat>();

function valueOfAnyType({ value, valueByType = {} }: PropertyDescriptor): AnyOfFormat {
  const formats = [value!, ...Object.values(valueByType)];
  return { kind: 'any-of', of: [...new Set(formats.flatMap((each) => (each.kind === 'any-of' ? each.of : [each])))] };
}

function listOfNumbers(items: NumberDomain): ListFormat {
  return { kind: 'list', item: numberFormats.get(items, formatNumber) };
}

function wordsOf(words: readonly string[]): WordsFormat {
  return formatWords(words);
}

/** The range of a property that is one number. What a type of light says counts before what its kind says. */
export function propertyNumberDomain(
  property: ObjectProperty,
  type?: ObjectType,
  lightType?: LightType,
): NumberDomain | undefined {
  const { numeric, numericByType, numericByLightType } = OBJECT_PROPERTY_DESCRIPTORS[property];
  return (lightType && numericByLightType?.[lightType]) ?? (type && numericByType?.[type]) ?? numeric;
}

/** The range of a property's number, of one number inside its record, or of the items of its list. */
export function numberBounds(
  property: ObjectProperty,
  type?: ObjectType,
  component?: string,
  lightType?: LightType,
): NumberDomain | undefined {
  const { numericComponents, numericItems } = OBJECT_PROPERTY_DESCRIPTORS[property];
  if (component !== undefined) return numericComponents?.[component];
  return propertyNumberDomain(property, type, lightType) ?? numericItems;
}

/** Whether the property changes anything on the slide. Some kinds only keep what their files say. */
export function draws(type: ObjectType, property: ObjectProperty, lightType?: LightType): boolean {
  const { types, undrawn, lightTypes } = OBJECT_PROPERTY_DESCRIPTORS[property];
  if (!types.includes(type) || undrawn?.includes(type)) return false;
  return !lightType || !lightTypes || lightTypes.includes(lightType);
}

/** A number that changes when its object grows. */
export interface ScaledNumber {
  readonly property: ObjectProperty;
  readonly sourceKey: string;
  /** The number's place inside the property's record. */
  readonly component?: { readonly name: string; readonly sourceKey: string };
  /** The numbers are the items of a list. */
  readonly items?: true;
  readonly domain: NumberDomain;
  /** The power of the growth by which it is multiplied; 1 for a length. */
  readonly exponent: number;
}

/** The numbers of a kind that change when an object grows; without a kind, those of all. */
export function objectScaledNumbers(type?: ObjectType, lightType?: LightType): ScaledNumber[] {
  return OBJECT_PROPERTIES.filter(
    (property) => !type || OBJECT_PROPERTY_DESCRIPTORS[property].types.includes(type),
  ).flatMap((property) => scaledNumbersOfProperty(property, type, lightType));
}

function scaledNumbersOfProperty(property: ObjectProperty, type?: ObjectType, lightType?: LightType): ScaledNumber[] {
  const { sourceKey, numericItems, numericComponents } = OBJECT_PROPERTY_DESCRIPTORS[property];
  const domain = propertyNumberDomain(property, type, lightType);
  const isDescribed = domain ?? numericItems ?? numericComponents;
  const components = isDescribed
    ? Object.entries(numericComponents ?? {}).map(([name, range]) => [name, kebabCaseKey(name), range] as const)
    : numbersInside(propertyValueFormat(property, type, lightType)).map(
        ([path, range]) => [path, path, range] as const,
      );

  const numbers: Omit<ScaledNumber, 'exponent' | 'property' | 'sourceKey'>[] = [
    ...(domain ? [{ domain }] : []),
    ...(numericItems ? [{ items: true as const, domain: numericItems }] : []),
    ...components.map(([name, key, range]) => ({ component: { name, sourceKey: key }, domain: range })),
  ];
  return numbers.flatMap((number) => {
    const exponent = number.domain.exponent ?? number.domain.meterExponent;
    return exponent === undefined ? [] : [{ property, sourceKey, ...number, exponent }];
  });
}

/** The numbers of a record by their dotted paths. Those in lists belong to no single place. */
function numbersInside(format: ValueFormat | undefined, path = ''): (readonly [string, NumberDomain])[] {
  switch (format?.kind) {
    case 'number':
      return [[path, format.domain]];
    case 'record':
      return Object.entries(format.fields).flatMap(([key, { value }]) =>
        numbersInside(value, path ? `${path}.${key}` : key),
      );
    case 'one-of':
      return Object.values(format.records).flatMap((record) => numbersInside(record, path));
    case 'any-of':
      return format.of.flatMap((each) => numbersInside(each, path));
    default:
      return [];
  }
}

/** What an override may hold that changes only parts of a record; nothing for keys that are taken whole. */
export function partialPropertyFormat(
  sourceKey: string,
  type: ObjectType,
  rotationMode?: RotationMode,
  grows: GrownSides = NO_GROWN_SIDES,
): RecordFormat | undefined {
  const whole = wholeRecordFormat(sourceKey, type, rotationMode, grows);
  return whole?.kind === 'record' ? partialFormats.get(whole, partialRecordFormat) : undefined;
}

const partialFormats = new Memo<RecordFormat, RecordFormat>();

function wholeRecordFormat(
  sourceKey: string,
  type: ObjectType,
  rotationMode: RotationMode,
  grows: GrownSides,
): ValueFormat | undefined {
  switch (sourceKey) {
    case 'frame':
      return frameFormat(type, grows);
    case 'position':
      return positionFormat(type);
    case 'rotation':
      return takesSpaceParent(type) && rotationMode !== 'quaternion' ? rotationFormat(type) : undefined;
    case 'scale':
      return isAxisScaledObjectType(type) || type === 'model' || type === 'light' ? scaleFormat(type) : undefined;
    case 'anchor-point':
    case 'point-of-interest':
    case 'render-effects':
    case 'size':
    case 'tail':
    case 'tilt':
      return propertyValueFormat(propertyOfSourceKey(sourceKey)!);
    default:
      return undefined;
  }
}

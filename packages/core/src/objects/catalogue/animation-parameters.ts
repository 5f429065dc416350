/**
 * What can be animated on an object. A parameter is a property or a part of one, named by its path in memory, such as
 * `wipe.progress`.
 */
import { ownEntry } from '../../base/data/plain-data.ts';
import { formatRequiredKeys, type NumberDomain } from '../../values/formats.ts';
import { isAxisScaledObjectType, takesFlatParentInverse, takesSpaceParent, type ObjectType } from '../object-types.ts';
import type { ObjectRecord } from '../records/object-record.ts';
import type { CataloguedProperty } from './descriptor.ts';
import { coordinate, degrees, fraction, length } from './number-domains.ts';
import { PRESENTATION_OBJECT_SOURCE_KEYS } from './object-keys.ts';
import { OBJECT_PROPERTIES, OBJECT_PROPERTY_DESCRIPTORS, type ObjectProperty } from './object-properties.ts';
import { draws, numberBounds } from './property-formats.ts';
import { FLAT_SCALE_VALUE, SPACE_SCALE_VALUE } from './spatial-values.ts';

/** The parameters of an object: its place and its constraints first, then its properties. */
export function presentationAnimationParameters(object: ObjectRecord): string[] {
  const { type } = object;
  const lightType = 'lightType' in object ? object.lightType : undefined;
  return [
    ...(PRESENTATION_OBJECT_SOURCE_KEYS[type].has('visible') ? ['visible'] : []),
    ...placeParameters(object),
    ...('constraints' in object ? object.constraints.map(({ id }) => constraintStrengthParameter(id)) : []),
    ...OBJECT_PROPERTIES.filter((property) => draws(type, property, lightType)).flatMap(propertyParameters),
  ];
}

/** The parameter for how strongly a constraint of a model or the camera holds. */
export function constraintStrengthParameter(id: string): string {
  return `constraints.${id}`;
}

function propertyParameters(property: ObjectProperty): string[] {
  const { animation } = OBJECT_PROPERTY_DESCRIPTORS[property];
  if (animation === false) return [];
  return typeof animation === 'string' ? [property] : animation.components.map((part) => `${property}.${part}`);
}

function placeParameters(object: ObjectRecord): string[] {
  const { type } = object;
  if (type === 'floor') return ['position.y'];
  if (takesSpaceParent(type)) {
    const isQuaternion = 'rotationMode' in object && object.rotationMode === 'quaternion';
    return [
      ...SPACE_POSITION,
      ...(isQuaternion ? ['rotation'] : ['rotation.x', 'rotation.y', 'rotation.z']),
      ...(type === 'model' || type === 'light' ? ['scale.x', 'scale.y', 'scale.z'] : []),
    ];
  }
  return [...framePlace(type), ...(takesFlatParentInverse(type) ? flatMoves(type) : [])];
}

const SPACE_POSITION = ['position.xyz', 'position.x', 'position.y', 'position.z'];
const FRAME_POSITION = ['frame.position', 'frame.x', 'frame.y'];

function framePlace(type: ObjectType): string[] {
  if (type === 'line') return ['start.x', 'start.y', 'end.x', 'end.y'];
  if (type === 'audio' || !PRESENTATION_OBJECT_SOURCE_KEYS[type].has('frame')) return [];
  // Words and tables would be laid out anew at every moment.
  return type === 'text' || type === 'table' ? FRAME_POSITION : [...FRAME_POSITION, 'frame.width', 'frame.height'];
}

function flatMoves(type: ObjectType): string[] {
  return [
    'translation',
    'translation.x',
    'translation.y',
    ...(type === 'line' ? [] : ['rotation']),
    ...(isAxisScaledObjectType(type) ? ['scale.x', 'scale.y'] : ['scale']),
  ];
}

/** The range in which a sampled number of the parameter stays, however far its easing swings. */
export function parameterBounds(parameter: string, type: ObjectType): NumberDomain | undefined {
  const dot = parameter.indexOf('.');
  const [head, part] = dot < 0 ? [parameter, undefined] : [parameter.slice(0, dot), parameter.slice(dot + 1)];
  if (head === 'constraints') return fraction;
  if (head === 'scale') return takesSpaceParent(type) ? SPACE_SCALE_VALUE : FLAT_SCALE_VALUE;
  if (head === 'rotation') return degrees;
  if (part === 'width' || part === 'height') return length(0);
  if (PLACES.has(head)) return coordinate;
  return Object.hasOwn(OBJECT_PROPERTY_DESCRIPTORS, head)
    ? numberBounds(head as ObjectProperty, type, part)
    : undefined;
}

const PLACES: ReadonlySet<string> = new Set(['frame', 'translation', 'position', 'start', 'end']);

/**
 * The record that an object must hold before a part of it can move, such as the repeater of `repeater.scale`. Other
 * records have a default to move from.
 */
export function neededAnimationSetting(
  object: ObjectRecord,
  parameter: string,
): { readonly key: string; readonly required: readonly string[] } | undefined {
  const property = parameter.split('.', 1)[0]!;
  const descriptor = ownEntry<CataloguedProperty>(OBJECT_PROPERTY_DESCRIPTORS, property);
  if (!descriptor || property === parameter || property in object) return undefined;
  const { sourceKey, value, defaultValue } = descriptor;
  return value && defaultValue === undefined ? { key: sourceKey, required: formatRequiredKeys(value) } : undefined;
}

/**
 * What targets hold: which objects have a target, which kind of value it takes, and the value in its one form.
 *
 * A step is often read before anybody knows its objects. A value is then judged as any kind of object could hold it,
 * and once more when the slide has its objects.
 */
import { Memo } from '../base/caches/carried.ts';
import { isRecord } from '../base/data/plain-data.ts';
import { camelCaseKeys } from '../base/text/keys.ts';
import { validStableId } from '../base/text/stable-ids.ts';
import type { KeyPath } from '../messages/any-message.ts';
import { coded, placedRefusal, refusal, unknownValue } from '../messages/author-message.ts';
import {
  constraintStrengthParameter,
  neededAnimationSetting,
  parameterBounds,
  presentationAnimationParameters,
} from '../objects/catalogue/animation-parameters.ts';
import type { AnimationKind } from '../objects/catalogue/descriptor.ts';
import {
  hasProperty,
  OBJECT_PROPERTY_DESCRIPTORS,
  type ObjectProperty,
} from '../objects/catalogue/object-properties.ts';
import { propertyValueFormat } from '../objects/catalogue/property-formats.ts';
import {
  canonicalSlidePoint,
  canonicalSourceForms,
  canonicalSpaceRotation,
} from '../objects/catalogue/spatial-values.ts';
import { PRESENTATION_OBJECT_TYPES, takesSpaceParent, type ObjectType } from '../objects/object-types.ts';
import type { ObjectRecord } from '../objects/records/object-record.ts';
import { readObjectKey, sourceOfEdit } from '../objects/records/read-object-key.ts';
import { fillFromSource } from '../values/colors.ts';
import type { FormatReading } from '../values/format-reading.ts';
import { FORMAT_BOOLEAN, type NumberDomain } from '../values/formats.ts';
import { requireStableId } from '../values/ids.ts';
import { readFormatNumber, readFormatValue } from '../values/read-value.ts';
import { assertFormatKeys } from '../values/record-keys.ts';
import type { AnimationTarget, AnimationValue } from './records.ts';
import { isPresentationPointParameter } from './targets.ts';

// Targets

const TARGET_KEYS = ['objectId', 'parameter'] as const;

/** The target, whatever objects there are. */
export function canonicalPresentationAnimationTargetSyntax(target: unknown, at: KeyPath): AnimationTarget {
  if (!isRecord(target)) throw refusal(TypeError, at, { kind: 'record', keys: TARGET_KEYS });
  assertFormatKeys(target, TARGET_KEYS, TARGET_KEYS, at);
  const { objectId, parameter } = target;
  requireStableId(objectId, [...at, 'objectId']);
  requireAnimationParameter(parameter, [...at, 'parameter']);
  return { objectId, parameter };
}

/** Refuses what no object can animate. A newer version could know it. */
export function requireAnimationParameter(parameter: unknown, at: KeyPath): asserts parameter is string {
  if (typeof parameter === 'string' && isAnimationParameter(parameter)) return;
  if (typeof parameter !== 'string') throw refusal(TypeError, at, { kind: 'text' });
  throw unknownValue(placedRefusal(new TypeError(), { code: 'animation.parameter', values: { at, parameter } }, at));
}

export function isAnimationParameter(parameter: string): boolean {
  return PARAMETERS.has(parameter) || isConstraintParameter(parameter);
}

/** Whether the parameter says how strongly a constraint holds. */
export function isConstraintParameter(parameter: string): boolean {
  return parameter.startsWith(CONSTRAINTS) && validStableId(parameter.slice(CONSTRAINTS.length));
}

const CONSTRAINTS = constraintStrengthParameter('');

/** All that objects of any kind can animate, but for their constraints. */
const PARAMETERS: ReadonlySet<string> = new Set(
  PRESENTATION_OBJECT_TYPES.flatMap((type) =>
    [{ type }, { type, rotationMode: 'quaternion' }].flatMap((object) =>
      presentationAnimationParameters(object as unknown as ObjectRecord),
    ),
  ),
);

/** The target as the object has it. Refuses what the object can't animate, or not without a setting it lacks. */
export function canonicalPresentationAnimationTarget(
  target: AnimationTarget,
  object: ObjectRecord | undefined,
): AnimationTarget {
  const { objectId: id, parameter } = target;
  if (!object) throw coded(new TypeError(), { code: 'animation.object-unknown', values: { id } });
  if (!parametersOf(object).has(parameter)) {
    const { type } = object;
    throw coded(new TypeError(), { code: 'animation.parameter-type', values: { parameter, type, id } });
  }
  const needed = neededAnimationSetting(object, parameter);
  if (needed) throw coded(new TypeError(), { code: 'animation.setting-needed', values: { id, ...needed } });
  return target;
}

/** Whether the parameter can be animated on the object as it is. */
export function animatesPresentationParameter(object: ObjectRecord, parameter: string): boolean {
  return parametersOf(object).has(parameter) && !neededAnimationSetting(object, parameter);
}

function parametersOf(object: ObjectRecord): ReadonlySet<string> {
  return parameterSets.get(object, (record) => new Set(presentationAnimationParameters(record)));
}

const parameterSets = new Memo<ObjectRecord, ReadonlySet<string>>();

// Kinds of values

/** How two values of a target are mixed. */
export type AnimationValueKind = AnimationKind | 'point' | 'space-rotation';

export function animationValueKind(
  { parameter }: Pick<AnimationTarget, 'parameter'>,
  type?: ObjectType,
): AnimationValueKind {
  if (parameter === 'visible') return 'discrete';
  if (isPresentationPointParameter(parameter)) return 'point';
  if (parameter === 'rotation' && type && takesSpaceParent(type)) return 'space-rotation';
  if (parameter === 'rotation' || parameter === 'scale' || parameter.includes('.')) return 'number';
  if (!isProperty(parameter)) return 'discrete';
  const { animation } = OBJECT_PROPERTY_DESCRIPTORS[parameter];
  if (typeof animation !== 'string') return 'discrete';
  return animation === 'paint' && type && propertyValueFormat(parameter, type)?.kind === 'text' ? 'color' : animation;
}

/** Scales may change at an even rate of zoom. */
export function isScaleParameter(parameter: string): boolean {
  return SCALES.has(parameter);
}

const SCALES: ReadonlySet<string> = new Set(['scale', 'scale.x', 'scale.y', 'scale.z', 'crop.scale']);

function isProperty(parameter: string): parameter is ObjectProperty {
  return Object.hasOwn(OBJECT_PROPERTY_DESCRIPTORS, parameter);
}

// Values

export interface ValueSituation {
  /** The kind of the object, when it is known. */
  readonly type?: ObjectType | undefined;
  /** The value is spelled as files do it, and not as in memory. */
  readonly spelling?: 'file' | undefined;
  readonly reading?: FormatReading | undefined;
}

/** The value as the target keeps it, or a refusal. */
export function canonicalPresentationAnimationValueSyntax(
  value: unknown,
  { parameter }: Pick<AnimationTarget, 'parameter'>,
  at: KeyPath,
  situation: ValueSituation = {},
): AnimationValue {
  const { type, reading } = situation;
  if (parameter === 'visible') return readFormatValue(FORMAT_BOOLEAN, value, at, reading) as boolean;
  if (parameter === 'position.xyz') return canonicalSourceForms.spacePosition(value, at, reading);
  if (isPresentationPointParameter(parameter)) return canonicalSlidePoint(value, at, reading);
  if (parameter === 'rotation') return readRotation(value, at, situation);
  if (isProperty(parameter)) return value === null ? null : readProperty(parameter, value, at, situation);

  const bounds = animationValueBounds(parameter, type);
  if (!bounds) throw placedRefusal(new TypeError(), { code: 'animation.parameter', values: { at, parameter } }, at);
  return readFormatNumber(bounds, value, at, reading);
}

/** The range of a parameter's numbers. Without the kind of the object, the widest that any kind has. */
export function animationValueBounds(parameter: string, type?: ObjectType): NumberDomain | undefined {
  return parameterBounds(parameter, type ?? (parameter === 'scale' ? 'group' : 'model')); // models have one for each axis
}

function readRotation(value: unknown, at: KeyPath, { type, reading }: ValueSituation): AnimationValue {
  if (type ? takesSpaceParent(type) : isRecord(value)) {
    if (isRecord(value) && !Object.hasOwn(value, 'w') && Object.keys(value).every((key) => 'xyz'.includes(key))) {
      throw placedRefusal(new TypeError(), { code: 'animation.rotation-whole', values: { at } }, [...at, 'w']);
    }
    return canonicalSpaceRotation(value, 'quaternion', at, reading);
  }
  if (typeof value !== 'number') {
    throw placedRefusal(new TypeError(), { code: 'animation.rotation-number', values: { at } }, at);
  }
  return canonicalSourceForms.rotation(value, at, reading);
}

function readProperty(
  property: ObjectProperty,
  value: unknown,
  at: KeyPath,
  { type, spelling, reading }: ValueSituation,
): AnimationValue {
  const { sourceKey } = OBJECT_PROPERTY_DESCRIPTORS[property];
  if (type && hasProperty(type, property)) {
    const options = { spelling: spelling ?? 'edit' } as const;
    return readObjectKey(sourceKey, value, type, at, options, reading).model as AnimationValue;
  }
  const source = spelling === 'file' ? value : sourceOfEdit(sourceKey, value);
  const read = readFormatValue(propertyValueFormat(property)!, source, at, reading);
  return (property === 'fill' ? fillFromSource(read, at) : camelCaseKeys(read)) as AnimationValue;
}

/** The value as files spell it. */
export function animationValueToSource(
  { parameter }: Pick<AnimationTarget, 'parameter'>,
  value: AnimationValue,
): unknown {
  return isProperty(parameter) ? sourceOfEdit(OBJECT_PROPERTY_DESCRIPTORS[parameter].sourceKey, value) : value;
}

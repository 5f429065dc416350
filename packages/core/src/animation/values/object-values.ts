/**
 * Between animations and object records: what a target holds while nothing animates it, and an object as it stands with
 * sampled values written in. Whoever draws the slide then sees ordinary records.
 *
 * Some targets never go into a record. Groups are posed as a whole, a translation moves what is drawn, and an object
 * that is out of sight is left out.
 */
import { Carried } from '../../base/caches/carried.ts';
import { isRecord, ownEntry, sameData, type PlainRecord } from '../../base/data/plain-data.ts';
import { clamp } from '../../base/numbers/rounding.ts';
import { descriptorDefault } from '../../objects/catalogue/defaults.ts';
import { OBJECT_PROPERTY_DESCRIPTORS, type ObjectProperty } from '../../objects/catalogue/object-properties.ts';
import { NO_ROTATION, WHOLE_FLAT_SCALE, WHOLE_SCALE } from '../../objects/catalogue/spatial-values.ts';
import { isAxisScaledObjectType, isPresentationSpaceObject, takesSpaceParent } from '../../objects/object-types.ts';
import type { ObjectOf, ObjectRecord } from '../../objects/records/object-record.ts';
import type { Constraint, Point, SpacePoint } from '../../objects/records/property-values.ts';
import type { AnimationTarget, AnimationValue } from '../records.ts';
import { isConstraintParameter } from '../target-values.ts';
import {
  isPresentationPointParameter,
  presentationAnimationTargetKey,
  presentationPointComponents,
} from '../targets.ts';

/** What decides values that an object doesn't set itself. */
export interface ValueContext {
  /** The size of the slide. */
  readonly size?: { readonly width: number; readonly height: number } | undefined;
  /** The scale of the theme's lengths. */
  readonly defaultScale?: number | undefined;
  /** The styles of the theme's texts, by name. */
  readonly textStyles?: Readonly<Record<string, { readonly properties: object }>> | undefined;
  /** Where the slide's camera stands on the axes that its record leaves open. */
  readonly cameraPosition?: SpacePoint | undefined;
}

/** A target and what it holds; null for a property that was cleared. */
export interface TargetValue {
  readonly target: AnimationTarget;
  readonly value: AnimationValue;
}

// Reading

/** The value that the target has without animation; nothing where the object has none. */
export function effectiveValue(
  object: ObjectRecord,
  parameter: string,
  context: ValueContext = {},
): AnimationValue | undefined {
  if (parameter === 'visible') return true;
  if (isPresentationPointParameter(parameter)) return pointValue(object, parameter, context);
  if (isPresentationSpaceObject(object) && isSpatial(parameter))
    return spatialParameterValue(object, parameter, context);
  if (isConstraintParameter(parameter)) return constraintOf(object, parameter)?.strength;

  const [head, ...path] = parameter.split('.') as [string, ...string[]];
  if (head === 'translation') return 0;
  if (head === 'rotation') return 'rotation' in object && typeof object.rotation === 'number' ? object.rotation : 0;
  if (head === 'scale') return path.length > 0 ? partAt(flatScale(object), path) : 1;
  return partAt(propertyValueWithDefault(object, head, context), path);
}

/** What the property holds once it is cleared, whatever the object sets. */
export function clearedValue(
  object: ObjectRecord,
  parameter: string,
  context: ValueContext = {},
): AnimationValue | undefined {
  const { [parameter as 'id']: _own, ...rest } = object;
  return effectiveValue(rest as ObjectRecord, parameter, context);
}

function pointValue(object: ObjectRecord, parameter: string, context: ValueContext): AnimationValue | undefined {
  const axes = presentationPointComponents(parameter).map(
    (component) => [component.axis, effectiveValue(object, component.parameter, context)] as const,
  );
  return axes.every(([, value]) => value !== undefined) ? Object.fromEntries(axes) : undefined;
}

/** The object's own value, else that of its text style, else the default of its kind. */
function propertyValueWithDefault(
  object: ObjectRecord,
  property: string,
  { defaultScale = 1, textStyles }: ValueContext = {},
): AnimationValue | undefined {
  const own = (object as unknown as PlainRecord)[property];
  if (own !== undefined) return own as AnimationValue;
  if (!isProperty(property)) return undefined;
  if (object.type === 'light' && property === 'falloffAngle') return (object.coneAngle ?? DEFAULT_CONE_ANGLE) / 4;

  const isStyled = OBJECT_PROPERTY_DESCRIPTORS[property].fromTextStyle && 'textStyle' in object && object.textStyle;
  const style = isStyled ? ownEntry(textStyles, isStyled) : undefined;
  const styled = style && (style.properties as PlainRecord)[property];
  return (styled ?? descriptorDefault(object.type, property, defaultScale)) as AnimationValue | undefined;
}

const DEFAULT_CONE_ANGLE = descriptorDefault('light', 'coneAngle') as number;

function isProperty(name: string): name is ObjectProperty {
  return Object.hasOwn(OBJECT_PROPERTY_DESCRIPTORS, name);
}

function partAt(value: unknown, path: readonly string[]): AnimationValue | undefined {
  return path.reduce<unknown>((part, key) => (isRecord(part) ? part[key] : undefined), value) as AnimationValue;
}

function flatScale(object: ObjectRecord): Point {
  return (isAxisScaledObjectType(object.type) && (object as ObjectOf<'shape'>).scale) || WHOLE_FLAT_SCALE;
}

function constraintOf(object: ObjectRecord, parameter: string): Constraint | undefined {
  const id = parameter.slice(parameter.indexOf('.') + 1);
  return 'constraints' in object ? object.constraints?.find((constraint) => constraint.id === id) : undefined;
}

// Places in space

const SPATIAL: ReadonlySet<string> = new Set(['position', 'rotation', 'scale']);

function isSpatial(parameter: string): boolean {
  return SPATIAL.has(parameter.split('.', 1)[0]!);
}

type Placed = Extract<ObjectRecord, { position?: Partial<SpacePoint> }>;
type Sized = ObjectOf<'model' | 'light'>;

/** Where an object of the 3D scene stands, one number at a time, or its turn as a whole. */
function spatialParameterValue(
  object: ObjectRecord,
  parameter: string,
  { cameraPosition }: ValueContext = {},
): AnimationValue | undefined {
  const [head, axis] = parameter.split('.') as [string, (keyof SpacePoint)?];
  if (object.type === 'world') return undefined;
  if (object.type === 'floor') return parameter === 'position.y' ? object.position.y : undefined;
  if (!takesSpaceParent(object.type)) return undefined;

  const { position, rotation = NO_ROTATION, rotationMode } = object as ObjectOf<'camera'>;
  if (parameter === 'rotation') return rotationMode === 'quaternion' ? { w: 1, ...rotation } : undefined;
  if (!axis) return undefined;
  if (head === 'rotation') return rotation[axis];
  if (head === 'position') return position?.[axis] ?? (object.type === 'camera' ? cameraPosition?.[axis] : undefined);
  return isSized(object) ? (object.scale ?? WHOLE_SCALE)[axis] : undefined;
}

function isSized(object: ObjectRecord): object is Sized {
  return object.type === 'model' || object.type === 'light';
}

// Writing

/** The object with the value in it, or the very same object when the value has no place there. Null clears. */
export function writeValue(
  object: ObjectRecord,
  parameter: string,
  value: AnimationValue | undefined,
  context: ValueContext = {},
): ObjectRecord {
  if (value === undefined || parameter === 'visible') return object;
  if (isPresentationPointParameter(parameter)) {
    return presentationPointComponents(parameter).reduce(
      (written, component) => writeValue(written, component.parameter, axisOf(value, component.axis), context),
      object,
    );
  }
  if (isPresentationSpaceObject(object) && isSpatial(parameter)) return writeSpatialValue(object, parameter, value);
  if (isConstraintParameter(parameter)) return withStrength(object, parameter, value);

  const [head, ...path] = parameter.split('.') as [string, ...string[]];
  if (head === 'translation') return object;
  if (object.type === 'group' && (head === 'rotation' || head === 'scale')) return object;
  if (head === 'scale' && path.length > 0) {
    return isAxisScaledObjectType(object.type) ? withPart(object, head, path, value, flatScale(object)) : object;
  }
  if (path.length > 0) return withPart(object, head, path, value, propertyValueWithDefault(object, head, context));
  return value === null ? withoutProperty(object, head) : withProperty(object, head, value);
}

function axisOf(value: AnimationValue, axis: string): AnimationValue | undefined {
  return value === null ? null : (partAt(value, [axis]) as AnimationValue);
}

function withProperty(object: ObjectRecord, property: string, value: unknown): ObjectRecord {
  return sameData((object as unknown as PlainRecord)[property], value)
    ? object
    : ({ ...object, [property]: value } as ObjectRecord);
}

function withoutProperty(object: ObjectRecord, property: string): ObjectRecord {
  if (!Object.hasOwn(object, property)) return object;
  const { [property as 'id']: _cleared, ...rest } = object;
  return rest as ObjectRecord;
}

/** With one part of a record replaced. Where a line holds on to an object there is no part to replace. */
function withPart(
  object: ObjectRecord,
  property: string,
  path: readonly string[],
  value: AnimationValue,
  whole: unknown,
): ObjectRecord {
  if (value === null || partAt(whole, path) === undefined) return object;
  return withProperty(object, property, replaced(whole as PlainRecord, path, value));
}

function replaced(record: PlainRecord, [key, ...rest]: readonly string[], value: AnimationValue): PlainRecord {
  return { ...record, [key!]: rest.length > 0 ? replaced(record[key!] as PlainRecord, rest, value) : value };
}

function withStrength(object: ObjectRecord, parameter: string, value: AnimationValue): ObjectRecord {
  const constraint = constraintOf(object, parameter);
  if (!constraint || typeof value !== 'number' || constraint.strength === value) return object;
  const { constraints } = object as ObjectOf<'model'>;
  const strength = clamp(value, 0, 1);
  return {
    ...object,
    constraints: constraints!.map((each) => (each === constraint ? { ...each, strength } : each)),
  } as ObjectRecord;
}

function writeSpatialValue(object: ObjectRecord, parameter: string, value: AnimationValue): ObjectRecord {
  const [head, axis] = parameter.split('.') as [string, (keyof SpacePoint)?];
  if (object.type === 'world') return object;
  if (object.type === 'floor') {
    return parameter === 'position.y' && typeof value === 'number' ? withProperty(object, head, { y: value }) : object;
  }
  const { rotation = NO_ROTATION, rotationMode } = object as ObjectOf<'model'>;
  if (parameter === 'rotation') {
    return rotationMode === 'quaternion' && isRecord(value) ? withProperty(object, head, value) : object;
  }
  if (!axis || typeof value !== 'number') return object;
  if (head === 'rotation') return withProperty(object, head, { ...rotation, [axis]: value });
  if (head === 'position') return withProperty(object, head, { ...(object as Placed).position, [axis]: value });
  return isSized(object) ? withSpaceScale(object, axis, value) : object;
}

/** A model that is being scaled, with the scale that it had before: its own motion is measured by that one. */
export type ScaledModel = ObjectOf<'model'> & { readonly baseScale?: SpacePoint };

function withSpaceScale(object: Sized, axis: keyof SpacePoint, value: number): ObjectRecord {
  const { scale = WHOLE_SCALE } = object;
  const scaled = { ...object, scale: { ...scale, [axis]: value } };
  return object.type === 'model'
    ? ({ ...scaled, baseScale: (object as ScaledModel).baseScale ?? scale } as ScaledModel)
    : scaled;
}

// Many values at once

interface Written {
  readonly values: readonly TargetValue[];
  readonly context: ValueContext;
  readonly record: ObjectRecord;
}

const lastWritten = new Carried<ObjectRecord, Written>();

/** The object with all the values in it. While nothing changes, it is the very same record each time. */
export function recordWithStates(
  object: ObjectRecord,
  values: readonly TargetValue[],
  context: ValueContext = {},
): ObjectRecord {
  if (values.length === 0) return object;
  const last = lastWritten.get(object);
  if (last && isSameContext(last.context, context, object) && sameValues(last.values, values)) return last.record;
  const record = values.reduce(
    (written, { target, value }) => writeValue(written, target.parameter, value, context),
    object,
  );
  lastWritten.set(object, { values: [...values], context, record });
  return record;
}

function isSameContext(a: ValueContext, b: ValueContext, { type }: ObjectRecord): boolean {
  return (
    a.defaultScale === b.defaultScale &&
    a.textStyles === b.textStyles &&
    (type !== 'camera' || sameData(a.cameraPosition, b.cameraPosition))
  );
}

function sameValues(a: readonly TargetValue[], b: readonly TargetValue[]): boolean {
  return (
    a.length === b.length &&
    a.every(
      ({ target, value }, index) =>
        presentationAnimationTargetKey(target) === presentationAnimationTargetKey(b[index]!.target) &&
        sameData(value, b[index]!.value),
    )
  );
}

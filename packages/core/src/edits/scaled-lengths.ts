/**
 * Objects whose lengths grow by themselves, as when a group is scaled with what is in it. The theme stays as it is, so
 * even lengths that come from there have to be set.
 */
import type { AnimationTarget, AnimationValue } from '../animation/records.ts';
import { isRecord, ownEntry, sameData, type PlainRecord } from '../base/data/plain-data.ts';
import { millionths } from '../base/numbers/rounding.ts';
import { objectScaledNumbers, type ScaledNumber } from '../objects/catalogue/property-formats.ts';
import { FRAME_SIDE_LENGTH, FRAME_VALUE } from '../objects/catalogue/spatial-values.ts';
import { ObjectHierarchy } from '../objects/hierarchy.ts';
import { isPresentationSpaceObject } from '../objects/object-types.ts';
import { shownLengths, type ShownLengthContext } from '../objects/paint/shown-lengths.ts';
import type { ObjectRecord } from '../objects/records/object-record.ts';
import type { TextStyleProperties } from '../themes/records.ts';
import type { NumberDomain } from '../values/formats.ts';
import type { SlideAnimation } from './animation-values.ts';
import { checkedRescaledValue, withPart } from './slide-size.ts';

export interface LengthScaling extends ShownLengthContext {
  readonly factor: number;
  readonly slide?: string;
}

/** The properties that change, with their new values. A repeater follows from the box of the group. */
export function rescaledObjectProperties(object: ObjectRecord, scaling: LengthScaling): Record<string, unknown> {
  const changed: Record<string, unknown> = {};
  if (isPresentationSpaceObject(object) || scaling.factor === 1) return changed;
  const { factor, slide } = scaling;
  const shown: PlainRecord = { ...object, ...shownLengths(object, scaling) };
  for (const { property, component, domain, exponent } of scaledLengths(object)) {
    const value = changed[property] ?? shown[property];
    if (value === undefined || property === 'repeater') continue;
    const key = component ? `${property}.${component.name}` : property;
    const scaled = (number: number) =>
      checkedRescaledValue(millionths(number * factor ** exponent), domain, { id: object.id, slide, key });
    changed[property] = withPart(value, component?.name.split('.') ?? [], scaled);
  }
  return Object.fromEntries(Object.entries(changed).filter(([property, value]) => !sameData(value, shown[property])));
}

// How far

export interface ScaledTree {
  readonly defaultScale: number;
  /** The text styles of the theme, by name. */
  readonly textStyles?: Readonly<Record<string, { readonly properties: TextStyleProperties }>> | undefined;
  readonly animation?: SlideAnimation;
}

/** The largest factor by which an object can be scaled with all that is in it; infinite where nothing limits it. */
export function scaleHeadroom(
  objects: readonly ObjectRecord[],
  rootId: string,
  { defaultScale, textStyles, animation }: ScaledTree,
): number {
  const members = new Map(
    new ObjectHierarchy(objects)
      .expand([rootId])
      .flatMap((object) => (object.type === 'audio' ? [] : [[object.id, object]])),
  );
  let least = Infinity;
  const limit = (value: unknown, { maximum = Infinity }: NumberDomain, exponent = 1): void => {
    for (const number of numbersIn(value)) {
      if (number !== 0) least = Math.min(least, (maximum / Math.abs(number)) ** (1 / exponent));
    }
  };
  for (const object of members.values()) {
    const style = ownEntry(textStyles, ('textStyle' in object && object.textStyle) || '')?.properties;
    const shown: PlainRecord = { ...object, ...shownLengths(object, { defaultScale, style }) };
    for (const { property, component, domain, exponent } of scaledLengths(object)) {
      limit(partOf(shown[property], component?.name), domain, exponent);
    }
    if ('frame' in object) limit([object.frame.width, object.frame.height], FRAME_SIDE_LENGTH);
  }
  const animated = (target: AnimationTarget, value: AnimationValue): void => {
    const object = members.get(target.objectId);
    if (!object || value === null) return;
    const [head = '', ...path] = target.parameter.split('.');
    const name = path.length > 0 ? path.join('.') : undefined;
    if (head === 'translation') return limit(value, FRAME_VALUE);
    for (const { property, component, domain, exponent } of scaledLengths(object)) {
      if (property !== head) continue;
      if (name === undefined) limit(partOf(value, component?.name), domain, exponent);
      else if (component?.name === name) limit(value, domain, exponent);
    }
  };
  for (const { target, value } of animation?.initial ?? []) animated(target, value);
  for (const { curves } of animation?.steps ?? []) {
    for (const { target, keyframes } of curves) for (const { value } of keyframes) animated(target, value);
  }
  return least;
}

function scaledLengths(object: ObjectRecord): readonly ScaledNumber[] {
  if (isPresentationSpaceObject(object)) return [];
  return objectScaledNumbers(object.type).filter(({ domain }) => domain.meterExponent === undefined);
}

function partOf(value: unknown, path: string | undefined): unknown {
  if (path === undefined) return value;
  return path.split('.').reduce<unknown>((inner, part) => (isRecord(inner) ? inner[part] : undefined), value);
}

function numbersIn(value: unknown): readonly number[] {
  if (typeof value === 'number') return [value];
  if (Array.isArray(value)) return value.filter((each): each is number => typeof each === 'number');
  return isRecord(value) ? numbersIn(Object.values(value)) : [];
}

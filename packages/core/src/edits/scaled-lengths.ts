/**
 * Objects whose lengths grow by themselves, as when a group is scaled with what is in it. The theme stays as it is, so
 * even lengths that come from there have to be set.
 */
import { sameData, type PlainRecord } from '../base/data/plain-data.ts';
import { millionths } from '../base/numbers/rounding.ts';
import { objectScaledNumbers, type ScaledNumber } from '../objects/catalogue/property-formats.ts';
import { isPresentationSpaceObject } from '../objects/object-types.ts';
import { shownLengths, type ShownLengthContext } from '../objects/paint/shown-lengths.ts';
import type { ObjectRecord } from '../objects/records/object-record.ts';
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

function scaledLengths(object: ObjectRecord): readonly ScaledNumber[] {
  if (isPresentationSpaceObject(object)) return [];
  return objectScaledNumbers(object.type).filter(({ domain }) => domain.meterExponent === undefined);
}

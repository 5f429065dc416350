/**
 * What a change of slide size does to objects. Everything is scaled by one factor and centred, so that slides look the
 * same on a larger, smaller or differently shaped page.
 *
 * Only what a record sets is changed: what it leaves open follows from the theme, which is rescaled by itself. Frames
 * may be those of memory or of files, with or without the sides that grow with words: both scale alike.
 */
import { isRecord, type PlainRecord } from '../base/data/plain-data.ts';
import { multiplyMatrix4, type Matrix4 } from '../base/numbers/matrices.ts';
import { clamp, millionths } from '../base/numbers/rounding.ts';
import { camelCaseKeys, kebabCaseKey, kebabCaseKeys } from '../base/text/keys.ts';
import { turnedPoint } from '../geometry/plane.ts';
import type { KeyPath } from '../messages/any-message.ts';
import { authored } from '../messages/author-message.ts';
import { locationText } from '../messages/format-message.ts';
import type { AuthorMessage } from '../messages/message-record.ts';
import { camera as cameraProperties, DEFAULT_FOCAL_LENGTH } from '../objects/catalogue/camera.ts';
import { objectScaledNumbers, type ScaledNumber } from '../objects/catalogue/property-formats.ts';
import {
  FRAME_SIDE_LENGTH,
  FRAME_VALUE,
  SPACE_POSITION_VALUE,
  SPACE_SCALE_VALUE,
  WHOLE_SCALE,
} from '../objects/catalogue/spatial-values.ts';
import { isPresentationSpaceObject, type LightType, type ObjectType } from '../objects/object-types.ts';
import { isSpaceParentType } from '../objects/parents.ts';
import { objectModelKey } from '../objects/records/object-key-names.ts';
import type { ObjectRecord, OverrideObjectEntry, OwnObjectEntry } from '../objects/records/object-record.ts';
import type { Background } from '../objects/records/backgrounds.ts';
import type { FlatParentInverse, Point } from '../objects/records/property-values.ts';
import type { SlideSize } from '../themes/records.ts';
import { SLIDE_SIDE } from '../themes/slide-sizes.ts';
import type { NumberDomain } from '../values/formats.ts';
import { assertFormatKeys } from '../values/record-keys.ts';
import type { RescaleRequest } from './operations.ts';

// The change of size

export interface SlideFit {
  readonly factor: number;
  readonly offsetX: number;
  readonly offsetY: number;
  /** How much longer the camera's lens has to be to see the scaled slide in the same perspective. */
  readonly lens: number;
}

export function fitTransform(from: SlideSize, to: SlideSize, policy: RescaleRequest['policy'] = 'fit'): SlideFit {
  const [across, down] = [to.width / from.width, to.height / from.height];
  const factor = policy === 'fill' ? Math.max(across, down) : Math.min(across, down);
  return {
    factor,
    offsetX: (to.width - from.width * factor) / 2,
    offsetY: (to.height - from.height * factor) / 2,
    lens: (factor * Math.max(from.width, from.height)) / Math.max(to.width, to.height),
  };
}

export function readRescaleRequest(value: unknown, at: KeyPath): Required<RescaleRequest> {
  const place = locationText(at);
  if (!isRecord(value)) throw new TypeError(`${place} must be an object`);
  assertFormatKeys(value, ['from', 'to', 'policy'], ['from', 'to'], at);
  const { policy = 'fit' } = value;
  if (policy !== 'fit' && policy !== 'fill') throw new TypeError(`${place}.policy must be "fit" or "fill"`);
  return { from: readSize(value.from, [...at, 'from']), to: readSize(value.to, [...at, 'to']), policy };
}

export function readSize(value: unknown, at: KeyPath): SlideSize {
  const { minimum = 1, maximum = Infinity } = SLIDE_SIDE;
  const isSide = (side: unknown): side is number =>
    Number.isInteger(side) && (side as number) >= minimum && (side as number) <= maximum;
  if (isRecord(value)) {
    assertFormatKeys(value, ['width', 'height'], ['width', 'height'], at);
    const { width, height } = value;
    if (isSide(width) && isSide(height)) return { width, height };
  }
  throw new RangeError(`${locationText(at)} must be a width and a height from ${minimum} to ${maximum}`);
}

// Numbers

export interface Rescaling {
  readonly fit: SlideFit;
  /**
   * How much models grow: the factor, times the new unit scale, by the old one. A master that was rescaled has taken
   * the growth into its unit scale, and leaves 1.
   */
  readonly growth?: number;
  /** Themes prefer whole numbers. */
  readonly rounding?: 'fine' | 'whole';
  readonly slide?: string;
  /** What becomes of lengths that would grow beyond their range. A theme takes the longest: nobody sees what is too long. */
  readonly tooLong?: 'refused' | 'shortened';
}

/** Whose number it is, for refusals. The key may have either spelling. */
export interface NumberPlace {
  readonly id?: string | undefined;
  readonly slide?: string | undefined;
  readonly key: string;
}

/** The number as it may be kept. One that would fall below a least length of 0 or more stops there. */
export function checkedRescaledValue(value: number, domain: NumberDomain, { id, slide, key }: NumberPlace): number {
  const { minimum = -Infinity, maximum = Infinity } = domain;
  const subject = {
    key: kebabCaseKey(key),
    ...(id !== undefined && (slide ? { id } : { object: id })),
    ...(slide && { slide }),
  };
  const refused = (message: AuthorMessage) => authored(new RangeError(), message);
  if (!Number.isFinite(value)) throw refused({ code: 'edit.rescale-overflow', values: subject });
  if (value > maximum) throw refused({ code: 'edit.rescale-limit', values: { ...subject, value, maximum } });
  if (value < minimum && minimum < 0) {
    throw refused({ code: 'edit.rescale-minimum', values: { ...subject, value, minimum } });
  }
  return Math.max(minimum, value);
}

/** As `checkedRescaledValue`; lengths of a theme stop at their greatest, too. */
export function keptLength(value: number, domain: NumberDomain, place: NumberPlace, { tooLong }: Rescaling): number {
  const { minimum = -Infinity, maximum = Infinity } = domain;
  const isShortened = tooLong === 'shortened' && minimum >= 0 && Number.isFinite(value);
  return checkedRescaledValue(isShortened ? Math.min(value, maximum) : value, domain, place);
}

function rounded(value: number, { rounding }: Rescaling): number {
  return rounding === 'whole' && Math.abs(value) >= 1 ? Math.round(value) : millionths(value);
}

// Objects

/** What the rules have to know of an object besides its record. */
export interface RescaledSubjectFacts {
  readonly id: string;
  readonly type: ObjectType;
  readonly lightType?: LightType | undefined;
  /** It hangs on a model or a light, whose space grows by itself. */
  readonly hangs: boolean;
}

/** The object on the new slide. */
export function rescaledObject(object: ObjectRecord, rescaling: Rescaling, hangs = false): ObjectRecord {
  const { id, type } = object;
  const lightType = object.type === 'light' ? object.lightType : undefined;
  const values = startsUnscaled(object, rescaling, hangs) ? { ...object, scale: WHOLE_SCALE } : object;
  const changed = rescaledValues(values as unknown as PlainRecord, { id, type, lightType, hangs }, rescaling);
  return Object.keys(changed).length > 0 ? ({ ...object, ...changed } as ObjectRecord) : object;
}

function startsUnscaled(object: ObjectRecord, { growth = 1 }: Rescaling, hangs: boolean): boolean {
  return isSpaceParentType(object.type) && growth !== 1 && !hangs && !('scale' in object);
}

export function rescaledOwnEntry(entry: OwnObjectEntry, rescaling: Rescaling, hangs = false): OwnObjectEntry {
  const object = rescaledObject(entry.object, rescaling, hangs);
  return object === entry.object ? entry : { ...entry, object };
}

/** The changes that a slide or a layout makes to an inherited object, in the spelling of files. */
export function rescaledOverrideEntry(
  entry: OverrideObjectEntry,
  facts: RescaledSubjectFacts,
  rescaling: Rescaling,
): OverrideObjectEntry {
  const keys = new Map(Object.keys(entry.properties).map((key) => [objectModelKey(facts.type, key), key]));
  const values = Object.fromEntries(
    Array.from(keys, ([name, key]) => [name, isReference(key) ? undefined : camelCaseKeys(entry.properties[key])]),
  );
  const changed = Object.entries(rescaledValues(values, facts, rescaling));
  if (changed.length === 0) return entry;
  const properties = { ...entry.properties };
  for (const [name, value] of changed) properties[keys.get(name)!] = kebabCaseKeys(value);
  return { ...entry, properties };
}

/** What is spelled by its author, or belongs to a newer format, isn't looked into. */
function isReference(key: string): boolean {
  return key === 'file' || key === 'source';
}

/** The values that change, by their names in memory. */
export function rescaledValues(
  values: PlainRecord,
  facts: RescaledSubjectFacts,
  rescaling: Rescaling,
): Record<string, unknown> {
  const changed: Record<string, unknown> = {};
  const put = (key: string, value: unknown): void => {
    if (value !== values[key]) changed[key] = value;
  };
  for (const [key, rule] of Object.entries(PLACES)) {
    const value = values[key];
    if (value !== undefined && value !== null) put(key, rule(value, { ...facts, key }, rescaling));
  }
  for (const number of objectScaledNumbers(facts.type, facts.lightType)) {
    const { property } = number;
    if (Object.hasOwn(PLACES, property)) continue;
    const value = changed[property] ?? values[property];
    if (value !== undefined && value !== null) put(property, rescaledNumber(value, number, facts, rescaling));
  }
  return changed;
}

type Numbers = Readonly<Record<string, unknown>>;

/** The numbers of the record that change; the record itself when none does. */
function mapped(value: unknown, change: (number: number, part: string) => number): unknown {
  if (!isRecord(value)) return value;
  const entries = Object.entries(value).map(([part, each]) => [
    part,
    typeof each === 'number' ? change(each, part) : each,
  ]);
  return entries.every(([part, each]) => each === (value as Numbers)[part as string])
    ? value
    : Object.fromEntries(entries);
}

type Subject = RescaledSubjectFacts & { readonly key: string };
type PlaceRule = (value: unknown, subject: Subject, rescaling: Rescaling) => unknown;

/** What isn't a mere length: places are moved as well as scaled, and 3D space has scales of its own. */
const PLACES: Readonly<Record<string, PlaceRule>> = {
  frame: rescaledFrame,
  start: rescaledPoint,
  end: rescaledPoint,
  iconPosition: rescaledPoint,
  position: rescaledSpacePoint,
  pointOfInterest: rescaledSpacePoint,
  scale: rescaledSpaceScale,
  parentInverse: rescaledParentInverse,
  width: rescaledSpaceLength,
  height: rescaledSpaceLength,
  size: (value, subject, rescaling) =>
    mapped(value, (length, part) =>
      checked((length * rescaling.fit.factor) / growthOf(rescaling), FRAME_SIDE_LENGTH, subject, rescaling, part),
    ),
  focalLength: (value, _subject, rescaling) =>
    typeof value === 'number' ? rescaledFocalLength(value, rescaling.fit) : value,
};

function growthOf({ growth = 1 }: Rescaling): number {
  return growth;
}

function checked(
  value: number,
  domain: NumberDomain,
  { id, key }: Pick<Subject, 'id' | 'key'>,
  rescaling: Rescaling,
  part?: string,
): number {
  const place = { id, slide: rescaling.slide, key: part === undefined ? key : `${key}.${part}` };
  return keptLength(rounded(value, rescaling), domain, place, rescaling);
}

function rescaledFrame(value: unknown, subject: Pick<Subject, 'id' | 'key'>, rescaling: Rescaling): unknown {
  const { factor } = rescaling.fit;
  return mapped(value, (number, part) => {
    if (part === 'x' || part === 'y') return movedNumber(number, part, FRAME_VALUE, subject, rescaling);
    // A side that nobody has measured yet is 0, and stays so.
    return number === 0 ? 0 : checked(number * factor, FRAME_SIDE_LENGTH, subject, rescaling, part);
  });
}

function rescaledPoint(value: unknown, subject: Subject, rescaling: Rescaling): unknown {
  return mapped(value, (number, part) => movedNumber(number, part, FRAME_VALUE, subject, rescaling));
}

function movedNumber(
  number: number,
  axis: string,
  domain: NumberDomain,
  subject: Pick<Subject, 'id' | 'key'>,
  rescaling: Rescaling,
): number {
  const { factor, offsetX, offsetY } = rescaling.fit;
  const offset = axis === 'x' ? offsetX : axis === 'y' ? offsetY : 0;
  return checked(number * factor + offset, domain, subject, rescaling, axis);
}

// Space

/** What hangs on something is placed in the space of that, which has grown already. */
function rescaledSpacePoint(value: unknown, subject: Subject, rescaling: Rescaling): unknown {
  const local = localFactor(subject, rescaling);
  return mapped(value, (number, part) =>
    local === undefined
      ? movedNumber(number, part, SPACE_POSITION_VALUE, subject, rescaling)
      : checked(number * local, SPACE_POSITION_VALUE, subject, rescaling, part),
  );
}

/** Nothing for an object that stands by itself. The camera keeps its places in the space of the slide. */
function localFactor({ hangs, type }: Subject, rescaling: Rescaling): number | undefined {
  return hangs && type !== 'camera' ? rescaling.fit.factor / growthOf(rescaling) : undefined;
}

function rescaledSpaceScale(value: unknown, subject: Subject, rescaling: Rescaling): unknown {
  const { hangs, type } = subject;
  if (!isPresentationSpaceObject({ type }) || hangs || growthOf(rescaling) === 1) return value;
  return mapped(value, (number, part) => {
    const place = { id: subject.id, slide: rescaling.slide, key: `scale.${part}` };
    return checkedRescaledValue(millionths(number * growthOf(rescaling)), SPACE_SCALE_VALUE, place);
  });
}

function rescaledSpaceLength(value: unknown, subject: Subject, rescaling: Rescaling): unknown {
  if (typeof value !== 'number') return value;
  const factor = localFactor(subject, rescaling) ?? rescaling.fit.factor;
  return checked(value * factor, FRAME_SIDE_LENGTH, subject, rescaling);
}

function rescaledParentInverse(value: unknown, subject: Subject, rescaling: Rescaling): unknown {
  if (!Array.isArray(value)) return isFlatInverse(value) ? rescaledFlatInverse(value, subject, rescaling) : value;
  if (value.length !== 16) return value;
  const factor = rescaling.fit.factor / growthOf(rescaling);
  const matrix = value as unknown as Matrix4;
  const changed =
    subject.type === 'camera' ? carriedInverse(matrix, factor, rescaling.fit) : movedFurther(matrix, factor);
  return changed.map((number, index) => {
    const place = { id: subject.id, slide: rescaling.slide, key: `parentInverse[${index}]` };
    return checkedRescaledValue(number, SPACE_POSITION_VALUE, place);
  });
}

function movedFurther(matrix: Matrix4, factor: number): number[] {
  return matrix.map((number, index) => (index >= 12 && index <= 14 ? number * factor : number));
}

/** From places on the new slide back to the old one, through the old inverse, and into the grown space of the parent. */
function carriedInverse(matrix: Matrix4, factor: number, { factor: scale, offsetX, offsetY }: SlideFit): Matrix4 {
  const back = scaling(1 / scale, -offsetX / scale, -offsetY / scale);
  return multiplyMatrix4(scaling(factor), multiplyMatrix4(matrix, back));
}

function scaling(factor: number, x = 0, y = 0): Matrix4 {
  return [factor, 0, 0, 0, 0, factor, 0, 0, 0, 0, factor, 0, x, y, 0, 1];
}

function isFlatInverse(value: unknown): value is FlatParentInverse {
  return isRecord(value) && ['x', 'y', 'rotation', 'scale'].every((part) => typeof value[part] === 'number');
}

/** The pose turns and scales about the corner of the slide, which moves against what is drawn. */
function rescaledFlatInverse(
  { x, y, rotation, scale }: FlatParentInverse,
  subject: Subject,
  rescaling: Rescaling,
): FlatParentInverse {
  const { factor, offsetX, offsetY } = rescaling.fit;
  const turned: Point = turnedPoint({ x: offsetX * scale, y: offsetY * scale }, rotation);
  const kept = (value: number, part: string) => {
    const place = { id: subject.id, slide: rescaling.slide, key: `parentInverse.${part}` };
    return checkedRescaledValue(millionths(value), FRAME_VALUE, place);
  };
  return {
    x: kept(x * factor + offsetX - turned.x, 'x'),
    y: kept(y * factor + offsetY - turned.y, 'y'),
    rotation,
    scale,
  };
}

/** The lens that shows the rescaled slide in the same perspective. */
export function rescaledFocalLength(focalLength: number = DEFAULT_FOCAL_LENGTH, { lens }: SlideFit): number {
  const { minimum, maximum } = cameraProperties.focalLength.numeric;
  return millionths(lens) === 1 ? focalLength : clamp(millionths(focalLength * lens), minimum, maximum);
}

// Lengths

function rescaledNumber(
  value: unknown,
  number: ScaledNumber,
  { id }: RescaledSubjectFacts,
  rescaling: Rescaling,
): unknown {
  const { property, component, domain, exponent } = number;
  const factor = (domain.meterExponent === undefined ? rescaling.fit.factor : growthOf(rescaling)) ** exponent;
  const key = component ? `${property}.${component.name}` : property;
  const scaled = (each: number) => checked(each * factor, domain, { id, key }, rescaling);
  return factor === 1 ? value : withPart(value, component?.name.split('.') ?? [], scaled);
}

/** The value with one number in it changed, or with all numbers of a list. */
export function withPart(
  value: unknown,
  [part, ...rest]: readonly string[],
  change: (number: number) => number,
): unknown {
  if (part !== undefined) {
    if (!isRecord(value) || value[part] === undefined) return value;
    return { ...value, [part]: withPart(value[part], rest, change) };
  }
  if (Array.isArray(value)) return value.map((each: unknown) => (typeof each === 'number' ? change(each) : each));
  return typeof value === 'number' ? change(value) : value;
}

/** A background's picture covers the slide in any size; only the shadow and the like have lengths. */
export function rescaledBackground(background: Background, rescaling: Rescaling): Background {
  if (!background.image) return background;
  const facts: RescaledSubjectFacts = { id: 'background', type: 'image', hangs: false };
  const changed = rescaledValues(background.image as PlainRecord, facts, rescaling);
  return Object.keys(changed).length > 0 ? { ...background, image: { ...background.image, ...changed } } : background;
}

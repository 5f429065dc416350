/**
 * Where objects are: frames, places, turns and scales, as the formats of files and as canonical values.
 *
 * These keys are no rows of the catalogue, since each kind reads and writes them in its own way. A flat object is
 * turned clockwise by one angle, an object in space by three angles or by a quaternion.
 */
import { isRecord } from '../../base/data/plain-data.ts';
import { millionths } from '../../base/numbers/rounding.ts';
import type { KeyPath } from '../../messages/any-message.ts';
import { placedRefusal } from '../../messages/author-message.ts';
import type { AuthorMessage } from '../../messages/message-record.ts';
import type { FormatReading } from '../../values/format-reading.ts';
import {
  formatNumber,
  formatRecord,
  formatWords,
  type AnyOfFormat,
  type NumberDomain,
  type RecordFormat,
  type ValueFormat,
} from '../../values/formats.ts';
import { readFormatValue } from '../../values/read-value.ts';
import { isAxisScaledObjectType, takesSpaceParent, type ObjectType } from '../object-types.ts';
import type { FlatParentInverse, Frame, LineEnd, Point, Quaternion, SpacePoint } from '../records/property-values.ts';
import type { GrownSides } from './grown-sides.ts';
import { coordinate, degrees, positiveLength } from './number-domains.ts';
import { numbers } from './number-records.ts';
import { OBJECT_ID } from './value-formats.ts';

// Ranges

export const FRAME_VALUE = coordinate;
/** Fields offer sides from 1, and an animation may bring a side to 0; files hold any that can be seen. */
export const FRAME_SIDE_LENGTH = positiveLength;
export const SPACE_POSITION_VALUE = coordinate;
/** A negative scale mirrors. */
export const SPACE_SCALE_VALUE = { ...coordinate, unit: 'ratio' } satisfies NumberDomain;
export const FLAT_SCALE_VALUE = { minimum: 0, maximum: 1000, unit: 'ratio' } satisfies NumberDomain;

const quaternionPart: NumberDomain = { minimum: -1, maximum: 1 };

// What an object without the key has

export const WHOLE_FLAT_SCALE: Point = { x: 1, y: 1 };
export const WHOLE_SCALE: SpacePoint = { x: 1, y: 1, z: 1 };
export const NO_ROTATION: SpacePoint = { x: 0, y: 0, z: 0 };

export function isWholeFlatScale(scale: Point | undefined): boolean {
  return !scale || (scale.x === 1 && scale.y === 1);
}

export function isWholeScale(scale: SpacePoint | undefined): boolean {
  return !scale || (scale.x === 1 && scale.y === 1 && scale.z === 1);
}

export function isNoRotation(rotation: SpacePoint | Quaternion): boolean {
  return rotation.x === 0 && rotation.y === 0 && rotation.z === 0;
}

export function isIdentityParentInverse({ x, y, rotation, scale }: FlatParentInverse): boolean {
  return x === 0 && y === 0 && rotation === 0 && scale === 1;
}

/** Whether a tilt turns anything out of the plane of the slide. */
export function tilts(tilt: Point | undefined): boolean {
  return tilt !== undefined && (tilt.x !== 0 || tilt.y !== 0);
}

// Formats

export type RotationMode = 'quaternion' | undefined;

const ROTATION = formatNumber(degrees);
export const POINT = numbers({ x: [FRAME_VALUE], y: [FRAME_VALUE] }).value;
const FRAME = numbers({
  x: [FRAME_VALUE],
  y: [FRAME_VALUE],
  width: [FRAME_SIDE_LENGTH],
  height: [FRAME_SIDE_LENGTH],
}).value;
/** A text's frame before it is known which of its sides grow. */
const OPEN_FRAME = formatRecord({
  ...FRAME.fields,
  width: { value: formatNumber(FRAME_SIDE_LENGTH) },
  height: { value: formatNumber(FRAME_SIDE_LENGTH) },
});
const FRAMES_THAT_GROW = {
  width: withoutFields(FRAME, 'width'),
  height: withoutFields(FRAME, 'height'),
  both: POINT,
};
const SPACE_POINT = spacePointFormat(SPACE_POSITION_VALUE);
/** What a camera leaves open follows from the size of the slide. */
const CAMERA_POSITION = partialRecordFormat(SPACE_POINT);
const FLOOR_POSITION = numbers({ y: [SPACE_POSITION_VALUE] }).value;
const EULER_ANGLES = spacePointFormat(degrees);
const QUATERNION = numbers({
  w: [quaternionPart],
  x: [quaternionPart],
  y: [quaternionPart],
  z: [quaternionPart],
}).value;
const FLAT_SCALE = numbers({ x: [FLAT_SCALE_VALUE], y: [FLAT_SCALE_VALUE] }).value;
const SPACE_SCALE = spacePointFormat(SPACE_SCALE_VALUE);

/** The sides of an object that a line can hold on to; `auto` takes the one that faces its other end. */
export const LINE_END_SIDES = ['auto', 'top', 'right', 'bottom', 'left'] as const;

export const LINE_END: AnyOfFormat = {
  kind: 'any-of',
  of: [
    POINT,
    formatRecord({
      object: { value: OBJECT_ID, required: true },
      side: { value: formatWords(LINE_END_SIDES), required: true },
    }),
  ],
};

/** Without `grows`, a text's frame may lack its sides: see `TEXT_FRAME_PARTS` for when it must. */
export function frameFormat(type: ObjectType, grows?: GrownSides): RecordFormat {
  if (type === 'table' || type === 'audio') return POINT; // the lengths of a table's columns and rows make its size
  if (!grows) return type === 'text' ? OPEN_FRAME : FRAME;
  if (grows.width && grows.height) return FRAMES_THAT_GROW.both;
  if (grows.width) return FRAMES_THAT_GROW.width;
  return grows.height ? FRAMES_THAT_GROW.height : FRAME;
}

export function positionFormat(type: ObjectType): RecordFormat {
  if (type === 'floor') return FLOOR_POSITION;
  return type === 'camera' ? CAMERA_POSITION : SPACE_POINT;
}

export function rotationFormat(type: ObjectType, mode?: RotationMode): ValueFormat {
  if (!takesSpaceParent(type)) return ROTATION;
  return mode === 'quaternion' ? QUATERNION : EULER_ANGLES;
}

export function scaleFormat(type: ObjectType): RecordFormat {
  return isAxisScaledObjectType(type) ? FLAT_SCALE : SPACE_SCALE;
}

/** The same record with every field optional, for an override that changes some parts of a value. */
export function partialRecordFormat(format: RecordFormat): RecordFormat {
  return formatRecord(
    Object.fromEntries(Object.entries(format.fields).map(([key, { value }]) => [key, { value }] as const)),
  );
}

// Canonical values

type Canonical<Value> = (value: unknown, at: KeyPath, reading?: FormatReading) => Value;

/** How the records of objects are written, each from its value in memory. All refuse what no file could hold. */
export const canonicalSourceForms = {
  lineEnd: canonical<LineEnd>(LINE_END),
  framePoint: canonicalParts<Point>(POINT),
  frame: canonicalParts<Frame>(FRAME),
  floorPosition: canonicalParts<{ readonly y: number }>(FLOOR_POSITION),
  cameraPosition: canonical<Partial<SpacePoint>>(CAMERA_POSITION),
  spacePosition: canonical<SpacePoint>(SPACE_POINT),
  spaceRotation: canonicalSpaceRotation,
  spaceScale: canonical<SpacePoint>(SPACE_SCALE),
  rotation: canonical<number>(ROTATION),
  flatScale: canonical<Point>(FLAT_SCALE),
} as const;

export const canonicalSlidePoint = canonical<Point>(POINT);

function canonical<Value>(format: ValueFormat): Canonical<Value> {
  return (value, at, reading) => readFormatValue(format, value, at, reading) as Value;
}

/** Takes only the parts that the format knows: a table's frame has sides in memory, but not in files. */
function canonicalParts<Value>(format: RecordFormat): Canonical<Value> {
  return (value, at, reading) => {
    const parts = isRecord(value) ? Object.entries(value).filter(([key]) => key in format.fields) : undefined;
    return readFormatValue(format, parts ? Object.fromEntries(parts) : value, at, reading) as Value;
  };
}

export function canonicalSpaceRotation(
  value: unknown,
  mode: RotationMode,
  at: KeyPath,
  reading?: FormatReading,
): SpacePoint | Quaternion {
  if (mode !== 'quaternion') {
    if (isRecord(value) && Object.hasOwn(value, 'w'))
      throw refused({ code: 'file.euler-w', values: { at } }, [...at, 'w']);
    return readFormatValue(EULER_ANGLES, value, at, reading) as SpacePoint;
  }
  if (!isRecord(value) || !['w', 'x', 'y', 'z'].every((part) => Object.hasOwn(value, part))) {
    throw refused({ code: 'file.quaternion', values: { at } }, at);
  }
  const quaternion = readFormatValue(QUATERNION, value, at, reading) as Quaternion;
  const length = Math.hypot(quaternion.w, quaternion.x, quaternion.y, quaternion.z);
  if (length === 0) throw refused({ code: 'file.quaternion-zero', values: { at } }, at);
  return Math.abs(length - 1) < ROUNDED_UNIT ? quaternion : unitQuaternion(quaternion, length);
}

/** Four rounded numbers miss the length of 1 by a little. Scaling them again could change a file at every save. */
const ROUNDED_UNIT = 0.00001;

function unitQuaternion({ w, x, y, z }: Quaternion, length: number): Quaternion {
  return {
    w: millionths(w / length),
    x: millionths(x / length),
    y: millionths(y / length),
    z: millionths(z / length),
  };
}

function refused(message: AuthorMessage, at: KeyPath): Error {
  return placedRefusal(new TypeError(), message, at);
}

// Helpers of the formats

function spacePointFormat(range: NumberDomain): RecordFormat {
  return numbers({ x: [range], y: [range], z: [range] }).value;
}

function withoutFields(format: RecordFormat, ...left: readonly string[]): RecordFormat {
  return formatRecord(Object.fromEntries(Object.entries(format.fields).filter(([key]) => !left.includes(key))));
}

/**
 * 3D texts that are moved, turned and scaled in space. They lie on the slide like any text: what happens along the slide
 * changes their frame, and the rest how far they stand from it and how they tilt.
 */
import { clamp, LEAST_POSITIVE, millionths } from '@velmora/core/base/numbers/rounding';
import type { Vector3 } from '@velmora/core/base/numbers/quaternions';
import type { ObjectPropertyChange, ObjectTransform } from '@velmora/core/edits/operations';
import { quaternionOfRotation, turnedVector } from '@velmora/core/geometry/rotations';
import { turnedRotation } from '@velmora/core/geometry/turned-rotation';
import { SPACE_POSITION_VALUE } from '@velmora/core/objects/catalogue/spatial-values';
import { DEFAULT_TILT } from '@velmora/core/objects/catalogue/text-box';
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import { flatScaleOf } from '@velmora/core/objects/geometry/poses';
import type { TextObject } from '@velmora/core/objects/records/object-record';
import type { Point, SpacePoint } from '@velmora/core/objects/records/property-values';
import type { SpaceEntry } from '../geometry/manipulator/changes.ts';
import type { Axes } from '../geometry/manipulator/handles.ts';

export interface TextInSpace {
  /** Where its frame stands, and how it is turned there. */
  readonly transform?: ObjectTransform;
  /** How much larger it is drawn. */
  readonly scale?: ObjectTransform;
  readonly changes: readonly ObjectPropertyChange[];
}

/** @param drawn the same text as the slide shows it */
export function textInSpace(text: TextObject, drawn: CanvasObject | undefined, entry: SpaceEntry): TextInSpace {
  const { id: objectId, z = 0, tilt = DEFAULT_TILT } = text;
  const { delta, shift = [0, 0, 0], turn, factors } = entry;
  // Whole units are what an author reads.
  const [right, up, nearer] = (delta?.map(Math.round) ?? shift.map(millionths)) as unknown as Vector3;
  const changes: ObjectPropertyChange[] = [];
  if (nearer !== 0) changes.push({ property: 'z', value: millionths(z + nearer) });

  const before = (drawn?.type === 'text' && drawn.rotation) || 0;
  const turned = turn && turnedText({ tilt, rotation: before }, turn);
  if (turned && (turned.tilt.x !== tilt.x || turned.tilt.y !== tilt.y)) {
    changes.push({ property: 'tilt', value: turned.tilt });
  }
  const rotation = turned?.rotation ?? before;
  const isMoved = right !== 0 || up !== 0 || rotation !== before;
  if (drawn?.type !== 'text') return { changes };
  const { frame } = drawn;
  const place = { ...frame, x: millionths(frame.x + right), y: millionths(frame.y - up) };
  const scale = flatScaleOf(text);
  const grown = (own: number, factor: number) =>
    millionths(clamp(own * factor, LEAST_POSITIVE, SPACE_POSITION_VALUE.maximum!));
  return {
    changes,
    ...(isMoved && { transform: { objectId, frame: place, rotation } }),
    ...(factors && { scale: { objectId, scale: { x: grown(scale.x, factors[0]), y: grown(scale.y, factors[1]) } } }),
  };
}

interface TextTurn {
  readonly tilt: Point;
  readonly rotation: number;
}

function turnedText({ tilt, rotation }: TextTurn, [x, y, z, w]: NonNullable<SpaceEntry['turn']>): TextTurn {
  const turned = turnedRotation(anglesOf(tilt, rotation), undefined, [y, -x, z, w]) as SpacePoint;
  return { tilt: { x: millionths(turned.y), y: millionths(turned.x) }, rotation: millionths(-turned.z) || 0 };
}

/** Along its lines, up its letters, and toward whoever reads it. */
export function textAxes(rotation: number, tilt: Point = DEFAULT_TILT): Axes {
  const own = quaternionOfRotation(anglesOf(tilt, rotation));
  const inSpace = (axis: Vector3): Vector3 => {
    const [x, y, z] = turnedVector(own, axis);
    return [y, -x, -z];
  };
  return { x: inSpace([0, 1, 0]), y: inSpace([-1, 0, 0]), z: inSpace([0, 0, -1]) };
}

/**
 * A text turns on the slide first, then about its height, then about its width, and the slide counts downward. Objects in
 * space turn about their height last: with both axes exchanged, and the depth the other way, the angles are theirs.
 */
export function anglesOf({ x, y }: Point, rotation: number): SpacePoint {
  return { x: y, y: x, z: -rotation };
}

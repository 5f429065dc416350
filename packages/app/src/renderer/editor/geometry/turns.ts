/** Turning an object by its handle: in steps, freely, or to the angles that other objects stand at. */
import { positiveFinite, RADIANS_PER_DEGREE } from '@velmora/core/base/numbers/rounding';
import { frameCenter, turnedPoint } from '@velmora/core/geometry/plane';
import { nearestEquivalentAngle } from '@velmora/core/geometry/rotations';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';
import {
  type ChromeGuides,
  chooseSnap,
  type GuideElection,
  type GuideMark,
  SAME_DISTANCE,
  type SnapContext,
  type SnapReference,
} from './snapping.ts';

export interface TurnSnap {
  readonly rotation: number;
  /** Of the object that it follows. */
  readonly angle: number | null;
}

const STEP = 45;

/** The rotation after the pointer went round the pivot. With `steps` it stands at a multiple of 45°. */
export function turnedByPointer(rotation: number, pivot: Point, from: Point, to: Point, steps: boolean): number {
  const angle = ({ x, y }: Point) => Math.atan2(y - pivot.y, x - pivot.x) / RADIANS_PER_DEGREE;
  const turn = nearestEquivalentAngle(angle(to) - angle(from), 0);
  return steps ? Math.round((rotation + turn) / STEP) * STEP : rotation + turn;
}

/** The frame turned about a place that isn't its middle. */
export function frameTurnedAbout(frame: Frame, pivot: Point, degrees: number): Frame {
  const center = frameCenter(frame);
  const { x, y } = turnedPoint(center, degrees, pivot);
  return { ...frame, x: frame.x + x - center.x, y: frame.y + y - center.y };
}

/** @param reach how far the pointer is from the pivot: the farther, the finer it turns */
export function snapAngle(
  context: SnapContext | null,
  rotation: number,
  reach: number,
  suspended: boolean,
  { angle: held }: GuideElection,
): TurnSnap {
  if (!context || suspended || !positiveFinite(reach)) return { rotation, angle: null };
  const angles = new Set((context.references ?? []).map((reference) => nearestEquivalentAngle(reference.rotation, 0)));
  const matches = Array.from(angles, (value) => ({
    key: `angle:${value}`,
    value,
    priority: 0,
    distance: Math.abs(nearestEquivalentAngle(rotation - value, 0)) * RADIANS_PER_DEGREE * reach,
  }));
  const heldKey = held === undefined || held === null ? null : `angle:${held}`;
  const match = chooseSnap(matches, heldKey, context.tolerance);
  return match
    ? { rotation: nearestEquivalentAngle(match.value, rotation), angle: match.value }
    : { rotation, angle: null };
}

/** Lines through the turned frame and through all others that stand at its angle. */
export function angleMarks(context: SnapContext | null, { rotation, angle }: TurnSnap, frame: Frame): ChromeGuides {
  if (angle === null || !context) return { x: null, y: null, marks: [] };
  const equal = (context.references ?? []).filter(
    (reference) => Math.abs(nearestEquivalentAngle(reference.rotation - angle, 0)) <= SAME_DISTANCE,
  );
  return { x: null, y: null, marks: [{ frame, rotation }, ...equal].map(angleMark) };
}

function angleMark({ frame, rotation }: SnapReference): GuideMark {
  const center = frameCenter(frame);
  const end = (x: number) => turnedPoint({ x, y: center.y }, rotation, center);
  return { kind: 'angle', from: end(frame.x), to: end(frame.x + frame.width) };
}

/**
 * From what an author did to an object on the canvas back to what its record holds.
 *
 * The canvas shows boxes as large as they are drawn, turned about their middle, wherever groups and animation have put
 * them. A record holds a box before its scale, turned about its anchor point, in the space of its groups. Written as it
 * is drawn, a turned text would slip a little at every resize.
 */
import { millionths } from '../../base/numbers/rounding.ts';
import { frameAround, frameCenter } from '../../geometry/plane.ts';
import { inversesTakenBack, restPlacement } from '../../objects/geometry/group-poses.ts';
import { isAttachedLineEnd, lineScaleOf, scaledLineEnds } from '../../objects/geometry/line-ends.ts';
import { flatScaleOf, type Pose } from '../../objects/geometry/poses.ts';
import { storedFrame } from '../../objects/geometry/scaled-records.ts';
import {
  type FramedObject,
  isFramedObject,
  type LineObject,
  type ObjectRecord,
} from '../../objects/records/object-record.ts';
import type { Frame, LineEnd, Point } from '../../objects/records/property-values.ts';
import type { SlideSample } from '../sampling/sample-slide.ts';

/** A new place as it is drawn. Texts and tables that find their own height come without it. */
export interface DrawnChange {
  readonly frame?: Point & { readonly width: number; readonly height?: number };
  readonly rotation?: number;
  readonly start?: LineEnd;
  readonly end?: LineEnd;
}

/** How an object came to stand where it is drawn. */
export interface HeldPlace {
  /** The object with the values that it has at the moment. */
  readonly own: ObjectRecord;
  readonly shown: ObjectRecord;
  /** The poses that carry it, in the order in which they apply. */
  readonly carrying: readonly Pose[];
  /** What a path or an effect adds to its own place. */
  readonly translation?: Point;
  readonly facing?: number;
}

export function placeAtRest(objects: readonly ObjectRecord[], own: ObjectRecord): HeldPlace {
  const placement = restPlacement(objects);
  return { own, shown: placement.record(own), carrying: placement.chain(own.id) };
}

/** Nothing for an object that isn't on the slide. */
export function placeAtMoment(sample: SlideSample, id: string): HeldPlace | undefined {
  const own = sample.parameterObjects.find((object) => object.id === id);
  const shown = sample.objects.find((object) => object.id === id);
  if (!own || !shown) return undefined;
  const along = (axis: 'x' | 'y') => {
    const value = sample.value({ objectId: id, parameter: `translation.${axis}` });
    return typeof value === 'number' ? value : 0;
  };
  return {
    own,
    shown,
    carrying: sample.groupPoses.filter(({ members }) => members.has(id)),
    translation: { x: along('x'), y: along('y') },
    facing: sample.facing.get(id) ?? 0,
  };
}

/**
 * The change in the terms of the object's record, with just the parts that it had. Groups have no box of their own and
 * stay as they are drawn. In a group that is scaled to nothing no place means anything, and nothing changes.
 */
export function unposedObjectChanges(change: DrawnChange, place: HeldPlace): DrawnChange {
  const { own, shown, carrying } = place;
  if (own.type === 'group') return change;
  if (carrying.some(({ k }) => k === 0)) return {};
  if (own.type === 'line') return unposedEnds(change, own, place);
  return isFramedObject(own) && isFramedObject(shown) ? unposedFrame(change, own, shown, place) : change;
}

function unposedEnds(
  { start, end }: DrawnChange,
  own: LineObject,
  { carrying, translation = ORIGIN }: HeldPlace,
): DrawnChange {
  const ends = inversesTakenBack({ objectId: own.id, ...(start && { start }), ...(end && { end }) }, carrying);
  const placed = (point: LineEnd) => (isAttachedLineEnd(point) ? point : minus(point, translation));
  const changed = { ...(ends.start && { start: placed(ends.start) }), ...(ends.end && { end: placed(ends.end) }) };
  return unscaledEnds(changed, own);
}

/** Of a line that is scaled both ends move when one of them is drawn somewhere else. */
function unscaledEnds(changed: DrawnChange, own: LineObject): DrawnChange {
  const scale = lineScaleOf(own);
  const isFree = (end: LineEnd): end is Point => !isAttachedLineEnd(end);
  if (scale === 1 || scale === 0 || !isFree(own.start) || !isFree(own.end)) return changed;
  const { start, end } = { ...scaledLineEnds({ start: own.start, end: own.end }, scale), ...changed };
  if (!isFree(start) || !isFree(end)) return changed;
  const whole = scaledLineEnds({ start, end }, 1 / scale);
  return { start: minus(whole.start, ORIGIN), end: minus(whole.end, ORIGIN) };
}

function unposedFrame(
  { frame, rotation }: DrawnChange,
  own: FramedObject,
  shown: FramedObject,
  { carrying, translation = ORIGIN, facing = 0 }: HeldPlace,
): DrawnChange {
  const turned = rotation ?? shown.rotation ?? 0;
  if (!frame) {
    const { rotation: back = turned } = inversesTakenBack({ objectId: own.id, rotation: turned }, carrying);
    return rotation === undefined ? {} : { rotation: millionths(back - facing) };
  }
  const scale = flatScaleOf(shown);
  const drawn = { ...frame, height: frame.height ?? shown.frame.height * scale.y };
  const box = unscaledFrame(drawn, scale, own.frame);
  const free = inversesTakenBack({ objectId: own.id, frame: box, rotation: turned }, carrying);
  const stored = storedFrame({ ...own, rotation: free.rotation! }, { ...box, ...free.frame });
  const { x, y } = minus(stored, translation);
  return {
    frame: {
      x,
      y,
      width: millionths(stored.width),
      ...(frame.height !== undefined && { height: millionths(stored.height) }),
    },
    ...(rotation !== undefined && { rotation: millionths(free.rotation! - facing) }),
  };
}

/** A side that is scaled to nothing keeps the length that it has. */
function unscaledFrame(drawn: Frame, { x, y }: Point, own: Frame): Frame {
  if (x === 1 && y === 1) return drawn;
  return frameAround(
    frameCenter(drawn),
    x === 0 ? own.width : drawn.width / x,
    y === 0 ? own.height : drawn.height / y,
  );
}

const ORIGIN: Point = { x: 0, y: 0 };

function minus(point: Point, by: Point): Point {
  return { x: millionths(point.x - by.x), y: millionths(point.y - by.y) };
}

/**
 * Lines that hold on to objects. An attached end names an object and one of its sides, or leaves the side open; then it
 * takes the one that faces the line's other end.
 *
 * Targets are drawn objects, which turn and scale about their middle. A target may also stand tilted: its picture then
 * lies elsewhere than its frame, and the end has to follow the picture.
 */
import { millionths, samePoint } from '../../base/numbers/rounding.ts';
import { frameCenter, turnedPoint } from '../../geometry/plane.ts';
import type { Polygon } from '../../geometry/polygons.ts';
import type { LineHeading } from '../../scene/node-types.ts';
import { LINE_END_SIDES, WHOLE_FLAT_SCALE } from '../catalogue/spatial-values.ts';
import { isAxisScaledObjectType, type ObjectType } from '../object-types.ts';
import type { FramedObject, LineObject, ObjectOf, ObjectRecord } from '../records/object-record.ts';
import type { AttachedLineEnd, LineEnd, Point } from '../records/property-values.ts';
import { drawnPoint, type DrawnBox, type DrawnObject } from './scaled-records.ts';
import { flippedPoint, shapePolygon } from './shape-outlines.ts';
import type { TiltedPlane } from './tilted-planes.ts';

export type LineEndTarget = DrawnObject | ObjectOf<'web-video'>;
type Side = Exclude<AttachedLineEnd['side'], 'auto'>;
type EndName = 'start' | 'end';

export function isAttachedLineEnd(end: LineEnd): end is AttachedLineEnd {
  return 'object' in end;
}

export function freedLineEndPoint({ x, y }: Point): Point {
  return { x: millionths(x), y: millionths(y) };
}

export function isLineTargetType(type: ObjectType): boolean {
  return isAxisScaledObjectType(type) || type === 'web-video';
}

export function isLineEndTarget(object: ObjectRecord | undefined): object is FramedObject | ObjectOf<'web-video'> {
  return object !== undefined && isLineTargetType(object.type);
}

// Connection points

export interface ConnectionPoint {
  readonly point: Point;
  readonly side: Side;
}

export function connectionPoints(target: LineEndTarget): ConnectionPoint[] {
  return SIDES.map((side) => ({ point: connectionPoint(target, side), side }));
}

const SIDES = LINE_END_SIDES.filter((side) => side !== 'auto');

const DIRECTIONS: Readonly<Record<Side, Point>> = {
  top: { x: 0, y: -0.5 },
  right: { x: 0.5, y: 0 },
  bottom: { x: 0, y: 0.5 },
  left: { x: -0.5, y: 0 },
};

/** Where a line touches that side: on the outline, not in the empty corner of its frame. */
export function connectionPoint(target: LineEndTarget, side: Side): Point {
  const { x, y } = DIRECTIONS[side];
  const reach = outlineReach(target, { x, y });
  return drawnPoint(target, { x: 0.5 + x * reach, y: 0.5 + y * reach });
}

/** How far the outline lies from the middle of the frame, with 1 on the side of the frame. */
function outlineReach(target: LineEndTarget, direction: Point): number {
  if (target.type !== 'shape' || target.shapeType === 'speech-bubble') return 1; // its tail is no side
  const outline = shapePolygon(target.shapeType, target);
  if (!outline) return 1;
  const mirrored = flippedPoint(target.flip, { x: 0.5 + direction.x, y: 0.5 + direction.y });
  return farthestCrossing(outline, { x: mirrored.x - 0.5, y: mirrored.y - 0.5 });
}

function farthestCrossing(outline: Polygon, direction: Point): number {
  let farthest = 0;
  for (const [index, a] of outline.entries()) {
    const b = outline[(index + 1) % outline.length]!;
    const [from, to] = [across(a, direction), across(b, direction)];
    if (from === to || from * to > 0) continue;
    const t = from / (from - to);
    const crossing = { x: a.x + (b.x - a.x) * t - 0.5, y: a.y + (b.y - a.y) * t - 0.5 };
    farthest = Math.max(farthest, (crossing.x * direction.x + crossing.y * direction.y) * 4);
  }
  return farthest || 1;
}

function across({ x, y }: Point, direction: Point): number {
  return (x - 0.5) * direction.y - (y - 0.5) * direction.x;
}

/** The side that looks toward a point; the given one where the point is the middle of the object. */
function facingSide(target: LineEndTarget, toward: Point, otherwise: Side): Side {
  const { frame, rotation = 0, scale = WHOLE_FLAT_SCALE }: DrawnBox = target;
  const center = frameCenter(frame);
  const { x, y } = turnedPoint(toward, -rotation, center);
  const [dx, dy] = [(x - center.x) * frame.height * scale.y, (y - center.y) * frame.width * scale.x];
  if (dx === 0 && dy === 0) return otherwise;
  if (Math.abs(dx) >= Math.abs(dy)) return dx > 0 ? 'right' : 'left';
  return dy > 0 ? 'bottom' : 'top';
}

// Lines between flat objects

export interface PlacedLineEnds {
  readonly start: Point;
  readonly end: Point;
  readonly startSide?: Side;
  readonly endSide?: Side;
  readonly startHeading?: LineHeading;
  readonly endHeading?: LineHeading;
}

interface PlacedEnd {
  readonly point: Point;
  readonly side?: Side;
  readonly heading?: LineHeading | undefined;
}

const OPEN_SIDES: Readonly<Record<EndName, Side>> = { start: 'right', end: 'left' };

/** Nothing when an end holds on to an object that isn't there, or that no line can touch. */
export function resolvedLineEnds(
  { start, end }: Pick<LineObject, 'start' | 'end'>,
  startTarget: LineEndTarget | undefined,
  endTarget: LineEndTarget | undefined,
): PlacedLineEnds | undefined {
  const from = flatEnd('start', start, startTarget, referencePoint(end, endTarget));
  const to = flatEnd('end', end, endTarget, referencePoint(start, startTarget));
  return from && to && lineEndsOf(from, to);
}

/** What the other end looks at. */
function referencePoint(end: LineEnd, target: LineEndTarget | undefined): Point | undefined {
  if (!isAttachedLineEnd(end)) return end;
  return target && frameCenter(target.frame);
}

function flatEnd(
  name: EndName,
  end: LineEnd,
  target: LineEndTarget | undefined,
  toward: Point | undefined,
): PlacedEnd | undefined {
  if (!isAttachedLineEnd(end)) return { point: end };
  if (!target) return undefined;
  const open = OPEN_SIDES[name];
  const side = end.side === 'auto' ? (toward ? facingSide(target, toward, open) : open) : end.side;
  const point = connectionPoint(target, side);
  return { point, side, heading: headingBetween(frameCenter(target.frame), point) };
}

/** The direction of the slide that comes nearest to the way from one point to the other. */
function headingBetween(from: Point, to: Point): LineHeading | undefined {
  const [dx, dy] = [to.x - from.x, to.y - from.y];
  if (dx === 0 && dy === 0) return undefined;
  if (Math.abs(dx) >= Math.abs(dy)) return dx > 0 ? 'right' : 'left';
  return dy > 0 ? 'bottom' : 'top';
}

function lineEndsOf(start: PlacedEnd, end: PlacedEnd): PlacedLineEnds {
  return {
    start: start.point,
    end: end.point,
    ...(start.side && { startSide: start.side }),
    ...(end.side && { endSide: end.side }),
    ...(start.heading && { startHeading: start.heading }),
    ...(end.heading && { endHeading: end.heading }),
  };
}

// Lines that are scaled

/** A line has no scale of its own. What steps scale holds the factor at that moment. */
export function lineScaleOf(line: LineObject): number {
  const { scale = 1 } = line as { readonly scale?: number | null };
  return scale ?? 1;
}

/** Both ends, moved away from the middle between them or towards it. */
export function scaledLineEnds<Ends extends Pick<PlacedLineEnds, 'start' | 'end'>>(ends: Ends, factor: number): Ends {
  if (factor === 1) return ends;
  const { start, end } = ends;
  const middle = { x: (start.x + end.x) / 2, y: (start.y + end.y) / 2 };
  const moved = ({ x, y }: Point) => ({
    x: middle.x + (x - middle.x) * factor,
    y: middle.y + (y - middle.y) * factor,
  });
  return { ...ends, start: moved(start), end: moved(end) };
}

// Tilted targets

export type LineTargets = ReadonlyMap<string, LineEndTarget>;
/** The plane in which an object stands; nothing for one that isn't tilted. */
export type TiltView = (target: LineEndTarget) => TiltedPlane | undefined;

interface LineAnchors {
  readonly startAnchor?: AttachedLineEnd | undefined;
  readonly endAnchor?: AttachedLineEnd | undefined;
}

/** The ends moved onto the pictures of their targets. Between flat objects nothing changes. */
export function lineEndsOnPlanes(
  points: { readonly start: Point; readonly end: Point },
  { startAnchor, endAnchor }: LineAnchors,
  targets: LineTargets,
  planeOf: TiltView,
): PlacedLineEnds {
  const holdOf = (anchor: AttachedLineEnd | undefined) => {
    const target = anchor && targets.get(anchor.object);
    return target && { side: anchor.side, target, plane: planeOf(target) };
  };
  const [start, end] = [holdOf(startAnchor), holdOf(endAnchor)];
  if (!start?.plane && !end?.plane) return points;

  const seenFrom = (other: typeof start, point: Point) => {
    if (!other) return point;
    const center = frameCenter(other.target.frame);
    return other.plane?.picture(center) ?? center;
  };
  return lineEndsOf(
    endOnPlane('start', start, points.start, seenFrom(end, points.end)),
    endOnPlane('end', end, points.end, seenFrom(start, points.start)),
  );
}

interface Hold {
  readonly side: AttachedLineEnd['side'];
  readonly target: LineEndTarget;
  readonly plane: TiltedPlane | undefined;
}

function endOnPlane(name: EndName, hold: Hold | undefined, point: Point, toward: Point): PlacedEnd {
  if (!hold) return { point };
  const { target, plane } = hold;
  const side = hold.side === 'auto' ? facingSide(target, plane?.under(toward) ?? toward, OPEN_SIDES[name]) : undefined;
  const touched = side ? connectionPoint(target, side) : point;
  const center = frameCenter(target.frame);
  const seen = plane?.picture(touched) ?? touched;
  return { point: seen, ...(side && { side }), heading: headingBetween(plane?.picture(center) ?? center, seen) };
}

/** Both ends as they are seen; one that can't be placed is left out. */
export function placedLineEnds(
  line: Pick<LineObject, 'start' | 'end'>,
  targets: LineTargets,
  planeOf: TiltView,
): Partial<Record<EndName, PlacedEnd>> {
  const targetOf = (end: LineEnd) => (isAttachedLineEnd(end) ? targets.get(end.object) : undefined);
  const [startTarget, endTarget] = [targetOf(line.start), targetOf(line.end)];
  const start = flatEnd('start', line.start, startTarget, referencePoint(line.end, endTarget));
  const end = flatEnd('end', line.end, endTarget, referencePoint(line.start, startTarget));
  if (start && end) {
    const anchorOf = (each: LineEnd) => (isAttachedLineEnd(each) ? each : undefined);
    const anchors = { startAnchor: anchorOf(line.start), endAnchor: anchorOf(line.end) };
    const seen = lineEndsOnPlanes({ start: start.point, end: end.point }, anchors, targets, planeOf);
    return {
      start: placed(seen.start, seen.startSide ?? start.side),
      end: placed(seen.end, seen.endSide ?? end.side),
    };
  }
  const alone = (flat: PlacedEnd, target: LineEndTarget | undefined) =>
    placed((target && planeOf(target))?.picture(flat.point) ?? flat.point, flat.side);
  return {
    ...(start && { start: alone(start, startTarget) }),
    ...(end && { end: alone(end, endTarget) }),
  };
}

function placed(point: Point, side: Side | undefined): PlacedEnd {
  return side ? { point, side } : { point };
}

/**
 * The open sides that would jump when other ends of the line let go of their objects, as they are now. The editor keeps
 * them, so that only the end moves that the author takes.
 */
export function heldAutoSides(
  line: Pick<LineObject, 'start' | 'end'>,
  detached: readonly EndName[],
  targets: LineTargets,
  planeOf: TiltView,
): Partial<Record<EndName, Side>> {
  const watched = (['start', 'end'] as const).filter((name) => {
    const end = line[name];
    return !detached.includes(name) && isAttachedLineEnd(end) && end.side === 'auto';
  });
  if (watched.length === 0 || detached.length === 0) return {};

  const now = placedLineEnds(line, targets, planeOf);
  const freed: Partial<Record<EndName, Point>> = {};
  for (const name of detached) {
    const point = now[name]?.point;
    if (!point) return {};
    freed[name] = point;
  }
  const then = placedLineEnds({ ...line, ...freed }, targets, planeOf);
  return Object.fromEntries(
    watched.flatMap((name) => {
      const side = now[name]?.side;
      return side && side !== then[name]?.side ? [[name, side] as const] : [];
    }),
  );
}

export function sameLineEnds(a: PlacedLineEnds, b: PlacedLineEnds): boolean {
  return (
    samePoint(a.start, b.start) &&
    samePoint(a.end, b.end) &&
    a.startHeading === b.startHeading &&
    a.endHeading === b.endHeading
  );
}

/** The ends of lines: what they can hold on to, and where a dragged one lands. */
import { tiltedTextView } from '@velmora/core/animation/space/tilted-texts';
import { Carried } from '@velmora/core/base/caches/carried';
import { millionths } from '@velmora/core/base/numbers/rounding';
import { turnedPoint, frameCenter } from '@velmora/core/geometry/plane';
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import {
  type ConnectionPoint,
  connectionPoints,
  isAttachedLineEnd,
  isLineEndTarget,
  type LineEndTarget,
  type LineTargets,
  placedLineEnds,
  type TiltView,
} from '@velmora/core/objects/geometry/line-ends';
import { flippedPoint, shapePolygon } from '@velmora/core/objects/geometry/shape-outlines';
import { standingPlane } from '@velmora/core/objects/geometry/standing-planes';
import type { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import type { ObjectRecord } from '@velmora/core/objects/records/object-record';
import type { AttachedLineEnd, LineEnd, Point } from '@velmora/core/objects/records/property-values';
import type { SlideScene } from '@velmora/core/scene/types';
import type { SlideSize } from '@velmora/core/themes/records';
import { pointAlong45, type PointSnap, snapAlongRay, snapPoint } from './point-snapping.ts';
import type { GuideElection, SnapContext } from './snapping.ts';

/** The objects as they are drawn, from back to front, with the planes of tilted ones. */
export interface LineView {
  readonly objects: ObjectHierarchy<CanvasObject>;
  readonly planeOf: TiltView;
}

/** @param space the 3D layer of the slide, if it has one */
export const tiltView = (space: (SlideSize & Pick<SlideScene, 'camera'>) | null): TiltView =>
  space ? tiltedTextView(space, space.camera) : () => undefined;

export interface AttachmentOptions {
  /** The line that is being edited: it holds on to objects in its own plane only. */
  readonly line?: string;
  /** Objects that take no ends. */
  readonly takesNothing?: ReadonlySet<string>;
}

const targetsOfViews = new Carried<ObjectHierarchy<CanvasObject>, LineTargets>();

function lineTargets(objects: ObjectHierarchy<CanvasObject>): LineTargets {
  let targets = targetsOfViews.get(objects);
  if (!targets) {
    const all = objects.objects.filter((object): object is LineEndTarget => isLineEndTarget(object as ObjectRecord));
    targetsOfViews.set(objects, (targets = new Map(all.map((target) => [target.id, target]))));
  }
  return targets;
}

/** Where lines can hold on to an object, as it is seen. */
export function seenConnectionPoints({ objects, planeOf }: LineView, id: string): readonly ConnectionPoint[] {
  const target = lineTargets(objects).get(id);
  if (!target) return [];
  const plane = planeOf(target);
  return connectionPoints(target).flatMap(({ point, side }) => {
    const seen = plane ? plane.picture(point) : point;
    return seen ? [{ point: seen, side }] : [];
  });
}

/** Arrows point at something in them: away from their sides an end stays where it is put. */
const POINTED_INTO: ReadonlySet<string> = new Set(['image', 'video', 'web-video']);

/**
 * The frontmost object under the point: one of its sides when that is near, else whichever side will face the other end.
 */
export function findAttachment(
  view: LineView,
  point: Point,
  tolerance: number,
  { line, takesNothing }: AttachmentOptions = {},
): AttachedLineEnd | undefined {
  const { objects } = view;
  const planeOf = (id: string) => standingPlane(objects as unknown as ObjectHierarchy, id);
  const plane = line === undefined ? undefined : planeOf(line);
  for (const target of [...lineTargets(objects).values()].reverse()) {
    const { id, frame } = target;
    const isSeen = objects.isVisible(id) && !isTransparent(target) && frame.width > 0 && frame.height > 0;
    if (!isSeen || takesNothing?.has(id) || planeOf(id) !== plane) continue;
    const [nearest] = seenConnectionPoints(view, id)
      .map(({ point: at, side }) => ({ side, distance: Math.hypot(at.x - point.x, at.y - point.y) }))
      .sort((a, b) => a.distance - b.distance);
    if (nearest && nearest.distance <= tolerance) return { object: id, side: nearest.side };
    if (!insideOutline(target, point, view.planeOf)) continue;
    return POINTED_INTO.has(target.type) ? undefined : { object: id, side: 'auto' };
  }
  return undefined;
}

function isTransparent(target: LineEndTarget): boolean {
  return 'opacity' in target && target.opacity === 0;
}

function insideOutline(target: LineEndTarget, seen: Point, planeOf: TiltView): boolean {
  const plane = planeOf(target);
  const point = plane ? plane.under(seen) : seen;
  if (!point) return false;
  const { frame } = target;
  const rotation = ('rotation' in target && target.rotation) || 0;
  const straight = turnedPoint(point, -rotation, frameCenter(frame));
  const at = { x: (straight.x - frame.x) / frame.width, y: (straight.y - frame.y) / frame.height };
  if (!(at.x >= 0 && at.x <= 1 && at.y >= 0 && at.y <= 1)) return false;
  if (target.type !== 'shape' || target.shapeType === 'speech-bubble') return true;
  if (target.shapeType === 'ellipse') return (at.x - 0.5) ** 2 + (at.y - 0.5) ** 2 <= 0.25;
  const outline = shapePolygon(target.shapeType, target);
  return !outline || isInPolygon(outline, flippedPoint(target.flip, at));
}

function isInPolygon(polygon: readonly Point[], { x, y }: Point): boolean {
  let isInside = false;
  for (const [index, a] of polygon.entries()) {
    const b = polygon[(index + 1) % polygon.length]!;
    const crosses = a.y > y !== b.y > y && x < ((b.x - a.x) * (y - a.y)) / (b.y - a.y) + a.x;
    if (crosses) isInside = !isInside;
  }
  return isInside;
}

// Routing

export interface RoutedEnd {
  readonly point: Point;
  readonly anchor?: AttachedLineEnd;
}

export interface RoutedEnds {
  readonly start: RoutedEnd;
  readonly end: RoutedEnd;
}

/** Null when an end holds on to something that can't be found. `constrained` keeps the sides that they face now. */
export function routeLineEnds(
  { objects, planeOf }: LineView,
  ends: { readonly start: LineEnd; readonly end: LineEnd },
  { constrained = false }: { readonly constrained?: boolean } = {},
): RoutedEnds | null {
  const placed = placedLineEnds(ends, lineTargets(objects), planeOf);
  const routed = (name: 'start' | 'end'): RoutedEnd | undefined => {
    const [end, place] = [ends[name], placed[name]];
    if (!place || !isAttachedLineEnd(end)) return place && { point: place.point };
    return { point: place.point, anchor: { ...end, side: (constrained && place.side) || end.side } };
  };
  const [start, end] = [routed('start'), routed('end')];
  return start && end ? { start, end } : null;
}

// Dragging

export interface EndDrag extends AttachmentOptions {
  readonly moving: 'start' | 'end';
  /** The other end, as its record holds it, and where it is seen. */
  readonly fixed: { readonly end: LineEnd; readonly point: Point };
  /** Shift: the line stays on one of eight directions. */
  readonly constrained: boolean;
  /** The command key: no guides and nothing to hold on to. */
  readonly suspended: boolean;
  readonly attachTolerance: number;
  readonly attach?: boolean;
}

export interface LineEndSnap extends PointSnap {
  readonly attachment?: AttachedLineEnd;
}

export function snapLineEnd(
  context: SnapContext | null,
  view: LineView,
  pointer: Point,
  drag: EndDrag,
  held: GuideElection,
): LineEndSnap {
  const { moving, fixed, constrained, suspended, attachTolerance, attach = true } = drag;
  const wanted = constrained ? pointAlong45(fixed.point, pointer) : pointer;
  const snapped = constrained
    ? snapAlongRay(context, fixed.point, wanted, suspended, held)
    : snapPoint(context, wanted, suspended, held);
  const anchor = suspended || !attach ? undefined : findAttachment(view, pointer, attachTolerance, drag);
  if (!anchor) return snapped;

  const ends = moving === 'start' ? { start: anchor, end: fixed.end } : { start: fixed.end, end: anchor };
  const routed = routeLineEnds(view, ends, { constrained })?.[moving];
  if (!routed?.anchor) return snapped;
  const point = { x: millionths(routed.point.x), y: millionths(routed.point.y) };
  const straight = pointAlong45(fixed.point, point);
  if (constrained && Math.hypot(straight.x - point.x, straight.y - point.y) > 0.000001) return snapped;
  return { ...snapped, point, attachment: routed.anchor };
}

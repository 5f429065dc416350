/**
 * Objects that turn along their way face where it leads. One that is resized there gets another place, from which the
 * way would lead in slightly another direction; it keeps facing as it did.
 */
import { stepCurve } from '@velmora/core/animation/edits/step-edit-form';
import { type KeyframeChanges, mergeKeyframeChanges } from '@velmora/core/animation/edits/step-update';
import type { AnimationTarget, AnimationValue, PresentationStep } from '@velmora/core/animation/records';
import { pathContourSegments, type PathSegment, type Point } from '@velmora/core/base/paths/contours';
import { writePathData } from '@velmora/core/base/paths/write-path-data';
import { contourOfSegments } from '@velmora/core/geometry/path-paint';
import { turnedPoint } from '@velmora/core/geometry/plane';
import { pathGeometryContours } from '@velmora/core/values/path-data';
import type { ValueBefore } from '../keyframes/remove-keyframes.ts';
import { pathPoint } from './moves.ts';

export interface HeadingsAtPlayhead {
  /** In the form in which it is edited, before the resize. */
  readonly step: Pick<PresentationStep, 'curves'>;
  readonly keyTime: (target: AnimationTarget) => number;
  /** What targets held at the playhead. */
  readonly valueNow: ValueBefore;
  readonly valueBefore: ValueBefore;
}

/** The keyframes of a resize, with the ways around them bent a little where that is needed. */
export function keepPathHeadings(
  keyframes: KeyframeChanges,
  { step: { curves }, keyTime, valueNow, valueBefore }: HeadingsAtPlayhead,
): KeyframeChanges {
  const entries = Object.values(keyframes).filter((entry) => entry !== null);
  const sides = entries.filter(({ target }) => SIDES.has(target.parameter));
  const resized = new Set(sides.map(({ target }) => target.objectId));
  const moved = entries.filter(({ target, time }) => {
    return target.parameter === POSITION && resized.has(target.objectId) && time === keyTime(target);
  });
  if (moved.length === 0) return keyframes;

  const step = { curves: mergeKeyframeChanges(curves, keyframes) };
  const turned = moved.flatMap(({ target, time, value }) => {
    const all = stepCurve(step, target)!.keyframes;
    const place = all.findIndex((keyframe) => keyframe.time === time);
    const [ending, next] = [all[place]!, all[place + 1]];
    const [was, is] = [valueNow(target), value].map(slidePoint);
    const from = slidePoint(all[place - 1]?.value ?? valueBefore(target));
    const to = next && slidePoint((next.interrupted ?? next).value);
    if (!was || !is) return [];
    const turns = [
      { keyframe: ending, end: 'end', degrees: from ? direction(from, was) - direction(from, is) : 0 } as const,
      ...(next && to
        ? [{ keyframe: next, end: 'start', degrees: direction(was, to) - direction(is, to) } as const]
        : []),
    ];
    return turns.flatMap(({ keyframe: { id, path, ...keyframe }, end, degrees }) => {
      if (!path?.orient || Math.abs(degrees) < LEAST_TURN) return [];
      const geometry = turnPathEndTangent(path.geometry, end, degrees);
      return [[id, { ...keyframe, path: { ...path, geometry }, target }] as const];
    });
  });
  return { ...keyframes, ...Object.fromEntries(turned) };
}

const POSITION = 'frame.position';
const SIDES: ReadonlySet<string> = new Set(['frame.width', 'frame.height']);
/** In degrees. */
const LEAST_TURN = 0.0001;

const slidePoint = (value: AnimationValue | undefined): Point | undefined => pathPoint(POSITION, value);

const direction = (from: Point, to: Point): number => (Math.atan2(to.y - from.y, to.x - from.x) * 180) / Math.PI;

/** The path with another direction at one of its ends; the other end keeps its own. */
function turnPathEndTangent(geometry: string, end: 'start' | 'end', degrees: number): string {
  const [contour] = pathGeometryContours(geometry);
  const segments = contour ? pathContourSegments(contour) : [];
  const place = end === 'start' ? 0 : segments.length - 1;
  const segment = segments[place];
  if (!segment) return geometry;
  const { from, to, c1, c2 } = withHandles(segment);
  const bent =
    end === 'start'
      ? { from, to, c1: turnedPoint(c1, degrees, from), c2, straight: false }
      : { from, to, c1, c2: turnedPoint(c2, degrees, to), straight: false };
  return writePathData([contourOfSegments(segments.with(place, bent))]);
}

/** An end without a handle runs towards the other handle, or the other end: it gets one on that line. */
function withHandles(segment: PathSegment): Omit<PathSegment, 'straight'> {
  const { from, to, c1, c2 } = segment;
  const third = (start: Point, toward: Point): Point => ({
    x: start.x + (toward.x - start.x) / 3,
    y: start.y + (toward.y - start.y) / 3,
  });
  const isAt = (a: Point, b: Point): boolean => a.x === b.x && a.y === b.y;
  return {
    from,
    to,
    c1: isAt(c1, from) ? third(from, isAt(c2, to) ? to : c2) : c1,
    c2: isAt(c2, to) ? third(to, isAt(c1, from) ? from : c1) : c2,
  };
}

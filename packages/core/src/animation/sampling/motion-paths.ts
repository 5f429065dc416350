/**
 * Moves along a path, and the way an object faces that turns with its path.
 *
 * A path moves two axes at once. Their curves have keyframes of the same ids, and the first one's say where the path
 * runs and how fast. An object that has come to rest still faces the way it went, until another path turns it.
 */
import { Memo } from '../../base/caches/carried.ts';
import { clamp, wholeMicroseconds } from '../../base/numbers/rounding.ts';
import { pathContourLength, pathContourPointAt } from '../../geometry/path-lengths.ts';
import type { ObjectType } from '../../objects/object-types.ts';
import type { Point } from '../../objects/records/property-values.ts';
import { pathGeometryContours } from '../../values/path-data.ts';
import { presentationAnimationInterpolated } from '../easing.ts';
import type { AnimationKeyframe, AnimationValue, PlayedCurve, TimeSpan } from '../records.ts';
import {
  effectivePresentationAnimationKeyframes,
  keyframeMoveStart,
  presentationAnimationCurveLoop,
  presentationAnimationLoopTime,
} from '../values/curve-keyframes.ts';
import { withinAnimationDomain } from '../values/curve-sampling.ts';

/** Two parameters that one path moves. */
export interface PathPair {
  readonly x: string;
  readonly y: string;
}

const PRESENTATION_PATH_PAIRS: readonly PathPair[] = [
  { x: 'frame.x', y: 'frame.y' },
  { x: 'translation.x', y: 'translation.y' },
];

/** Over the ground of the 3D scene. */
export const SPACE_PATH_PAIR: PathPair = { x: 'position.x', y: 'position.z' };

const PAIRS: ReadonlyMap<string, PathPair> = new Map(
  [...PRESENTATION_PATH_PAIRS, SPACE_PATH_PAIR].flatMap((pair) => [
    [pair.x, pair],
    [pair.y, pair],
  ]),
);

export function presentationPathPair(parameter: string): PathPair | undefined {
  return PAIRS.get(parameter);
}

/** One move of a pair. */
export interface PathInterval {
  readonly pair: PathPair;
  readonly start: number;
  /** The keyframes that the move leads to; the first has the path. */
  readonly x: AnimationKeyframe;
  readonly y: AnimationKeyframe;
  /** Those it starts from; absent for a move from the values that hold before the curves. */
  readonly before?: { readonly x: AnimationKeyframe; readonly y: AnimationKeyframe };
}

export function presentationAnimationPathPlays({ path, interpolation }: AnimationKeyframe): boolean {
  return path !== undefined && interpolation !== 'hold';
}

/** The moves along paths of a pair's two curves, in their order. */
export function pathIntervals(x: PlayedCurve, y: PlayedCurve | undefined): readonly PathInterval[] {
  return y ? intervals.get(x, newPathIntervals, y) : NO_INTERVALS;
}

const intervals = new Memo<PlayedCurve, readonly PathInterval[]>();
const NO_INTERVALS: readonly PathInterval[] = [];

function newPathIntervals(x: PlayedCurve, y: PlayedCurve): readonly PathInterval[] {
  const pair = presentationPathPair(x.target.parameter);
  if (!pair || x.keyframes.every((keyframe) => !presentationAnimationPathPlays(keyframe))) return NO_INTERVALS;
  const across = effectivePresentationAnimationKeyframes(x);
  const down = effectivePresentationAnimationKeyframes(y);
  return across.flatMap((keyframe, place): PathInterval[] => {
    const partner = down[place];
    if (!presentationAnimationPathPlays(keyframe) || partner?.id !== keyframe.id) return [];
    const before = place > 0 ? { x: across[place - 1]!, y: down[place - 1]! } : undefined;
    const start = keyframeMoveStart(keyframe, before?.x.time ?? x.from ?? 0);
    return [{ pair, start, x: keyframe, y: partner, ...(before && { before }) }];
  });
}

// Places

export interface PathPairPoint extends Point {
  /** The way it goes. */
  readonly heading: Point;
}

/** `prior` gives the values that hold before the curves. */
export function pathPairPoint(
  { pair, start, x, y, before }: PathInterval,
  type: ObjectType | undefined,
  prior: (parameter: string) => AnimationValue | undefined,
  time: number,
): PathPairPoint | undefined {
  const [contour] = x.path ? pathGeometryContours(x.path.geometry) : [];
  const from = { x: before ? before.x.value : prior(pair.x), y: before ? before.y.value : prior(pair.y) };
  const to = { x: (x.interrupted ?? x).value, y: (y.interrupted ?? y).value };
  if (!contour || !isPoint(from) || !isPoint(to)) return undefined;
  const chord = { x: to.x - from.x, y: to.y - from.y };
  const duration = (x.interrupted?.end ?? x.time) - start;
  if (Math.hypot(chord.x, chord.y) < 1e-9 || !(duration > 0)) return undefined;

  const passed = clamp((time - start) / duration, 0, 1);
  const progress = presentationAnimationInterpolated(passed, x.interpolation ?? 'linear', duration);
  const reached = clamp(progress, 0, 1);
  const place = pathContourPointAt(contour, reached);
  if (!place) return undefined;
  // A move that swings over runs on straight where its path ends.
  const beyond = progress === reached ? 0 : (progress - reached) * pathContourLength(contour);
  const { point, tangent } = place;
  const across = pair === SPACE_PATH_PAIR ? { x: chord.y, y: -chord.x } : { x: -chord.y, y: chord.x };
  const mapped = (along: number, aside: number) => ({
    x: along * chord.x + aside * across.x,
    y: along * chord.y + aside * across.y,
  });
  const offset = mapped(point.x + tangent.x * beyond, point.y + tangent.y * beyond);
  return {
    x: withinAnimationDomain({ parameter: pair.x }, from.x + offset.x, type),
    y: withinAnimationDomain({ parameter: pair.y }, from.y + offset.y, type),
    heading: mapped(tangent.x, tangent.y),
  };
}

function isPoint(values: { readonly x: unknown; readonly y: unknown }): values is Point {
  return typeof values.x === 'number' && typeof values.y === 'number';
}

export function headingDegrees({ x, y }: Point): number | undefined {
  return x === 0 && y === 0 ? undefined : (Math.atan2(y, x) * 180) / Math.PI;
}

// Headings after a move

/** A move that is over, and when it was. */
interface EndedInterval {
  readonly interval: PathInterval;
  /** Where on the move the object is left: at its start when it went back along the path. */
  readonly at: number;
  readonly ended: number;
}

/** The way the object faces that its paths have left it in, and since when. */
export function pathFacing(
  x: PlayedCurve,
  paths: readonly PathInterval[],
  type: ObjectType | undefined,
  prior: (parameter: string) => AnimationValue | undefined,
  time: number,
  offset = 0,
  loop?: TimeSpan,
): { readonly facing: number; readonly ended: number } | undefined {
  const turning = paths.filter((interval) => interval.x.path!.orient);
  if (turning.length === 0) return undefined;
  const latest = (at: number, since = -Infinity) => {
    for (const each of orderedPathIntervals(turning, x, at)) {
      if (each.ended <= since) return undefined;
      const point = pathPairPoint(each.interval, type, prior, each.at);
      const facing = point && headingDegrees(point.heading);
      if (facing !== undefined) return { facing, ended: each.ended };
    }
    return undefined;
  };

  const own = latest(time, loop?.start);
  if (own) return { facing: own.facing, ended: wholeMicroseconds(own.ended + offset) };
  // Nothing has turned it since the loop began again: it still faces as the round before has left it.
  const before = loop && latest(loop.end);
  if (!before) return undefined;
  const ended = before.ended > loop.start ? before.ended - (loop.end - loop.start) + offset : before.ended;
  return { facing: before.facing, ended: wholeMicroseconds(ended) };
}

/** The moves in the order in which they were last made, the latest first. */
function orderedPathIntervals(
  paths: readonly PathInterval[],
  curve: PlayedCurve,
  time: number,
): readonly EndedInterval[] {
  const loop = presentationAnimationCurveLoop(curve);
  const folded = presentationAnimationLoopTime(curve, time);
  const latestFirst = paths.toReversed();
  const over = (most: number, shift = 0) =>
    latestFirst.filter(({ x }) => x.time <= most).map((interval) => finished(interval, shift));
  if (!loop || time <= loop.end) return over(folded);

  const { mode, start, end } = loop;
  const length = end - start;
  const inside = latestFirst.filter(({ x }) => x.time > start);
  const before = over(start);
  const goesBack = mode === 'ping-pong' && (time - start) % (2 * length) > length;
  if (goesBack) {
    const backwards = inside.toReversed().filter((interval) => interval.start >= folded);
    const forwards = inside.map((interval) => finished(interval, time + folded - 2 * end));
    return [...backwards.map((interval) => gone(interval, time + folded)), ...forwards, ...before];
  }
  const thisRound = inside.filter(({ x }) => x.time <= folded).map((interval) => finished(interval, time - folded));
  const lastRound =
    mode === 'ping-pong'
      ? inside.toReversed().map((interval) => gone(interval, time - folded + 2 * start))
      : inside.map((interval) => finished(interval, time - folded - length));
  return [...thisRound, ...lastRound, ...before];
}

function finished(interval: PathInterval, shift: number): EndedInterval {
  return { interval, at: interval.x.time, ended: interval.x.time + shift };
}

/** Made backwards, and so over at its start. */
function gone(interval: PathInterval, over: number): EndedInterval {
  return { interval, at: interval.start, ended: over - interval.start };
}

// One facing for each object

/** The way that a path has turned an object. */
export interface Facing {
  readonly degrees: number;
  /** The move still goes on. */
  readonly running: boolean;
  readonly click: number;
  readonly since: number;
}

/** Of two facings the one that counts. The first wins when nothing tells them apart. */
export function laterFacing(a: Facing | undefined, b: Facing | undefined): Facing | undefined {
  if (!a || !b) return a ?? b;
  const order = b.click - a.click || Number(b.running) - Number(a.running) || b.since - a.since;
  return order > 0 ? b : a;
}

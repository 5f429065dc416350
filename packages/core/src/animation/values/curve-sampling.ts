/**
 * What one curve gives at one time, starting from the value that its target had before.
 *
 * A curve is read as stretches between keyframes. A stretch ends just before its keyframe: a swing that is still under
 * way there is cut off, and the keyframe's own value counts.
 */
import { Memo } from '../../base/caches/carried.ts';
import { partitionPoint } from '../../base/data/lists.ts';
import { clamp, finiteNumber, wholeMicroseconds } from '../../base/numbers/rounding.ts';
import type { Easing } from '../../objects/motion-defaults.ts';
import { isAxisScaledObjectType, type ObjectType } from '../../objects/object-types.ts';
import type { ColorRoles } from '../../scene/node-types.ts';
import type { NumberDomain } from '../../values/formats.ts';
import { presentationAnimationInterpolated, presentationAnimationInterpolatedRange } from '../easing.ts';
import type { AnimationKeyframe, AnimationTarget, AnimationValue, PlayedCurve } from '../records.ts';
import { animationValueBounds, animationValueKind } from '../target-values.ts';
import {
  effectivePresentationAnimationKeyframes,
  keyframeMoveStart,
  presentationAnimationLoopTime,
} from './curve-keyframes.ts';
import { mixedValue } from './value-mixing.ts';

export interface KeyframeInterval {
  readonly start: number;
  readonly end: number;
  readonly from: AnimationValue;
  /** Absent after the last keyframe. */
  readonly to?: AnimationValue;
  readonly interpolation: Easing;
  /** Where the move would have ended, had it not been interrupted. */
  readonly interpolationEnd?: number;
  readonly exponentialScale?: true;
  /** What of the stretch is the value before the curve's first keyframe. */
  readonly prior?: 'both' | 'from';
}

export interface CurveSampling {
  /** The colours of the slide's scheme, by role. */
  readonly roles?: ColorRoles | undefined;
  /** What a keyframe that clears the property stands for. */
  readonly resetValue?: AnimationValue | undefined;
  readonly objectType?: ObjectType | undefined;
}

export function samplePresentationAnimationCurve(
  curve: PlayedCurve,
  prior: AnimationValue | undefined,
  time: number,
  sampling: CurveSampling = {},
): AnimationValue | undefined {
  const at = presentationAnimationLoopTime(curve, wholeMicroseconds(time));
  const intervals = intervalsOf(curve);
  const interval = intervals[partitionPoint(0, intervals.length, (index) => intervals[index]!.start <= at) - 1];
  if (!interval) return prior;
  const from = interval.prior ? prior : interval.from;
  if (at === interval.start || !moves(interval) || from === undefined) return from;

  const duration = (interval.interpolationEnd ?? interval.end) - interval.start;
  const progress = clamp((at - interval.start) / duration, 0, 1);
  const eased = presentationAnimationInterpolated(progress, interval.interpolation, duration);
  return valueWithin(curve.target, { ...interval, from }, eased, sampling);
}

/**
 * What a curve can pass through, from each of the values that may hold before it. For the room that an object needs:
 * the list holds the ends of every move and how far its easing strays.
 */
export function curveSampledValues(
  curve: PlayedCurve,
  priors: readonly (AnimationValue | undefined)[],
  sampling: CurveSampling = {},
): AnimationValue[] {
  return intervalsOf(curve).flatMap((interval) => {
    const { prior, start, end, interpolationEnd = end, interpolation } = interval;
    const easings = moves(interval)
      ? [0, ...presentationAnimationInterpolatedRange(interpolation, interpolationEnd - start), 1]
      : [0];
    return (prior ? priors : [interval.from]).flatMap((from) =>
      from === undefined
        ? []
        : easings
            .map((eased) => valueWithin(curve.target, { ...interval, from }, eased, sampling))
            .filter((value) => value !== null),
    );
  });
}

function moves({ interpolation, prior, to }: KeyframeInterval): boolean {
  return interpolation !== 'hold' && prior !== 'both' && to !== undefined;
}

function valueWithin(
  target: AnimationTarget,
  { from, to = from, exponentialScale }: KeyframeInterval,
  eased: number,
  { roles, resetValue = null, objectType }: CurveSampling,
): AnimationValue {
  const ends = [from ?? resetValue, to ?? resetValue] as const;
  const kind = animationValueKind(target, objectType);
  const value = mixedValue(kind, ...ends, eased, { roles, exponentialScale });
  if (typeof value === 'number') return withinAnimationDomain(target, value, objectType, ends);
  if (kind !== 'lengths' || !Array.isArray(value)) return value;
  const bounds = animationValueBounds(target.parameter, objectType);
  return bounds ? value.map((item: number) => within(bounds, item)) : value;
}

// Stretches

/** From the value before the curve to its first keyframe, from each keyframe to the next, and what holds at the end. */
function intervalsOf(curve: PlayedCurve): readonly KeyframeInterval[] {
  return curveIntervals.get(curve, madeIntervals);
}

const curveIntervals = new Memo<PlayedCurve, readonly KeyframeInterval[]>();

function madeIntervals(curve: PlayedCurve): readonly KeyframeInterval[] {
  const keyframes = effectivePresentationAnimationKeyframes(curve);
  const last = keyframes.at(-1);
  if (!last) return [];
  const before: AnimationKeyframe = { id: '', time: curve.from ?? 0, value: null };
  return [
    ...keyframes.flatMap((next, place) => keyframeIntervals(keyframes[place - 1] ?? before, next, place === 0)),
    { start: last.time, end: Infinity, from: last.value, interpolation: 'hold' },
  ];
}

/** The stretches from one keyframe to the next: the value may hold for a while before it moves. */
function keyframeIntervals(
  previous: AnimationKeyframe,
  next: AnimationKeyframe,
  fromPrior: boolean,
): KeyframeInterval[] {
  const { interrupted, interpolation = 'linear', exponentialScale } = next;
  const from = previous.value;
  const begins = keyframeMoveStart(next, previous.time);
  const held: KeyframeInterval = {
    start: previous.time,
    end: begins,
    from,
    to: from,
    interpolation: 'hold',
    ...(fromPrior && { prior: 'both' }),
  };
  const moving: KeyframeInterval = {
    start: begins,
    end: next.time,
    from,
    to: interrupted ? interrupted.value : next.value,
    interpolation,
    ...(interrupted && { interpolationEnd: interrupted.end }),
    ...(exponentialScale && { exponentialScale }),
    ...(fromPrior && { prior: 'from' }),
  };
  return [...(begins > previous.time ? [held] : []), ...(next.time > begins ? [moving] : [])];
}

// Ranges

/**
 * The number within what the parameter can hold. A scale in space may mirror, but an easing that swings over must not
 * turn an object inside out: between two ends on one side of 0 it stays there.
 */
export function withinAnimationDomain(
  { parameter }: Pick<AnimationTarget, 'parameter'>,
  value: number,
  type?: ObjectType,
  ends: readonly (AnimationValue | undefined)[] = [],
): number {
  const bounds = animationValueBounds(parameter, type);
  const isMirroring = parameter.startsWith('scale.') && !(type && isAxisScaledObjectType(type));
  const numbers = isMirroring ? ends.filter(finiteNumber) : [];
  const onOneSide =
    numbers.length === 0
      ? value
      : clamp(value, numbers.every((end) => end >= 0) ? 0 : -Infinity, numbers.every((end) => end <= 0) ? 0 : Infinity);
  return bounds ? within(bounds, onOneSide) : onOneSide;
}

function within({ minimum = -Infinity, maximum = Infinity, integer }: NumberDomain, value: number): number {
  return clamp(integer ? Math.round(value) : value, minimum, maximum);
}

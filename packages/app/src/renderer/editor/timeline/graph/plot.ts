/** A curve of the step as a line over time: its values, or how fast they change. */
import type { AnimationCurve, AnimationTarget, AnimationValue } from '@velmora/core/animation/records';
import { pathIntervals, pathPairPoint, presentationPathPair } from '@velmora/core/animation/sampling/motion-paths';
import { presentationStepByComponents } from '@velmora/core/animation/steps/point-curves';
import { animationValueKind } from '@velmora/core/animation/target-values';
import { isPresentationPointParameter } from '@velmora/core/animation/targets';
import {
  effectivePresentationAnimationKeyframes,
  keyframeMoveStart,
} from '@velmora/core/animation/values/curve-keyframes';
import { samplePresentationAnimationCurve } from '@velmora/core/animation/values/curve-sampling';
import type { ObjectType } from '@velmora/core/objects/object-types';
import type { ValueBefore } from '../../plans/animation/keyframes/remove-keyframes.ts';

/**
 * The choice also decides what can be drawn at all: a point keyed as a whole has a line in 'speed'
 * but none in 'value', since two coordinates make no single height.
 */
export type GraphMode = 'value' | 'speed';

export interface GraphPoint {
  readonly time: number;
  /** In speeds: units a second. */
  readonly value: number;
}

export interface GraphPlot {
  readonly target: AnimationTarget;
  readonly points: readonly GraphPoint[];
  readonly keyframes: readonly (GraphPoint & { readonly id: string })[];
}

export interface PlotOptions {
  /** What the targets hold before the step. */
  readonly before: ValueBefore;
  /** The seconds that the graph shows. */
  readonly shown: number;
  readonly mode: GraphMode;
  readonly type: ObjectType | undefined;
}

/**
 * Steps, not points: the evenly spaced times number one more, as both ends count. With 12 seconds
 * shown they lie 0.05 s apart.
 */
const SAMPLES = 240;

/**
 * Nothing for what has no number. A point as a whole has only a speed.
 *
 * @param whole the point whose axis the line is: on a bent way both axes go together
 */
export function plotGraphCurve(line: AnimationCurve, options: PlotOptions, whole = line): GraphPlot | null {
  const { shown, mode, type } = options;
  const isPoint = isPresentationPointParameter(line.target.parameter);
  const isNumber = !isPoint && animationValueKind(line.target, type) === 'number';
  const keyframes = effectivePresentationAnimationKeyframes(line);
  // Written as a negated comparison so that a NaN length is refused along with zero and negative
  // ones; it would otherwise spread into each sampled time.
  if (keyframes.length === 0 || !(shown > 0) || !(isNumber || (isPoint && mode === 'speed'))) return null;

  // Splitting `whole` rather than `line` keeps both axes of a point at hand, which a bent path
  // needs even when just one of them is drawn.
  const axes = presentationStepByComponents({ curves: [whole] }).curves;
  // A point drawn as a whole matches none of its axes, so the search gives -1 and becomes 0. That
  // index goes unused then, because its speed is measured over all axes.
  const own = Math.max(
    0,
    axes.findIndex(({ target }) => target.parameter === line.target.parameter),
  );
  const valuesAt = valuesOver(axes, options);
  const times = sampledTimes(line, shown);
  // Times without a full set of numbers drop out here, so the neighbours used for speeds below are
  // the nearest samples that remain.
  const samples = times.flatMap((time) => {
    const values = valuesAt(time);
    return values ? [{ time, values }] : [];
  });
  if (samples.length < 2) return null;

  const points = samples.map(({ time, values }, place): GraphPoint => {
    if (mode === 'value') return { time, value: values[own]! };
    // Speed is the slope between the samples on either side; the first and last sample stand in
    // for their own missing neighbour. Values 0, 1 and 4 at 0, 0.05 and 0.1 s give 4 / 0.1 = 40 in
    // the middle and 1 / 0.05 = 20 at the start.
    const [from, to] = [samples[Math.max(0, place - 1)]!, samples[Math.min(samples.length - 1, place + 1)]!];
    const ways = to.values.map((value, axis) => value - from.values[axis]!);
    // A point's speed is the distance covered, so it is never negative: 3 across and 4 down count
    // as 5. A single number keeps its sign, and a falling value has a negative speed.
    const way = isPoint ? Math.hypot(...ways) : ways[own]!;
    return { time, value: to.time > from.time ? way / (to.time - from.time) : 0 };
  });
  // Looking up by exact time works because sampledTimes adds keyframe times unrounded. A keyframe
  // outside the shown seconds has no sample there and gets no mark.
  const places = new Map(points.map(({ time }, place) => [time, place]));
  return {
    target: line.target,
    points,
    keyframes: keyframes.flatMap(({ id, time }) => {
      const place = places.get(time);
      if (place === undefined) return [];
      const { value } = points[place]!;
      // Speeds jump at keyframes; the mark stands between both.
      const before = mode === 'speed' ? points[place - 1]?.value : undefined;
      // With a speed of 10 just before the keyframe and 30 at it, the mark sits at 20. A keyframe
      // on the first sample has nothing before it and keeps its own speed.
      return [{ id, time, value: before === undefined ? value : (before + value) / 2 }];
    }),
  };
}

type ValuesAt = (time: number) => readonly number[] | undefined;

function valuesOver(axes: readonly AnimationCurve[], { before, type }: PlotOptions): ValuesAt {
  // Where nothing is known from before the step, the first keyframe's value serves, so each axis
  // must have at least one keyframe.
  const priors = axes.map(({ target, keyframes }) => before(target) ?? keyframes[0]!.value);
  const priorOf = (parameter: string): AnimationValue | undefined =>
    priors[axes.findIndex(({ target }) => target.parameter === parameter)];
  const pair = presentationPathPair(axes[0]!.target.parameter);
  const [x, y] = pair
    ? [pair.x, pair.y].map((parameter) => axes.find(({ target }) => target.parameter === parameter))
    : [];
  // Priors and paths are worked out once, outside the returned function, which runs for each of
  // the sampled times.
  const paths = x ? pathIntervals(x, y) : [];
  return (time) => {
    const values = axes.map((curve, axis) => {
      return samplePresentationAnimationCurve(curve, priors[axis], time, { objectType: type });
    });
    // The end is excluded, so at the closing keyframe's own time the next path applies, or else
    // the value sampled per axis.
    const path = paths.find(({ start, x: { time: end } }) => time >= start && time < end);
    const point = path && pathPairPoint(path, type, priorOf, time);
    // Each axis has been sampled by itself above; on a path both results are replaced together,
    // since the position comes from the path and not from two separate curves.
    if (point && x && y) {
      values[axes.indexOf(x)] = point.x;
      values[axes.indexOf(y)] = point.y;
    }
    return values.every((value): value is number => typeof value === 'number') ? values : undefined;
  };
}

/** Evenly spaced, and at each keyframe also just before it: a jump is drawn as one. */
function sampledTimes(line: AnimationCurve, shown: number): readonly number[] {
  const times = new Set(Array.from({ length: SAMPLES + 1 }, (_, place) => (shown * place) / SAMPLES));
  const within = (time: number): boolean => time >= 0 && time <= shown;
  // The first keyframe's move is reckoned from the start of the step. Later ones need the time of
  // the keyframe before, so this advances even past keyframes that are out of view.
  let previous = 0;
  for (const keyframe of effectivePresentationAnimationKeyframes(line)) {
    const { time } = keyframe;
    const start = keyframeMoveStart(keyframe, previous);
    previous = time;
    if (within(start)) times.add(start);
    if (!within(time)) continue;
    // A thousandth of the sample spacing: 0.00005 s when 12 seconds are shown, near enough for a
    // jump to look upright.
    const justBefore = time - shown / SAMPLES / 1000;
    times.add(time);
    if (justBefore > 0) times.add(justBefore);
  }
  // A set keeps the order of insertion, with keyframe times last; the slopes and the search for
  // the sample before a keyframe both need rising times.
  return [...times].sort((a, b) => a - b);
}

// The axis of values

export interface ValueRange {
  readonly low: number;
  readonly high: number;
}

/**
 * @param fine whether a hundredth of all lines can be seen to matter, as with opacities
 * @param extra what is being dragged
 */
export function graphValueRange(
  plots: readonly GraphPlot[],
  fine: (plot: GraphPlot) => boolean,
  extra: readonly number[] = [],
): ValueRange {
  // Starting inside out lets the first value replace both ends. If nothing is included, low stays
  // above high, which is how the empty case is recognised below.
  let [low, high] = [Infinity, -Infinity];
  const include = (value: number): void => {
    low = Math.min(low, value);
    high = Math.max(high, value);
  };
  for (const { points, keyframes } of plots) {
    for (const { value } of points) include(value);
    for (const { value } of keyframes) include(value);
  }
  extra.forEach(include);
  if (low > high) return { low: 0, high: 1 };
  const least = plots.every(fine) ? 0.01 : 1;
  // A range of 20 to 70 is padded by 5 on each side. A flat line has no height to take a tenth of:
  // at 50 it also gets 5, and at 0 it gets `least`, so the range never collapses to nothing.
  const pad = high > low ? (high - low) / 10 : Math.max(least, Math.abs(high) / 10);
  return { low: low - pad, high: high + pad };
}

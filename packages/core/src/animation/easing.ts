/**
 * How far a move has come: turns the part of its time that has passed into the part of its way.
 *
 * The way may go below 0 and past 1, where a move pulls back or swings over. At 1 a move that still swings is cut off:
 * its keyframe's own value counts from there on.
 */
import { clamp } from '../base/numbers/rounding.ts';
import {
  DEFAULT_BACK,
  DEFAULT_BOUNCINESS,
  EASING_POLYNOMIALS,
  easingControlPoints,
  type ControlPoints,
  type Easing,
} from '../objects/motion-defaults.ts';

/** The least and the greatest that an easing reaches. */
export type ProgressRange = readonly [lowest: number, highest: number];

/** One swing of an elastic move that is fitted to its time, as a part of it. */
const DEFAULT_ELASTIC_PERIOD = 0.3;

/** `progress` runs from 0 to 1 over the move's `duration`, which only swings with a time of their own need. */
export function presentationAnimationInterpolated(progress: number, interpolation: Easing, duration?: number): number {
  const polynomial = typeof interpolation === 'string' ? EASING_POLYNOMIALS[interpolation] : undefined;
  if (polynomial) return polynomial.reduceRight((sum, coefficient) => sum * progress + coefficient, 0);

  const easing = recordOf(interpolation);
  switch (easing.type) {
    case 'bounce':
      return withinMove(progress, (t) => bounced(t, easing.bounciness));
    case 'anticipate-overshoot':
      return withinMove(progress, (t) => backAndOver(t, easing.back));
    case 'elastic':
      return elastic(progress, easing.amplitude ?? 1, elasticPeriod(easing.period, duration));
    case 'spring':
      return sprung(progress, easing['damping-ratio'], springFrequency(easing, duration));
    case 'hold':
      return progress < 1 ? 0 : 1;
    default:
      return presentationAnimationBezierProgress(progress, easing.points);
  }
}

/** How far the easing strays on its way from 0 to 1. */
export function presentationAnimationInterpolatedRange(
  interpolation: Easing = 'linear',
  duration?: number,
): ProgressRange {
  const easing = recordOf(interpolation);
  switch (easing.type) {
    case 'bounce':
    case 'hold':
      return [0, 1];
    case 'anticipate-overshoot': {
      const c = easing.back * SYMMETRIC_BACK;
      const u = c > 0 ? (2 * c) / (3 * (c + 1)) : 0;
      const lowest = Math.min(0, (u * u * ((c + 1) * u - c)) / 2);
      return [lowest, 1 - lowest];
    }
    case 'elastic':
      return elasticRange(easing.amplitude ?? 1, elasticPeriod(easing.period, duration));
    case 'spring': {
      const ratio = easing['damping-ratio'];
      return [0, ratio < 1 ? 1 + Math.exp((-Math.PI * ratio) / Math.sqrt(1 - ratio * ratio)) : 1];
    }
    default:
      return bezierProgressRange(easing.points[1], easing.points[3]);
  }
}

type EasingRecord = Exclude<Easing, string>;
type CurveRecord =
  | Extract<EasingRecord, { type: 'elastic' | 'bounce' | 'spring' }>
  | { readonly type: 'anticipate-overshoot'; readonly back: number }
  | { readonly type: 'hold' }
  | { readonly type: 'points'; readonly points: ControlPoints };

/** Each easing as what it is worked out by. */
function recordOf(interpolation: Easing): CurveRecord {
  const points = easingControlPoints(interpolation);
  if (points) return { type: 'points', points };
  if (typeof interpolation !== 'string') return interpolation as CurveRecord;
  switch (interpolation) {
    case 'bounce':
      return { type: 'bounce', bounciness: DEFAULT_BOUNCINESS };
    case 'anticipate-overshoot':
      return { type: 'anticipate-overshoot', back: DEFAULT_BACK };
    case 'elastic':
      return { type: 'elastic' };
    default:
      return { type: 'hold' };
  }
}

function withinMove(progress: number, curve: (progress: number) => number): number {
  if (progress <= 0) return 0;
  return progress >= 1 ? 1 : curve(progress);
}

// Bézier curves

/** Where the curve from 0, 0 to 1, 1 has come when its x is the progress. */
export function presentationAnimationBezierProgress(progress: number, [x1, y1, x2, y2]: ControlPoints): number {
  return bezierCoordinate(bezierParameter(progress, x1, x2), y1, y2);
}

/** The parameter at which the x of the curve is the progress. With x1 and x2 from 0 to 1 there is one. */
export function bezierParameter(progress: number, x1: number, x2: number): number {
  if (progress <= 0 || progress >= 1) return clamp(progress, 0, 1);
  let least = 0;
  let most = 1;
  let parameter = progress;
  for (let step = 0; step < 64; step += 1) {
    const missed = bezierCoordinate(parameter, x1, x2) - progress;
    if (Math.abs(missed) < 1e-14) break;
    if (missed < 0) least = parameter;
    else most = parameter;
    const next = parameter - missed / bezierSlope(parameter, x1, x2); // not finite where the curve stands still
    parameter = next > least && next < most ? next : (least + most) / 2;
  }
  return parameter;
}

function bezierCoordinate(parameter: number, first: number, second: number): number {
  const rest = 1 - parameter;
  return 3 * first * parameter * rest * rest + 3 * second * parameter * parameter * rest + parameter ** 3;
}

function bezierSlope(parameter: number, first: number, second: number): number {
  const rest = 1 - parameter;
  return 3 * rest * rest * first + 6 * rest * parameter * (second - first) + 3 * parameter * parameter * (1 - second);
}

/** How far the y of a curve strays whose control points have these. */
export function bezierProgressRange(y1: number, y2: number): ProgressRange {
  const slope = [3 * (3 * y1 - 3 * y2 + 1), 2 * (3 * y2 - 6 * y1), 3 * y1] as const;
  const scale = Math.max(...slope.map(Math.abs)) || 1;
  const turns = quadraticRoots(slope[0] / scale, slope[1] / scale, slope[2] / scale);
  const heights = turns.filter((s) => s > 0 && s < 1).map((s) => bezierCoordinate(s, y1, y2));
  return [Math.min(0, 1, ...heights), Math.max(0, 1, ...heights)];
}

function quadraticRoots(a: number, b: number, c: number): number[] {
  if (Math.abs(a) < 1e-12) return Math.abs(b) < 1e-12 ? [] : [-c / b];
  const discriminant = b * b - 4 * a * c;
  if (discriminant < 0) return [];
  return [(-b - Math.sqrt(discriminant)) / (2 * a), (-b + Math.sqrt(discriminant)) / (2 * a)];
}

// Back, bounces and swings

/** A move that both pulls back and goes past does each a little further, so that it looks the same. */
const SYMMETRIC_BACK = 1.525;

function backAndOver(t: number, back: number): number {
  const c = back * SYMMETRIC_BACK;
  const pulled = (u: number) => (u * u * ((c + 1) * u - c)) / 2;
  return t < 0.5 ? pulled(2 * t) : 1 - pulled(2 - 2 * t);
}

const BOUNCES = 3;

/** A ball that falls and bounces three times, each time to a part of the height before. The fall takes one unit. */
function bounced(t: number, bounciness: number): number {
  const shrink = Math.sqrt(bounciness);
  let total = 1;
  for (let bounce = 1, half = shrink; bounce <= BOUNCES; bounce += 1, half *= shrink) total += 2 * half;

  let time = t * total;
  if (time <= 1) return time * time;
  time -= 1;
  let half = shrink;
  for (let bounce = 1; bounce < BOUNCES && time > 2 * half; bounce += 1) {
    time -= 2 * half;
    half *= shrink;
  }
  const fromTop = time - half;
  return clamp(1 - (half * half - fromTop * fromTop), 0, 1);
}

function elasticPeriod(period: number | undefined, duration: number | undefined): number {
  return period !== undefined && duration !== undefined && duration > 0 ? period / duration : DEFAULT_ELASTIC_PERIOD;
}

/** The swings of an elastic move become smaller by this exponent over its time: to a thousandth. */
const ELASTIC_DECAY = 10 * Math.LN2;

/**
 * A swing about 1 that dies down. An amplitude of 1 is the swing of something let go at 0; a greater one sets off with a
 * push, and a smaller one comes nearer to a move without any swing.
 */
function elastic(t: number, amplitude: number, period: number): number {
  const turn = (2 * Math.PI * t) / period;
  const swing =
    amplitude > 1
      ? -amplitude * Math.sin(turn - Math.asin(1 / amplitude))
      : amplitude * Math.cos(turn) + (1 - amplitude);
  return 1 - Math.exp(-ELASTIC_DECAY * t) * swing;
}

function elasticRange(amplitude: number, period: number): ProgressRange {
  const frequency = (2 * Math.PI) / period;
  const angles = amplitude > 1 ? pushedTurns(amplitude, frequency) : letGoTurns(amplitude, frequency);
  const turns = angles.map((angle) => angle / frequency).filter((t) => t > 0 && t < 1);
  const heights = [0, 1, ...turns].map((t) => elastic(t, amplitude, period));
  return [Math.min(0, ...heights), Math.max(1, ...heights)];
}

/** The first two angles at which the swing turns back. Later ones stay within them. */
function pushedTurns(amplitude: number, frequency: number): number[] {
  const first = Math.asin(1 / amplitude) + Math.atan(frequency / ELASTIC_DECAY);
  return [first, first + Math.PI];
}

function letGoTurns(amplitude: number, frequency: number): number[] {
  const lag = Math.atan2(frequency, ELASTIC_DECAY);
  const held = (-ELASTIC_DECAY * (1 - amplitude)) / (amplitude * Math.hypot(ELASTIC_DECAY, frequency));
  if (!(held >= -1)) return []; // it only ever comes nearer
  return [lag + Math.acos(held), lag - Math.acos(held) + 2 * Math.PI];
}

/** A spring without a time of its own is this stiff: it misses its end by less than a thousandth when the move is over. */
const FITTED_SPRING = 11.76;

function springFrequency(spring: Extract<EasingRecord, { type: 'spring' }>, duration: number | undefined): number {
  const { response } = spring;
  if (response !== undefined && duration !== undefined && duration > 0) return (2 * Math.PI * duration) / response;
  return FITTED_SPRING / spring['damping-ratio'];
}

/** A weight on a damped spring, at rest at 0 and drawn to 1. */
function sprung(t: number, ratio: number, frequency: number): number {
  const decay = Math.exp(-ratio * frequency * t);
  if (ratio >= 1) return 1 - decay * (1 + frequency * t);
  const damped = frequency * Math.sqrt(1 - ratio * ratio);
  return 1 - decay * (Math.cos(damped * t) + ((ratio * frequency) / damped) * Math.sin(damped * t));
}

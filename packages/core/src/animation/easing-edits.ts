/**
 * Easings under the author's hands: a keyframe put into a move cuts its curve in two, and one taken out joins them.
 * Bounces, swings and springs are no curves that can be cut; a keyframe put into one interrupts it instead.
 */
import { sameData } from '../base/data/plain-data.ts';
import { clamp, lerp } from '../base/numbers/rounding.ts';
import type { Point } from '../base/paths/contours.ts';
import { EASING_PRESETS, easingControlPoints, type ControlPoints, type Easing } from '../objects/motion-defaults.ts';
import { canonicalEasing } from '../objects/records/easings.ts';
import { bezierParameter } from './easing.ts';

const START: Point = { x: 0, y: 0 };
const END: Point = { x: 1, y: 1 };

/** The easings before and after a keyframe at a fraction of the move's time, which keep the motion as it was. */
export function splitInterpolation(
  interpolation: Easing | undefined,
  fraction: number,
): { readonly before: Easing; readonly after: Easing } | undefined {
  if (canonicalEasing(interpolation ?? 'linear') === 'linear' && fraction > 0 && fraction < 1) {
    return { before: 'linear', after: 'linear' };
  }
  const parts = curveParts(interpolation, fraction);
  const before = parts?.before && easingOf(...parts.before);
  const after = parts?.after && easingOf(...parts.after);
  return before && after && { before, after };
}

/**
 * The easing that comes nearest to the rest of a move behind a fraction of its time. Very steep curves have parts that
 * no easing can be: one of their handles is longer than the part.
 */
export function nearestRest(interpolation: Easing, fraction: number): Easing | undefined {
  const rest = curveParts(interpolation, fraction)?.after;
  const within = ({ x, y }: Point) => ({ x: clamp(x, 0, 1), y });
  return rest && easingOf(within(rest[0]), within(rest[1]));
}

/** The handles of a curve between its own ends. */
type Handles = readonly [Point, Point];

function curveParts(interpolation: Easing | undefined, fraction: number) {
  const points = easingControlPoints(interpolation ?? 'linear');
  if (!points || !(fraction > 0 && fraction < 1)) return undefined;

  const [x1, y1, x2, y2] = points;
  const at = bezierParameter(fraction, x1, x2);
  const first = between(START, { x: x1, y: y1 }, at);
  const middle = between({ x: x1, y: y1 }, { x: x2, y: y2 }, at);
  const last = between({ x: x2, y: y2 }, END, at);
  const arriving = between(first, middle, at);
  const leaving = between(middle, last, at);
  const cut = between(arriving, leaving, at);
  return { before: handlesBetween(START, first, arriving, cut), after: handlesBetween(cut, leaving, last, END) };
}

/** In the square between the ends; nothing when the curve ends as high as it starts. */
function handlesBetween(from: Point, c1: Point, c2: Point, to: Point): Handles | undefined {
  const width = to.x - from.x;
  const rise = to.y - from.y;
  if (Math.abs(rise) < 1e-9 || width < 1e-9) return undefined;
  const inSquare = ({ x, y }: Point) => ({ x: (x - from.x) / width, y: (y - from.y) / rise });
  return [inSquare(c1), inSquare(c2)];
}

/**
 * The one easing for a move from which a keyframe was taken out, if the two were parts of one curve. `valueFraction`
 * says how far the keyframe's value was on the way; without it the curves are taken to meet smoothly.
 */
export function joinedInterpolation(
  before: Easing | undefined,
  after: Easing | undefined,
  fraction: number,
  valueFraction?: number,
): Easing | undefined {
  const b = easingControlPoints(before ?? 'linear');
  const a = easingControlPoints(after ?? 'linear');
  if (!b || !a || !(fraction > 0 && fraction < 1)) return undefined;
  const rise = valueFraction ?? smoothRise(b, a, fraction);
  if (rise === undefined || !Number.isFinite(rise)) return undefined;

  const rest = 1 - fraction;
  const junction = { x: fraction, y: rise };
  const first = { x: fraction * b[0], y: rise * b[1] };
  const arriving = { x: fraction * b[2], y: rise * b[3] };
  const leaving = { x: fraction + rest * a[0], y: rise + (1 - rise) * a[1] };
  const last = { x: fraction + rest * a[2], y: rise + (1 - rise) * a[3] };
  const across = distance(leaving, arriving);
  if (across < 1e-9) return undefined;
  const at = distance(junction, arriving) / across;
  if (!(at > 0 && at < 1)) return undefined;

  const c1 = { x: first.x / at, y: first.y / at };
  const c2 = { x: (last.x - at) / (1 - at), y: (last.y - at) / (1 - at) };
  const middle = between(c1, c2, at);
  const fits = isNear(between(first, middle, at), arriving) && isNear(between(middle, last, at), leaving);
  return fits ? easingOf(c1, c2) : undefined;
}

/** How high the two curves meet when neither speed nor direction jumps there. */
function smoothRise(before: ControlPoints, after: ControlPoints, fraction: number): number | undefined {
  const arriving = { x: fraction * (1 - before[2]), y: 1 - before[3] };
  const leaving = { x: (1 - fraction) * after[0], y: after[1] };
  const sum = arriving.x * leaving.y + arriving.y * leaving.x;
  return Math.abs(sum) < 1e-9 ? undefined : (arriving.x * leaving.y) / sum;
}

/**
 * The easing that comes nearest to a move which has come as far as told at each part of its time. It begins and ends as
 * gently as a curve can, and never goes back: whatever is done with it later, the move stays between its ends.
 */
export function nearestEasing(wayAt: (time: number) => number): Easing | undefined {
  // Least squares: how much each handle delays a place of the curve, and how late the move gets there.
  let [first, both, last, firstDelay, lastDelay] = [0, 0, 0, 0, 0];
  for (let sample = 1; sample < FITTED_SAMPLES; sample += 1) {
    const time = sample / FITTED_SAMPLES;
    const at = bezierParameter(wayAt(time), 0, 1);
    const [one, two] = [3 * at * (1 - at) ** 2, 3 * at ** 2 * (1 - at)];
    const delay = time - at ** 3;
    first += one * one;
    both += one * two;
    last += two * two;
    firstDelay += one * delay;
    lastDelay += two * delay;
  }
  const determinant = first * last - both * both;
  const thousandths = (part: number) => clamp(Math.round(1000 * part) / 1000, 0, 1); // it is read in files
  const x1 = thousandths((firstDelay * last - lastDelay * both) / determinant);
  const x2 = thousandths((lastDelay * first - firstDelay * both) / determinant);
  return easingOf({ x: x1, y: 0 }, { x: x2, y: 1 });
}

const FITTED_SAMPLES = 16;

/** Whether both move in the same way, however they are spelled. */
export function sameInterpolation(a: Easing = 'linear', b: Easing = 'linear'): boolean {
  return sameData(canonicalEasing(a), canonicalEasing(b));
}

/** Calculated numbers miss those of a named curve by a little; and time never runs backwards. */
function easingOf(c1: Point, c2: Point): Easing | undefined {
  const points = [c1.x, c1.y, c2.x, c2.y] as const;
  const name = EASING_PRESETS.find((preset) =>
    easingControlPoints(preset)!.every((number, index) => Math.abs(number - points[index]!) < 1e-7),
  );
  if (name) return name;
  if ([c1.x, c2.x].some((x) => x < -1e-9 || x > 1 + 1e-9) || [c1.y, c2.y].some((y) => Math.abs(y) > 1000)) {
    return undefined;
  }
  return { type: 'cubic-bezier', x1: clamp(c1.x, 0, 1), y1: c1.y, x2: clamp(c2.x, 0, 1), y2: c2.y };
}

function between(a: Point, b: Point, fraction: number): Point {
  return { x: lerp(a.x, b.x, fraction), y: lerp(a.y, b.y, fraction) };
}

function distance(a: Point, b: Point): number {
  return Math.hypot(a.x - b.x, a.y - b.y);
}

function isNear(a: Point, b: Point): boolean {
  return Math.abs(a.x - b.x) <= 1e-4 && Math.abs(a.y - b.y) <= 1e-4;
}

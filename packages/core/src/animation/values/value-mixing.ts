/**
 * Values between two keyframes. The eased progress may lie below 0 or past 1; whoever mixes keeps the result within what
 * its property allows. Two values that have nothing between them stay at the first.
 */
import { colorHex, resolvedColor } from '../../base/colors/colors.ts';
import type { RgbaColor } from '../../base/colors/color-math.ts';
import { isRecord, NO_NAMES } from '../../base/data/plain-data.ts';
import { clamp, finiteNumber, lerp, millionths } from '../../base/numbers/rounding.ts';
import { slerpQuaternion } from '../../base/numbers/quaternions.ts';
import { morphPathGeometry } from '../../geometry/path-morph.ts';
import { boxFraction, degrees } from '../../objects/catalogue/number-domains.ts';
import { gradientStopPositions } from '../../objects/paint/fills.ts';
import type {
  ColorText,
  Fill,
  Gradient,
  GradientStop,
  LinearGradient,
  Point,
  Quaternion,
} from '../../objects/records/property-values.ts';
import type { ColorRoles } from '../../scene/node-types.ts';
import type { NumberDomain } from '../../values/formats.ts';
import type { AnimationValue } from '../records.ts';
import type { AnimationValueKind } from '../target-values.ts';

/**
 * The roles matter to colours, paints and fills, the exponential scale to plain numbers alone.
 */
export interface MixingOptions {
  /** The colours of the slide's scheme, by role. */
  readonly roles?: ColorRoles | undefined;
  /** A scale changes at an even rate of zoom. */
  readonly exponentialScale?: boolean | undefined;
}

/**
 * The kind picks the way of mixing, and each branch first checks that both values have the form it
 * needs. A pair that fails the check, such as a number and null, gives from even at progress 1.
 */
export function mixedValue(
  kind: AnimationValueKind,
  from: AnimationValue,
  to: AnimationValue,
  progress: number,
  options: MixingOptions = {},
): AnimationValue {
  const { roles = NO_NAMES } = options;
  switch (kind) {
    case 'number':
      if (!finiteNumber(from) || !finiteNumber(to)) return from;
      return options.exponentialScale ? zoomed(from, to, progress) : lerp(from, to, progress);
    case 'point':
      return isRecord(from) && isRecord(to) ? mixedPoint(from, to, progress) : from;
    case 'space-rotation':
      return isRecord(from) && isRecord(to) ? turned(from as never, to as never, progress) : from;
    case 'lengths':
      return mixedLengths(from, to, progress);
    case 'path':
      return typeof from === 'string' && typeof to === 'string' ? morphPathGeometry(from, to, progress) : from;
    case 'color':
      return typeof from === 'string' && typeof to === 'string' ? mixedColor(from, to, progress, roles) : from;
    // A paint is either colour text or a fill record. One of each has no mix and stays at from.
    case 'paint':
      if (typeof from === 'string' && typeof to === 'string') return mixedColor(from, to, progress, roles);
      return isRecord(from) && isRecord(to) ? interpolatedFill(from as never, to as never, progress, roles) : from;
    case 'fill':
      return isRecord(from) && isRecord(to) ? interpolatedFill(from as never, to as never, progress, roles) : from;
    default:
      return from;
  }
}

/** Equal times multiply the scale by equal factors. No factor leads to 0 or through it. */
function zoomed(from: number, to: number, progress: number): number {
  // From 1 to 4, halfway gives 1 * 4 ** 0.5 = 2, where lerp would give 2.5. The product is above 0
  // only when both ends are nonzero and share a sign; otherwise the ratio could be 0, infinite or
  // negative, and a negative base with a fractional power is NaN.
  return from * to > 0 ? from * (to / from) ** progress : lerp(from, to, progress);
}

function mixedPoint(from: Readonly<Record<string, unknown>>, to: Readonly<Record<string, unknown>>, progress: number) {
  // The axes are those of from: one that to lacks stays at its start, and one that only to has is
  // left out.
  const axes = Object.entries(from).map(([axis, start]) => [
    axis,
    lerp(Number(start), Number(to[axis] ?? start), progress),
  ]);
  return Object.fromEntries(axes) as Point;
}

function turned(from: Quaternion, to: Quaternion, progress: number): Quaternion {
  // The slerp works on arrays in the order x, y, z, w, so the fields must be unpacked and named
  // again in that same order.
  const [x, y, z, w] = slerpQuaternion([from.x, from.y, from.z, from.w], [to.x, to.y, to.z, to.w], progress);
  return { w, x, y, z };
}

function mixedLengths(from: AnimationValue, to: AnimationValue, progress: number): AnimationValue {
  // Lists are mixed item by item, which needs equally many items on both sides.
  if (!Array.isArray(from) || !Array.isArray(to) || from.length !== to.length) return from;
  return from.map((length, index) => lerp(Number(length), Number(to[index]), progress));
}

/** Transparent colours give the mix as little of their hue as they show of it. */
function mixedColor(from: ColorText, to: ColorText, progress: number, roles: ColorRoles = NO_NAMES): ColorText {
  // At the exact ends the colour text comes back as it was written, not turned into hex. Progress
  // past 1 doesn't stop here and is mixed on.
  if (progress === 0 || from === to) return from;
  if (progress === 1) return to;
  const a = resolvedColor(from, roles);
  const b = resolvedColor(to, roles);
  if (!a || !b) return from;
  // Progress outside 0 to 1 can push the alpha beyond its range, hence the clamp before anything
  // is divided by it.
  const alpha = clamp(lerp(a.a, b.a, progress), 0, 1);
  // Channels are weighted by their alpha, mixed, then divided by the mixed alpha. From an opaque
  // red of 200 to a fully transparent 0, halfway gives 100 / 0.5 = 200, so the hue holds while the
  // colour fades. At alpha 0 the division is impossible and the channel of from stands in.
  const channel = (name: 'r' | 'g' | 'b') =>
    alpha > 0 ? lerp(a[name] * a.a, b[name] * b.a, progress) / alpha : a[name];
  return hexWithAlpha({ r: channel('r'), g: channel('g'), b: channel('b'), a: alpha });
}

function hexWithAlpha(color: RgbaColor): ColorText {
  if (color.a >= 1) return colorHex(color);
  // Alpha becomes two hex digits: 0.5 gives 128, thus 80, and 0.02 gives 5, which needs the
  // padding to become 05.
  const alpha = Math.round(color.a * 255).toString(16);
  return `${colorHex(color)}${alpha.padStart(2, '0').toUpperCase()}`;
}

// Fills

/** The fill between two. Only solid fills, and gradients of one kind with as many stops, have something between them. */
function interpolatedFill(from: Fill, to: Fill, progress: number, roles: ColorRoles = NO_NAMES): Fill {
  if (from.type === 'solid' && to.type === 'solid') {
    return { type: 'solid', color: mixedColor(from.color, to.color, progress, roles) };
  }
  // Both types are tested so that each side is narrowed to a linear gradient; equal stop counts
  // let mixedStops pair them by index.
  if (from.type === 'linear' && to.type === 'linear' && canMixStops(from, to)) {
    // The line is mixed only if both gradients have one. Otherwise the result carries none, and
    // the angle alone is mixed.
    const line = from.line && to.line && mixedLine(from.line, to.line, progress);
    return {
      type: 'linear',
      angle: mixedWithin(degrees, from.angle, to.angle, progress),
      ...(line && { line }),
      stops: mixedStops(from.stops, to.stops, progress, roles),
    };
  }
  // Centre and stops move, but the shape can't be mixed and remains that of from throughout.
  if (from.type === 'radial' && to.type === 'radial' && canMixStops(from, to)) {
    return {
      type: 'radial',
      center: {
        x: mixedWithin(boxFraction, from.center.x, to.center.x, progress),
        y: mixedWithin(boxFraction, from.center.y, to.center.y, progress),
      },
      shape: from.shape,
      stops: mixedStops(from.stops, to.stops, progress, roles),
    };
  }
  return from;
}

function canMixStops(from: Gradient, to: Gradient): boolean {
  return from.stops.length === to.stops.length;
}

function mixedLine(
  from: NonNullable<LinearGradient['line']>,
  to: NonNullable<LinearGradient['line']>,
  progress: number,
) {
  return {
    x: mixedWithin(boxFraction, from.x, to.x, progress),
    y: mixedWithin(boxFraction, from.y, to.y, progress),
    length: mixedWithin(LINE_LENGTH, from.length, to.length, progress),
  };
}

/**
 * The minimum above 0 keeps a line from shrinking to nothing or turning negative: from 1 to 0.1 at
 * progress 1.2, lerp gives -0.08, which is raised to 0.000001.
 */
const LINE_LENGTH: NumberDomain = { minimum: 0.000001, maximum: 100 };

function mixedStops(
  from: readonly GradientStop[],
  to: readonly GradientStop[],
  progress: number,
  roles: ColorRoles,
): readonly GradientStop[] {
  // Positions are worked out for each whole list first, then mixed by index and held between 0 and
  // 1.
  const starts = gradientStopPositions(from);
  const ends = gradientStopPositions(to);
  return from.map(({ color }, index) => ({
    color: mixedColor(color, to[index]!.color, progress, roles),
    position: millionths(clamp(lerp(starts[index]!, ends[index]!, progress), 0, 1)),
  }));
}

/**
 * The domain must have both bounds, since the assertions only silence the type checker.
 */
function mixedWithin({ minimum, maximum }: NumberDomain, from: number, to: number, progress: number): number {
  return clamp(lerp(from, to, progress), minimum!, maximum!);
}

/** What rulers, guides and distance labels show. */
import type { Frame } from '@velmora/core/objects/records/property-values';
import { type Axis, extentOf, type Span } from './snapping.ts';

// Rulers

const LEAST_MAJOR_PIXELS = 50;

export interface RulerSteps {
  readonly major: number;
  readonly minor: number;
}

/** Labels at 1, 2 or 5 times a power of ten, as close as they can be read. */
export function rulerSteps(pixelsPerUnit: number): RulerSteps {
  const least = LEAST_MAJOR_PIXELS / pixelsPerUnit;
  const power = 10 ** Math.floor(Math.log10(least));
  const major = power * ([1, 2, 5].find((step) => step * power >= least * (1 - 1e-9)) ?? 10);
  return { major, minor: major / 10 };
}

export interface RulerTick {
  /** Along the ruler, in the middle of a pixel. */
  readonly at: number;
  /** Only at long ticks. */
  readonly label?: string;
}

/** @param origin where the ruler shows 0, in pixels */
export function rulerTicks(
  length: number,
  origin: number,
  pixelsPerUnit: number,
  { major, minor }: RulerSteps = rulerSteps(pixelsPerUnit),
): readonly RulerTick[] {
  const first = Math.floor(-origin / pixelsPerUnit / minor);
  const last = Math.floor((length - origin) / pixelsPerUnit / minor);
  return Array.from({ length: Math.max(0, last - first + 1) }, (_, index) => {
    const value = (first + index) * minor;
    const at = Math.round(origin + value * pixelsPerUnit) + 0.5;
    const isMajor = Math.abs(value / major - Math.round(value / major)) <= 1e-6;
    return isMajor ? { at, label: String(Math.round(value) || 0) } : { at };
  });
}

// Guides

/** How far the lines of a repeating guide reach, from the first to the last. */
export function repeatedGuideLength(
  position: number,
  { step, end }: { readonly step: number; readonly end: number },
): number {
  return Math.floor((end - position) / step) * step + 1;
}

// Distances

export interface MeasureSegment {
  readonly axis: Axis;
  readonly from: number;
  readonly to: number;
  /** On the other axis. */
  readonly at: number;
}

/** Between boxes that lie apart, or from the inner one to the sides of the outer one. */
export function measureSegments(a: Frame, b: Frame): readonly MeasureSegment[] {
  if (contains(b, a)) return insideSegments(a, b);
  if (contains(a, b)) return insideSegments(b, a);
  return (['x', 'y'] as const).flatMap((axis) => {
    const [one, other] = [extentOf(a, axis), extentOf(b, axis)];
    const at = facingMiddle(extentOf(a, axis === 'x' ? 'y' : 'x'), extentOf(b, axis === 'x' ? 'y' : 'x'));
    if (one.end <= other.start) return longEnough({ axis, from: one.end, to: other.start, at });
    return other.end <= one.start ? longEnough({ axis, from: other.end, to: one.start, at }) : [];
  });
}

function contains(outer: Frame, inner: Frame): boolean {
  return (['x', 'y'] as const).every((axis) => {
    const [out, within] = [extentOf(outer, axis), extentOf(inner, axis)];
    return out.start <= within.start && out.end >= within.end;
  });
}

function insideSegments(inner: Frame, outer: Frame): readonly MeasureSegment[] {
  return (['x', 'y'] as const).flatMap((axis) => {
    const [within, out] = [extentOf(inner, axis), extentOf(outer, axis)];
    const { start, end } = extentOf(inner, axis === 'x' ? 'y' : 'x');
    const at = (start + end) / 2;
    return [
      ...longEnough({ axis, from: out.start, to: within.start, at }),
      ...longEnough({ axis, from: within.end, to: out.end, at }),
    ];
  });
}

function longEnough(segment: MeasureSegment): readonly MeasureSegment[] {
  return segment.to - segment.from > 1e-6 ? [segment] : [];
}

/** The middle of what both share, or of what lies between them. */
function facingMiddle(a: Span, b: Span): number {
  return (Math.max(a.start, b.start) + Math.min(a.end, b.end)) / 2;
}

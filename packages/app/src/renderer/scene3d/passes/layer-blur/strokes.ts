/**
 * A blur that is round on a text looks stretched where the text is tilted. On the picture it is two strokes, one across
 * the other, each along its own direction.
 */
import type { Point } from '@velmora/core/objects/records/property-values';

/** How far a blur spreads on a picture: the variances along both axes, and how much they go together. */
export interface Spread {
  readonly xx: number;
  readonly xy: number;
  readonly yy: number;
}

export interface Stroke {
  readonly direction: Point;
  /** The standard deviation along it. */
  readonly deviation: number;
}

/** The longer one first. */
export function strokesOf({ xx, xy, yy }: Spread): readonly [Stroke, Stroke] {
  const angle = Math.atan2(2 * xy, xx - yy) / 2;
  const middle = (xx + yy) / 2;
  const stretch = Math.hypot((xx - yy) / 2, xy);
  const [x, y] = [Math.cos(angle), Math.sin(angle)];
  return [
    { direction: { x, y }, deviation: Math.sqrt(middle + stretch) },
    { direction: { x: -y, y: x }, deviation: Math.sqrt(Math.max(0, middle - stretch)) },
  ];
}

export interface StrokePass {
  /** From sample to sample, in pixels. */
  readonly step: number;
  readonly deviation: number;
}

/** A pass reads so many samples on each side. */
export const MOST_TAPS = 12;

/** Of a Gaussian, nothing shows farther out than so many deviations. */
export const SEEN_DEVIATIONS = 3;

/** A long stroke takes several passes: once a picture is smooth, the next one may take longer steps. */
export function strokePasses(deviation: number): readonly StrokePass[] {
  if (deviation < LEAST_DEVIATION) return [];
  const step = Math.ceil((deviation * SEEN_DEVIATIONS) / MOST_TAPS);
  if (step === 1) return [{ step, deviation }];
  return [...strokePasses(step), { step, deviation: Math.sqrt(deviation ** 2 - step ** 2) }];
}

const LEAST_DEVIATION = 0.2;

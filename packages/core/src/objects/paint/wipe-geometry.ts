/**
 * Wipes: how much of a box shows while an edge travels across it. Behind the edge all is shown, ahead of it nothing,
 * and between them lies the feather.
 */
import { RADIANS_PER_DEGREE } from '../../base/numbers/rounding.ts';
import type { Point, Wipe } from '../records/property-values.ts';

export interface WipeGeometry {
  /** Where the edge travels to, one pixel long, in the axes of the box. */
  readonly direction: Point;
  /** The corner of the box that the edge leaves first. */
  readonly start: Point;
  /** How far the edge has come from there. What lies beyond it doesn't show. */
  readonly edge: number;
  readonly feather: number;
}

export function wipeGeometry(
  { progress, angle, feather }: Wipe,
  { width, height }: { readonly width: number; readonly height: number },
): WipeGeometry {
  const direction = { x: Math.sin(angle * RADIANS_PER_DEGREE), y: -Math.cos(angle * RADIANS_PER_DEGREE) };
  const travel = Math.abs(width * direction.x) + Math.abs(height * direction.y);
  return {
    direction,
    start: { x: width / 2 - (travel / 2) * direction.x, y: height / 2 - (travel / 2) * direction.y },
    edge: progress * (travel + feather),
    feather,
  };
}

export function hidesAll({ edge }: WipeGeometry): boolean {
  return edge <= 0;
}

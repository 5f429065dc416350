/** What a laid-out handle looks like, as points in units of the slide. */
import type { Point } from '@velmora/core/objects/records/property-values';
import type { ManipulatorTool } from './handles.ts';
import type { LaidHandle } from './layout.ts';

/**
 * Which fields an outline has follows from `kind`, so whoever draws it must look at `kind` first.
 * Lengths in pixels have already been turned into units of the slide.
 */
export type HandleOutline =
  /** `reach` is the tip of its head. */
  | {
      readonly kind: 'arrow';
      readonly from: Point;
      readonly to: Point;
      readonly head: readonly Point[];
      readonly reach: Point;
    }
  | { readonly kind: 'arc' | 'square'; readonly points: readonly Point[] }
  | { readonly kind: 'ring' | 'free'; readonly center: Point; readonly radius: number }
  | {
      readonly kind: 'aim';
      readonly center: Point;
      readonly radius: number;
      readonly ticks: readonly (readonly [Point, Point])[];
    }
  | { readonly kind: 'center'; readonly center: Point; readonly radius: number; readonly box: boolean };

/** In pixels of the screen. */
const HEAD = 13;
/**
 * The whole side of the box that ends a scale arrow; half of it goes to each side of `to`.
 */
const SCALE_BOX = 10;
/** A tick of the crosshair runs from here to there, in radii. */
const TICK = [0.6, 1.5] as const;
const TICKS = [
  [1, 0],
  [0, 1],
  [-1, 0],
  [0, -1],
] as const;

/**
 * The order of the checks matters: once lines and shapes with `points` are gone, what remains has
 * a center and a radius. `pixel` is the size of one screen pixel in units of the slide, which
 * keeps arrow heads equally large on the screen at every zoom.
 */
export function manipulatorHandleOutline(laid: LaidHandle, tool: ManipulatorTool, pixel: number): HandleOutline {
  if (laid.form === 'line') return arrow(laid.from, laid.to, tool, pixel);
  if ('points' in laid) return { kind: laid.form, points: laid.points };
  const { center, radius } = laid;
  if (laid.form === 'circle') return { kind: 'ring', center, radius };
  if (laid.handle.part === 'free') return { kind: 'free', center, radius };
  if (laid.handle.part !== 'aim') return { kind: 'center', center, radius, box: tool === 'scale' };
  // With a radius of 10, a tick runs from 6 to 15 units from the center, so it crosses the circle.
  const on = ([x, y]: (typeof TICKS)[number], reach: number): Point => ({
    x: center.x + x * radius * reach,
    y: center.y + y * radius * reach,
  });
  return { kind: 'aim', center, radius, ticks: TICKS.map((way) => [on(way, TICK[0]), on(way, TICK[1])] as const) };
}

/** A short arrow has a small head. */
function arrow(from: Point, to: Point, tool: ManipulatorTool, pixel: number): HandleOutline {
  const length = Math.hypot(to.x - from.x, to.y - from.y);
  // An arrow without length would divide by zero; it points right instead, and its head shrinks to
  // nothing because `share` is 0.
  const u = length > 0 ? { x: (to.x - from.x) / length, y: (to.y - from.y) / length } : { x: 1, y: 0 };
  const n = { x: -u.y, y: u.x };
  // At a `pixel` of 1, an arrow 6.5 long gets a share of 0.5: its tip lies 6.5 beyond `to`, and
  // half a scale box is 2.5.
  const share = Math.min(1, length / (HEAD * pixel));
  const tip = HEAD * pixel * share;
  const half = (SCALE_BOX / 2) * pixel * share;
  const at = (along: number, beside: number): Point => ({
    x: to.x + u.x * along + n.x * beside,
    y: to.y + u.y * along + n.y * beside,
  });
  const head =
    tool === 'scale'
      ? [at(-half, half), at(half, half), at(half, -half), at(-half, -half)]
      : [at(tip, 0), at(0, 0.4 * tip), at(0, -0.4 * tip)];
  return { kind: 'arrow', from, to, head, reach: at(tip, 0) };
}

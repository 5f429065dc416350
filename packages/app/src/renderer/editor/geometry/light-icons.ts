/** Where the icons of lights stand over the slide. One that is out of sight waits at the edge, toward its light. */
import type { Point } from '@velmora/core/objects/records/property-values';
import type { Frame } from '@velmora/core/objects/records/property-values';
import { dot } from '@velmora/core/base/numbers/quaternions';
import { frameCenter } from '@velmora/core/geometry/plane';
import type { LightRecord } from '@velmora/core/scene/types';
import { minus, plus, projected, type SpaceView, times, vectorOf } from './manipulator/view.ts';

/**
 * At most one of `aimTo`, `aimToward` and `pinned` is set, because a light that is pinned skips
 * the search for its aim.
 */
export interface LightIcon {
  readonly id: string;
  readonly lightType: LightRecord['lightType'];
  readonly at: Point;
  /** What it shines at, when that is in sight. */
  readonly aimTo?: Point;
  /** Otherwise the direction in which it shines. */
  readonly aimToward?: Point;
  /**
   * Set when the light itself is off the frame. The direction has length 1, and `behind` is true
   * when the light has no projection at all.
   */
  readonly pinned?: { readonly toward: Point; readonly behind: boolean };
}

/** @param margin how far from the edge those stay that are out of sight, in units of the slide */
export function lightIconPlacements(
  lights: readonly LightRecord[],
  view: SpaceView,
  margin: number,
  frame: Frame = { x: 0, y: 0, ...view.size },
): readonly LightIcon[] {
  return lights.map((light) => {
    const { id, lightType } = light;
    const at = projected(view, vectorOf(light.position));
    // The bare frame decides here, not the margin: a light 5 units inside the edge keeps its own
    // place, even if pinned ones stay 20 away.
    if (at && holds(frame, at)) return { id, lightType, at, ...aimOf(light, view, at, frame) };
    return { id, lightType, ...pinnedIcon(light, view, at, margin, frame) };
  });
}

const holds = ({ x, y, width, height }: Frame, point: Point): boolean =>
  point.x >= x && point.y >= y && point.x <= x + width && point.y <= y + height;

function aimOf(
  { lightType, position, target }: LightRecord,
  view: SpaceView,
  at: Point,
  frame: Frame,
): Pick<LightIcon, 'aimTo' | 'aimToward'> {
  if (lightType === 'point' || !target) return {};
  const aimTo = projected(view, vectorOf(target));
  // A target that falls on the icon itself would give a line without length, so it is passed over.
  if (aimTo && holds(frame, aimTo) && Math.hypot(aimTo.x - at.x, aimTo.y - at.y) > 1e-6) return { aimTo };
  const way = minus(vectorOf(target), vectorOf(position));
  const distance = Math.hypot(...way);
  if (distance === 0) return {};
  // Steps one unit toward the target, or less if it is nearer: a distance of 100 gives the factor
  // 0.01, one of 0.5 gives 1. This can yield a direction even when the target has no projection.
  const near = projected(view, plus(vectorOf(position), times(way, Math.min(1, distance) / distance)));
  const aimToward = near && direction({ x: near.x - at.x, y: near.y - at.y });
  return aimToward ? { aimToward } : {};
}

function pinnedIcon(
  { position }: LightRecord,
  view: SpaceView,
  at: Point | undefined,
  margin: number,
  frame: Frame,
): Pick<LightIcon, 'at' | 'pinned'> {
  const center = frameCenter(frame);
  const way = minus(vectorOf(position), view.eye);
  // Without a projection the camera's own axes give the direction, with y negated because it grows
  // downward on the slide. A light straight behind the camera has neither share, so its icon goes
  // to the bottom.
  const toward = (at
    ? direction({ x: at.x - center.x, y: at.y - center.y })
    : direction({ x: dot(way, view.side), y: -dot(way, view.up) })) ?? { x: 0, y: 1 };
  // A margin wider than half the frame counts as 0, which leaves the icon in the middle instead of
  // on the opposite side.
  const reach = (half: number, along: number): number =>
    along === 0 ? Infinity : Math.max(0, half - margin) / Math.abs(along);
  // The border that is met first wins. On 1920 by 1080 with a margin of 20, the direction (0.6,
  // 0.8) reaches 940 / 0.6 = 1567 and 520 / 0.8 = 650, so the icon lands at (1350, 1060).
  const length = Math.min(reach(frame.width / 2, toward.x), reach(frame.height / 2, toward.y));
  return {
    at: { x: center.x + toward.x * length, y: center.y + toward.y * length },
    pinned: { toward, behind: at === undefined },
  };
}

/**
 * Undefined for next to no length, which spares the division by zero and leaves the fallback to
 * the caller.
 */
function direction({ x, y }: Point): Point | undefined {
  const length = Math.hypot(x, y);
  return length > 1e-9 ? { x: x / length, y: y / length } : undefined;
}

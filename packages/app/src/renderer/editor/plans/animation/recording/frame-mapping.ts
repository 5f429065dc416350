/** A box that changes together with another one, which is drawn somewhere else: the box of a group that is in motion. */
import { frameAround, frameCenter, turnedPoint } from '@velmora/core/geometry/plane';
import type { Placement } from '@velmora/core/objects/geometry/group-transforms';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';

export interface PlacementChange {
  readonly from: Placement;
  readonly to: Placement;
}

/**
 * The box turns and grows as the drawn one does.
 *
 * @param pivot the point of the box about which it is posed, and which goes with it
 * @param offset how far from there the pose draws it
 */
export function mapFrameAboutPivot(
  { frame, rotation }: Placement,
  { from, to }: PlacementChange,
  pivot: Point,
  offset: Point,
): Placement {
  const [sx, sy] = [ratio(to.frame, from.frame, 'width'), ratio(to.frame, from.frame, 'height')];
  const turned = to.rotation - from.rotation;
  /** A distance on the slide after the change; `axes` is the turn of the sides along which it grows. */
  const changed = (distance: Point, axes: number): Point => {
    const { x, y } = turnedPoint(distance, -axes);
    return turnedPoint({ x: x * sx, y: y * sy }, axes + turned);
  };
  const [fromCenter, toCenter, center] = [from.frame, to.frame, frame].map(frameCenter) as [Point, Point, Point];
  const held = changed(between(fromCenter, { x: pivot.x + offset.x, y: pivot.y + offset.y }), from.rotation);
  const rest = changed(between(pivot, center), rotation);
  const at = { x: toCenter.x + held.x - offset.x + rest.x, y: toCenter.y + held.y - offset.y + rest.y };
  return { frame: frameAround(at, frame.width * sx, frame.height * sy), rotation: rotation + turned };
}

/** A side without length stays as it is. */
function ratio(to: Frame, from: Frame, side: 'width' | 'height'): number {
  return from[side] === 0 ? 1 : to[side] / from[side];
}

const between = (from: Point, to: Point): Point => ({ x: to.x - from.x, y: to.y - from.y });

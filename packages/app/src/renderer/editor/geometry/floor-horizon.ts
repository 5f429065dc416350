/** Where the floor of the 3D scene meets the sky, as a line across the slide. */
import type { Point } from '@velmora/core/objects/records/property-values';
import type { SpaceView } from './manipulator/view.ts';

const SLACK = 1e-6;

/** Nothing for a camera that looks straight down or up, or past the horizon. It is the same for floors of any height. */
export function floorHorizon({
  side,
  up,
  back,
  focal,
  center,
  size: { width, height },
}: SpaceView): readonly [Point, Point] | undefined {
  // A look through a point of the horizon neither rises nor falls.
  const [across, above, away] = [side[1], up[1], back[1] * focal];
  if (Math.hypot(across, above) < SLACK) return undefined;
  const crossings = [
    ...[0, width].map((x) => ({ x, y: center.y + (across * (x - center.x) - away) / above })),
    ...[0, height].map((y) => ({ x: center.x + (above * (y - center.y) + away) / across, y })),
  ];
  const [from, ...others] = crossings.filter(
    ({ x, y }) => x >= -SLACK && x <= width + SLACK && y >= -SLACK && y <= height + SLACK,
  );
  const to = from && others.find(({ x, y }) => Math.hypot(x - from.x, y - from.y) > 1);
  return to && [from, to];
}

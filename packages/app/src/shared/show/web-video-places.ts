/**
 * Where the video of another site may play. The sites ask for that: nothing of their player may be cut off, and it has to
 * be large enough to be used.
 */
import { frameCorners } from '@velmora/core/geometry/plane';
import type { Point } from '@velmora/core/objects/records/property-values';
import { onSlide, ownFrame } from '@velmora/core/scene/advice/backdrop/places';
import type { Placed } from '@velmora/core/scene/node-types';

/** A player as it lies on the slide, which may have turned it about its first corner. */
export interface PlayerPlace {
  readonly corners: readonly Point[];
  readonly width: number;
  readonly height: number;
  /** Clockwise, in degrees. */
  readonly turned: number;
}

export interface ShownSlide {
  readonly width: number;
  readonly height: number;
  /** Pixels of the display for one of the slide. */
  readonly scale: number;
}

/** Of each side of a player, in pixels of the display. */
const LEAST = 200;
/** Rounded places still count as on the slide. */
const TOLERANCE = 0.01;

export function playerPlace(placed: Placed): PlayerPlace {
  const corners = onSlide(placed, frameCorners(ownFrame(placed)));
  const [first, second, , last] = corners as [Point, Point, Point, Point];
  const side = (to: Point) => Math.hypot(to.x - first.x, to.y - first.y);
  const turned = (Math.atan2(second.y - first.y, second.x - first.x) * 180) / Math.PI;
  return { corners, width: side(second), height: side(last), turned };
}

export function canPlayAt({ corners, width, height }: PlayerPlace, slide: ShownSlide): boolean {
  const isWithin = (at: number, length: number) => at >= -TOLERANCE && at <= length + TOLERANCE;
  return (
    corners.every(({ x, y }) => isWithin(x, slide.width) && isWithin(y, slide.height)) &&
    Math.min(width, height) * slide.scale >= LEAST - TOLERANCE
  );
}

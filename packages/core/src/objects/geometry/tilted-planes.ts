/** Groups that are tilted out of the slide: where their points are seen, and what is seen at a place. */
import { RADIANS_PER_DEGREE } from '../../base/numbers/rounding.ts';
import type { GroupTilt } from '../../scene/node-types.ts';
import type { Point } from '../records/property-values.ts';

export interface TiltedPlane {
  /** Where a point of the plane is seen on the slide; nothing when it lies behind the viewer. */
  picture(point: Point): Point | undefined;
  /** The point of the plane that is seen at a place of the slide; nothing where the plane isn't seen. */
  under(point: Point): Point | undefined;
}

/** `distance` is how far the viewer is from the slide. It matches `perspective() rotateX() rotateY()` of CSS. */
export function tiltedPlane({ origin, rotationX, rotationY }: GroupTilt, distance: number): TiltedPlane {
  const [sinX, cosX] = [Math.sin(rotationX * RADIANS_PER_DEGREE), Math.cos(rotationX * RADIANS_PER_DEGREE)];
  const [sinY, cosY] = [Math.sin(rotationY * RADIANS_PER_DEGREE), Math.cos(rotationY * RADIANS_PER_DEGREE)];
  return {
    picture(point) {
      const [x, y] = [point.x - origin.x, point.y - origin.y];
      const ahead = distance - (y * sinX - x * sinY * cosX);
      if (!(ahead > 0)) return undefined;
      const size = distance / ahead;
      return { x: origin.x + x * cosY * size, y: origin.y + (y * cosX + x * sinY * sinX) * size };
    },
    under(point) {
      // The two equations of `picture`, solved for x and y.
      const [seenX, seenY] = [point.x - origin.x, point.y - origin.y];
      const [a, b] = [distance * cosY - seenX * sinY * cosX, seenX * sinX];
      const [c, d] = [distance * sinY * sinX - seenY * sinY * cosX, distance * cosX + seenY * sinX];
      const determinant = a * d - b * c;
      const x = (distance * (seenX * d - b * seenY)) / determinant;
      const y = (distance * (a * seenY - seenX * c)) / determinant;
      const isAhead = distance - (y * sinX - x * sinY * cosX) > 0;
      return Number.isFinite(x) && Number.isFinite(y) && isAhead ? { x: origin.x + x, y: origin.y + y } : undefined;
    },
  };
}

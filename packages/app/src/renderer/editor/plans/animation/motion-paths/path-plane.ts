/**
 * The plane in which a move runs: the slide, carried along by the object's groups, or the ground of the 3D scene as its camera
 * sees it. What an author drags is a point of the slide.
 */
import type { PathContour } from '@velmora/core/base/paths/contours';
import { pathContourPointAt } from '@velmora/core/geometry/path-lengths';
import { mappedContours } from '@velmora/core/geometry/path-paint';
import { groupTransformPoint, invertedPose, type Pose } from '@velmora/core/objects/geometry/poses';
import type { Point } from '@velmora/core/objects/records/property-values';
import { onPlane, projected, type SpaceView } from '../../../geometry/manipulator/view.ts';

export type PathPlane =
  | { readonly carried: Pose }
  /** `heights`: how high above the ground the move starts and ends. */
  | { readonly view: SpaceView; readonly heights: readonly [number, number] };

/** Ways over the ground are seen in perspective, and drawn in so many straight pieces. */
const PIECES = 32;
/** The sine of the angle below which nobody could drag along the ground. */
const TOO_FLAT = 0.03;

export function isDraggedOn(plane: PathPlane): boolean {
  if ('carried' in plane) return plane.carried.k !== 0;
  const [, height] = plane.view.eye;
  const reach = plane.view.focal * TOO_FLAT;
  return Math.abs(height - middle(plane.heights)) > reach;
}

/** Nothing for a place behind the camera. @param progress how much of the way lies behind it */
export function planeToSlide(plane: PathPlane, point: Point, progress: number): Point | undefined {
  if ('carried' in plane) return groupTransformPoint(plane.carried, point);
  const [start, end] = plane.heights;
  return projected(plane.view, [point.x, start + (end - start) * progress, -point.y]);
}

/** In the middle of the way. Nothing where the plane isn't seen. */
export function slideToPlane(plane: PathPlane, pointer: Point): Point | undefined {
  if ('carried' in plane) return groupTransformPoint(invertedPose(plane.carried), pointer);
  const place = onPlane(plane.view, pointer, [0, middle(plane.heights), 0], [0, 1, 0]);
  return place && { x: place[0], y: -place[2] };
}

export function contoursOnSlide(
  plane: PathPlane,
  contours: readonly PathContour[],
  placed: (point: Point) => Point,
): readonly PathContour[] {
  if ('carried' in plane) {
    return mappedContours(contours, (point) => groupTransformPoint(plane.carried, placed(point)));
  }
  return contours.flatMap((contour) => {
    const points = Array.from({ length: PIECES + 1 }, (_, piece) => {
      const progress = piece / PIECES;
      const at = pathContourPointAt(contour, progress);
      return at && planeToSlide(plane, placed(at.point), progress);
    });
    return points.every((point) => point !== undefined) ? [{ closed: false, points: points as readonly Point[] }] : [];
  });
}

const middle = ([start, end]: readonly [number, number]): number => (start + end) / 2;

/** Points of a placed scene on its slide. What reaches behind the eye is cut off before. */
import type { Frame } from '@velmora/core/objects/records/property-values';
import { Matrix4, Vector4, type Vector3 } from 'three';
import type { PlacedScene } from '../scene/placer.ts';
import { CAMERA_PLANES } from '../values.ts';
import type { PosedFaces } from './posed-faces.ts';
import type { SeenPoint } from './silhouettes.ts';

export type Projection = (face: readonly Vector3[]) => readonly SeenPoint[];

/** Answers what of a convex face lies before the eye. */
export function slideProjection({ camera, frame }: Pick<PlacedScene, 'camera' | 'frame'>): Projection {
  const toPicture = new Matrix4().multiplyMatrices(camera.projectionMatrix, camera.matrixWorldInverse);
  return (face) => {
    const placed = face.map(({ x, y, z }) => new Vector4(x, y, z, 1).applyMatrix4(toPicture));
    const seen = cutFace(placed, ({ w }) => w - CAMERA_PLANES.near);
    return seen.map(({ x, y, w }) => ({
      x: ((x / w + 1) / 2) * frame.width,
      y: ((1 - y / w) / 2) * frame.height,
      nearness: 1 / w,
    }));
  };
}

/** Visits what is seen of each face. A point that many faces share is projected once. */
export function eachSeenFace(
  { points, corners }: PosedFaces,
  project: Projection,
  visit: (face: readonly SeenPoint[]) => void,
): void {
  const seen = points.map((point) => project([point])[0]);
  for (let corner = 0; corner < corners.length; corner += 3) {
    const [a, b, c] = [corners[corner]!, corners[corner + 1]!, corners[corner + 2]!];
    const [first, second, third] = [seen[a], seen[b], seen[c]];
    if (first && second && third) visit([first, second, third]);
    else if (first || second || third) visit(project([points[a]!, points[b]!, points[c]!]));
  }
}

interface Mixable<Point> {
  clone(): Point;
  lerp(to: Point, share: number): Point;
}

/** The part of a convex face on the side where the height isn't negative. The height must grow evenly. */
export function cutFace<Point extends Mixable<Point>>(
  face: readonly Point[],
  heightOf: (point: Point) => number,
): readonly Point[] {
  const heights = face.map(heightOf);
  if (heights.every((height) => height >= 0)) return face;
  return face.flatMap((point, place) => {
    const next = (place + 1) % face.length;
    const [height, other] = [heights[place]!, heights[next]!];
    const kept = height >= 0 ? [point] : [];
    if (height >= 0 === other >= 0) return kept;
    return [...kept, point.clone().lerp(face[next]!, height / (height - other))];
  });
}

/** Around all points; null without any. */
export function boundsOf(points: Iterable<SeenPoint>): Frame | null {
  let [left, right, top, bottom] = [Infinity, -Infinity, Infinity, -Infinity];
  for (const { x, y } of points) {
    left = Math.min(left, x);
    right = Math.max(right, x);
    top = Math.min(top, y);
    bottom = Math.max(bottom, y);
  }
  return left > right ? null : { x: left, y: top, width: right - left, height: bottom - top };
}

/**
 * Where two slides meet that pass through the picture, what only one of them has ends: each side of the seam is cut by a
 * plane that the eye sees as a line.
 */
import { Matrix4, Plane, Vector3 } from 'three';
import type { PageFrame } from '../frame/page-frame.ts';
import type { Point } from '@velmora/core/objects/records/property-values';

/** The planes that cut each node, by its id. What lies on their negative side isn't drawn. */
export type SeamPlanes = ReadonlyMap<string, Plane[]>;

const UNCUT: SeamPlanes = new Map();

export function seamPlanes(frame: PageFrame): SeamPlanes {
  const { seam } = frame;
  if (!seam) return UNCUT;
  const { at, toward, leaving, arriving } = seam;
  const toWorld = new Matrix4().fromArray(frame.camera.projection.view).invert();
  const rayAt = (point: Point) => viewRay(frame, point).transformDirection(toWorld);

  const normal = rayAt(at).cross(rayAt({ x: at.x - toward.y, y: at.y + toward.x }));
  if (normal.dot(rayAt({ x: at.x + toward.x, y: at.y + toward.y })) < 0) normal.negate();
  const eye = new Vector3().setFromMatrixPosition(toWorld);
  const arrivingSide = new Plane().setFromNormalAndCoplanarPoint(normal.normalize(), eye);
  const leavingSide = arrivingSide.clone().negate();
  return new Map([
    ...leaving.map((id): [string, Plane[]] => [id, [leavingSide]]),
    ...arriving.map((id): [string, Plane[]] => [id, [arrivingSide]]),
  ]);
}

/** From the eye through a point of the slide, as the camera counts. */
function viewRay({ width, height, camera }: PageFrame, { x, y }: Point): Vector3 {
  const { fovY, lensShift = 0 } = camera.projection;
  const distance = height / 2 / Math.tan((fovY * Math.PI) / 360);
  return new Vector3(x - width / 2, height / 2 - y + lensShift, -distance);
}

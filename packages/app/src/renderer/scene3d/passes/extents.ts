/** How much of the picture an object takes up, and between which distances from the camera. */
import { Box3, Matrix4, SkinnedMesh, Vector3, Vector4, type Camera, type Object3D } from 'three';
import { boundSkin } from '../models/outline-points.ts';

/** Its x and y go from -1 to 1 over the picture, its z is the distance. */
export function extentOf(objects: readonly Object3D[], camera: Camera): Box3 {
  const corners = clippedCorners(boxAround(objects), clipMatrix(camera));
  const extent = new Box3().setFromPoints(corners.map(({ x, y, w }) => new Vector3(x / w, y / w, w)));
  if (corners.every(({ w }) => w > 0)) return extent;
  // It reaches behind the camera, and may be anywhere on the picture.
  extent.min.set(-Infinity, -Infinity, extent.min.z);
  extent.max.set(Infinity, Infinity, extent.max.z);
  return extent;
}

export function boxAround(objects: readonly Object3D[]): Box3 {
  const box = new Box3();
  for (const object of objects) {
    object.traverse((each) => {
      if (each instanceof SkinnedMesh) boundSkin(each);
    });
    box.expandByObject(object);
  }
  return box;
}

export function clipMatrix(camera: Camera): Matrix4 {
  return new Matrix4().multiplyMatrices(camera.projectionMatrix, camera.matrixWorldInverse);
}

export function clippedPoint({ x, y, z }: Vector3, toClip: Matrix4): Vector4 {
  return new Vector4(x, y, z, 1).applyMatrix4(toClip);
}

export function clippedCorners({ min, max }: Box3, toClip: Matrix4): Vector4[] {
  return [min.x, max.x].flatMap((x) =>
    [min.y, max.y].flatMap((y) => [min.z, max.z].map((z) => clippedPoint(new Vector3(x, y, z), toClip))),
  );
}

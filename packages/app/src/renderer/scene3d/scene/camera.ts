/** The camera of a frame as the library's, which looks at the whole slide or at a region around a part of it. */
import type { Rect } from '@velmora/core/base/paths/contours';
import type { PerspectiveCamera, WebGLRenderer } from 'three';
import type { PageCamera } from '../frame/page-frame.ts';
import type { Point } from '@velmora/core/objects/records/property-values';
import type { SlideSize } from '@velmora/core/themes/records';
import { CAMERA_PLANES } from '../values.ts';

export function placeCamera(
  camera: PerspectiveCamera,
  { width, height, camera: { projection } }: SlideSize & { readonly camera: PageCamera },
  region?: Rect,
): void {
  const { view, fovY, near, lensShift = 0 } = projection;
  camera.matrixWorld.fromArray(view).invert().decompose(camera.position, camera.quaternion, camera.scale);
  Object.assign(camera, { fov: fovY, aspect: width / height, near, far: CAMERA_PLANES.far });
  if (region || lensShift !== 0) {
    const { x, y, width: across, height: down } = region ?? { x: 0, y: 0, width, height };
    camera.setViewOffset(width, height, x, y - lensShift, across, down);
  } else {
    camera.clearViewOffset();
  }
  camera.updateMatrixWorld();
  camera.updateProjectionMatrix();
}

/** Moves what the camera shows by parts of a pixel. */
export function shiftPicture(
  { projectionMatrix, projectionMatrixInverse }: PerspectiveCamera,
  { x, y }: Point,
  { width, height }: SlideSize,
): void {
  projectionMatrix.elements[8] -= (2 * x) / width;
  projectionMatrix.elements[9] -= (2 * y) / height;
  projectionMatrixInverse.copy(projectionMatrix).invert();
}

/** The library tells a camera only when it first draws, and what is worked out before would be wrong. */
export function setReversedDepth(camera: PerspectiveCamera, { capabilities }: WebGLRenderer): void {
  Object.assign(camera, { _reversedDepth: capabilities.reversedDepthBuffer });
}

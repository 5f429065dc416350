/** The camera that draws what a floor reflects. */
import { Matrix4, Vector4, type PerspectiveCamera } from 'three';
import { LAYERS } from '../layers.ts';

/**
 * Mirrors what the camera sees at a level floor. A mirror turns every triangle around, so the picture is mirrored once
 * more, from left to right: whoever reads it counts from the right.
 */
export function mirrorCamera(mirrored: PerspectiveCamera, camera: PerspectiveCamera, height: number): void {
  mirrored.copy(camera, false);
  mirrored.layers.set(LAYERS.drawn);
  mirrored.matrixAutoUpdate = false;
  const atFloor = new Matrix4().makeScale(1, -1, 1).setPosition(0, 2 * height, 0);
  mirrored.matrix
    .copy(atFloor)
    .multiply(camera.matrixWorld)
    .multiply(new Matrix4().makeScale(-1, 1, 1));
  mirrored.matrix.decompose(mirrored.position, mirrored.quaternion, mirrored.scale);
  mirrored.updateMatrixWorld(true);

  const projection = mirrored.projectionMatrix.copy(camera.projectionMatrix);
  projection.elements[8] *= -1;
  const floor = new Vector4(0, 1, 0, -height).applyMatrix4(mirrored.matrixWorld.clone().transpose());
  cutBelow(projection, floor, mirrored);
  mirrored.projectionMatrixInverse.copy(projection).invert();
}

/** Lets the near end of the picture be the floor: what lies below it would stand in the way. */
function cutBelow(projection: Matrix4, floor: Vector4, { reversedDepth }: PerspectiveCamera): void {
  const { elements } = projection;
  // The corner of the view that lies farthest above the floor keeps its depth.
  const corner = new Vector4(Math.sign(floor.x), Math.sign(floor.y), reversedDepth ? 0 : 1, 1);
  corner.applyMatrix4(projection.clone().invert());
  const scale = (reversedDepth ? 1 : 2) * (wOf(projection, corner) / floor.dot(corner));
  const near = floor.clone().multiplyScalar(scale);
  for (const [column, part] of near.toArray().entries()) {
    const w = elements[4 * column + 3]!;
    elements[4 * column + 2] = reversedDepth ? w - part : part - w;
  }
}

function wOf({ elements }: Matrix4, { x, y, z, w }: Vector4): number {
  return elements[3]! * x + elements[7]! * y + elements[11]! * z + elements[15]! * w;
}

/** Poses one after the other, as the one transform that a browser applies. */
import { groupTransformPoint, type Pose } from '../objects/geometry/poses.ts';
import { svgNumber } from './write.ts';

/** The first pose comes first. Unlike a list of CSS functions, which is read from its end. */
export function composeRotations(poses: readonly Pose[]): string {
  const carried = (x: number, y: number) => poses.reduce((point, pose) => groupTransformPoint(pose, point), { x, y });
  const origin = carried(0, 0);
  const [right, down] = [carried(1, 0), carried(0, 1)];
  const matrix = [right.x - origin.x, right.y - origin.y, down.x - origin.x, down.y - origin.y, origin.x, origin.y];
  return `matrix(${matrix.map(svgNumber).join(', ')})`;
}

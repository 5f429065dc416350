/** Where the letters of a 3D text are while an Action plays on them. Links stay where the letters are at rest. */
import type { Matrix4 } from '../../base/numbers/matrices.ts';
import type { Vector3 } from '../../base/numbers/quaternions.ts';
import type { ModelRig } from '../../media/models/model-rig.ts';
import type { ActionPose } from '../../scene/node-types.ts';
import { carriedDirection } from './constrained-matrix.ts';
import { posedMatrices, rigPose } from './rig-pose.ts';

/** Whether any letter stands farther from its place than that, in font sizes. */
export function lettersAway(rig: ModelRig, pose: ActionPose, tolerance: number): boolean {
  const [resting, posed] = [posedMatrices(rig, rigPose(rig)), posedMatrices(rig, rigPose(rig, pose))];
  return rig.order.some((node) =>
    rig.boxes[node]?.some((corner) => {
      const [was, is] = [placed(resting.get(node)!, corner), placed(posed.get(node)!, corner)];
      return Math.hypot(is[0] - was[0], is[1] - was[1], is[2] - was[2]) > tolerance;
    }),
  );
}

function placed(matrix: Matrix4, corner: Vector3): Vector3 {
  const [x, y, z] = carriedDirection(matrix, corner);
  return [x + matrix[12], y + matrix[13], z + matrix[14]];
}

/**
 * Objects in space that hang on others. Their nodes are made as if each stood by itself; here they get the places that
 * models and lights give to what hangs on them.
 */
import { decomposeMatrix4, multiplyMatrix4, type Matrix4 } from '../../base/numbers/matrices.ts';
import { largest } from '../../base/numbers/rounding.ts';
import type { SpaceFrames } from '../../objects/geometry/space-frames.ts';
import {
  lightLocalMatrix,
  modelMeshMatrix,
  placeSpacePoint,
  spaceObjectMatrix,
} from '../../objects/geometry/space-matrices.ts';
import type { ObjectOf } from '../../objects/records/object-record.ts';
import type { SpacePoint } from '../../objects/records/property-values.ts';
import type { SpaceNode } from '../node-types.ts';
import type { SlideObject } from '../resolution-types.ts';
import type { LightRecord, SceneCamera, SceneContext } from '../types.ts';

export function placedSpaceNode(node: SpaceNode, object: SlideObject, frames: SpaceFrames, context: SceneContext) {
  const parentFrame = frames(node.id);
  if (!parentFrame) return node;
  if (node.type === 'shadow-catcher') return { ...node, plane: multiplyMatrix4(parentFrame, node.plane), parentFrame };
  if (node.type !== 'model' || object.type !== 'model') return node;
  const placed = multiplyMatrix4(parentFrame, spaceObjectMatrix(object));
  return { ...node, world: modelMeshMatrix(placed, context.unitScale), parentFrame, parented: true as const };
}

export function placedLight(
  record: LightRecord,
  light: ObjectOf<'light'>,
  frames: SpaceFrames,
  { size }: SceneContext,
): LightRecord {
  const parentFrame = frames(light.id);
  const own = lightLocalMatrix(light);
  const origin = parentFrame ? multiplyMatrix4(parentFrame, own) : own;
  const position = parentFrame ? placeSpacePoint(parentFrame, record.position) : record.position;
  const aimed = record.target && parentFrame ? placeSpacePoint(parentFrame, record.target) : record.target;
  const target = aimed ?? (record.lightType === 'point' ? undefined : pointAhead(origin, size));
  return {
    ...record,
    position,
    ...(target && { target }),
    ...(record.lightType === 'area' && {
      sizeX: record.sizeX! * axisLength(origin, 0),
      sizeY: record.sizeY! * axisLength(origin, 4),
    }),
    ...(parentFrame && { parentFrame }),
    ...((parentFrame || !record.target) && { frame: origin }),
  };
}

/** A length that is 1 but for the rounding of a turn is 1. */
function axisLength(matrix: Matrix4, column: 0 | 4): number {
  const length = Math.hypot(matrix[column], matrix[column + 1]!, matrix[column + 2]!);
  return Math.abs(length - 1) < 1e-9 ? 1 : length;
}

/** What a light looks at that aims at nothing: a point as far away as the slide is long. */
function pointAhead(origin: Matrix4, { width, height }: SceneContext['size']): SpacePoint {
  const length = Math.hypot(origin[8], origin[9], origin[10]) || 1;
  const distance = largest([width, height]) / length;
  return {
    x: origin[12] - origin[8] * distance,
    y: origin[13] - origin[9] * distance,
    z: origin[14] - origin[10] * distance,
  };
}

/** A camera that hangs on something looks from there. */
export function placedCamera(camera: SceneCamera, id: string, frames: SpaceFrames): SceneCamera {
  const frame = frames(id);
  if (!frame) return camera;
  const { translation, rotation } = decomposeMatrix4(multiplyMatrix4(frame, spaceObjectMatrix(camera)));
  const [x, y, z, w] = rotation;
  return {
    ...camera,
    position: { x: translation[0], y: translation[1], z: translation[2] },
    rotation: { w, x, y, z },
    rotationMode: 'quaternion',
    ...(camera.target && { target: placeSpacePoint(frame, camera.target) }),
  };
}

/**
 * Objects in space that hang on others. Their nodes are made as if each stood by itself; here they get the places that
 * models and lights give to what hangs on them.
 */
import type { PlacedSpace } from '../../animation/space/space-solver.ts';
import { multiplyMatrix4, type Matrix4 } from '../../base/numbers/matrices.ts';
import { largest } from '../../base/numbers/rounding.ts';
import { placeSpacePoint } from '../../objects/geometry/space-matrices.ts';
import type { ObjectOf } from '../../objects/records/object-record.ts';
import type { SpacePoint } from '../../objects/records/property-values.ts';
import type { SpaceNode } from '../node-types.ts';
import type { LightRecord, SceneContext } from '../types.ts';

export function placedSpaceNode(node: SpaceNode, placed: PlacedSpace): SpaceNode {
  const parentFrame = placed.frame(node.id);
  const inFrame = parentFrame && { parentFrame };
  if (node.type === 'floor') return node;
  if (node.type === 'shadow-catcher') {
    return inFrame ? { ...node, plane: multiplyMatrix4(inFrame.parentFrame, node.plane), ...inFrame } : node;
  }
  const nodeAims = placed.nodeAims(node.id);
  return {
    ...node,
    world: placed.holder(node.id)!,
    ...(inFrame && { ...inFrame, parented: true }),
    ...(nodeAims.length > 0 && { nodeAims }),
  };
}

export function placedLight(
  record: LightRecord,
  light: ObjectOf<'light'>,
  placed: PlacedSpace,
  { size }: SceneContext,
): LightRecord {
  const parentFrame = placed.frame(light.id);
  const origin = placed.origin(light.id)!;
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

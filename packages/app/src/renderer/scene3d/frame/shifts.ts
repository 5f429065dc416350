/**
 * Everything of a frame moved along its slide, in the space of the slide, whose y axis points up. A text lies in the
 * slide's own pixels, which are counted down.
 */
import { composeMatrix4, multiplyMatrix4, type Matrix4 } from '@velmora/core/base/numbers/matrices';
import type { Point, SpacePoint } from '@velmora/core/objects/records/property-values';
import type { LightRecord } from '@velmora/core/scene/types';
import type { PageCamera, PageNode } from './page-frame.ts';

/** Only the camera moves in depth, too. */
export type CameraShift = Point & Partial<Pick<SpacePoint, 'z'>>;

/**
 * Returns a moved copy and leaves the given node as it was. An offset with y = 10 takes a text
 * from 100 to 90, but a floor from 100 to 110.
 */
export function shiftNode(node: PageNode, { x, y }: Point): PageNode {
  switch (node.type) {
    case 'text-model': {
      const { frame, tilt } = node;
      return {
        ...node,
        frame: { ...frame, x: frame.x + x, y: frame.y - y },
        ...(tilt && { tilt: { ...tilt, about: { x: tilt.about.x + x, y: tilt.about.y - y } } }),
      };
    }
    // A floor is placed by its height alone, so x has no effect on it.
    case 'floor':
      return { ...node, height: node.height + y };
    case 'shadow-catcher':
      return { ...node, plane: shiftMatrix(node.plane, { x, y }) };
    // The parent frame and the aims' targets must move by the same way as the model, or its parts
    // would turn toward the old places.
    case 'model': {
      const { world, parentFrame, nodeAims } = node;
      return {
        ...node,
        world: shiftMatrix(world, { x, y }),
        ...(parentFrame && { parentFrame: shiftMatrix(parentFrame, { x, y }) }),
        ...(nodeAims && { nodeAims: nodeAims.map((aim) => ({ ...aim, target: shiftPoint(aim.target, { x, y }) })) }),
      };
    }
  }
}

/**
 * Position and target move together, which keeps the direction of the light. Depth stays;
 * alongWith adds it separately.
 */
export function shiftLight(light: LightRecord, offset: Point): LightRecord {
  const { position, target, parentFrame, frame } = light;
  return {
    ...light,
    position: shiftPoint(position, offset),
    ...(target && { target: shiftPoint(target, offset) }),
    ...(parentFrame && { parentFrame: shiftMatrix(parentFrame, offset) }),
    ...(frame && { frame: shiftMatrix(frame, offset) }),
  };
}

export function shiftCamera(camera: PageCamera, { x, y, z = 0 }: CameraShift): PageCamera {
  const { position, target, projection } = camera;
  // The view takes slide space to camera space, so the opposite shift goes on its right and acts
  // first: after a move of 240, a point at 480 is seen where 240 was.
  const back = composeMatrix4([-x, -y, -z], [0, 0, 0, 1], [1, 1, 1]);
  const shifted = (point: SpacePoint) => ({ x: point.x + x, y: point.y + y, z: point.z + z });
  return {
    ...camera,
    position: shifted(position),
    ...(target && { target: shifted(target) }),
    projection: { ...projection, view: multiplyMatrix4(projection.view, back) },
  };
}

/**
 * Keeps z and whatever else the point carries.
 */
function shiftPoint<Place extends Point>(point: Place, { x, y }: Point): Place {
  return { ...point, x: point.x + x, y: point.y + y };
}

/**
 * The shift stands on the left and so acts last, along the slide's axes: a box scaled by 60 still
 * moves 480 for an offset of 480.
 */
function shiftMatrix(matrix: Matrix4, { x, y }: Point): Matrix4 {
  return multiplyMatrix4(composeMatrix4([x, y, 0], [0, 0, 0, 1], [1, 1, 1]), matrix);
}

/** The camera of a slide where the space of the slide has put it: on what it hangs on, and after what it follows. */
import { invertMatrix4, type Matrix4 } from '../../base/numbers/matrices.ts';
import { cross, dot, quaternionOfAxes, type Turn, type Vector3 } from '../../base/numbers/quaternions.ts';
import { cameraDirections, lensShiftSlope } from '../../objects/geometry/camera.ts';
import { placeSpacePoint } from '../../objects/geometry/space-matrices.ts';
import { CAMERA_ID } from '../../objects/object-types.ts';
import { spaceParentOf } from '../../objects/parents.ts';
import type { CameraObject } from '../../objects/records/object-record.ts';
import type { SpacePoint } from '../../objects/records/property-values.ts';
import type { SceneCamera } from '../../scene/types.ts';
import { unitVector } from './aim-turns.ts';
import type { PlacingRecord } from './placing-records.ts';
import { solveSpace, type PlacedSpace, type SpaceConditions } from './space-solver.ts';

type Size = SpaceConditions['size'];

export interface CameraPlacing {
  readonly placed: PlacedSpace;
  /** Where the camera stands in the end. */
  readonly camera: SpacePoint;
  readonly world: Matrix4;
  /** The space in which it stands, when it hangs on something. */
  readonly frame?: Matrix4;
  /** What each of its constraints follows. */
  readonly targets: readonly (SpacePoint | undefined)[];
}

export interface CameraPlacingOptions extends Omit<SpaceConditions, 'size'> {
  /** The slide's own camera; absent when it has the one that every slide has. */
  readonly record?: CameraObject | undefined;
  /** What is to be different about how the camera is placed. */
  readonly change?: (camera: PlacingRecord) => PlacingRecord;
}

export function placeSpaceWithCamera(
  placing: readonly PlacingRecord[],
  size: Size,
  camera: SceneCamera,
  { record, change = (same) => same, ...conditions }: CameraPlacingOptions = {},
): CameraPlacing {
  const own: PlacingRecord = {
    id: CAMERA_ID,
    type: 'camera',
    local: invertMatrix4(cameraViewMatrix(camera, liftOf(size, camera))),
    ...(record && spaceParentOf(record)),
    ...(record?.constraints && { constraints: record.constraints }),
  };
  const placed = solveSpace([...placing, change(own)], { size, ...conditions });
  const world = placed.final(CAMERA_ID)!;
  const frame = placed.frame(CAMERA_ID);
  return {
    placed,
    camera: { x: world[12], y: world[13], z: world[14] },
    world,
    ...(frame && { frame }),
    targets: placed.followed(),
  };
}

/** The very same camera where nothing has moved it. */
export function placedCamera(
  size: Size,
  camera: SceneCamera,
  { world, frame, camera: at }: CameraPlacing,
): SceneCamera {
  const { x, y, z } = camera.position;
  const isMoved = frame !== undefined || Math.hypot(at.x - x, at.y - y, at.z - z) > NEAR;
  return isMoved ? cameraAtWorld(size, camera, world, frame) : camera;
}

/** The camera with that place. What it looked at decides how it is turned, and is no longer needed after that. */
export function cameraAtWorld(size: Size, camera: SceneCamera, world: Matrix4, frame?: Matrix4): SceneCamera {
  const { target, ...rest } = camera;
  const aimedAt = target && frame ? placeSpacePoint(frame, target) : target;
  const [x, y, z, w] = cameraQuaternion(world, aimedAt && { target: aimedAt, frame, lift: liftOf(size, camera) });
  return {
    ...rest,
    position: { x: world[12], y: world[13], z: world[14] },
    rotation: { w, x, y, z },
    rotationMode: 'quaternion',
  };
}

function liftOf(size: Size, { focalLength, lensShift }: SceneCamera): number {
  return lensShiftSlope(size, focalLength, lensShift);
}

// Directions

export interface CameraAim {
  readonly target: SpacePoint;
  /** What upright means, where the camera hangs on something. */
  readonly frame?: Matrix4 | undefined;
  /** By how much the middle of the picture lies below the way that the lens looks. */
  readonly lift?: number;
}

/** Shorter vectors say nothing about a direction. */
const NEAR = 1e-9;

/** How a camera with the matrix is turned. It stands upright as far as what it looks at allows. */
function cameraQuaternion(world: Matrix4, aim?: CameraAim): Turn {
  const { target, frame, lift = 0 } = aim ?? {};
  const away: Vector3 = target ? [world[12] - target.x, world[13] - target.y, world[14] - target.z] : [0, 0, 0];
  const [bx, by, bz] = unitVector(away, NEAR) ?? unitVector([world[8], world[9], world[10]], NEAR) ?? [0, 0, 1];
  const upright: Vector3[] = frame
    ? [
        [frame[4], frame[5], frame[6]],
        [-frame[8], -frame[9], -frame[10]],
      ]
    : [[world[4], world[5], world[6]]];
  const forward: Vector3 = [-bx, -by, -bz];
  const isLifted = lift !== 0 && Math.hypot(...away) > NEAR;
  return quaternionOfAxes(lookAxes(forward, upright, isLifted ? lift : 0));
}

/** Where the camera is in the middle, looking along the negative z axis. */
export function cameraViewMatrix(
  { position, target, rotation }: Pick<SceneCamera, 'position' | 'target' | 'rotation'>,
  lift = 0,
): Matrix4 {
  const point: Vector3 = [position.x, position.y, position.z];
  const own = cameraDirections(rotation);
  const [side, up, back] = target
    ? lookAxes(
        unitVector([target.x - point[0], target.y - point[1], target.z - point[2]], NEAR) ?? [0, 0, -1],
        UPRIGHT,
        lift,
      )
    : lookAxes(own.forward, [own.up, ...UPRIGHT], 0);
  // prettier-ignore
  return [
    side[0], up[0], back[0], 0,
    side[1], up[1], back[1], 0,
    side[2], up[2], back[2], 0,
    -dot(side, point), -dot(up, point), -dot(back, point), 1,
  ];
}

const UPRIGHT: readonly Vector3[] = [
  [0, 1, 0],
  [0, 0, -1],
];

/** The axes of a camera that looks forward: to its right, up and back. The first upright direction that helps counts. */
function lookAxes(forward: Vector3, upright: readonly Vector3[], lift: number): readonly [Vector3, Vector3, Vector3] {
  const sides = upright.map((up) => unitVector(cross(forward, unitVector(up, NEAR) ?? [0, 0, 0]), NEAR));
  const side = sides.find((each) => each !== undefined) ?? unitVector(cross(forward, [1, 0, 0]), NEAR) ?? [1, 0, 0];
  const up = cross(side, forward);
  if (lift === 0) return [side, up, [-forward[0], -forward[1], -forward[2]]];

  const tilted = unitVector([forward[0] + lift * up[0], forward[1] + lift * up[1], forward[2] + lift * up[2]])!;
  return [side, cross(side, tilted), [-tilted[0], -tilted[1], -tilted[2]]];
}

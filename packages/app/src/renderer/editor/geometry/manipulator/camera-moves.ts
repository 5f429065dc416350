/** The camera of the slide, dragged by one of its tools. */
import type { Matrix4 } from '@velmora/core/base/numbers/matrices';
import { dot, type Vector3 } from '@velmora/core/base/numbers/quaternions';
import { clamp, RADIANS_PER_DEGREE } from '@velmora/core/base/numbers/rounding';
import { multiplyQuaternions } from '@velmora/core/base/numbers/quaternions';
import { turnedVector } from '@velmora/core/geometry/rotations';
import { turnAbout } from '@velmora/core/geometry/turned-rotation';
import { cameraTarget } from '@velmora/core/objects/geometry/camera';
import { placeSpacePoint } from '@velmora/core/objects/geometry/space-matrices';
import type { CameraObject } from '@velmora/core/objects/records/object-record';
import type { Point } from '@velmora/core/objects/records/property-values';
import type { SceneCamera } from '@velmora/core/scene/types';
import type { SlideSize } from '@velmora/core/themes/records';
import type { CameraChange } from './changes.ts';
import { depthOf, minus, plus, type SpaceView, times, unit, vectorOf } from './view.ts';

export type CameraTool = 'move' | 'dolly' | 'orbit';

export interface HeldCamera {
  /** The point in the middle of its picture. */
  readonly looksAt: Vector3;
  /** It has a point of interest of its own. */
  readonly targeted: boolean;
  readonly parentFrame?: Matrix4;
}

/**
 * @param drawn where the slide has put it
 * @param parentFrame the space in which it stands, when it hangs on something
 */
export function heldCamera(
  size: SlideSize,
  drawn: SceneCamera,
  { pointOfInterest: aim }: Pick<CameraObject, 'pointOfInterest'>,
  parentFrame?: Matrix4,
): HeldCamera {
  const looksAt = aim ? (parentFrame ? placeSpacePoint(parentFrame, aim) : aim) : cameraTarget(size, drawn);
  return { looksAt: vectorOf(looksAt), targeted: aim !== undefined, ...(parentFrame && { parentFrame }) };
}

/** The dolly halves the way to what it looks at on so many pixels, and never comes nearer than this. */
const HALVING = 200;
const NEAREST_LOOK = 10;
const TURN_PER_PIXEL = 0.4 * RADIANS_PER_DEGREE;
const POLAR_LIMIT = 2 * RADIANS_PER_DEGREE;

/** @param press in pixels of the screen, like all places of the pointer here */
export function cameraFollow(
  tool: CameraTool,
  { looksAt, targeted, parentFrame }: HeldCamera,
  view: SpaceView,
  press: Point,
): (to: Point) => CameraChange {
  const travel = ({ x, y }: Point): Point => ({ x: x - press.x, y: y - press.y });
  const away = minus(view.eye, looksAt);
  const distance = Math.hypot(...away);
  if (tool === 'move') {
    const depth = depthOf(view, looksAt);
    const size = (view.pixel * (depth > 0 ? depth : view.focal)) / view.focal;
    return (to) => {
      const { x, y } = travel(to);
      const move = plus(times(view.side, -x * size), times(view.up, y * size));
      return targeted ? { move, target: move } : { move };
    };
  }
  if (tool === 'dolly') {
    const direction = unit(away) ?? view.back;
    return (to) => {
      const { x, y } = travel(to);
      const reached = Math.max(Math.min(NEAREST_LOOK, distance), distance * 2 ** (-(x - y) / HALVING));
      return { move: times(direction, reached - distance) };
    };
  }
  if (targeted) return orbit(away, distance, unitUp(parentFrame), view, travel);
  return (to) => {
    const { x, y } = travel(to);
    const round = turnAbout([0, 1, 0], -x * TURN_PER_PIXEL);
    const turn = multiplyQuaternions(round, turnAbout(view.side as [number, number, number], -y * TURN_PER_PIXEL));
    return { move: minus(turnedVector(turn, away), away), turn, around: (-x * TURN_PER_PIXEL) / RADIANS_PER_DEGREE };
  };
}

const unitUp = (parentFrame?: Matrix4): Vector3 =>
  (parentFrame && unit([parentFrame[4], parentFrame[5], parentFrame[6]])) ?? [0, 1, 0];

/** Around the upright axis, and up and down as far as that keeps it upright. */
function orbit(
  away: Vector3,
  distance: number,
  up: Vector3,
  view: SpaceView,
  travel: (to: Point) => Point,
): (to: Point) => CameraChange {
  if (distance === 0) return () => ({ move: [0, 0, 0] });
  const polar = Math.acos(clamp(dot(away, up) / distance, -1, 1));
  const level = (vector: Vector3) => unit(minus(vector, times(up, dot(vector, up))));
  // Straight above what it looks at, the way up of the picture tells where the camera came from.
  const outward = (polar > 1e-6 && polar < Math.PI - 1e-6 && level(away)) || level(times(view.up, -1)) || view.back;
  const [least, most] = [Math.min(polar, POLAR_LIMIT), Math.max(polar, Math.PI - POLAR_LIMIT)];
  return (to) => {
    const { x, y } = travel(to);
    const turned = turnedVector(turnAbout(up as [number, number, number], -x * TURN_PER_PIXEL), outward);
    const angle = clamp(polar - y * TURN_PER_PIXEL, least, most);
    const reached = plus(times(up, distance * Math.cos(angle)), times(turned, distance * Math.sin(angle)));
    return { move: minus(reached, away) };
  };
}

/**
 * How a handle follows the pointer, from its press on. Nothing comes of a pointer whose place means nothing, such as one
 * above the horizon of the plane in which something is moved.
 */
import { dot, cross, type Vector3 } from '@velmora/core/base/numbers/quaternions';
import { turnAbout } from '@velmora/core/geometry/turned-rotation';
import type { Point } from '@velmora/core/objects/records/property-values';
import type { SpaceChange } from './changes.ts';
import { AXES, type Axis, type Handle, type Manipulator } from './handles.ts';
import { ringRadius } from './layout.ts';
import {
  across,
  depthOf,
  isEndOn,
  minus,
  NEAREST,
  onPlane,
  plus,
  projected,
  rayThrough,
  seenDirection,
  type SpaceView,
  times,
  unit,
} from './view.ts';

/** @param steps whole steps are wanted */
export type Follow<Change = SpaceChange> = (to: Point, steps: boolean) => Change | null;

/**
 * With steps wanted, a change snaps to whole multiples of these: ten units of space, an eighth of
 * a turn, or a tenth of the size.
 */
const STEPS = { move: 10, turn: Math.PI / 4, scale: 0.1 } as const;
/** In pixels of the screen: on such a way a scale doubles, and a turn goes on by one radian. */
const PACE = 120;

/**
 * The follower tells the whole change since the press, not the part since its last call, so its
 * result belongs on the state that the objects had at the press. Null from here means that the
 * handle can't be dragged at all; null from the follower only means that this one place of the
 * pointer gives nothing.
 */
export function manipulatorFollow(
  manipulator: Manipulator,
  handle: Handle,
  view: SpaceView,
  press: Point,
): Follow | null {
  const center = projected(view, manipulator.origin);
  if (!center || handle.part === 'aim') return null;
  const dragged: Dragged = { manipulator, handle, view, press, center };
  if (manipulator.tool === 'move') return moveFollow(dragged);
  return manipulator.tool === 'rotate' ? turnFollow(dragged) : scaleFollow(dragged);
}

interface Dragged {
  readonly manipulator: Manipulator;
  readonly handle: Handle;
  readonly view: SpaceView;
  readonly press: Point;
  /** Where the manipulator is seen. */
  readonly center: Point;
}

/**
 * Rounds to the nearest multiple: 33 with a step of 10 becomes 30, and a way of 4 becomes 0.
 */
const stepped = (value: number, step: number, steps: boolean): number =>
  steps ? Math.round(value / step) * step : value;

// Moving

function moveFollow({ manipulator, handle, view, press, center }: Dragged): Follow | null {
  const { origin, axes, carried = [origin] } = manipulator;
  const isInFront = (place: Vector3): boolean => depthOf(view, place) > NEAREST;
  // What is already behind the camera at the press doesn't hold back the others. All the rest must
  // stay farther away than NEAREST, or the whole move is refused.
  const kept = carried.filter(isInFront);
  const inFront = (move: Vector3): SpaceChange | null =>
    kept.every((place) => isInFront(plus(place, move))) ? { move } : null;
  if ('axis' in handle) {
    const axis = axes[handle.axis];
    // An axis that points along the line of sight has hardly any length on the screen, so there is
    // no seen line to measure the pointer against.
    if (isEndOn(view, origin, axis)) return endOnMove(origin, axis, view, press, inFront);
    // Beside the axis, the pointer counts where it is on the line that is seen.
    const seen = seenDirection(view, origin, axis);
    const length = Math.hypot(seen.x, seen.y);
    const reachAt = ({ x, y }: Point): number | undefined => {
      const along = ((x - center.x) * seen.x + (y - center.y) * seen.y) / length ** 2;
      return reachAlong(view, { x: center.x + seen.x * along, y: center.y + seen.y * along }, origin, axis);
    };
    // Taking the reach at the press as zero keeps the object from jumping when the arrow is
    // grabbed far from its origin.
    const from = reachAt(press);
    return (to, steps) => {
      const reach = reachAt(to);
      if (from === undefined || reach === undefined) return null;
      return inFront(times(axis, stepped(reach - from, STEPS.move, steps)));
    };
  }
  // The center handle moves in the plane that is parallel to the picture, with its steps along the
  // sides of the picture instead of the manipulator's axes.
  const normal = 'normal' in handle ? axes[handle.normal] : view.back;
  const along =
    'normal' in handle ? AXES.filter((axis) => axis !== handle.normal).map((axis) => axes[axis]) : [view.side, view.up];
  // From where the manipulator is seen: the plane runs through there, whatever part of the handle was pressed.
  const hit = (at: Point) =>
    onPlane(view, { x: center.x + at.x - press.x, y: center.y + at.y - press.y }, origin, normal);
  const from = hit(press);
  if (!from) return null;
  return (to, steps) => {
    const reached = hit(to);
    if (!reached) return null;
    const way = minus(reached, from);
    return inFront(along.map((axis) => times(axis, stepped(dot(way, axis), STEPS.move, steps))).reduce(plus));
  };
}

/** How far along the axis lies what is nearest to the pointer's ray. */
function reachAlong(view: SpaceView, at: Point, origin: Vector3, axis: Vector3): number | undefined {
  // The nearest points of two lines: `slope` is the cosine between axis and ray, and `straight`
  // the squared sine. The result divides by the latter, so a ray almost parallel to the axis gives
  // no answer rather than a huge one.
  const ray = unit(rayThrough(view, at))!;
  const from = minus(origin, view.eye);
  const slope = dot(axis, ray);
  const straight = 1 - slope * slope;
  return straight < 1e-6 ? undefined : (slope * dot(ray, from) - dot(axis, from)) / straight;
}

/** Down is toward the viewer, or up for an axis that rises a little on its way there. It comes near and never arrives. */
function endOnMove(
  origin: Vector3,
  axis: Vector3,
  view: SpaceView,
  press: Point,
  inFront: (move: Vector3) => SpaceChange | null,
): Follow {
  // Dragging by the focal length multiplies the depth by 1/e, about 0.37, so it shrinks without
  // reaching zero. The other way it grows evenly: half the focal length makes it 1.5 times as
  // deep. Both branches start at the same depth and pace, so nothing jerks at the press. Dividing
  // by `toward` turns the gain in depth into a way along the axis, with its sign.
  const depth = depthOf(view, origin);
  const toward = dot(axis, view.back);
  const rise = seenDirection(view, origin, axis).y * Math.sign(toward);
  const direction = rise < -1e-6 ? -1 : 1;
  return (to, steps) => {
    const travel = ((to.y - press.y) * direction) / view.focal;
    const reached = travel > 0 ? depth * Math.exp(-travel) : depth * (1 - travel);
    return inFront(times(axis, stepped((depth - reached) / toward, STEPS.move, steps)));
  };
}

// Turning

function turnFollow({ manipulator, handle, view, press, center }: Dragged): Follow | null {
  const pace = PACE * view.pixel;
  if (handle.part === 'free') {
    return (to, steps) => {
      const [x, y] = [to.x - press.x, to.y - press.y];
      // This axis lies in the picture at a right angle to the drag: a drag to the right turns
      // about the way up. A drag of no length has no axis, hence the turn that changes nothing.
      const axis = unit(plus(times(view.side, y), times(view.up, x)));
      return axis ? { turn: turnAbout(axis, stepped(Math.hypot(x, y) / pace, STEPS.turn, steps)) } : { turn: NO_TURN };
    };
  }
  const toEye = unit(minus(view.eye, manipulator.origin))!;
  const axis = 'axis' in handle ? manipulator.axes[handle.axis] : toEye;
  const facing = dot(axis, toEye);
  // Below 0.2 the ring's plane is within about 11.5 degrees of the line of sight, and angles
  // around its center would leap at small movements.
  if (Math.abs(facing) < 0.2) return edgeTurn({ manipulator, handle, view, press, center }, axis, pace);

  const angleAt = ({ x, y }: Point): number => Math.atan2(y - center.y, x - center.x);
  // These two outlast each call, so the follower needs the pointer's places in order, less than
  // half a turn apart. Only the short way between two places is added: from 170 to -170 degrees
  // counts as 20, not -340, and whole turns add up.
  let [last, turned] = [angleAt(press), 0];
  return (to, steps) => {
    const angle = angleAt(to);
    turned += Math.atan2(Math.sin(angle - last), Math.cos(angle - last));
    last = angle;
    // Angles on the screen grow clockwise because y points down, while a turn about an axis toward
    // the viewer goes counterclockwise; an axis that points away flips it again.
    return { turn: turnAbout(axis, stepped(-turned * Math.sign(facing), STEPS.turn, steps)) };
  };
}

const NO_TURN = [0, 0, 0, 1] as const;

/** A ring that is seen from its edge turns like a wheel that the pointer rolls. */
function edgeTurn({ manipulator: { origin }, view, press }: Dragged, axis: Vector3, pace: number): Follow | null {
  const [first, second] = across(axis);
  const radius = ringRadius(view, origin);
  const toEye = minus(view.eye, origin);
  // Finds the spot of the ring that was pressed. The far half counts as infinitely distant, since
  // it runs the opposite way on the screen.
  const spots = Array.from({ length: 128 }, (_, at) => {
    const angle = (at / 128) * 2 * Math.PI;
    const way = plus(times(first, Math.cos(angle)), times(second, Math.sin(angle)));
    const seen = dot(way, toEye) >= 0 ? projected(view, plus(origin, times(way, radius))) : undefined;
    return { way, distance: seen ? Math.hypot(seen.x - press.x, seen.y - press.y) : Infinity };
  });
  const { way } = spots.reduce((best, spot) => (spot.distance < best.distance ? spot : best));
  // The way in which that spot sets off in a positive turn; travel of the pointer along it is what
  // rolls the ring.
  const tangent = seenDirection(view, plus(origin, times(way, radius)), cross(axis, way));
  const length = Math.hypot(tangent.x, tangent.y);
  if (length < 1e-9) return null;
  return (to, steps) => {
    const travel = ((to.x - press.x) * tangent.x + (to.y - press.y) * tangent.y) / length;
    return { turn: turnAbout(axis, stepped(travel / pace, STEPS.turn, steps)) };
  };
}

// Scaling

function scaleFollow({ manipulator, handle, view, press, center }: Dragged): Follow | null {
  const pace = PACE * view.pixel;
  const scaled = (axes: readonly Axis[], factor: number, steps: boolean): SpaceChange => {
    // Past the center the ratio turns negative; holding it at zero keeps the object from being
    // mirrored.
    const by = Math.max(0, stepped(factor, STEPS.scale, steps));
    return { scale: AXES.map((axis) => (axes.includes(axis) ? by : 1)) as unknown as Vector3 };
  };
  if (handle.part === 'axis') {
    const axis = manipulator.axes[handle.axis];
    if (isEndOn(view, manipulator.origin, axis)) {
      return (to, steps) => scaled([handle.axis], 2 ** ((press.y - to.y) / pace), steps);
    }
    const seen = seenDirection(view, manipulator.origin, axis);
    // Not divided by the length of `seen`, which cancels out in the ratio below. A press at the
    // center has no reach to divide by, so it starts no drag.
    const reach = ({ x, y }: Point): number => (x - center.x) * seen.x + (y - center.y) * seen.y;
    const from = reach(press);
    return Math.abs(from) < 1e-9 ? null : (to, steps) => scaled([handle.axis], reach(to) / from, steps);
  }
  if (handle.part === 'plane') {
    const reach = ({ x, y }: Point): number => Math.hypot(x - center.x, y - center.y);
    const from = reach(press);
    const others = AXES.filter((axis) => axis !== handle.normal);
    return from < 1e-9 ? null : (to, steps) => scaled(others, reach(to) / from, steps);
  }
  // An exponent makes equal ways equal ratios: 120 pixels to the right double the size, 120 to the
  // left halve it.
  return (to, steps) => scaled(AXES, 2 ** ((to.x - press.x) / pace), steps);
}

/** What dragging a handle does to the space of the slide, and what that means for each object that it holds. */
import { axesOf, invertMatrix4, type Matrix4 } from '@velmora/core/base/numbers/matrices';
import { dot, type Turn, type Vector3 } from '@velmora/core/base/numbers/quaternions';
import { turnedVector } from '@velmora/core/geometry/rotations';
import { AXES, type Axes } from './handles.ts';
import { minus, plus, times } from './view.ts';

export type SpaceChange =
  | { readonly move: Vector3; /** Of what a light shines at. */ readonly aim?: Vector3 }
  | { readonly aim: Vector3 }
  | { readonly turn: Turn }
  /** Along the axes of the manipulator. */
  | { readonly scale: Vector3 };

export interface CameraChange {
  readonly move: Vector3;
  /** Of the point that it looks at. */
  readonly target?: Vector3;
  readonly turn?: Turn;
  /** How far it is turned about the upright axis, in degrees: `turn` alone can't tell a long way round from a short one. */
  readonly around?: number;
}

/** What happens to one object, in the space of the slide. */
export interface SpaceEntry {
  readonly id: string;
  /** Rounded to whole units: the author moves it. */
  readonly delta?: Vector3;
  /** Follows from a turn or a scale about another point. */
  readonly shift?: Vector3;
  readonly turn?: Turn;
  /** Along its own axes. */
  readonly factors?: Vector3;
  readonly aim?: Vector3;
  /** The space that the object stands in, when it hangs on another one. */
  readonly parentFrame?: Matrix4;
}

export interface SpaceMember {
  readonly id: string;
  readonly origin: Vector3;
  readonly axes: Axes;
  /** Whether it can turn, and have another size, or only go round and away. */
  readonly turns: boolean;
  readonly sizes: boolean;
  readonly parentFrame?: Matrix4;
}

export function memberSpaceEntries(
  members: readonly SpaceMember[],
  change: SpaceChange,
  { origin: pivot, axes }: { readonly origin: Vector3; readonly axes: Axes },
): readonly SpaceEntry[] {
  return members.map(({ id, origin, axes: own, turns, sizes, parentFrame }) => {
    const base = { id, ...(parentFrame && { parentFrame }) };
    const away = minus(origin, pivot);
    if ('turn' in change) {
      const shift = minus(turnedVector(change.turn, away), away);
      return turns ? { ...base, turn: change.turn, shift } : { ...base, delta: shift };
    }
    if ('scale' in change) {
      const scaled = (vector: Vector3): Vector3 =>
        AXES.map((axis, at) => times(axes[axis], dot(vector, axes[axis]) * change.scale[at]!)).reduce(plus);
      const shift = minus(scaled(away), away);
      const factors = AXES.map((axis) => Math.hypot(...scaled(own[axis]))) as unknown as Vector3;
      return sizes ? { ...base, factors, shift } : { ...base, delta: shift };
    }
    return {
      ...base,
      ...('move' in change && { delta: change.move }),
      ...(change.aim && { aim: change.aim }),
    };
  });
}

const NOTHING = 1e-9;

export function isNoChange(change: SpaceChange | CameraChange): boolean {
  const vectors = Object.entries(change).flatMap(([name, vector]: [string, readonly number[] | number]) => {
    if (typeof vector === 'number') return vector;
    return name === 'scale' ? vector.map((factor) => factor - 1) : vector.slice(0, 3);
  });
  return vectors.every((part) => Math.abs(part) <= NOTHING);
}

/** A way in the space of the slide as the space tells it in which the object stands. */
export function insideParent(parentFrame: Matrix4 | undefined, way: Vector3): Vector3 {
  if (!parentFrame) return way;
  const [x, y, z] = axesOf(invertMatrix4(parentFrame));
  return plus(plus(times(x, way[0]), times(y, way[1])), times(z, way[2]));
}

/**
 * Ways in the 3D scene that go around a point, and what leads a move along them. Keyframes only tell where it arrives:
 * straight on, it would pass close by that point, or through it.
 *
 * A motion path runs over the ground while the height changes evenly, which is right for what goes around on one level.
 * What rises or sinks on its way has an easing of its own for each axis instead. The nearer one of the two is taken.
 */
import { nearestEasing } from '@velmora/core/animation/easing-edits';
import { presentationAnimationInterpolated } from '@velmora/core/animation/easing';
import { largest, lerp } from '@velmora/core/base/numbers/rounding';
import { writePathData } from '@velmora/core/base/paths/write-path-data';
import { pathContourPointAt } from '@velmora/core/geometry/path-lengths';
import type { Easing } from '@velmora/core/objects/motion-defaults';
import type { Axis, SpacePoint } from '@velmora/core/objects/records/property-values';
import { pathGeometryContours } from '@velmora/core/values/path-data';
import { alongChord, onChord, pathPoint } from './moves.ts';

export interface RoundWay {
  /** Where it has come to, from 0 to 1. */
  readonly at: (progress: number) => SpacePoint;
  /** How far it goes around, in degrees. */
  readonly sweep: number;
}

/** Neither: the move goes straight on. */
export interface Lead {
  /** Of a motion path. */
  readonly geometry?: string;
  readonly easings?: Readonly<Record<Axis, Easing>>;
}

const AXES = ['x', 'y', 'z'] as const;
/** The parts of a move's time at which ways are compared. */
const TIMES = Array.from({ length: 11 }, (_, place) => (place + 1) / 12);
/** A way that strays less from the straight one, as a part of its length: nobody sees it. */
const LEAST_BEND = 0.01;

export interface LeadChoice {
  /** Its axes can have easings of their own. */
  readonly mayPart: boolean;
  /** It can have a path. */
  readonly mayBend: boolean;
}

/** @param easing of the whole move */
export function leadAlong({ at, sweep }: RoundWay, easing: Easing, { mayPart, mayBend }: LeadChoice): Lead {
  const progress = (time: number) => presentationAnimationInterpolated(time, easing);
  const [from, to] = [at(0), at(1)];
  const strays = (reached: (time: number) => SpacePoint): number =>
    largest(
      TIMES.map((time) => distance(reached(time), at(progress(time)))),
      0,
    );
  const straight = strays((time) => between(from, to, () => progress(time)));
  if (straight <= LEAST_BEND * distance(from, to)) return {};

  const geometry = mayBend ? groundPath(at, sweep) : undefined;
  const onPath = geometry === undefined ? straight : strays((time) => alongPath(geometry, from, to, progress(time)));
  const easings = mayPart ? axisEasings(at, easing, progress) : undefined;
  const byAxes = easings
    ? strays((time) => between(from, to, (axis) => presentationAnimationInterpolated(time, easings[axis])))
    : Infinity;
  if (easings && byAxes < Math.min(onPath, straight)) return { easings };
  return geometry !== undefined && onPath < straight ? { geometry } : {};
}

const distance = (a: SpacePoint, b: SpacePoint): number => Math.hypot(a.x - b.x, a.y - b.y, a.z - b.z);

function between(from: SpacePoint, to: SpacePoint, part: (axis: Axis) => number): SpacePoint {
  const [x, y, z] = AXES.map((axis) => lerp(from[axis], to[axis], part(axis)));
  return { x: x!, y: y!, z: z! };
}

// Over the ground

/** One curve of a path, in degrees. */
const PIECE = 45;
/** Two places so near to each other tell which way it goes between them. */
const NEAR = 1e-4;

/** Nothing for a way that ends above or below where it began. */
function groundPath(at: RoundWay['at'], sweep: number): string | undefined {
  const ground = (progress: number) => pathPoint('position.xyz', { ...at(progress) })!;
  const chord = { from: ground(0), to: ground(1) };
  if (!alongChord(chord, chord.to)) return undefined;
  const pieces = Math.max(1, Math.ceil(Math.abs(sweep) / PIECE));
  const points = Array.from({ length: pieces + 1 }, (_, piece) => {
    const { x, y } = ground(piece / pieces);
    const [before, after] = [ground(piece / pieces - NEAR), ground(piece / pieces + NEAR)];
    const third = 1 / (6 * NEAR * pieces);
    const way = { x: (after.x - before.x) * third, y: (after.y - before.y) * third };
    return {
      x,
      y,
      ...(piece > 0 && { in: { x: x - way.x, y: y - way.y } }),
      ...(piece < pieces && { out: { x: x + way.x, y: y + way.y } }),
    };
  });
  return writePathData([{ closed: false, points }], { transform: (point) => alongChord(chord, point)! });
}

function alongPath(geometry: string, from: SpacePoint, to: SpacePoint, progress: number): SpacePoint {
  const place = pathContourPointAt(pathGeometryContours(geometry)[0]!, progress)!;
  const chord = { from: { x: from.x, y: -from.z }, to: { x: to.x, y: -to.z } };
  const { x, y } = onChord(chord, place.point);
  return { x, y: lerp(from.y, to.y, progress), z: -y };
}

// By easings

/** An axis that goes farther than this part of its whole way, and comes back, keeps the easing: no curve leads it there. */
const FARTHEST = 1.5;

function axisEasings(
  at: RoundWay['at'],
  easing: Easing,
  progress: (time: number) => number,
): Readonly<Record<Axis, Easing>> {
  const [from, to] = [at(0), at(1)];
  const [x, y, z] = AXES.map((axis) => {
    const way = to[axis] - from[axis];
    const partAt = (time: number) => (at(progress(time))[axis] - from[axis]) / way;
    const isFar = !TIMES.every((time) => Math.abs(partAt(time)) <= FARTHEST);
    return (isFar ? undefined : nearestEasing(partAt)) ?? easing;
  });
  return { x: x!, y: y!, z: z! };
}

/** How far a selected light reaches, as lines over the slide. What lies behind the camera is cut off. */
import type { Vector3 } from '@velmora/core/base/numbers/quaternions';
import { RADIANS_PER_DEGREE } from '@velmora/core/base/numbers/rounding';
import type { Point } from '@velmora/core/objects/records/property-values';
import type { LightRecord } from '@velmora/core/scene/types';
import { areaAxes } from './manipulator/handles.ts';
import {
  across,
  depthOf,
  minus,
  NEAREST,
  plus,
  projected,
  type SpaceView,
  times,
  unit,
  vectorOf,
} from './manipulator/view.ts';

/**
 * Each entry is an open polyline to be drawn as it stands: a loop that is seen whole repeats its
 * first point at the end.
 */
export interface LightOutlines {
  readonly outlines: readonly (readonly Point[])[];
  readonly dashed: readonly (readonly Point[])[];
  /** From the light to the edge of what it shines at. */
  readonly sides: readonly (readonly Point[])[];
}

const CIRCLE_POINTS = 64;

/** Nothing for a light without a shape. */
export function lightOutlines(light: LightRecord, view: SpaceView): LightOutlines | undefined {
  const position = vectorOf(light.position);
  const { lightType, target, radius } = light;
  if (lightType === 'point') {
    // Written as a negation so that NaN is turned away together with zero and negative radii.
    if (!(radius > 0)) return undefined;
    return {
      outlines: [],
      dashed: seenRuns(circle(position, times(view.side, radius), times(view.up, radius)), view),
      sides: [],
    };
  }
  if (!target) return undefined;
  if (lightType === 'area') return { outlines: seenRuns(areaShape(light), view), dashed: [], sides: [] };
  return lightType === 'spot' ? coneOutlines(light, position, vectorOf(target), view) : undefined;
}

function areaShape(light: LightRecord): readonly Vector3[] {
  const { sizeX = 1, sizeY = 1, areaShape: shape } = light;
  const { x, y } = areaAxes(light);
  // Halved because the shape is built outward from its middle. A disc takes the two halves as its
  // radii, so unequal sizes stretch it.
  const [across_, up] = [times(x, sizeX / 2), times(y, sizeY / 2)];
  const position = vectorOf(light.position);
  if (shape === 'disc') return circle(position, across_, up);
  return [
    [-1, -1],
    [1, -1],
    [1, 1],
    [-1, 1],
  ].map(([a, b]) => plus(position, plus(times(across_, a!), times(up, b!))));
}

function coneOutlines(
  { coneAngle, falloffAngle = 0 }: LightRecord,
  position: Vector3,
  target: Vector3,
  view: SpaceView,
): LightOutlines | undefined {
  const way = minus(target, position);
  const direction = unit(way);
  // No direction when the target is at the light, and no cone without an angle.
  if (!direction || !coneAngle) return undefined;
  const [first, second] = across(direction);
  const distance = Math.hypot(...way);
  const ring = (degrees: number) => {
    // The base lies at the target, square to the beam: a cone of 90 degrees has a half angle of
    // 45, so its radius equals the distance.
    const radius = distance * Math.tan(degrees * RADIANS_PER_DEGREE);
    return circle(target, times(first, radius), times(second, radius));
  };
  // The falloff is taken off the half angle: 90 with a falloff of 10 gives rings at 45 and 35
  // degrees. A falloff of 0 would repeat the base, and one of 45 leaves no inner ring.
  const [half, inner] = [coneAngle / 2, coneAngle / 2 - falloffAngle];
  const base = ring(half);
  return {
    outlines: seenRuns(base, view),
    dashed: inner > 0 && inner < half ? seenRuns(ring(inner), view) : [],
    sides: coneSides(position, base, view),
  };
}

/** The two lines that touch the round base where it is seen from the light's own place. */
function coneSides(position: Vector3, base: readonly Vector3[], view: SpaceView): readonly (readonly Point[])[] {
  const from = projected(view, position);
  const seen = base.flatMap((place) => projected(view, place) ?? []);
  // With a part of the base missing, the outermost of the remaining points need not be where the
  // cone ends, so no sides are drawn.
  if (!from || seen.length < base.length) return [];
  // The sign of the cross product tells on which side of the ray from the light a point lies. A
  // point is outermost when the whole base is on one side; the small allowance absorbs rounding.
  const isOutmost = (point: Point, side: 1 | -1): boolean =>
    seen.every(({ x, y }) => side * ((point.x - from.x) * (y - from.y) - (point.y - from.y) * (x - from.x)) >= -1e-6);
  return ([1, -1] as const).flatMap((side) => {
    const touched = seen.find((point) => isOutmost(point, side));
    return touched ? [[from, touched]] : []; // none for who looks along the cone
  });
}

/**
 * The first point is not repeated at the end, since `seenRuns` closes the loop itself. Vectors of
 * unequal length give an ellipse.
 */
function circle(center: Vector3, first: Vector3, second: Vector3): readonly Vector3[] {
  return Array.from({ length: CIRCLE_POINTS }, (_, at) => {
    const angle = (at / CIRCLE_POINTS) * 2 * Math.PI;
    return plus(center, plus(times(first, Math.cos(angle)), times(second, Math.sin(angle))));
  });
}

/** A closed line in space as it is seen: in several runs where parts of it are behind the camera. */
function seenRuns(loop: readonly Vector3[], view: SpaceView): readonly (readonly Point[])[] {
  // Measured from slightly beyond the nearest depth, so that rounding at a cut doesn't bring the
  // point too close to be projected. Zero and more counts as seen.
  const depths = loop.map((place) => depthOf(view, place) - NEAREST * 1.001);
  const edgePoint = (from: number, to: number): Point => {
    // Called just for neighbours on different sides of the cut, so the divisor isn't zero. Depths
    // of 3 and -1 give 3 / 4, three quarters of the way.
    const share = depths[from]! / (depths[from]! - depths[to]!);
    return projected(view, plus(loop[from]!, times(minus(loop[to]!, loop[from]!), share)))!;
  };
  const runs: Point[][] = [];
  let open: Point[] | undefined;
  for (const [from, place] of loop.entries()) {
    const to = (from + 1) % loop.length;
    const [isSeen, isNextSeen] = [depths[from]! >= 0, depths[to]! >= 0];
    if (!isSeen && !isNextSeen) {
      open = undefined;
      continue;
    }
    // A run that comes into sight between two points starts at the cut, not at the hidden point.
    if (!open) runs.push((open = [isSeen ? projected(view, place)! : edgePoint(from, to)]));
    open.push(isNextSeen ? projected(view, loop[to]!)! : edgePoint(from, to));
    if (!isNextSeen) open = undefined;
  }
  if (!open || runs.length < 2) return runs;
  // The last run goes on where the first one began.
  return [...runs.slice(1, -1), [...runs.at(-1)!, ...runs[0]!.slice(1)]];
}

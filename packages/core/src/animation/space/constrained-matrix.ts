/** What constraints make of the place of one object: it keeps its volume, and turns toward what it aims at. */
import {
  axesOf,
  composeMatrix4,
  IDENTITY_MATRIX4,
  invertMatrix4,
  isMirrorMatrix4,
  multiplyMatrix4,
  type Matrix4,
} from '../../base/numbers/matrices.ts';
import { symmetricEigen3 } from '../../base/numbers/principal-axes.ts';
import { cross, dot, type Axes, type Vector3 } from '../../base/numbers/quaternions.ts';
import { lerp } from '../../base/numbers/rounding.ts';
import type {
  AimConstraint,
  Constraint,
  SpacePoint,
  SquashAndStretchConstraint,
} from '../../objects/records/property-values.ts';
import { aimTurn, aimVector, unitVector, uprightVector } from './aim-turns.ts';

export interface ConstrainedPlace {
  /** The space in which the object stands. */
  readonly frame?: Matrix4 | undefined;
  /** The scale that the object has in Base. */
  readonly base: SpacePoint;
  /** Where the constraint's target is; nothing for one that has none, or that turns only a part of the object. */
  readonly target: (constraint: Constraint) => SpacePoint | undefined;
}

export function constrainedMatrix(
  matrix: Matrix4,
  constraints: readonly Constraint[],
  place: ConstrainedPlace,
): Matrix4 {
  return constraints.reduce((placed, constraint) => {
    if (!(constraint.strength > 0)) return placed;
    if (constraint.type === 'squash-and-stretch') return squashed(placed, constraint, place);
    const target = constraint.type === 'aim' && constraint.node === undefined ? place.target(constraint) : undefined;
    return target ? aimed(placed, constraint as AimConstraint, target) : placed;
  }, matrix);
}

// Volume

function squashed(matrix: Matrix4, constraint: SquashAndStretchConstraint, { frame, base }: ConstrainedPlace): Matrix4 {
  const inFrame = frame ? multiplyMatrix4(invertMatrix4(frame), matrix) : matrix;
  const scales = axesOf(inFrame).map((axis) => Math.hypot(...axis)) as unknown as Vector3;
  const [x, y, z] = volumeRatios(scales, base, constraint);
  const kept = multiplyMatrix4(matrix, [x, 0, 0, 0, 0, y, 0, 0, 0, 0, z, 0, 0, 0, 0, 1]);
  const strength = Math.min(1, constraint.strength);
  return strength === 1 ? kept : (matrix.map((part, at) => lerp(part, kept[at]!, strength)) as unknown as Matrix4);
}

/** By how much each axis must still grow or shrink. The free one stays, and the other two share what is left. */
function volumeRatios(
  [x, y, z]: Vector3,
  base: SpacePoint,
  { mode, freeAxis, volume }: SquashAndStretchConstraint,
): Vector3 {
  const grown = { x: x / Math.abs(base.x), y: y / Math.abs(base.y), z: z / Math.abs(base.z) };
  const free = grown[freeAxis];
  const now = { strict: grown.x * grown.y * grown.z, uniform: free ** 3, 'single-axis': free }[mode];
  const ratio = Math.sqrt(volume / now);
  const isKept = Number.isFinite(ratio) && ratio > 0; // nothing can give volume back to what is flat
  const along = (axis: 'x' | 'y' | 'z') => (isKept && axis !== freeAxis ? ratio : 1);
  return [along('x'), along('y'), along('z')];
}

// Aims

function aimed(matrix: Matrix4, { axis, strength }: AimConstraint, target: SpacePoint): Matrix4 {
  const { rotation } = rotationAndStretch(matrix);
  const turn = aimTurn(
    carriedDirection(matrix, aimVector(axis)),
    carriedDirection(rotation, uprightVector(axis)),
    [target.x - matrix[12], target.y - matrix[13], target.z - matrix[14]],
    strength,
  );
  if (!turn) return matrix;
  const turned = multiplyMatrix4(composeMatrix4([0, 0, 0], turn, [1, 1, 1]), matrix);
  return turned.with(12, matrix[12]).with(13, matrix[13]).with(14, matrix[14]) as unknown as Matrix4;
}

/** Where a matrix takes a direction. */
export function carriedDirection(matrix: Matrix4, [x, y, z]: Vector3): Vector3 {
  const along = (row: 0 | 1 | 2) => matrix[row] * x + matrix[row + 4]! * y + matrix[row + 8]! * z;
  return [along(0), along(1), along(2)];
}

// Rotation and stretch

/** A vector that is shorter than this part of the longest one says nothing about the rotation. */
const FLAT = 1e-9;

/**
 * The matrix as a stretch along some directions, and a rotation after it. The rotation never mirrors: what does is part
 * of the stretch.
 */
export function rotationAndStretch(matrix: Matrix4): { readonly rotation: Matrix4; readonly stretch: Matrix4 } {
  const columns = axesOf(matrix);
  const products = columns.map((a) => columns.map((b) => dot(a, b))) as unknown as Axes;
  const [v0, v1, v2] = symmetricEigen3(products).map(({ axis }) => axis) as unknown as Axes;
  const carried = [v0, v1, v2].map((axis) => carriedDirection(matrix, axis)) as unknown as Axes;
  const sizes = carried.map((axis) => Math.hypot(...axis)) as unknown as Vector3;
  const isMirror = isMirrorMatrix4(matrix);
  const sign = isMirror ? -1 : 1;

  const out = sizes[0] > 0 ? outputAxes(carried, sizes, dot(cross(v0, v1), v2) < 0 ? -sign : sign) : [v0, v1, v2];
  const rotation = sumOfProducts(out as Axes, [v0, v1, v2], [sign, sign, sign]);
  return {
    rotation,
    stretch: sumOfProducts([v0, v1, v2], [v0, v1, v2], sizes.map((size) => sign * size) as unknown as Vector3),
  };
}

/** The directions that the longest axes take; the last one stands at right angles to both. */
function outputAxes([w0, w1]: Axes, [size0, size1]: Vector3, handedness: number): Axes {
  const u0 = unitVector(w0)!;
  const along = dot(w1, u0);
  const across: Vector3 = [w1[0] - along * u0[0], w1[1] - along * u0[1], w1[2] - along * u0[2]];
  const u1 =
    (size1 > size0 * FLAT ? unitVector(across) : undefined) ??
    unitVector(cross(u0, Math.abs(u0[0]) < 0.9 ? [1, 0, 0] : [0, 1, 0]))!;
  const [x, y, z] = cross(u0, u1);
  return [u0, u1, [x * handedness, y * handedness, z * handedness]];
}

/** The matrix that takes each direction to its own output, times its factor. */
function sumOfProducts(outputs: Axes, directions: Axes, factors: Vector3): Matrix4 {
  return IDENTITY_MATRIX4.map((part, at) => {
    const [row, column] = [at % 4, Math.floor(at / 4)];
    if (row === 3 || column === 3) return part;
    return factors.reduce((sum, factor, axis) => sum + factor * outputs[axis]![row]! * directions[axis]![column]!, 0);
  }) as unknown as Matrix4;
}

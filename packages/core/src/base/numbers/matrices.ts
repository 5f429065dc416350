/**
 * Transforms in space as 4 × 4 matrices, for 3D objects, models and the camera.
 *
 * A matrix is a flat list, column after column: elements 0, 4 and 8 begin the three axes, and 12 to 14 hold the
 * translation.
 */
import { type Axes, cross, dot, quaternionOfAxes, type Turn, type Vector3 } from './quaternions.ts';

// prettier-ignore
export type Matrix4 = readonly [
  number, number, number, number,
  number, number, number, number,
  number, number, number, number,
  number, number, number, number,
];

export interface Transform {
  readonly translation: Vector3;
  readonly rotation: Turn;
  readonly scale: Vector3;
}

export const IDENTITY_MATRIX4: Matrix4 = [1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1];

/** The transform that does the inner one first and the outer one after it. */
export function multiplyMatrix4(outer: Matrix4, inner: Matrix4): Matrix4 {
  const product = inner.map((_, at) => {
    const row = at % 4;
    const column = at - row;
    return (
      outer[row]! * inner[column]! +
      outer[row + 4]! * inner[column + 1]! +
      outer[row + 8]! * inner[column + 2]! +
      outer[row + 12]! * inner[column + 3]!
    );
  });
  return product as unknown as Matrix4;
}

export function composeMatrix4([tx, ty, tz]: Vector3, [x, y, z, w]: Turn, [sx, sy, sz]: Vector3): Matrix4 {
  return [
    sx * (1 - 2 * (y * y + z * z)),
    sx * 2 * (x * y + z * w),
    sx * 2 * (x * z - y * w),
    0,
    sy * 2 * (x * y - z * w),
    sy * (1 - 2 * (x * x + z * z)),
    sy * 2 * (y * z + x * w),
    0,
    sz * 2 * (x * z + y * w),
    sz * 2 * (y * z - x * w),
    sz * (1 - 2 * (x * x + y * y)),
    0,
    tx,
    ty,
    tz,
    1,
  ];
}

/** The transform that undoes this one, or sixteen zeros when none does. */
export function invertMatrix4(matrix: Matrix4): Matrix4 {
  const [a, b, c, d, e, f, g, h, i, j, k, l, m, n, o, p] = matrix;
  // Determinants of 2 × 2 pieces of the first and of the last two columns.
  const ab = a * f - b * e;
  const ac = a * g - c * e;
  const ad = a * h - d * e;
  const bc = b * g - c * f;
  const bd = b * h - d * f;
  const cd = c * h - d * g;
  const ij = i * n - j * m;
  const ik = i * o - k * m;
  const il = i * p - l * m;
  const jk = j * o - k * n;
  const jl = j * p - l * n;
  const kl = k * p - l * o;

  const determinant = ab * kl - ac * jl + ad * jk + bc * il - bd * ik + cd * ij;
  if (determinant === 0) return IDENTITY_MATRIX4.map(() => 0) as unknown as Matrix4;
  return [
    (f * kl - g * jl + h * jk) / determinant,
    (c * jl - b * kl - d * jk) / determinant,
    (n * cd - o * bd + p * bc) / determinant,
    (k * bd - j * cd - l * bc) / determinant,
    (g * il - e * kl - h * ik) / determinant,
    (a * kl - c * il + d * ik) / determinant,
    (o * ad - m * cd - p * ac) / determinant,
    (i * cd - k * ad + l * ac) / determinant,
    (e * jl - f * il + h * ij) / determinant,
    (b * il - a * jl - d * ij) / determinant,
    (m * bd - n * ad + p * ab) / determinant,
    (j * ad - i * bd - l * ab) / determinant,
    (f * ik - e * jk - g * ij) / determinant,
    (a * jk - b * ik + c * ij) / determinant,
    (n * ac - m * bc - o * ab) / determinant,
    (i * bc - j * ac + k * ab) / determinant,
  ];
}

/**
 * The translation, rotation and scale that make up the transform. A mirror is carried by the scale in x. An axis
 * without length keeps its scale, and the rotation follows from the others.
 */
export function decomposeMatrix4(matrix: Matrix4): Transform {
  const axes = axesOf(matrix);
  const translation: Vector3 = [matrix[12], matrix[13], matrix[14]];
  const [sx, sy, sz] = [Math.hypot(...axes[0]), Math.hypot(...axes[1]), Math.hypot(...axes[2])];
  const hasLength = [sx, sy, sz].map((scale) => Number.isFinite(1 / scale));
  if (hasLength.includes(false)) {
    const known = unitAxes(axes, [sx, sy, sz]).map((axis, at) => (hasLength[at] ? axis : undefined));
    return { translation, rotation: quaternionOfAxes(completedAxes(known)), scale: [sx, sy, sz] };
  }
  const scale: Vector3 = [isMirrorMatrix4(matrix) ? -sx : sx, sy, sz];
  return { translation, rotation: quaternionOfAxes(unitAxes(axes, scale)), scale };
}

/** Whether the transform turns what it carries inside out. */
export function isMirrorMatrix4(matrix: Matrix4): boolean {
  const [x, y, z] = axesOf(matrix);
  return dot(x, cross(y, z)) < 0;
}

/** Where the transform takes the three axes of space. */
export function axesOf(matrix: Matrix4): Axes {
  return [
    [matrix[0], matrix[1], matrix[2]],
    [matrix[4], matrix[5], matrix[6]],
    [matrix[8], matrix[9], matrix[10]],
  ];
}

function unitAxes([x, y, z]: Axes, [sx, sy, sz]: Vector3): Axes {
  return [divided(x, sx), divided(y, sy), divided(z, sz)];
}

function divided([x, y, z]: Vector3, by: number): Vector3 {
  return [x / by, y / by, z / by];
}

/** Three axes at right angles, from the one or two that are known; the own ones of space when none is. */
function completedAxes(known: readonly (Vector3 | undefined)[]): Axes {
  const axes = [...known];
  const first = axes.findIndex((axis) => axis !== undefined);
  if (first === -1) return axesOf(IDENTITY_MATRIX4);

  const next = (first + 1) % 3;
  if (known.filter(Boolean).length === 1) axes[next] = turnedAlong(axes[first]!, first, next);
  const missing = axes.indexOf(undefined);
  axes[missing] = cross(axes[(missing + 1) % 3]!, axes[(missing + 2) % 3]!);
  return axes as unknown as Axes;
}

/** Where the axis `next` goes when the axis `turned` takes its direction by the shortest turn. */
function turnedAlong(direction: Vector3, turned: number, next: number): Vector3 {
  const own = axesOf(IDENTITY_MATRIX4);
  const along = 1 + direction[turned]!;
  const share = along > 0 ? direction[next]! / along : 0; // opposite to its own direction: a half turn around `next`
  const part = (at: 0 | 1 | 2) => own[next]![at] - share * (own[turned]![at] + direction[at]);
  return [part(0), part(1), part(2)];
}

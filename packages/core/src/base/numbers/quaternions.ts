/** Turns: rotations in space as quaternions, whose real part stands last. */

export type Vector3 = readonly [x: number, y: number, z: number];
export type Turn = readonly [x: number, y: number, z: number, w: number];
/** The directions that a rotation gives the axes x, y and z. */
export type Axes = readonly [x: Vector3, y: Vector3, z: Vector3];

/** The rotation that turns by the inner one first and by the outer one after it. */
export function multiplyQuaternions(outer: Turn, inner: Turn): Turn {
  const [ax, ay, az, aw] = outer;
  const [bx, by, bz, bw] = inner;
  return [
    aw * bx + ax * bw + ay * bz - az * by,
    aw * by - ax * bz + ay * bw + az * bx,
    aw * bz + ax * by - ay * bx + az * bw,
    aw * bw - ax * bx - ay * by - az * bz,
  ];
}

/** The rotation at the fraction of the way from one to the other, at even speed and the shorter way round. */
export function slerpQuaternion(from: Turn, to: Turn, fraction: number): Turn {
  const cosine = from[0] * to[0] + from[1] * to[1] + from[2] * to[2] + from[3] * to[3];
  const angle = Math.acos(Math.min(1, Math.abs(cosine)));
  // Between nearly equal rotations a straight line is exact enough, and dividing by the sine isn't.
  const straight = angle < 1e-6;
  const fromShare = straight ? 1 - fraction : Math.sin((1 - fraction) * angle) / Math.sin(angle);
  const toShare = (straight ? fraction : Math.sin(fraction * angle) / Math.sin(angle)) * (cosine < 0 ? -1 : 1);
  const mixed = (at: 0 | 1 | 2 | 3) => from[at] * fromShare + to[at] * toShare;
  return [mixed(0), mixed(1), mixed(2), mixed(3)];
}

/** The rotation that gives the axes these directions, which stand at right angles and have the length 1. */
export function quaternionOfAxes([[xx, xy, xz], [yx, yy, yz], [zx, zy, zz]]: Axes): Turn {
  // By the largest of the four parts, so that nothing is divided by a number near 0.
  if (xx + yy + zz > 0) {
    const part = 0.5 / Math.sqrt(xx + yy + zz + 1);
    return [(yz - zy) * part, (zx - xz) * part, (xy - yx) * part, 0.25 / part];
  }
  if (xx > yy && xx > zz) {
    const part = 2 * Math.sqrt(1 + xx - yy - zz);
    return [0.25 * part, (yx + xy) / part, (zx + xz) / part, (yz - zy) / part];
  }
  if (yy > zz) {
    const part = 2 * Math.sqrt(1 + yy - xx - zz);
    return [(yx + xy) / part, 0.25 * part, (zy + yz) / part, (zx - xz) / part];
  }
  const part = 2 * Math.sqrt(1 + zz - xx - yy);
  return [(zx + xz) / part, (zy + yz) / part, 0.25 * part, (xy - yx) / part];
}

export function dot(a: Vector3, b: Vector3): number {
  return a[0] * b[0] + a[1] * b[1] + a[2] * b[2];
}

export function cross(a: Vector3, b: Vector3): Vector3 {
  return [a[1] * b[2] - a[2] * b[1], a[2] * b[0] - a[0] * b[2], a[0] * b[1] - a[1] * b[0]];
}

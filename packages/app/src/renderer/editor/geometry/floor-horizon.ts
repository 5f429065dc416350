/** Where the floor of the 3D scene meets the sky, as a line across the view. */
import type { Matrix4 } from '@velmora/core/base/numbers/matrices';
import { RADIANS_PER_DEGREE } from '@velmora/core/base/numbers/rounding';
import type { Point } from '@velmora/core/objects/records/property-values';

export interface CameraProjection {
  readonly view: Matrix4;
  /** The vertical field of view, in degrees. */
  readonly fovY: number;
  /** In pixels of the view. */
  readonly lensShift?: number;
}

const SLACK = 1e-9;

/** Nothing for a camera that looks straight down or up, or past the horizon. */
export function floorHorizon(
  { view, fovY, lensShift = 0 }: CameraProjection,
  width: number,
  height: number,
): readonly [Point, Point] | undefined {
  const focal = 1 / Math.tan((fovY * RADIANS_PER_DEGREE) / 2);
  const shift = (2 * lensShift) / height;
  const projected = (column: 0 | 2) => {
    const [x, y, z] = [view[column * 4]!, view[column * 4 + 1]!, view[column * 4 + 2]!];
    return [((focal * height) / width) * x, focal * y + shift * z, -z] as const;
  };
  const [a, b] = [projected(0), projected(2)];
  const p = a[1] * b[2] - a[2] * b[1];
  const m = a[2] * b[0] - a[0] * b[2];
  const h = a[0] * b[1] - a[1] * b[0];
  if (Math.hypot(p, m) <= Math.abs(h) * SLACK) return undefined;

  const crossings = [-1, 1].flatMap((edge): Point[] => [
    ...(m === 0 ? [] : [{ x: edge, y: -(h + p * edge) / m }]),
    ...(p === 0 ? [] : [{ x: -(h + m * edge) / p, y: edge }]),
  ]);
  const inView = crossings.filter(({ x, y }) => Math.abs(x) <= 1 + SLACK && Math.abs(y) <= 1 + SLACK);
  let farthest: { readonly pair: readonly [Point, Point]; readonly distance: number } | undefined;
  for (const [index, from] of inView.entries()) {
    for (const to of inView.slice(index + 1)) {
      const distance = Math.hypot(to.x - from.x, to.y - from.y);
      if (distance > (farthest?.distance ?? 0)) farthest = { pair: [from, to], distance };
    }
  }
  const inPixels = ({ x, y }: Point): Point => ({ x: ((x + 1) / 2) * width, y: ((1 - y) / 2) * height });
  return farthest && [inPixels(farthest.pair[0]), inPixels(farthest.pair[1])];
}

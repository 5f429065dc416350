/**
 * Where the letters of a 3D text stand. Their model counts in font sizes, from where the first baseline begins and with
 * its y axis up; their text lies on the slide like any other, and may be tilted out of it.
 */
import { composeMatrix4, multiplyMatrix4, type Matrix4 } from '@velmora/core/base/numbers/matrices';
import { multiplyQuaternions } from '@velmora/core/base/numbers/quaternions';
import { quaternionOfRotation } from '@velmora/core/geometry/rotations';
import type { Point } from '@velmora/core/objects/records/property-values';
import type { NodeOfType } from './page-frame.ts';

/** Where the first baseline of each text begins, from the corner of its frame, by the id of the text. */
export type TextOrigins = ReadonlyMap<string, Point>;

/** From the space of the letters' model to that of the slide. */
export function textModelWorld(
  { frame, size, rotation, scale, z, tilt }: NodeOfType<'text-model'>,
  origin: Point,
  slideHeight: number,
): Matrix4 {
  const middle = { x: frame.width / 2, y: frame.height / 2 };
  const depth = Math.sqrt(Math.abs(scale.x * scale.y)); // a text that grows as a whole keeps its form
  const inFrame = composeMatrix4([origin.x - middle.x, origin.y - middle.y, 0], UNTURNED, [size, -size, size]);
  const onSlide = composeMatrix4(
    [frame.x + middle.x, frame.y + middle.y, 0],
    quaternionOfRotation({ x: 0, y: 0, z: rotation }),
    [scale.x, scale.y, depth],
  );
  // The point that it tilts about has its depth, too.
  const inSpace = composeMatrix4([0, slideHeight, z], UNTURNED, [1, -1, 1]);
  const tilted = tilt ? multiplyMatrix4(tiltMatrix(tilt), onSlide) : onSlide;
  return multiplyMatrix4(inSpace, multiplyMatrix4(tilted, inFrame));
}

/**
 * How much of each point of the letters a wipe shows, as a plane in the space of their model: nothing at 0 and below, all
 * from 1 on.
 */
export function wipedShare(
  { wipe, size }: Pick<NodeOfType<'text-model'>, 'wipe' | 'size'>,
  origin: Point,
): readonly [x: number, y: number, z: number, constant: number] | undefined {
  if (!wipe) return undefined;
  const { direction, start, edge } = wipe;
  const feather = Math.max(1, wipe.feather); // a hard edge is as soft as a pixel
  const before = (origin.x - start.x) * direction.x + (origin.y - start.y) * direction.y;
  return [(-size * direction.x) / feather, (size * direction.y) / feather, 0, (edge - before) / feather];
}

/** As `rotateX() rotateY()` of CSS does it. */
function tiltMatrix({ x, y, about }: NonNullable<NodeOfType<'text-model'>['tilt']>): Matrix4 {
  const turn = multiplyQuaternions(quaternionOfRotation({ x, y: 0, z: 0 }), quaternionOfRotation({ x: 0, y, z: 0 }));
  const around = composeMatrix4([about.x, about.y, 0], turn, WHOLE);
  return multiplyMatrix4(around, composeMatrix4([-about.x, -about.y, 0], UNTURNED, WHOLE));
}

const UNTURNED = [0, 0, 0, 1] as const;
const WHOLE = [1, 1, 1] as const;

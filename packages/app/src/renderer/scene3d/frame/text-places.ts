/**
 * Where the letters of a 3D text stand. Their model counts in font sizes, from where the first baseline begins and with
 * its y axis up; their text lies on the slide like any other, and may be tilted out of it.
 */
import { composeMatrix4, multiplyMatrix4, type Matrix4 } from '@velmora/core/base/numbers/matrices';
import { multiplyQuaternions } from '@velmora/core/base/numbers/quaternions';
import { quaternionOfRotation } from '@velmora/core/geometry/rotations';
import { placeSpacePoint } from '@velmora/core/objects/geometry/space-matrices';
import type { Point } from '@velmora/core/objects/records/property-values';
import type { NodeOfType, PageFrame } from './page-frame.ts';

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
 * From the frame of the text, with its corner where it is without any turn, to what the camera sees of its plane. A tilt
 * is told as it is in the middle of the text: words that get smaller along their line couldn't be selected on paper.
 */
export function wordsPlace(
  node: NodeOfType<'text-model'>,
  { width, height, camera }: Pick<PageFrame, 'width' | 'height' | 'camera'>,
): readonly [a: number, b: number, c: number, d: number, e: number, f: number] | undefined {
  const { view, fovY, lensShift = 0 } = camera.projection;
  const toCamera = multiplyMatrix4(view, textModelWorld({ ...node, size: 1 }, { x: 0, y: 0 }, height));
  const distance = height / 2 / Math.tan((fovY * Math.PI) / 360);
  const seen = ({ x, y }: Point): Point => {
    const at = placeSpacePoint(toCamera, { x, y: -y, z: 0 });
    return { x: width / 2 - (distance * at.x) / at.z, y: height / 2 + lensShift + (distance * at.y) / at.z };
  };
  const { frame } = node;
  const middle = { x: frame.width / 2, y: frame.height / 2 };
  if (placeSpacePoint(toCamera, { x: middle.x, y: -middle.y, z: 0 }).z >= 0) return undefined; // behind the camera
  const at = seen(middle);
  const [right, down] = [seen({ ...middle, x: middle.x + 1 }), seen({ ...middle, y: middle.y + 1 })];
  const [a, b, c, d] = [right.x - at.x, right.y - at.y, down.x - at.x, down.y - at.y];
  const corner = { x: at.x - a * middle.x - c * middle.y, y: at.y - b * middle.x - d * middle.y };
  return [a, b, c, d, corner.x - frame.x, corner.y - frame.y];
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

/**
 * Where the letters of a 3D text stand. Their model counts in font sizes, from where the first baseline begins and with
 * its y axis up; their text lies on the slide like any other, and may be tilted out of it.
 */
import { textTiltMatrix } from '@velmora/core/animation/space/tilted-texts';
import { composeMatrix4, multiplyMatrix4, type Matrix4 } from '@velmora/core/base/numbers/matrices';
import { polygonBounds } from '@velmora/core/geometry/polygons';
import { quaternionOfRotation } from '@velmora/core/geometry/rotations';
import { placeSpacePoint } from '@velmora/core/objects/geometry/space-matrices';
import type { Point, SpacePoint } from '@velmora/core/objects/records/property-values';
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
  const tilted = tilt ? multiplyMatrix4(textTiltMatrix(tilt), onSlide) : onSlide;
  return multiplyMatrix4(inSpace, multiplyMatrix4(tilted, inFrame));
}

/** The room that letters take. */
export interface LettersRoom {
  /** Where their first baseline begins, from the corner of their frame. */
  readonly origin: Point;
  /** In the space of their model. */
  readonly box: { readonly min: SpacePoint; readonly max: SpacePoint };
}

/**
 * From the frame of the text, with its corner where it is without any turn, to what the camera sees of its plane. A tilt
 * is told as it is in the middle of the text: words that get smaller along their line couldn't be selected on paper.
 *
 * @param room lets the words reach as far as their letters, which have a depth that is seen beside their plane
 */
export function wordsPlace(
  node: NodeOfType<'text-model'>,
  { width, height, camera }: Pick<PageFrame, 'width' | 'height' | 'camera'>,
  room?: LettersRoom,
): DOMMatrix | undefined {
  const { view, fovY, lensShift = 0 } = camera.projection;
  const toCamera = multiplyMatrix4(view, textModelWorld({ ...node, size: 1 }, { x: 0, y: 0 }, height));
  const distance = height / 2 / Math.tan((fovY * Math.PI) / 360);
  const { frame } = node;
  /** From the corner of the frame. Nothing for what is behind the camera. */
  const seen = ({ x, y, z }: SpacePoint): Point | undefined => {
    const at = placeSpacePoint(toCamera, { x, y: -y, z });
    if (at.z >= 0) return undefined;
    const [right, up] = [(-distance * at.x) / at.z, (-distance * at.y) / at.z];
    return { x: width / 2 + right - frame.x, y: height / 2 + lensShift - up - frame.y };
  };
  const middle = { x: frame.width / 2, y: frame.height / 2, z: 0 };
  const at = seen(middle);
  const [right, down] = [seen({ ...middle, x: middle.x + 1 }), seen({ ...middle, y: middle.y + 1 })];
  if (!at || !right || !down) return undefined;
  const plane = new DOMMatrix([right.x - at.x, right.y - at.y, down.x - at.x, down.y - at.y, at.x, at.y]);
  const place = plane.translate(-middle.x, -middle.y);
  return (room && reachingPlace(place, roomCorners(room, node.size), seen)) ?? place;
}

/** Nothing when no words could reach as far as the corners do, as with letters that are seen from their side. */
function reachingPlace(
  place: DOMMatrix,
  corners: readonly SpacePoint[],
  seen: (corner: SpacePoint) => Point | undefined,
): DOMMatrix | undefined {
  const toFrame = place.inverse();
  const reached = corners.flatMap((corner) => seen(corner) ?? []).map((point) => toFrame.transformPoint(point));
  if (reached.length < corners.length) return undefined;
  const [flat, whole] = [polygonBounds(corners), polygonBounds(reached)];
  const reaching = place
    .translate(whole.x, whole.y)
    .scale(whole.width / flat.width, whole.height / flat.height)
    .translate(-flat.x, -flat.y);
  return reaching.toFloat64Array().every(Number.isFinite) ? reaching : undefined;
}

/** From the corner of their frame. */
function roomCorners({ origin, box: { min, max } }: LettersRoom, size: number): SpacePoint[] {
  const ends = [min, max];
  return ends.flatMap(({ x }) =>
    ends.flatMap(({ y }) => ends.map(({ z }) => ({ x: origin.x + x * size, y: origin.y - y * size, z: z * size }))),
  );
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

const UNTURNED = [0, 0, 0, 1] as const;

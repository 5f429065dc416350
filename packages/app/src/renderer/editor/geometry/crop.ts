/**
 * Pictures that are cropped on the canvas. Panning moves the picture behind its frame; a handle moves the frame while the
 * picture stays where it is on the slide.
 */
import { clamp, millionths } from '@velmora/core/base/numbers/rounding';
import { turnedPoint } from '@velmora/core/geometry/plane';
import type { Crop, Frame, Point } from '@velmora/core/objects/records/property-values';
import {
  type CroppedPicture,
  flippedFocal,
  pictureBox,
  solveCropFrame,
  type TrimmedCrop,
  unscaledPicture,
} from '../../../shared/plans/crop-frame.ts';
import { handleSigns, isCorner, type ResizeHandle } from './resize.ts';

/** The crop after the picture was dragged. Where it is just as long as its frame, it can't move. */
export function panCrop(cropped: CroppedPicture, offset: Point): Crop {
  const { picture, inside } = unscaled(cropped, offset);
  const { frame, flip, crop } = picture;
  const box = pictureBox(picture);
  const focal = flippedFocal(crop.focalPoint, flip);
  const along = (axis: 'x' | 'y', side: 'width' | 'height') => {
    if (Math.abs(box[side] - frame[side]) <= 1e-6) return focal[axis];
    return clamp((frame[side] / 2 - box[axis] - inside[axis]) / box[side], 0, 1);
  };
  const focalPoint = flippedFocal({ x: along('x', 'width'), y: along('y', 'height') }, flip);
  return { ...crop, focalPoint: { x: millionths(focalPoint.x), y: millionths(focalPoint.y) } };
}

/** Where the whole picture lies, from the corner of its frame, and that frame: both before they are scaled. */
export function wholePicture(cropped: CroppedPicture): { readonly frame: Frame; readonly box: Frame } {
  const { picture } = unscaled(cropped, { x: 0, y: 0 });
  return { frame: picture.frame, box: pictureBox(picture) };
}

/** The picture before its scale, with the way of the pointer along its sides. */
function unscaled(
  cropped: CroppedPicture,
  offset: Point,
): { readonly picture: CroppedPicture; readonly inside: Point; readonly scale: Point } {
  const { picture, scale } = unscaledPicture(cropped);
  const { x, y } = turnedPoint(offset, -picture.rotation);
  return { picture, inside: { x: x / scale.x, y: y / scale.y }, scale };
}

// Handles

export interface TrimOptions {
  readonly handle: ResizeHandle;
  readonly keepAspect: boolean;
  readonly fromCenter: boolean;
  /** The shortest side that the frame may get. */
  readonly minimum: number;
}

/** How often the way is halved to find the farthest that a crop can still tell. */
const HALVINGS = 24;

export function trimCrop(cropped: CroppedPicture, offset: Point, options: TrimOptions): TrimmedCrop {
  const { picture, inside, scale } = unscaled(cropped, offset);
  const travel = { x: millionths(inside.x), y: millionths(inside.y) };
  const untouched = { frame: cropped.frame, crop: cropped.crop };
  if (travel.x === 0 && travel.y === 0) return untouched;

  const box = pictureBox(picture);
  const trial = (part: number) => {
    const way = { x: travel.x * part, y: travel.y * part };
    return solveCropFrame(picture, box, trimWindow(picture.frame, box, way, options), scale);
  };
  const whole = trial(1);
  if (whole) return whole;
  let [best, reached, beyond]: [TrimmedCrop, number, number] = [untouched, 0, 1];
  for (let halving = 0; halving < HALVINGS; halving++) {
    const part = (reached + beyond) / 2;
    const trimmed = trial(part);
    if (trimmed) [best, reached] = [trimmed, part];
    else beyond = part;
  }
  return best;
}

/** The new frame, from the corner of the old one. It never leaves the picture farther than it did. */
function trimWindow(
  { width, height }: Pick<Frame, 'width' | 'height'>,
  picture: Frame,
  travel: Point,
  { handle, keepAspect, fromCenter, minimum }: TrimOptions,
): Frame {
  const signs = handleSigns(handle);
  const across = trimmedSide(width, picture.x, picture.width, travel.x, signs.x, fromCenter, minimum);
  const down = trimmedSide(height, picture.y, picture.height, travel.y, signs.y, fromCenter, minimum);
  let [wide, high] = [clamp(across.wanted, across.least, across.most), clamp(down.wanted, down.least, down.most)];
  if (keepAspect && isCorner(handle)) {
    const factor = Math.max(across.wanted / width, down.wanted / height, across.least / width, down.least / height);
    const held = Math.min(factor, across.most / width, down.most / height);
    [wide, high] = [width * held, height * held];
  }
  const startOf = (length: number, trimmed: number, sign: number) => {
    if (fromCenter) return (length - trimmed) / 2;
    return sign < 0 ? length - trimmed : 0;
  };
  return { x: startOf(width, wide, signs.x), y: startOf(height, high, signs.y), width: wide, height: high };
}

interface SideRange {
  readonly wanted: number;
  readonly least: number;
  readonly most: number;
}

function trimmedSide(
  length: number,
  start: number,
  drawn: number,
  travel: number,
  sign: number,
  fromCenter: boolean,
  minimum: number,
): SideRange {
  if (sign === 0) return { wanted: length, least: length, most: length };
  const end = start + drawn;
  const wanted = length + travel * sign * (fromCenter ? 2 : 1);
  const least = Math.min(minimum, length);
  if (fromCenter) {
    const middle = length / 2;
    const reach = Math.min(middle - Math.min(0, start), Math.max(length, end) - middle);
    return { wanted, least, most: 2 * reach };
  }
  return { wanted, least, most: sign > 0 ? Math.max(length, end) : length + Math.max(0, -start) };
}

/**
 * A cropped picture in another frame: the crop that leaves the picture where it is on the slide, so that the frame only
 * shows another part of it.
 */
import { millionths } from '@velmora/core/base/numbers/rounding';
import { frameAround, frameCenter, roundedFrame, turnedPoint } from '@velmora/core/geometry/plane';
import { pictures } from '@velmora/core/objects/catalogue/pictures';
import { scaledFrame } from '@velmora/core/objects/geometry/scaled-records';
import type { Crop, Frame, Point } from '@velmora/core/objects/records/property-values';
import type { ImageNode } from '@velmora/core/scene/node-types';
import { croppedImageBox } from '@velmora/core/scene/picture-box';

export interface CroppedPicture {
  /** As large as it is drawn, turned about its middle. */
  readonly frame: Frame;
  /** It stretches the picture with its frame. */
  readonly scale?: Point;
  readonly rotation: number;
  /** Only its proportions count. */
  readonly natural: Pick<Frame, 'width' | 'height'>;
  readonly scaleMode: ImageNode['scaleMode'];
  readonly flip?: ImageNode['flip'];
  readonly crop: Crop;
}

export interface TrimmedCrop {
  readonly frame: Frame;
  readonly crop: Crop;
}

const WHOLE: Point = { x: 1, y: 1 };

/** @param part of the frame that stays, in fractions of it. Null when no crop can say that */
export function croppedToPart(cropped: CroppedPicture, part: Frame): TrimmedCrop | null {
  const { picture, scale } = unscaledPicture(cropped);
  const { width, height } = picture.frame;
  const window = { x: part.x * width, y: part.y * height, width: part.width * width, height: part.height * height };
  return solveCropFrame(picture, pictureBox(picture), window, scale);
}

export function unscaledPicture({ scale = WHOLE, ...picture }: CroppedPicture) {
  const frame = scaledFrame(picture.frame, { x: 1 / scale.x, y: 1 / scale.y });
  return { picture: { ...picture, frame } as CroppedPicture, scale };
}

/** The frame on the slide with the crop that leaves the picture where it is; null when no crop can say that. */
export function solveCropFrame(
  picture: CroppedPicture,
  box: Frame,
  window: Frame,
  stretched: Point = WHOLE,
): TrimmedCrop | null {
  const { frame, rotation, natural, scaleMode, flip } = picture;
  const [middle, moved] = [frameCenter({ x: 0, y: 0, width: frame.width, height: frame.height }), frameCenter(window)];
  const way = { x: (moved.x - middle.x) * stretched.x, y: (moved.y - middle.y) * stretched.y };
  const shift = turnedPoint(way, rotation);
  const center = frameCenter(frame);
  const next = roundedFrame(frameAround({ x: center.x + shift.x, y: center.y + shift.y }, window.width, window.height));

  const drawn = { ...box, x: box.x - window.x, y: box.y - window.y };
  const [across, down] = [next.width / natural.width, next.height / natural.height];
  const base = scaleMode === 'fill' ? Math.max(across, down) : Math.min(across, down);
  const scale = millionths(drawn.width / (natural.width * base));
  const at = { x: (next.width / 2 - drawn.x) / drawn.width, y: (next.height / 2 - drawn.y) / drawn.height };
  const focal = flippedFocal(at, flip);
  const focalPoint = { x: millionths(focal.x), y: millionths(focal.y) };
  const { minimum = 0, maximum = Infinity } = CROP_SCALE;
  const isTellable = scale >= minimum && scale <= maximum && [focal.x, focal.y].every((part) => part >= 0 && part <= 1);
  if (!isTellable) return null;

  const crop = { scale, focalPoint };
  const slack = 0.01 + (Math.max(drawn.width, drawn.height) * 1e-6) / Math.min(1, scale);
  // Files round the frame once more. A picture that all but fills it could jump then.
  const isThere = [-ROUNDED, ROUNDED].every((more) => {
    const rounded = { ...next, width: next.width + more, height: next.height - more };
    const shown = pictureBox({ ...picture, frame: rounded, crop });
    return (['x', 'y', 'width', 'height'] as const).every((side) => Math.abs(shown[side] - drawn[side]) <= slack);
  });
  return isThere ? { frame: roundedFrame(scaledFrame(next, stretched)), crop } : null;
}

/** How much less than said a side may be in the end. */
const ROUNDED = 1e-5;
const CROP_SCALE = pictures.crop.numericComponents.scale;

/** The box of the whole picture, from the corner of its frame. */
export function pictureBox({ frame, natural, scaleMode, flip, crop }: CroppedPicture): Frame {
  return croppedImageBox(frame, natural, { scaleMode, crop, ...(flip && { flip }) });
}

export function flippedFocal({ x, y }: Point, flip: ImageNode['flip']): Point {
  return {
    x: flip === 'horizontal' || flip === 'both' ? 1 - x : x,
    y: flip === 'vertical' || flip === 'both' ? 1 - y : y,
  };
}

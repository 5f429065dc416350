/** How pictures lie in their frames, for whoever completes their elements. */
import { descriptorDefault } from '@velmora/core/objects/catalogue/defaults';
import type { PictureSize } from '@velmora/core/media/pictures/types';
import type { Crop, Frame } from '@velmora/core/objects/records/property-values';
import type { ImageNode } from '@velmora/core/scene/node-types';
import { croppedImageBox } from '@velmora/core/scene/picture-box';
import type { PictureRecord } from '../slide-records.ts';

/** What a picture's object may say about it. */
export type PictureSettings = Partial<
  Pick<ImageNode, 'scaleMode' | 'crop' | 'flip' | 'rotation' | 'opacity' | 'cornerRadius' | 'mask' | 'grayscale'>
>;

/** @param size of the picture itself; without it the picture is as large as its frame */
export function pictureRecord(frame: Frame, size: PictureSize | undefined, settings: PictureSettings): PictureRecord {
  const { flip, rotation = 0, opacity = 1, cornerRadius = 0, mask, grayscale = 0 } = settings;
  return {
    crop: pictureCrop(frame, size ?? frame, settings),
    frame,
    rotation,
    opacity,
    flipH: flip === 'horizontal' || flip === 'both',
    flipV: flip === 'vertical' || flip === 'both',
    cornerRadius,
    ...(mask && { mask }),
    grayscale,
  };
}

/** PowerPoint cuts a picture first and mirrors it then. */
export function pictureCrop(
  frame: Frame,
  size: PictureSize,
  { scaleMode = 'fill', crop = descriptorDefault('image', 'crop') as Crop, flip }: PictureSettings,
): PictureRecord['crop'] {
  const { x, y, width, height } = croppedImageBox(frame, size, { scaleMode, crop, ...(flip && { flip }) });
  const [left, right] = [-x / width, (x + width - frame.width) / width];
  const [top, bottom] = [-y / height, (y + height - frame.height) / height];
  const [isTurned, isUpsideDown] = [flip === 'horizontal' || flip === 'both', flip === 'vertical' || flip === 'both'];
  return {
    l: isTurned ? right : left,
    r: isTurned ? left : right,
    t: isUpsideDown ? bottom : top,
    b: isUpsideDown ? top : bottom,
  };
}

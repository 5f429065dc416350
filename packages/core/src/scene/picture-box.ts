/**
 * Where a picture lies in its frame. It keeps its proportions: it fills the frame, which cuts what is left over, or fits
 * into it. The focal point, a fraction of the picture, comes as near to the middle of the frame as it can without
 * leaving a part of the frame empty.
 */
import type { Crop, Frame } from '../objects/records/property-values.ts';
import type { ImageNode } from './node-types.ts';

type Size = Pick<Frame, 'width' | 'height'>;
type DrawnPicture = Pick<ImageNode, 'scaleMode' | 'crop' | 'flip'>;

/** The box of the whole picture, from the corner of the frame. */
export function croppedImageBox(frame: Size, natural: Size, { scaleMode, crop, flip }: DrawnPicture): Frame {
  const { width, height } = drawnPictureSize(frame, natural, { scaleMode, crop });
  const { x, y } = crop.focalPoint;
  const focal = {
    x: flip === 'horizontal' || flip === 'both' ? 1 - x : x,
    y: flip === 'vertical' || flip === 'both' ? 1 - y : y,
  };
  return {
    x: offsetAlong(frame.width, width, focal.x),
    y: offsetAlong(frame.height, height, focal.y),
    width,
    height,
  };
}

export function drawnPictureSize(
  frame: Size,
  natural: Size,
  { scaleMode, crop }: { readonly scaleMode: DrawnPicture['scaleMode']; readonly crop: Pick<Crop, 'scale'> },
): Size {
  const [across, down] = [frame.width / natural.width, frame.height / natural.height];
  const scale = (scaleMode === 'fill' ? Math.max(across, down) : Math.min(across, down)) * crop.scale;
  return { width: natural.width * scale, height: natural.height * scale };
}

/** Lengths that differ less are the same: a picture as long as its frame is worked out a trace shorter now and then. */
const TRACE = 0.01;

function offsetAlong(frame: number, drawn: number, focal: number): number {
  const offset = frame / 2 - focal * drawn;
  return drawn < frame - TRACE ? offset : Math.min(0, Math.max(frame - drawn, offset));
}

/** Where a picture made from code stands on its slide, and where it goes when another code has made it larger or smaller. */
import { clamp, thousandths } from '../base/numbers/rounding.ts';
import type { ImageObject } from '../objects/records/object-record.ts';
import type { Frame, Point } from '../objects/records/property-values.ts';
import { objectAnchorPoint } from '../objects/geometry/anchors.ts';
import { drawnPictureSize } from './picture-box.ts';

type Size = Pick<Frame, 'width' | 'height'>;

/** The height of a slide on which such pictures have their own size. */
const TOLD_FOR = 1080;

/** What a new picture takes of the slide at most. The rest is margin on both sides. */
const MOST = 0.9;

export function newPictureFrame(picture: Size, center: Point, slide: Size): Frame {
  const room = Math.min((MOST * slide.width) / picture.width, (MOST * slide.height) / picture.height);
  const scale = Math.min(slide.height / TOLD_FOR, room);
  const [width, height] = [thousandths(picture.width * scale), thousandths(picture.height * scale)];
  const frame = { x: center.x - width / 2, y: center.y - height / 2, width, height };
  return keptOnSlide(frame, slide, (1 - MOST) / 2);
}

/**
 * Letters keep their size, and the point about which the picture turns stays where it is.
 *
 * @param before the size of the old picture; without one that can be read, the new one is fitted into the frame
 * @returns nothing when the frame fits already
 */
export function refitPictureFrame(
  object: Pick<ImageObject, 'type' | 'frame' | 'scaleMode' | 'crop' | 'rotation' | 'scale' | 'anchorPoint'>,
  before: Size | undefined,
  after: Size,
  slide: Size,
): Frame | undefined {
  const { frame, scaleMode = 'fill', crop, rotation = 0, scale } = object;
  const drawn = before && drawnPictureSize(frame, before, { scaleMode, crop: { scale: 1, ...crop } });
  const factor = drawn
    ? drawn.width / before.width / (crop?.scale ?? 1)
    : Math.min(frame.width / after.width, frame.height / after.height);
  const [width, height] = [thousandths(after.width * factor), thousandths(after.height * factor)];
  const [wider, higher] = [width - frame.width, height - frame.height];
  if (Math.abs(wider) < LEAST && Math.abs(higher) < LEAST) return undefined;
  const anchor = objectAnchorPoint(object);
  const moved = { x: frame.x - anchor.x * wider, y: frame.y - anchor.y * higher, width, height };
  const isUpright = rotation === 0 && (scale === undefined || (scale.x === 1 && scale.y === 1));
  return isUpright && liesWithin(frame, slide) ? keptOnSlide(moved, slide) : roundedFrame(moved);
}

/** A difference that nobody sees. */
const LEAST = 0.01;

function liesWithin({ x, y, width, height }: Frame, slide: Size): boolean {
  return x >= -LEAST && y >= -LEAST && x + width <= slide.width + LEAST && y + height <= slide.height + LEAST;
}

/** @param margin the part of the slide that stays free on each side */
function keptOnSlide(frame: Frame, { width, height }: Size, margin = 0): Frame {
  const [left, top] = [margin * width, margin * height];
  return roundedFrame({
    ...frame,
    x: clamp(frame.x, left, Math.max(left, width - left - frame.width)),
    y: clamp(frame.y, top, Math.max(top, height - top - frame.height)),
  });
}

function roundedFrame({ x, y, width, height }: Frame): Frame {
  return { x: thousandths(x), y: thousandths(y), width, height };
}

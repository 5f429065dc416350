/**
 * Frames of texts whose box grows with their words.
 *
 * How long the words are depends on fonts, so a file can't say it. It holds the box as it would be without words:
 * the sides that grow are left out, and `x` and `y` are where the box would shrink to, which is where it grows from.
 * That place stays the same on every computer. In memory a frame is whole, and a side nobody has measured yet is 0.
 */
import { millionths, samePoint } from '../../base/numbers/rounding.ts';
import { grownSides } from '../catalogue/grown-sides.ts';
import type { TextObject } from '../records/object-record.ts';
import type { Frame, Point } from '../records/property-values.ts';
import { objectAnchorPoint, textGrowthPoint } from './anchors.ts';
import { framePointOnSlide, type PosedObject } from './poses.ts';

type Size = Pick<Frame, 'width' | 'height'>;

/** A new length of one side. Of a new width, `kept` says what part of the box stays: 0 its left side, 1 its right. */
export type TextGrowth =
  | { readonly axis: 'height'; readonly height: number }
  | { readonly axis: 'width'; readonly width: number; readonly height?: number; readonly kept: number };

/** The frame after the box has grown along one axis. Growing down, it hangs on the middle of its top side. */
export function grownTextFrame(
  object: PosedObject & { readonly frame: Frame; readonly minHeight?: number },
  growth: TextGrowth,
): Frame {
  const { frame, minHeight = 0 } = object;
  const size = {
    width: growth.axis === 'width' ? growth.width : frame.width,
    height: growth.height === undefined ? frame.height : Math.max(growth.height, minHeight),
  };
  const held = growth.axis === 'width' ? { x: growth.kept, y: 0.5 } : { x: 0.5, y: 0 };
  return rounded(resizedAbout(held, frame, size, object));
}

/**
 * The frame that keeps a text where it is drawn when its settings change and with them the point it grows from, or
 * when its words take another size.
 */
export function frameHeldAcrossGrowth(before: TextObject, after: TextObject, frame: Frame, size: Size = frame): Frame {
  const isSameSize = size.width === frame.width && size.height === frame.height;
  if (isSameSize && samePoint(objectAnchorPoint(before), objectAnchorPoint(after))) return frame;
  return rounded(resizedAbout(textGrowthPoint(after), frame, size, before, after));
}

/** The frame as files hold it. */
export function writtenTextFrame(text: TextObject): Point & Partial<Size> {
  const grows = grownSides(text);
  const { width, height } = text.frame;
  const size = { width: grows.width ? 0 : width, height: grows.height ? 0 : height };
  const { x, y } = rounded(resizedAbout(textGrowthPoint(text), text.frame, size, text));
  return {
    x,
    y,
    ...(!grows.width && { width: millionths(width) }),
    ...(!grows.height && { height: millionths(height) }),
  };
}

/** The text with a frame for use in memory, given the one that its file holds with 0 for the sides left out. */
export function textFromStoredFrame(text: TextObject): TextObject {
  const { frame, minHeight = 0 } = text;
  if (!grownSides(text).height || minHeight <= frame.height) return text;
  // Rounded here, half of an odd length would move the text a little at every save.
  return { ...text, frame: resizedAbout(textGrowthPoint(text), frame, { ...frame, height: minHeight }, text) };
}

/** The frame in another size, moved so that the held point, a fraction of the box, is drawn where it was. */
function resizedAbout(held: Point, frame: Frame, size: Size, before: PosedObject, after = before): Frame {
  const resized = { x: frame.x, y: frame.y, width: size.width, height: size.height };
  const was = framePointOnSlide(before, frame, { x: held.x * frame.width, y: held.y * frame.height });
  const is = framePointOnSlide(after, resized, { x: held.x * size.width, y: held.y * size.height });
  return { ...resized, x: frame.x + was.x - is.x, y: frame.y + was.y - is.y };
}

function rounded(frame: Frame): Frame {
  return { ...frame, x: millionths(frame.x), y: millionths(frame.y) };
}

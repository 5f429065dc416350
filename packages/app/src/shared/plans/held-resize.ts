/** What stays where it is when a frame gets another size. */
import { frameAround, frameCenter, turnedPoint } from '@velmora/core/geometry/plane';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';

/** The frame in another size, with the place opposite the handle where it was. */
export function heldResize(
  frame: Frame,
  { x, y }: Point,
  { width, height }: Pick<Frame, 'width' | 'height'>,
  rotation: number,
): Frame {
  const center = frameCenter(frame);
  const shift = turnedPoint({ x: (x * (width - frame.width)) / 2, y: (y * (height - frame.height)) / 2 }, rotation);
  return frameAround({ x: center.x + shift.x, y: center.y + shift.y }, width, height);
}

/**
 * Frames that are resized by one of their eight handles. The side or corner opposite the handle stays in place, on the
 * slide and not just in the frame: a turned frame moves its middle for that.
 */
import { frameAround, frameCenter, turnedPoint } from '@velmora/core/geometry/plane';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';
import { heldResize } from '../../../shared/plans/held-resize.ts';

export type ResizeHandle = 'n' | 's' | 'e' | 'w' | 'nw' | 'ne' | 'sw' | 'se';
export type Dimension = 'width' | 'height';

export const RESIZE_HANDLES: readonly ResizeHandle[] = ['nw', 'n', 'ne', 'e', 'se', 's', 'sw', 'w'];

/** Where the handle pulls to: 1 for right and down, -1 for left and up. */
export function handleSigns(handle: ResizeHandle): Point {
  const sign = (forward: string, back: string) => Number(handle.includes(forward)) - Number(handle.includes(back));
  return { x: sign('e', 'w'), y: sign('s', 'n') };
}

export function isCorner(handle: ResizeHandle): boolean {
  return handle.length === 2;
}

/** The shortest sides that a frame may get. */
export interface LeastSides {
  readonly width: number;
  readonly height: number;
}

/** The frame as if it stood straight. It never flips. */
export function resizeByHandle(
  frame: Frame,
  handle: ResizeHandle,
  { x: dx, y: dy }: Point,
  keepAspect: boolean,
  least: LeastSides,
): Frame {
  let [left, top, right, bottom] = [frame.x, frame.y, frame.x + frame.width, frame.y + frame.height];
  if (handle.includes('w')) left = Math.min(right - least.width, left + dx);
  if (handle.includes('e')) right = Math.max(left + least.width, right + dx);
  if (handle.includes('n')) top = Math.min(bottom - least.height, top + dy);
  if (handle.includes('s')) bottom = Math.max(top + least.height, bottom + dy);
  if (keepAspect && isCorner(handle)) {
    const aspect = frame.width / frame.height;
    const height = Math.max(bottom - top, least.height, (right - left) / aspect);
    const width = height * aspect;
    if (handle.includes('n')) top = bottom - height;
    else bottom = top + height;
    if (handle.includes('w')) left = right - width;
    else right = left + width;
  }
  return { x: left, y: top, width: right - left, height: bottom - top };
}

export interface FrameResize {
  /** At the press. */
  readonly frame: Frame;
  readonly handle: ResizeHandle;
  readonly rotation: number;
  readonly keepAspect: boolean;
  readonly fromCenter: boolean;
  readonly least: LeastSides;
}

/** The frame when the pointer has moved so far on the slide. */
export function resizedFrame(
  { frame, handle, rotation, keepAspect, fromCenter, least }: FrameResize,
  delta: Point,
): Frame {
  const inside = turnedPoint(delta, -rotation);
  const reach = fromCenter ? 2 : 1;
  const resized = resizeByHandle(frame, handle, { x: inside.x * reach, y: inside.y * reach }, keepAspect, least);
  const [was, is] = [frameCenter(frame), frameCenter(resized)];
  const shift = fromCenter ? { x: 0, y: 0 } : turnedPoint({ x: is.x - was.x, y: is.y - was.y }, rotation);
  return frameAround({ x: was.x + shift.x, y: was.y + shift.y }, resized.width, resized.height);
}

/** The frame with sides of whole units, as far as they settle, held at the opposite side or corner. */
export function settleFrameSize(
  frame: Frame,
  handle: ResizeHandle,
  settles: { readonly x: boolean; readonly y: boolean },
  { rotation = 0, least, keepAspect = false }: Partial<FrameResize> & Pick<FrameResize, 'least'>,
): Frame {
  const signs = handleSigns(handle);
  const isLocked = keepAspect && isCorner(handle);
  if (isLocked && !(settles.x && settles.y)) return frame;
  const ratio = frame.width / frame.height;
  const settlesWidth = settles.x && signs.x !== 0;
  const width = settlesWidth
    ? Math.max(Math.round(frame.width), least.width, isLocked ? least.height * ratio : 0)
    : frame.width;
  const settlesHeight = !isLocked && settles.y && signs.y !== 0;
  const height = isLocked
    ? (frame.height * width) / frame.width
    : settlesHeight
      ? Math.max(Math.round(frame.height), least.height)
      : frame.height;
  return width === frame.width && height === frame.height
    ? frame
    : heldResize(frame, signs, { width, height }, rotation);
}

/** A frame without a side has no proportions. Texts that nobody has measured yet come like this. */
export function withSides(frame: Frame, least: LeastSides): Frame {
  if (frame.width > 0 && frame.height > 0) return frame;
  return {
    ...frame,
    width: frame.width > 0 ? frame.width : least.width,
    height: frame.height > 0 ? frame.height : least.height,
  };
}

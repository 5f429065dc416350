/** The part of the slide that an author sees, and the room that a popover has in it. All in units of the slide. */
import { clamp } from '@velmora/core/base/numbers/rounding';
import type { Frame } from '@velmora/core/objects/records/property-values';
import { extentOf } from './snapping.ts';

export interface VisibleRegion {
  /** What nothing covers. */
  readonly shown: Frame;
  /** What rulers and headers leave free of it. */
  readonly clear: Frame;
}

export interface ViewportMeasures {
  readonly scroll: { readonly left: number; readonly top: number };
  /** Where the slide lies in what is scrolled. */
  readonly slide: { readonly left: number; readonly top: number };
  /** In the viewport. */
  readonly visible: { readonly left: number; readonly top: number; readonly right: number; readonly bottom: number };
  readonly clear: { readonly top: number; readonly bottom: number };
  readonly unitsPerPixel: number;
}

/** Null when nothing can be seen. */
export function visibleRegion({
  scroll,
  slide,
  visible,
  clear,
  unitsPerPixel,
}: ViewportMeasures): VisibleRegion | null {
  if (visible.right <= visible.left || visible.bottom <= visible.top) return null;
  const mapped = (top: number, bottom: number): Frame => ({
    x: (scroll.left - slide.left + visible.left) * unitsPerPixel,
    y: (scroll.top - slide.top + top) * unitsPerPixel,
    width: (visible.right - visible.left) * unitsPerPixel,
    height: (bottom - top) * unitsPerPixel,
  });
  return { shown: mapped(visible.top, visible.bottom), clear: mapped(clear.top, clear.bottom) };
}

type Size = Pick<Frame, 'width' | 'height'>;

const WIDEST = 300;
const MARGIN = 12;

/** The most that a popover may take, in pixels. */
export function popoverSize(region: VisibleRegion | null, slide: Size, unitsPerPixel: number): Size {
  const { width, height } = region?.shown ?? slide;
  return { width: Math.min(WIDEST, width / unitsPerPixel), height: height / unitsPerPixel };
}

export interface PopoverRegion {
  readonly region: Frame;
  /** The same with a margin, as far as the popover leaves room for it. */
  readonly inner: Frame;
}

/** @param popover its size in pixels */
export function popoverRegion(
  anchor: Frame,
  visible: VisibleRegion | null,
  slide: Size,
  unitsPerPixel: number,
  popover: Size,
): PopoverRegion {
  const whole = { x: 0, y: 0, ...slide };
  if (!visible) return { region: whole, inner: whole };
  const { shown, clear } = visible;
  const stretched = { ...shown, height: clear.y + clear.height - shown.y };
  const candidates = [
    ...(meets(anchor, whole) ? [{ region: cut(clear, whole), bounds: clear }] : []),
    { region: clear, bounds: clear },
    { region: stretched, bounds: stretched },
  ];
  const fits = ({ region }: { readonly region: Frame }) =>
    region.width / unitsPerPixel + 1 >= popover.width && region.height / unitsPerPixel + 1 >= popover.height;
  const { region, bounds } = candidates.find(fits) ?? { region: shown, bounds: shown };
  const across = inset('x', region, bounds, popover.width, unitsPerPixel);
  const down = inset('y', region, bounds, popover.height, unitsPerPixel);
  return { region, inner: { x: across.start, y: down.start, width: across.length, height: down.length } };
}

function meets(a: Frame, b: Frame): boolean {
  return a.x < b.x + b.width && a.x + a.width > b.x && a.y < b.y + b.height && a.y + a.height > b.y;
}

function cut(frame: Frame, by: Frame): Frame {
  const [x, y] = [Math.max(frame.x, by.x), Math.max(frame.y, by.y)];
  const width = Math.min(frame.x + frame.width, by.x + by.width) - x;
  const height = Math.min(frame.y + frame.height, by.y + by.height) - y;
  return { x, y, width: Math.max(0, width), height: Math.max(0, height) };
}

/** Takes off only as much margin as the popover can spare. */
function inset(
  axis: 'x' | 'y',
  region: Frame,
  bounds: Frame,
  popoverLength: number,
  unitsPerPixel: number,
): { readonly start: number; readonly length: number } {
  const [own, outer] = [extentOf(region, axis), extentOf(bounds, axis)];
  const length = own.end - own.start;
  const margin = MARGIN * unitsPerPixel;
  const before = Math.max(0, outer.start + margin - own.start);
  const after = Math.max(0, own.end - (outer.end - margin));
  const both = before + after;
  const share = both === 0 ? 0 : clamp((length - popoverLength * unitsPerPixel) / both, 0, 1);
  return { start: own.start + before * share, length: length - both * share };
}

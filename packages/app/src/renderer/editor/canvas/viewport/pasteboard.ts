/** The room around the slide that can be scrolled into view, so that objects beside the slide stay in reach. */
import { grownRegion } from '@velmora/core/geometry/plane';
import type { Frame } from '@velmora/core/objects/records/property-values';
import type { SlideSize } from '@velmora/core/themes/records';

/** What lies over the edges of the pane, such as rulers, in pixels of the screen. */
export interface Insets {
  readonly left: number;
  readonly top: number;
  readonly right: number;
  readonly bottom: number;
}

export const NO_INSETS: Insets = { left: 0, top: 0, right: 0, bottom: 0 };

/** A part of the slide's own size, on each side. */
const MARGIN = 0.25;
const GRID = 4;

/** The part of a box that can be scrolled into view at any zoom: nothing of an object that lies too far away. */
export function reachablePart(box: Frame, { width, height }: SlideSize): Frame | undefined {
  const reach = grownRegion({ x: 0, y: 0, width, height }, { x: width * MARGIN, y: height * MARGIN });
  const [x, y] = [Math.max(box.x, reach.x), Math.max(box.y, reach.y)];
  const right = Math.min(box.x + box.width, reach.x + reach.width);
  const bottom = Math.min(box.y + box.height, reach.y + reach.height);
  return right >= x && bottom >= y ? { x, y, width: right - x, height: bottom - y } : undefined;
}

/** Where the pasteboard lies, in units of the slide. */
export function pasteboardFrame(slide: SlideSize, scale: number, pane: SlideSize, insets: Insets): Frame {
  const room = (length: number, visible: number): number => {
    const spare = Math.max(0, visible / scale - length * (1 + 2 * MARGIN)) / 2;
    return length * MARGIN + spare;
  };
  const across = room(slide.width, pane.width - insets.left - insets.right);
  const down = room(slide.height, pane.height - insets.top - insets.bottom);
  const side = (base: number, inset: number): number => Math.ceil((base + inset / scale) / GRID) * GRID;
  const [left, right] = [side(across, insets.left), side(across, insets.right)];
  const [top, bottom] = [side(down, insets.top), side(down, insets.bottom)];
  return { x: -left, y: -top, width: slide.width + left + right, height: slide.height + top + bottom };
}

/** How far beyond the slide there is something to see, at least: it changes seldom, since each change paints anew. */
export function roomAround({ x, y, width, height }: Frame, slide: SlideSize): number {
  const farthest = Math.max(-x, -y, x + width - slide.width, y + height - slide.height, 1);
  return 2 ** Math.ceil(Math.log2(farthest));
}

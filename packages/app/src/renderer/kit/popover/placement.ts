/** Where a floating panel lies beside the thing it belongs to: below it, above it where there is no room, inside the window. */
import { clamp } from '@velmora/core/base/numbers/rounding';

export interface Box {
  readonly left: number;
  readonly top: number;
  readonly right: number;
  readonly bottom: number;
}

interface Size {
  readonly width: number;
  readonly height: number;
}

export interface PopoverAnchor extends Box {
  /** The panel stays inside of this where it fits. */
  readonly within?: Box | undefined;
}

const MARGIN = 8;

/**
 * Tries below the anchor, then above it, then either place without regard to the pane. The result
 * is in the same coordinates as the anchor, with the window's corner at 0, 0.
 */
export function placePopover(
  anchor: PopoverAnchor,
  panel: Size,
  viewport: Size,
): { readonly left: number; readonly top: number } {
  const window: Box = { left: 0, top: 0, right: viewport.width, bottom: viewport.height };
  const room = anchor.within ? clipped(anchor.within, window) : window;
  // Each direction chooses for itself between pane and window. A panel 300 wide needs 316, so a
  // pane of 340 holds it and one of 200 gives way to the window.
  const across = panel.width + 2 * MARGIN <= room.right - room.left ? room : window;
  const along = panel.height + MARGIN <= room.bottom - room.top ? room : window;

  const below = anchor.bottom + MARGIN;
  const above = anchor.top - panel.height - MARGIN;
  // The margin is kept at the top only: the panel's foot may touch the lower edge.
  const [first, last] = [along.top + MARGIN, along.bottom - panel.height];
  const inside = (top: number) => Math.max(first, Math.min(top, last));
  const top =
    below <= last
      ? inside(below)
      : above >= first
        ? inside(above)
        : below + panel.height <= viewport.height
          ? below
          : Math.max(MARGIN, above);
  // When the panel is wider than the window, the outer maximum keeps this limit from falling under
  // the lower one, and the left margin wins.
  const farthest = Math.max(across.left + MARGIN, across.right - panel.width - MARGIN);
  return { left: clamp(anchor.left, across.left + MARGIN, farthest), top };
}

function clipped(box: Box, by: Box): Box {
  return {
    left: Math.max(box.left, by.left),
    top: Math.max(box.top, by.top),
    right: Math.min(box.right, by.right),
    bottom: Math.min(box.bottom, by.bottom),
  };
}

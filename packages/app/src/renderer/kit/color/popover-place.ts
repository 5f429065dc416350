/** Beside the inspector, so that the picker hides neither the row nor the slide's middle; below its button without room. */
import { clamp } from '@velmora/core/base/numbers/rounding';

const MARGIN = 8;
const BELOW = 6;
const ABOVE_THE_ROW = 44;

export function placeColorPopover(
  button: Element,
  popover: { readonly offsetWidth: number; readonly offsetHeight: number },
): { readonly left: number; readonly top: number } {
  const { left, bottom } = button.getBoundingClientRect();
  const row = (button.closest('.scene-property-row') ?? button).getBoundingClientRect();
  const edge = button.closest('.scene-inspector, [data-color-picker-edge]')?.getBoundingClientRect();
  const { offsetWidth: width, offsetHeight: height } = popover;
  // The outer limit wins for a popover taller than the window, so its top stays in view and the
  // bottom runs out.
  const inWindow = (top: number) => Math.max(MARGIN, Math.min(top, innerHeight - height - MARGIN));

  // Used only when the whole width and a margin on both sides fit. With the edge at 300 and a
  // width of 240, the popover starts at 52; with the edge at 250 it goes below the button.
  if (edge && edge.left - width - MARGIN >= MARGIN) {
    return { left: edge.left - width - MARGIN, top: inWindow(row.top - ABOVE_THE_ROW) };
  }
  const farthest = Math.max(MARGIN, innerWidth - width - MARGIN);
  return { left: clamp(left, MARGIN, farthest), top: inWindow(bottom + BELOW) };
}

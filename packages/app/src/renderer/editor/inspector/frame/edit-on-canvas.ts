import { canvasSlot } from '../../state/canvas-slots.ts';

/** Opens something over the slide. Arrows, Return and Escape are meant for it then, and not for the pane. */
export function editOnCanvas(open: () => void): void {
  open();
  canvasSlot('viewport')?.takeKeys();
}

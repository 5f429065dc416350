/** What the handles of a selection start. */
import type { HandlePresses } from '../overlays/selection.ts';
import type { CanvasContext } from '../canvas-context.ts';
import type { GestureController } from './controller.ts';

export function handlePresses(_context: CanvasContext, _gestures: GestureController): HandlePresses {
  return {
    resize: () => undefined,
    resizeSelection: () => undefined,
    rotate: () => undefined,
    lineEnd: () => undefined,
  };
}

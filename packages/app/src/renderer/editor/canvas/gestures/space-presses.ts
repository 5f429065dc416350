/** What handles and lights in space start. */
import { selectionNow, selectObjects } from '../../state/selection.ts';
import type { CanvasContext } from '../canvas-context.ts';
import type { SpacePresses } from '../overlays/overlays.ts';
import type { GestureController } from './controller.ts';
import { mayEditNow } from './edits.ts';
import { SpaceGesture } from './space-moves.ts';

/**
 * Answers presses on handles and lights in space, for the primary button only. A handle starts a
 * SpaceGesture if editing is allowed now, while a light changes the selection through
 * toggleOrSelect.
 */
export function spacePresses(context: CanvasContext, gestures: GestureController): SpacePresses {
  return {
    handle(held, laid, event) {
      if (event.button !== 0) return;
      if (mayEditNow(context)) gestures.start(event, new SpaceGesture(context, held, laid));
      else event.preventDefault();
    },
    light(id, event) {
      if (event.button !== 0) return;
      event.preventDefault();
      toggleOrSelect(id, event.shiftKey || event.ctrlKey || event.metaKey);
    },
  };
}

/** @param toggles the keys are held that add to the selection, and take out of it */
export function toggleOrSelect(id: string, toggles: boolean): void {
  const selected = selectionNow()?.objectIds ?? [];
  // If the id was selected, this list is the shorter one and becomes the selection. From a and b,
  // toggling b leaves a, while toggling c finds nothing to take out and gives a, b and c.
  const others = selected.filter((each) => each !== id);
  if (!toggles) void selectObjects([id]);
  else void selectObjects(others.length < selected.length ? others : [...selected, id]);
}

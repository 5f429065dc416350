/** What the handles of a selection start. */
import { selectionNow } from '../../state/selection.ts';
import { heldGroup } from '../../plans/held-group.ts';
import type { CanvasContext } from '../canvas-context.ts';
import type { HandlePresses } from '../overlays/selection.ts';
import { openKindOf } from '../pointer/open-kind.ts';
import { AdjustGesture } from './adjust.ts';
import type { GestureController } from './controller.ts';
import { mayEditNow, seenObjects } from './edits.ts';
import { fitsWords, fitToWords } from './fit-handles.ts';
import type { Gesture } from './gesture.ts';
import { LineEndGesture } from './line-end.ts';
import { ResizeGesture } from './resize.ts';
import { ResizeSelectionGesture } from './resize-selection.ts';
import { RotateGesture } from './rotate.ts';
import { SpacingGesture } from './spacing.ts';

/** Longer than any system waits for the second click. */
const DOUBLE_CLICK_MS = 1000;

/**
 * Builds the handlers for one canvas. They share the memory of the last presses, so a resize press
 * and the later open call can be recognised as one double click.
 */
export function handlePresses(context: CanvasContext, gestures: GestureController): HandlePresses {
  // Gestures are made only once editing is known to be possible. If none starts, the browser's own
  // answer to the press is still held back; other buttons are left alone.
  const start = (event: PointerEvent, make: () => Gesture | undefined): void => {
    if (event.button !== 0) return;
    const gesture = mayEditNow(context) ? make() : undefined;
    if (gesture) gestures.start(event, gesture);
    else event.preventDefault();
  };
  /** The handle that was pressed last, and when: of two clicks the first may have met the object. */
  let pressed: { readonly key: string; readonly times: readonly number[] } = { key: '', times: [] };
  // Keeps at most two times for one handle: presses at 100, 400 and 900 leave 400 and 900. Another
  // handle or object starts the list anew.
  const press = (key: string, { timeStamp }: Event): void => {
    pressed = { key, times: [...(pressed.key === key ? pressed.times.slice(-1) : []), timeStamp] };
  };
  // Measured from the first of the two presses to this event: with presses at 100 and 400 and the
  // event at 450 that is 350, well within the limit.
  const wasPressedTwice = (key: string, { timeStamp }: Event): boolean =>
    pressed.key === key && pressed.times.length === 2 && timeStamp - pressed.times[0]! < DOUBLE_CLICK_MS;
  // Lines and audio have no frame to resize or rotate here, so they give undefined and no gesture
  // starts.
  const framed = (id: string) => {
    const object = context.store.getState().objects.get(id);
    return object && object.type !== 'line' && object.type !== 'audio' ? object : undefined;
  };
  return {
    resize(id, handle, event) {
      // Noted before the gesture is tried, so a press counts for the double click even if no
      // resize can start.
      press(`${id} ${handle}`, event);
      start(event, () => {
        const object = framed(id);
        return object && new ResizeGesture(context, object, handle);
      });
    },
    open(id, handle, event) {
      if (!mayEditNow(context)) return;
      const object = context.painter.drawn()?.plan.objects.find((each) => each.id === id);
      const kind = openKindOf(object);
      // Both presses must have met this very handle. A double click whose first press met the
      // object itself opens the object instead.
      const isMeant = wasPressedTwice(`${id} ${handle}`, event);
      if (object?.type === 'text' && fitsWords(handle) && isMeant) fitToWords(context, id, handle);
      // Whoever clicks close to a corner means the object, and not its handle.
      else if (kind && kind !== 'group' && context.edits.text.now() !== id) context.ports.openObject?.(id, kind, event);
    },
    resizeSelection: (handle, event) =>
      start(event, () => {
        // The group is gathered at the press from what is selected then; if none comes of it, no
        // gesture starts.
        const group = heldGroup(seenObjects(context), selectionNow()?.objectIds ?? []);
        return group && new ResizeSelectionGesture(context, group, handle);
      }),
    rotate: (id, event) =>
      start(event, () => {
        const object = framed(id);
        return object && new RotateGesture(context, object);
      }),
    lineEnd: (id, end, event) =>
      start(event, () => {
        // Looked up at the press, since the id may by then belong to nothing or to something other
        // than a line.
        const line = context.store.getState().objects.get(id);
        return line?.type === 'line' ? new LineEndGesture(context, line, end) : undefined;
      }),
    adjust(adjustment, event) {
      const { objectId, tracks } = adjustment;
      // Handed to the gesture for a press that never became a drag.
      const click = (): void => {
        // The border lies over the cells of a table whose words are open.
        if (tracks && context.edits.text.now() === objectId) context.ports.openObject?.(objectId, 'text', event);
      };
      start(event, () => new AdjustGesture(context, adjustment, click));
    },
    spacing(spacing, gap, event) {
      // With Shift held nothing starts here and the press isn't held back either.
      if (!event.shiftKey) start(event, () => new SpacingGesture(context, spacing, gap));
    },
  };
}

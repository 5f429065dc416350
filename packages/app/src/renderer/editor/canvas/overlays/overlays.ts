/** Everything that is drawn over the slide, brought up to date whenever something of it changed. */
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import { editingUnavailable } from '../../../session/runtime-state.ts';
import { editorUiStore } from '../../state/editor-ui-store.ts';
import { selectionNow } from '../../state/selection.ts';
import { zoomStore } from '../../state/zoom-store.ts';
import type { CanvasContext } from '../canvas-context.ts';
import { rotationOf } from '../rotation-of.ts';
import { showMarks } from './marks.ts';
import { createReadout } from './readout.ts';
import { type HandlePresses, selectionMarks } from './selection.ts';
import { guideMarks, marqueeMarks } from './snapping.ts';

export function createOverlays(context: CanvasContext, presses: HandlePresses): () => void {
  const { elements, session, store, viewport, edits } = context;
  const layer = (name: string): HTMLElement => {
    const element = document.createElement('div');
    element.className = `materialized-layer is-${name}`;
    elements.overlays.append(element);
    return element;
  };
  const [selection, guides, marquee] = [layer('selection'), layer('guides'), layer('marquee')];
  const showReadout = createReadout(elements.container);

  const paint = (): void => {
    const { objects, gesture, hovered, slideId, ...state } = store.getState();
    const chosen = selectionNow();
    const isShown = chosen?.activeSlideId === slideId;
    const selected = isShown ? (chosen?.objectIds ?? []) : [];
    const shown = selected.flatMap((id) => objects.get(id) ?? []);
    showMarks(
      selection,
      selectionMarks({
        objects,
        selected,
        hovered,
        gesture,
        readOnly: editingUnavailable(session.runtime.getState()),
        scale: viewport.scale,
        isProportional: shown.some((object) => keepsProportions(object, shown.length > 1)),
        editingId: edits.text.now(),
        presses,
      }),
    );
    showMarks(guides, guideMarks(state.guides, viewport.slideSize));
    showMarks(marquee, marqueeMarks(state.marquee));
    showReadout(state.readout);
  };

  // A gesture changes several things in one frame. They are painted together, and still in that frame.
  let isAsked = false;
  const ask = (): void => {
    if (isAsked) return;
    isAsked = true;
    queueMicrotask(() => {
      if (!isAsked) return;
      isAsked = false;
      paint();
    });
  };
  const ends = [store, session.runtime, zoomStore, editorUiStore].map((source) => source.subscribe(ask));
  ask();
  return () => {
    isAsked = false;
    for (const end of ends) end();
  };
}

/** A box that stands aslant in the selection would have to become a parallelogram. */
function keepsProportions(object: CanvasObject, isOneOfSeveral: boolean): boolean {
  return isOneOfSeveral && rotationOf(object) % 90 !== 0;
}

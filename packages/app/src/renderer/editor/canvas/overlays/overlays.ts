/** Everything that is drawn over the slide, brought up to date whenever something of it changed. */
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import { editingUnavailable } from '../../../session/runtime-state.ts';
import { equalSpacing } from '../../geometry/equal-spacing.ts';
import { editorUi, editorUiStore } from '../../state/editor-ui-store.ts';
import { selectionNow } from '../../state/selection.ts';
import { zoomStore } from '../../state/zoom-store.ts';
import type { CanvasContext } from '../canvas-context.ts';
import { rotationOf } from '../rotation-of.ts';
import { attachmentMarks } from './attachments.ts';
import { showMarks } from './marks.ts';
import { createPlacementDraft } from './placement.ts';
import { createReadout } from './readout.ts';
import { type HandlePresses, selectionMarks } from './selection.ts';
import { guideMarks, marqueeMarks } from './snapping.ts';
import { spacingMarks } from './spacing.ts';

export function createOverlays(context: CanvasContext, presses: HandlePresses): () => void {
  const { elements, session, store, viewport, edits } = context;
  const layer = (name: string): HTMLElement => {
    const element = document.createElement('div');
    element.className = `materialized-layer is-${name}`;
    elements.overlays.append(element);
    return element;
  };
  const [selection, spacing, attachments] = [layer('selection'), layer('spacing'), layer('attachments')];
  const [guides, marquee] = [layer('guides'), layer('marquee')];
  const showPlacement = createPlacementDraft(layer('placement'));
  const showReadout = createReadout(elements.container);

  const paint = (): void => {
    const { objects, gesture, hovered, slideId, ...state } = store.getState();
    const chosen = selectionNow();
    const isShown = chosen?.activeSlideId === slideId;
    const selected = isShown ? (chosen?.objectIds ?? []) : [];
    const readOnly = editingUnavailable(session.runtime.getState());
    const shown = selected.flatMap((id) => objects.get(id) ?? []);
    showMarks(
      selection,
      selectionMarks({
        objects,
        selected,
        hovered,
        gesture,
        readOnly,
        scale: viewport.scale,
        isProportional: shown.some((object) => keepsProportions(object, shown.length > 1)),
        editingId: edits.text.now(),
        presses,
      }),
    );
    const mayRespace = !gesture && !readOnly && selected.length > 2;
    showMarks(
      spacing,
      spacingMarks(mayRespace ? equalSpacing(objects, selected) : null, viewport.scale, presses.spacing),
    );
    showMarks(attachments, attachmentMarks(objects, state.attachment));
    showMarks(guides, guideMarks(state.guides, viewport.slideSize));
    showMarks(marquee, marqueeMarks(state.marquee));
    showPlacement(state.placement, viewport.slideSize);
    const { placementTool, pathDrawing } = editorUi();
    elements.viewport.toggleAttribute('data-placing', Boolean(placementTool ?? pathDrawing));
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

/** All slides side by side in place of the canvas. */
import { canvasSlot } from '../state/canvas-slots.ts';
import { editorUi, setEditorUi } from '../state/editor-ui-store.ts';
import { selectSlides } from '../state/selection.ts';

export function toggleLightTable(): void {
  if (editorUi().lightTable) leave();
  else setEditorUi({ lightTable: true });
}

/** Shows a slide of the light table on the canvas. */
export function openFromLightTable(slideId: string): void {
  void selectSlides([slideId]);
  leave();
}

function leave(): void {
  setEditorUi({ lightTable: false });
  requestAnimationFrame(() => canvasSlot('viewport')?.takeKeys());
}

/** Keys that belong to what is open on the canvas, before any command gets them. */
import { editorUi, setEditorUi } from '../../state/editor-ui-store.ts';
import type { CanvasContext } from '../canvas-context.ts';
import type { CropEditor } from './crop-editor.ts';
import type { DrawingTools } from './drawing-tools.ts';
import type { PathEditing } from './path-editing.ts';

export interface CanvasModes {
  readonly drawing: DrawingTools;
  readonly path: PathEditing;
  readonly crop: CropEditor;
}

/** True: the key was taken. Keys that are pressed in other panes are theirs. */
export function canvasModeKey({ elements }: CanvasContext, modes: CanvasModes, event: KeyboardEvent): boolean {
  const { target, key } = event;
  const isOurs = target === document.body || (target instanceof Node && elements.container.contains(target));
  if (!isOurs) return false;
  if (modes.crop.takesKey(event) || modes.drawing.takesKey(event)) return true;
  if (key === 'Delete' || key === 'Backspace') {
    const isPointMeant = modes.path.selectedPoint !== null;
    modes.path.deleteSelectedPoint();
    return isPointMeant; // a path that can't lose the point isn't deleted as a whole instead
  }
  if (key !== 'Escape') return false;
  if (modes.path.close()) return true;
  const isEditorShown = editorUi().objectEditor !== null;
  setEditorUi({ objectEditor: null });
  return isEditorShown;
}

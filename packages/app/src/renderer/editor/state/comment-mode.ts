/** Comment mode: the slide shows its comments and takes new ones, and nothing on it can be changed. */
import { canvasSlot } from './canvas-slots.ts';
import { runtimeNow } from './editor-page.ts';
import { editorUi, INITIAL_UI, setEditorUi } from './editor-ui-store.ts';
import { applySelection, selectionNow } from './selection.ts';

/** What gives way to the comments. */
const { placementTool, pathDrawing, objectEditor, mediaDropTargetId, inspectorMode, versionHistoryOpen, lightTable } =
  INITIAL_UI;

/** @param isCanceled asked once the selection is gone, which may take a moment */
export async function enterCommentMode(isCanceled: () => boolean = () => false): Promise<void> {
  setEditorUi({ primitiveLibrary: null, mediaDropTargetId });
  const sessionId = runtimeNow().snapshot?.sessionId;
  await applySelection((current) => ({ ...current, objectIds: [], primaryObjectId: null }));
  const isSame = sessionId !== undefined && runtimeNow().snapshot?.sessionId === sessionId;
  if (!isSame || selectionNow()?.objectIds.length !== 0 || isCanceled()) return;
  setEditorUi({
    commentMode: true,
    inspectorVisible: true,
    placementTool,
    pathDrawing,
    objectEditor,
    inspectorMode,
    versionHistoryOpen,
    lightTable,
  });
}

export function leaveCommentMode(): void {
  if (!editorUi().commentMode) return;
  setEditorUi({ commentMode: false });
  canvasSlot('viewport')?.takeKeys();
}

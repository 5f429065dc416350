/** Keeps what the page is doing in line with the presentation: a tool, a crop or a panel never outlives what it is for. */
import { deepActiveElement } from '../../kit/focus/elements.ts';
import { focusKind } from '../../kit/focus/focus-kind.ts';
import { storedViewFlag, storeViewFlag } from '../../kit/stored/view-flags.ts';
import { isRuntimeReadOnly, type RuntimeState } from '../../session/runtime-state.ts';
import { canvasSlot } from './canvas-slots.ts';
import { windowSession } from './editor-page.ts';
import { editorUi, editorUiStore, INITIAL_UI, putDownTool, setEditorUi } from './editor-ui-store.ts';
import { followSelection } from './selection.ts';

export function installEditorUiFollowers(): () => void {
  editorUiStore.setState({ ...INITIAL_UI, inspectorVisible: storedViewFlag('inspector', true) }, true);
  const ends = [
    followShownPresentation(),
    followSelection((key, before) => {
      const { objectEditor, canvasOpen, inspectorMode } = editorUi();
      if (objectEditor && !key.objectIds.includes(objectEditor.objectId)) setEditorUi({ objectEditor: null });
      const isSameSlide = before?.sessionId === key.sessionId && before?.slideId === key.slideId;
      const cropped = canvasOpen?.kind === 'crop' ? canvasOpen.crop : null;
      if (cropped && isSameSlide && !key.objectIds.includes(cropped.controller.objectId)) cropped.commit();
      if (key.objectIds.length > 0) {
        setEditorUi({ selectedSectionId: null });
        takeKeysFromSlides();
      }
      // The accessibility check goes on while its findings are selected one by one.
      if (key.objectIds.length > 0 && inspectorMode === 'presentation') setEditorUi({ inspectorMode: 'selection' });
    }),
    editorUiStore.subscribe(({ inspectorVisible }, before) => {
      if (inspectorVisible !== before.inspectorVisible) storeViewFlag('inspector', inspectorVisible);
    }),
    editorUiStore.subscribe(({ placementTool, pathDrawing }, before) => {
      const isTaken = Boolean(placementTool || pathDrawing) && !before.placementTool && !before.pathDrawing;
      if (isTaken) canvasSlot('viewport')?.takeKeys(); // Enter and Escape, and words for a new text, are meant for the tool
    }),
    cancelToolOnOutsidePress(),
  ];
  return () => {
    for (const end of ends) end();
  };
}

/** Who has just put an object on the slide goes on with it. In the list, Delete would take the whole slide. */
function takeKeysFromSlides(): void {
  const { scope } = focusKind(deepActiveElement());
  if (scope === 'slides' || scope === 'layout-rail') canvasSlot('viewport')?.takeKeys();
}

/** Another presentation, another slide or one that can only be looked at: no tool waits any more. */
function followShownPresentation(): () => void {
  const keyOf = (state: RuntimeState): string => {
    const { snapshot } = state;
    const slide = snapshot?.document.selection.activeSlideId;
    return [snapshot?.sessionId, snapshot?.shown.key, slide, isRuntimeReadOnly(state)].join(' ');
  };
  const { runtime } = windowSession();
  let key = keyOf(runtime.getState());
  return runtime.subscribe((state, before) => {
    const next = keyOf(state);
    if (next !== key) putDownTool();
    key = next;
    if (state.snapshot?.sessionId === before.snapshot?.sessionId) return;
    setEditorUi({ inspectorMode: 'selection', versionHistoryOpen: false, commentMode: false, selectedSectionId: null });
  });
}

const KEEPS_TOOL = '.materialized-canvas-viewport, .scene-canvas-zoom, [data-placement-tool], [data-floating]';

/** A press anywhere but on the canvas and its own controls puts the tool down. */
function cancelToolOnOutsidePress(): () => void {
  const press = (event: PointerEvent): void => {
    const { placementTool, pathDrawing } = editorUi();
    if (!placementTool && !pathDrawing) return;
    if (event.target instanceof Element && !event.target.closest(KEEPS_TOOL)) putDownTool();
  };
  window.addEventListener('pointerdown', press, { capture: true });
  return () => window.removeEventListener('pointerdown', press, { capture: true });
}

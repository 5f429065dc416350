/** What the window shows beside the slide, and how large the slide is shown. */
import { canvasSlot } from '../state/canvas-slots.ts';
import { type EditorUiState, editorUi, setEditorUi } from '../state/editor-ui-store.ts';
import { closeExportReport } from '../state/export-report.ts';
import { type SidebarView, type ViewState, viewNow, viewStore } from '../state/view-store.ts';
import { zoomToFit } from '../state/zoom-store.ts';
import type { CommandRequest } from './command-request.ts';
import { pageDrawn } from './keys/new-on-its-way.ts';

type Flag<State> = { [Key in keyof State]: State[Key] extends boolean ? Key : never }[keyof State];

export const toggleView = (flag: Flag<ViewState>) => (): void => viewStore.setState({ [flag]: !viewNow()[flag] });

export const toggleUi = (flag: Flag<EditorUiState>) => (): void => setEditorUi({ [flag]: !editorUi()[flag] });

export const showSidebar = (sidebarView: SidebarView) => (): void => {
  setEditorUi({ lightTable: false, awaitedWords: sidebarView === 'outline' ? 'outline' : null });
  viewStore.setState({ sidebarView, slidesVisible: true });
};

export function toggleNotes(): void {
  const notesVisible = !viewNow().notesVisible;
  setEditorUi({ awaitedWords: notesVisible ? 'notes' : null });
  viewStore.setState({ notesVisible });
}

/** The layers stand with the inspector, so they bring it back. */
export function toggleLayers(): void {
  const isShown = viewNow().layersOpen && editorUi().inspectorVisible;
  viewStore.setState({ layersOpen: !isShown });
  if (!isShown) setEditorUi({ inspectorVisible: true });
}

export const placeLayers = (layersPlacement: 'beside' | 'below') => (): void => {
  viewStore.setState({ layersPlacement, layersOpen: true });
  setEditorUi({ inspectorVisible: true });
};

/** The media stand with the slides, so they bring them back. */
export function toggleMedia(): void {
  const isShown = viewNow().mediaOpen && (viewNow().slidesVisible || editorUi().lightTable);
  viewStore.setState({ mediaOpen: !isShown, ...(!isShown && { slidesVisible: true }) });
}

export const placeMediaPane = (mediaPlacement: 'beside' | 'below') => (): void =>
  viewStore.setState({ mediaPlacement, mediaOpen: true, slidesVisible: true });

export function showPresentationSettings(): void {
  closeExportReport();
  setEditorUi({ inspectorVisible: true, inspectorMode: 'presentation' });
}

export function showImageStyle(awaitedStyle: 'imageStyle' | 'backgroundImageStyle'): void {
  showPresentationSettings();
  setEditorUi({ awaitedStyle });
}

export function checkAccessibility(): void {
  closeExportReport();
  setEditorUi({
    commentMode: false,
    inspectorVisible: true,
    inspectorMode: 'accessibility',
    checkAwaitsKeys: true,
  });
}

/** Also one that fits already: its author may have scrolled. */
export function fitSlide(): void {
  zoomToFit();
  canvasSlot('viewport')?.recenter();
}

/** Another slide may be chosen already than the one that is seen, and the places on that one say nothing. */
export const fitCanvas =
  (what: 'content' | 'selection') =>
  async ({ holds }: Pick<CommandRequest, 'holds'>): Promise<void> => {
    await pageDrawn();
    if (holds()) canvasSlot('viewport')?.fit(what);
  };

/** With which handles objects in space are held. */
export const chooseManipulator = (manipulatorTool: EditorUiState['manipulatorTool']) => (): void =>
  setEditorUi({ manipulatorTool });

/**
 * What an editor window tells about itself, and which commands may run then. The window reports one flat record; host
 * and pages decide by the same rules from it, so neither has to ask the other.
 */
import { isRecord } from '../../base/data/plain-data.ts';
import type { AppCommandId } from './command-keys.ts';

/** The commands of `arrangeCommands`: the window says for each of them whether it applies to the selection. */
export const ARRANGE_COMMANDS = [
  'align-left',
  'align-center',
  'align-right',
  'align-top',
  'align-middle',
  'align-bottom',
  'distribute-horizontally',
  'distribute-vertically',
  'match-width',
  'match-height',
  'match-width-and-height',
] as const satisfies readonly AppCommandId[];
export type ArrangeCommand = (typeof ARRANGE_COMMANDS)[number];

/** Lists of the editor that answer commands while they have the keyboard focus. */
export const FOCUSED_LISTS = [
  'slides',
  'outline',
  'layers',
  'media',
  'timing',
  'versions',
  'comments',
  'layout-rail',
] as const;
export type FocusedList = (typeof FOCUSED_LISTS)[number];

export const SIDEBAR_VIEWS = ['navigator', 'outline', 'agent'] as const;
const MANIPULATOR_TOOLS = ['move', 'rotate', 'scale'] as const;

export interface MenuTheme {
  readonly themeKey: string;
  readonly name: string;
  /** Its master can be read, so slides can take it. */
  readonly masterReadable: boolean;
  readonly layoutCount: number;
}

/** Everything that is true or false about a window, with what holds while it has told nothing. */
const FLAGS = {
  // The presentation
  hasPresentation: false,
  readOnly: false,
  loading: false,
  /** A long task runs in the window. */
  busy: false,
  /** The render is pending. */
  rendering: false,
  renderRefused: false,
  canRenamePresentation: false,
  canSaveVersion: false,
  canCleanUpMedia: false,
  canOpenInObsidian: false,
  canRenderAll3d: false,

  // History
  canUndo: false,
  canRedo: false,
  /** A field with a history of its own has the focus. */
  fieldHistory: false,
  /** A dialog or the like is open in the window. */
  frozen: false,
  /** That dialog takes undo and redo itself. */
  dialogTakesHistory: false,

  // Text
  /** Text has the keyboard focus: a field, or the words of an object. */
  editingText: false,
  /** The page's text editor answers the clipboard commands. */
  editorClipboard: false,
  /** The words of a slide's object are being edited. */
  richTextEditing: false,
  canFormatList: false,
  canIndentList: false,
  canOutdentList: false,
  canRemoveList: false,
  canFormatTexts: false,
  canListTexts: false,
  canUnlistTexts: false,
  canInsertField: false,
  canReviseText: false,
  canReviseField: false,

  // Slides and sections
  hasSlide: false,
  hasSlides: false,
  /** At most one slide is selected. */
  singleSlide: true,
  hasSectionSelection: false,
  slidesSkipped: false,
  canMoveSlideUp: false,
  canMoveSlideDown: false,

  // The selected objects
  hasObjectSelection: false,
  hasTextObjectSelection: false,
  canEditLink: false,
  selectionLinked: false,
  canGroupObjects: false,
  canUngroupObjects: false,
  canMaskWithSelection: false,
  canUseAsMask: false,
  objectSelectionIsMask: false,
  canMergeShapes: false,
  canConvertChart: false,
  canRenderPicture: false,
  canEditTextSelection: false,
  canFitObjectSelection: false,
  canFlipObjects: false,
  canEditAnchorPoint: false,
  canRevealInMedia: false,
  canToggleObjectHidden: false,
  objectSelectionHidden: false,
  canToggleObjectLock: false,
  objectSelectionAllLocked: false,
  spaceObjectSelected: false,
  canCopyStyle: false,
  canPasteStyle: false,
  canClearStyle: false,
  canAddTableTracks: false,
  canDeleteTableRow: false,
  canDeleteTableColumn: false,
  canResetToLayout: false,
  canAddToLayoutAsArtwork: false,
  canAddToLayoutAsPlaceholder: false,

  // Animation
  canRevealObjectSelection: false,
  canCopyAnimation: false,
  canPasteAnimation: false,
  canRepeatLastEffect: false,
  canShowTiming: false,
  timingVisible: false,
  canDeleteTiming: false,
  canCopyTiming: false,
  canPasteTiming: false,

  // Panes and views
  lightTable: false,
  commentMode: false,
  sidebarVisible: true,
  propertiesPaneVisible: true,
  notesPaneVisible: false,
  mediaPaneVisible: false,
  mediaBeside: true,
  layersVisible: false,
  layersBeside: true,
  versionHistoryVisible: false,
  /** A saved version is shown instead of the presentation. */
  versionShown: false,
  canDeleteMedia: false,
  canDeleteVersions: false,
  canSelectAll: true,
  rulersVisible: false,
  guidesVisible: true,
  gridVisible: false,
  collaboratorPointersVisible: true,
  wireframesVisible: true,
  filmstripVisible: true,
  showAiTools: false,
  cloudAi: true,

  // The theme
  themeMode: false,
  /** A layout is edited, not the master. */
  themeLayout: false,
  themeEditable: false,
  canManageThemes: false,
};

export type MenuFlag = keyof typeof FLAGS;

export interface MenuState extends Readonly<Record<MenuFlag, boolean>> {
  readonly arrangeCommands: readonly ArrangeCommand[];
  readonly manipulatorTool: (typeof MANIPULATOR_TOOLS)[number];
  readonly sidebarView: (typeof SIDEBAR_VIEWS)[number];
  readonly focusedList: FocusedList | null;
  /** Null while the window shows no presentation. */
  readonly infoViewVisible: boolean | null;
  /** The names of the steps that undo and redo would take. */
  readonly undoName: string | null;
  readonly redoName: string | null;
  readonly themes: readonly MenuTheme[];
  readonly selectedThemeKey: string | null;
}

/** Holds for a window that has reported nothing. */
export const DEFAULT_MENU_STATE: MenuState = Object.freeze<MenuState>({
  ...FLAGS,
  arrangeCommands: Object.freeze([]),
  manipulatorTool: 'move',
  sidebarView: 'navigator',
  focusedList: null,
  infoViewVisible: null,
  undoName: null,
  redoName: null,
  themes: Object.freeze([]),
  selectedThemeKey: null,
});

const isTextOrNull = (value: unknown) => value === null || typeof value === 'string';
const isOneOf = (words: readonly unknown[], value: unknown) => words.includes(value);

/** Whether what a window reports is a menu state. Fields beyond it aren't looked at. */
export function isEditorMenuState(value: unknown): value is MenuState {
  if (!isRecord(value)) return false;
  const { arrangeCommands, themes, focusedList, infoViewVisible } = value;
  return (
    Object.keys(FLAGS).every((flag) => typeof value[flag] === 'boolean') &&
    isOneOf(SIDEBAR_VIEWS, value.sidebarView) &&
    isOneOf(MANIPULATOR_TOOLS, value.manipulatorTool) &&
    (focusedList === null || isOneOf(FOCUSED_LISTS, focusedList)) &&
    (infoViewVisible === null || typeof infoViewVisible === 'boolean') &&
    Array.isArray(arrangeCommands) &&
    arrangeCommands.length <= ARRANGE_COMMANDS.length &&
    arrangeCommands.every((id) => isOneOf(ARRANGE_COMMANDS, id)) &&
    Array.isArray(themes) &&
    themes.every(isMenuTheme) &&
    [value.selectedThemeKey, value.undoName, value.redoName].every(isTextOrNull)
  );
}

function isMenuTheme(value: unknown): value is MenuTheme {
  return (
    isRecord(value) &&
    typeof value.themeKey === 'string' &&
    typeof value.name === 'string' &&
    typeof value.masterReadable === 'boolean' &&
    Number.isSafeInteger(value.layoutCount) &&
    (value.layoutCount as number) >= 0
  );
}

export interface CommandAvailability {
  /** Nothing stands between the author and the window. */
  readonly windowAvailable: boolean;
  readonly idle: boolean;
  readonly available: boolean;
  readonly editable: boolean;
  readonly historyAvailable: boolean;
  readonly presentationAvailable: boolean;
  readonly slideAvailable: boolean;
  /** The slides can be drawn for an output, whatever the window does meanwhile. */
  readonly outputAvailable: boolean;
  readonly slideEditable: boolean;
  readonly objectsAvailable: boolean;
  readonly selectionAvailable: boolean;
  readonly canvasInsertable: boolean;
  readonly canvasEditable: boolean;
}

/** Each answer builds on those before it. */
export function commandAvailability(state: MenuState): CommandAvailability {
  const { hasPresentation, readOnly, themeMode, hasSlide, commentMode } = state;
  const isUndisturbed = !state.loading && !state.busy;
  const windowAvailable = isUndisturbed && !state.frozen;
  const idle = windowAvailable && !state.rendering;
  const available = idle && hasPresentation;
  const editable = available && !readOnly;
  const dialogHistory = state.dialogTakesHistory && isUndisturbed && !state.rendering && hasPresentation && !readOnly;
  const objectsAvailable = available && !commentMode;
  const canvasInsertable = editable && (themeMode ? state.themeEditable : hasSlide);
  return {
    windowAvailable,
    idle,
    available,
    editable,
    historyAvailable: editable || dialogHistory,
    presentationAvailable: available && state.hasSlides,
    slideAvailable: available && !themeMode && hasSlide,
    outputAvailable: !state.renderRefused,
    slideEditable: editable && !themeMode && hasSlide,
    objectsAvailable,
    selectionAvailable: available && (state.richTextEditing || !commentMode),
    canvasInsertable,
    canvasEditable: canvasInsertable && objectsAvailable,
  };
}

/** A form field or a line of the outline is edited, not the words of an object. */
export function editsPlainText({ editingText, richTextEditing }: MenuState): boolean {
  return editingText && !richTextEditing;
}

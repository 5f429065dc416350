/** When commands can run: the rules that several of them share. */
import {
  type ArrangeCommand,
  type CommandAvailability,
  commandAvailability,
  type MenuFlag,
  type MenuState,
} from './menu-state.ts';

export type CommandRule = (state: MenuState, may: CommandAvailability) => boolean;

export const always: CommandRule = () => true;
export const inWindow: CommandRule = (_, may) => may.windowAvailable;
export const inPresentationWindow: CommandRule = (state, may) => may.windowAvailable && state.hasPresentation;
export const available: CommandRule = (_, may) => may.available;
export const editable: CommandRule = (_, may) => may.editable;
export const outsideTheme: CommandRule = (state, may) => may.available && !state.themeMode;
export const onSlides: CommandRule = (state, may) => may.available && !state.lightTable && !state.themeMode;
export const onCanvas: CommandRule = (state, may) => may.available && !state.lightTable;
export const ofPresentation: CommandRule = (state, may) => may.available && !state.themeMode && !state.versionShown;
export const slideEditable: CommandRule = (_, may) => may.slideEditable;
export const slideAvailable: CommandRule = (_, may) => may.slideAvailable;

export const both =
  (first: CommandRule, second: CommandRule): CommandRule =>
  (state, may) =>
    first(state, may) && second(state, may);

export const flag =
  (name: MenuFlag): CommandRule =>
  (state) =>
    state[name];

// ——— The canvas

export const inserts: CommandRule = (state, may) => may.canvasInsertable && !state.lightTable;
/** The canvas can be edited, and the window says that this applies to the selection. */
export const onSelection =
  (name: MenuFlag): CommandRule =>
  (state, may) =>
    may.canvasEditable && state[name];
export const arranges =
  (id: ArrangeCommand): CommandRule =>
  (state, may) =>
    may.canvasEditable && state.arrangeCommands.includes(id);
export const usesSpaceTool: CommandRule = (state, may) =>
  may.canvasEditable && !state.editingText && !state.lightTable && state.spaceObjectSelected;
/** Who reads comments can't select objects, but still has the slides in their list. */
export const copies: CommandRule = (state, may) =>
  may.selectionAvailable || (may.slideAvailable && state.focusedList === 'slides');
/** In a theme what is selected are always objects; elsewhere they may be slides or words. */
export const selectionOrTheme: CommandRule = (state, may) =>
  state.themeMode ? may.canvasEditable : may.editable && copies(state, may);

/** Objects, slides, or the layout that is edited. */
export const duplicates: CommandRule = (state, may) =>
  selectionOrTheme(state, may) && (state.hasObjectSelection || (state.themeMode ? state.themeLayout : state.hasSlides));

// ——— Text

const formatsObjects = (state: MenuState, may: CommandAvailability) => may.canvasEditable && !state.editingText;
export const makesList: CommandRule = (state, may) =>
  may.editable && (state.canFormatList || (formatsObjects(state, may) && state.canListTexts));
export const removesList: CommandRule = (state, may) =>
  may.editable && (state.canRemoveList || (formatsObjects(state, may) && state.canUnlistTexts));
export const stylesWords: CommandRule = (state, may) =>
  may.editable && (state.richTextEditing || (formatsObjects(state, may) && state.canFormatTexts));
export const insertsField: CommandRule = (state, may) =>
  may.canvasInsertable && state.richTextEditing && state.canInsertField;
export const revisesWords: CommandRule = (state, may) =>
  may.editable && state.showAiTools && (state.canReviseText || state.canReviseField);

// ——— Animation

/** The selected objects and their animation, while no text is edited. */
export const animates =
  (name: MenuFlag): CommandRule =>
  (state, may) =>
    may.slideEditable && may.objectsAvailable && !state.editingText && state[name];

// ——— Themes and output

export const managesThemes: CommandRule = (state, may) => may.editable && state.canManageThemes;
export const onSelectedTheme = both(managesThemes, ({ selectedThemeKey }) => selectedThemeKey !== null);
export const withAnotherTheme = both(onSelectedTheme, ({ themes, selectedThemeKey }) =>
  themes.some(({ themeKey }) => themeKey !== selectedThemeKey),
);
export const onThemeLayout: CommandRule = (state, may) => may.canvasEditable && state.themeMode && state.themeLayout;
export const outputs: CommandRule = (_, may) => may.presentationAvailable && may.outputAvailable;
/** A show that is asked for while the presentation still opens begins as soon as it can. */
export const presents: CommandRule = (state) => outputs(state, commandAvailability({ ...state, loading: false }));

/** What Delete removes depends on what has the focus. */
export const deletes: CommandRule = (state, may) => {
  if (state.focusedList === 'media') return may.available && state.canDeleteMedia;
  if (state.focusedList === 'versions') return may.available && state.canDeleteVersions;
  if (state.focusedList === 'timing') return may.editable && state.canDeleteTiming;
  return selectionOrTheme(state, may);
};

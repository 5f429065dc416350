/**
 * What each command is: where it is listed, whether it changes the presentation, when it can run, and where it stands
 * in the menus. Its keys stand in `command-keys.ts` and its words in the interface text, under the same ids.
 */
import { text } from '../text/current-text.ts';
import { COMMAND_KEYS, type AppCommandId, type CommandKeys } from './command-keys.ts';
import {
  always,
  animates,
  arranges,
  available,
  both,
  copies,
  deletes,
  duplicates,
  editable,
  flag,
  inPresentationWindow,
  inserts,
  insertsField,
  inWindow,
  makesList,
  managesThemes,
  ofPresentation,
  onCanvas,
  onSelectedTheme,
  onSelection,
  onSlides,
  onThemeLayout,
  outputs,
  presents,
  outsideTheme,
  removesList,
  revisesWords,
  selectionOrTheme,
  slideAvailable,
  slideEditable,
  stylesWords,
  usesSpaceTool,
  withAnotherTheme,
  type CommandRule,
} from './command-rules.ts';
import type { MenuGroup, MenuPath } from './menu-groups.ts';
import { ARRANGE_COMMANDS, commandAvailability, type MenuFlag, type MenuState } from './menu-state.ts';

/**
 * One row of the table. `palette`, `edits` and `enabled` have to be given; an optional flag that
 * is missing counts as no. Rows are written without `keys`, which `APP_COMMANDS` adds from
 * `COMMAND_KEYS`. `main` is read by the type `HostCommandId` as well, so setting it on a row also
 * changes which ids that type accepts.
 */
export interface CommandRecord {
  /** The command palette offers it. */
  readonly palette: boolean;
  /** It changes the presentation. */
  readonly edits: boolean;
  /** The host runs it itself. */
  readonly main?: true;
  /** The agent may run it. */
  readonly agent?: true;
  /** It acts on what is selected. */
  readonly selection?: true;
  /** The timeline's play position stays where it is; with "words", while words are edited. */
  readonly keepsTransport?: true | 'words';
  /**
   * Left out altogether, rather than kept as an empty object, when `COMMAND_KEYS` has nothing for
   * the command.
   */
  readonly keys?: CommandKeys;
  /**
   * Gets the state and what `commandAvailability` makes of it. A rule may read just one of the
   * two: "toggle-info-view" looks at the state alone, "transform-objects" at the availability
   * alone.
   */
  readonly enabled: CommandRule;
  /** What menus call it in this state, out of its usual words. */
  readonly menuLabel?: (state: MenuState, menuText: string) => string;
  /**
   * A command can stand in several places, as "about" does with one for each platform. Without
   * this field it is in no menu of the table, like "open-recent", "clean-up-media" and the rows
   * made from `AGENT_EDITS`; it can still run by other ways.
   */
  readonly menus?: readonly MenuPlacement[];
}

/**
 * Menu, group, order and platform together make a place, and the catalogue's test allows each
 * place once. The functions here don't get the same argument: `words` and `checked` receive a
 * whole `MenuView`, `shown` just its state.
 */
export interface MenuPlacement {
  readonly menu: MenuPath;
  /**
   * Typed apart from `menu` here. `at` ties the group to its path, so a placement written out by
   * hand, as for "open-settings", goes without that check.
   */
  readonly group: MenuGroup;
  /**
   * Numbers may have gaps: "save" in the file menu begins at 2, and the shapes of the insert menu
   * go from 4 to 6. Two commands with the same number in one group and on the same platform fail
   * the test.
   */
  readonly order: number;
  /** The only platform that has it there. */
  readonly platform?: 'macos' | 'other';
  /** What it is called there, out of its label. */
  readonly words?: (context: MenuView, label: string) => string;
  /** False: the key is shown elsewhere. */
  readonly keyShown?: boolean;
  /**
   * Nothing here makes radio items exclude one another. That comes from their conditions: the
   * three space tools each compare `manipulatorTool` with a different value, and
   * "place-media-beside" and "place-media-below" ask for opposite values of `mediaBeside`.
   */
  readonly mark?: { readonly type: 'checkbox' | 'radio'; readonly checked: (context: MenuView) => boolean };
  /** It isn't seen, but runs by its key. */
  readonly hidden?: boolean;
  /** Absent from the menu in other states. */
  readonly shown?: (state: MenuState) => boolean;
}

/** What a menu shows of a window. */
export interface MenuView {
  /**
   * The same kind of state that the rules of `enabled` get, so marks and words can follow the same
   * fields as they do.
   */
  readonly state: MenuState;
  /**
   * Not a part of `MenuState`, so `menuLabel` and `enabled` can't see it. What depends on it has
   * to be a function of the placement, such as `words`.
   */
  readonly fullScreen: boolean;
}

// ——— The rows of the table

const VIEWS = { palette: true, edits: false } as const;
/**
 * Rows spread one of these bases first and their own fields after it, so that the row wins.
 * "save-copy" relies on this: it takes `HOST`, where `palette` is false, and then sets it to true.
 * With the spread last, the base would undo that.
 */
const EDITS = { palette: true, edits: true } as const;
/** In menus or by keys only. */
const MENU_VIEWS = { palette: false, edits: false } as const;
/**
 * Going from here to `EDITS` puts a command in the palette, and the test then expects keywords
 * among its words; going the other way, they have to be taken out.
 */
const MENU_EDITS = { palette: false, edits: true } as const;
/**
 * The test wants no command that is both for the agent and in the palette, so `palette` has to
 * stay false here. The rows that use this base have no placement either.
 */
const AGENT_EDITS = { palette: false, edits: true, agent: true } as const;
/**
 * `as const` matters most here. Without it `main` would be a plain boolean, which neither fits the
 * `true` of `CommandRecord` nor is matched by `HostCommandId`.
 */
const HOST = { palette: false, edits: false, main: true } as const;
/**
 * For commands that change what is selected. Those that act on the selection but change nothing,
 * such as "copy-style", set `selection` beside `VIEWS` instead, so that `edits` stays false.
 */
const SELECTION = { ...EDITS, selection: true } as const;
/**
 * Shared by the commands for fields, lists and font styles. They keep the play position just while
 * words are edited; "transform-objects", "auto-size" and "toggle-timing" have `true` instead,
 * which sets no such condition.
 */
const WORDS = { palette: false, edits: true, keepsTransport: 'words' } as const;

/**
 * The three left out are arguments of `at`. As the extras are spread after them there, this keeps
 * a row from overwriting its own place by accident.
 */
type PlacementExtras = Omit<MenuPlacement, 'menu' | 'group' | 'order'>;

/**
 * Makes the `menus` field for a command with one place, ready to be spread into a row: `at('file',
 * 'save', 2)` gives `{ menus: [{ menu: 'file', group: 'save', order: 2 }] }`. `Path` is inferred
 * from the first argument and decides which groups the second may be. Two calls spread into one
 * row don't add up, since the later `menus` replaces the earlier one; rows with two places write
 * the list out.
 */
function at<Path extends MenuPath>(menu: Path, group: MenuGroup<Path>, order: number, extras?: PlacementExtras) {
  // Spreading `extras` when it is undefined adds nothing, so plain places carry no empty fields.
  return { menus: [{ menu, group, order, ...extras }] };
}

/**
 * Makes the `menuLabel` of a command that turns something on and off. `infoViewVisible` is named
 * apart from the flags because it can also be null; `=== true` makes null count as not shown, the
 * same as false. With `timingVisible` true, "toggle-timing" reads "Hide timeline". The text is
 * fetched when the label is asked for, not when the table is built.
 */
const showOrHide = (shown: MenuFlag | 'infoViewVisible') => ({
  menuLabel: (state: MenuState, words: string) => text.menus.showOrHide(state[shown] === true, words),
});
/**
 * Turns a condition on the state into extras for `at`, taking the state out of the `MenuView` that
 * `checked` receives. The result can be handed over as it is, or be spread together with others,
 * as "agent-view" does to get a `shown` as well.
 */
const radio = (checked: (state: MenuState) => boolean) => ({
  mark: { type: 'radio' as const, checked: ({ state }: MenuView) => checked(state) },
});
/**
 * Takes the item out of the menu, but doesn't stop the command: `commandEnabled` never looks at
 * `shown`. Rows that use this therefore ask for `showAiTools` in their rule too.
 */
const withAiTools = { shown: ({ showAiTools }: MenuState) => showAiTools };
/**
 * Needs both flags. With `showAiTools` true and `cloudAi` false, "ask-agent" is still in its menu
 * while "generate-image" and "generate-model" are gone.
 */
const withCloudAi = { shown: ({ showAiTools, cloudAi }: MenuState) => showAiTools && cloudAi };
/**
 * Repeats the condition of `withCloudAi`, so the two have to change together. If this one were
 * looser, the commands could run while their menu items are absent; if it were stricter, the items
 * would be there but couldn't be chosen.
 */
const generates = both(inserts, ({ showAiTools, cloudAi }) => showAiTools && cloudAi);

/**
 * The id stands twice in each of these rows, as its key and as the argument here, and nothing
 * compares the two. A copied row whose argument isn't changed would follow the rule of the other
 * command. The type admits the ids of `ARRANGE_COMMANDS`; the commands for the stacking order go
 * by `hasObjectSelection` instead and are written out.
 */
const arrange = (
  id: (typeof ARRANGE_COMMANDS)[number],
  placement: ReturnType<typeof at>,
): Omit<CommandRecord, 'keys'> => ({ ...SELECTION, enabled: arranges(id), ...placement });

/**
 * `satisfies` makes sure that every id has a row and that no row is without an id, yet keeps the
 * exact type of each row, which `HostCommandId` needs. The order here is for reading: the one in
 * which commands are listed comes from `COMMAND_KEYS`, and the one in menus from the placements.
 */
const records = {
  // ——— File
  'new-presentation': { ...VIEWS, enabled: inWindow, ...at('file', 'open', 1) },
  'browse-themes': { ...HOST, enabled: always, ...at('file', 'open', 2) },
  'open-presentation': { ...VIEWS, enabled: inWindow, ...at('file', 'open', 3) },
  'open-recent': { ...HOST, enabled: inWindow },
  save: { ...EDITS, enabled: editable, ...at('file', 'save', 2) },
  'save-copy': { ...HOST, palette: true, enabled: available, ...at('file', 'save', 3) },
  'rename-presentation': {
    ...MENU_EDITS,
    enabled: both(inWindow, flag('canRenamePresentation')),
    ...at('file', 'save', 4),
  },
  'save-version': { ...EDITS, enabled: both(editable, flag('canSaveVersion')), ...at('file', 'save', 5) },
  'toggle-version-history': {
    ...VIEWS,
    enabled: both(inPresentationWindow, ({ versionHistoryVisible, themeMode }) => versionHistoryVisible || !themeMode),
    ...showOrHide('versionHistoryVisible'),
    ...at('file', 'save', 6),
  },
  'presentation-settings': { ...VIEWS, enabled: ofPresentation, ...at('file', 'presentation', 2) },
  'clean-up-media': { ...EDITS, enabled: both(editable, flag('canCleanUpMedia')) },
  'reveal-presentation': { ...VIEWS, enabled: available, ...at('file', 'presentation', 4) },
  'open-in-obsidian': {
    ...VIEWS,
    enabled: both(available, flag('canOpenInObsidian')),
    ...at('file', 'presentation', 5),
  },
  'check-accessibility': { ...VIEWS, enabled: outsideTheme, ...at('file', 'output', 1) },
  'export-pdf': {
    ...VIEWS,
    enabled: outputs,
    ...at('file/export', 'export', 1, { words: () => text.menus.exportPdf }),
  },
  'export-pngs': {
    ...VIEWS,
    enabled: outputs,
    ...at('file/export', 'export', 2, { words: () => text.menus.exportPngs }),
  },
  'export-pptx': { ...VIEWS, enabled: outputs, ...at('file/export', 'export', 3) },
  'export-movie': { ...VIEWS, enabled: outputs, ...at('file/export', 'export', 4) },
  'share-link': { ...VIEWS, enabled: outputs, ...at('file', 'output', 3) },
  'open-settings': {
    ...HOST,
    enabled: always,
    menus: [
      { menu: 'application', group: 'settings', order: 1, platform: 'macos' },
      { menu: 'file', group: 'settings', order: 1, platform: 'other' },
    ],
  },

  // ——— Edit
  undo: {
    ...EDITS,
    // Asks for `historyAvailable` and not for `available`, because the two can differ: in a frozen
    // window whose dialog takes the history, undo still works while the other is false.
    enabled: (state, may) => may.historyAvailable && state.canUndo,
    // The name of the step goes into the words when there is one. With null the usual words stay,
    // so the item never shows a gap where a name should be.
    menuLabel: ({ undoName }, words) => (undoName === null ? words : text.menus.undoNamed(undoName)),
    ...at('edit', 'history', 1),
  },
  redo: {
    ...EDITS,
    // Has a flag of its own, apart from the one of undo, as either can be possible without the
    // other.
    enabled: (state, may) => may.historyAvailable && state.canRedo,
    menuLabel: ({ redoName }, words) => (redoName === null ? words : text.menus.redoNamed(redoName)),
    ...at('edit', 'history', 2),
  },
  cut: { ...MENU_EDITS, selection: true, enabled: selectionOrTheme, ...at('edit', 'clipboard', 1) },
  copy: {
    ...MENU_VIEWS,
    selection: true,
    enabled: copies,
    ...at('edit', 'clipboard', 2),
  },
  paste: { ...MENU_EDITS, enabled: selectionOrTheme, ...at('edit', 'clipboard', 3) },
  'paste-and-match-style': { ...MENU_EDITS, enabled: selectionOrTheme, ...at('edit', 'clipboard', 4) },
  'duplicate-slide': { ...SELECTION, enabled: duplicates, ...at('edit', 'clipboard', 5) },
  delete: { ...MENU_EDITS, selection: true, enabled: deletes, ...at('edit', 'clipboard', 6) },
  'select-all': { ...MENU_VIEWS, enabled: both(inWindow, flag('canSelectAll')), ...at('edit', 'select', 1) },
  'select-all-slides': {
    ...VIEWS,
    enabled: both(outsideTheme, flag('hasSlides')),
    ...at('edit', 'select', 2, { keyShown: false }), // the key is the one of "select all"
  },
  find: { ...VIEWS, enabled: outsideTheme, ...at('edit/find', 'find', 1) },
  'find-next': { ...MENU_VIEWS, enabled: outsideTheme, ...at('edit/find', 'find', 2) },
  'find-previous': { ...MENU_VIEWS, enabled: outsideTheme, ...at('edit/find', 'find', 3) },
  'find-replace': { ...EDITS, enabled: both(editable, outsideTheme), ...at('edit/find', 'replace', 1) },
  'ask-agent': {
    ...VIEWS,
    enabled: both(available, flag('showAiTools')),
    ...at('edit', 'tools', 2, withAiTools),
  },
  proofread: { ...EDITS, enabled: revisesWords, ...at('edit/writing', 'selection', 1) },
  rewrite: { ...EDITS, enabled: revisesWords, ...at('edit/writing', 'selection', 2) },
  shorten: { ...EDITS, enabled: revisesWords, ...at('edit/writing', 'selection', 3) },
  translate: { ...EDITS, enabled: revisesWords, ...at('edit/writing', 'selection', 4) },
  'draft-notes': {
    ...EDITS,
    enabled: both(slideEditable, flag('showAiTools')),
    ...at('edit/writing', 'presentation', 1),
  },
  'proofread-presentation': {
    ...EDITS,
    // Concerns the whole presentation, so it asks for `presentationAvailable` where "draft-notes"
    // asks for an editable slide. The AI tools count in the rule alone: the placement has no
    // `shown`, so the item keeps its place when they are off and just can't be chosen.
    enabled: (state, may) => may.editable && may.presentationAvailable && !state.themeMode && state.showAiTools,
    ...at('edit/writing', 'presentation', 2),
  },

  // ——— Insert
  'insert-text': { ...EDITS, enabled: inserts, ...at('insert', 'text', 1) },
  'insert-table': { ...EDITS, enabled: inserts, ...at('insert', 'text', 2) },
  'insert-chart': { ...EDITS, enabled: inserts, ...at('insert', 'text', 3) },
  'insert-code-block': { ...EDITS, enabled: inserts, ...at('insert', 'text', 4) },
  'insert-rectangle': { ...EDITS, enabled: inserts, ...at('insert', 'shapes', 1) },
  'insert-ellipse': { ...EDITS, enabled: inserts, ...at('insert', 'shapes', 2) },
  'shape-library': { ...EDITS, enabled: inserts, ...at('insert', 'shapes', 3) },
  'draw-path': { ...EDITS, enabled: inserts, ...at('insert', 'shapes', 4) },
  'icon-library': { ...EDITS, enabled: inserts, ...at('insert', 'shapes', 6) },
  'insert-line': { ...EDITS, enabled: inserts, ...at('insert/line', 'lines', 1) },
  'insert-curved-line': { ...EDITS, enabled: inserts, ...at('insert/line', 'lines', 2) },
  'insert-bent-line': { ...EDITS, enabled: inserts, ...at('insert/line', 'lines', 3) },
  'insert-media': { ...EDITS, enabled: inserts, ...at('insert', 'media', 1) },
  'insert-web-video': { ...EDITS, enabled: inserts, ...at('insert', 'media', 2) },
  'generate-image': { ...EDITS, enabled: generates, ...at('insert', 'media', 3, withCloudAi) },
  'insert-equation': { ...EDITS, enabled: both(inserts, outsideTheme), ...at('insert', 'code', 1) },
  'insert-diagram': { ...EDITS, enabled: both(inserts, outsideTheme), ...at('insert', 'code', 2) },
  'import-model': { ...EDITS, enabled: inserts, ...at('insert', 'space', 1) },
  'generate-model': { ...EDITS, enabled: generates, ...at('insert', 'space', 2, withCloudAi) },
  'insert-slide-number': { ...WORDS, enabled: insertsField, ...at('insert', 'fields', 1) },
  'insert-slide-count': { ...WORDS, enabled: insertsField, ...at('insert', 'fields', 2) },
  'insert-date': { ...WORDS, enabled: insertsField, ...at('insert', 'fields', 3) },
  'insert-footer': { ...WORDS, enabled: insertsField, ...at('insert', 'fields', 4) },
  'insert-title-placeholder': { ...EDITS, enabled: onThemeLayout, ...at('insert/placeholder', 'placeholders', 1) },
  'insert-content-placeholder': { ...EDITS, enabled: onThemeLayout, ...at('insert/placeholder', 'placeholders', 2) },
  'insert-image-placeholder': { ...EDITS, enabled: onThemeLayout, ...at('insert/placeholder', 'placeholders', 3) },

  // ——— Slide
  'new-slide': { ...EDITS, enabled: both(editable, outsideTheme), ...at('slide', 'new', 1) },
  'add-slide': { ...EDITS, enabled: both(editable, outsideTheme), ...at('slide', 'new', 2) },
  'add-section': { ...EDITS, enabled: slideEditable, ...at('slide', 'new', 3) },
  'delete-slide': {
    ...EDITS,
    enabled: slideEditable,
    // One command serves slides and sections. The selection changes the words, while the id and
    // the rule stay the same, so whatever runs the command has to look at the selection itself.
    menuLabel: ({ hasSectionSelection }, words) => (hasSectionSelection ? text.menus.deleteSection : words),
    ...at('slide', 'slides', 1, { keyShown: false }), // the key is the one of "delete"
  },
  'toggle-skipped': {
    ...EDITS,
    enabled: slideEditable,
    // The usual words are for skipping; the others are for taking that back. Both directions run
    // under one id.
    menuLabel: ({ slidesSkipped }, words) => (slidesSkipped ? text.menus.unskipSlide : words),
    ...at('slide', 'slides', 2),
  },
  'move-slide-up': {
    ...EDITS,
    enabled: both(slideEditable, flag('canMoveSlideUp')),
    // Just the words depend on the section. Whether there is room to move is told by
    // `canMoveSlideUp` in both cases.
    menuLabel: ({ hasSectionSelection }, words) => (hasSectionSelection ? text.menus.moveSectionUp : words),
    ...at('slide', 'order', 1),
  },
  'move-slide-down': {
    ...EDITS,
    enabled: both(slideEditable, flag('canMoveSlideDown')),
    // The counterpart of moving up, with a flag of its own: a state with `canMoveSlideUp` false
    // and `canMoveSlideDown` true offers this one alone.
    menuLabel: ({ hasSectionSelection }, words) => (hasSectionSelection ? text.menus.moveSectionDown : words),
    ...at('slide', 'order', 2),
  },
  'change-layout': { ...AGENT_EDITS, enabled: slideEditable },
  'reset-slide-to-layout': { ...AGENT_EDITS, enabled: slideEditable },
  'save-slide-as-layout': { ...EDITS, enabled: both(slideEditable, managesThemes), ...at('slide', 'layout', 1) },
  'go-to-slide': { ...VIEWS, enabled: both(outsideTheme, flag('hasSlides')), ...at('slide/go-to', 'number', 1) },
  'next-slide': { ...VIEWS, enabled: slideAvailable, ...at('slide/go-to', 'neighbours', 1) },
  'previous-slide': { ...VIEWS, enabled: slideAvailable, ...at('slide/go-to', 'neighbours', 2) },
  'first-slide': { ...VIEWS, enabled: slideAvailable, ...at('slide/go-to', 'ends', 1) },
  'last-slide': { ...VIEWS, enabled: slideAvailable, ...at('slide/go-to', 'ends', 2) },

  // ——— Object
  'edit-text': {
    ...SELECTION,
    // Begins editing, so it is off once `editingText` is true, and on the light table as well. It
    // differs from "edit-selection" in the last condition, which wants a selection whose text can
    // be edited.
    enabled: (state, may) =>
      may.canvasEditable && !state.editingText && !state.lightTable && state.canEditTextSelection,
    ...at('object', 'text', 1),
  },
  'edit-selection': {
    ...MENU_EDITS,
    selection: true,
    // The wider sibling of "edit-text": an object selection is enough, whether or not it has text
    // to edit. It has no placement and isn't in the palette, so neither menus nor search lead to
    // it.
    enabled: (state, may) => may.canvasEditable && !state.editingText && !state.lightTable && state.hasObjectSelection,
  },
  'toggle-object-lock': {
    ...SELECTION,
    enabled: onSelection('canToggleObjectLock'),
    // Leaves the usual words aside, as both directions have their own in `text.menus`: true gives
    // the words for unlocking, false those for locking. The usual ones remain for places that
    // don't ask for a menu label.
    menuLabel: ({ objectSelectionAllLocked }) => (objectSelectionAllLocked ? text.menus.unlock : text.menus.lock),
    ...at('object', 'state', 1),
  },
  'toggle-object-hidden': {
    ...SELECTION,
    enabled: onSelection('canToggleObjectHidden'),
    // Here the usual words already name one direction, so they are replaced just while the
    // selection is hidden.
    menuLabel: ({ objectSelectionHidden }, words) => (objectSelectionHidden ? text.menus.show : words),
    ...at('object', 'state', 2),
  },
  'use-as-mask': {
    ...SELECTION,
    enabled: onSelection('canUseAsMask'),
    ...at('object', 'shape', 1, {
      mark: { type: 'checkbox', checked: ({ state }) => state.objectSelectionIsMask },
    }),
  },
  'mask-with-selection': { ...SELECTION, enabled: onSelection('canMaskWithSelection'), ...at('object', 'shape', 2) },
  'edit-anchor-point': { ...SELECTION, enabled: onSelection('canEditAnchorPoint'), ...at('object', 'shape', 3) },
  'unite-shapes': { ...SELECTION, enabled: onSelection('canMergeShapes'), ...at('object/combine', 'shapes', 1) },
  'subtract-shapes': { ...SELECTION, enabled: onSelection('canMergeShapes'), ...at('object/combine', 'shapes', 2) },
  'intersect-shapes': { ...SELECTION, enabled: onSelection('canMergeShapes'), ...at('object/combine', 'shapes', 3) },
  'exclude-shapes': { ...SELECTION, enabled: onSelection('canMergeShapes'), ...at('object/combine', 'shapes', 4) },
  'render-picture': { ...SELECTION, enabled: onSelection('canRenderPicture'), ...at('object', 'content', 1) },
  'convert-chart': { ...SELECTION, enabled: onSelection('canConvertChart'), ...at('object', 'content', 2) },
  'reveal-in-media': {
    ...VIEWS,
    selection: true,
    // Shows something and changes nothing, hence `VIEWS` with `selection` added and a rule written
    // out without a condition on editing.
    enabled: (state, may) => may.objectsAvailable && state.canRevealInMedia,
    ...at('object', 'content', 3),
  },
  'reveal-in-next-step': {
    ...SELECTION,
    enabled: animates('canRevealObjectSelection'),
    ...at('object', 'animation', 1),
  },
  'repeat-last-effect': { ...SELECTION, enabled: animates('canRepeatLastEffect'), ...at('object', 'animation', 2) },
  'move-tool': {
    ...VIEWS,
    enabled: usesSpaceTool,
    ...at(
      'object',
      'space',
      1,
      radio(({ manipulatorTool }) => manipulatorTool === 'move'),
    ),
  },
  'rotate-tool': {
    ...VIEWS,
    enabled: usesSpaceTool,
    ...at(
      'object',
      'space',
      2,
      radio(({ manipulatorTool }) => manipulatorTool === 'rotate'),
    ),
  },
  'scale-tool': {
    ...VIEWS,
    enabled: usesSpaceTool,
    ...at(
      'object',
      'space',
      3,
      radio(({ manipulatorTool }) => manipulatorTool === 'scale'),
    ),
  },
  'reset-to-layout': { ...SELECTION, enabled: onSelection('canResetToLayout'), ...at('object', 'layout', 1) },
  'add-to-layout-as-artwork': {
    ...SELECTION,
    enabled: onSelection('canAddToLayoutAsArtwork'),
    ...at('object', 'layout', 2),
  },
  'add-to-layout-as-placeholder': {
    ...SELECTION,
    enabled: onSelection('canAddToLayoutAsPlaceholder'),
    ...at('object', 'layout', 3),
  },
  'transform-objects': { ...AGENT_EDITS, keepsTransport: true, enabled: (_, may) => may.canvasEditable },
  'auto-size': { ...AGENT_EDITS, keepsTransport: true, enabled: (_, may) => may.canvasEditable },
  'reparent-objects': { ...AGENT_EDITS, enabled: (_, may) => may.canvasEditable },

  // ——— Format
  'edit-link': {
    ...MENU_EDITS,
    selection: true,
    // In comment mode the selection isn't available unless rich text is being edited, so this goes
    // off with the comments and comes back as soon as words are edited.
    enabled: (state, may) => may.slideEditable && may.selectionAvailable && state.canEditLink,
    // A selection that has a link already gets "Edit link…"; otherwise the usual words stand. The
    // command is the same in both cases.
    menuLabel: ({ selectionLinked }, words) => (selectionLinked ? text.menus.editLink : words),
    ...at('format', 'link', 1),
  },
  'list-none': { ...WORDS, enabled: removesList, ...at('format/lists', 'lists', 1) },
  'list-bullet': { ...WORDS, enabled: makesList, ...at('format/lists', 'lists', 2) },
  'list-number': { ...WORDS, enabled: makesList, ...at('format/lists', 'lists', 3) },
  'list-indent': { ...WORDS, enabled: both(editable, flag('canIndentList')), ...at('format/lists', 'lists', 4) },
  'list-outdent': { ...WORDS, enabled: both(editable, flag('canOutdentList')), ...at('format/lists', 'lists', 5) },
  'format-bold': { ...WORDS, enabled: stylesWords, ...at('format/font', 'styles', 1) },
  'format-italic': { ...WORDS, enabled: stylesWords, ...at('format/font', 'styles', 2) },
  'format-highlight': { ...WORDS, enabled: stylesWords, ...at('format/font', 'styles', 3) },
  'format-strikethrough': { ...WORDS, enabled: stylesWords, ...at('format/font', 'styles', 4) },
  'format-code': { ...WORDS, enabled: stylesWords, ...at('format/font', 'styles', 5) },
  'format-superscript': { ...WORDS, enabled: stylesWords, ...at('format/font', 'baseline', 1) },
  'format-subscript': { ...WORDS, enabled: stylesWords, ...at('format/font', 'baseline', 2) },
  'add-row-above': { ...MENU_EDITS, enabled: onSelection('canAddTableTracks'), ...at('format/table', 'add', 1) },
  'add-row-below': { ...MENU_EDITS, enabled: onSelection('canAddTableTracks'), ...at('format/table', 'add', 2) },
  'add-column-before': { ...MENU_EDITS, enabled: onSelection('canAddTableTracks'), ...at('format/table', 'add', 3) },
  'add-column-after': { ...MENU_EDITS, enabled: onSelection('canAddTableTracks'), ...at('format/table', 'add', 4) },
  'delete-row': { ...MENU_EDITS, enabled: onSelection('canDeleteTableRow'), ...at('format/table', 'delete', 1) },
  'delete-column': { ...MENU_EDITS, enabled: onSelection('canDeleteTableColumn'), ...at('format/table', 'delete', 2) },
  'copy-style': {
    ...VIEWS,
    selection: true,
    // Copying needs no right to edit, so `editable` isn't asked for here. Pasting the style is an
    // edit and has its own row and flag.
    enabled: (state, may) => may.selectionAvailable && state.canCopyStyle,
    ...at('format', 'style', 1),
  },
  'paste-style': { ...SELECTION, enabled: onSelection('canPasteStyle'), ...at('format', 'style', 2) },
  'clear-style': { ...SELECTION, enabled: onSelection('canClearStyle'), ...at('format', 'style', 3) },
  'copy-animation': {
    ...VIEWS,
    selection: true,
    // Needs a slide and objects on it, and is off while text is edited. Like "copy-style" it is no
    // edit, whereas "paste-animation" is one.
    enabled: (state, may) => may.slideAvailable && may.objectsAvailable && !state.editingText && state.canCopyAnimation,
    ...at('format', 'animation', 1),
  },
  'paste-animation': { ...SELECTION, enabled: animates('canPasteAnimation'), ...at('format', 'animation', 2) },
  'use-default-text-style': {
    ...SELECTION,
    enabled: onSelection('hasTextObjectSelection'),
    ...at('format', 'text-boxes', 1),
  },
  'clear-default-text-style': { ...EDITS, enabled: editable, ...at('format', 'text-boxes', 2) },
  'change-theme': { ...EDITS, enabled: managesThemes, ...at('format', 'theme', 1) },
  'new-theme': { ...MENU_EDITS, enabled: managesThemes, ...at('format', 'theme', 2) },
  'rename-theme': { ...MENU_EDITS, enabled: onSelectedTheme, ...at('format', 'theme', 3) },
  'delete-theme': { ...MENU_EDITS, enabled: withAnotherTheme, ...at('format', 'theme', 4) },
  'import-theme': { ...EDITS, enabled: inWindow },
  'export-theme': { ...MENU_VIEWS, enabled: onSelectedTheme, ...at('format', 'theme', 5) },
  'publish-theme': {
    ...VIEWS,
    enabled: both(onSelectedTheme, (_, may) => may.outputAvailable),
    ...at('format', 'theme', 6),
  },
  'move-layout-to-theme': { ...MENU_EDITS, enabled: both(onThemeLayout, withAnotherTheme) },
  'duplicate-layout-to-theme': { ...MENU_EDITS, enabled: both(onThemeLayout, withAnotherTheme) },
  'change-slide-size': { ...AGENT_EDITS, enabled: managesThemes },
  'apply-background-to-all-slides': {
    ...AGENT_EDITS,
    // Touches slides and themes alike, so it wants an editable slide and `canManageThemes`. It
    // also needs `singleSlide`, which the other commands for the agent don't ask for.
    enabled: (state, may) => may.slideEditable && state.singleSlide && state.canManageThemes,
  },
  'use-computer-font': { ...AGENT_EDITS, enabled: managesThemes },

  // ——— Arrange
  'bring-to-front': { ...SELECTION, enabled: onSelection('hasObjectSelection'), ...at('arrange', 'order', 1) },
  'bring-forward': { ...SELECTION, enabled: onSelection('hasObjectSelection'), ...at('arrange', 'order', 2) },
  'send-backward': { ...SELECTION, enabled: onSelection('hasObjectSelection'), ...at('arrange', 'order', 3) },
  'send-to-back': { ...SELECTION, enabled: onSelection('hasObjectSelection'), ...at('arrange', 'order', 4) },
  'align-left': arrange('align-left', at('arrange/align', 'across', 1)),
  'align-center': arrange('align-center', at('arrange/align', 'across', 2)),
  'align-right': arrange('align-right', at('arrange/align', 'across', 3)),
  'align-top': arrange('align-top', at('arrange/align', 'down', 1)),
  'align-middle': arrange('align-middle', at('arrange/align', 'down', 2)),
  'align-bottom': arrange('align-bottom', at('arrange/align', 'down', 3)),
  'distribute-horizontally': arrange('distribute-horizontally', at('arrange/distribute', 'distribute', 1)),
  'distribute-vertically': arrange('distribute-vertically', at('arrange/distribute', 'distribute', 2)),
  'match-width': arrange('match-width', at('arrange/match-size', 'size', 1)),
  'match-height': arrange('match-height', at('arrange/match-size', 'size', 2)),
  'match-width-and-height': arrange('match-width-and-height', at('arrange/match-size', 'size', 3)),
  'fit-to-slide': { ...SELECTION, enabled: onSelection('canFitObjectSelection'), ...at('arrange', 'align', 4) },
  'flip-horizontally': { ...SELECTION, enabled: onSelection('canFlipObjects'), ...at('arrange', 'flip', 1) },
  'flip-vertically': { ...SELECTION, enabled: onSelection('canFlipObjects'), ...at('arrange', 'flip', 2) },
  'group-objects': { ...SELECTION, enabled: onSelection('canGroupObjects'), ...at('arrange', 'group', 1) },
  'ungroup-objects': { ...SELECTION, enabled: onSelection('canUngroupObjects'), ...at('arrange', 'group', 2) },

  // ——— View
  'toggle-sidebar': {
    ...VIEWS,
    enabled: inPresentationWindow,
    ...showOrHide('sidebarVisible'),
    ...at('view', 'sidebar', 1),
  },
  'navigator-view': {
    ...VIEWS,
    enabled: inPresentationWindow,
    ...at(
      'view',
      'sidebar',
      2,
      radio(({ sidebarView }) => sidebarView === 'navigator'),
    ),
  },
  'outline-view': {
    ...VIEWS,
    enabled: inPresentationWindow,
    ...at(
      'view',
      'sidebar',
      3,
      radio(({ sidebarView }) => sidebarView === 'outline'),
    ),
  },
  'agent-view': {
    ...VIEWS,
    enabled: both(inPresentationWindow, flag('showAiTools')),
    ...at('view', 'sidebar', 4, { ...radio(({ sidebarView }) => sidebarView === 'agent'), ...withAiTools }),
  },
  'light-table-view': {
    ...VIEWS,
    enabled: outsideTheme,
    ...at('view', 'sidebar', 5, { mark: { type: 'checkbox', checked: ({ state }) => state.lightTable } }),
  },
  'toggle-notes-pane': {
    ...VIEWS,
    enabled: onSlides,
    ...showOrHide('notesPaneVisible'),
    ...at('view', 'under-canvas', 1),
  },
  'toggle-timing': {
    ...VIEWS,
    keepsTransport: true,
    enabled: both(outsideTheme, ({ timingVisible, canShowTiming }) => timingVisible || canShowTiming),
    ...showOrHide('timingVisible'),
    ...at('view', 'under-canvas', 2),
  },
  'toggle-filmstrip': {
    ...VIEWS,
    enabled: onSlides,
    ...showOrHide('filmstripVisible'),
    ...at('view', 'under-canvas', 3),
  },
  'toggle-properties-pane': {
    ...VIEWS,
    enabled: inPresentationWindow,
    ...showOrHide('propertiesPaneVisible'),
    ...at('view', 'panes', 1),
  },
  'toggle-comments': {
    ...VIEWS,
    enabled: onSlides,
    ...showOrHide('commentMode'),
    ...at('view', 'panes', 2),
  },
  'open-comments': { ...MENU_VIEWS, enabled: onSlides },
  'toggle-media': {
    ...VIEWS,
    enabled: inPresentationWindow,
    ...showOrHide('mediaPaneVisible'),
    ...at('view', 'media', 1),
  },
  'place-media-beside': {
    ...VIEWS,
    enabled: inPresentationWindow,
    ...at(
      'view',
      'media',
      2,
      radio(({ mediaBeside }) => mediaBeside),
    ),
  },
  'place-media-below': {
    ...VIEWS,
    enabled: inPresentationWindow,
    ...at(
      'view',
      'media',
      3,
      radio(({ mediaBeside }) => !mediaBeside),
    ),
  },
  'toggle-layers': {
    ...VIEWS,
    enabled: inPresentationWindow,
    ...showOrHide('layersVisible'),
    ...at('view', 'layers', 1),
  },
  'place-layers-beside': {
    ...VIEWS,
    enabled: inPresentationWindow,
    ...at(
      'view',
      'layers',
      2,
      radio(({ layersBeside }) => layersBeside),
    ),
  },
  'place-layers-below': {
    ...VIEWS,
    enabled: inPresentationWindow,
    ...at(
      'view',
      'layers',
      3,
      radio(({ layersBeside }) => !layersBeside),
    ),
  },
  'toggle-rulers': { ...VIEWS, enabled: onCanvas, ...showOrHide('rulersVisible'), ...at('view', 'aids', 1) },
  'toggle-guides': { ...VIEWS, enabled: onCanvas, ...showOrHide('guidesVisible'), ...at('view', 'aids', 2) },
  'toggle-grid': { ...VIEWS, enabled: onCanvas, ...showOrHide('gridVisible'), ...at('view', 'aids', 3) },
  'toggle-wireframes': { ...VIEWS, enabled: onCanvas, ...showOrHide('wireframesVisible'), ...at('view', 'aids', 4) },
  'toggle-collaborator-pointers': {
    ...VIEWS,
    enabled: onCanvas,
    ...showOrHide('collaboratorPointersVisible'),
    ...at('view', 'aids', 5),
  },
  'zoom-in': { ...VIEWS, enabled: available, ...at('view/zoom', 'steps', 1) },
  'zoom-out': { ...VIEWS, enabled: available, ...at('view/zoom', 'steps', 2) },
  'zoom-reset': { ...VIEWS, enabled: onCanvas, ...at('view/zoom', 'fit', 1) },
  'zoom-fit': { ...VIEWS, enabled: onCanvas, ...at('view/zoom', 'fit', 2) },
  'zoom-fit-content': { ...VIEWS, enabled: both(onCanvas, flag('hasSlide')), ...at('view/zoom', 'fit', 3) },
  'zoom-to-selection': {
    ...VIEWS,
    selection: true,
    enabled: both(onCanvas, flag('hasObjectSelection')),
    ...at('view/zoom', 'fit', 4),
  },
  'edit-theme': {
    ...VIEWS,
    // The same command enters the theme and leaves it, so the rule must not be `outsideTheme`:
    // that would leave no way back out. While a version is shown it is off.
    enabled: (state, may) => may.available && !state.versionShown,
    // Tells the two directions apart: in theme mode the words are those for leaving.
    menuLabel: ({ themeMode }, words) => (themeMode ? text.menus.exitTheme : words),
    ...at('view', 'theme', 1),
  },
  'command-palette': { ...MENU_VIEWS, enabled: inWindow, ...at('view', 'window', 1) },
  'toggle-full-screen': {
    ...HOST,
    enabled: always,
    ...at('view', 'window', 2, {
      // Has to be `words` of the placement and not a `menuLabel`, because `fullScreen` is known to
      // the `MenuView` alone. So `commandMenuLabel` gives the usual words for this command even in
      // full screen.
      words: ({ fullScreen }, label) => (fullScreen ? text.menus.exitFullScreen : label),
    }),
  },

  // ——— Present
  'present-current': { ...VIEWS, enabled: presents, ...at('present', 'present', 1) },
  present: { ...VIEWS, enabled: presents, ...at('present', 'present', 2) },
  'present-full-screen': { ...VIEWS, enabled: presents, ...at('present', 'present', 3) },
  'present-in-window': { ...VIEWS, enabled: presents, ...at('present', 'present', 4) },
  rehearse: { ...VIEWS, enabled: presents, ...at('present', 'rehearse', 1) },
  'render-all': { ...VIEWS, enabled: both(available, flag('canRenderAll3d')), ...at('present', 'render', 1) },

  // ——— Help and the application itself
  help: { ...HOST, enabled: always, ...at('help', 'help', 1) },
  'keyboard-shortcuts': { ...VIEWS, enabled: inPresentationWindow, ...at('help', 'help', 2) },
  'toggle-info-view': {
    ...VIEWS,
    // Null is the one value that turns it off. A test for truth would be wrong here, since with
    // false the view is there but hidden, which is when one wants to show it.
    enabled: ({ infoViewVisible }) => infoViewVisible !== null,
    ...showOrHide('infoViewVisible'),
    ...at('help', 'help', 3),
  },
  'getting-started': { ...HOST, enabled: always, ...at('help', 'learn', 1) },
  'whats-new': { ...HOST, enabled: always, ...at('help', 'learn', 2) },
  'report-bug': { ...HOST, enabled: always, ...at('help', 'feedback', 1) },
  'request-feature': { ...HOST, enabled: always, ...at('help', 'feedback', 2) },
  'check-for-updates': {
    ...HOST,
    enabled: always,
    menus: [
      { menu: 'application', group: 'about', order: 2, platform: 'macos' },
      { menu: 'help', group: 'about', order: 1, platform: 'other' },
    ],
  },
  about: {
    ...HOST,
    enabled: always,
    menus: [
      { menu: 'application', group: 'about', order: 1, platform: 'macos' },
      { menu: 'help', group: 'about', order: 2, platform: 'other' },
    ],
  },
  'controls-gallery': { ...HOST, enabled: always, ...at('developer', 'developer', 1) },
} satisfies Readonly<Record<AppCommandId, Omit<CommandRecord, 'keys'>>>;

/** The commands that the host runs itself. */
export type HostCommandId = {
  /**
   * Maps each id to itself or to `never`, and the index after it joins them into a union, from
   * which `never` drops out: "open-recent" stays, "save" goes. "save-copy" stays too, though the
   * palette offers it. This works because the rows keep their exact types. Those made by `arrange`
   * have the general type, where `main` is optional, and so don't match, as they shouldn't.
   */
  [Id in AppCommandId]: (typeof records)[Id] extends { readonly main: true } ? Id : never;
}[AppCommandId];

/** In the order in which commands are listed. */
export const APP_COMMANDS: Readonly<Record<AppCommandId, CommandRecord>> = Object.fromEntries(
  Object.entries(COMMAND_KEYS).map(([id, keys]) => {
    // `Object.entries` gives the ids as plain strings, hence the cast. The lookup finds a row for
    // each of them because `records` is checked against `AppCommandId`.
    const record = records[id as AppCommandId];
    // Commands without keys keep the row itself; the others get a copy with `keys` added, so
    // `records` is never changed. An entry `{}` has no names, its length is 0, and the row passes
    // through as it is.
    return [id, Object.keys(keys).length > 0 ? { ...record, keys } : record];
  }),
) as Record<AppCommandId, CommandRecord>;

/**
 * Keeps the order of `COMMAND_KEYS`, since objects list such names in the order in which they were
 * added. Reordering the keys there therefore reorders everything that goes through this list.
 */
export const COMMAND_IDS = Object.keys(APP_COMMANDS) as readonly AppCommandId[];

/**
 * For values whose type isn't known, such as an id that comes as a plain string. Look here before
 * using one with `commandEnabled` or `commandMenuLabel`, which take the id for granted and throw
 * when there is no such command.
 */
export function isCommandId(value: unknown): value is AppCommandId {
  // `hasOwn` rather than `in`, because every object inherits names such as "toString", which would
  // otherwise pass as commands. The type is tested first since a property name is made from
  // whatever is given: the list `['save']` would turn into "save" and be found.
  return typeof value === 'string' && Object.hasOwn(APP_COMMANDS, value);
}

/**
 * The one place here where a rule is run. It answers for the command alone and doesn't consider
 * whether a menu shows the item or hides it.
 */
export function commandEnabled(id: AppCommandId, state: MenuState): boolean {
  // Both arguments come from the same state, so a rule can't see an availability that belongs to
  // an older one. It is worked out anew on each call. With a slide and `loading` true, "present"
  // can run and "export-pdf" can't.
  return APP_COMMANDS[id].enabled(state, commandAvailability(state));
}

/** The command as menus call it, whatever the window shows. */
export function commandMenuText(id: AppCommandId): string {
  // The annotation lets `menu` be read from entries that don't have it. Its default is the label,
  // so a command needs separate words for menus just where the two differ. The text is looked up
  // on each call and not kept in the table.
  const { label, menu = label }: { readonly label: string; readonly menu?: string } = text.commands[id];
  return menu;
}

/**
 * Takes the words for menus and lets the state change them. The `words` of a placement aren't
 * applied here, so "export-pdf" gets its general name and not the one from the export menu.
 */
export function commandMenuLabel(id: AppCommandId, state: MenuState): string {
  const words = commandMenuText(id);
  // Covers two cases: a row without `menuLabel` gives undefined and falls back to the plain words,
  // and one that has it decides for itself, often by returning the words it was given. "edit-link"
  // shows both: with `selectionLinked` true it gives "Edit link…", with false it hands `words`
  // back.
  return APP_COMMANDS[id].menuLabel?.(state, words) ?? words;
}

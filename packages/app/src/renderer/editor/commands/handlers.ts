/**
 * What each command does in the editor: a function, `host` for those that the application runs itself, or `later` for
 * those that can't run yet and so are shown nowhere. A command that is missing here doesn't compile.
 */
import type { AppCommandId } from '@velmora/core/interface/commands/command-keys';
import { APP_COMMANDS, type HostCommandId } from '@velmora/core/interface/commands/command-catalogue';
import type { AgentCommand, EditorCommand } from '../../../shared/editor-commands.ts';
import { toggleInfoView } from '../../kit/stored/info-view-state.ts';
import { openThemeChooser } from '../../theme-picker/welcome-store.ts';
import { presentationsBridge, runtimeNow } from '../state/editor-page.ts';
import { zoomIn, zoomOut, zoomTo } from '../state/zoom-store.ts';
import { askAgent, toggleAgent } from './agent.ts';
import { copySelectedAnimation, pasteAnimation, repeatLastEffect, revealSelection } from './animation.ts';
import { arrange, fitToSlide, flip, restack } from './arrange.ts';
import { copySelection, cutSelection } from './clipboard/copy.ts';
import { paste, pastePlainText } from './clipboard/paste.ts';
import { copyStyle, pasteStyle } from './clipboard/styles.ts';
import { openPalette, openShortcuts } from './command-panels.ts';
import { openCodePictureSheet, renderPictures } from './code-pictures.ts';
import { combine, maskWithSelection, toggleMask } from './combine.ts';
import type { CommandHandler } from './command-request.ts';
import { openComments, toggleComments } from './comments.ts';
import { convertChart } from './convert-chart.ts';
import { exportSlides } from './exports.ts';
import { openMovieExport } from './movie-export.ts';
import { clearStyle, editInPlace, editText, formatWords, insertField, listWords } from './edit-words.ts';
import { goToMatch, openFinder } from './find.ts';
import { openModelSheet } from './generate-model.ts';
import { selectAll, selectAllSlides, turnHistory } from './history.ts';
import { armTool, drawPath, insertChart, insertCode, insertImageFrame, insertTable, toggleLibrary } from './insert.ts';
import {
  deleteSelection,
  duplicateSelection,
  editAnchorPoint,
  groupObjects,
  resetObjects,
  reparentObjects,
  toggleHidden,
  toggleLock,
  transformObjects,
  ungroupObjects,
} from './objects.ts';
import { changeLayout, openAddSlide, openSaveSlide, sendEditedLayout } from './layouts.ts';
import { toggleLightTable } from './light-table.ts';
import { requestLinkEdit } from './links.ts';
import { revealInMedia, reviewUnusedMedia } from './media-library.ts';
import { importModels, insertMedia } from './place-media.ts';
import { presentCurrent, presentFromStart } from './present.ts';
import { renderAll } from './render-all.ts';
import { askForName, openInObsidian, revealPresentation } from './presentation-folder.ts';
import { addSection } from './sections.ts';
import { deleteSlides, goToSlide, moveSlides, newSlide, openGoToSlide, resetSlides, toggleSkipped } from './slides.ts';
import { changeTracks } from './tables.ts';
import { changeAutoSize, clearTextBoxLook, useTextBoxLook } from './text-boxes.ts';
import { addToLayout, applyBackgroundToAll, insertPlaceholder, toggleThemeEditing } from './theme-editing.ts';
import {
  changeSlideSize,
  deleteTheme,
  exportUsedTheme,
  importTheme,
  newTheme,
  openThemeChange,
  renameUsedTheme,
} from './themes.ts';
import { savePresentation } from './unsaved-changes.ts';
import { openSaveVersion, toggleVersionHistory } from './versions.ts';
import { openThemePublishing } from './publish-theme.ts';
import { openViewLink } from './view-link.ts';
import { openWebVideo } from './web-videos.ts';
import { draftNotes, proofreadPresentation, reviseText } from './writing-tools.ts';
import {
  checkAccessibility,
  chooseManipulator,
  fitCanvas,
  fitSlide,
  placeLayers,
  placeMediaPane,
  showPresentationSettings,
  showSidebar,
  toggleLayers,
  toggleMedia,
  toggleNotes,
  toggleUi,
  toggleView,
} from './views.ts';

/** The menus of the host offer just those that are functions here. */
type Handlers = Readonly<
  Record<EditorCommand, CommandHandler> & Record<HostCommandId, 'host'> & Record<AgentCommand, 'agents'>
>;

/**
 * Entries come in three forms. A bare name, such as `savePresentation`, is the handler itself. A
 * call such as `armTool('text')` or `goToMatch(1)` runs once, when this module loads, and what it
 * returns is the handler, so its arguments can't depend on what is selected or open later. An
 * arrow function puts off a call that does its work at once. `satisfies` also refuses ids that no
 * command has, yet leaves each entry its own narrow type, so that 'host' and functions can be told
 * apart. For a new presentation, a theme key that isn't a string counts as null.
 */
export const HANDLERS = {
  // ——— File
  'new-presentation': ({ words }) =>
    openThemeChooser(
      runtimeNow().snapshot !== null,
      typeof words?.['themeKey'] === 'string' ? words['themeKey'] : null,
    ),
  'browse-themes': 'host',
  'open-presentation': () => presentationsBridge().openPresentation(),
  'open-recent': 'host',
  save: savePresentation,
  'save-copy': 'host',
  'rename-presentation': askForName,
  'save-version': openSaveVersion,
  'toggle-version-history': toggleVersionHistory,
  'presentation-settings': showPresentationSettings,
  'clean-up-media': reviewUnusedMedia,
  'reveal-presentation': revealPresentation,
  'open-in-obsidian': openInObsidian,
  'check-accessibility': checkAccessibility,
  'export-pdf': exportSlides('pdf'),
  'export-pngs': exportSlides('png'),
  'export-pptx': exportSlides('pptx'),
  'export-movie': openMovieExport,
  'share-link': openViewLink,
  'open-settings': 'host',

  // ——— Edit
  undo: () => turnHistory('undo'),
  // The arrow function is needed here: `turnHistory` acts as soon as it is called, unlike makers
  // of handlers such as `goToMatch`, so a bare call would turn the history while the module loads
  // and leave its result as the handler. Undo and redo are also both in WITHIN_EDITS, and so don't
  // end an open text first.
  redo: () => turnHistory('redo'),
  cut: cutSelection,
  copy: copySelection,
  paste,
  'paste-and-match-style': pastePlainText,
  'duplicate-slide': duplicateSelection,
  delete: deleteSelection,
  'select-all': selectAll,
  'select-all-slides': selectAllSlides,
  find: openFinder(false),
  'find-next': goToMatch(1),
  'find-previous': goToMatch(-1),
  'find-replace': openFinder(true),
  'ask-agent': askAgent,
  proofread: reviseText('proofread'),
  rewrite: reviseText('rewrite'),
  shorten: reviseText('shorten'),
  translate: reviseText('translate'),
  'draft-notes': draftNotes,
  'proofread-presentation': proofreadPresentation,

  // ——— Insert
  'insert-text': armTool('text'),
  'insert-table': insertTable,
  'insert-chart': insertChart,
  'insert-code-block': insertCode,
  'insert-rectangle': armTool('rectangle'),
  'insert-ellipse': armTool('ellipse'),
  'shape-library': toggleLibrary('shape'),
  'draw-path': drawPath,
  'icon-library': toggleLibrary('icon'),
  'insert-line': armTool('line'),
  'insert-curved-line': armTool('curved-line'),
  'insert-bent-line': armTool('bent-line'),
  'insert-media': insertMedia,
  'insert-web-video': () => openWebVideo(),
  'generate-image': insertImageFrame,
  'insert-equation': () => openCodePictureSheet({ type: 'latex' }),
  'insert-diagram': () => openCodePictureSheet({ type: 'mermaid' }),
  'import-model': importModels,
  'generate-model': openModelSheet,
  'insert-slide-number': insertField,
  'insert-slide-count': insertField,
  'insert-date': insertField,
  'insert-footer': insertField,
  'insert-title-placeholder': insertPlaceholder('title'),
  'insert-content-placeholder': insertPlaceholder('body'),
  'insert-image-placeholder': insertPlaceholder('image'),

  // ——— Slide
  'new-slide': newSlide,
  'add-slide': openAddSlide,
  'add-section': addSection,
  'delete-slide': deleteSlides,
  'toggle-skipped': toggleSkipped,
  'move-slide-up': moveSlides(-1),
  'move-slide-down': moveSlides(1),
  'change-layout': changeLayout,
  'reset-slide-to-layout': resetSlides,
  'save-slide-as-layout': openSaveSlide,
  'go-to-slide': openGoToSlide,
  'next-slide': () => goToSlide('next'),
  'previous-slide': () => goToSlide('previous'),
  'first-slide': () => goToSlide('first'),
  'last-slide': () => goToSlide('last'),

  // ——— Object
  'edit-text': editText,
  'edit-selection': editInPlace,
  'toggle-object-lock': toggleLock,
  'toggle-object-hidden': toggleHidden,
  'use-as-mask': toggleMask,
  'mask-with-selection': maskWithSelection,
  'edit-anchor-point': editAnchorPoint,
  'unite-shapes': combine('unite'),
  'subtract-shapes': combine('subtract'),
  'intersect-shapes': combine('intersect'),
  'exclude-shapes': combine('exclude'),
  'render-picture': renderPictures,
  'convert-chart': convertChart,
  'reveal-in-media': revealInMedia,
  'reveal-in-next-step': revealSelection,
  'repeat-last-effect': repeatLastEffect,
  'move-tool': chooseManipulator('move'),
  'rotate-tool': chooseManipulator('rotate'),
  'scale-tool': chooseManipulator('scale'),
  'reset-to-layout': resetObjects,
  'add-to-layout-as-artwork': addToLayout('addToLayoutAsArtwork'),
  'add-to-layout-as-placeholder': addToLayout('addToLayoutAsPlaceholder'),
  'transform-objects': transformObjects,
  'auto-size': changeAutoSize,
  'reparent-objects': reparentObjects,

  // ——— Format
  'edit-link': requestLinkEdit,
  'list-none': listWords('none'),
  'list-bullet': listWords('bullet'),
  'list-number': listWords('number'),
  'list-indent': listWords('indent'),
  'list-outdent': listWords('outdent'),
  'format-bold': formatWords('bold'),
  'format-italic': formatWords('italic'),
  'format-highlight': formatWords('highlight'),
  'format-strikethrough': formatWords('strikethrough'),
  'format-code': formatWords('code'),
  'format-superscript': formatWords('superscript'),
  'format-subscript': formatWords('subscript'),
  'add-row-above': changeTracks('row', 'before'),
  'add-row-below': changeTracks('row', 'after'),
  'add-column-before': changeTracks('column', 'before'),
  'add-column-after': changeTracks('column', 'after'),
  'delete-row': changeTracks('row'),
  'delete-column': changeTracks('column'),
  'copy-style': copyStyle,
  'paste-style': pasteStyle,
  'clear-style': clearStyle,
  'copy-animation': copySelectedAnimation,
  'paste-animation': pasteAnimation,
  'use-default-text-style': useTextBoxLook,
  'clear-default-text-style': clearTextBoxLook,
  'change-theme': openThemeChange,
  'new-theme': newTheme,
  'rename-theme': renameUsedTheme,
  'delete-theme': deleteTheme,
  'import-theme': importTheme,
  'export-theme': exportUsedTheme,
  'publish-theme': openThemePublishing,
  'move-layout-to-theme': sendEditedLayout('move'),
  'duplicate-layout-to-theme': sendEditedLayout('duplicate'),
  'change-slide-size': changeSlideSize,
  'apply-background-to-all-slides': applyBackgroundToAll,
  'use-computer-font': 'agents',

  // ——— Arrange
  'bring-to-front': restack('front'),
  'bring-forward': restack('forward'),
  'send-backward': restack('backward'),
  'send-to-back': restack('back'),
  'align-left': arrange('align-left'),
  'align-center': arrange('align-center'),
  'align-right': arrange('align-right'),
  'align-top': arrange('align-top'),
  'align-middle': arrange('align-middle'),
  'align-bottom': arrange('align-bottom'),
  'distribute-horizontally': arrange('distribute-horizontally'),
  'distribute-vertically': arrange('distribute-vertically'),
  'match-width': arrange('match-width'),
  'match-height': arrange('match-height'),
  'match-width-and-height': arrange('match-width-and-height'),
  'fit-to-slide': fitToSlide,
  'flip-horizontally': flip('horizontal'),
  'flip-vertically': flip('vertical'),
  'group-objects': groupObjects,
  'ungroup-objects': ungroupObjects,

  // ——— View
  'toggle-sidebar': toggleView('slidesVisible'),
  'navigator-view': showSidebar('navigator'),
  'outline-view': showSidebar('outline'),
  'agent-view': toggleAgent,
  'light-table-view': toggleLightTable,
  'toggle-notes-pane': toggleNotes,
  'toggle-timing': toggleUi('timelineVisible'),
  'toggle-filmstrip': toggleView('filmstripVisible'),
  'toggle-properties-pane': toggleUi('inspectorVisible'),
  'toggle-comments': toggleComments,
  'open-comments': openComments,
  'toggle-media': toggleMedia,
  'place-media-beside': placeMediaPane('beside'),
  'place-media-below': placeMediaPane('below'),
  'toggle-layers': toggleLayers,
  'place-layers-beside': placeLayers('beside'),
  'place-layers-below': placeLayers('below'),
  'toggle-rulers': toggleView('rulersVisible'),
  'toggle-guides': toggleUi('guidesVisible'),
  'toggle-grid': toggleUi('gridVisible'),
  'toggle-wireframes': toggleView('wireframesVisible'),
  'toggle-collaborator-pointers': toggleView('collaboratorPointersVisible'),
  'zoom-in': zoomIn,
  'zoom-out': zoomOut,
  'zoom-reset': () => zoomTo(1),
  'zoom-fit': fitSlide,
  'zoom-fit-content': fitCanvas('content'),
  'zoom-to-selection': fitCanvas('selection'),
  'edit-theme': toggleThemeEditing,
  'command-palette': openPalette,
  'toggle-full-screen': 'host',

  // ——— Present
  'present-current': presentCurrent(),
  present: presentFromStart,
  'present-full-screen': presentCurrent('fullScreen'),
  'present-in-window': presentCurrent('window'),
  rehearse: presentCurrent('rehearse'),
  'render-all': renderAll,

  // ——— Help and the application itself
  help: 'host',
  'keyboard-shortcuts': openShortcuts,
  'toggle-info-view': toggleInfoView,
  'getting-started': 'host',
  'whats-new': 'host',
  'report-bug': 'host',
  'request-feature': 'host',
  'check-for-updates': 'host',
  about: 'host',
  'controls-gallery': 'host',
} satisfies Handlers;

/** Those that act inside the open field or text, or leave it alone. Everything else ends it first. */
const WITHIN_EDITS: ReadonlySet<AppCommandId> = new Set([
  'save',
  'undo',
  'redo',
  'cut',
  'copy',
  'paste',
  'paste-and-match-style',
  'delete',
  'select-all',
  'edit-link',
  'proofread',
  'rewrite',
  'shorten',
  'translate',
  'clear-style',
  'add-row-above',
  'add-row-below',
  'add-column-before',
  'add-column-after',
  'delete-row',
  'delete-column',
  'toggle-sidebar',
  'toggle-notes-pane',
  'toggle-properties-pane',
  'toggle-layers',
  'toggle-media',
  'toggle-rulers',
  'toggle-guides',
  'toggle-grid',
  'toggle-info-view',
  'command-palette',
  'keyboard-shortcuts',
  'zoom-in',
  'zoom-out',
  'zoom-reset',
  'zoom-fit',
  'zoom-fit-content',
  'zoom-to-selection',
]);

/**
 * Two sources decide, and either is enough: the set above, or the entry of the command in the
 * catalogue. 'undo' is in the set, so the catalogue isn't asked. 'format-bold' isn't, so its
 * `keepsTransport` settles it. A new command that works on the words selected in an open text has
 * to be in one of the two, or the text is ended before it runs and that selection is gone. This
 * only answers the question; ending the edit is up to the caller.
 */
export const runsWithinEdits = (id: AppCommandId): boolean =>
  WITHIN_EDITS.has(id) || APP_COMMANDS[id].keepsTransport === 'words';

/** What they make is selected once it is there, and the next keys are meant for that. */
const SELECT_NEW: ReadonlySet<AppCommandId> = new Set([
  'new-slide',
  'duplicate-slide',
  'insert-chart',
  'generate-image',
  'group-objects',
  'ungroup-objects',
  'unite-shapes',
  'subtract-shapes',
  'intersect-shapes',
  'exclude-shapes',
]);

/**
 * Only a lookup: it selects nothing itself. 'insert-chart' gives true and 'insert-table' false,
 * and 'new-slide' true but 'add-slide' false. Unlike in HANDLERS, the compiler doesn't ask for an
 * entry here, so a new command counts as one that selects nothing new until its id is added to the
 * set. An id belongs there only if its handler really leaves what it made selected, since the keys
 * that follow are meant for that.
 */
export const selectsNew = (id: AppCommandId): boolean => SELECT_NEW.has(id);

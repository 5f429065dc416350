/**
 * What the window can do now, in one record that menus, buttons and keys go by. It is put together from parts that keep
 * their answer while what they look at is the same, and the host is told only when something differs.
 */
import { sameData } from '@velmora/core/base/data/plain-data';
import { DEFAULT_MENU_STATE, FOCUSED_LISTS, type MenuState } from '@velmora/core/interface/commands/menu-state';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { useSyncExternalStore } from 'react';
import { frontDialogTakesHistory, somethingStands, subscribeStanding } from '../../../kit/dialogs/dialog-stack.ts';
import { type EditorSession, editorSessions } from '../../../kit/editor-sessions.ts';
import { type FocusKind, focusKind } from '../../../kit/focus/focus-kind.ts';
import { organizationPolicyNow } from '../../../kit/stored/organization-policy.ts';
import { infoViewStore } from '../../../kit/stored/info-view-state.ts';
import { isRuntimeReadOnly, isThemeAwaited, type RuntimeState } from '../../../session/runtime-state.ts';
import { keptListedSlides } from '../../plans/listed-slides.ts';
import type { TableCell } from '../../plans/table-tracks.ts';
import { lastEffect, listedStep } from '../../state/animation/chosen-effects.ts';
import { drawnSlideNow } from '../../state/animation/seen-now.ts';
import { copiedAnimation } from '../../state/animation/copied-animation.ts';
import { editorBridge, windowSession, runtimeNow } from '../../state/editor-page.ts';
import { editorUi, editorUiStore } from '../../state/editor-ui-store.ts';
import { editorSettings } from '../../state/editor-settings.ts';
import { generatingObjects, subscribeImageGenerations } from '../../state/image-generations.ts';
import { mediaLibraryStore } from '../../state/media-library.ts';
import { timingList } from '../../state/timing-list.ts';
import { presentationThemes } from '../../state/presentation-themes.ts';
import { activeSlideOf, slideSizeOf } from '../../state/shown-objects.ts';
import { isThemeShown, shownLayoutOf } from '../../state/theme-editing.ts';
import { canRenderAll, unrenderedSpace } from '../../state/unrendered-space.ts';
import { versionsStore } from '../../state/versions.ts';
import { viewNow, viewStore } from '../../state/view-store.ts';
import { layersStandBeside } from '../../state/window-room.ts';
import { focusNow } from '../history.ts';
import { canDeleteVersions } from '../versions.ts';
import { animationStates } from './animation-states.ts';
import { historyStates } from './history-states.ts';
import { mediaStates } from './media-states.ts';
import { layoutStates } from './layout-states.ts';
import { objectCommandStates } from './object-states.ts';
import { pictureStates } from './picture-states.ts';
import { slideCommandStates } from './slide-states.ts';
import { changeableTable, tableStates } from './table-states.ts';
import { wordStates } from './word-states.ts';

/**
 * Each of these remembers one answer for the whole module, shared by every caller of
 * computedState. They are made before keepingInputs appears in the text, which works because
 * function declarations are hoisted.
 */
const objects = keepingInputs(objectCommandStates);
const pictures = keepingInputs(pictureStates);
const slides = keepingInputs(slideCommandStates);
const listed = keptListedSlides();
/**
 * The cell is no input here. Moving between cells therefore reuses the same table, and only
 * tableStates runs again.
 */
const tables = keepingInputs(changeableTable);

/**
 * The record behind a dialog is kept apart from the current one. With a single variable, asking
 * for one would replace the other, and useMenuState would read a state that isn't in force.
 */
let [known, knownBehind] = [DEFAULT_MENU_STATE, DEFAULT_MENU_STATE];

/** The very same record while nothing differs. */
export function menuStateNow(): MenuState {
  // The record is put together at each call, but replaces the known one only if its data differ.
  // Followers can therefore compare by identity.
  const next = computedState({ focus: focusNow(), stands: somethingStands() });
  if (!sameData(known, next)) known = next;
  return known;
}

/** The same, as it will be once what stands over the window is closed and the keyboard is back. */
export function menuStateBehind(keyboard: Element | null): MenuState {
  // With nothing standing, frozen and dialogTakesHistory come out false, and a text field that had
  // the keyboard can count as a draft again.
  const next = computedState({ focus: focusKind(keyboard), stands: false });
  if (!sameData(knownBehind, next)) knownBehind = next;
  return knownBehind;
}

/** The same, with what can be done at a cell of the selected table. */
export function menuStateAt(cell: TableCell | undefined): MenuState {
  // The flags for the cell win over those of the session's own cell because they are spread last.
  // With a cell the result is a new object at each call, so its identity says nothing about
  // change.
  return cell ? { ...menuStateNow(), ...tableStates(selectedTable(runtimeNow()), cell) } : menuStateNow();
}

function selectedTable(runtime: RuntimeState) {
  // A new empty list at each call does no harm, since keepingInputs compares lists item by item.
  const objectIds = runtime.snapshot?.document.selection.objectIds ?? [];
  return tables({ slide: activeSlideOf(runtime), objectIds, readOnly: isRuntimeReadOnly(runtime) });
}

interface Attention {
  readonly focus: FocusKind;
  /** A dialog or something else that floats has the author's attention. */
  readonly stands: boolean;
}

const NO_OBJECTS: ResolvedSlide['objects'] = [];

/**
 * Gathers the parts into one record. Focus and standing dialogs come in as arguments, so that the
 * same code can answer for now and for the moment after a dialog closes; the rest is read from the
 * stores.
 */
function computedState({ focus, stands }: Attention): MenuState {
  const runtime = runtimeNow();
  const { snapshot, opening, writeHeld, folderEditing } = runtime;
  const [view, ui] = [viewNow(), editorUi()];
  // Until there is a snapshot, everything but loading and frozen stays at its default.
  if (!snapshot) return { ...DEFAULT_MENU_STATE, loading: opening, frozen: stands };

  const readOnly = isRuntimeReadOnly(runtime);
  const { session } = editorSessions;
  const { selection, presentation, renamable, versions } = snapshot.document;
  // A field counts as a draft only if the focus reports a history in the session and nothing
  // stands over the window.
  const draftField = focus.text === 'field' && focus.sessionHistory && !stands;
  // The order matters, because later entries win. The defaults come first, so parts may leave
  // flags out. For canReviseText the objects part answers for the selected object, and
  // revisionStates further down may replace that answer or leave it.
  return {
    ...DEFAULT_MENU_STATE,
    hasPresentation: true,
    readOnly,
    loading: opening,
    renderRefused: snapshot.render.status === 'refused',
    canRenamePresentation: renamable === true && !readOnly,
    canOpenInObsidian: ui.inObsidianVault,
    canSaveVersion: versions !== undefined && !readOnly,
    frozen: stands,
    dialogTakesHistory: stands && frontDialogTakesHistory(),
    ...historyStates({ snapshot, writeHeld, folderEditing, session, readOnly, draftField }),

    editingText: focus.text !== null || Boolean(session?.words),
    editorClipboard: Boolean(session?.words) && session?.nativeEditMenu !== true,
    richTextEditing: Boolean(session?.textTarget),

    ...slides({
      slides: listed(presentation.slides),
      sections: presentation.sections,
      activeSlideId: selection.activeSlideId,
      selectedSlideIds: selection.selectedSlideIds,
    }),
    hasSectionSelection: ui.selectedSectionId !== null,
    ...objects({
      slide: activeSlideOf(runtime),
      seen: drawnSlideNow()?.objects ?? NO_OBJECTS,
      objectIds: selection.objectIds,
      primaryObjectId: selection.primaryObjectId,
      size: slideSizeOf(runtime),
      readOnly,
      scope: windowSession().scopes.getState().editing.scope.kind,
      generating: generatingObjects(),
      openId: session?.words?.objectId ?? null,
    }),
    ...pictures({
      slide: isThemeShown(runtime) ? null : activeSlideOf(runtime),
      objectIds: selection.objectIds,
      fonts: snapshot.master?.document.fonts,
      read: snapshot.document.issues,
      drawn: runtime.surfaceRender?.projection?.issues,
      readOnly,
    }),
    ...animationStates({
      slide: isThemeShown(runtime) ? null : activeSlideOf(runtime),
      objectIds: selection.objectIds,
      readOnly,
    }),
    ...timingStates(runtime, focus),
    ...tableStates(selectedTable(runtime), session?.tableCell?.()),
    ...(!isThemeShown(runtime) &&
      layoutStates({ slide: activeSlideOf(runtime), objectIds: selection.objectIds, readOnly })),
    ...wordStates(session),
    ...revisionStates(runtime, session),
    ...mediaStates(runtime, ui),
    canRenderAll3d: canRenderAll(runtime),
    canManageThemes: !readOnly && folderEditing.mode !== 'room-together' && !isThemeAwaited(runtime),
    themes: presentationThemes.getState().themes,
    selectedThemeKey: snapshot.master?.themeKey ?? null,
    themeMode: isThemeShown(runtime),
    themeLayout: shownLayoutOf(runtime) !== null,
    themeEditable: snapshot.themeEditable,
    manipulatorTool: ui.manipulatorTool,

    focusedList: FOCUSED_LISTS.find((list) => list === focus.scope) ?? null,
    lightTable: ui.lightTable,
    commentMode: ui.commentMode,
    sidebarVisible: view.slidesVisible,
    sidebarView: view.sidebarView,
    propertiesPaneVisible: ui.inspectorVisible,
    notesPaneVisible: view.notesVisible,
    mediaPaneVisible: view.mediaOpen,
    mediaBeside: view.mediaPlacement === 'beside',
    layersVisible: view.layersOpen && ui.inspectorVisible,
    layersBeside: layersStandBeside(),
    versionHistoryVisible: ui.versionHistoryOpen && ui.inspectorVisible,
    canDeleteVersions: canDeleteVersions(runtime),
    versionShown: snapshot.shown.kind === 'version',
    infoViewVisible: infoViewStore.getState().open && view.slidesVisible,
    rulersVisible: view.rulersVisible,
    filmstripVisible: view.filmstripVisible,
    guidesVisible: ui.guidesVisible,
    gridVisible: ui.gridVisible,
    collaboratorPointersVisible: view.collaboratorPointersVisible,
    wireframesVisible: view.wireframesVisible,
    showAiTools: editorSettings.getState().showAiTools,
    cloudAi: organizationPolicyNow().cloudAi,
  };
}

/** The timeline shows the step that is selected, and answers commands while it has the keyboard. */
function timingStates(runtime: RuntimeState, focus: FocusKind) {
  // While a theme is shown there is no slide to time, so the timeline counts as hidden even if its
  // pane is switched on.
  const slide = isThemeShown(runtime) ? null : activeSlideOf(runtime);
  const canShowTiming = slide !== null && listedStep(slide.id) !== null;
  // The list is read only while the timing scope has the keyboard. Elsewhere it is null, and the
  // flags for copying, deleting and pasting are all false.
  const list = focus.scope === 'timing' ? timingList.getState().list : null;
  return {
    canShowTiming,
    timingVisible: canShowTiming && editorUi().timelineVisible,
    canCopyTiming: list?.canCopy === true,
    canDeleteTiming: list?.canDelete === true,
    canPasteTiming: list !== null && !isRuntimeReadOnly(runtime),
  };
}

/** Writing tools work on the words that are being edited, or else on those of the selected object. */
function revisionStates(runtime: RuntimeState, session: EditorSession | null) {
  // The explicit false is needed: an empty answer would let the flag from the selected object
  // through.
  if (isThemeShown(runtime)) return { canReviseText: false };
  const { textTarget, words } = session ?? {};
  // Words that are open are enough when the session names no text target.
  const mayRevise = !isRuntimeReadOnly(runtime) && Boolean(textTarget ?? words);
  // The empty answer keeps what the objects part found, so a selected object with words can be
  // revised without a session. canReviseField is set only here and tells whether words are open.
  return mayRevise ? { canReviseText: true, canReviseField: Boolean(words) } : {};
}

/** Remembers the last answer, and gives it again for the same inputs. */
function keepingInputs<Inputs extends object, Answer>(compute: (inputs: Inputs) => Answer): (inputs: Inputs) => Answer {
  let last: { readonly inputs: Inputs; readonly answer: Answer } | undefined;
  return (inputs) => {
    const keys = Object.keys(inputs) as (keyof Inputs)[];
    // The keys are taken from the new inputs, which is enough as long as each caller passes the
    // same set of keys.
    if (last && keys.every((key) => isSameInput(last!.inputs[key], inputs[key]))) return last.answer;
    // The answer is computed before anything is assigned, so a compute that throws leaves the
    // earlier pair in place.
    last = { inputs, answer: compute(inputs) };
    return last.answer;
  };
}

/** The host answers a selection with a list of its own, which names the same objects. */
function isSameInput(a: unknown, b: unknown): boolean {
  if (a === b) return true;
  return Array.isArray(a) && Array.isArray(b) && a.length === b.length && a.every((item, index) => item === b[index]);
}

// Who follows it

const listeners = new Set<() => void>();

/**
 * Reads the record as last computed and computes nothing, so something must keep followMenuState
 * running. The read function should return a plain value or a part of the record itself: React
 * compares the results by identity, and a new object at each call would make it render again and
 * again.
 */
export function useMenuState<Answer>(read: (state: MenuState) => Answer): Answer {
  return useSyncExternalStore(subscribeMenuState, () => read(known));
}

/**
 * A set keeps a function once. If the same one subscribes twice, the first unsubscribe removes it
 * for both.
 */
export function subscribeMenuState(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

/** Keeps the record up to date, once for all that changes together, and tells the host. */
export function followMenuState(): () => void {
  let [isDue, isOver] = [false, false];
  // What was told last is remembered apart from the known record. Another caller of menuStateNow
  // may replace the known one before the look runs, and followers must still hear of it.
  let told: MenuState | undefined;
  const look = (): void => {
    // Cleared before the work, so that a change made by a listener below asks for another look
    // instead of being lost.
    isDue = false;
    // A look that was already queued still runs after the end, and must then tell nobody.
    if (isOver) return;
    const state = menuStateNow();
    if (state === told) return;
    told = state;
    // The known record is already the new one, so listeners in the window read the same state that
    // the host is sent afterwards.
    for (const listener of listeners) listener();
    void editorBridge().updateMenuState(state);
  };
  const soon = (): void => {
    // Three stores that change in one go ask three times but cause one look, which then sees all
    // three changes.
    if (isDue) return;
    isDue = true;
    queueMicrotask(look);
  };
  // The record is computed anew only when one of these calls. A part that starts to read another
  // store needs that store in this list, or its flag stays as it was until something else changes.
  const ends = [
    windowSession().runtime.subscribe(soon),
    editorUiStore.subscribe(soon),
    viewStore.subscribe(soon),
    mediaLibraryStore.subscribe(soon),
    versionsStore.subscribe(soon),
    presentationThemes.subscribe(soon),
    unrenderedSpace.subscribe(soon),
    editorSettings.subscribe(soon),
    subscribeImageGenerations(soon),
    lastEffect.subscribe(soon),
    copiedAnimation.subscribe(soon),
    timingList.subscribe(soon),
    windowSession().scopes.subscribe(({ editing }, { editing: before }) => {
      // Scopes change for more reasons than the record cares about. Only another kind of scope,
      // other steps or other timing lead to a look.
      const isOther = editing.scope.kind !== before.scope.kind;
      if (isOther || editing.steps !== before.steps || editing.timing !== before.timing) soon();
    }),
    infoViewStore.subscribe(soon),
    editorSessions.subscribe(soon),
    subscribeStanding(soon),
  ];
  // These two events bubble, unlike focus and blur, so one listener on the document hears of every
  // field.
  document.addEventListener('focusin', soon);
  document.addEventListener('focusout', soon);
  // The first look needs no change, so the host and the listeners get a state at the start.
  soon();
  return () => {
    // Set before the subscriptions end, because ending them doesn't take back a queued look.
    isOver = true;
    for (const end of ends) end();
    document.removeEventListener('focusin', soon);
    document.removeEventListener('focusout', soon);
  };
}

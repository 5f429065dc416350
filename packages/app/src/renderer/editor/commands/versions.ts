/**
 * Saving the presentation as a version, looking at an earlier one, going back to it, and deleting what nobody needs. While
 * the history is open the window may show a version; whatever closes the history brings the presentation back.
 */
import { text } from '@velmora/core/interface/text/current-text';
import { isViewedOnly } from '../../../shared/folder-editing-notice.ts';
import { editorSessions } from '../../kit/editor-sessions.ts';
import { type ListAction, NO_ROWS, reduceListSelection } from '../../session/list-selection.ts';
import type { NoticeAction } from '../../session/notices.ts';
import type { RuntimeState } from '../../session/runtime-state.ts';
import { windowSession, runtimeNow, versionsBridge } from '../state/editor-page.ts';
import { editorUi, editorUiStore, setEditorUi } from '../state/editor-ui-store.ts';
import { newestVersion, NO_VERSIONS, versionsNow, versionsStore } from '../state/versions.ts';
import { tellingFailures } from './place-media.ts';

/**
 * Without a snapshot each call gives a new empty array, so comparing two results by identity can
 * report a change where there is none. keepSelection copes with that by ending early.
 */
const rowsOf = ({ snapshot }: RuntimeState) => snapshot?.document.versions ?? [];

// Saving

export function openSaveVersion(): void {
  // The next number follows the newest version: after 4 the dialog gets 5.
  versionsStore.setState({ saving: newestVersion(rowsOf(runtimeNow())) + 1 });
}

export async function saveVersion(name: string): Promise<void> {
  await windowSession().runtime.command(({ sessionId }) => versionsBridge().runtimeSaveVersion({ sessionId, name }));
}

// The history

export function toggleVersionHistory(): void {
  const { versionHistoryOpen, inspectorVisible } = editorUi();
  // A history that is open in a hidden inspector can't be seen, so toggling brings it into view
  // and doesn't close it.
  if (versionHistoryOpen && inspectorVisible) setEditorUi({ versionHistoryOpen: false });
  else setEditorUi({ versionHistoryOpen: true, inspectorVisible: true, commentMode: false });
}

/** For a notice that tells of one. */
export function wayToVersion(id: string): NoticeAction {
  const { title: label, row } = text.versionHistory;
  const run = async (): Promise<void> => {
    setEditorUi({ versionHistoryOpen: true, inspectorVisible: true, commentMode: false });
    // Looked up when the action is run, not when the notice is made, since the version may have
    // been deleted in between. The history opens all the same.
    if (rowsOf(runtimeNow()).some((version) => version.id === id)) selectVersions({ type: 'select', id });
  };
  return { label, info: row.info, run };
}

/** One version that is selected is shown, several are not. */
export function selectVersions(action: ListAction): void {
  const rows = rowsOf(runtimeNow());
  const order = rows.map(({ id }) => id);
  const selection = reduceListSelection(order, versionsNow().selection, action);
  // The selection has to be stored before showVersion is called, which reads the cursor from the
  // store.
  versionsStore.setState({ selection });
  if (action.type === 'select') void tellingFailures(() => showVersion(action.id));
}

/**
 * Null stands for the presentation itself.
 */
async function showVersion(id: string | null): Promise<void> {
  if (!editorSessions.prepareForChange()) return;
  await windowSession().runtime.command(async ({ sessionId, document }) => {
    // Read when the command runs, not when it was asked for. If the author selects a and then b
    // before the first command gets its turn, the cursor is b, and the request for a is dropped. A
    // closed history wants the presentation, whatever the cursor says.
    const wanted = editorUi().versionHistoryOpen ? versionsNow().selection.cursor : null;
    const isWanted = wanted === id && (document.version ?? null) !== id; // or the author has gone on
    return isWanted ? versionsBridge().runtimeShowVersion({ sessionId, id }) : null;
  });
}

/** Goes back to the version that is shown. */
export async function restoreVersion(): Promise<void> {
  await tellingFailures(async () => {
    const answer = await windowSession().runtime.command(async ({ sessionId, document }) => {
      const { version: id } = document;
      // While the presentation itself is shown there is no version to go back to. The null also
      // keeps the history open below.
      return id === undefined ? null : versionsBridge().runtimeRestoreVersion({ sessionId, id });
    });
    if (answer) setEditorUi({ versionHistoryOpen: false });
  });
}

export const canDeleteVersions = ({ folderEditing }: RuntimeState): boolean =>
  versionsNow().selection.selected.size > 0 && !isViewedOnly(folderEditing);

/** The host asks first. */
export async function deleteSelectedVersions(): Promise<void> {
  if (!canDeleteVersions(runtimeNow())) return;
  // Copied before the command, so that a selection that changes meanwhile doesn't change what gets
  // deleted.
  const ids = [...versionsNow().selection.selected];
  await tellingFailures(() =>
    windowSession().runtime.command(({ sessionId }) => versionsBridge().runtimeDeleteVersions({ sessionId, ids })),
  );
}

// Following

/** Versions that are gone are no longer selected, and a history that closes shows the presentation again. */
export function followVersions(): () => void {
  const ends = [
    windowSession().runtime.subscribe((state, before) => {
      // Another session has other versions, so the whole state is replaced and nothing selected
      // before is carried over. Within a session only a new list of rows calls for a check of the
      // selection.
      if (state.snapshot?.sessionId !== before.snapshot?.sessionId) versionsStore.setState(NO_VERSIONS, true);
      else if (rowsOf(state) !== rowsOf(before)) keepSelection(state);
    }),
    editorUiStore.subscribe(({ versionHistoryOpen }, before) => {
      // Only the step from open to closed counts; other changes of the editor's state pass by.
      if (versionHistoryOpen || !before.versionHistoryOpen) return;
      versionsStore.setState({ selection: NO_ROWS });
      // The history is closed by now, so showVersion finds null as the wanted version and brings
      // the presentation back. It isn't called when no version is shown.
      if (runtimeNow().snapshot?.shown.kind === 'version') void tellingFailures(() => showVersion(null));
    }),
  ];
  return () => {
    for (const end of ends) end();
    versionsStore.setState(NO_VERSIONS, true);
  };
}

/**
 * Takes out of the selection what is no longer among the rows. With a, b and c selected and b
 * deleted, a and c stay; the cursor stays too, unless it was on b, which makes it null.
 */
function keepSelection(state: RuntimeState): void {
  const { selection } = versionsNow();
  const there = new Set(rowsOf(state).map(({ id }) => id));
  const selected = new Set([...selection.selected].filter((id) => there.has(id)));
  // The new set can only be a part of the old one, so equal sizes mean that nothing is gone and
  // the store needn't change.
  if (selected.size === selection.selected.size) return;
  const cursor = selection.cursor !== null && selected.has(selection.cursor) ? selection.cursor : null;
  versionsStore.setState({ selection: { selected, cursor } });
}

/** Whether something can be undone or redone, by whom, and what that step is called. */
import type { MenuState } from '@velmora/core/interface/commands/menu-state';
import type { HistoryDirection } from '../../../../shared/history-step-names.ts';
import type { EditorSession } from '../../../kit/editor-sessions.ts';
import type { RuntimeState } from '../../../session/runtime-state.ts';

/**
 * The answer draws on two histories, that of the document in the snapshot and that of the session
 * being edited.
 */
export interface HistoryInputs extends Pick<RuntimeState, 'snapshot' | 'writeHeld' | 'folderEditing'> {
  readonly session: EditorSession | null;
  readonly readOnly: boolean;
  /** A field whose words aren't written yet has the keyboard. */
  readonly draftField: boolean;
}

/** Others have the presentation open, and the next step would change the theme that they work with. */
export function isStepHeld(
  direction: HistoryDirection,
  { snapshot, folderEditing }: Pick<RuntimeState, 'snapshot' | 'folderEditing'>,
): boolean {
  // Without a snapshot both values are undefined, and no step counts as held.
  const { undoesTheme, redoesTheme } = snapshot?.document.history ?? {};
  return folderEditing.mode === 'room-together' && Boolean(direction === 'undo' ? undoesTheme : redoesTheme);
}

/**
 * The session is asked first for each direction. The document's history comes second, and only if
 * the session doesn't own the history.
 */
export function historyStates({
  snapshot,
  writeHeld,
  folderEditing,
  session,
  readOnly,
  draftField,
}: HistoryInputs): Pick<MenuState, 'canUndo' | 'canRedo' | 'undoName' | 'redoName' | 'fieldHistory'> {
  const steps = snapshot?.document.history;
  // While words are open, their own history replaces that of the document, provided the snapshot
  // has one.
  const history = (session?.words && steps?.inWords) || steps;
  const sessionOwns = session?.ownsHistory === true;
  // The hold is judged by the document's own history, also when the step itself comes from
  // inWords.
  const documentCan = (direction: HistoryDirection): boolean =>
    history?.[direction === 'undo' ? 'canUndo' : 'canRedo'] === true &&
    !isStepHeld(direction, { snapshot, folderEditing });
  const sessionCan = (direction: HistoryDirection): boolean => session?.canHistory(direction) === true;
  // An empty name becomes null here, so that the ?? below can go on to the document's name.
  const sessionName = (direction: HistoryDirection): string | null =>
    (sessionCan(direction) && session?.historyName?.(direction)) || null;
  // A draft that can be undone hides the document's redo and its name. Redo then rests on the
  // session alone.
  const offersRedo = !sessionOwns && !(draftField && sessionCan('undo'));
  // A held write counts as something to undo even if the document lists no step yet.
  return {
    canUndo: !readOnly && (sessionCan('undo') || (!sessionOwns && (documentCan('undo') || writeHeld))),
    canRedo: !readOnly && (sessionCan('redo') || (offersRedo && documentCan('redo'))),
    undoName: sessionName('undo') ?? (sessionOwns ? null : (history?.undoName ?? null)),
    redoName: sessionName('redo') ?? (offersRedo ? (history?.redoName ?? null) : null),
    fieldHistory: draftField,
  };
}

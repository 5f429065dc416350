/** Whether something can be undone or redone, by whom, and what that step is called. */
import type { MenuState } from '@velmora/core/interface/commands/menu-state';
import type { EditorSession, HistoryDirection } from '../../../kit/editor-sessions.ts';
import type { RuntimeState } from '../../../session/runtime-state.ts';

export interface HistoryInputs extends Pick<RuntimeState, 'snapshot' | 'writeHeld'> {
  readonly session: EditorSession | null;
  readonly readOnly: boolean;
  /** A field whose words aren't written yet has the keyboard. */
  readonly draftField: boolean;
}

export function historyStates({
  snapshot,
  writeHeld,
  session,
  readOnly,
  draftField,
}: HistoryInputs): Pick<MenuState, 'canUndo' | 'canRedo' | 'undoName' | 'redoName' | 'fieldHistory'> {
  const history = snapshot?.document.history;
  const sessionOwns = session?.ownsHistory === true;
  const sessionCan = (direction: HistoryDirection): boolean => session?.canHistory(direction) === true;
  const sessionName = (direction: HistoryDirection): string | null =>
    (sessionCan(direction) && session?.historyName?.(direction)) || null;
  const offersRedo = !sessionOwns && !(draftField && sessionCan('undo'));
  return {
    canUndo: !readOnly && (sessionCan('undo') || (!sessionOwns && (history?.canUndo === true || writeHeld))),
    canRedo: !readOnly && (sessionCan('redo') || (offersRedo && history?.canRedo === true)),
    undoName: sessionName('undo') ?? (sessionOwns ? null : (history?.undoName ?? null)),
    redoName: sessionName('redo') ?? (offersRedo ? (history?.redoName ?? null) : null),
    fieldHistory: draftField,
  };
}

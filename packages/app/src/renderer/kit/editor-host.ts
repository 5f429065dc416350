/**
 * What controls ask of the editor around them. Settings and other windows have none, so the default does nothing and
 * the colour picker hides what it isn't given.
 */
import { createContext, useContext } from 'react';
import type { HistoryDirection } from '../../shared/history-step-names.ts';
import { editorSessions, type EditorSessionChange } from './editor-sessions.ts';

export interface EditorHost {
  /** What the controls edit at this moment, such as the selection. Another answer than before: the field was left behind. */
  editTarget(): unknown;
  /** Undoes or redoes in the presentation. */
  documentUndo(direction: HistoryDirection): void;
  /** Something of the owner moves at the pointer's rate, or no longer does. */
  surfaceMotion(owner: object, moving: boolean): void;
  /** All that runs inside is one edit with this id. */
  withEditOwner<Answer>(id: string, run: () => Answer): Answer;
  /** Takes back all that was written under the id. */
  cancelEdit(id: string): void;
  /** Takes the sessions of fields that weren't given a listener of their own. */
  readonly onEditorSessionChange: EditorSessionChange;
  readonly swatches?: SwatchHost;
  readonly themeColors?: ThemeColorHost;
}

/** The colours that the author saved with the presentation. */
export interface SwatchHost {
  readonly colors: readonly string[];
  /** Absent while they can only be chosen. */
  readonly change?: (colors: readonly string[]) => void;
}

/** Changes of a colour of the theme, everywhere at once. */
export interface ThemeColorHost {
  /** The places where a role's colour can be changed: one for each scheme, or the brand colour that they share. */
  changes(role: string): readonly ThemeColorChange[];
}

export interface ThemeColorChange {
  readonly id: string;
  readonly label: string;
  readonly info: string;
  readonly color: string;
  preview(color: string | null): void;
  commit(color: string): void;
}

export const noEditor: EditorHost = {
  editTarget: () => null,
  documentUndo: () => undefined,
  surfaceMotion: () => undefined,
  withEditOwner: (_id, run) => run(),
  cancelEdit: () => undefined,
  onEditorSessionChange: editorSessions.publish,
};

export const EditorHostContext = createContext<EditorHost>(noEditor);

export const useEditorHost = (): EditorHost => useContext(EditorHostContext);

/** The typing of a name where it stands, in a list or a title: one edit, which the editor knows of. */
import type { RefObject } from 'react';
import type { EditorSessionChange } from '../../kit/editor-sessions.ts';
import { useFieldDraft } from '../../kit/fields/field-draft.ts';
import type { FieldSession } from '../../kit/fields/field-session.ts';
import { useFieldSession } from '../../kit/fields/use-field-session.ts';

export interface RenameSessionOptions {
  /** What the field says at first. */
  readonly name: string;
  readonly input: RefObject<HTMLInputElement | null>;
  /** False: the name can't be written, and the field stays open. */
  readonly write: (typed: string) => boolean;
  /** The typing ended without a name. */
  readonly cancel: () => void;
  readonly onEditorSessionChange?: EditorSessionChange | undefined;
}

export interface RenameSession {
  /** What the field shows. */
  readonly text: string;
  readonly session: FieldSession;
  /** The field has the keyboard. False: another edit can't end, so this one can't begin. */
  focus(): boolean;
  type(typed: string): boolean;
}

export function useRenameSession(options: RenameSessionOptions): RenameSession {
  const { name, input, write, cancel, onEditorSessionChange } = options;
  const draft = useFieldDraft(name, { input });
  const typed = (): string | null => (draft.shown.phase === 'edited' ? draft.shown.text : null);
  const commit = (final: boolean): boolean => {
    const text = typed();
    if (text === null) return true;
    if (!write(text)) return false;
    if (final) draft.reset();
    return true;
  };
  const session = useFieldSession({
    cancelDraft() {
      draft.reset();
      cancel();
    },
    commitDraft: commit,
    flushDraft: () => commit(false),
    dirty: () => typed() !== null && typed() !== name,
    onEditorSessionChange,
  });
  return {
    text: draft.shownOver(name).text,
    session,
    focus() {
      if (!session.begin()) return false;
      draft.pin();
      return true;
    },
    type(text) {
      if (!session.begin()) return false;
      draft.edit(text);
      return true;
    },
  };
}

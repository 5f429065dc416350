/** A field's session over the editor around it, for as long as the field stands. */
import { useEffect, useState } from 'react';
import { useEditorHost } from '../editor-host.ts';
import type { EditorSessionChange } from '../editor-sessions.ts';
import { useGiveFocusBack } from '../focus/return-focus.ts';
import { useLatest } from '../latest.ts';
import { createFieldSession, type FieldSession, type FieldSessionOptions } from './field-session.ts';

export type FieldWork = Omit<FieldSessionOptions, 'host' | 'onEditorSessionChange'> & {
  /** Takes the session in place of the editor. */
  readonly onEditorSessionChange?: EditorSessionChange | undefined;
};

/** The functions may be new ones at each rendering: the session calls the latest. */
export function useFieldSession(work: FieldWork): FieldSession {
  const host = useEditorHost();
  const giveFocusBack = useGiveFocusBack();
  const latest = useLatest({ work, host, giveFocusBack });
  const [session] = useState(() =>
    createFieldSession({
      host: () => latest.current.host,
      onEditorSessionChange(next, former, leaves) {
        const change = latest.current.work.onEditorSessionChange ?? latest.current.host.onEditorSessionChange;
        const answer = change(next, former, leaves);
        if (leaves) latest.current.giveFocusBack();
        return answer;
      },
      cancelDraft: () => latest.current.work.cancelDraft(),
      commitDraft: (final) => latest.current.work.commitDraft(final),
      flushDraft: (closes) => latest.current.work.flushDraft(closes),
      dirty: () => latest.current.work.dirty(),
      cellOf: () => latest.current.work.cellOf?.(),
    }),
  );
  useEffect(() => () => session.unmount(), [session]);
  return session;
}

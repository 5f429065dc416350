import type { ReactNode } from 'react';
import { folderEditingNotice } from '../../../../shared/folder-editing-notice.ts';
import { isRuntimeReadOnly } from '../../../session/runtime-state.ts';
import { useRuntime } from '../../state/editor-page.ts';

/** Settings that can only be looked at while the presentation can't be edited. They say why. */
export function EditableOnly({ label, children }: { readonly label: string; readonly children: ReactNode }) {
  const isReadOnly = useRuntime(isRuntimeReadOnly);
  const reason = useRuntime(({ folderEditing }) => folderEditingNotice(folderEditing));
  return (
    <fieldset
      className="scene-inspector-lockable"
      aria-label={label}
      disabled={isReadOnly}
      data-info-reason={isReadOnly && reason !== null ? reason : undefined}
    >
      {children}
    </fieldset>
  );
}

import type { ReactNode } from 'react';
import { readOnlyReason } from '../../canvas/pointer/read-only-reason.ts';
import { useRuntime } from '../../state/editor-page.ts';

/** Settings that can only be looked at while the presentation can't be edited. They say why. */
export function EditableOnly({ label, children }: { readonly label: string; readonly children: ReactNode }) {
  const reason = useRuntime(readOnlyReason);
  return (
    <fieldset
      className="scene-inspector-lockable"
      aria-label={label}
      disabled={reason !== null}
      data-info-reason={reason ?? undefined}
    >
      {children}
    </fieldset>
  );
}

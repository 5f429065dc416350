/** What is the same through the whole animation changes in Base alone. While a step is edited, its controls say so. */
import type { ReactNode } from 'react';
import { useStore } from 'zustand';
import { windowSession } from '../../state/editor-page.ts';
import { useRowFact } from './row-facts.ts';

/** False while a step is edited, or what stands before the first one. */
export function useIsBase(): boolean {
  const shown = useRowFact(({ slide }) => slide?.id);
  return useStore(
    windowSession().scopes,
    ({ editing: { slideId, scope } }) => slideId !== shown || scope.kind === 'base',
  );
}

/** @returns the reason while something else than Base is edited */
export function useBaseReason(reason: string): string | undefined {
  return useIsBase() ? undefined : reason;
}

export function BaseOnly({ reason, children }: { readonly reason: string; readonly children: ReactNode }) {
  const refused = useBaseReason(reason);
  return (
    <fieldset
      role="none"
      className="scene-inspector-lockable scene-inspector-stack"
      disabled={refused !== undefined}
      data-info-reason={refused}
    >
      {children}
    </fieldset>
  );
}

/** Rows that nobody can use while everything that is selected is locked, or nothing can be edited. They say why. */
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import type { ReactNode } from 'react';
import { objectsBesideKeptWords } from '../../plans/kept-words.ts';
import { lockedOrHiddenReason } from '../../plans/lock-reasons.ts';
import { slideHierarchy } from '../../../../shared/plans/slide-hierarchy.ts';
import { readOnlyReason } from '../../canvas/pointer/read-only-reason.ts';
import { useRuntime } from '../../state/editor-page.ts';
import { type RowFacts, useRowFact } from '../moment/row-facts.ts';

export function Lockable({ children }: { readonly children: ReactNode }) {
  const ofSelection = useRowFact(lockReasonOf);
  const reason = useRuntime(readOnlyReason) ?? ofSelection;
  return (
    <fieldset className="scene-inspector-lockable" disabled={reason !== undefined} data-info-reason={reason}>
      {children}
    </fieldset>
  );
}

/** Nothing as long as something of the selection can be changed. */
export function lockReasonOf({ slide, selection }: RowFacts): string | undefined {
  if (!slide) return undefined;
  const keptWordsIds = objectsBesideKeptWords(slide);
  return lockedOrHiddenReason(
    { hierarchy: slideHierarchy(slide), keptWordsIds, nameOf: (object) => objectDisplayName(object) },
    selection,
  );
}

/** The settings of the presentation, as rows read and change them. */
import { sameData } from '@velmora/core/base/data/plain-data';
import type { PresentationPropertyChange } from '@velmora/core/edits/property-changes';
import type { PresentationSettings } from '@velmora/core/presentation/file/records';
import type { CommitAnswer } from '../../../kit/control-props.ts';
import { editingUnavailable } from '../../../session/runtime-state.ts';
import { windowSession, runtimeNow, useRuntimeData } from '../../state/editor-page.ts';

export function useSetting<Name extends keyof PresentationSettings>(
  name: Name,
): PresentationSettings[Name] | undefined {
  return useRuntimeData(({ snapshot }) => snapshot?.document.presentation[name]);
}

/**
 * Writes one setting, as one step of the history.
 *
 * @param update makes the new value of the one that stands at the edit's turn: somebody else may have changed it. Null
 *   takes the setting away, undefined leaves it as it is
 */
export function changeSetting<Name extends keyof PresentationSettings>(
  name: Name,
  update: (current: PresentationSettings[Name] | undefined) => PresentationSettings[Name] | null | undefined,
): CommitAnswer {
  if (editingUnavailable(runtimeNow())) return false;
  return windowSession().submitEdit(({ document }) => {
    const current = document.presentation[name];
    const value = update(current);
    if (value === undefined || sameData(value, current ?? null)) return null;
    return { type: 'updatePresentationProperties', changes: [{ property: name, value } as PresentationPropertyChange] };
  });
}

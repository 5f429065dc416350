/** What the rows know of the edited theme, and how they change it. */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import type { MasterView } from '@velmora/core/themes/views';
import type { ThemeSetting } from '../../../../shared/contracts/theme-editing.ts';
import type { CommitAnswer } from '../../../kit/control-props.ts';
import { editingUnavailable } from '../../../session/runtime-state.ts';
import { windowSession, runtimeNow, useRuntimeData } from '../../state/editor-page.ts';
import { propertyDraftsOf } from '../../state/property-drafts.ts';
import { isThemeShown, submitThemeEdit, type ThemeEditOptions } from '../../state/theme-editing.ts';

/** Something of the master, as plain data. Nothing while the slides are shown again. */
export function useMaster<Value>(read: (master: MasterView) => Value): Value | undefined {
  return useRuntimeData(({ snapshot }) => snapshot?.editedTheme && read(snapshot.editedTheme.master));
}

/** Changes of one field that follow each other are one step. */
export function editTheme(setting: ThemeSetting, coalesceKey?: string, options: ThemeEditOptions = {}): CommitAnswer {
  if (editingUnavailable(runtimeNow())) return false;
  // What was tried out of it is shown until it is drawn.
  return propertyDraftsOf(windowSession().pendingWrites).commit(
    ({ objectId }) => objectId === null,
    async (painted) => {
      const answer = await submitThemeEdit(setting, { ...options, ...(coalesceKey !== undefined && { coalesceKey }) });
      painted?.answer(isThemeShown(runtimeNow()) ? answer : null); // slides are counted by themselves
      return answer;
    },
  );
}

export type TextStyleView = MasterView['textStyles'][number];

export const numberIn = (record: Readonly<Record<string, unknown>>, key: string): number | null => {
  const value = ownEntry(record, key);
  return typeof value === 'number' ? value : null;
};

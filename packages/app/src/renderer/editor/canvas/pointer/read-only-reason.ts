/** Why nothing of the presentation can be changed here, for whoever tries. */
import { text } from '@velmora/core/interface/text/current-text';
import { folderEditingNotice } from '../../../../shared/folder-editing-notice.ts';
import { isRuntimeReadOnly, type RuntimeState } from '../../../session/runtime-state.ts';

/** Null while it can be edited. */
export function readOnlyReason(state: RuntimeState): string | null {
  if (!isRuntimeReadOnly(state)) return null;
  const version = state.snapshot?.shown.number;
  return version === undefined
    ? folderEditingNotice(state.folderEditing)
    : text.presentationRuntime.versionReadOnly(version);
}

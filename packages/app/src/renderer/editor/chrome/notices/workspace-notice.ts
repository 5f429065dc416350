/** Which card stands over the canvas: of all that there is to say, the one that matters most. */
import { text } from '@velmora/core/interface/text/current-text';
import type { PersistenceState } from '../../../../shared/contracts/runtime-snapshot.ts';
import { type FolderEditingState, folderEditingNotice } from '../../../../shared/folder-editing-notice.ts';
import type { NoticeAction, NoticeState } from '../../../session/notices.ts';

export interface NoticeCardContent {
  readonly kind: 'refusal' | 'notice';
  readonly message: string;
  /** It holds as long as its reason, and can't be dismissed. */
  readonly warning: boolean;
  readonly failure: boolean;
  /** The ways out that it offers. */
  readonly discard: boolean;
  readonly salvage: boolean;
  readonly retry: boolean;
  readonly action?: NoticeAction | undefined;
}

export interface NoticeSources extends NoticeState {
  readonly persistence: PersistenceState | null;
  readonly folderEditing: FolderEditingState;
}

const PLAIN = { warning: false, failure: false, discard: false, salvage: false, retry: false } as const;

/**
 * Work that can't be saved comes first, then what its author did last, then what lasts. What is still to be read can
 * wait while the files can't be: nothing that others write is shown then.
 */
export function workspaceNotice({
  notice,
  refusal,
  persistence,
  folderEditing,
}: NoticeSources): NoticeCardContent | null {
  const isUnsaved = persistence?.status === 'dirty' || persistence?.status === 'failed';
  const saveError = isUnsaved ? persistence.saveError : undefined;
  if (saveError !== undefined) {
    const message = text.notices.saveFailed(saveError);
    // A folder may stay locked, however often it is tried: then the work can go on in another one.
    return { ...PLAIN, kind: 'notice', message, failure: true, discard: true, salvage: true, retry: true };
  }
  const stalled = stalledSaves(persistence);
  if (stalled?.salvage) return stalled;
  if (refusal) return { ...PLAIN, kind: 'refusal', message: refusal.message };
  if (notice && !(notice.canWait && stalled)) {
    const { message, warning, failure, action } = notice;
    return { ...PLAIN, kind: 'notice', message, warning, failure: failure && !warning, action };
  }
  if (stalled) return stalled;
  const lasting = folderEditingNotice(folderEditing);
  return lasting === null ? null : { ...PLAIN, kind: 'notice', message: lasting, warning: true };
}

/** The folder takes nothing. What the window alone has can be saved elsewhere. */
function stalledSaves(persistence: PersistenceState | null): NoticeCardContent | null {
  if (persistence?.status !== 'stalled' || persistence.message === undefined) return null;
  const { message: reason, advice, localChanges, folderMissing = false } = persistence;
  const isOnlyHere = localChanges || folderMissing;
  const message = advice === undefined ? reason : text.notices.sentences([reason, advice]);
  return { ...PLAIN, kind: 'notice', message, warning: true, discard: isOnlyHere, salvage: isOnlyHere };
}

/** What a window may do with the presentation's files, by its place in the room. */
import type { FolderEditingState, ViewingReason } from '../../../shared/folder-editing-notice.ts';
import type { Standing } from '../room-link.ts';

/** `reconnecting`: a follower who has lost the room. */
export type RoomSituation = Standing | 'reconnecting';

export interface Rights {
  /** Writes the files, and merges what other programs write. */
  readonly writes: boolean;
  /** Changes made here are kept as a version. `late`: once no save has held them for a while. */
  readonly keepsWords: 'never' | 'late' | 'always';
  /** The presentation stays open until somebody else has saved what was changed here. */
  readonly closeWaits: boolean;
}

const ALONE: Rights = { writes: true, keepsWords: 'never', closeWaits: false };
const TOGETHER: Rights = { writes: false, keepsWords: 'late', closeWaits: true };
const APART: Rights = { writes: false, keepsWords: 'always', closeWaits: false };

export const RIGHTS: Readonly<Record<RoomSituation, Rights>> = {
  none: ALONE,
  writer: ALONE,
  follower: TOGETHER,
  successor: TOGETHER,
  waiting: TOGETHER,
  reconnecting: APART,
  viewing: APART,
  viewer: APART, // he may have edited alone, before the room knew his account
};

export interface EditingFacts {
  readonly standing: Standing;
  readonly provider: string | undefined;
  readonly viewingReason: ViewingReason | null;
  /** The document here must become another one first. */
  readonly isBehind: boolean;
  readonly hasCompany: boolean;
}

export function folderEditingIn({
  standing,
  provider,
  viewingReason,
  isBehind,
  hasCompany,
}: EditingFacts): FolderEditingState {
  if (standing === 'waiting') return isBehind ? { mode: 'room-waiting', behind: true } : { mode: 'room-waiting' };
  if ((standing === 'viewing' || standing === 'viewer') && provider !== undefined) {
    return { mode: 'room-viewing', reason: viewingReason ?? 'account', provider };
  }
  const isTogether = standing === 'follower' || standing === 'successor' || hasCompany;
  return { mode: isTogether ? 'room-together' : 'local' };
}

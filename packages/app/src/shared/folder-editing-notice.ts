/** How far the window may edit the presentation, as its folder and the people who share it allow, and what it says. */
import { text } from '@velmora/core/interface/text/current-text';

export type FolderEditingState =
  | { readonly mode: 'local' }
  | { readonly mode: 'unsupported-volume'; readonly format: string }
  | { readonly mode: 'room-together' }
  /** `behind`: the copy here must catch up first. */
  | { readonly mode: 'room-waiting'; readonly behind?: true }
  | { readonly mode: 'room-viewing'; readonly reason: ViewingReason; readonly provider: string };

export type ViewingReason = 'account' | 'behind' | 'writer' | 'protocol';

export const LOCAL_EDITING: FolderEditingState = { mode: 'local' };

/** Null when there is nothing to say. */
export function folderEditingNotice(state: FolderEditingState): string | null {
  const { folderEditing } = text;
  switch (state.mode) {
    case 'unsupported-volume':
      return folderEditing.unsupportedVolume(state.format);
    case 'room-waiting':
      return state.behind ? folderEditing.waitingToMatch : null;
    case 'room-viewing':
      return viewingNotice(state.reason, providerName(state.provider));
    default:
      return null;
  }
}

export const isViewedOnly = ({ mode }: FolderEditingState): boolean =>
  mode === 'unsupported-volume' || mode === 'room-viewing';

function viewingNotice(reason: ViewingReason, provider: string): string {
  const { folderEditing } = text;
  switch (reason) {
    case 'account':
      return folderEditing.accountViews(provider);
    case 'behind':
      return folderEditing.behind(provider);
    case 'writer':
      return folderEditing.writerSilent;
    default:
      return folderEditing.otherVersion;
  }
}

/** Services that share folders, by the names under which relays know them. */
function providerName(provider: string): string {
  const { dropboxAccount, oneDriveAccount } = text.settings;
  if (provider === 'dropbox') return dropboxAccount.title;
  return provider === 'onedrive' ? oneDriveAccount.title : provider;
}

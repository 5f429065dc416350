/** Opening presentations, and the ones that the author opened last. */
import { invoke } from './contract.ts';

export interface RecentRow {
  readonly root: string;
  readonly name: string;
  /** The place of the folder, written for the author. */
  readonly location: string;
  /** Milliseconds since 1970. */
  readonly openedAt: number;
}

export const presentationsContract = {
  /** Asks the author which one. */
  openPresentation: invoke<() => void>('open-presentation'),
  /** Only folders that the author chose are opened. */
  openPresentationWindow: invoke<(root: string) => void>('open-presentation-window'),
  listRecents: invoke<() => readonly RecentRow[]>('list-recents'),
  forgetRecent: invoke<(root: string) => void>('forget-recent'),
  /** Shows the window's presentation in the system's file manager, also one that it couldn't open. */
  revealPresentation: invoke<() => void>('reveal-presentation'),
  /** Asks for a place and opens the copy in a window of its own. */
  runtimeSaveCopy: invoke<(request: { readonly sessionId: string }) => void>('runtime-save-copy'),
  /** For a presentation whose folder can't take it: the window goes on with a copy in a new one. */
  salvagePresentation: invoke<() => void>('salvage-presentation'),
};

/**
 * What windows, commands and quitting need of the presentations that are open. Windows are named by the ids of their
 * pages. What opens presentations gives this; nothing here knows how they are edited or saved.
 */
import { AuthorError } from '@velmora/core/messages/author-message';

export interface OpenPresentations {
  /** The folder of the presentation that the window shows, where it lies now. */
  rootIn(page: number): string | null;
  /** Somebody opens this folder: the window that shows it already, and may have lost it when it was moved here. */
  windowOf(root: string): Promise<number | undefined>;
  /** The presentation's name, for questions about it. */
  nameIn(page: number): string | null;
  /** Commits what the author is typing, saves and closes. Without `discard`, a presentation that can't be saved stays. */
  close(page: number, options?: { readonly discard?: boolean }): Promise<CloseOutcome>;
  /** The window is gone. What it finished is saved, if need be as a copy elsewhere. */
  closeLost(page: number): Promise<void>;
  /** A window that died came back with another page, which shows the same presentation. */
  moveTo(from: number, to: number): void;
  /**
   * Seals all presentations for quitting and waits until none closes or finishes something.
   *
   * @param waitsFor told which window is waited for now
   * @returns what lifts the seals
   */
  closings(waitsFor: (page: number) => void): Promise<() => void>;
  /** Stills all presentations. Fails, with all of them going on, when one can't be stilled. */
  quiesceAll(): Promise<readonly PresentationLease[]>;
}

export type CloseOutcome = { readonly status: 'closed' } | { readonly status: 'blocked'; readonly blocking: Blocking };

/** Why a presentation can't be closed. */
export interface Blocking {
  /** "dirty": the save failed or an edit can't be finished. "stalled": the folder keeps changing or can't be reached. */
  readonly code: 'dirty' | 'stalled';
  /** The sentence for the author. */
  readonly message: string;
  readonly folderMissing?: MissingFolder;
}

export interface MissingFolder {
  /** It lies in the system's trash. */
  readonly inTrash: boolean;
  /** The presentation had media files in it. */
  readonly media: boolean;
}

/** A presentation that holds still until it is told to go on. */
export interface PresentationLease {
  /** Null when no window shows it. */
  readonly page: number | null;
  readonly name: string;
  saveForQuitting(): Promise<SaveOutcome>;
  /** Closes the presentation, which is saved. */
  close(): Promise<void>;
  resume(): Promise<void> | void;
}

export type SaveOutcome =
  | { readonly status: 'saved' | 'unchanged' }
  | { readonly status: 'deferred'; readonly message: string; readonly folderMissing?: MissingFolder }
  | { readonly status: 'error'; readonly message: string };

/** A window wouldn't commit its author's edit. */
export class EditRefusedError extends AuthorError {
  readonly page: number;

  constructor(message: string, page: number) {
    super(message);
    this.page = page;
  }
}

/** Copies of presentations that an author asks for, with all dialogs. */
export interface PresentationCopies {
  saveCopy(page: number): Promise<void>;
  /** Saves a presentation whose own folder can't take it to another one. False when the author gave up. */
  salvage(page: number): Promise<boolean>;
}

/** Folders as their file system knows them, wherever they are moved. */
export interface FolderPlaces {
  identityOf(root: string): Promise<string | undefined>;
  /** Where the folder that was asked for by this path lies now; nothing when that can't be told. */
  placeOf(root: string, identity: string | undefined): Promise<string | undefined>;
}

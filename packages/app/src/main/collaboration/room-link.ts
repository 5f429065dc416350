/**
 * What an open presentation and its room ask of each other. The presentation's host owns the shared document and the
 * files; the room knows the people and says what this window may do.
 */
import type { FolderEditingState } from '../../shared/folder-editing-notice.ts';
import type { SharedDocumentHandles } from '../../shared/document/layout.ts';
import type { RelayMember } from './relay-room.ts';

export type Standing =
  | 'none'
  /** This window writes the files. */
  | 'writer'
  /** It edits, and somebody else writes. */
  | 'follower'
  /** The account may only view. */
  | 'viewer'
  /** It takes over from a writer who is gone. */
  | 'successor'
  /** It joins or catches up, and edits pause. */
  | 'waiting'
  /** It gave up the room, and only views. */
  | 'viewing';

/** What the host asks of a room. */
export interface RoomStanding {
  readonly standing: Standing;
  readonly editing: FolderEditingState;
  /** This window writes the presentation's files. */
  writes(): boolean;
  /**
   * Changes made here are kept as a version, since no save of somebody else will hold them soon. May become true for a
   * window that only views from then on.
   */
  keepsWords(): boolean;
  /** Each save carries an id by which the others know it. */
  stamps(): boolean;
  /** This window merges what other programs write: it writes the files, or only views them and is alone. */
  importsOutsideChanges(): boolean;
  /** The presentation can't close until somebody else has saved what was changed here. */
  closeWaits(): boolean;
}

/** A room that can be joined. Its host asks `covered`, joins, builds the document and attaches it. */
export interface JoinableRoom extends RoomStanding {
  /** The service that shares the folder; the document is then built for a room. */
  covered(): Promise<string | null>;
  join(provider: string): void;
  attach(link: RoomLink): void;
  /** The host has another document. */
  reattach(link: RoomLink): void;
  /** The presentation is closed. */
  detach(): void;
  /** Gives up the room; from now on this window edits alone. */
  leave(): void;

  /** Settles when the window may close; from then on `closeWaits` is false. */
  closing(): Promise<void>;
  /** There is a room, joined or lost. */
  roomed(): boolean;
  /** Somebody else has the presentation open. */
  others(): boolean;

  /** By which the saves of this window are known; see `save-chain.ts`. */
  readonly key: string;
  newStamp(): string;
  /** When somebody whose saves have this key last sent anything, by `performance.now()`, if he was ever in the room. */
  lastHeard(key: string): number | undefined;
  /** A save is wanted from this window, also without changes of its own. */
  awaitsSave(): boolean;
  /** Autosaves wait. */
  holds(): boolean;

  /**
   * While a successor waits for the last writer's files. The host looks for them whenever the room has changed, and
   * calls `succeeded` once they are in the folder.
   */
  readonly succession: Promise<void> | null;
  awaitedSave(): string | null;
  succeeded(): void;

  /** Under which this window's saves and versions are known to people. */
  readonly ownName: string | null;
  /** The document waits for changes that others haven't sent yet. The host says so. */
  missing: boolean;
}

/** What the room asks of the host. Each document of the host has a link of its own. */
export interface RoomLink {
  readonly handles: SharedDocumentHandles;
  /** The document that this one started from; see `lineageOf`. After a `rebase` onto another one, that one's. */
  readonly lineage: Uint8Array;
  readonly presence: RoomPresence;
  /** Checks an update and applies it under the origin `room`, after the work that waits already. */
  apply(update: Uint8Array, peer: string): Promise<void>;
  /** What the room answers may have changed. */
  changed(): void;
  /** The window has its place in the room, or there is none. */
  answered(): void;
  /**
   * Moves what was done here onto somebody else's document: pauses the window, makes the new document, calls `reattach`
   * and then, at once, `finish`. Saves that only the old document lists are listed in the new one, with `n` 0 and without
   * `covers`: their words are in it, and are no news when the files arrive somewhere. Changes nothing when it answers
   * false (it couldn't) or `refused` (it never can).
   *
   * @param isWanted asked again right before the documents change places
   * @param finish is told whether the new document holds changes that the other person lacks
   */
  rebase(isWanted: () => boolean, plan: RebasePlan, finish: (changed: boolean) => void): Promise<boolean | 'refused'>;
}

/** Somebody's document, as he sent it. */
export interface RebasePlan {
  /** For `rebuildFromUpdate`: the state vector with which the writer was asked, and his answer. */
  readonly asked: Uint8Array;
  readonly update: Uint8Array;
  /**
   * When his document didn't start from the same files as this one: the lineage that the new document gets. Both then
   * have no changes in common, and `update` is all that he has. What was done here is what differs from the newest pair
   * of files that his `saves` list, or, without one, only what is here and not there.
   */
  readonly onto?: Uint8Array;
  /** The account may change nothing. His document is taken as it is, and what was changed here is kept as a version. */
  readonly isViewed: boolean;
}

/** What the room tells of the people in it, and of where they are. */
export interface RoomPresence {
  /** This window's own state, for `awarenessUpdate`; null before the window shows a slide. */
  readonly own: Readonly<Record<string, unknown>> | null;
  /** How this window's state reaches the room. */
  bind(send: (state: Readonly<Record<string, unknown>>) => void): void;
  members(members: readonly RelayMember[]): void;
  /** @param update for `readAwarenessUpdate` */
  heard(peer: string, update: Uint8Array): void;
  forget(peers: Iterable<string>): void;
}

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
  /** Changes made here are kept as a version, since somebody else writes the files. */
  keepsWords(): boolean;
  /** Each save carries an id by which the others know it. */
  stamps(): boolean;
  /** This window merges what other programs write. */
  importsOutsideChanges(): boolean;
  /** The presentation can't close until somebody else has saved what was changed here. */
  closeWaits(): boolean;
}

/** A room that can be joined. */
export interface JoinableRoom extends RoomStanding {
  /** The service that shares the folder; the document is then built for a room. */
  covered(): Promise<string | null>;
  join(provider: string): void;
  attach(link: RoomLink): void;
  /** The host has another document. */
  reattach(link: RoomLink): void;
  detach(): void;
  leave(): void;

  /** Settles when the window may close. */
  closing(): Promise<void>;
  /** There is a room, joined or lost. */
  roomed(): boolean;
  others(): boolean;
  onOwnLineage(): boolean;
  /** The folder's files are taken as they are, and the room goes on from them. */
  takesFolder(): boolean;

  /** By which the saves of this window are known; see `save-chain.ts`. */
  readonly key: string;
  newStamp(): string;
  /** A save is wanted from this window, also without changes of its own. */
  awaitsSave(): boolean;
  /** Autosaves wait. */
  holds(): boolean;
  awaitedSave(): string | null;
  awaitedLineage(): Uint8Array | null;
  /** Somebody's last save was read from the folder. */
  succeeded(): void;
  readonly succession: Promise<void> | null;
  /** Members' last saves, by their names. */
  readonly latestNames: ReadonlyMap<string, string>;
  readonly ownName: string | null;
  /** The document waits for changes that others haven't sent yet. The host says so. */
  missing: boolean;
}

/** What the room asks of the host. Each document of the host has a link of its own. */
export interface RoomLink {
  readonly handles: SharedDocumentHandles;
  /** The document that this one started from; see `lineageOf`. */
  readonly lineage: Uint8Array;
  readonly presence: RoomPresence;
  /** The files have changed since the document was built from them. */
  moved(): boolean;
  /** Checks an update and applies it, after the work that waits already. */
  apply(update: Uint8Array, peer: string): Promise<void>;
  /** Runs once the updates given so far are applied. */
  afterUpdates(work: () => void): void;
  /** What the room answers may have changed. */
  changed(): void;
  /** The window has its place in the room, or there is none. */
  answered(): void;
  /** The save that was in the folder until other files took its place. */
  takenOut(): string | null;
  /**
   * Pauses the window, saves when `needsSave` says so, and runs the last step. False when any of it failed.
   *
   * @param isWanted asked again before each step
   * @param finish is told whether a save was needed
   */
  comeIn(isWanted: () => boolean, needsSave: () => boolean, finish: (saved: boolean) => void): Promise<boolean>;
  /** Moves what was done here onto somebody else's document. */
  rebase(
    isWanted: () => boolean,
    plan: RebasePlan,
    updates: readonly Uint8Array[],
    finish: (changed: boolean) => void,
  ): Promise<boolean | 'refused'>;
}

export interface RebasePlan {
  /** The state vector with which the writer was asked, and his answer. */
  readonly asked: Uint8Array;
  readonly update: Uint8Array;
  /** The writer's lineage, when it isn't this document's. */
  readonly onto?: Uint8Array;
  /** By which the writer's saves are known. */
  readonly key?: string;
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

/**
 * The connection to a room: people who have the same file of a shared cloud folder open. They never reach each other
 * directly. A relay lets in whoever may read the file, says who is there and who of them writes the files, and passes
 * on what they send each other.
 */

/** Raised when what members send each other changes: with another number, nobody edits together. */
export const ROOM_PROTOCOL = 1;

export interface RelayMember {
  readonly peer: string;
  readonly name: string;
  /** What the person calls himself here. */
  readonly alias?: string;
  /** His account may only view the shared folder. */
  readonly readOnly: boolean;
}

export interface RelayRoster {
  /** This connection's peer id. */
  readonly you: string;
  /** Who writes the presentation's files. */
  readonly writer: string | null;
  readonly members: readonly RelayMember[];
  /** Who must still prove that he may read the file. */
  readonly proving: readonly string[];
}

export interface RelayRoomConnection {
  /** The latest one. */
  readonly roster: RelayRoster;
  /** Sends a fresh access token to the relay. */
  prove(): Promise<void>;
  /** Sends a frame of a `SyncPeer` to one member; dropped when the connection is gone. */
  send(peer: string, payload: Uint8Array): void;
  close(): void;
}

export interface RoomHandlers {
  /** Each roster after the first, which stands in the connection. */
  onRoster(roster: RelayRoster): void;
  onFrame(sender: string, payload: Uint8Array): void;
  /** The connection is gone for good. */
  onClose(): void;
}

/** A service that shares folders, as a room needs it. */
export interface RoomProvider {
  /** By which the relay knows the service: "dropbox", "onedrive". */
  readonly provider: string;
  covers(folder: string): Promise<boolean>;
  /** The service's id of `presentation.velc`, once the service has the same bytes as the folder. */
  locate(folder: string, signal: AbortSignal): Promise<string | null>;
  /** @param force asks for a fresh one, since the last was refused */
  accessToken(force?: boolean): Promise<string | null>;
  joinFields(): Promise<{ readonly root?: string }>;
}

export type JoinResult =
  | {
      readonly kind: 'joined';
      readonly connection: RelayRoomConnection;
      readonly provider: string;
      readonly file: string;
    }
  /** No service, no file there, or given up. */
  | { readonly kind: 'none' }
  | { readonly kind: 'refused' }
  /** The relay doesn't know this version's protocol. */
  | { readonly kind: 'protocol' }
  /** The relay can't be reached, or failed; worth another try. */
  | { readonly kind: 'failed' };

/** Finds the room of a folder. */
export interface RoomJoiner {
  /** The name of the service that shares the folder. */
  covers(folder: string): Promise<string | null>;
  join(
    folder: string,
    handlers: RoomHandlers,
    signal: AbortSignal,
    /** With a file id, it isn't looked for again. */
    place: { readonly provider: string; readonly file?: string },
  ): Promise<JoinResult>;
}

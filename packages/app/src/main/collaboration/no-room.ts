/**
 * The room of a presentation that is edited alone. It stands where the room of people who edit together will, and says
 * that this window writes the files itself and waits for nobody.
 */

export type FolderEditing =
  | { readonly mode: 'local' }
  | { readonly mode: 'unsupported-volume'; readonly format: string };

/** What the host asks of a room. */
export interface RoomStanding {
  readonly editing: FolderEditing;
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

export const NO_ROOM: RoomStanding = {
  editing: { mode: 'local' },
  writes: () => true,
  keepsWords: () => false,
  stamps: () => false,
  importsOutsideChanges: () => true,
  closeWaits: () => false,
};

/**
 * The room of a presentation that is edited alone. It stands where the room of people who edit together will, and says
 * that this window writes the files itself and waits for nobody.
 */
import { type FolderEditingState, LOCAL_EDITING } from '../../shared/folder-editing-notice.ts';
import type { RoomStanding } from './room-link.ts';

export type { FolderEditingState as FolderEditing, RoomStanding };

export const NO_ROOM: RoomStanding = {
  standing: 'none',
  editing: LOCAL_EDITING,
  writes: () => true,
  keepsWords: () => false,
  stamps: () => false,
  importsOutsideChanges: () => true,
  closeWaits: () => false,
};

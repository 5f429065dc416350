/**
 * The room of a presentation that is edited alone. It stands where the room of people who edit together will, and says
 * that this window writes the files itself and waits for nobody.
 */
import { randomUUID } from 'node:crypto';
import { LOCAL_EDITING } from '../../shared/folder-editing-notice.ts';
import type { JoinableRoom } from './room-link.ts';

export const NO_ROOM: JoinableRoom = {
  standing: 'none',
  editing: LOCAL_EDITING,
  writes: () => true,
  keepsWords: () => false,
  stamps: () => false,
  importsOutsideChanges: () => true,
  closeWaits: () => false,

  covered: async () => null,
  join: () => undefined,
  attach: () => undefined,
  reattach: () => undefined,
  detach: () => undefined,
  leave: () => undefined,
  closing: async () => undefined,
  roomed: () => false,
  others: () => false,

  key: '',
  newStamp: randomUUID,
  lastHeard: () => undefined,
  awaitsSave: () => false,
  holds: () => false,
  succession: null,
  awaitedSave: () => null,
  succeeded: () => undefined,
  ownName: null,
  missing: false,
};

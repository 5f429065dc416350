/**
 * How far a window may edit its presentation: what the folder's drive allows, and what the people allow who have the
 * presentation open, too. A drive that can't be written wins.
 */
import { text } from '@velmora/core/interface/text/current-text';
import { type FolderEditingState, folderEditingNotice, isViewedOnly } from '../../shared/folder-editing-notice.ts';
import type { RoomStanding } from './room-link.ts';

export class FolderEditing {
  readonly #folder: FolderEditingState;
  readonly #room: RoomStanding;
  readonly #listeners = new Set<(state: FolderEditingState) => void>();
  #told: string;

  /** @param folder what the folder allows by itself */
  constructor(folder: FolderEditingState, room: RoomStanding) {
    this.#folder = folder;
    this.#room = room;
    this.#told = JSON.stringify(this.state);
  }

  get state(): FolderEditingState {
    return this.#folder.mode === 'local' ? this.#room.editing : this.#folder;
  }

  viewing(): boolean {
    return isViewedOnly(this.state);
  }

  /** Why the presentation can only be viewed, for its author. */
  viewingReason(): string | undefined {
    return this.viewing() ? (folderEditingNotice(this.state) ?? text.folderEditing.viewingTitle) : undefined;
  }

  writesPair(): boolean {
    return this.#folder.mode === 'local' && this.#room.writes();
  }

  keepsWords(): boolean {
    return this.#folder.mode === 'local' && this.#room.keepsWords();
  }

  /** Others have it open, and their copies of the theme's files may be older ones: theme and slide size stay. */
  themeHeld(): boolean {
    return this.state.mode === 'room-together';
  }

  /** Told of each new state. */
  subscribe(listener: (state: FolderEditingState) => void): () => void {
    this.#listeners.add(listener);
    return () => this.#listeners.delete(listener);
  }

  /** The room may answer something else now. */
  changed(): void {
    const { state } = this;
    const told = JSON.stringify(state);
    if (told === this.#told) return;
    this.#told = told;
    for (const listener of this.#listeners) listener(state);
  }
}

/**
 * Tells a window where the others are who have its presentation open. A saved version has slides of the same names, but
 * nobody is there: while the window shows one, it only hears who is in the room.
 */
import type { PresenceBook } from '../collaboration/presence-book.ts';
import type { WindowRelay } from './relay.ts';

export class PresenceRelay {
  readonly #sessionId: string;
  readonly #book: PresenceBook;
  readonly #window: Pick<WindowRelay, 'peers' | 'pointers'>;
  #showsVersion = false;

  constructor(sessionId: string, book: PresenceBook, window: Pick<WindowRelay, 'peers' | 'pointers'>) {
    this.#sessionId = sessionId;
    this.#book = book;
    this.#window = window;
    book.subscribe(() => this.#tellPeers());
    book.subscribePointers(() => this.#tellPointers());
  }

  publish(): void {
    this.#tellPeers();
    this.#tellPointers();
  }

  /** The others leave the slides before the window shows those of a version, and come back after it has its own again. */
  around(showsVersion: boolean, publishSnapshot: () => void): void {
    const isChanged = showsVersion !== this.#showsVersion;
    if (!showsVersion) publishSnapshot();
    this.#showsVersion = showsVersion;
    if (isChanged) this.publish();
    if (showsVersion) publishSnapshot();
  }

  #tellPeers(): void {
    const { peers } = this.#book;
    const away = peers.map((peer) => ({ ...peer, slide: null, objects: [] }));
    this.#window.peers(this.#sessionId, this.#showsVersion ? away : peers);
  }

  #tellPointers(): void {
    this.#window.pointers(this.#sessionId, this.#showsVersion ? [] : this.#book.pointers);
  }
}

/** What a window hears of its presentation, in order: snapshots as their differences, and changes of the document. */
import type { Page } from '@velmora/shell/desktop-shell';
import type { RoomPeer, RoomPointer } from '../../shared/contracts/presence.ts';
import type { DocumentState, OpenAnswer, UpdateSource } from '../../shared/contracts/runtime.ts';
import { runtimeContract } from '../../shared/contracts/runtime.ts';
import type { RuntimeSnapshot } from '../../shared/contracts/runtime-snapshot.ts';
import type { FolderEditingState } from '../../shared/folder-editing-notice.ts';
import { encodeSnapshotWire, publicationBaseline, type PublicationBaseline } from '../../shared/publication/wire.ts';
import { tellPage } from '../requests/page-events.ts';
import type { Notice } from './notices.ts';

export class WindowRelay {
  #page: Page;
  /** What the window holds. */
  #baseline: PublicationBaseline | undefined;

  constructor(page: Page) {
    this.#page = page;
  }

  /** Shown until the answer comes, with which everything begins that is published later. */
  opening(presentation: OpenAnswer): void {
    tellPage(this.#page, runtimeContract.onRuntimeOpening, presentation);
  }

  /** The window has this snapshot as the answer to its request. */
  seed(snapshot: RuntimeSnapshot): RuntimeSnapshot {
    this.#baseline = publicationBaseline(snapshot);
    return snapshot;
  }

  /** The window lost something: the next snapshot goes whole. */
  forget(): void {
    this.#baseline = undefined;
  }

  /** The window came back with another page. */
  moveTo(page: Page): void {
    this.#page = page;
    this.forget();
  }

  publish(snapshot: RuntimeSnapshot): void {
    const { wire, baseline } = encodeSnapshotWire(snapshot, this.#baseline);
    this.#baseline = baseline;
    tellPage(this.#page, runtimeContract.onRuntimeSnapshot, wire);
  }

  updated(sessionId: string, document: number, update: Uint8Array, from: UpdateSource | undefined): void {
    const publication = { sessionId, document, kind: 'update', update, ...(from && { from }) } as const;
    tellPage(this.#page, runtimeContract.onRuntimeDocument, publication);
  }

  notice(sessionId: string, notice: Notice): void {
    tellPage(this.#page, runtimeContract.onRuntimeNotice, { sessionId, ...notice });
  }

  folderEditing(sessionId: string, state: FolderEditingState): void {
    tellPage(this.#page, runtimeContract.onRuntimeFolderEditing, { sessionId, state });
  }

  peers(sessionId: string, peers: readonly RoomPeer[]): void {
    tellPage(this.#page, runtimeContract.onRuntimePresence, { sessionId, peers });
  }

  pointers(sessionId: string, pointers: readonly RoomPointer[]): void {
    tellPage(this.#page, runtimeContract.onRuntimePointers, { sessionId, pointers });
  }

  replaced(sessionId: string, { document, state }: DocumentState): void {
    tellPage(this.#page, runtimeContract.onRuntimeDocument, { sessionId, document, kind: 'replaced', state });
  }
}

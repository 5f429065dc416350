/**
 * The exchange with one other person in the room. Both tell each other what their documents hold and send what the
 * other one lacks; from then on each change is sent as it happens.
 *
 * In front of every message stands the sender's lineage: the name of the document that its copy started from. Copies
 * that started from different documents can't be merged, so what comes from another lineage is never applied here.
 */
import { joinedBytes } from '@velmora/core/media/bytes';
import type { SharedDocument } from '../../shared/document/crdt.ts';
import {
  awarenessMessage,
  LINEAGE_BYTES,
  readSyncMessage,
  step1Message,
  step2Message,
  type SyncMessage,
  updateMessage,
} from './messages.ts';
import { copiedBytes } from './wire-bytes.ts';

/** What a `SyncPeer` works with. */
export interface SyncPeerRecord {
  readonly doc: SharedDocument;
  /** `LINEAGE_BYTES` long. */
  readonly lineage?: Uint8Array;
  send(frame: Uint8Array): void;
  /**
   * Applies an update with `applyCheckedUpdate`, now or later. Throws or rejects when it refuses.
   *
   * @param isAnswer it holds what the other one had and this document lacked, not what was just changed
   */
  apply(update: Uint8Array, isAnswer: boolean): unknown;
  /** The bytes are for `readAwarenessUpdate`. */
  awareness(update: Uint8Array): void;
  /** All that the other one had is in this document. Told once. */
  synced?(): void;
}

export class SyncPeer {
  readonly #peer: SyncPeerRecord;
  readonly #lineage: Uint8Array | undefined;
  #synced = false;
  #answered = false;
  /** The other one may have a new document, and must be asked again. */
  #restartsOnStep1 = false;
  #foreignFrames = 0;

  constructor(peer: SyncPeerRecord) {
    if (peer.lineage && peer.lineage.length !== LINEAGE_BYTES) {
      throw new RangeError(`A lineage is ${LINEAGE_BYTES} bytes long`);
    }
    this.#peer = peer;
    this.#lineage = peer.lineage && copiedBytes(peer.lineage);
  }

  /** What the other one had is in this document. */
  get synced(): boolean {
    return this.#synced;
  }

  /** The other one has asked for what this document holds, and gets every change since. */
  get answered(): boolean {
    return this.#answered;
  }

  start(): void {
    this.#send(step1Message(this.#peer.doc));
  }

  /** Throws a `SyncMessageError` for a frame that can't be read. */
  receive(frame: Uint8Array): void {
    const lineage = this.#lineage;
    if (!lineage) this.#take(readSyncMessage(frame));
    else if (lineage.every((byte, index) => byte === frame[index])) {
      this.#take(readSyncMessage(frame.subarray(LINEAGE_BYTES)));
    } else {
      this.#restartsOnStep1 = true;
      this.#foreignFrames++;
    }
  }

  /** Before the other one has asked, nothing is sent: the answer will hold the update. */
  sendUpdate(update: Uint8Array): void {
    if (this.#answered) this.#send(updateMessage(update));
  }

  sendAwareness(update: Uint8Array): void {
    this.#send(awarenessMessage(update));
  }

  #send(message: Uint8Array): void {
    this.#peer.send(this.#lineage ? joinedBytes([this.#lineage, message]) : message);
  }

  #take(message: SyncMessage): void {
    switch (message.kind) {
      case 'step1':
        this.#send(step2Message(this.#peer.doc, message.stateVector));
        this.#answered = true;
        if (this.#restartsOnStep1 && !this.#synced) this.start();
        this.#restartsOnStep1 = false;
        break;
      case 'step2':
        this.#takeAnswer(message.update);
        break;
      case 'update':
        this.#apply(message.update, false);
        break;
      case 'awareness':
        this.#peer.awareness(message.update);
    }
  }

  #takeAnswer(update: Uint8Array): void {
    const foreignFrames = this.#foreignFrames;
    this.#apply(update, true, () => {
      // Whoever has changed to another document meanwhile is no longer in step with this one.
      if (this.#synced || this.#foreignFrames !== foreignFrames) return;
      this.#synced = true;
      this.#peer.synced?.();
    });
  }

  /** What the document refuses isn't the sender's business. */
  #apply(update: Uint8Array, isAnswer: boolean, applied?: () => void): void {
    let running: unknown;
    try {
      running = this.#peer.apply(update, isAnswer);
    } catch {
      return;
    }
    if (running instanceof Promise) running.then(applied, () => undefined);
    else applied?.();
  }
}

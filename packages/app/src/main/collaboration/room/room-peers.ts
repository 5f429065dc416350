/**
 * The people with whom this window shares its document: one exchange with each. Everybody sends his changes to
 * everybody; the writer also passes on what a member alone had, since the one who made it may be gone.
 */
import { DamagedUpdateError } from '../../../shared/document/crdt.ts';
import { ORIGINS } from '../../../shared/document/origins.ts';
import {
  awarenessUpdate,
  isQuestion,
  LINEAGE_BYTES,
  PRESENCE_CLIENT,
  ROOM_CLIENT,
  SyncMessageError,
} from '../messages.ts';
import type { RelayMember } from '../relay-room.ts';
import type { RoomLink } from '../room-link.ts';
import { SyncPeer } from '../sync-peer.ts';
import { documentState, readSaveKey, writtenDocumentState } from './heard-members.ts';

export interface RoomPeersRecord {
  readonly link: RoomLink;
  /** The lineage in front of every frame. */
  readonly line: Uint8Array;
  /** Of this window's saves. */
  readonly key: string;
  isWriter(): boolean;
  send(peer: string, frame: Uint8Array): void;
  /** All that a member had is in the document, or somebody who comes in has asked for it. */
  changed(): void;
  /** Somebody has sent something, and his saves have this key. */
  heard(key: string): void;
}

export class RoomPeers {
  readonly #record: RoomPeersRecord;
  readonly #peers = new Map<string, SyncPeer>();
  /** Answers that are being applied. */
  #answers = 0;
  #awarenessClock = 0;
  /** Who was last told what the document holds, and what those say who come in after him. */
  #first = '';
  readonly #waiting = new Map<string, readonly Uint8Array[]>();
  /** Who has sent a damaged change. What he changed since builds on it, and nobody could ever take it in. */
  readonly #refused = new Set<string>();
  /** How often each of them was told. Whoever brings changes asks once more before he does. */
  readonly #told = new Map<string, number>();
  /** Of their saves. */
  readonly #keys = new Map<string, string>();

  constructor(record: RoomPeersRecord) {
    this.#record = record;
    const { handles, presence } = record.link;
    handles.doc.on('update', this.#passOn);
    presence.bind((state) => {
      const update = awarenessUpdate([{ client: PRESENCE_CLIENT, clock: ++this.#awarenessClock, state }]);
      for (const peer of this.#peers.values()) peer.sendAwareness(update);
    });
  }

  /** @param heard what the member has said already */
  meet({ peer, readOnly }: RelayMember, heard: readonly Uint8Array[]): void {
    if (this.#peers.has(peer)) return;
    const { link, line, send, changed } = this.#record;
    const exchange = new SyncPeer({
      doc: link.handles.doc,
      lineage: line,
      send: (frame) => send(peer, frame),
      // Whoever may only view changes nothing here.
      apply: (update, isAnswer) =>
        readOnly || this.#refused.has(peer) ? undefined : this.#apply(update, peer, isAnswer),
      awareness: (update) => {
        link.presence.heard(peer, update);
        const key = readOnly ? undefined : readSaveKey(update);
        if (key !== undefined) this.#keys.set(peer, key);
      },
      synced: () => {
        if (this.#peers.get(peer) !== exchange) return;
        changed();
        this.letIn();
      },
    });
    this.#peers.set(peer, exchange);
    exchange.start();
    exchange.sendAwareness(this.#introduction());
    for (const frame of heard) this.receive(peer, frame);
  }

  get members(): readonly string[] {
    return [...this.#peers.keys()];
  }

  /** Who is still coming in, and how far he is; empty when nobody is. */
  get newcomers(): string {
    const newcomers = this.members.filter((peer) => !this.isSynced(peer));
    return newcomers.map((peer) => `${peer} ${this.#told.get(peer) ?? 0}`).join(' ');
  }

  leave(peer: string): void {
    this.#peers.delete(peer);
    this.#told.delete(peer);
    this.#keys.delete(peer);
    this.letIn();
  }

  receive(peer: string, frame: Uint8Array): void {
    if (this.#isComingIn(peer) && (isQuestion(frame.subarray(LINEAGE_BYTES)) || this.#isExpecting(peer))) {
      this.#waiting.set(peer, [...(this.#waiting.get(peer) ?? []), frame]);
      this.letIn();
    } else this.#takes(peer, frame);
  }

  /**
   * Answers newcomers. The writer lets them in one after another: two who bring the same words, and each see a document
   * without them, would double them.
   */
  letIn(): void {
    for (const [peer, frames] of this.#waiting) {
      if (this.#isComingIn(this.#first) && peer !== this.#first && this.#isComingIn(peer)) continue;
      this.#waiting.delete(peer);
      for (const frame of frames) {
        if (this.#isComingIn(peer) && isQuestion(frame.subarray(LINEAGE_BYTES))) this.#tells(peer, frame);
        else this.#takes(peer, frame);
      }
    }
  }

  #tells(peer: string, question: Uint8Array): void {
    this.#first = peer;
    this.#told.set(peer, (this.#told.get(peer) ?? 0) + 1);
    this.#peers.get(peer)!.sendAwareness(this.#introduction()); // what was merged until now
    this.#takes(peer, question);
    this.#record.changed();
  }

  /** Somebody else's changes arrive in a moment, made for the document as it is. */
  #isExpecting(peer: string): boolean {
    return peer !== this.#first && this.#isComingIn(this.#first) && (this.#told.get(this.#first) ?? 0) > 1;
  }

  /** Waits no longer for whoever is coming in. */
  passOver(): void {
    this.#first = '';
    this.letIn();
  }

  #isComingIn(peer: string): boolean {
    return this.#record.isWriter() && this.#peers.has(peer) && !this.isSynced(peer);
  }

  #takes(peer: string, frame: Uint8Array): void {
    try {
      this.#peers.get(peer)?.receive(frame);
    } catch (error) {
      if (!(error instanceof SyncMessageError)) throw error; // what can't be read is dropped
    }
    const key = this.#keys.get(peer);
    if (key !== undefined) this.#record.heard(key);
  }

  /** Asks once more for what this document lacks. */
  ask(peers: Iterable<string> = this.#peers.keys()): void {
    for (const peer of peers) this.#peers.get(peer)?.start();
  }

  isSynced(peer: string): boolean {
    return this.#peers.get(peer)?.synced ?? false;
  }

  close(): void {
    const { handles, presence } = this.#record.link;
    handles.doc.off('update', this.#passOn);
    presence.bind(() => {});
    presence.forget(this.members);
    this.#peers.clear();
  }

  readonly #passOn = (update: Uint8Array, origin: unknown): void => {
    const isTheirs = origin === ORIGINS.room;
    if (isTheirs && (this.#answers === 0 || !this.#record.isWriter())) return;
    for (const peer of this.#peers.values()) peer.sendUpdate(update);
  };

  async #apply(update: Uint8Array, peer: string, isAnswer: boolean): Promise<void> {
    if (isAnswer) this.#answers++;
    try {
      await this.#record.link.apply(update, peer);
    } catch (error) {
      if (error instanceof DamagedUpdateError) this.#refused.add(peer);
      throw error;
    } finally {
      if (isAnswer) this.#answers--;
    }
  }

  /** This window's document, and where its author is. */
  #introduction(): Uint8Array {
    const { link, key } = this.#record;
    const clock = ++this.#awarenessClock;
    const own = link.presence.own;
    return awarenessUpdate([
      { client: ROOM_CLIENT, clock, state: writtenDocumentState(documentState(link), key) },
      ...(own ? [{ client: PRESENCE_CLIENT, clock, state: own }] : []),
    ]);
  }
}

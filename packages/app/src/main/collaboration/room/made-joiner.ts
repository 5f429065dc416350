/** Connects people to a room of the made relay without sockets, so that tests decide how long everything takes. */
import { MadeRoom } from '../made-relay.ts';
import {
  readRelayFrame,
  relayFrame,
  type RelayRoomConnection,
  type RelayRoster,
  type RoomHandlers,
  type RoomJoiner,
} from '../relay-room.ts';

export interface MadePersonInRoom {
  readonly name: string;
  readonly readOnly?: boolean;
}

/**
 * One relay room for all the people of a test. Joining, sending and breaking draw their times from
 * the same delay function, so whoever hands that in decides the order in which things happen.
 */
export class MadeNetwork {
  readonly room = new MadeRoom();
  isUp = true;
  /** How long the next message takes, in milliseconds. */
  readonly #delay: () => number;
  /**
   * By person, not by peer id, as somebody may join more than once before his connections are
   * broken.
   */
  readonly #cables = new Map<string, Set<Cable>>();
  #count = 0;

  constructor(delay: () => number) {
    this.#delay = delay;
  }

  joiner({ name, readOnly = false }: MadePersonInRoom): RoomJoiner {
    return {
      covers: async () => 'dropbox',
      join: async (_folder, handlers, _signal, { provider }) => {
        // The wait comes before the look at `isUp`, so a network that goes down while somebody is
        // joining still fails him. Connections that exist already don't look at `isUp`.
        await new Promise((resolve) => setTimeout(resolve, this.#delay()));
        if (!this.isUp) return { kind: 'failed' };
        // The count goes on across all people, so a peer id never comes back: Ada may be `Ada-1`
        // and, if Ben joined in between, `Ada-3` afterwards.
        const cable = new Cable(this.room, `${name}-${++this.#count}`, handlers, this.#delay);
        this.#cables.set(name, (this.#cables.get(name) ?? new Set()).add(cable));
        const connection = await cable.enters({ name, readOnly });
        return { kind: 'joined', connection, provider, file: 'deck' };
      },
    };
  }

  /** Breaks somebody's connections. He and the relay notice it in their own time. */
  breaks(name: string): void {
    for (const cable of this.#cables.get(name) ?? []) cable.breaks();
    this.#cables.delete(name);
  }
}

class Cable implements RelayRoomConnection {
  readonly #room: MadeRoom;
  readonly #peer: string;
  readonly #handlers: RoomHandlers;
  readonly #delay: () => number;
  /**
   * Never becomes true again. It also drops what was under way when it turned false.
   */
  #isWhole = true;
  #roster: RelayRoster | undefined;
  /**
   * When the latest message is due, in either direction, as both share this queue.
   */
  #arrives = 0;
  #joined = (): void => {};

  constructor(room: MadeRoom, peer: string, handlers: RoomHandlers, delay: () => number) {
    this.#room = room;
    this.#peer = peer;
    this.#handlers = handlers;
    this.#delay = delay;
  }

  async enters(person: { readonly name: string; readonly readOnly: boolean }): Promise<this> {
    // The first roster to arrive resolves this, so `roster` is set before anybody gets hold of the
    // connection.
    const joined = new Promise<void>((resolve) => (this.#joined = resolve));
    const socket = { readyState: 1, send: (data: string | Uint8Array) => this.#carries(() => this.#receives(data)) };
    this.#room.enter({ peer: this.#peer, ...person }, socket as never);
    await joined;
    return this;
  }

  get roster(): RelayRoster {
    return this.#roster!;
  }

  async prove(): Promise<void> {}

  send(peer: string, payload: Uint8Array): void {
    this.#carries(() => this.#room.passOn(this.#peer, relayFrame(peer, payload)));
  }

  close(): void {
    // Goes through the same queue as messages, so what was sent before closing still reaches the
    // relay first. `onClose` isn't called for it.
    this.#carries(() => {
      this.#isWhole = false;
      this.#room.forget(this.#peer);
    });
  }

  breaks(): void {
    if (!this.#isWhole) return;
    this.#isWhole = false;
    // Two draws, so either side may notice first. With delays of 1 to 61 ms, that takes each of
    // them between 10 and 610 ms.
    setTimeout(() => this.#handlers.onClose(), 10 * this.#delay());
    setTimeout(() => this.#room.forget(this.#peer), 10 * this.#delay());
  }

  #receives(data: string | Uint8Array): void {
    if (typeof data === 'string') {
      // The first roster completes the join and isn't reported; only later ones go to `onRoster`.
      const isFirst = !this.#roster;
      this.#roster = JSON.parse(data) as RelayRoster;
      if (isFirst) this.#joined();
      else this.#handlers.onRoster(this.#roster);
    } else {
      const { peer, payload } = readRelayFrame(data)!;
      this.#handlers.onFrame(peer, payload);
    }
  }

  /** Messages keep their order. */
  #carries(work: () => void): void {
    if (!this.#isWhole) return;
    // If one message is due at 1050 and the next, sent at 1010, would take 5 ms, it waits until
    // 1050 as well; timers due together run in the order in which they were set.
    this.#arrives = Math.max(this.#arrives, Date.now() + this.#delay());
    setTimeout(() => this.#isWhole && work(), this.#arrives - Date.now());
  }
}

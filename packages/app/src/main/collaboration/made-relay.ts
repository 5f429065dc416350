/**
 * A small relay for tests, on the loopback interface. It admits people by made-up tokens, keeps the roster of each
 * file's room and passes frames on. Tests decide what real relays decide over time: who writes, who must prove access,
 * whose connection breaks, and when frames arrive.
 */
import { createServer, type IncomingMessage } from 'node:http';
import type { AddressInfo } from 'node:net';
import type { Duplex } from 'node:stream';
import { WebSocket, WebSocketServer } from 'ws';
import {
  PING,
  PONG,
  PROOF,
  readRelayFrame,
  type RefusalCode,
  relayFrame,
  type RelayMember,
  type RelayRoster,
  ROOM_PROTOCOL,
} from './relay-room.ts';

export interface MadePerson {
  readonly name: string;
  readonly alias?: string;
  readonly readOnly?: boolean;
}

export interface MadeRelayOptions {
  /** Who is admitted, by access token. */
  readonly people?: Readonly<Record<string, MadePerson>>;
  /** Whether a connection that broke stays in the roster until `forget`. */
  readonly keepsBroken?: boolean;
}

export async function madeRelay(options: MadeRelayOptions = {}): Promise<MadeRelay> {
  const relay = new MadeRelay(options);
  await relay.listens();
  return relay;
}

export class MadeRelay {
  /** People who may come in, by access token. Without any, everybody may, and is called by his token. */
  readonly people: Map<string, MadePerson>;
  /** Each proof that arrived. */
  readonly proofs: { readonly peer: string; readonly token: string }[] = [];
  /** The addresses that were asked for, with their queries. */
  readonly asked: URL[] = [];
  keepsBroken: boolean;
  pongs = true;

  readonly #server = createServer();
  readonly #sockets = new WebSocketServer({ noServer: true, maxPayload: 1 << 28 });
  readonly #rooms = new Map<string, MadeRoom>();
  #count = 0;

  constructor({ people = {}, keepsBroken = false }: MadeRelayOptions) {
    this.people = new Map(Object.entries(people));
    this.keepsBroken = keepsBroken;
    this.#server.on('upgrade', (request: IncomingMessage, socket: Duplex, head: Buffer) =>
      this.#admit(request, socket, head),
    );
  }

  async listens(): Promise<void> {
    await new Promise<void>((listening) => this.#server.listen(0, '127.0.0.1', listening));
  }

  get address(): string {
    return `ws://127.0.0.1:${(this.#server.address() as AddressInfo).port}`;
  }

  /** The room of a file, whether or not anybody is in it. */
  room(file: string): MadeRoom {
    const room = this.#rooms.get(file) ?? new MadeRoom();
    this.#rooms.set(file, room);
    return room;
  }

  async close(): Promise<void> {
    for (const socket of this.#sockets.clients) socket.terminate();
    await new Promise((closed) => this.#server.close(closed));
  }

  #admit(request: IncomingMessage, socket: Duplex, head: Buffer): void {
    const address = new URL(request.url ?? '/', this.address);
    this.asked.push(address);
    const token = (request.headers.authorization ?? '').replace(/^Bearer /, '');
    const person = this.people.size === 0 ? { name: token } : this.people.get(token);
    const { searchParams } = address;
    if (address.pathname !== '/v1/room') return refuse(socket, 404);
    if (searchParams.get('protocol') !== String(ROOM_PROTOCOL)) return refuse(socket, 409, 'protocol');
    if (!person) return refuse(socket, 401, 'token');
    this.#sockets.handleUpgrade(request, socket, head, (connection) =>
      this.#enter(this.room(searchParams.get('file') ?? ''), person, connection),
    );
  }

  #enter(room: MadeRoom, { name, alias, readOnly = false }: MadePerson, socket: WebSocket): void {
    const peer = `peer-${++this.#count}`;
    socket.on('message', (data: Buffer, isBinary) => {
      const text = isBinary ? '' : data.toString();
      if (isBinary) room.passOn(peer, data);
      else if (text === PING && this.pongs) socket.send(PONG);
      else if (text.startsWith(`${PROOF} `)) {
        this.proofs.push({ peer, token: text.slice(PROOF.length + 1) });
        room.proved(peer);
      }
    });
    socket.on('close', (code) => {
      // Whoever says goodbye is gone at once.
      if (code === 1000 || !this.keepsBroken) room.forget(peer);
    });
    room.enter({ peer, name, ...(alias !== undefined && { alias }), readOnly }, socket);
  }
}

export class MadeRoom {
  readonly #members = new Map<string, { readonly member: RelayMember; readonly socket: WebSocket }>();
  readonly #proving = new Set<string>();
  #writer: string | null = null;
  #held: (() => void)[] | undefined;

  get writer(): string | null {
    return this.#writer;
  }

  get peers(): readonly string[] {
    return [...this.#members.keys()];
  }

  /** The peer id of the last one who came in under this name. */
  peerOf(name: string): string | undefined {
    return [...this.#members.values()].findLast(({ member }) => member.name === name)?.member.peer;
  }

  enter(member: RelayMember, socket: WebSocket): void {
    this.#members.set(member.peer, { member, socket });
    this.#nameWriter();
    this.tell();
  }

  /** Names the writer. Otherwise it is whoever of those who may write has been here longest. */
  names(peer: string | null): void {
    this.#writer = peer;
    this.tell();
  }

  /** Asks a member for proof, until it comes. */
  asks(peer: string): void {
    this.#proving.add(peer);
    this.tell();
  }

  proved(peer: string): void {
    if (this.#proving.delete(peer)) this.tell();
  }

  /** Takes a member off the roster. */
  forget(peer: string): void {
    if (!this.#members.delete(peer)) return;
    this.#proving.delete(peer);
    this.#nameWriter();
    this.tell();
  }

  /** Breaks a connection without a word, as a lost network does. */
  breaks(peer: string): void {
    this.#members.get(peer)?.socket.terminate();
  }

  /** Frames wait until `releases`. */
  holds(): void {
    this.#held ??= [];
  }

  releases(): void {
    const held = this.#held ?? [];
    this.#held = undefined;
    for (const send of held) send();
  }

  passOn(sender: string, bytes: Uint8Array): void {
    const frame = readRelayFrame(bytes);
    const receiver = frame && this.#members.get(frame.peer)?.socket;
    if (!receiver) return;
    const send = () => sendIfOpen(receiver, relayFrame(sender, frame.payload));
    if (this.#held) this.#held.push(send);
    else send();
  }

  /** Sends everybody the roster. */
  tell(): void {
    const members = [...this.#members.values()].map(({ member }) => member);
    for (const { member, socket } of this.#members.values()) {
      const roster: RelayRoster = { you: member.peer, writer: this.#writer, members, proving: [...this.#proving] };
      sendIfOpen(socket, JSON.stringify(roster));
    }
  }

  #nameWriter(): void {
    if (this.#writer !== null && this.#members.has(this.#writer)) return;
    this.#writer = [...this.#members.values()].find(({ member }) => !member.readOnly)?.member.peer ?? null;
  }
}

function sendIfOpen(socket: WebSocket, data: string | Uint8Array): void {
  if (socket.readyState === WebSocket.OPEN) socket.send(data);
}

function refuse(socket: Duplex, status: number, error?: RefusalCode): void {
  const body = JSON.stringify({ error });
  socket.end(`HTTP/1.1 ${status} Refused\r\nConnection: close\r\nContent-Length: ${body.length}\r\n\r\n${body}`);
}

/**
 * The connection to a room: people who have the same file of a shared cloud folder open. They never reach each other
 * directly. A relay lets in whoever may read the file, says who is there and who of them writes the files, and passes
 * on what they send each other.
 */
import { joinedBytes } from '@velmora/core/media/bytes';
import { isRecord } from '@velmora/core/base/data/plain-data';
import { decodeUtf8 } from '@velmora/core/base/text/utf8';
import { reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import type { IncomingMessage } from 'node:http';
import { type RawData, WebSocket } from 'ws';
import type { RoomProvider } from './cloud-drives/room-provider.ts';
import { WireReader, wireBytes } from './wire-bytes.ts';

/** Raised when what members send each other changes: with another number, nobody edits together. */
export const ROOM_PROTOCOL = 1;

export interface RelayMember {
  readonly peer: string;
  readonly name: string;
  /** What the person calls himself here. */
  readonly alias?: string;
  /** His account may only view the shared folder. */
  readonly readOnly: boolean;
}

export interface RelayRoster {
  /** This connection's peer id. */
  readonly you: string;
  /** Who writes the presentation's files. */
  readonly writer: string | null;
  readonly members: readonly RelayMember[];
  /** Who must still prove that he may read the file. */
  readonly proving: readonly string[];
}

export interface RelayRoomConnection {
  /** The latest one. */
  readonly roster: RelayRoster;
  /** Sends a fresh access token to the relay. */
  prove(): Promise<void>;
  /** Sends a frame of a `SyncPeer` to one member; dropped when the connection is gone. */
  send(peer: string, payload: Uint8Array): void;
  close(): void;
}

export interface RoomHandlers {
  /** Each roster after the first, which stands in the connection. */
  onRoster(roster: RelayRoster): void;
  onFrame(sender: string, payload: Uint8Array): void;
  /** The connection is gone for good. */
  onClose(): void;
}

export type JoinResult =
  | {
      readonly kind: 'joined';
      readonly connection: RelayRoomConnection;
      readonly provider: string;
      readonly file: string;
    }
  /** No service, no file there, or given up. */
  | { readonly kind: 'none' }
  | { readonly kind: 'refused' }
  /** The relay doesn't know this version's protocol. */
  | { readonly kind: 'protocol' }
  /** The relay can't be reached, or failed; worth another try. */
  | { readonly kind: 'failed' };

/** Finds the room of a folder. */
export interface RoomJoiner {
  /** The name of the service that shares the folder. */
  covers(folder: string): Promise<string | null>;
  join(
    folder: string,
    handlers: RoomHandlers,
    signal: AbortSignal,
    /** With a file id, it isn't looked for again. */
    place: { readonly provider: string; readonly file?: string },
  ): Promise<JoinResult>;
}

// Joining

/** The relay at an address as somebody wrote it. There is none where others on the way could read along. */
export function relayAt(address: string): string | undefined {
  const given = URL.canParse(address.trim()) ? new URL(address.trim()) : undefined;
  const isHere = given !== undefined && ['localhost', '127.0.0.1', '[::1]'].includes(given.hostname);
  return given?.protocol === 'wss:' || (given?.protocol === 'ws:' && isHere) ? given.href : undefined;
}

/** Null when no account is connected. */
export async function joinRelayRoom(
  provider: RoomProvider,
  relay: string,
  file: string,
  handlers: RoomHandlers,
): Promise<RelayRoomConnection | null> {
  const fields = await provider.joinFields();
  const token = await provider.accessToken();
  if (token === null) return null;
  const connect = (withToken: string) =>
    connectRelayRoom({
      relay,
      provider: provider.provider,
      file,
      protocol: ROOM_PROTOCOL,
      ...fields,
      token: withToken,
      fresh: () => provider.accessToken(),
      onRoster: (roster) => handlers.onRoster(roster),
      onFrame: (sender, payload) => handlers.onFrame(sender, payload),
      onClose: () => handlers.onClose(),
    });
  try {
    return await connect(token);
  } catch (error) {
    const isOld = error instanceof RelayRefusal && error.refusal === 'token';
    const renewed = isOld ? await provider.accessToken({ fresh: true }) : null;
    if (renewed === null) throw error;
    return connect(renewed);
  }
}

export interface RelayRoomRequest {
  /** The relay's address. */
  readonly relay: string;
  readonly provider: string;
  readonly file: string;
  readonly protocol: number;
  /** Of Dropbox: the namespace in which the file's path begins. */
  readonly root?: string;
  readonly token: string;
  /** Another access token, when the relay asks for proof. */
  fresh(): Promise<string | null>;
  onRoster(roster: RelayRoster): void;
  onFrame(sender: string, payload: Uint8Array): void;
  onClose(code: number, reason: string): void;
  readonly timing?: Partial<RelayTiming>;
}

/** In milliseconds. */
export interface RelayTiming {
  /** From opening to the first roster. */
  readonly roster: number;
  /** Between two signs of life. */
  readonly ping: number;
  /** For the relay's answer. Longer than `ping`. */
  readonly pong: number;
  /** Between two proofs that the account may still read the file. */
  readonly proof: number;
}

const TIMING: RelayTiming = { roster: 20_000, ping: 20_000, pong: 50_000, proof: 15 * 60_000 };

/** Why a relay lets nobody in. */
const REFUSALS = ['token', 'file', 'protocol'] as const;

export type RefusalCode = (typeof REFUSALS)[number];

export class RelayRefusal extends Error {
  override readonly name = 'RelayRefusal';
  /** `token`: the access token is old or wrong. `file`: it doesn't open the file. `protocol`: versions differ. */
  readonly refusal: RefusalCode | null;
  /** Of the answer. */
  readonly status: number;

  constructor(refusal: RefusalCode | null, status: number) {
    super(`The relay refused with ${status}${refusal === null ? '' : `: ${refusal}`}`);
    this.refusal = refusal;
    this.status = status;
  }
}

export const PING = 'ping';
export const PONG = 'pong';
export const PROOF = 'proof';

/** Whole documents pass through a room, in one frame each. */
const MAX_FRAME_SIZE = 1 << 28;
const MAX_ROSTER_SIZE = 1 << 20;
const MAX_REFUSAL_LENGTH = 1 << 16;

/** Resolves when the relay has said who is there. */
export function connectRelayRoom(request: RelayRoomRequest): Promise<RelayRoomConnection> {
  return new Promise((resolve, reject) => new Connection(request, resolve, reject));
}

class Connection implements RelayRoomConnection {
  readonly #request: RelayRoomRequest;
  readonly #timing: RelayTiming;
  readonly #socket: WebSocket;
  readonly #rosterWait: NodeJS.Timeout;
  #roster: RelayRoster | undefined;
  #pings: NodeJS.Timeout | undefined;
  #proofs: NodeJS.Timeout | undefined;
  #pongWait: NodeJS.Timeout | undefined;

  constructor(
    request: RelayRoomRequest,
    joined: (connection: RelayRoomConnection) => void,
    failed: (error: Error) => void,
  ) {
    this.#request = request;
    this.#timing = { ...TIMING, ...request.timing };
    const socket = new WebSocket(roomAddress(request), {
      headers: { Authorization: `Bearer ${request.token}` },
      maxPayload: MAX_FRAME_SIZE,
      perMessageDeflate: false,
    });
    this.#socket = socket;
    this.#rosterWait = setTimeout(() => socket.terminate(), this.#timing.roster);
    socket.on('unexpected-response', (_request, response) => {
      void refusalOf(response).then((refusal) => {
        clearTimeout(this.#rosterWait);
        failed(refusal);
        socket.terminate();
      });
    });
    socket.on('error', (error) => {
      if (this.#roster) return; // the socket closes after an error
      clearTimeout(this.#rosterWait);
      failed(error);
    });
    socket.on('close', (code, reasonBytes) => {
      clearTimeout(this.#rosterWait);
      this.#stopKeepingAlive();
      const reason = reasonBytes.toString();
      if (this.#roster) request.onClose(code, reason);
      else failed(new Error(`The relay closed before the room's roster: ${code} ${reason}`));
    });
    socket.on('message', (data, isBinary) => {
      if (isBinary) this.#takeFrame(data);
      else this.#takeText(data, joined);
    });
  }

  get roster(): RelayRoster {
    return this.#roster!;
  }

  /** Nobody waits for it: without a proof the relay closes the connection in the end. */
  async prove(): Promise<void> {
    const token = await this.#request.fresh().catch(() => null);
    if (token !== null) this.#sendIfOpen(`${PROOF} ${token}`);
  }

  send(peer: string, payload: Uint8Array): void {
    this.#sendIfOpen(relayFrame(peer, payload));
  }

  close(): void {
    this.#socket.close(1000);
  }

  #sendIfOpen(data: string | Uint8Array): void {
    if (this.#socket.readyState === WebSocket.OPEN) this.#socket.send(data);
  }

  #takeFrame(data: RawData): void {
    const frame = readRelayFrame(bytesOf(data));
    if (!frame || !this.#roster) return;
    try {
      this.#request.onFrame(frame.peer, frame.payload);
    } catch (error) {
      reportUnexpectedError(error); // nobody else's frame may end this program
    }
  }

  #takeText(data: RawData, joined: (connection: RelayRoomConnection) => void): void {
    const bytes = bytesOf(data);
    const text = bytes.length > MAX_ROSTER_SIZE ? '' : bytes.toString();
    if (text === PONG) {
      this.#pongWait?.refresh();
      return;
    }
    const roster = readRoster(text);
    if (!roster) {
      this.#socket.close(1003, 'unreadable frame');
      return;
    }
    const last = this.#roster;
    this.#roster = roster;
    const mustProve = ({ you, proving }: RelayRoster) => proving.includes(you);
    if (mustProve(roster) && !(last && mustProve(last))) void this.prove();
    if (roster.members.length <= 1) this.#stopKeepingAlive();
    else if (!this.#pongWait) this.#keepAlive();
    if (last) this.#request.onRoster(roster);
    else {
      clearTimeout(this.#rosterWait);
      joined(this);
    }
  }

  /** Who is alone in a room may lose it unnoticed. */
  #keepAlive(): void {
    const { ping, pong, proof } = this.#timing;
    this.#pings = setInterval(() => this.#sendIfOpen(PING), ping);
    this.#proofs = setInterval(() => void this.prove(), proof);
    this.#pongWait = setTimeout(() => this.#socket.terminate(), pong);
  }

  #stopKeepingAlive(): void {
    clearInterval(this.#pings);
    clearInterval(this.#proofs);
    clearTimeout(this.#pongWait);
    this.#pongWait = undefined;
  }
}

function roomAddress({ relay, provider, file, protocol, root }: RelayRoomRequest): URL {
  const address = new URL('/v1/room', relay);
  const query = { provider, file, protocol: String(protocol), ...(root !== undefined && { root }) };
  address.search = new URLSearchParams(query).toString();
  return address;
}

async function refusalOf(response: IncomingMessage): Promise<RelayRefusal> {
  const status = response.statusCode ?? 0;
  try {
    let body = '';
    for await (const part of response.setEncoding('utf8') as AsyncIterable<string>) {
      body += part;
      if (body.length > MAX_REFUSAL_LENGTH) break;
    }
    const answer: unknown = JSON.parse(body);
    const refusal = isRecord(answer) ? REFUSALS.find((code) => code === answer.error) : undefined;
    return new RelayRefusal(refusal ?? null, status);
  } catch {
    return new RelayRefusal(null, status);
  }
}

// Frames

/** To the relay with the peer id of the receiver, from there with that of the sender. */
export function relayFrame(peer: string, payload: Uint8Array): Uint8Array {
  return joinedBytes([wireBytes([new TextEncoder().encode(peer)]), payload]);
}

export function readRelayFrame(frame: Uint8Array): { readonly peer: string; readonly payload: Uint8Array } | undefined {
  try {
    const reader = new WireReader(frame);
    return { peer: decodeUtf8(reader.bytes(), 'a peer id'), payload: reader.rest() };
  } catch {
    return undefined;
  }
}

function readRoster(text: string): RelayRoster | undefined {
  let roster: unknown;
  try {
    roster = JSON.parse(text);
  } catch {
    return undefined;
  }
  if (!isRecord(roster)) return undefined;
  const { you, writer, members, proving } = roster;
  const isReadable =
    typeof you === 'string' &&
    (writer === null || typeof writer === 'string') &&
    isListOf(members, isMember) &&
    isListOf(proving, (peer) => typeof peer === 'string');
  return isReadable ? { you, writer, members, proving } : undefined;
}

function isMember(value: unknown): value is RelayMember {
  if (!isRecord(value)) return false;
  const { peer, name, alias, readOnly } = value;
  const isNamed = typeof name === 'string' && (alias === undefined || typeof alias === 'string');
  return typeof peer === 'string' && isNamed && typeof readOnly === 'boolean';
}

function isListOf<Item>(value: unknown, isItem: (item: unknown) => item is Item): value is readonly Item[] {
  return Array.isArray(value) && value.every(isItem);
}

/** The library gives a message in one piece, unless told otherwise. */
function bytesOf(data: RawData): Buffer {
  return data as Buffer;
}

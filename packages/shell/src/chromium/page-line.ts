/**
 * The host's line to one page: calls in both directions over the page's own socket, whatever shows the page. What is said
 * before the socket is there waits for it.
 */
import type { WebSocket } from 'ws';
import type { CallOptions, ConnectedPage, PageEnd, PageEvents } from '../desktop-shell.ts';
import { Emitter } from '../emitter.ts';
import { PageSocket, type SocketListener } from '../page-socket.ts';
import type { PageServer } from './page-server.ts';

export const GONE = 'The page is gone.';

let lastPage = 0;

export abstract class PageLine extends Emitter<PageEvents> implements ConnectedPage {
  readonly id: number;
  readonly secret: string;
  protected readonly server: PageServer;
  #listener: SocketListener | undefined;
  #socket: PageSocket | undefined;
  /** Notices that were sent before the page's socket was there. */
  #early: { channel: string; words: readonly unknown[] }[] = [];
  /** Who waits for the page's socket. */
  readonly #waiting = new Set<() => void>();
  #end: PageEnd | undefined;
  #isDestroyed = false;

  /** @param isLaid whether the page lies over another one, under an origin of its own */
  constructor(server: PageServer, isLaid = false) {
    super();
    lastPage += 1;
    this.id = lastPage;
    this.server = server;
    this.secret = server.admit({ connect: (socket) => this.#connect(socket) }, isLaid);
  }

  /** Called once, when the page is made. */
  protected answerWith(listener: SocketListener): void {
    this.#listener = listener;
  }

  get isDestroyed(): boolean {
    return this.#isDestroyed;
  }

  /** Why the page is gone, once it is. */
  get end(): PageEnd | undefined {
    return this.#end;
  }

  send(channel: string, payload?: unknown): void {
    const words = payload === undefined ? [] : [payload];
    if (this.#socket) this.#socket.notify(channel, words);
    else if (this.#end === undefined) this.#early.push({ channel, words });
  }

  async call(
    service: string,
    method: string,
    words: readonly unknown[] = [],
    { optional = false, signal }: CallOptions = {},
  ): Promise<unknown> {
    const socket = this.#socket ?? (await this.#nextSocket(signal));
    return socket.call(`${optional ? '?' : ''}${service}.${method}`, words, signal);
  }

  /** Called when the page is gone for good. */
  protected finish(end: PageEnd): void {
    if (this.isDestroyed) return;
    this.#isDestroyed = true;
    this.server.dismiss(this.secret);
    this.lose(end);
  }

  /** Nobody answers any more, though another page may come in its place. */
  protected lose(end: PageEnd): void {
    this.#end = end;
    this.disconnect();
    this.#early = [];
    for (const wake of this.#waiting) wake();
    this.emit('gone', end);
  }

  protected begin(): void {
    this.#end = undefined;
  }

  protected disconnect(): void {
    this.#socket?.close();
    this.#socket = undefined;
  }

  /** The page has closed its end. One that loads anew comes back. */
  protected disconnected(): void {}

  #connect(socket: WebSocket): void {
    this.disconnect();
    const opened = new PageSocket({ send: (bytes) => socket.send(bytes) }, this.#listener!);
    socket.binaryType = 'nodebuffer';
    socket.on('message', (data) => {
      try {
        opened.receive(data as Buffer);
      } catch {
        socket.terminate(); // whatever speaks there doesn't speak our language
      }
    });
    socket.on('error', () => socket.terminate());
    socket.on('close', () => {
      opened.close();
      if (this.#socket !== opened) return;
      this.#socket = undefined;
      this.disconnected();
    });
    this.#socket = opened;
    for (const { channel, words } of this.#early.splice(0)) opened.notify(channel, words);
    for (const wake of this.#waiting) wake();
  }

  /** Waits for the page to connect, as long as the page is there and somebody wants its answer. */
  async #nextSocket(signal?: AbortSignal): Promise<PageSocket> {
    while (!this.#socket) {
      signal?.throwIfAborted();
      if (this.#end !== undefined) throw new Error(GONE);
      await new Promise<void>((settle) => {
        const wake = () => {
          this.#waiting.delete(wake);
          signal?.removeEventListener('abort', wake);
          settle();
        };
        this.#waiting.add(wake);
        signal?.addEventListener('abort', wake);
      });
    }
    return this.#socket;
  }
}

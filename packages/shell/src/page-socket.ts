/**
 * One end of the socket between a page and the host. Both ends are alike: each answers calls and makes them. Messages
 * are handled in the order in which they arrive; answers may overtake each other.
 */
import { MESSAGE, packMessage, receivedError, sentError, unpackMessage } from './page-messages.ts';

export interface SocketEnd {
  send(bytes: Uint8Array<ArrayBuffer>): void;
}

export interface SocketListener {
  /** Answers a call. */
  readonly call: (channel: string, words: readonly unknown[]) => unknown;
  /** Takes a message that expects no answer. */
  readonly notice: (channel: string, words: readonly unknown[]) => unknown;
}

export class PageSocket {
  readonly #end: SocketEnd;
  readonly #listener: SocketListener;
  readonly #calls = new Map<number, { settle(result: unknown): void; fail(error: Error): void }>();
  #lastCall = 0;
  #closed = false;

  constructor(end: SocketEnd, listener: SocketListener) {
    this.#end = end;
    this.#listener = listener;
  }

  call(channel: string, words: readonly unknown[], signal?: AbortSignal): Promise<unknown> {
    if (this.#closed) return Promise.reject(new Error(GONE));
    if (signal?.aborted) return Promise.reject(signal.reason);
    this.#lastCall += 1;
    const id = this.#lastCall;
    return new Promise((settle, fail) => {
      const message = packMessage([MESSAGE.call, id, channel, words]);
      const abandon = () => {
        this.#calls.delete(id); // the work goes on; its answer finds nobody who waits
        fail(signal?.reason);
      };
      signal?.addEventListener('abort', abandon, { once: true });
      const end = () => signal?.removeEventListener('abort', abandon);
      this.#calls.set(id, {
        settle: (result) => (end(), settle(result)),
        fail: (error) => (end(), fail(error)),
      });
      this.#end.send(message);
    });
  }

  notify(channel: string, words: readonly unknown[]): void {
    if (!this.#closed) this.#end.send(packMessage([MESSAGE.notice, channel, words]));
  }

  /** @throws when the bytes are no message of ours */
  receive(bytes: Uint8Array | ArrayBuffer): void {
    const message = unpackMessage(bytes);
    switch (message[0]) {
      case MESSAGE.call:
        void this.#answer(message[1], message[2], message[3]);
        break;
      case MESSAGE.notice:
        void this.#hear(message[1], message[2]);
        break;
      case MESSAGE.answer:
        this.#take(message[1])?.settle(message[2]);
        break;
      case MESSAGE.failure:
        this.#take(message[1])?.fail(receivedError(message[2]));
        break;
    }
  }

  close(): void {
    this.#closed = true;
    for (const { fail } of this.#calls.values()) fail(new Error(GONE));
    this.#calls.clear();
  }

  async #answer(id: number, channel: string, words: readonly unknown[]): Promise<void> {
    let answer: Uint8Array<ArrayBuffer>;
    try {
      answer = packMessage([MESSAGE.answer, id, await this.#listener.call(channel, words)]);
    } catch (error) {
      answer = packMessage([MESSAGE.failure, id, sentError(error)]);
    }
    if (!this.#closed) this.#end.send(answer);
  }

  /** Nobody waits for an answer, and whatever goes wrong must not end the host. */
  async #hear(channel: string, words: readonly unknown[]): Promise<void> {
    try {
      await this.#listener.notice(channel, words);
    } catch (error) {
      console.error(`[pages] "${channel}" failed: ${String(error)}`);
    }
  }

  #take(id: number) {
    const call = this.#calls.get(id);
    this.#calls.delete(id);
    return call;
  }
}

const GONE = 'The other side of the connection is gone.';

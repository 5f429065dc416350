/**
 * The control pipe to a browser: JSON texts, each ended by a zero byte. It carries control only; what pages and host
 * have to say to each other goes over the page's own socket.
 */
import type { Readable, Writable } from 'node:stream';
import type { ProtocolMapping } from 'devtools-protocol/types/protocol-mapping';

export type Commands = ProtocolMapping.Commands;
export type Events = ProtocolMapping.Events;

export type CommandWords<Name extends keyof Commands> = Commands[Name]['paramsType'][0];
export type CommandResult<Name extends keyof Commands> = Commands[Name]['returnType'];
export type EventWords<Name extends keyof Events> = Events[Name][0];

type Listener = (words: never, session: string | undefined) => void;

/** Commands and events of one page; without a session, those of the browser itself. */
export interface ProtocolSession {
  send<Name extends keyof Commands>(name: Name, words?: CommandWords<Name>): Promise<CommandResult<Name>>;
  on<Name extends keyof Events>(name: Name, listener: (words: EventWords<Name>) => void): () => void;
}

export class Protocol implements ProtocolSession {
  readonly #output: Writable;
  readonly #calls = new Map<number, { settle(result: never): void; fail(error: Error): void; name: string }>();
  readonly #listeners = new Map<string, Set<Listener>>();
  #lastCall = 0;
  #pieces: Buffer[] = [];
  #closed: string | undefined;

  constructor(output: Writable, input: Readable) {
    this.#output = output;
    output.on('error', () => this.close('The browser is gone.'));
    input.on('data', (data: Buffer) => this.#take(data));
    input.on('error', () => this.close('The browser is gone.'));
    input.on('close', () => this.close('The browser is gone.'));
  }

  send<Name extends keyof Commands>(name: Name, words?: CommandWords<Name>): Promise<CommandResult<Name>> {
    return this.#send(name, words, undefined);
  }

  on<Name extends keyof Events>(
    name: Name,
    listener: (words: EventWords<Name>, session: string | undefined) => void,
  ): () => void {
    const listeners = this.#listeners.get(name) ?? new Set<Listener>();
    this.#listeners.set(name, listeners);
    listeners.add(listener as Listener);
    return () => listeners.delete(listener as Listener);
  }

  session(id: string): ProtocolSession {
    return {
      send: (name, words) => this.#send(name, words, id),
      on: (name, listener) => this.on(name, (words, session) => session === id && listener(words)),
    };
  }

  /** Every call that still waits fails with the reason, and so does every later one. */
  close(reason: string): void {
    if (this.#closed !== undefined) return;
    this.#closed = reason;
    for (const { fail } of this.#calls.values()) fail(new Error(reason));
    this.#calls.clear();
    this.#listeners.clear();
  }

  #send<Name extends keyof Commands>(
    name: Name,
    words: CommandWords<Name> | undefined,
    session: string | undefined,
  ): Promise<CommandResult<Name>> {
    if (this.#closed !== undefined) return Promise.reject(new Error(this.#closed));
    this.#lastCall += 1;
    const id = this.#lastCall;
    this.#output.write(`${JSON.stringify({ id, method: name, params: words, sessionId: session })}\0`);
    return new Promise((settle, fail) => this.#calls.set(id, { settle, fail, name }));
  }

  /** Messages may be tens of megabytes long, so the pieces are joined only when the last one is there. */
  #take(data: Buffer): void {
    let start = 0;
    for (let end = data.indexOf(0); end >= 0; end = data.indexOf(0, start)) {
      this.#pieces.push(data.subarray(start, end));
      const text = Buffer.concat(this.#pieces).toString('utf8');
      this.#pieces = [];
      this.#receive(JSON.parse(text));
      start = end + 1;
    }
    if (start < data.length) this.#pieces.push(data.subarray(start));
  }

  #receive(message: ProtocolMessage): void {
    if (message.id === undefined) {
      const listeners = [...(this.#listeners.get(message.method ?? '') ?? [])];
      for (const listener of listeners) listener(message.params as never, message.sessionId);
      return;
    }
    const call = this.#calls.get(message.id);
    this.#calls.delete(message.id);
    if (message.error) call?.fail(new Error(`${call.name}: ${message.error.message}`));
    else call?.settle(message.result as never);
  }
}

interface ProtocolMessage {
  readonly id?: number;
  readonly method?: string;
  readonly params?: unknown;
  readonly sessionId?: string;
  readonly result?: unknown;
  readonly error?: { readonly message: string };
}

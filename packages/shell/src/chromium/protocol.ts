/**
 * The control pipe to a browser: JSON texts, each ended by a zero byte. It carries control only; what pages and host
 * have to say to each other goes over the page's own socket.
 */
import type { Readable, Writable } from 'node:stream';
import type { ProtocolMapping } from 'devtools-protocol/types/protocol-mapping';
import { Emitter } from '../emitter.ts';

type Commands = ProtocolMapping.Commands;
type Events = ProtocolMapping.Events;
type Words<Name extends keyof Commands> = Commands[Name]['paramsType'][0];
type Result<Name extends keyof Commands> = Commands[Name]['returnType'];

/** Why a session no longer answers. */
export type SessionEnd = 'closed' | 'browser-gone';

interface SessionEvents {
  readonly end: (reason: SessionEnd) => void;
}

type Listeners = SessionEvents & { readonly [Name in keyof Events]: (words: Events[Name][0]) => void };

/** Commands and events of one page, or of the browser itself. */
export class ProtocolSession extends Emitter<Listeners> {
  readonly id: string | undefined;
  readonly #protocol: Protocol;

  constructor(protocol: Protocol, id?: string) {
    super();
    this.#protocol = protocol;
    this.id = id;
  }

  send<Name extends keyof Commands>(name: Name, words?: Words<Name>): Promise<Result<Name>> {
    return this.#protocol.send(this, name, words);
  }
}

interface WaitingCall {
  readonly session: ProtocolSession;
  readonly name: string;
  settle(result: never): void;
  fail(error: Error): void;
}

const BROWSER_GONE = 'The browser is gone.';
const PAGE_GONE = 'The page is gone.';

export class Protocol {
  readonly browser = new ProtocolSession(this);
  readonly #output: Writable;
  readonly #calls = new Map<number, WaitingCall>();
  readonly #sessions = new Map<string, ProtocolSession>();
  #lastCall = 0;
  #pieces: Buffer[] = [];
  #closed = false;
  #isEnding = false;

  constructor(output: Writable, input: Readable) {
    this.#output = output;
    output.on('error', () => this.close());
    input.on('data', (data: Buffer) => this.#take(data));
    input.on('error', () => this.close());
    input.on('close', () => this.close());
  }

  /** The session of a page that the browser has just told of. */
  open(id: string): ProtocolSession {
    const session = new ProtocolSession(this, id);
    this.#sessions.set(id, session);
    return session;
  }

  send<Name extends keyof Commands>(
    session: ProtocolSession,
    name: Name,
    words: Words<Name> | undefined,
  ): Promise<Result<Name>> {
    if (this.#closed) return Promise.reject(new Error(BROWSER_GONE));
    if (session.id !== undefined && !this.#sessions.has(session.id)) return Promise.reject(new Error(PAGE_GONE));
    this.#lastCall += 1;
    const id = this.#lastCall;
    this.#output.write(`${JSON.stringify({ id, method: name, params: words, sessionId: session.id })}\0`);
    return new Promise((settle, fail) => this.#calls.set(id, { session, name, settle, fail }));
  }

  /** The browser is about to end as it should, so its pages close and don't get lost. */
  expectEnd(): void {
    this.#isEnding = true;
  }

  /** Every call that still waits fails, and so does every later one. */
  close(): void {
    if (this.#closed) return;
    this.#closed = true;
    this.#failCalls(() => true, BROWSER_GONE);
    const reason = this.#isEnding ? 'closed' : 'browser-gone';
    for (const session of [this.browser, ...this.#sessions.values()]) session.emit('end', reason);
    this.#sessions.clear();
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

  #receive(message: Answer | Event): void {
    if ('method' in message) {
      this.#tell(message);
      return;
    }
    const call = this.#calls.get(message.id);
    this.#calls.delete(message.id);
    if (message.error) call?.fail(new Error(`${call.name}: ${message.error.message}`));
    else call?.settle(message.result);
  }

  #tell({ method, params, sessionId }: Event): void {
    const session = sessionId === undefined ? this.browser : this.#sessions.get(sessionId);
    if (!session) return;
    // What a page was asked before it crashed is never answered.
    if (method === 'Inspector.targetCrashed') this.#failCalls((call) => call.session === session, PAGE_GONE);
    if (method === 'Target.detachedFromTarget') this.#end((params as { readonly sessionId: string }).sessionId);
    (session as Emitter<Record<string, (words: unknown) => void>>).emit(method, params);
  }

  #end(id: string): void {
    const session = this.#sessions.get(id);
    if (!session) return;
    this.#sessions.delete(id);
    this.#failCalls((call) => call.session === session, PAGE_GONE);
    session.emit('end', 'closed');
  }

  #failCalls(fails: (call: WaitingCall) => boolean, reason: string): void {
    for (const [id, call] of this.#calls) {
      if (!fails(call)) continue;
      this.#calls.delete(id);
      call.fail(new Error(reason));
    }
  }
}

interface Answer {
  readonly id: number;
  readonly result: never;
  readonly error?: { readonly message: string };
}

interface Event {
  readonly method: string;
  readonly params: unknown;
  readonly sessionId?: string;
}

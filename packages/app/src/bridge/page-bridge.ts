/**
 * The page's end of the bridge: an object whose methods are the names of a contract. Calls that are made before the
 * socket is open wait for it, in order.
 */
import { PageSocket } from '@velmora/shell/page-socket';
import type { BridgeOf, Contract, ContractEntry } from '../shared/contracts/contract.ts';

type Listener = (payload: unknown) => void;

/** Services that this page offers to the host, by name. */
export type PageServices = Readonly<Record<string, Readonly<Record<string, (...words: never[]) => unknown>>>>;

export class PageConnection {
  readonly #listeners = new Map<string, Set<Listener>>();
  readonly #services = new Map<string, PageServices[string]>();
  readonly #socket: PageSocket;

  constructor(address = socketAddress(location.href)) {
    const web = new WebSocket(address);
    web.binaryType = 'arraybuffer';
    const early: Uint8Array<ArrayBuffer>[] = [];
    this.#socket = new PageSocket(
      { send: (bytes) => (web.readyState === WebSocket.OPEN ? web.send(bytes) : early.push(bytes)) },
      {
        call: (name, words) => this.#answer(name, words),
        notice: (channel, [payload]) => {
          for (const listener of this.#listeners.get(channel) ?? []) listener(payload);
        },
      },
    );
    web.addEventListener('open', () => {
      for (const bytes of early.splice(0)) web.send(bytes);
    });
    web.addEventListener('message', ({ data }) => this.#socket.receive(data));
    web.addEventListener('close', () => this.#socket.close());
  }

  bridge<C extends Contract>(contract: C): BridgeOf<C> {
    const methods = Object.entries(contract).map(([name, entry]) => [name, this.#method(entry)] as const);
    return Object.fromEntries(methods) as BridgeOf<C>;
  }

  offer(services: PageServices): void {
    for (const [name, service] of Object.entries(services)) this.#services.set(name, service);
  }

  #method({ kind, channel }: ContractEntry): (...words: never[]) => unknown {
    switch (kind) {
      case 'invoke':
        return (...words) => this.#socket.call(channel, words);
      case 'send':
        return (...words) => this.#socket.notify(channel, words);
      case 'port':
        return this.#port(channel);
      case 'sendSync':
        return () => answersWithThePage()[channel];
      case 'event':
        return (listener: Listener) => this.#subscribe(channel, listener);
    }
  }

  /** The port is asked for with its first message; what follows arrives behind that request. */
  #port(channel: string): (...words: unknown[]) => void {
    let opened = false;
    return (...words) => {
      if (!opened) void this.#socket.call(channel, []).catch(() => undefined);
      opened = true;
      this.#socket.notify(channel, words);
    };
  }

  #subscribe(channel: string, listener: Listener): () => void {
    const listeners = this.#listeners.get(channel) ?? new Set();
    this.#listeners.set(channel, listeners);
    listeners.add(listener);
    return () => listeners.delete(listener);
  }

  /** A name that begins with "?" is called only where the page has it. */
  #answer(name: string, words: readonly unknown[]): unknown {
    const [service = '', method = ''] = name.replace('?', '').split('.');
    const call = this.#services.get(service)?.[method];
    if (call) return call(...(words as never[]));
    if (name.startsWith('?')) return undefined;
    throw new Error(`This page offers no ${service}.${method}.`);
  }
}

/** The secret of the page is the first step of its address; its socket stands beside its files. */
function socketAddress(page: string): string {
  const { host, pathname } = new URL(page);
  return `ws://${host}/${pathname.split('/')[1]}/socket`;
}

function answersWithThePage(): Readonly<Record<string, unknown>> {
  return (globalThis as { velmoraAnswers?: Readonly<Record<string, unknown>> }).velmoraAnswers ?? {};
}

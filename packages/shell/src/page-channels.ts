/** What the host answers on: one handler for each channel, whichever page calls, and ports that belong to one page. */
import type { ChannelHandler, Channels, ConnectedPage, Page } from './desktop-shell.ts';
import type { SocketListener } from './page-socket.ts';

export class PageChannels implements Channels {
  readonly #handlers = new Map<string, ChannelHandler>();
  readonly #ports = new WeakMap<ConnectedPage, Map<string, PortReceiver>>();
  /** What pages said before they had a port. */
  readonly #early = new WeakMap<ConnectedPage, Said[]>();

  readonly listenerOf = (page: Page): SocketListener => ({
    call: (channel, words) => {
      const handler = this.#handlers.get(channel);
      if (!handler) throw new Error(`Nothing answers "${channel}".`);
      return handler(page, ...words);
    },
    notice: (channel, words) => {
      const handler = this.#ports.get(page)?.has(channel) ? undefined : this.#handlers.get(channel);
      return handler ? handler(page, ...words) : this.#hearPort(page, channel, words);
    },
  });

  /** For a page that may say nothing but what its ports take. */
  readonly portsOf = (page: ConnectedPage): SocketListener => ({
    call: (channel) => {
      throw new Error(`Nothing answers "${channel}" here.`);
    },
    notice: (channel, words) => this.#hearPort(page, channel, words),
  });

  #hearPort(page: ConnectedPage, channel: string, words: readonly unknown[]): unknown {
    const ports = this.#ports.get(page);
    if (ports) return ports.get(channel)?.(words);
    const early = this.#early.get(page) ?? [];
    this.#early.set(page, early);
    if (early.length < MOST_EARLY) early.push({ channel, words });
    return undefined;
  }

  handle(channel: string, handler: ChannelHandler) {
    this.#handlers.set(channel, handler);
    return () => {
      if (this.#handlers.get(channel) === handler) this.#handlers.delete(channel);
    };
  }

  openPort(page: ConnectedPage, channel: string, receive: PortReceiver) {
    const ports = this.#ports.get(page) ?? new Map<string, PortReceiver>();
    this.#ports.set(page, ports.set(channel, receive));
    const early = this.#early.get(page) ?? [];
    this.#early.set(
      page,
      early.filter((said) => said.channel !== channel),
    );
    for (const said of early) if (said.channel === channel) receive(said.words);
    return () => {
      if (ports.get(channel) === receive) ports.delete(channel);
    };
  }
}

/** Somebody may press keys while a page is opened. More than that is no author. */
const MOST_EARLY = 100;

interface Said {
  readonly channel: string;
  readonly words: readonly unknown[];
}

type PortReceiver = (words: readonly unknown[]) => unknown;

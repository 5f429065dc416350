/** What the host answers on: one handler for each channel, whichever page calls, and ports that belong to one page. */
import type { ChannelHandler, Channels, ConnectedPage, Page } from './desktop-shell.ts';
import type { SocketListener } from './page-socket.ts';

export class PageChannels implements Channels {
  readonly #handlers = new Map<string, ChannelHandler>();
  readonly #ports = new WeakMap<ConnectedPage, Map<string, PortReceiver>>();

  readonly listenerOf = (page: Page): SocketListener => ({
    call: (channel, words) => {
      const handler = this.#handlers.get(channel);
      if (!handler) throw new Error(`Nothing answers "${channel}".`);
      return handler(page, ...words);
    },
    notice: (channel, words) => {
      const port = this.#ports.get(page)?.get(channel);
      return port ? port(words) : this.#handlers.get(channel)?.(page, ...words);
    },
  });

  /** For a page that may say nothing but what its ports take. */
  readonly portsOf = (page: ConnectedPage): SocketListener => ({
    call: (channel) => {
      throw new Error(`Nothing answers "${channel}" here.`);
    },
    notice: (channel, words) => this.#ports.get(page)?.get(channel)?.(words),
  });

  handle(channel: string, handler: ChannelHandler) {
    this.#handlers.set(channel, handler);
    return () => {
      if (this.#handlers.get(channel) === handler) this.#handlers.delete(channel);
    };
  }

  openPort(page: ConnectedPage, channel: string, receive: PortReceiver) {
    const ports = this.#ports.get(page) ?? new Map<string, PortReceiver>();
    this.#ports.set(page, ports.set(channel, receive));
    return () => {
      if (ports.get(channel) === receive) ports.delete(channel);
    };
  }
}

type PortReceiver = (words: readonly unknown[]) => unknown;

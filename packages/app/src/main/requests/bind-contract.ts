/**
 * Binds handlers to a contract. Every argument passes its checker before the handler runs, and a handler gets exactly
 * as many arguments as it checks. A refused call fails in the page; a refused message is dropped.
 */
import type { Channels, Page } from '@velmora/shell/desktop-shell';
import type { Contract, HandlersOf } from '../../shared/contracts/contract.ts';

interface AnyHandler {
  readonly validate?: readonly ((value: unknown) => unknown)[];
  readonly handle: (page: Page, ...words: unknown[]) => unknown;
}

export function bindContract<C extends Contract>(channels: Channels, contract: C, handlers: HandlersOf<C, Page>): void {
  for (const [name, { kind, channel }] of Object.entries(contract)) {
    if (kind === 'event' || kind === 'sendSync') continue;
    const { validate = [], handle } = (handlers as Readonly<Record<string, AnyHandler>>)[name]!;
    const checked = (words: readonly unknown[]) => validate.map((check, index) => check(words[index]));
    const take = (page: Page, words: readonly unknown[]) => {
      let accepted: unknown[];
      try {
        accepted = checked(words);
      } catch {
        return undefined; // nobody waits for an answer
      }
      return handle(page, ...accepted); // the shell hears when it fails
    };
    channels.handle(channel, (page, ...words) => {
      if (kind === 'invoke') return handle(page, ...checked(words));
      if (kind === 'send') return take(page, words);
      channels.openPort(page, channel, (message) => take(page, message));
      return undefined;
    });
  }
}

/** The answers of a contract's `sendSync` methods for a page that is about to load, by channel. */
export function answersFor<C extends Contract>(contract: C, handlers: HandlersOf<C, Page>, page: Page) {
  return Object.fromEntries(
    Object.entries(contract)
      .filter(([, { kind }]) => kind === 'sendSync')
      .map(([name, { channel }]) => [channel, (handlers as Readonly<Record<string, AnyHandler>>)[name]!.handle(page)]),
  );
}

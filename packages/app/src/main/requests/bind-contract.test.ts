/*
 * Drives `bindContract` and `answersFor` through in-memory channels, with a contract that holds
 * one method of each kind. `handle` and `openPort` store what they are given in two maps, and the
 * test then calls the stored functions as a page's messages would. What the handlers receive is
 * gathered in `heard`, so the order of the calls matters to the last checks.
 */
import type { ChannelHandler, Channels, Page } from '@velmora/shell/desktop-shell';
import { expect, test } from 'vitest';
import { event, invoke, port, send, sendSync } from '../../shared/contracts/contract.ts';
import { answersFor, bindContract } from './bind-contract.ts';

const contract = {
  double: invoke<(number: number) => number>('double'),
  note: send<[number]>('note'),
  stream: port<[number]>('stream'),
  policy: sendSync<string>('policy'),
  onChange: event<string>('change'),
};

const page = { id: 1 } as Page;

function wholeNumber(value: unknown): number {
  if (!Number.isInteger(value)) throw new TypeError('Number must be whole');
  return value as number;
}

test('a handler gets checked arguments, and no more than it checks', () => {
  const bound = new Map<string, ChannelHandler>();
  // Stays empty while binding: a receiver lands here only once the bound `stream` handler has been
  // called with a page.
  const ports = new Map<string, (words: readonly unknown[]) => unknown>();
  const channels: Channels = {
    handle: (channel, handler) => (bound.set(channel, handler), () => undefined),
    openPort: (_, channel, receive) => (ports.set(channel, receive), () => undefined),
  };
  const heard: unknown[] = [];
  const handlers = {
    double: { validate: [wholeNumber], handle: (_: Page, number: number) => 2 * number },
    note: { validate: [wholeNumber], handle: (...words: unknown[]) => heard.push(words) },
    stream: { validate: [wholeNumber], handle: (_: Page, number: number) => heard.push(number) },
    policy: { handle: ({ id }: Page) => `page ${id}` },
  } as const;
  bindContract(channels, contract, handlers);

  expect(bound.get('double')?.(page, 4, 'more')).toBe(8);
  expect(() => bound.get('double')?.(page)).toThrow('Number must be whole');
  bound.get('note')?.(page, 'x');
  // `push` returns the new length, so 1 also shows that the refused 'x' before it never reached
  // the handler.
  expect(bound.get('note')?.(page, 3, 'more')).toBe(1); // or a promise, whose failure somebody must hear
  bound.get('stream')?.(page);
  ports.get('stream')?.(['x']);
  ports.get('stream')?.([5]);
  // `note` collects all its arguments, so [page, 3] proves that 'more' was cut off, while `stream`
  // pushes its bare number.
  expect(heard).toEqual([[page, 3], 5]);
  expect(bound.has('change')).toBe(false);
  expect(answersFor(contract, handlers, page)).toEqual({ policy: 'page 1' });
});

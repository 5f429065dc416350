/*
 * Follows one channel of a page from before its port opens until after it has closed.
 */
import { expect, test } from 'vitest';
import type { Page } from './desktop-shell.ts';
import { PageChannels } from './page-channels.ts';

test('what a page says before its port is open waits for it, and nothing said after its end does', () => {
  const channels = new PageChannels();
  const page = {} as Page;
  const heard: unknown[] = [];
  const { notice } = channels.listenerOf(page);
  notice('key', ['n']);
  // Kept under its own channel, so the port for `key` doesn't get it.
  notice('video', [1]);
  const close = channels.openPort(page, 'key', (words) => heard.push(...words));
  notice('key', ['b']);
  close();
  notice('key', ['x']);
  // `x` came when the page already had ports, so it wasn't kept.
  channels.openPort(page, 'key', (words) => heard.push(...words));
  expect(heard).toEqual(['n', 'b']);
});

/*
 * Drives `Launches` with a bare emitter as the application and a host that notes what it opens. A
 * sealed queue is then left both ways: unsealed, or passed on to the next application.
 */
import type { Application, ApplicationEvents } from '@velmora/shell/desktop-shell';
import { Emitter } from '@velmora/shell/emitter';
import { expect, test } from 'vitest';
import { type Intent, Launches, type LaunchedHost } from './launches.ts';

test('a start that comes while the application ends waits, and is for the next one when it does end', async () => {
  const application = new Emitter<ApplicationEvents>();
  const launches = new Launches(application as unknown as Application, []);
  const seen: string[] = [];
  const host: LaunchedHost = {
    open: async (intent: Intent) => void seen.push(`opens ${'path' in intent ? intent.path : intent.url}`),
    openWindow: async () => undefined,
    reveal: async () => undefined,
    windowCount: () => 1,
    isEnding: () => false,
    comesTo: () => false,
  };
  await launches.start({ arguments: [], folder: '/' }, async () => host);
  // Names are resolved against `/talks`, so `One` arrives at the host as `/talks/One`.
  const start = (name: string) => application.emit('secondLaunch', { arguments: [name], folder: '/talks' });

  launches.queue.seal();
  start('One');
  // Nothing signals that a launch is held, so the test gives it 50 ms to go wrong.
  await new Promise((later) => setTimeout(later, 50));
  expect(seen).toEqual([]);
  launches.queue.unseal(); // its author keeps it
  await expect.poll(() => seen).toEqual(['opens /talks/One']);

  launches.queue.seal();
  start('Two');
  await new Promise((later) => setTimeout(later, 50));
  launches.passOn((launch) => seen.push(`passes on ${launch.arguments.join()}`));
  // Comes after `passOn`, so it is handed over directly, behind `Two` from the held list.
  start('Three');
  await expect.poll(() => seen.slice(1)).toEqual(['passes on Two', 'passes on Three']);
});

/*
 * Checks with a bare emitter and a counting window that a launch arriving too early is kept until
 * windows are admitted.
 */
import type { Application, ApplicationEvents, LaunchRecord, Windows } from '@velmora/shell/desktop-shell';
import { Emitter } from '@velmora/shell/emitter';
import { expect, test } from 'vitest';
import { listenForLaunches } from './application.ts';

test('a launch that is handed over before the first window is there brings it forward once it is', async () => {
  const application = new Emitter<ApplicationEvents>();
  const launch: LaunchRecord = { arguments: ['talk'], folder: '/' };
  let brought = 0;
  const window = { focus: async () => void (brought += 1) };
  const admitLaunches = listenForLaunches(application as unknown as Application);
  application.emit('secondLaunch', launch);
  // Lets pending callbacks run first, so the zero below would catch a launch that was handled too
  // soon.
  await Promise.resolve();
  expect(brought).toBe(0);
  admitLaunches({ all: () => [window] } as unknown as Windows);
  await expect.poll(() => brought).toBe(1);
});

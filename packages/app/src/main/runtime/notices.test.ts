/*
 * Checks that notices queue until the first subscriber takes them, and that a withdrawal removes a
 * queued notice but is passed on to a current listener.
 */
import { expect, test } from 'vitest';
import { type Notice, RuntimeNotices } from './notices.ts';

test('what is told before the window listens waits for it, unless it no longer holds', () => {
  const notices = new RuntimeNotices();
  notices.tell('Words were kept');
  notices.warn('Closing waits');
  notices.warn('Something passed');
  notices.withdraw('Something passed');
  const heard: Notice[] = [];
  notices.subscribe((notice) => heard.push(notice));
  // Unsubscribes at once, or the withdrawal below would reach it too.
  notices.subscribe(() => expect.unreachable('a second window hears only news'))();
  notices.withdraw('Closing waits');
  expect(heard).toEqual([
    { message: 'Words were kept' },
    { message: 'Closing waits', warning: true },
    { message: 'Closing waits', withdrawn: true },
  ]);
});

/*
 * Runs the real notice stores together with the follower, without a host. Messages are put into
 * the waiting list, and clearing the notice stands for an author who closes it.
 */
import { expect, onTestFinished, test } from 'vitest';
import { noticeState, showNotice } from '../../session/notices.ts';
import { waitingNotices } from '../../session/runtime-notices.ts';
import { followRuntimeNotices } from './host-notices.ts';

test('what the host says takes the place of what was said before, one after the other', () => {
  const run = async () => undefined;
  // The stores outlive the test, so its subscriptions must end with it.
  onTestFinished(followRuntimeNotices((version) => ({ label: version, info: '', run })));
  const shown = () => noticeState.getState().notice?.message;
  const say = (message: string) =>
    waitingNotices.setState(({ waiting }) => ({ waiting: [...waiting, { sessionId: 'one', message }] }));
  showNotice('Exported 12 slides.', 'persistent');
  // The export notice isn't the follower's own, so version 1 replaces it at once, while 2 and 3
  // wait.
  say('Version 1 has it as it was.');
  say('Version 2 has it as it was.');
  say('Version 3 has it as it was.');
  for (const version of [1, 2, 3]) {
    expect(shown()).toBe(`Version ${version} has it as it was.`);
    // Clearing wakes the follower synchronously: the next message stands before the next round
    // looks.
    showNotice(null);
  }
  expect(shown()).toBeUndefined();
  waitingNotices.setState({ waiting: [{ sessionId: 'one', message: 'Version 4 has it.', version: 'fourth' }] });
  expect(noticeState.getState().notice).toMatchObject({ message: 'Version 4 has it.', action: { label: 'fourth' } });
  showNotice(null);
});

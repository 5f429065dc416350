/*
 * Checks both account controllers where calls overlap. The host is replaced by promises that the
 * tests settle by hand, so they decide when each answer arrives and in what order.
 */
import { expect, test, vi } from 'vitest';
import type { AccountAnswer, ViewLinkList } from '../../shared/contracts/maker-account.ts';
import { createSignIn } from './sign-in-controller.ts';
import { createViewLinks } from './view-links.ts';

test('a sign-in that is stopped ends without an error, and the next one can begin', async () => {
  // Holds the reject function of the running request, so the mocked cancel call can make that
  // request fail.
  let cancel = (_reason: Error): void => undefined;
  const host = {
    velmoraAccount: vi.fn(() => new Promise<AccountAnswer>((_, reject) => (cancel = reject))),
    velmoraAccountCancel: vi.fn(async () => cancel(new Error('Sign-in canceled.'))),
  };
  const signIn = createSignIn({ host, words: String, onSignedIn: () => undefined });
  const running = signIn.submit();
  void signIn.submit(); // while one runs, no other begins
  signIn.stop();
  signIn.stop();
  await running;
  // The run ended without a sign-in, so asks went from 0 to 1. The cancel error is left out of the
  // view because stop came first.
  expect(signIn.view.getState()).toMatchObject({ busy: false, error: null, codeSent: false, asks: 1 });
  expect([host.velmoraAccount, host.velmoraAccountCancel].map((call) => call.mock.calls.length)).toEqual([1, 1]);
});

test('view links that were being read while the author kept one are read again', async () => {
  const list: ViewLinkList = {
    account: { id: 'u' },
    version: '1',
    links: [{ presentation: 'p', name: 'Talk', publishedAt: '2026-01-01' }],
  };
  const answers: ((answer: ViewLinkList | null) => void)[] = [];
  const viewLinks = vi.fn(() => new Promise<ViewLinkList | null>((settle) => answers.push(settle)));
  const links = createViewLinks({ viewLinks }, String);
  const first = links.refresh();
  answers[0]!(list);
  await first;
  void links.refresh(true);
  const removing = links.remove(list.links[0]!);
  expect(links.view.getState().busy).toBe('deleting');
  answers[1]!({ ...list, links: [] }); // older than the question
  // Null as the answer to the deletion means that the link was kept, so the list stays as it was.
  answers[2]!(null);
  expect(await removing).toBe(false);
  expect(links.view.getState()).toMatchObject({ list, busy: null });
  // The first read, the quiet read, the deletion, and the quiet read that remove starts because
  // the second answer was dropped.
  expect(viewLinks).toHaveBeenCalledTimes(4);
  answers[3]!({ ...list, version: '2' });
  await expect.poll(() => links.view.getState().list?.version).toBe('2');
});

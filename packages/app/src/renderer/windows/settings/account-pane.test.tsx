/*
 * Drives the account pane in a real browser page through its visible buttons and fields, with
 * hosts made of plain functions in place of the application's bridge. The first test covers a
 * cloud drive, whose state changes only when the test pushes a status to the listener. The second
 * covers the maker's account, whose host remembers whether somebody is signed in. Both check what
 * the page shows as well as what the host was asked, and hide the page at the end.
 */
import { AuthorError } from '@velmora/core/messages/author-message';
import { expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import type { AccountRequest, ViewLinkList } from '../../../shared/contracts/maker-account.ts';
import type { SyncAccountStatus } from '../../../shared/contracts/sync-accounts.ts';
import '../../kit/page/page-setup.ts'; // brings the look
import { show } from '../../kit/testing/show.ts';
import { AccountPane, type AccountsHost } from './account-pane.tsx';
import type { MakerAccountHost } from './maker-account-host.ts';

/**
 * Offers no provider, so the pane draws no drive section. A test overrides just the functions it
 * needs.
 */
const NO_DRIVES: AccountsHost = {
  connectableAccounts: () => [],
  syncAccount: async (provider) => ({ provider, account: null, connecting: false }),
  syncAccountAction: async () => undefined,
  onSyncAccount: () => () => undefined,
  openLink: async () => undefined,
};

test('an account is connected in the browser, which can be stopped, and disconnected again', async () => {
  const asked: string[] = [];
  // Does nothing until the pane subscribes and its listener takes this place. The Connect button
  // appears only after the first status has arrived, and by then the subscription exists.
  let tell = (_status: SyncAccountStatus): unknown => undefined;
  const idle = { provider: 'dropbox', account: null, connecting: false } as const;
  const host: AccountsHost = {
    ...NO_DRIVES,
    connectableAccounts: () => ['dropbox'],
    // Only writes the action down. No click changes the state by itself, so each step below needs
    // its own `tell`.
    syncAccountAction: async ({ action }) => void asked.push(action),
    onSyncAccount: (listener) => {
      tell = listener;
      return () => undefined;
    },
  };
  const shown = show(<AccountPane host={host} maker={undefined} />);
  await page.getByRole('button', { name: 'Connect Dropbox…' }).click();
  tell({ ...idle, connecting: true });
  await expect.element(page.getByRole('status')).toHaveTextContent('Continue in your browser.');
  await page.getByRole('button', { name: /^Stop/ }).click();
  tell({ ...idle, account: { name: 'Ada', email: 'ada@example.org' } });
  await page.getByRole('button', { name: 'Disconnect' }).click();
  // The order counts too: one action for each click, and none that the pane sent by itself.
  expect(asked).toEqual(['connect', 'stop', 'disconnect']);
  shown.hide();
});

const ADA = { id: 'u1', name: 'Ada Lovelace', email: 'ada@example.org', photo: null };
/**
 * Published at the moment the test loads, so that the page can say "Published today" on whatever
 * day it runs. The version has to come back unchanged in the request to delete.
 */
const LINKS: ViewLinkList = {
  account: { id: 'u1' },
  version: '7',
  links: [{ presentation: 'p1', name: 'Engines', publishedAt: new Date().toISOString() }],
};

/** Knows one person, whose code is 123456. */
function makerHost(): MakerAccountHost {
  // Held in the closure, so each call of `makerHost` starts signed out.
  let isSignedIn = false;
  return {
    velmoraAccount: async (request: AccountRequest) => {
      if (request.action === 'sign-in') {
        if (request.code !== '123456') throw new AuthorError('That code is wrong or has expired.');
        isSignedIn = true;
      }
      if (request.action === 'sign-out') isSignedIn = false;
      // Each request is answered with the state after it, so one that neither signs in nor out
      // simply reads who is there.
      return { account: isSignedIn ? ADA : null };
    },
    velmoraAccountCancel: async () => undefined,
    viewLinks: vi.fn(async (request) => (request.action === 'list' ? LINKS : { ...LINKS, links: [] })),
    openLink: async () => undefined,
  };
}

test('somebody signs in with a code, deletes a view link and signs out', async () => {
  const maker = makerHost();
  const shown = show(<AccountPane host={NO_DRIVES} maker={maker} />);
  await page.getByRole('button', { name: 'Sign in… Account' }).click();
  await page.getByLabelText('Email address').fill('ada@example.org');
  await page.getByRole('button', { name: 'Continue with email' }).click();
  const code = page.getByLabelText('Sign-in code');
  await expect.element(code).toHaveFocus();
  // A wrong code makes the host throw, and the sheet has to stay open with an alert for the second
  // try.
  await code.fill('999 999');
  await page.getByRole('button', { name: 'Sign in', exact: true }).click();
  await expect.element(page.getByRole('alert')).toBeVisible();
  // The field keeps digits only and stops at six: the hyphen, the space and the 7 drop out, which
  // leaves 123456, the code the host accepts.
  await code.fill('123-456 7');
  await expect.element(code).toHaveValue('123456');
  await page.getByRole('button', { name: 'Sign in', exact: true }).click();

  await expect.element(page.getByText('Published today')).toBeVisible();
  await page.getByRole('button', { name: 'Delete link…' }).click();
  // The host answers the deletion with an empty list, and the page shows that answer.
  await expect.element(page.getByText('No view links.')).toBeVisible();
  // The account and the version are those of the list that was shown, so the host can tell which
  // state the deletion refers to.
  expect(maker.viewLinks).toHaveBeenLastCalledWith({
    action: 'delete',
    accountId: 'u1',
    version: '7',
    presentation: 'p1',
  });
  await page.getByRole('button', { name: 'Sign out' }).click();
  await expect.element(page.getByRole('button', { name: 'Sign in… Account' })).toBeVisible();
  shown.hide();
});

import { expect, test } from 'vitest';
import { page } from 'vitest/browser';
import type { SyncAccountStatus } from '../../../shared/contracts/sync-accounts.ts';
import { show } from '../../kit/testing/show.ts';
import { AccountPane, type AccountsHost } from './account-pane.tsx';

test('an account is connected in the browser, which can be stopped, and disconnected again', async () => {
  const asked: string[] = [];
  let tell = (_status: SyncAccountStatus): unknown => undefined;
  const idle = { provider: 'dropbox', account: null, connecting: false } as const;
  const host: AccountsHost = {
    connectableAccounts: () => ['dropbox'],
    syncAccount: async () => idle,
    syncAccountAction: async ({ action }) => void asked.push(action),
    onSyncAccount: (listener) => {
      tell = listener;
      return () => undefined;
    },
  };
  await show(<AccountPane host={host} />);
  await page.getByRole('button', { name: 'Connect Dropbox…' }).click();
  tell({ ...idle, connecting: true });
  await expect.element(page.getByRole('status')).toHaveTextContent('Continue in your browser.');
  await page.getByRole('button', { name: /^Stop/ }).click();
  tell({ ...idle, account: { name: 'Ada', email: 'ada@example.org' } });
  await page.getByRole('button', { name: 'Disconnect' }).click();
  expect(asked).toEqual(['connect', 'stop', 'disconnect']);
});

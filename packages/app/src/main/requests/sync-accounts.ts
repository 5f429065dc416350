/** Windows that connect accounts of cloud drives, and learn which ones are connected. */
import type { Page } from '@velmora/shell/desktop-shell';
import type { HandlersOf } from '../../shared/contracts/contract.ts';
import {
  SYNC_ACTIONS,
  SYNC_PROVIDERS,
  type syncAccountsContract,
  type SyncProvider,
} from '../../shared/contracts/sync-accounts.ts';
import type { SyncAccount } from '../collaboration/cloud-drives/sync-account.ts';
import { requestRecord, requireWord } from './argument-checkers.ts';

/**
 * Has an entry for every provider, so a checked provider name finds its account without a test for
 * undefined.
 */
export type SyncAccounts = Readonly<Record<SyncProvider, SyncAccount>>;

export function syncAccountHandlers(accounts: SyncAccounts): HandlersOf<typeof syncAccountsContract, Page> {
  const provider = (value: unknown) => requireWord(value, SYNC_PROVIDERS, 'Cloud drive');
  // Asked anew on each request, and the answer keeps the order of `SYNC_PROVIDERS`.
  return {
    connectableAccounts: { handle: () => SYNC_PROVIDERS.filter((each) => accounts[each].isConnectable) },
    syncAccount: { validate: [provider], handle: (_, which) => accounts[which].status() },
    syncAccountAction: {
      validate: [
        (value) => {
          const request = requestRecord(value, 'Account request', ['provider', 'action']);
          return {
            provider: provider(request.provider),
            action: requireWord(request.action, SYNC_ACTIONS, 'Account action'),
          };
        },
      ],
      // The action word is itself the name of the method that is called on the account. Each word
      // in `SYNC_ACTIONS` therefore has to be a method of `SyncAccount` that needs no arguments,
      // and the check above must come first, since it limits which members a page can call.
      handle: (_, request) => accounts[request.provider][request.action](),
    },
  };
}

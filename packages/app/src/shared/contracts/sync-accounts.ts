/** Accounts of cloud drives, in whose shared folders people edit together. */
import { event, invoke, sendSync } from './contract.ts';

export const SYNC_PROVIDERS = ['dropbox', 'onedrive'] as const;
export type SyncProvider = (typeof SYNC_PROVIDERS)[number];

export const SYNC_ACTIONS = ['connect', 'disconnect', 'stop'] as const;
export type SyncAction = (typeof SYNC_ACTIONS)[number];

export interface SyncAccountStatus {
  readonly provider: SyncProvider;
  readonly account: { readonly name: string; readonly email: string } | null;
  /** The author is asked in the browser. */
  readonly connecting: boolean;
}

export const syncAccountsContract = {
  /** The services that know this application. The others can't be connected. */
  connectableAccounts: sendSync<readonly SyncProvider[]>('connectable-accounts'),
  syncAccount: invoke<(provider: SyncProvider) => SyncAccountStatus>('sync-account'),
  /** A connection is answered once the author has answered in the browser. */
  syncAccountAction:
    invoke<(request: { readonly provider: SyncProvider; readonly action: SyncAction }) => void>('sync-account-action'),
  onSyncAccount: event<SyncAccountStatus>('sync-account-changed'),
};

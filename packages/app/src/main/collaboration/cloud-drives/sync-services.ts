/** How accounts of each cloud drive are connected: where the author is asked, and what the account is called. */
import { isRecord } from '@velmora/core/base/data/plain-data';
import { oneLineName } from '@velmora/core/base/text/one-line-names';
import { text } from '@velmora/core/interface/text/current-text';
import type { SyncProvider } from '../../../shared/contracts/sync-accounts.ts';
import type { ConnectionTexts } from '../loopback-redirect.ts';
import { askDrive, type DriveAccount } from './drive-requests.ts';
import { DROPBOX_API } from './dropbox.ts';
import { MICROSOFT_GRAPH } from './onedrive.ts';

export interface SyncProfile extends DriveAccount {
  readonly name: string;
  readonly email: string;
}

export interface SyncService {
  readonly provider: SyncProvider;
  /** Under which the service knows this application. Without one, no account can be connected. */
  readonly clientId: string;
  /** Where the author is asked. */
  readonly authorize: string;
  /** Where tokens come from. */
  readonly tokens: string;
  /** What the service is asked for, in its own words. */
  readonly asks: Readonly<Record<string, string>>;
  /** The service sends the browser back to one of these ports on this computer. */
  readonly ports: readonly number[];
  readonly texts: () => ConnectionTexts & {
    readonly canceled: string;
    readonly turnedOff: string;
    readonly adminApproval?: string;
  };
  readonly profile: (token: string, fetcher?: typeof fetch) => Promise<SyncProfile>;
}

const PORTS = [53_682, 53_683, 53_684];

export const syncServices = (
  clientIds: Readonly<Record<SyncProvider, string>>,
): readonly [dropbox: SyncService, oneDrive: SyncService] => [
  {
    provider: 'dropbox',
    clientId: clientIds.dropbox,
    authorize: 'https://www.dropbox.com/oauth2/authorize',
    tokens: 'https://api.dropboxapi.com/oauth2/token',
    asks: { token_access_type: 'offline', scope: 'account_info.read files.metadata.read' },
    ports: PORTS,
    texts: () => text.dropbox,
    profile: async (token, fetcher) => {
      const request = { method: 'POST', headers: { authorization: `Bearer ${token}` } };
      const answer = await askDrive(`${DROPBOX_API}/users/get_current_account`, request, fetcher);
      const { account_id: id, name, email, account_type: type } = isRecord(answer) ? answer : {};
      const isBusiness = isRecord(type) && type['.tag'] === 'business';
      return checkedProfile(id, isBusiness, isRecord(name) ? name.display_name : undefined, email);
    },
  },
  {
    provider: 'onedrive',
    clientId: clientIds.onedrive,
    authorize: 'https://login.microsoftonline.com/common/oauth2/v2.0/authorize',
    tokens: 'https://login.microsoftonline.com/common/oauth2/v2.0/token',
    asks: { scope: 'offline_access User.Read Files.Read.All' },
    ports: PORTS,
    texts: () => text.oneDrive,
    profile: async (token, fetcher) => {
      const headers = { authorization: `Bearer ${token}` };
      const answer = await askDrive(`${MICROSOFT_GRAPH}/me`, { headers }, fetcher);
      const { id, displayName, mail, userPrincipalName } = isRecord(answer) ? answer : {};
      const ownId = typeof id === 'string' ? id.toLowerCase() : id;
      // Work and school accounts have a UUID.
      return checkedProfile(ownId, String(ownId).includes('-'), displayName, mail ?? userPrincipalName);
    },
  },
];

function checkedProfile(id: unknown, isBusiness: boolean, name: unknown, email: unknown): SyncProfile {
  if (typeof id !== 'string' || id === '') throw new Error('The cloud drive names no account');
  const line = (value: unknown) => (typeof value === 'string' && oneLineName(value)) || '';
  return { id, kind: isBusiness ? 'business' : 'personal', name: line(name), email: line(email) };
}

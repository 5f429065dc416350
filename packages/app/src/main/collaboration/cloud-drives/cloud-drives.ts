/** The cloud drives in whose shared folders people can edit together, with the author's accounts there. */
import type { OrganizationPolicy } from '../../../shared/contracts/settings.ts';
import type { SyncProvider } from '../../../shared/contracts/sync-accounts.ts';
import type { CommentAccounts } from '../../comment-identity.ts';
import { cloudDriveRoots } from './drive-roots.ts';
import { dropboxRoomProvider } from './dropbox.ts';
import { DropboxRootsStore } from './dropbox-roots-store.ts';
import { oneDriveRoomProvider } from './onedrive.ts';
import type { RoomProvider } from './room-provider.ts';
import { coveringProvider } from './room-joiner.ts';
import { SyncAccount, type SyncAccountServices } from './sync-account.ts';
import { syncServices } from './sync-services.ts';

export interface CloudDrivesServices extends Pick<SyncAccountServices, 'credentials' | 'openOutside' | 'changed'> {
  readonly stateFolder: string;
  readonly policy: OrganizationPolicy;
  /** Under which the services know this application; empty where it isn't registered. */
  readonly clientIds: Readonly<Record<SyncProvider, string>>;
}

export interface CloudDrives {
  readonly accounts: Readonly<Record<SyncProvider, SyncAccount>>;
  /** For `cloudRoomJoiner`. */
  readonly providers: readonly RoomProvider[];
  /** Whose shared folder the folder lies in; null when the author has no account there. */
  sharing(folder: string): Promise<SyncProvider | null>;
  /** Under which names the author is known there. */
  authors(): Promise<CommentAccounts['drives']>;
}

export function cloudDrives({ stateFolder, policy, clientIds, ...services }: CloudDrivesServices): CloudDrives {
  const [dropboxService, oneDriveService] = syncServices(clientIds);
  const dropbox = new SyncAccount({ ...services, service: dropboxService, isAllowed: policy.dropboxSignIn });
  const onedrive = new SyncAccount({ ...services, service: oneDriveService, isAllowed: policy.oneDriveSignIn });
  const serviceOf = (account: SyncAccount) => ({
    locations: () => cloudDriveRoots(),
    account: () => account.account(),
    accessToken: (options?: { readonly fresh?: boolean }) => account.accessToken(options),
  });
  const providers = [
    dropboxRoomProvider({ ...serviceOf(dropbox), roots: new DropboxRootsStore(stateFolder) }),
    oneDriveRoomProvider(serviceOf(onedrive)),
  ];
  return {
    accounts: { dropbox, onedrive },
    providers,
    sharing: (folder) => coveringProvider(providers, folder),
    async authors() {
      const authors = new Map<SyncProvider, { readonly id: string; readonly name: string }>();
      for (const [provider, each] of Object.entries({ dropbox, onedrive })) {
        const account = await each.account();
        if (account) authors.set(provider as SyncProvider, account);
      }
      return authors;
    },
  };
}

/** Services elsewhere that the author has keys or accounts for: those with models, cloud drives, and the maker's own. */
import { join } from 'node:path';
import { reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import { outside } from '@velmora/shell/linux/outside';
import { AccountSession } from '../account/account-session.ts';
import type { ProviderAccess } from '../ai/chats/start-conversation.ts';
import { LmStudioLoader } from '../ai/local-servers/lm-studio-instances.ts';
import { ModelChoiceService } from '../ai/model-choice-service.ts';
import { PROVIDER_HOSTS, type ProviderHosts } from '../ai/providers/provider-hosts.ts';
import { cloudDrives } from '../collaboration/cloud-drives/cloud-drives.ts';
import { aiModelsContract } from '../../shared/contracts/ai-models.ts';
import { syncAccountsContract } from '../../shared/contracts/sync-accounts.ts';
import { tellPage } from '../requests/page-events.ts';
import { CredentialStore } from '../stores/credentials.ts';
import { readOrganizationPolicy } from '../stores/organization-policy.ts';
import { protectedStorage, type ProtectedStorage } from '../stores/protected-storage.ts';
import { hubPlace } from '../themes/hub/answers.ts';
import { HubImageViews } from '../themes/hub/images.ts';
import type { ApplicationParts } from './parts.ts';

/** Under which cloud drives know this application. Where it isn't registered, no account can be connected. */
const DRIVE_CLIENT_IDS = { dropbox: '', onedrive: '' };

/**
 * What is given here replaces the real service or keyring; what is left out falls back to the real
 * one, each independently of the other.
 */
export interface AccountStandIns {
  /** Services with models, in place of those on the internet. */
  readonly providerHosts?: ProviderHosts;
  /** Where keys are safe, in place of the system's keyring. */
  readonly protectedStorage?: ProtectedStorage;
}

interface Needed
  extends AccountStandIns, Pick<ApplicationParts, 'application' | 'shell' | 'stateFolder' | 'appSettings'> {
  /**
   * Called after the windows have been told, so that the rest of the application can follow a
   * change of models as well.
   */
  readonly modelsChanged: () => void;
}

type Accounts = Pick<
  ApplicationParts,
  'policy' | 'credentials' | 'providers' | 'models' | 'drives' | 'siteImages' | 'account'
>;

export function authorAccounts({
  application,
  shell,
  stateFolder,
  appSettings,
  modelsChanged,
  ...given
}: Needed): Accounts {
  const { windows } = shell;
  const hosts = given.providerHosts ?? PROVIDER_HOSTS;
  const policy = readOrganizationPolicy(application.resourcesFolder);
  const credentials = new CredentialStore(
    join(stateFolder, 'credentials.json'),
    given.protectedStorage ?? protectedStorage(),
  );
  const providers: ProviderAccess = { hosts, loader: new LmStudioLoader() };
  const models = new ModelChoiceService({
    settings: appSettings,
    credentials,
    policy,
    hosts,
    changed: () => {
      // The windows are listed when the change happens, so those opened after the start hear of it
      // too.
      for (const { page } of windows.all()) tellPage(page, aiModelsContract.onAiModelsChanged, undefined);
      modelsChanged();
    },
  });
  const drives = cloudDrives({
    stateFolder,
    credentials,
    policy,
    clientIds: DRIVE_CLIENT_IDS,
    openOutside: outside.openOutside,
    // Unlike a change of models, this one carries its status along, so pages needn't ask for it.
    changed: (status) => {
      for (const { page } of windows.all()) tellPage(page, syncAccountsContract.onSyncAccount, status);
    },
  });
  const siteImages = new HubImageViews();
  const account = new AccountSession({
    // A function instead of a fixed value: the settings are asked whenever the origin is needed,
    // not once at the start.
    origin: async () => hubPlace((await appSettings.load()).makerAccount).origin,
    credentials,
    // The account's picture goes through the same image views that are returned as siteImages, so
    // pages get the address that these make and not the original one.
    picture: (url) => siteImages.view({ url, width: 0, height: 0 }).url,
    report: reportUnexpectedError,
  });
  return { policy, credentials, providers, models, drives, siteImages, account };
}

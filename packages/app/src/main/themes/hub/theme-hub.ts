/** The theme hub as the application has it: at the address that is set, with the themes that this computer has from it. */
import type { Page, ServingHandler } from '@velmora/shell/desktop-shell';
import type { HandlersOf } from '../../../shared/contracts/contract.ts';
import type { themeHubContract } from '../../../shared/contracts/theme-hub.ts';
import type { CredentialStore } from '../../stores/credentials.ts';
import { hubAccount } from './account.ts';
import { hubPlace } from './answers.ts';
import { ThemeHubClient } from './client.ts';
import type { HubImageViews } from './images.ts';
import { HubThemeAdder, HubThemeLibrary } from './library.ts';
import { themeHubHandlers, type ThemeHubServices } from './window-requests.ts';

export interface ThemeHubHost extends Pick<ThemeHubServices, 'newPresentation' | 'openPublishing'> {
  /** Where the added themes stay, and where packages are on their way. */
  readonly folders: { readonly library: string; readonly downloads: string };
  /** Read for each request, so that a new address holds at once. */
  readonly address: () => Promise<string>;
  readonly credentials: Pick<CredentialStore, 'load' | 'replaceAccount'>;
  readonly images: HubImageViews;
}

export interface ThemeHub {
  readonly library: HubThemeLibrary;
  readonly handlers: HandlersOf<typeof themeHubContract, Page>;
  /** For pictures. */
  readonly serve: ServingHandler;
}

export function themeHub({ folders, address, credentials, images, ...windows }: ThemeHubHost): ThemeHub {
  const library = new HubThemeLibrary(folders.library);
  const handlers = themeHubHandlers({
    hub: async () => new ThemeHubClient(hubPlace(await address())),
    library,
    adder: new HubThemeAdder({ library, downloads: folders.downloads }),
    images,
    account: hubAccount(credentials),
    ...windows,
  });
  return { library, handlers, serve: (request) => images.serve(request) };
}

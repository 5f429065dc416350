/** Everything that each window page asks of the host: `new PageConnection().bridge(pageHostContract)`. */
import { endingsContract } from './endings.ts';
import { accountOfferContract } from './maker-account.ts';
import { settingsContract } from './settings.ts';
import { storedSettingsContract } from './stored-settings.ts';
import { syncAccountsContract } from './sync-accounts.ts';
import { windowCommandsContract } from './window-commands.ts';
import { windowContract } from './window.ts';

/**
 * The spreads merge by member name, and a later one replaces an earlier one without a type error,
 * so names must stay distinct across these contracts. From the maker account only
 * `offersMakerAccount` comes in; `velmoraAccount` and `viewLinks` belong to
 * `makerAccountContract`, which isn't spread here.
 */
export const pageHostContract = {
  ...storedSettingsContract,
  ...settingsContract,
  ...syncAccountsContract,
  ...accountOfferContract,
  ...windowContract,
  ...windowCommandsContract,
  ...endingsContract,
};

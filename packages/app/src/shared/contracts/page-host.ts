/** Everything that each window page asks of the host: `new PageConnection().bridge(pageHostContract)`. */
import { endingsContract } from './endings.ts';
import { settingsContract } from './settings.ts';
import { storedSettingsContract } from './stored-settings.ts';
import { windowCommandsContract } from './window-commands.ts';
import { windowContract } from './window.ts';

export const pageHostContract = {
  ...storedSettingsContract,
  ...settingsContract,
  ...windowContract,
  ...windowCommandsContract,
  ...endingsContract,
};

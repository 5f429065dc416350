/** What pages remember goes to the store, and from there to all windows. */
import type { Page, Windows } from '@velmora/shell/desktop-shell';
import type { HandlersOf } from '../../shared/contracts/contract.ts';
import { storedSettingsContract } from '../../shared/contracts/stored-settings.ts';
import type { StoredSettings } from '../stores/stored-settings.ts';
import { requireIdText, requireString } from './argument-checkers.ts';
import { tellPage } from './page-events.ts';

export function storedSettingsHandlers(
  settings: StoredSettings,
  windows: Pick<Windows, 'all'>,
): HandlersOf<typeof storedSettingsContract, Page> {
  return {
    storedSettings: { handle: () => settings.all() },
    rememberSetting: {
      validate: [
        (key) => requireIdText(key, 'Setting key'),
        (value) => (value === null ? null : requireString(value, 'Setting value')),
      ],
      // A false result from `remember` ends the request quietly, and no window is told. Otherwise
      // every window gets the key and value, including the one that asked, so a page must expect
      // to hear its own change again. A null value passes the check and is handed on as null.
      handle: (_, key, value) => {
        if (!settings.remember(key, value)) return;
        for (const { page } of windows.all()) {
          tellPage(page, storedSettingsContract.onStoredSettingChanged, { key, value });
        }
      },
    },
  };
}

/** Small things that pages remember for the author, the same in all windows. */
import { event, send, sendSync } from './contract.ts';

export interface StoredSettingChange {
  readonly key: string;
  /** Null: the key is forgotten. */
  readonly value: string | null;
}

export const storedSettingsContract = {
  storedSettings: sendSync<Readonly<Record<string, string>>>('stored-settings'),
  rememberSetting: send<[key: string, value: string | null]>('remember-setting'),
  onStoredSettingChanged: event<StoredSettingChange>('stored-setting-changed'),
};

/**
 * The settings as the window shows them. A change shows at once and is written after those before it; one that the host
 * refuses is taken back, with the reason at its row.
 */
import { createStore, type StoreApi } from 'zustand/vanilla';
import { text } from '@velmora/core/interface/text/current-text';
import type { AppSettings } from '../../../shared/app-settings.ts';
import type { BridgeOf } from '../../../shared/contracts/contract.ts';
import type {
  CredentialStatus,
  settingsContract,
  SettingsSnapshot,
  SettingsUpdate,
} from '../../../shared/contracts/settings.ts';
import { failureUnder } from '../../session/failure-sentences.ts';

export type SettingsHost = Pick<
  BridgeOf<typeof settingsContract>,
  'settingsSnapshot' | 'updateAppSettings' | 'restartInInterfaceLanguage'
>;

export interface SettingsState {
  /** What the host said last. */
  readonly snapshot: SettingsSnapshot | null;
  /** Which keys are saved; null until it is known. */
  readonly credentials: CredentialStatus | null;
  /** What is shown: the snapshot's settings with the changes that are still on their way. */
  readonly appSettings: AppSettings | null;
  /** Why the settings couldn't be read. */
  readonly error: string | null;
  readonly refusal: SettingRefusal | null;
}

export interface SettingRefusal {
  /** The row whose change was refused. */
  readonly at: string;
  readonly message: string;
}

export interface SettingsWrite {
  /** Names the row that shows a refusal. */
  readonly at: string;
  /** Begins the sentence of a refusal. */
  readonly failed: string;
  readonly update: SettingsUpdate;
  readonly apply: (settings: AppSettings) => AppSettings;
}

export interface SettingsStore extends StoreApi<SettingsState> {
  readonly readSettingsSnapshot: () => Promise<void>;
  readonly queueSettingsWrite: (write: SettingsWrite) => void;
  readonly takeCredentials: (credentials: CredentialStatus) => void;
}

export function createSettingsStore(host: SettingsHost): SettingsStore {
  const store = createStore<SettingsState>(() => ({
    snapshot: null,
    credentials: null,
    appSettings: null,
    error: null,
    refusal: null,
  }));
  let latestRead = 0;
  /** The write that was queued last, until it has settled. */
  let last: Promise<void> | null = null;

  const readSettingsSnapshot = async () => {
    latestRead += 1;
    const read = latestRead;
    try {
      const snapshot = await host.settingsSnapshot();
      if (read !== latestRead) return;
      store.setState(({ appSettings }) => ({
        snapshot,
        credentials: snapshot.credentialStatus,
        error: null,
        appSettings: last ? appSettings : snapshot.appSettings,
      }));
    } catch (error) {
      if (read === latestRead) store.setState({ error: failureUnder(text.settings.readFailed, error) });
    }
  };

  const queueSettingsWrite = ({ at, failed, update, apply }: SettingsWrite) => {
    const { appSettings } = store.getState();
    if (!appSettings) return;
    const write = async (before: Promise<void> | null) => {
      await before;
      const refusal = await host.updateAppSettings(update).then(
        () => null,
        (error: unknown) => ({ at, message: failureUnder(failed, error) }),
      );
      store.setState({ refusal });
      if (last !== queued) return;
      last = null;
      if (refusal) store.setState(({ snapshot }) => ({ appSettings: snapshot!.appSettings }));
      // Writes before a refused one may have succeeded since the last reading.
      await readSettingsSnapshot();
    };
    const queued: Promise<void> = write(last);
    last = queued;
    store.setState({ appSettings: apply(appSettings) });
  };

  const takeCredentials = (credentials: CredentialStatus) => {
    store.setState({ credentials });
    void readSettingsSnapshot(); // what is being read now may be older
  };

  return { ...store, readSettingsSnapshot, queueSettingsWrite, takeCredentials };
}

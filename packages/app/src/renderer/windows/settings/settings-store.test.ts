/*
 * Runs the settings store against a made-up host that keeps settings in memory and can refuse an
 * update. Each test reads a snapshot, queues two writes without waiting between them, and then
 * polls the state until the queue has settled. One checks that both changes show at once and are
 * both written, the other that a refusal undoes only its own change.
 */
import { AuthorError } from '@velmora/core/messages/author-message';
import { expect, test, vi } from 'vitest';
import { DEFAULT_APP_SETTINGS, type AppSettings } from '../../../shared/app-settings.ts';
import type { SettingsUpdate } from '../../../shared/contracts/settings.ts';
import { createSettingsStore, type SettingsWrite } from './settings-store.ts';

/** A host that keeps settings, and refuses what the test refuses. */
function made(refuses: (update: SettingsUpdate) => boolean = () => false) {
  let kept: AppSettings = DEFAULT_APP_SETTINGS;
  const updateAppSettings = vi.fn(async (update: SettingsUpdate) => {
    // Makes each update finish later, as a real host would, so both changes are queued before the
    // first one is done.
    await Promise.resolve();
    // Thrown before `kept` changes, so the next snapshot doesn't hold the refused change.
    if (refuses(update)) throw new AuthorError('No room');
    kept = { ...kept, ...update } as AppSettings;
  });
  const store = createSettingsStore({
    settingsSnapshot: async () => ({
      appSettings: kept,
      credentialStatus: {},
      systemInterfaceLanguage: 'en',
      appLocale: 'en-US',
    }),
    updateAppSettings,
    restartInInterfaceLanguage: async () => undefined,
  });
  return { store, updateAppSettings };
}

/**
 * The first changed setting also names the row, which is why the refusal below is expected at
 * `showAiTools`.
 */
const write = (update: Partial<AppSettings>): SettingsWrite => ({
  at: Object.keys(update)[0]!,
  failed: 'Couldn’t save it',
  update: update as SettingsUpdate,
  apply: (settings) => ({ ...settings, ...update }),
});

test('two quick changes show at once and are written one after the other', async () => {
  const { store, updateAppSettings } = made();
  // Needed first: the store ignores a write while it has no settings to apply it to.
  await store.readSettingsSnapshot();
  store.queueSettingsWrite(write({ presentIn: 'window' }));
  store.queueSettingsWrite(write({ showAiTools: true }));
  // Checked without waiting, so it sees the shown settings before the host has kept anything.
  expect(store.getState().appSettings).toMatchObject({ presentIn: 'window', showAiTools: true });
  // Polls the snapshot, which changes only by reading the host again, so this proves that both
  // changes arrived there.
  await expect
    .poll(() => store.getState().snapshot?.appSettings)
    .toMatchObject({ presentIn: 'window', showAiTools: true });
  expect(updateAppSettings).toHaveBeenCalledTimes(2);
});

test('a refused change is taken back, and those that were saved before it stay', async () => {
  const { store } = made((update) => 'showAiTools' in update);
  await store.readSettingsSnapshot();
  store.queueSettingsWrite(write({ presentIn: 'window' }));
  store.queueSettingsWrite(write({ showAiTools: true }));
  await expect.poll(() => store.getState().refusal?.at).toBe('showAiTools');
  // A second poll, because the refusal is set before the settings are taken back and read again.
  // That reading brings `presentIn: 'window'`, which the host had kept before it refused the other
  // change.
  await expect.poll(() => store.getState().appSettings).toMatchObject({ presentIn: 'window', showAiTools: false });
});

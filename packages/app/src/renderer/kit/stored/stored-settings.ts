/**
 * Small things that the application remembers for the author, such as which panes are open: texts under dotted keys,
 * the same in all windows. The host keeps them; a page holds a copy that changes at once.
 */
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import type { BridgeOf } from '../../../shared/contracts/contract.ts';
import type { StoredSettingChange, storedSettingsContract } from '../../../shared/contracts/stored-settings.ts';

type StoredSettingsBridge = BridgeOf<typeof storedSettingsContract>;

interface StoredSettingState {
  readonly kept: ReadonlyMap<string, string>;
  readonly remember: StoredSettingsBridge['rememberSetting'];
}

const forget = () => undefined;

const store = createStore<StoredSettingState>(() => ({ kept: new Map(), remember: forget }));

/** Call it once as the page starts, before anything reads a key. Gives what ends it. */
export function installStoredSettingStore(bridge: StoredSettingsBridge): () => void {
  const stop = bridge.onStoredSettingChanged(applyKeptSetting);
  store.setState({ kept: new Map(Object.entries(bridge.storedSettings())), remember: bridge.rememberSetting });
  return () => {
    stop();
    store.setState({ remember: forget });
  };
}

export const keptSetting = (key: string): string | null => store.getState().kept.get(key) ?? null;

export const useKeptSetting = (key: string): string | null => useStore(store, ({ kept }) => kept.get(key) ?? null);

/** Changes the page's copy, then the host's. `null` forgets the key. */
export function rememberKeptSetting(key: string, value: string | null): void {
  applyKeptSetting({ key, value });
  store.getState().remember(key, value);
}

/** The host also reports what this page changed itself: that wakes nobody. */
export function applyKeptSetting({ key, value }: StoredSettingChange): void {
  if (keptSetting(key) === value) return;
  const kept = new Map(store.getState().kept);
  kept.delete(key);
  if (value !== null) kept.set(key, value);
  store.setState({ kept });
}

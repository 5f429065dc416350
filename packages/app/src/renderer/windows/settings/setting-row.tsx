/** What the rows of all panes share: the shown settings, and the place where a refusal is told. */
import { CircleAlert } from 'lucide';
import type { ReactNode } from 'react';
import { useStore } from 'zustand';
import type { AppSettings } from '../../../shared/app-settings.ts';
import { Icon } from '../../kit/controls/icon.tsx';
import { MessageText } from '../../kit/controls/message-text.tsx';
import type { SettingsStore } from './settings-store.ts';

export interface SettingRowProps {
  readonly store: SettingsStore;
  /** The name under which its changes are queued. */
  readonly at: string;
  readonly children: ReactNode;
}

export function SettingRow({ store, at, children }: SettingRowProps) {
  const refusal = useStore(store, (state) => (state.refusal?.at === at ? state.refusal.message : null));
  return (
    <>
      {children}
      {refusal !== null && <SettingsError message={refusal} />}
    </>
  );
}

export function SettingsError({ message }: { readonly message: string }) {
  return (
    <p className="settings-error refusal" role="alert">
      <Icon of={CircleAlert} />
      <MessageText message={message} />
    </p>
  );
}

/** One of the shown settings; `undefined` until they have been read. */
export function useSetting<Value>(store: SettingsStore, read: (settings: AppSettings) => Value): Value | undefined {
  return useStore(store, ({ appSettings }) => (appSettings ? read(appSettings) : undefined));
}

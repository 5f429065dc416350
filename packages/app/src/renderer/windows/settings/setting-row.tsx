/** What the rows of all panes share: the shown settings, and the place where a refusal is told. */
import { type ReactNode, type Ref, useId } from 'react';
import { useStore } from 'zustand';
import type { AppSettings } from '../../../shared/app-settings.ts';
import { Refusal } from '../../kit/controls/refusal.tsx';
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
  return <Refusal className="settings-error" message={message} />;
}

export interface ButtonRowProps {
  readonly label: string;
  /** Stands below the label, quieter. */
  readonly detail?: ReactNode;
  readonly button: { readonly label: string; readonly title: string; readonly info: string };
  readonly disabled?: boolean;
  /** Why it can't be pressed. */
  readonly reason?: string | undefined;
  readonly buttonRef?: Ref<HTMLButtonElement>;
  readonly onClick: () => void;
}

/** Several rows may have the same button, so its name ends with the row's. */
export function ButtonRow({ label, detail, button, disabled = false, reason, buttonRef, onClick }: ButtonRowProps) {
  const id = useId();
  return (
    <div
      className="scene-property-row"
      data-info-title={button.title}
      data-info={button.info}
      data-info-reason={reason}
    >
      <span>
        <span id={`${id}-label`}>{label}</span>
        {detail}
      </span>
      <button
        ref={buttonRef}
        id={`${id}-button`}
        type="button"
        className="button"
        aria-labelledby={`${id}-button ${id}-label`}
        disabled={disabled || reason !== undefined}
        onClick={onClick}
      >
        {button.label}
      </button>
    </div>
  );
}

/** One of the shown settings; `undefined` until they have been read. */
export function useSetting<Value>(store: SettingsStore, read: (settings: AppSettings) => Value): Value | undefined {
  return useStore(store, ({ appSettings }) => (appSettings ? read(appSettings) : undefined));
}

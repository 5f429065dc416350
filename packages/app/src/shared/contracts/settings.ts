/** The settings of the application, as its windows read and change them. */
import type { AiChoice } from '@velmora/core/ai/model-choices/choice-updates';
import type { AiRole, LocalProvider } from '@velmora/core/ai/model-choices/role-choices';
import type { ShippedLanguage } from '@velmora/core/base/locales/languages';
import type { AppSettings, PresentIn, Rendering3d } from '../app-settings.ts';
import { invoke, sendSync } from './contract.ts';

/** The services that a key of the author's opens. */
export const KEY_PROVIDERS = ['openai', 'gemini', 'anthropic', 'meshy'] as const;
export type KeyProvider = (typeof KEY_PROVIDERS)[number];

/** Which keys and sign-ins are saved, by provider. The keys themselves never reach a page again. */
export type CredentialStatus = Readonly<Record<string, boolean>>;

/** What an administrator allows. */
export interface OrganizationPolicy {
  readonly publishing: boolean;
  readonly dropboxSignIn: boolean;
  readonly oneDriveSignIn: boolean;
  readonly cloudAi: boolean;
}

export interface SettingsSnapshot {
  readonly appSettings: AppSettings;
  readonly credentialStatus: CredentialStatus;
  readonly systemInterfaceLanguage: ShippedLanguage;
  /** The language tag that dates and numbers are written in. */
  readonly appLocale: string;
}

/** One change: exactly one of these members. */
export type SettingsUpdate =
  | { readonly ai: { readonly role: AiRole; readonly choice: AiChoice } }
  /** An empty address is the usual one. */
  | { readonly providerAddress: { readonly provider: LocalProvider; readonly address: string } }
  | { readonly showAiTools: boolean }
  | { readonly presentIn: PresentIn }
  | { readonly presenterDisplay: { readonly mode: PresentIn; readonly enabled: boolean } }
  | { readonly layoutShortcuts: AppSettings['layoutShortcuts'] }
  | { readonly showFirstParagraphWithTextBox: boolean }
  | { readonly backgroundImageOpacity: number }
  | { readonly rendering3d: Partial<Rendering3d> }
  | { readonly interfaceLanguage: ShippedLanguage | null }
  | { readonly newPresentationLocale: string | null };

export const settingsContract = {
  settingsSnapshot: invoke<() => SettingsSnapshot>('settings-snapshot'),
  organizationPolicy: sendSync<OrganizationPolicy>('organization-policy'),
  updateAppSettings: invoke<(update: SettingsUpdate) => void>('update-app-settings'),
  setCredential: invoke<(provider: KeyProvider, key: string) => CredentialStatus>('set-credential'),
  clearCredential: invoke<(provider: KeyProvider) => CredentialStatus>('clear-credential'),
  openSettings: invoke<(pane: string) => void>('open-settings'),
  /** False when nothing is removed. */
  removeLocalData: invoke<() => boolean>('remove-local-data'),
  restartInInterfaceLanguage: invoke<() => void>('restart-in-interface-language'),
};

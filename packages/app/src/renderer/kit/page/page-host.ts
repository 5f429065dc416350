/**
 * What the kit asks of the host. A page gives its bridge to `setUpPage`; controls reach it through `pageHost`. Until
 * then, and in tests that need none of it, there is a host that answers nothing.
 */
import type { MenuEntry, MenuPlace } from '@velmora/shell/desktop-shell';
import type { OrganizationPolicy } from '../stored/organization-policy.ts';
import type { StoredSettingsBridge } from '../stored/stored-settings.ts';

export interface PagePlace {
  readonly x: number;
  readonly y: number;
}

/** What the host tells a window to do. `command` is absent where a window that was open already is shown something. */
export interface CommandEvent {
  readonly command?: string;
}

export interface PageHost extends StoredSettingsBridge {
  organizationPolicy(): OrganizationPolicy;
  /** The language that the host speaks, such as `pt-br`. */
  interfaceLanguage(): string | Promise<string>;
  /** Whether the system lets Tab reach every control. */
  fullKeyboardAccess(): boolean;
  /** Where the pointer is in the page, when it is over it. */
  pointerPlace(): Promise<PagePlace | null>;
  updateInfoViewOpen(open: boolean): void;
  onCommand(listener: (event: CommandEvent) => void): () => void;
  popupContextMenu(entries: readonly MenuEntry[], place: MenuPlace): Promise<string | null>;
  closeWindow(): void;
  /** The page listens: the host sends the commands that it held back. */
  windowListening(): void;
}

export const noHost: PageHost = {
  storedSettings: () => ({}),
  rememberSetting: () => undefined,
  onStoredSettingChanged: () => () => undefined,
  organizationPolicy: () => ({ publishing: true, dropboxSignIn: true, oneDriveSignIn: true, cloudAi: true }),
  interfaceLanguage: () => 'en',
  fullKeyboardAccess: () => true,
  pointerPlace: () => Promise.resolve(null),
  updateInfoViewOpen: () => undefined,
  onCommand: () => () => undefined,
  popupContextMenu: () => Promise.resolve(null),
  closeWindow: () => undefined,
  windowListening: () => undefined,
};

let installed = noHost;

export const pageHost = (): PageHost => installed;

export function installPageHost(host: PageHost): () => void {
  installed = host;
  return () => {
    if (installed === host) installed = noHost;
  };
}

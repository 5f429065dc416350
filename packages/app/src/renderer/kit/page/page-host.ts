/**
 * What the kit asks of the host. A page gives its bridge to `setUpPage`; controls reach it through `pageHost`. Until
 * then, and in tests that need none of it, there is a host that answers nothing.
 */
import { US_LAYOUT } from '@velmora/core/interface/commands/accelerators';
import type { BridgeOf } from '../../../shared/contracts/contract.ts';
import type { pageHostContract } from '../../../shared/contracts/page-host.ts';

export type PageHost = Pick<
  BridgeOf<typeof pageHostContract>,
  | 'storedSettings'
  | 'rememberSetting'
  | 'onStoredSettingChanged'
  | 'organizationPolicy'
  | 'interfaceLanguage'
  | 'fullKeyboardAccess'
  | 'keyboardLayout'
  | 'onKeyboardLayout'
  | 'pointerPlace'
  | 'updateInfoViewOpen'
  | 'onCommand'
  | 'popupContextMenu'
  | 'authorActivity'
  | 'preparesAhead'
  | 'onAheadTurn'
  | 'openApplicationMenu'
  | 'closeWindow'
  | 'reloadWindow'
  | 'windowListening'
>;

const nothing = () => undefined;
const noEvents = () => nothing;

export const noHost: PageHost = {
  storedSettings: () => ({}),
  rememberSetting: nothing,
  onStoredSettingChanged: noEvents,
  organizationPolicy: () => ({ publishing: true, dropboxSignIn: true, oneDriveSignIn: true, cloudAi: true }),
  interfaceLanguage: () => 'en',
  fullKeyboardAccess: () => true,
  keyboardLayout: () => US_LAYOUT,
  onKeyboardLayout: noEvents,
  pointerPlace: () => Promise.resolve(null),
  updateInfoViewOpen: nothing,
  onCommand: noEvents,
  popupContextMenu: () => Promise.resolve(null),
  openApplicationMenu: nothing,
  authorActivity: nothing,
  preparesAhead: nothing,
  onAheadTurn: noEvents,
  closeWindow: nothing,
  reloadWindow: () => Promise.resolve(),
  windowListening: nothing,
};

let installed = noHost;
let layout = US_LAYOUT;

export const pageHost = (): PageHost => installed;

/** The author's keyboard, which can change at any time. */
export const keyboardLayout = () => layout;

export function installPageHost(host: PageHost): () => void {
  installed = host;
  layout = host.keyboardLayout();
  const stop = host.onKeyboardLayout((next) => {
    layout = next;
  });
  return () => {
    stop();
    if (installed === host) [installed, layout] = [noHost, US_LAYOUT];
  };
}

/**
 * Stands where the rest of the application has its text. The player gets its words with each presentation, and needn't carry
 * those of all windows and menus, which would be a quarter of it.
 */
import type { InterfaceText } from '@velmora/core/interface/text/english';
import { interfacePlatform } from '@velmora/core/messages/interface-platform';

/** `installPlayerTexts` fills it. Keys are the same in every language. */
export let text = {
  keys: { mac: interfacePlatform() === 'macos' },
  show: {},
  showMedia: {},
  videoImport: {},
  webPlayer: {},
} as unknown as InterfaceText;

export function installInterfaceText(next: InterfaceText): void {
  text = next;
}

/**
 * The text that the interface shows. Read it at the moment it is needed, as in `text.commands.copy.label`: a word
 * kept at the top of a module stays English when another language is installed.
 */
import type { ShippedLanguage } from '../../base/locales/languages.ts';
import { interfacePlatform } from '../../messages/interface-platform.ts';
import { englishText, type InterfaceText } from './english.ts';

/**
 * English until another language is installed. What must be English in any case (for models and other programs)
 * reads `englishText`.
 */
export let text: InterfaceText = englishText(interfacePlatform());

export function installInterfaceText(next: InterfaceText): void {
  text = next;
}

export function interfaceLanguage(): ShippedLanguage {
  return text.language.toLowerCase() as ShippedLanguage;
}

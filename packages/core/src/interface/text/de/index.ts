/** The German catalogue: every text of the interface, built once for each platform. */
import type { Platform } from '../../../messages/interface-platform.ts';
import { builtOnce } from '../built-once.ts';
import { englishText, type InterfaceText } from '../english.ts';
import { commandsText } from './commands.ts';
import { interfaceMessagesText } from './interface-messages.ts';
import { listingWords } from './phrases.ts';
import { keyCaps, platformWords } from './platform-words.ts';

export const translation: (platform: Platform) => InterfaceText = builtOnce((platform) => {
  const english = englishText(platform); // what isn't translated yet
  const words = platformWords(platform);
  return {
    ...english,
    language: 'de',
    keys: words,
    keyCaps,
    ...listingWords,
    ...interfaceMessagesText(words, english.failure.unexpected),
    ...commandsText(words),
  };
});

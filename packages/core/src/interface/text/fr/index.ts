/** The French catalogue: every text of the interface, built once for each platform. */
import type { Platform } from '../../../messages/interface-platform.ts';
import { builtOnce } from '../built-once.ts';
import { englishText, type InterfaceText } from '../english.ts';
import { interfaceMessagesText } from './interface-messages.ts';
import { listingWords } from './phrases.ts';
import { keyCaps, platformWords } from './platform-words.ts';

/**
 * Assembles the French catalogue for a platform by laying French entries over the English one,
 * which is spread first so that a top-level key without a French entry keeps its English text.
 */
export const translation: (platform: Platform) => InterfaceText = builtOnce((platform) => {
  const words = platformWords(platform);
  // Needed before the literal: it is both the base layer and the source of the
  // `failure.unexpected` text handed to `interfaceMessagesText`.
  const english = englishText(platform);
  return {
    ...english,
    keys: words,
    keyCaps,
    ...listingWords,
    ...interfaceMessagesText(words, english.failure.unexpected),
    inspector: {
      ...english.inspector,
    },
  };
});

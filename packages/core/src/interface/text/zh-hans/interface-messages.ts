/** The sentences of problems as windows show them, with their file values marked. */
import type { MessageCatalogue } from '../../../messages/format-message.ts';
import { withMarkedFileValues } from '../marked-file-values.ts';
import type { PlatformWords } from '../platform-words.ts';
import { animationMessages } from './messages/animation.ts';
import { descriptionMessages } from './messages/descriptions.ts';
import { editMessages } from './messages/edits.ts';
import { fileMessages } from './messages/files.ts';
import { sceneMessages } from './messages/scenes.ts';
import { serviceMessages } from './messages/services.ts';
import { tableAndPathMessages } from './messages/tables-and-paths.ts';
import { themeMessages } from './messages/themes.ts';
import { valueMessages } from './messages/values.ts';
import { quote } from './phrases.ts';

/** `unexpected` is what an unexpected failure says, with the way to its details. */
export function interfaceMessagesText(words: PlatformWords, unexpected: string) {
  // Later entries win when two groups share a key, so the order of the spreads matters and
  // `internal.unexpected` at the end cannot be replaced by a group. Its function takes no values
  // and returns the sentence it was given.
  const authorMessages: MessageCatalogue = {
    ...valueMessages,
    ...descriptionMessages,
    ...fileMessages(words),
    ...tableAndPathMessages,
    ...sceneMessages(words),
    ...animationMessages(words),
    ...editMessages(words),
    ...serviceMessages(words),
    ...themeMessages(words),
    'internal.unexpected': () => unexpected,
  };
  // The marking is applied once to the merged catalogue, so an entry added to any group passes
  // through it too. `quote` is handed over as a function for the caller to apply to names.
  return { authorMessages: withMarkedFileValues(authorMessages), messageName: quote };
}

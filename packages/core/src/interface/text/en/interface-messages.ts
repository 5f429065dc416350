/**
 * The sentences of problems as windows show them. Those in `messages` address `velc` and coding agents and name the
 * keys of files; here file values are marked as such, and a few sentences name the control that helps.
 */
import { AUTHOR_MESSAGES } from '../../../messages/english/author-messages.ts';
import type { MessageCatalogue } from '../../../messages/format-message.ts';
import { withMarkedFileValues } from '../marked-file-values.ts';
import { list, quote, quotedList } from './phrases.ts';

interface ControlNames {
  readonly settings: string;
  /** What an unexpected failure says, with the way to its details. */
  readonly unexpected: string;
}

export function interfaceMessagesText({ settings, unexpected }: ControlNames) {
  const authorMessages: MessageCatalogue = {
    ...AUTHOR_MESSAGES,
    'internal.unexpected': () => unexpected,
    'image-generation.no-transparency': ({ model, providers }) =>
      `The image model “${model}” can’t make a transparent background. In “${settings} › AI”, choose an image model from ${list(providers, 'disjunction')}. The image model you choose needs a key from its provider.`,
    'scene.picture-out-of-date': ({ id }) => `${id} has an out-of-date picture. Select it, then choose “Render”.`,
    'scene.picture-not-rendered': ({ id }) => `${id} has no picture yet. Select it, then choose “Render”.`,
    'layout.text-direction': ({ id, direction }) =>
      direction === 'rtl'
        ? `The text in ${id} is written right to left, but its “Text direction” is “Left to right”. Set it to “Right to left” on the Text tab.`
        : `The text in ${id} is written left to right, but its “Text direction” is “Right to left”. Set it to “Left to right” on the Text tab.`,
    'scene.picture-code-backslash': ({ id, commands }) =>
      `In the code of image ${id}, ${quotedList(commands)} lost ${commands.length === 1 ? 'its backslash' : 'their backslashes'}. Choose “Edit…” on the Media tab, then “Update”.`,
  };
  return { authorMessages: withMarkedFileValues(authorMessages), messageName: quote };
}

/**
 * The sentences of problems as windows show them. Those in `messages` address `velc` and coding agents and name the
 * keys of files; here file values are marked as such, and a few sentences name the control that helps.
 */
import type { WordMessage } from '../../../messages/any-message.ts';
import { AUTHOR_MESSAGES } from '../../../messages/english/author-messages.ts';
import type { MessageCatalogue } from '../../../messages/format-message.ts';
import type { MessageCode, ValueName } from '../../../messages/message-record.ts';
import { valueInSentence } from '../phrases.ts';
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

/** The values that hold a file, a folder, a path or a list of them. */
const FILE_VALUES: { readonly [Code in MessageCode]?: readonly ValueName<Code>[] } = {
  'file.read-only': ['file'],
  'file.incomplete': ['file'],
  'file.waiting-icloud': ['file'],
  'file.not-downloaded': ['file'],
  'file.read-failed': ['file'],
  'file.pair-read-failed': ['file'],
  'file.in-file': ['file'],
  'file.exists-in': ['folder'],
  'theme-file.layout-key': ['file'],
  'theme-file.format-version': ['file'],
  'theme-file.type': ['file'],
  'theme-file.layout-camera': ['file'],
  'theme-file.layout-world': ['file'],
  'theme-file.text-map': ['file'],
  'theme-file.text-object': ['file'],
  'theme-file.text-value': ['file'],
  'theme-file.file-missing': ['files'],
  'json.syntax': ['file'],
  'json.not-finite': ['file'],
  'json.too-deep': ['file'],
  'json.key-twice': ['file'],
  'json.not-object': ['file'],
  'json.merge-conflict': ['file'],
  'theme.move-interrupted': ['source', 'transaction'],
  'themes.unstable': ['path'],
  'themes.unread': ['path'],
  'discovery.moves-uninspected': ['path'],
  'discovery.master-invalid': ['path'],
  'discovery.master-file': ['path'],
  'discovery.layout-file': ['path'],
  'discovery.master-missing': ['folder'],
};

function withMarkedFileValues(catalogue: MessageCatalogue): MessageCatalogue {
  const sentences: Readonly<Record<string, Sentence>> = catalogue;
  const marked = Object.entries(FILE_VALUES).map(([code, names]): [string, Sentence] => {
    const sentence = sentences[code]!;
    return [
      code,
      (values: Values, word) =>
        sentence(
          { ...values, ...Object.fromEntries(names.map((name) => [name, markedValue(values[name])])) } as never,
          word,
        ),
    ];
  });
  return { ...catalogue, ...Object.fromEntries(marked) };
}

type Values = Readonly<Record<string, unknown>>;
type Sentence = (values: never, word: WordMessage) => string;

function markedValue(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(markedValue);
  return typeof value === 'string' ? valueInSentence(value) : value;
}

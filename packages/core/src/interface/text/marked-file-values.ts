/**
 * The files, folders and paths that problems name, marked inside their sentences as `valueInSentence` does. Every
 * language's sentences go through here, so that none of them has to think of it.
 */
import type { WordMessage } from '../../messages/any-message.ts';
import type { MessageCatalogue } from '../../messages/format-message.ts';
import type { MessageCode, ValueName } from '../../messages/message-record.ts';
import { valueInSentence } from './phrases.ts';

/**
 * Returns a new catalogue in which the sentences listed in FILE_VALUES get their file values
 * marked before they are written. The other sentences are taken over unchanged, and so is the
 * catalogue passed in.
 */
export function withMarkedFileValues(catalogue: MessageCatalogue): MessageCatalogue {
  const sentences: Readonly<Record<string, Sentence>> = catalogue;
  const marked = Object.entries(FILE_VALUES).map(([code, names]): [string, Sentence] => {
    // Each code listed in FILE_VALUES must have a sentence in the catalogue. A missing one would
    // go unnoticed here and fail only when that sentence is called.
    const sentence = sentences[code]!;
    // The marked values are spread after the original ones, so they replace them under the same
    // name while the rest pass through.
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

type Values = Readonly<Record<string, unknown>>;
/**
 * With never as its parameter, one type accepts the sentences of all codes, whose values differ.
 * The price is the cast where a sentence is called.
 */
type Sentence = (values: never, word: WordMessage) => string;

/**
 * Lists are marked item by item, so each path in "files" gets marks of its own. Numbers, null and
 * undefined come back as they are.
 */
function markedValue(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(markedValue);
  return typeof value === 'string' ? valueInSentence(value) : value;
}

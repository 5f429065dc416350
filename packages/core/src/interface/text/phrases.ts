/**
 * How names, values, labels and reasons are put into a sentence. These rules hold for every language; the words
 * around them stand in each catalogue.
 */
import type { ListKind } from '../../base/locales/list-words.ts';
import type { AnyMessage } from '../../messages/any-message.ts';
import { capitalize } from '../../messages/english/words.ts';
import { lowerFirst, PROTECTED_NAMES } from './menu-casing.ts';

/** How a language quotes a name, joins words, and tells how many it left out. */
export interface ListingWords {
  readonly quote: (name: string) => string;
  readonly list: (words: readonly (string | number)[], kind?: ListKind) => string;
  readonly more: (count: number) => string;
}

/**
 * Marks a file name, a path or an address inside a sentence. The marks are invisible: they keep the value in one
 * piece between words written from right to left, and the window shows what stands between them as one run.
 */
export function valueInSentence(value: string): string {
  return `\u2068${withoutValueMarks(value)}\u2069`;
}

/** For texts that leave the page: the system's own boxes, the clipboard, transcripts and logs. */
export function withoutValueMarks(text: string): string {
  return text.replace(/[\u2068\u2069]/g, '');
}

/**
 * A label as it reads after a verb or an article: "Font size" becomes "font size", but "X", "3D" and "LaTeX" stay, and
 * so do the names given: products, and the panes that the language calls by name.
 */
export function labelInSentence(label: string, names = PROTECTED_NAMES): string {
  const firstWord = label.split(' ', 1)[0] ?? '';
  const keepsCase =
    names.some((name) => label === name || label.startsWith(`${name} `)) || /^.$|\p{N}|.\p{Lu}/u.test(firstWord);
  return keepsCase ? label : lowerFirst(label);
}

/**
 * The sentence of a message where it stands after other words, in languages that go on in lower case there. A name, a
 * file or an id that begins the sentence stays as it is, and so does a word such as "VelMora".
 */
export function lowerFirstWord({ values = {} }: AnyMessage, sentence: string): string {
  const beginsWithValue = Object.values(values).some(
    (value) => typeof value === 'string' && value !== '' && sentence.startsWith(value),
  );
  return beginsWithValue ? sentence : sentence.replace(/^\p{Lu}\p{Ll}+(?=[\s,.:;]|$)/u, lowerFirst);
}

/** A reason that stands before other sentences: it begins with a capital and has its end mark. */
export function ownSentence(reason: string, endMark = '.'): string {
  const ended = /[.!?…。！？][”’"'»」』)\u2069]*$/u.test(reason);
  return capitalize(ended ? reason : reason + endMark);
}

/** A detail that another program gave, for the middle of a sentence: without its final period. */
export function detailInSentence(detail: string): string {
  return detail.trim().replace(/(?<!\.)[.。]$/u, '');
}

const NAMES_LISTED = 8;

/** The names of objects for a sentence. Of a long list only the first are told. */
export function objectNameList(names: readonly string[], { quote, list, more }: ListingWords): string {
  const told = names.slice(0, NAMES_LISTED).map(quote);
  return list(names.length > NAMES_LISTED ? [...told, more(names.length - NAMES_LISTED)] : told);
}

/**
 * Values and names that can’t be read: what a field, a JSON text, a field of the deck or a name must be.
 */
import type { AnyMessage } from '../any-message.ts';
import { description, type DescribeCode, type ExpectedValue, expectedValueWords } from '../expected-value.ts';
import { englishExpectedValues, englishNumber, type Sentences, type Texts } from './words.ts';

/**
 * Maps each message code to a function that builds its English sentence from the message's values.
 * By the time `formatAuthorMessage` calls one, a key path in `at` has become text such as
 * `slides.intro.objects[2].fill`, so sentences only quote it; without `at` they fall back to a
 * form that names no place. `word` puts nested messages into words, such as the `reasons` of
 * "format.any-of", which are joined with " Or ". `satisfies` checks the shape yet keeps the exact
 * codes and parameter types. "internal.unexpected" must stay in the catalogue: it words codes
 * without a sentence, and if it were missing too, that fallback would call itself without end.
 */
export const valueMessages = {
  'internal.unexpected': () => 'Something went wrong.',
  'format.must-be': ({ at, expected }: { at?: string; expected: ExpectedValue }, word) =>
    `${at ? `"${at}"` : 'The value'} must be ${expectedValueWords(expected, englishExpectedValues, word)}.`,
  'format.style-none': () => '"none" can’t be a style. To use no style, don’t set one.',
  'format.unknown-key': ({ key, at }: { key: string; at?: string }) =>
    at ? `"${key}" isn’t a key VelMora reads in "${at}".` : `"${key}" isn’t a key VelMora reads here.`,
  'format.missing-key': ({ key, at }: { key: string; at?: string }) =>
    at ? `"${key}" is missing from "${at}".` : `"${key}" is missing.`,
  'format.requires-key': ({ at, key, needs }: { at?: string; key: string; needs: string }) =>
    `"${at ? `${at}.` : ''}${key}" needs "${needs}" beside it.`,
  'format.map-key': ({ at, key, describe }: { at?: string; key: string; describe: DescribeCode }, word) =>
    `"${key}"${at ? ` in "${at}"` : ''} must be ${word(description(describe))}.`,
  'format.any-of': ({ reasons }: { reasons: readonly AnyMessage[] }, word) => reasons.map(word).join(' Or '),
  'format.repeated': ({ at, value }: Texts<'at' | 'value'>) => `"${at}": "${value}" appears more than once.`,
  'json.syntax': ({ file, line, column }: { file: string; line?: number; column?: number }) =>
    `${file} isn’t valid JSON${line ? ` at line ${line}, column ${column}` : ''}.`,
  'json.not-finite': ({ file, at }: { file: string; at?: string }) =>
    at ? `${file}: "${at}" must be a finite number.` : `${file}: the value must be a finite number.`,
  'json.too-deep': ({ file, levels }: { file: string; levels: number }) =>
    `${file} has values nested more than ${englishNumber(levels)} levels deep.`,
  'json.key-twice': ({ file, at }: Texts<'file' | 'at'>) => `${file}: "${at}" is written twice.`,
  'json.not-object': ({ file }: Texts<'file'>) => `${file} must be one record.`,
  'json.merge-conflict': ({ file, line }: { file: string; line: number }) =>
    `${file} has a merge conflict at line ${line}. Keep the lines you want and delete the <<<<<<<, =======, and >>>>>>> lines.`,
  'field.invalid-name': () => 'A field needs a lowercase name.',
  'field.footer-one-line': () => 'Footer must be one line with no control characters or line breaks.',
  'field.invalid-date': () => 'Date must be a valid calendar date in YYYY-MM-DD form.',
  'field.invalid-locale': () =>
    'The presentation’s language ("locale") must be a language tag, such as "sv" or "sv-SE".',
  'field.locale-required': () =>
    'VelMora can’t remove the presentation’s language ("locale") because every presentation has one. Set it to a language tag, such as "en-US" or "sv-SE".',
  'field.unsupported-locale': ({ locale }: Texts<'locale'>) =>
    `VelMora can’t write dates in the presentation’s language, "${locale}". Date fields show the date in US English.`,
  'name.empty': () => 'Enter a name.',
  'folder.drive-full': () => 'The drive is full. Free up some space, then try again.',
  'folder.read-only': ({ folder }: Texts<'folder'>) =>
    `The folder “${folder}” is read-only. Make it writable, then try again.`,
} satisfies Sentences;

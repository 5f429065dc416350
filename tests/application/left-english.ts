/** Finds what the interface still says in English when it speaks another language. */
import type { ShippedLanguage } from '../../packages/core/src/base/locales/languages.ts';
import { interfaceLanguage, text } from '../../packages/core/src/interface/text/current-text.ts';
import { englishText } from '../../packages/core/src/interface/text/english.ts';
import { interfacePlatform } from '../../packages/core/src/messages/interface-platform.ts';

const FUNCTION_WORDS = /(?<![\p{L}-])(the|of|and|with|your|this|from|is|are|to|it|you)(?![\p{L}-])/iu;

const OWN_SCRIPT: Partial<Record<ShippedLanguage, RegExp>> = {
  ja: /[\p{Script=Hiragana}\p{Script=Katakana}\p{Script=Han}]/u,
  ko: /\p{Script=Hangul}/u,
  'zh-hans': /\p{Script=Han}/u,
};

/** Words that a page shows are English when only the English catalogue has them, or when no other language reads so. */
export function isLeftEnglish(words: string): boolean {
  const language = interfaceLanguage();
  if (language === 'en' || words.split('+').every(isOwn)) return false;
  if (wordsOf(englishText(interfacePlatform())).has(words)) return true;
  const script = OWN_SCRIPT[language];
  return script ? /[a-z]{4}/i.test(words) && !script.test(words) : / .* /.test(words) && FUNCTION_WORDS.test(words);
}

/** Keys are joined with "+", and arrows read alike everywhere. */
const isOwn = (words: string): boolean => wordsOf(text).has(words) || !/[a-z]{2}/i.test(words);

const known = new WeakMap<object, ReadonlySet<string>>();

/** All finished texts of a catalogue; sentences with values in them aren't there. */
function wordsOf(catalogue: object): ReadonlySet<string> {
  let words = known.get(catalogue);
  if (!words) known.set(catalogue, (words = new Set(finishedTexts(catalogue))));
  return words;
}

function finishedTexts(entry: unknown): readonly string[] {
  if (typeof entry === 'string') return [entry];
  return typeof entry === 'object' && entry !== null ? Object.values(entry).flatMap(finishedTexts) : [];
}

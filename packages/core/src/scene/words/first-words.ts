/**
 * Where the first words of an empty placeholder begin: on the right in a language that is read from there, as in a new
 * text. Nobody has to turn every title by hand, and words that stand already are left as they are.
 */
import { isRightToLeftLocale } from '../../base/locales/locale-tags.ts';
import { holdsWords } from '../../objects/object-words.ts';
import type { SlideObject } from '../resolution-types.ts';

/** Nothing for what has words or a direction, and where they begin on the left anyway. */
export function firstWordsDirection(object: SlideObject, locale: string | undefined): 'rtl' | undefined {
  const takesWords = object.type === 'text' || object.type === 'table';
  const isOpen = takesWords && object.textDirection === undefined && !holdsWords(object.text);
  return isOpen && isRightToLeftLocale(locale) ? 'rtl' : undefined;
}

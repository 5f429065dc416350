/**
 * Words joined as a list, the way a language writes one: "a, b, and c".
 *
 * The language's formatter chooses the joining words by what stands beside them: Spanish says "a e iglesia". It must
 * see the bare words for that, so it gets them without quotation marks, and the list shows them as they were given.
 */

export type ListKind = 'conjunction' | 'disjunction';

export function listWords(items: readonly (string | number)[], locale: string, kind: ListKind = 'conjunction'): string {
  const words = items.map(String);
  const shown = words.filter((word) => word !== '');
  const parts = listFormat(locale, kind)
    .formatToParts(words.map((word) => word.replace(MARKS, '') || word))
    .map((part) => (part.type === 'element' ? { ...part, value: shown.shift() ?? part.value } : part));

  if (!/^zh(?:-|$)/i.test(locale)) return parts.map((part) => part.value).join('');
  return parts
    .map(({ type, value }, index) => {
      if (type === 'element') return value;
      const before = /^\p{Script=Han}/u.test(value) && spacedFromChinese(parts[index - 1]?.value ?? '', 'end');
      const after = /\p{Script=Han}$/u.test(value) && spacedFromChinese(parts[index + 1]?.value ?? '', 'start');
      return `${before ? ' ' : ''}${value}${after ? ' ' : ''}`;
    })
    .join('');
}

/** Whether Chinese text beside this edge of the text is set off by a space, as it is from Latin words and numbers. */
export function spacedFromChinese(text: string, side: 'start' | 'end'): boolean {
  const characters = text.replace(/\p{Cf}/gu, '').match(/\P{M}\p{M}*/gu) ?? [];
  if (side === 'end') characters.reverse();
  const first = characters.find((character) => !PASSED_OVER.test(character));
  const edge = first === undefined || /^\s/.test(first) ? characters[0] : first;
  return edge !== undefined && (EMOJI.test(edge) || !WIDE.test(edge));
}

/** Quotation marks, no-break spaces and the invisible marks around values. */
const MARKS = /[\p{Pi}\p{Pf}"'„‚「」『』《》〈〉\u00A0\u202F\u2066-\u2069]/gu;

/** Characters as wide as a Chinese one, which stand beside it without a space. */
const WIDE =
  /^[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}\p{Script=Hangul}\p{Script=Bopomofo}\u3000-\u303F\u30FB\u30FC\uFE30-\uFE6B\uFF01-\uFF60\uFFE0-\uFFE6]/u;
const PASSED_OVER = new RegExp(`^(?!")(?!${WIDE.source.slice(1)})\\p{P}`, 'u');
const EMOJI = /\p{Emoji_Presentation}|\uFE0F/u;

const formats = new Map<string, Intl.ListFormat>();

function listFormat(locale: string, type: ListKind): Intl.ListFormat {
  const key = `${type} ${locale}`;
  let format = formats.get(key);
  if (!format) formats.set(key, (format = new Intl.ListFormat(locale, { type, style: 'long' })));
  return format;
}

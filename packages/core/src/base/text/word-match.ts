/** Finding things by their names: a query matches where each of its words begins a word of the name. */

/** Lower case, without accents, and with a single blank where anything but a letter, a digit or a sign stands. */
export function searchForm(words: string): string {
  return words
    .normalize('NFKD')
    .replace(/[\u0300-\u036F]/g, '')
    .normalize('NFC')
    .toLowerCase()
    .replace(/[^\p{L}\p{M}\p{N}\p{S}]+/gu, ' ')
    .trim();
}

/**
 * A word matches where it begins one. In writing without blanks no beginning can be told, so it matches anywhere.
 *
 * @param words in their search form, like the one that is sought
 */
export function holdsWord(words: readonly string[], sought: string): boolean {
  return WITHOUT_BLANKS.test(sought)
    ? words.some((word) => word.includes(sought))
    : words.some((word) => word.startsWith(sought));
}

const WITHOUT_BLANKS = /[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}\p{Script=Hangul}]/u;

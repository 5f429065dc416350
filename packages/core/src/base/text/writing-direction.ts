/** Which way words are written, as their letters tell it. */

const RIGHT_TO_LEFT = String.raw`\p{Script=Arabic}\p{Script=Hebrew}\p{Script=Syriac}\p{Script=Thaana}\p{Script=Nko}`;
const RIGHT_TO_LEFT_LETTER = new RegExp(`[${RIGHT_TO_LEFT}]`, 'u');
const BEGINS_RIGHT_TO_LEFT = new RegExp(`^[^\\p{L}]*[${RIGHT_TO_LEFT}]`, 'mu');

export function holdsRightToLeftLetters(text: string): boolean {
  return RIGHT_TO_LEFT_LETTER.test(text);
}

/** Whether the first letter of a line is one that is read from right to left. */
export function beginsRightToLeft(text: string): boolean {
  return BEGINS_RIGHT_TO_LEFT.test(text);
}

/** Nothing for words without letters, and for paragraphs that don't agree. */
export function writtenDirection(paragraphs: readonly string[]): 'ltr' | 'rtl' | undefined {
  const directions = new Set(
    paragraphs.filter((text) => /\p{L}/u.test(text)).map((text) => (beginsRightToLeft(text) ? 'rtl' : 'ltr')),
  );
  return directions.size === 1 ? [...directions][0] : undefined;
}

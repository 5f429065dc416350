/** Which way words are written and read, as their letters tell it. */

export type WritingDirection = 'ltr' | 'rtl';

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

/**
 * Which way a paragraph is read. Many sentences begin with a foreign name: "Python لغة سهلة!". So in a text that is read
 * from right to left only what has none of its letters isn't, such as "+25%", and elsewhere most of the words decide.
 */
export function readingDirection(paragraph: string, isRightToLeft = false): WritingDirection {
  if (!holdsRightToLeftLetters(paragraph)) return 'ltr';
  if (isRightToLeft) return 'rtl';
  const words = paragraph.match(WORD) ?? [];
  const others = words.filter((word) => !holdsRightToLeftLetters(word)).length;
  if (2 * others === words.length) return beginsRightToLeft(paragraph) ? 'rtl' : 'ltr';
  return 2 * others < words.length ? 'rtl' : 'ltr';
}

/** A single letter is a sign: "A+". */
const WORD = /\p{L}[\p{L}\p{M}]+/gu;

/**
 * The words for a place that reads each line from the side of its first letter, as names and comments are shown: where
 * that would be the wrong side, an invisible letter comes first.
 */
export function readableLines(text: string): string {
  if (!holdsRightToLeftLetters(text) || text.includes(END_OF_NAME)) return text;
  const readable = (line: string): string => {
    const direction = readingDirection(line);
    if (direction === (beginsRightToLeft(line) ? 'rtl' : 'ltr')) return line;
    return (direction === 'rtl' ? RIGHT_TO_LEFT_MARK : LEFT_TO_RIGHT_MARK) + line;
  };
  return text.split('\n').map(readable).join('\n');
}

const LEFT_TO_RIGHT_MARK = '\u200E';
const RIGHT_TO_LEFT_MARK = '\u200F';
const END_OF_NAME = '\u2069';

/** A name for a sentence of the application, which goes on around it in its own direction. */
export function nameKeptApart(name: string): string {
  if (!holdsRightToLeftLetters(name)) return name;
  return `${readingDirection(name) === 'rtl' ? '\u2067' : '\u2066'}${name}${END_OF_NAME}`;
}

export function withoutKeepingApart(sentence: string): string {
  return sentence.replace(/[\u2066-\u2069]/g, '');
}

/** Nothing for words without letters, and for paragraphs that don't agree. */
export function writtenDirection(paragraphs: readonly string[], isRightToLeft = false): WritingDirection | undefined {
  const worded = paragraphs.filter((text) => /\p{L}/u.test(text));
  const directions = new Set(worded.map((text) => readingDirection(text, isRightToLeft)));
  return directions.size === 1 ? [...directions][0] : undefined;
}

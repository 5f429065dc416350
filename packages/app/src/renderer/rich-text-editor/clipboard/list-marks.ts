/**
 * The marks of pasted lists, such as “3.”, “a)”, “§ 2” or a bullet. Texts refer to each other by them, so an item keeps
 * the one that its reader saw: a text counts like “3.” by itself, any other mark stands among the words.
 */
import { HEADINGS } from './pasted-lines.ts';

/** By item. An empty one is an item that shows none. */
export type ListMarks = Map<Element, string>;

export const BULLET = '•';

/** Lists often have tabs behind their marks, which are no cells. */
export const holdsItems = (html: string): boolean => /<(?:li|dt)[\s>]|mso-list:/i.test(html);

/** Whether it says no more than that there is an item. */
export const isBullet = (mark: string): boolean => /^[^\p{L}\p{N}\s]$/u.test(mark);

/** Which number a text can count by itself. */
export function countedNumber(mark: string): number | undefined {
  const [, number] = /^(\d{1,9})[.)]$/.exec(mark) ?? [];
  return number === undefined ? undefined : Number(number);
}

const NUMBER = String.raw`(?:\d{1,4}\p{L}?|[ivxlcdm]{1,7}|\p{L}{1,2})`;
const SHAPE = new RegExp(
  String.raw`^(?:[^\p{L}\p{N}\s]|(?:§+|art\.?) ?)?(?:${NUMBER}(?:[-.()]+${NUMBER})*[.):\]]*)?$`,
  'iu',
);

const LONGEST = 24;

/** Whether words can be a mark. Letters alone are a word. */
export const isMark = (words: string): boolean =>
  words.length <= LONGEST && /[^\p{L}]/u.test(words) && SHAPE.test(words);

export const LINES = `p,div,${HEADINGS}`;

/** Puts the mark in front of the words of its item. */
export function writeMark(item: Element, mark: string): void {
  if (mark !== '') firstLineOf(item).prepend(`${mark} `);
}

function firstLineOf(part: Element): Element {
  const first = firstPart(part);
  return first?.matches(LINES) ? firstLineOf(first) : part;
}

/** Nothing when words stand before it. */
function firstPart({ childNodes }: Element): Element | undefined {
  const first = [...childNodes].find((node) => node instanceof Element || node.textContent!.trim() !== '');
  return first instanceof Element ? first : undefined;
}

/**
 * Which marks the lists of a pasted page show. Pages tell them in many ways: by how a list counts, as words, in a list of
 * terms, or only in the plain text beside them.
 */
import { appendTo } from '@velmora/core/base/data/lists';
import { normalizeNewlines } from '@velmora/core/base/text/lines';
import { BULLET, isMark, LINES, type ListMarks } from './list-marks.ts';
import { HEADINGS } from './pasted-lines.ts';
import { makeWordLists } from './word-processor-lists.ts';

/** @param written the plain text beside the page */
export function takeListMarks(page: Element, written = ''): ListMarks {
  const marks: ListMarks = new Map();
  removeComments(page);
  makeWordLists(page, marks);
  makeTermLists(page, marks);
  for (const list of page.querySelectorAll('ul > ul, ul > ol, ol > ul, ol > ol')) putIntoItem(list, marks);
  for (const list of page.querySelectorAll('ul, ol')) countItems(list as HTMLElement, marks);
  const isWritten = takeWrittenMarks(page, written, marks);
  const only = itemAlone(page);
  // Whoever copies a single clause gets a list that begins with it.
  if (only && !isWritten && !only.matches('[value], [start] > *, ul > *')) marks.set(only, '');
  return marks;
}

/** The item that is all that was copied. */
export function itemAlone(page: Element): Element | undefined {
  const [only, ...others] = page.querySelectorAll('li');
  return others.length === 0 && only?.textContent.trim() === page.textContent.trim() ? only : undefined;
}

function removeComments(page: Element): void {
  const walker = page.ownerDocument.createTreeWalker(page, NodeFilter.SHOW_COMMENT);
  const comments: Node[] = [];
  while (walker.nextNode()) comments.push(walker.currentNode);
  for (const comment of comments) comment.parentNode!.removeChild(comment);
}

// How a page counts

const COUNTS: Readonly<Record<string, (number: number) => string>> = {
  decimal: String,
  'lower-alpha': letters,
  'lower-latin': letters,
  'upper-alpha': (number) => letters(number).toUpperCase(),
  'upper-latin': (number) => letters(number).toUpperCase(),
  'lower-roman': roman,
  'upper-roman': (number) => roman(number).toUpperCase(),
};

const TYPES: Readonly<Record<string, string>> = {
  1: 'decimal',
  a: 'lower-alpha',
  A: 'upper-alpha',
  i: 'lower-roman',
  I: 'upper-roman',
};

function countItems(list: HTMLElement, marks: ListMarks): void {
  let number = wholeNumber(list.getAttribute('start')) ?? 1;
  for (const item of list.children) {
    if (!(item instanceof HTMLLIElement) || marks.has(item)) continue;
    number = wholeNumber(item.getAttribute('value')) ?? number;
    const look = lookOf(item) ?? lookOf(list) ?? '';
    const count = COUNTS[look] ?? (list.tagName === 'OL' ? String : undefined);
    const isWritten = look === 'none' && markedWords(firstLine(item)).length > 0; // among the words
    marks.set(item, isWritten ? '' : count ? `${count(number)}.` : BULLET);
    number += 1;
  }
}

const lookOf = (element: HTMLElement): string | undefined =>
  element.style.listStyleType || TYPES[element.getAttribute('type') ?? ''];

const wholeNumber = (written: string | null): number | undefined =>
  /^\s*\d{1,9}\s*$/.test(written ?? '') ? Number(written) : undefined;

function letters(number: number): string {
  const rest = Math.floor((number - 1) / 26);
  return number < 1 ? String(number) : (rest > 0 ? letters(rest) : '') + String.fromCharCode(97 + ((number - 1) % 26));
}

const ROMAN = Object.entries({
  m: 1000,
  cm: 900,
  d: 500,
  cd: 400,
  c: 100,
  xc: 90,
  l: 50,
  xl: 40,
  x: 10,
  ix: 9,
  v: 5,
  iv: 4,
  i: 1,
});

function roman(number: number): string {
  if (number < 1 || number > 3999) return String(number);
  const [sign, value] = ROMAN.find(([, each]) => each <= number)!;
  return sign + (number > value ? roman(number - value) : '');
}

/** Some programs put a deeper list beside the item that it belongs to. */
function putIntoItem(list: Element, marks: ListMarks): void {
  let item = list.previousElementSibling;
  if (item?.tagName !== 'LI') {
    item = list.ownerDocument.createElement('li');
    marks.set(item, '');
    list.before(item);
  }
  item.append(list);
}

// Marks among the words

/** Laws have each number as a term, and the clause as what it means. */
function makeTermLists(page: Element, marks: ListMarks): void {
  for (const terms of page.querySelectorAll('dl')) {
    const names = [...terms.children].filter(({ tagName }) => tagName === 'DT');
    if (names.length === 0 || !names.every((name) => isMark(shownWords(name)))) continue;
    const list = page.ownerDocument.createElement('ul');
    for (const part of Array.from(terms.children)) {
      let item = list.lastElementChild;
      if (!item || part.tagName === 'DT') item = list.appendChild(page.ownerDocument.createElement('li'));
      if (part.tagName === 'DT') marks.set(item, shownWords(part));
      else if (part.tagName === 'DD') item.append(...part.childNodes);
      else item.append(part);
    }
    terms.replaceWith(list);
  }
}

/** As in “Art. 5 a)”. */
const MOST_WORDS = 3;

/** Word processors exist that tell them in the plain text alone. Answers whether they were there. */
function takeWrittenMarks(page: Element, written: string, marks: ListMarks): boolean {
  const items = page.querySelectorAll('li');
  const headings = page.querySelectorAll(HEADINGS);
  if (written === '' || items.length + headings.length === 0) return false;
  /** For the words of an item the lines that end with them, behind a mark. */
  const found = new Map<string, { readonly line: number; readonly mark: string }[]>();
  const glued = new Map<string, string>();
  for (const [line, words] of normalizeNewlines(written)
    .split(/[\n\v]/)
    .entries()) {
    for (const [mark, rest] of markedWords(collapsed(words))) {
      appendTo(found, rest, { line, mark });
      glued.set(mark + rest, mark);
    }
  }
  let next = 0;
  for (const item of items) {
    const place = found.get(firstLine(item))?.find(({ line }) => line >= next);
    if (!place) continue;
    marks.set(item, place.mark);
    next = place.line + 1;
  }
  for (const heading of headings) partMark(heading, glued.get(shownWords(heading)));
  return next > 0;
}

/** Each way in which the line can be a mark and what stands behind it. */
function markedWords(line: string): (readonly [mark: string, words: string])[] {
  const parts = line.split(' ', MOST_WORDS);
  return parts.flatMap((_, index) => {
    const mark = parts.slice(0, index + 1).join(' ');
    return isMark(mark) && mark !== line ? [[mark, line.slice(mark.length + 1)] as const] : [];
  });
}

/** “1.Rent” is a heading whose number a word processor wrote without the blank behind it. */
function partMark(heading: Element, mark: string | undefined): void {
  if (mark === undefined) return;
  const walker = heading.ownerDocument.createTreeWalker(heading, NodeFilter.SHOW_TEXT);
  while (walker.nextNode()) {
    const text = walker.currentNode as Text;
    if (text.data.trim() === '') continue;
    text.data = text.data.replace(mark, `${mark} `);
    return;
  }
}

const collapsed = (words: string): string => words.replace(/\s+/g, ' ').trim();

const shownWords = ({ textContent }: Element): string => collapsed(textContent);

/** Up to the first break. */
function firstLine(item: Element): string {
  let words = '';
  const walker = item.ownerDocument.createTreeWalker(item, NodeFilter.SHOW_ELEMENT | NodeFilter.SHOW_TEXT);
  while (walker.nextNode()) {
    const { currentNode: node } = walker;
    const isEnd = node instanceof Element && node.matches(`br, ul, ol, ${LINES}`) && words.trim() !== '';
    if (isEnd) break;
    if (node instanceof Text) words += node.data;
  }
  return collapsed(words);
}

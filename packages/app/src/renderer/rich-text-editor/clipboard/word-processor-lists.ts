/** Word processors write their lists as paragraphs, with the mark among the words. These become real lists. */
import { BULLET, type ListMarks } from './list-marks.ts';

/**
 * Takes the digits after "level" from the mso-list declaration alone: "mso-list:l0 level2 lfo1"
 * gives "2".
 */
const WORD_LEVEL = /mso-list:[^;:]*\blevel(\d+)/i;
const WORD_MARK = '[style*="mso-list:ignore" i],[style*="mso-list: ignore" i]';
/** Word processors have nine. */
const DEEPEST_WORD_LEVEL = 9;

export function makeWordLists(page: Element, marks: ListMarks): void {
  const paragraphs = [...page.querySelectorAll<HTMLElement>('p[style*="mso-list" i]')].flatMap((paragraph) => {
    const level = WORD_LEVEL.exec(paragraph.getAttribute('style')!)?.[1];
    // Levels become indexes from zero: "2" gives 1, "0" counts as 1 and gives 0, and "12" stops at
    // 8.
    return level === undefined ? [] : [{ paragraph, level: Math.min(Number(level) || 1, DEEPEST_WORD_LEVEL) - 1 }];
  });
  if (paragraphs.length > 0) {
    // Tags with a colon give way to their children first, so they neither stand between two
    // paragraphs nor count as content beside a mark.
    for (const element of page.querySelectorAll('*')) {
      if (element.tagName.includes(':')) element.replaceWith(...element.childNodes);
    }
  }
  let open: Element[] = [];
  for (const { paragraph, level } of paragraphs) {
    // A paragraph that was taken in is gone, and its outermost list stands in its place. So that
    // list comes directly before the next paragraph, unless another element lies between them and
    // a new list has to begin.
    if (paragraph.previousElementSibling !== open[0]) open = [];
    open.length = Math.min(open.length, level + 1);
    // An index of 2 with nothing open makes three lists, and each of the outer two gets an item
    // with an empty mark to hold the next.
    while (open.length <= level) {
      const list = page.ownerDocument.createElement('ul');
      const around = open.at(-1);
      if (around) (around.lastElementChild ?? emptyItem(around, marks)).append(list);
      else paragraph.before(list);
      open.push(list);
    }
    const item = page.ownerDocument.createElement('li');
    // The mark has to be taken out before the children move, or it would stay among the item's
    // words.
    marks.set(item, takeMark(paragraph) || BULLET);
    item.append(...paragraph.childNodes);
    open[level]!.append(item);
    paragraph.remove();
  }
  // Headings have numbers, too.
  for (const mark of page.querySelectorAll(WORD_MARK)) mark.replaceWith(`${markWords(mark)} `);
}

function emptyItem(list: Element, marks: ListMarks): Element {
  const item = list.appendChild(list.ownerDocument.createElement('li'));
  marks.set(item, '');
  return item;
}

/** The text of the mark, which goes with everything that holds nothing else. */
function takeMark(paragraph: Element): string {
  let mark = paragraph.querySelector(WORD_MARK);
  if (!mark) return '';
  const words = markWords(mark);
  while (mark.parentElement && mark.parentElement !== paragraph && mark.parentElement.childNodes.length === 1) {
    mark = mark.parentElement;
  }
  mark.remove();
  return words;
}

/** Bullets are letters of fonts that have signs in their places. */
function markWords(mark: Element): string {
  const words = mark.textContent.replace(/\s+/g, ' ').trim();
  const font = mark.closest('[style*="font-family" i]')?.getAttribute('style') ?? '';
  // A lone "o" is a bullet, while "o." stays as written unless its font is one of signs.
  const isSign = /^[·o§]$/.test(words) || /font-family:\s*["']?(?:symbol|webdings|wingdings)/i.test(font);
  return isSign ? BULLET : words;
}

/**
 * A page on the clipboard as an editor reads it. In a text each block says in which list it stands; a cell holds lines, with
 * the marks of its lists among the words.
 *
 * The page is read in a document of its own, which loads and runs nothing.
 */
import { MAX_MARKDOWN_NESTING } from '@velmora/core/words/markdown/limits';
import { LIST_DATA } from '../schema/nodes.ts';
import { countedNumber, holdsItems, isBullet, type ListMarks, writeMark } from './list-marks.ts';
import { breakLines, joinSourceLines, makeParagraphs, WORD_BLOCKS } from './pasted-lines.ts';
import { itemAlone, takeListMarks } from './pasted-marks.ts';

/** @param written the plain text beside the page */
export function cleanPastedHtml(html: string, written = ''): string {
  const body = readBody(html);
  const marks = takeListMarks(body, written);
  partNoteMarks(body);
  makeParagraphs(body);
  for (const item of body.querySelectorAll('li')) wrapLooseWords(item);
  tellLists(body, marks);
  // What stood around the words is the editor's own claim, but any page can make it.
  for (const element of body.querySelectorAll('[data-pm-slice]')) forgetAttributes(element);
  return body.innerHTML;
}

/** The same for an editor of cells. */
export function cleanPastedCells(html: string, written = ''): string {
  if (html.includes('data-pm-slice') && !holdsItems(html)) return html; // lines of our own
  const body = readBody(html);
  makeCellWords(body, written);
  return body.innerHTML;
}

/** Leaves nothing but words and line ends in each cell, with the marks of lists among them. Without cells the page is one. */
export function makeCellWords(page: Element, written = ''): void {
  const marks = takeListMarks(page, written);
  partNoteMarks(page);
  const isOurs = page.querySelector('[data-pm-slice]') !== null;
  const only = itemAlone(page);
  for (const [item, mark] of marks) if (item !== only || !(isOurs || isBullet(mark))) writeMark(item, mark);
  for (const lines of page.querySelectorAll('pre')) breakLines(lines);
  const cells = page.querySelectorAll('td, th');
  for (const cell of cells.length > 0 ? cells : [page]) {
    joinBlocks(cell);
    joinSourceLines(cell);
  }
}

function readBody(html: string): HTMLElement {
  const page = document.implementation.createHTMLDocument('');
  page.body.innerHTML = html;
  for (const unseen of page.querySelectorAll('style, script, template, title')) unseen.remove();
  return page.body;
}

/** “1” and “3 months” would be “13 months”. */
function partNoteMarks(page: Element): void {
  for (const mark of page.querySelectorAll('a.sdfootnotesym, a.sdendnotesym')) mark.after(' ');
}

/** The blocks of a cell as lines of one. */
function joinBlocks(cell: Element): void {
  const edges = new Set<Element>();
  const newEdge = (): Element => {
    const edge = cell.ownerDocument.createElement('br');
    edges.add(edge);
    return edge;
  };
  for (const block of cell.querySelectorAll(`${WORD_BLOCKS},li,dl,dt,dd`)) {
    block.replaceWith(newEdge(), ...block.childNodes, newEdge());
  }
  if (edges.size === 0) return;
  const walker = cell.ownerDocument.createTreeWalker(cell, NodeFilter.SHOW_ELEMENT | NodeFilter.SHOW_TEXT);
  let ends: Element[] = [];
  let isFirst = true;
  while (walker.nextNode()) {
    const { currentNode: node } = walker;
    if (node instanceof Element && node.tagName === 'BR') ends.push(node);
    if (!(node instanceof Text) || node.data.trim() === '') continue;
    for (const end of ends.slice(isFirst ? 0 : lineEnds(ends, edges))) end.remove();
    ends = [];
    isFirst = false;
  }
  for (const end of ends) end.remove();
}

/** How many of them are seen: where blocks meet is one, and a break right in front of it is none. */
function lineEnds(ends: readonly Element[], edges: ReadonlySet<Element>): number {
  const breaks = ends.filter((end) => !edges.has(end)).length;
  if (breaks === ends.length) return breaks;
  return Math.max(1, edges.has(ends[0]!) ? breaks + 1 : breaks);
}

// Lists of a text

function wrapLooseWords(item: Element): void {
  let loose: ChildNode[] = [];
  const wrap = () => {
    if (loose.some((node) => node.textContent!.trim() !== '' || node.nodeName === 'BR')) {
      const paragraph = item.ownerDocument.createElement('p');
      loose[0]!.before(paragraph);
      paragraph.append(...loose);
    }
    loose = [];
  };
  const nodes = [...item.childNodes]; // they move while they are gone through
  for (const node of nodes) {
    if (node instanceof Element && node.matches(WORD_BLOCKS)) wrap();
    else if (node.nodeType !== Node.COMMENT_NODE) loose.push(node);
  }
  wrap();
}

interface ListPlace {
  readonly list: 'ordered' | 'bullet';
  readonly level: number;
  /** Of the last item. */
  readonly number: number;
}

/**
 * Writes on the blocks of items where they stand. Those with a mark of their own are paragraphs below the item around them.
 * Tabs set in what is in such paragraphs, and from the third level on numbers are written there, too.
 */
function tellLists(body: Element, marks: ListMarks): void {
  /** Where the blocks below an item stand. */
  const places = new Map<Element, ListPlace | undefined>();
  const counted = new Set<Element>();
  /** For each item among paragraphs how far what is in it is set in. */
  const insets = new Map<Element, number>();
  for (const item of body.querySelectorAll('li')) {
    const mark = marks.get(item) ?? ''; // none outside of lists
    const outer = item.parentElement?.closest('li') ?? body;
    const around = places.get(outer);
    const inset = insets.get(outer) ?? 0;
    const blocks = [...item.children].filter((block) => !block.matches('ul,ol') && !block.hasAttribute(LIST_DATA.list));
    const number = inset > 1 ? undefined : countedNumber(mark);
    if (number === undefined && !isBullet(mark)) {
      if (blocks.length > 0) writeMark(item, mark);
      if (around) for (const block of blocks) tellPlace(block, around, false);
      if (mark !== '' && inset > 0) setIn(blocks[0], inset);
      places.set(item, around);
      insets.set(item, mark === '' ? inset : inset + 1);
      continue;
    }
    const list = number === undefined ? 'bullet' : 'ordered';
    const place = { list, level: around ? around.level + 1 : 0, number: number ?? 1 } as const;
    places.set(item, place);
    counted.add(item);
    for (const [index, block] of blocks.entries()) tellPlace(block, place, index === 0);
    const start = startOf(item, place, counted, places);
    if (start !== undefined) blocks[0]?.setAttribute(LIST_DATA.listStart, String(start));
  }
}

function setIn(line: Element | undefined, inset: number): void {
  if (!(line instanceof HTMLElement) || !line.matches('p')) return;
  joinSourceLines(line);
  line.style.whiteSpace = 'pre-wrap';
  line.prepend('\t'.repeat(inset));
}

function tellPlace(block: Element, { list, level }: ListPlace, isItem: boolean): void {
  block.setAttribute(LIST_DATA.list, list);
  if (level > 0) block.setAttribute(LIST_DATA.listLevel, String(Math.min(level, MAX_MARKDOWN_NESTING - 1)));
  if (!isItem) block.setAttribute(LIST_DATA.listItem, 'false');
}

/** The number of an item that doesn't go on with the list before it. */
function startOf(
  item: Element,
  { list, number }: ListPlace,
  counted: ReadonlySet<Element>,
  places: ReadonlyMap<Element, ListPlace | undefined>,
): number | undefined {
  const before = item.previousElementSibling;
  const last = before && counted.has(before) ? places.get(before) : undefined;
  if (last?.list === list && (list === 'bullet' || number === last.number + 1)) return undefined;
  const around = item.parentElement!;
  const follows = !before && around.previousElementSibling?.tagName === around.tagName;
  return number !== 1 || follows || last?.list === list ? number : undefined;
}

function forgetAttributes(element: Element): void {
  const [, sizes, context] = /^([\d\s-]*)(.*)$/s.exec(element.getAttribute('data-pm-slice')!)!;
  let around: unknown;
  try {
    around = JSON.parse(context!);
  } catch {
    around = [];
  }
  const types = Array.isArray(around) ? around.map((each, index) => (index % 2 === 0 ? each : null)) : [];
  element.setAttribute('data-pm-slice', `${sizes}${JSON.stringify(types)}`);
}

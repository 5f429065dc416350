/**
 * Lists of pasted pages as the editor has them: each block says in which list it stands. Word processors write their
 * lists as paragraphs with the marker among the words; these become real lists first.
 *
 * The page is read in a document of its own, which loads and runs nothing.
 */
import { MAX_MARKDOWN_NESTING } from '@velmora/core/words/markdown/limits';
import { LIST_DATA } from '../schema/nodes.ts';
import { makeParagraphs } from './pasted-lines.ts';

const WORD_LEVEL = /mso-list:[^;:]*\blevel(\d+)/i;
const WORD_MARKER = '[style*="mso-list:ignore" i],[style*="mso-list: ignore" i]';
const BLOCKS = 'p,h1,h2,h3,h4,h5,h6,ul,ol,pre,blockquote,div,hr';
/** Word processors have nine. */
const DEEPEST_WORD_LEVEL = 9;

export function cleanPastedHtml(html: string): string {
  const page = document.implementation.createHTMLDocument('');
  page.body.innerHTML = html;
  const { body } = page;
  const paragraphs = [...body.querySelectorAll<HTMLElement>('p[style*="mso-list" i]')];
  if (paragraphs.some((paragraph) => WORD_LEVEL.test(paragraph.getAttribute('style')!)))
    makeWordLists(body, paragraphs);
  makeParagraphs(body);
  for (const item of body.querySelectorAll('li')) wrapLooseWords(item);
  for (const list of body.querySelectorAll('ul,ol')) tellBlocks(list as HTMLUListElement | HTMLOListElement);
  // What stood around the words is the editor's own claim, but any page can make it.
  for (const element of body.querySelectorAll('[data-pm-slice]')) forgetAttributes(element);
  return body.innerHTML;
}

// Word processors

interface OpenList {
  readonly list: HTMLElement;
  readonly kind: 'ol' | 'ul';
}

function makeWordLists(body: HTMLElement, paragraphs: readonly HTMLElement[]): void {
  for (const element of body.querySelectorAll('*')) {
    if (element.tagName.includes(':')) element.replaceWith(...element.childNodes);
  }
  let open: OpenList[] = [];
  for (const paragraph of paragraphs) {
    const written = WORD_LEVEL.exec(paragraph.getAttribute('style')!)?.[1];
    if (written === undefined) continue;
    const level = Math.max(0, Math.min(Number(written), DEEPEST_WORD_LEVEL) - 1);
    const marker = takeMarker(paragraph);
    const kind = /^[\p{L}\p{N}]+[.)]$/u.test(marker) ? 'ol' : 'ul';

    if (paragraph.previousElementSibling !== open[0]?.list) open = [];
    open.length = Math.min(open.length, level + 1);
    if (open[level] && open[level].kind !== kind) open.length = level;
    while (open.length <= level) {
      const list = paragraph.ownerDocument.createElement(kind);
      const start = Number.parseInt(marker, 10);
      if (kind === 'ol' && start > 1 && open.length === level) list.setAttribute('start', String(start));
      const around = open.at(-1)?.list;
      if (around) (around.lastElementChild ?? around.appendChild(list.ownerDocument.createElement('li'))).append(list);
      else paragraph.before(list);
      open.push({ list, kind });
    }
    const item = paragraph.ownerDocument.createElement('li');
    item.append(...paragraph.childNodes);
    open[level]!.list.append(item);
    paragraph.remove();
  }
}

/** The text of the marker, which goes with everything that holds nothing else. */
function takeMarker(paragraph: HTMLElement): string {
  let marker = paragraph.querySelector(WORD_MARKER);
  const text = marker?.textContent.replaceAll(/\s/g, '') ?? '';
  while (marker?.parentElement && marker.parentElement !== paragraph && marker.parentElement.childNodes.length === 1) {
    marker = marker.parentElement;
  }
  marker?.remove();
  return text;
}

// Lists of any page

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
    if (node instanceof Element && node.matches(BLOCKS)) wrap();
    else if (node.nodeType !== Node.COMMENT_NODE) loose.push(node);
  }
  wrap();
}

/** Writes on the blocks of the list's items where they stand. */
function tellBlocks(list: HTMLUListElement | HTMLOListElement): void {
  let level = 0;
  for (let around = list.parentElement; around; around = around.parentElement) if (around.matches('ul,ol')) level++;
  const isOrdered = list.tagName === 'OL';
  const start = isOrdered ? Number(list.getAttribute('start') ?? 1) : 1;
  const follows = list.previousElementSibling?.tagName === list.tagName;
  let isFirst = true;
  for (const item of list.children) {
    if (item.tagName !== 'LI') continue;
    let isItem = true;
    for (const block of item.children) {
      if (block.matches('ul,ol') || block.hasAttribute(LIST_DATA.list)) continue;
      block.setAttribute(LIST_DATA.list, isOrdered ? 'ordered' : 'bullet');
      if (level > 0) block.setAttribute(LIST_DATA.listLevel, String(Math.min(level, MAX_MARKDOWN_NESTING - 1)));
      if (!isItem) block.setAttribute(LIST_DATA.listItem, 'false');
      const opens = isFirst && isItem && Number.isSafeInteger(start) && start >= 0 && (start !== 1 || follows);
      if (opens) block.setAttribute(LIST_DATA.listStart, String(start));
      isItem = false;
    }
    isFirst = false;
  }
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

/**
 * What pages and spreadsheets make lines of, as paragraphs. Many editors write each line as a `div`, and the rows of a
 * spreadsheet come as a table: in a text their cells stand behind each other, with tabs between them.
 */
export const HEADINGS = 'h1,h2,h3,h4,h5,h6';
export const WORD_BLOCKS = `p,${HEADINGS},ul,ol,pre,blockquote,div,hr`;
const BLOCKS = `${WORD_BLOCKS},table`;

export function makeParagraphs(body: HTMLElement): void {
  for (const lines of body.querySelectorAll('pre')) if (!isProgram(lines)) breakLines(lines);
  for (const table of body.querySelectorAll('table')) makeTabbedLines(table);
  // From the innermost on: what holds other lines is none itself.
  for (const line of [...body.querySelectorAll('div')].toReversed()) {
    const hasWords = line.textContent !== '' || line.querySelector('br') !== null;
    if (!line.querySelector(BLOCKS) && hasWords) replaceWithParagraph(line, [...line.childNodes]);
  }
  // Word processors part pages and notes with breaks that show no line.
  for (const parting of body.querySelectorAll('br[clear]')) if (!parting.closest('p')) parting.remove();
  // A break behind a paragraph is a line of its own.
  for (const lineEnd of body.querySelectorAll('br')) {
    if (lineEnd.previousElementSibling?.matches(BLOCKS) && !wordsBefore(lineEnd)) replaceWithParagraph(lineEnd, []);
  }
  // Pictures go beside the words, and leave no empty lines there.
  for (const picture of body.querySelectorAll('img')) {
    const line = picture.closest<HTMLElement>('p');
    if (line && line.textContent.trim() === '') line.remove();
  }
  // Word processors put a blank or breaks into empty lines.
  for (const paragraph of body.querySelectorAll('p')) {
    const { textContent: words } = paragraph;
    const isEmpty = words.trim() === '' && (words.includes('\u00a0') || paragraph.querySelector('br') !== null);
    if (isEmpty) paragraph.replaceChildren();
  }
  if (body.querySelector('[data-pm-slice]')) return; // what its author meant here
  for (const heading of body.querySelectorAll<HTMLElement>(HEADINGS)) takeBold(heading);
  // A heading that comes alone is meant for its words: they look like those where they go.
  const [heading, ...others] = body.querySelectorAll<HTMLElement>(BLOCKS);
  const isAlone = others.length === 0 && heading?.matches(HEADINGS);
  if (isAlone) replaceWithParagraph(heading!, [...heading!.childNodes]);
}

/** Pages also have songs and mails in it. */
const isProgram = (lines: HTMLElement): boolean =>
  lines.querySelector('code') !== null ||
  lines.closest('[class*="code"], [class*="highlight"], [class*="lang"]') !== null;

/** Their ends are letters there. */
export function breakLines(lines: HTMLPreElement): void {
  const walker = lines.ownerDocument.createTreeWalker(lines, NodeFilter.SHOW_TEXT);
  const texts: Text[] = [];
  while (walker.nextNode()) texts.push(walker.currentNode as Text);
  for (const text of texts) {
    const parts = text.data.split('\n').flatMap((line) => [lines.ownerDocument.createElement('br'), line]);
    text.replaceWith(...parts.slice(1));
  }
  lines.style.whiteSpace = 'pre-wrap';
  replaceWithParagraph(lines, [...lines.childNodes]);
}

/** A heading that is bold as a whole says so itself: one title among others would have letters of its own. */
function takeBold(heading: HTMLElement): void {
  const bold = [...heading.querySelectorAll<HTMLElement>('b, strong, span')].filter(({ tagName, style }) =>
    tagName === 'SPAN' ? /^(?:bold|[6-9]\d\d)/.test(style.fontWeight) : style.fontWeight !== 'normal',
  );
  const walker = heading.ownerDocument.createTreeWalker(heading, NodeFilter.SHOW_TEXT);
  while (walker.nextNode()) {
    const { currentNode: words } = walker;
    if (words.textContent!.trim() !== '' && !bold.some((part) => part.contains(words))) return;
  }
  for (const part of bold) part.replaceWith(...part.childNodes);
}

const wordsBefore = ({ previousSibling }: Node): boolean =>
  previousSibling instanceof Text && previousSibling.data.trim() !== '';

function replaceWithParagraph(line: HTMLElement, words: readonly (Node | string)[]): void {
  const paragraph = line.ownerDocument.createElement('p');
  paragraph.style.whiteSpace = line.style.whiteSpace;
  paragraph.append(...words);
  line.replaceWith(paragraph);
}

/** Tables that only arrange a page hold more than lines: their blocks come one after another. */
function makeTabbedLines(table: HTMLTableElement): void {
  const cells = [...table.querySelectorAll<HTMLElement>('td,th')];
  const isGrid = cells.every((cell) => cell.querySelectorAll(BLOCKS).length <= (cell.querySelector('p,div') ? 1 : 0));
  if (!isGrid) return;
  for (const row of table.querySelectorAll('tr')) {
    const words = [...row.cells].flatMap((cell, index) => {
      const words = cell.querySelector('p,div') ?? cell;
      joinSourceLines(words);
      return index > 0 ? ['\t', ...words.childNodes] : [...words.childNodes];
    });
    row.style.whiteSpace = 'pre-wrap';
    replaceWithParagraph(row, words);
  }
  table.replaceWith(...table.querySelectorAll('p'));
}

/** The page's source has breaks and tabs of its own, which nobody sees. Those between cells are kept. */
export function joinSourceLines(words: Element): void {
  const walker = words.ownerDocument.createTreeWalker(words, NodeFilter.SHOW_TEXT);
  let last: Text | undefined;
  while (walker.nextNode()) {
    const text = walker.currentNode as Text;
    const shown = text.data.replace(/[ \t\r\n]+/g, ' ');
    const isAfterBlank = last?.data.endsWith(' ') !== false || text.previousSibling?.nodeName === 'BR';
    text.data = shown.slice(
      isAfterBlank && shown.startsWith(' ') ? 1 : 0,
      text.nextSibling?.nodeName === 'BR' && shown.endsWith(' ') ? -1 : undefined,
    );
    if (text.data !== '') last = text;
  }
  if (last) last.data = last.data.replace(/ $/, '');
}

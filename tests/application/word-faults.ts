/**
 * What another language breaks in a window: words that are cut off, fall into two lines, leave their control or lie over
 * others, those that are still English, and letters that no font has. With the marked language it is also what never was in the catalogue,
 * and sentences that were joined outside it.
 */
import type { ChromiumPage } from '../../packages/shell/src/chromium/page.ts';
import { isLeftEnglish } from './left-english.ts';
import type { TestWindow } from './start-application.ts';

export interface WordFault {
  readonly fault: 'cut' | 'broken' | 'leaves its control' | 'crossed' | 'box' | 'english' | 'unmarked' | 'joined';
  readonly words: string;
  /** The element, by its classes. */
  readonly place: string;
}

export interface KnownWords {
  /** What the author wrote. It may be cut. */
  readonly authors: string;
  readonly isMarked: boolean;
}

export async function wordFaults(window: TestWindow, known: KnownWords): Promise<readonly WordFault[]> {
  const words = JSON.stringify(known);
  const search = `(${findWordFaults.toString()})`;
  const [inPage, inQuestions] = await Promise.all([
    window.window.page.runScript(`${search}(document.body, ${words})`),
    runInQuestions(window, `function () { return ${search}(this, ${words}); }`),
  ]);
  const found = [inPage, ...inQuestions] as readonly FoundWords[];
  const strange = found.flatMap(({ told }) => told).filter(known.isMarked ? isUnmarked : isEnglish);
  const fault = known.isMarked ? 'unmarked' : 'english';
  return [...found.flatMap(({ faults }) => faults), ...strange.map((words) => ({ fault, ...words }) as const)];
}

interface FoundWords {
  readonly faults: readonly WordFault[];
  /** What the interface says itself, shown or told by its controls. */
  readonly told: readonly ToldWords[];
}

type ToldWords = Omit<WordFault, 'fault'>;

const isUnmarked = ({ words }: ToldWords): boolean => !/[‹›]/.test(words);
const isEnglish = ({ words }: ToldWords): boolean => isLeftEnglish(words);

interface PageNode {
  readonly localName: string;
  readonly backendNodeId: number;
  readonly children?: readonly PageNode[];
  readonly shadowRoots?: readonly PageNode[];
  readonly contentDocument?: PageNode;
}

/**
 * Runs a function in the documents in which the shell draws menus and questions. Scripts of the page can't reach them.
 *
 * @param declaration of a function whose `this` is the body of such a document
 */
export async function runInQuestions(window: TestWindow, declaration: string): Promise<readonly unknown[]> {
  const { session } = window.window.page as ChromiumPage;
  const { root } = await session.send('DOM.getDocument', { depth: -1, pierce: true });
  const bodies = (node: PageNode, isInside: boolean): readonly PageNode[] => {
    const isDrawn = isInside || node.localName === 'velmora-questions';
    if (isDrawn && node.localName === 'body') return [node];
    const { children = [], shadowRoots = [], contentDocument } = node;
    const below = [...children, ...shadowRoots, ...(contentDocument ? [contentDocument] : [])];
    return below.flatMap((each) => bodies(each, isDrawn));
  };
  const answers = bodies(root as PageNode, false).map(async ({ backendNodeId }) => {
    const { object } = await session.send('DOM.resolveNode', { backendNodeId });
    const { result } = await session.send('Runtime.callFunctionOn', {
      objectId: object.objectId!,
      functionDeclaration: declaration,
      returnByValue: true,
    });
    return result.value as unknown;
  });
  return Promise.all(answers);
}

/** Runs in the page, so it uses nothing from around it. */
function findWordFaults(root: HTMLElement, { authors, isMarked }: KnownWords): FoundWords {
  const CONTROLS = 'button, a, label, th, td, option, [role=tab], [role=radio], [role=option], [role=menuitem]';
  const LAYERS = 'dialog, [role=dialog], [role=alertdialog], [role=menu], [role=listbox], [popover], .glass';
  const OTHERS = 'style, script, noscript, textarea, [contenteditable], kbd, .key, .keys';
  const AUTHORS = '.author-words, .scene-layer, .scene-thumbnail, [data-info-authored]';
  const TOLD = /^(?:aria-label|aria-description|aria-valuetext|title|placeholder|alt|data-info|data-info-title)$/;
  type Bounds = Record<'left' | 'top' | 'right' | 'bottom', number>;
  interface ShownWords {
    readonly words: string;
    readonly element: Element;
    readonly box: Bounds;
    readonly layer: Element | null;
  }
  const page = root.ownerDocument;
  const found = new Map<string, WordFault>();
  const told = new Map<string, ToldWords>();

  function placeOf(element: Element): string {
    const classes = [element, element.parentElement].map((each) => each?.classList.value.replaceAll(' ', '.'));
    return `${element.localName} ${classes.find(Boolean) ?? ''}`;
  }

  function add(fault: WordFault['fault'], words: string, element: Element): void {
    const place = placeOf(element);
    found.set(`${fault} ${place} ${words}`, { fault, words, place });
  }

  function tell(words: string, element: Element): void {
    if (/[a-z]{2}/i.test(words) && !isAuthors(words)) told.set(words, { words, place: placeOf(element) });
  }

  /** A range is exact, where the sizes of elements are whole pixels: half a pixel too little costs three letters. */
  function rangeOf(node: Node): Range {
    const range = page.createRange();
    range.selectNodeContents(node);
    return range;
  }

  function common(one: Bounds, other: Bounds): Bounds {
    const [left, top] = [Math.max(one.left, other.left), Math.max(one.top, other.top)];
    return { left, top, right: Math.min(one.right, other.right), bottom: Math.min(one.bottom, other.bottom) };
  }

  /** What of the words the elements around them leave to be seen. Those that scroll cut nothing off. */
  function seenOf(element: Element, { left, top, right, bottom }: DOMRect): Bounds & { readonly isCut: boolean } {
    let seen: Bounds = { left, top, right, bottom };
    let isCut = false;
    let position = '';
    for (let at: Element | null = element; at && position !== 'fixed'; at = at.parentElement) {
      const { position: own, overflowX, overflowY } = getComputedStyle(at);
      if (position === 'absolute' && own === 'static') continue;
      position = own;
      if (overflowX === 'visible') continue;
      const box = at.getBoundingClientRect();
      const scrollsAcross = overflowX !== 'hidden' && overflowX !== 'clip' && at.scrollWidth > at.clientWidth + 1;
      const scrollsDown = overflowY === 'auto' || overflowY === 'scroll';
      const isOutside = seen.bottom < box.top + 2 || seen.top > box.bottom - 2;
      const across = seen.left < box.left - 0.5 || seen.right > box.right - at.clientLeft + 0.3;
      const down = seen.top < box.top - 4 || seen.bottom > box.bottom + 4;
      isCut ||= !isOutside && ((across && !scrollsAcross) || (down && !scrollsDown));
      seen = common(seen, box);
    }
    return { ...seen, isCut: isCut || seen.left < -1 || seen.right > innerWidth + 1 };
  }

  /** How many marked texts stand side by side. One that holds others has marks of its own around them. */
  function textsIn(words: string): number {
    let [depth, count] = [0, 0];
    for (const letter of words) {
      if (letter === '‹') count += depth++ === 0 ? 1 : 0;
      if (letter === '›') depth -= 1;
    }
    return count;
  }

  const isAuthors = (words: string): boolean => authors.includes(words.replace(/…$/, ''));

  /** How a letter is painted. All that no font has are painted as one and the same box. */
  const easel = new OffscreenCanvas(24, 24).getContext('2d', { willReadFrequently: true })!;
  function painted(letter: string, font: string): string {
    easel.clearRect(0, 0, 24, 24);
    easel.font = font;
    easel.fillText(letter, 2, 18);
    return easel
      .getImageData(0, 0, 24, 24)
      .data.filter((_, at) => at % 4 === 3)
      .join();
  }
  const boxes = new Map<string, string>();
  const letters = new Map<string, boolean>();
  function isBox(letter: string, element: Element): boolean {
    const { fontFamily, fontWeight } = getComputedStyle(element);
    const font = `${fontWeight} 16px ${fontFamily}`;
    if (!boxes.has(font)) boxes.set(font, painted('\u0378', font)); // stands for no letter
    const key = `${letter} ${font}`;
    if (!letters.has(key)) letters.set(key, painted(letter, font) === boxes.get(font));
    return letters.get(key)!;
  }

  /** Only the words that mark a default are hidden, where there is no room for them beside the value. */
  const isMarkHidden = (element: Element): boolean =>
    element.matches('.is-marked') && element.scrollWidth <= element.clientWidth;

  /** The words that begin on one line and end on the next, without a hyphen. Some scripts break anywhere. */
  function brokenWords(node: Node, element: Element): readonly string[] {
    if (getComputedStyle(element).hyphens === 'auto') return [];
    return Array.from(node.nodeValue!.matchAll(/[\p{Script=Latin}\p{M}]{2,}/gu)).flatMap(({ 0: word, index }) => {
      const range = page.createRange();
      range.setStart(node, index);
      range.setEnd(node, index + word.length);
      return new Set(Array.from(range.getClientRects(), ({ top }) => Math.round(top))).size > 1 ? [word] : [];
    });
  }

  const shown: ShownWords[] = [];
  const walker = page.createTreeWalker(root, NodeFilter.SHOW_TEXT);
  while (walker.nextNode()) {
    const element = walker.currentNode.parentElement!;
    const words = walker.currentNode.nodeValue!.trim();
    if (words === '' || element.closest(OTHERS)) continue;
    if (!element.checkVisibility({ visibilityProperty: true, opacityProperty: true })) continue;
    const range = rangeOf(walker.currentNode);
    const box = range.getBoundingClientRect();
    const { isCut, ...seen } = seenOf(element, box);
    if (seen.right - seen.left < 2 || seen.bottom - seen.top < 2) continue;
    const layer = element.closest(LAYERS);
    for (const line of range.getClientRects()) shown.push({ words, element, box: common(line, seen), layer });
    if (isAuthors(words) || element.closest(AUTHORS)) continue;
    tell(words, element);
    if ((words.match(/[^\p{ASCII}\s\p{Cf}]/gu) ?? []).some((letter) => isBox(letter, element)))
      add('box', words, element);
    for (const word of brokenWords(walker.currentNode, element)) add('broken', word, element);
    if (isMarkHidden(element)) continue;
    const control = element.closest(CONTROLS);
    const around = control?.getBoundingClientRect();
    if (isCut) add('cut', words, element);
    else if (control && around && around.width > 1) {
      const across = box.left < around.left - 0.5 || box.right > around.right + 0.5;
      const down = box.top < around.top - 3 || box.bottom > around.bottom + 3;
      if (across || down) add('leaves its control', words, control);
    }
  }

  for (const [index, one] of shown.entries()) {
    for (const other of shown.slice(index + 1)) {
      if (one.layer !== other.layer || one.element.contains(other.element)) continue;
      const { left, top, right, bottom } = common(one.box, other.box);
      // The boxes of lines are higher than their letters.
      const least = Math.min(...[one, other].map(({ box }) => box.bottom - box.top)) / 3;
      if (right - left > 2 && bottom - top > least) add('crossed', `${one.words} | ${other.words}`, one.element);
    }
  }

  const pen = page.createElement('canvas').getContext('2d')!;
  for (const field of root.querySelectorAll<HTMLInputElement>('input:is([type=text], [type=search], :not([type]))')) {
    const words = field.value || field.placeholder;
    if (words === '' || isAuthors(words) || !field.checkVisibility({ visibilityProperty: true })) continue;
    const { font, paddingLeft, paddingRight } = getComputedStyle(field);
    pen.font = font;
    const room = field.clientWidth - Number.parseFloat(paddingLeft) - Number.parseFloat(paddingRight);
    if (room > 1 && pen.measureText(words).width > room + 0.5) add('cut', words, field);
  }

  for (const element of root.querySelectorAll(`:not(${AUTHORS})`)) {
    if (!element.checkVisibility() || element.closest(AUTHORS)) continue;
    for (const { name, value } of element.attributes) {
      if (!TOLD.test(name)) continue;
      if (isMarked && textsIn(value) > 1) add('joined', `${name}: ${value}`, element);
      else tell(value, element);
    }
    const own = Array.from(element.childNodes, (node) => (node.nodeType === Node.TEXT_NODE ? node.nodeValue : ''));
    if (isMarked && textsIn(own.join('')) > 1) add('joined', own.join(''), element);
  }
  return { faults: [...found.values()], told: [...told.values()] };
}

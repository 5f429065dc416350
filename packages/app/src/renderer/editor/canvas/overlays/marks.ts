/**
 * Marks over the slide. An overlay says which marks there are, as plain records; here they become elements that stay as
 * long as their mark does, so that a box can follow the pointer and a handle keeps the press that it holds.
 */
import { isHexColor } from '@velmora/core/base/colors/colors';
import type { InfoRow } from '@velmora/core/interface/text/entry-shapes';
import type { Frame } from '@velmora/core/objects/records/property-values';
import type { IconNode } from 'lucide';
import { encodeInfoRows } from '../../../kit/help/info-rows.ts';

export interface Mark {
  /** No other mark in the same parent has it. */
  readonly key: string;
  readonly className: string;
  /** In units of the slide. */
  readonly place?: Partial<Frame>;
  readonly rotation?: number;
  readonly cursor?: string;
  /** Lengths in units of the slide that the style of the mark reads, as `--vq-…`. */
  readonly lengths?: Readonly<Record<string, number>>;
  /** The colour of the person it stands for, which the style of the mark reads as `--vq-presence-color`. */
  readonly color?: string;
  readonly data?: Readonly<Record<string, string>>;
  readonly text?: string;
  readonly icon?: IconNode;
  readonly help?: MarkHelp;
  /**
   * This or the next one makes the mark a button for the pointer. The keyboard has other ways to do the same, and who
   * hears the page isn't told of what can only be dragged.
   */
  readonly onPress?: (event: PointerEvent) => void;
  readonly onClick?: () => void;
  readonly onDoubleClick?: (event: MouseEvent) => void;
  readonly marks?: readonly Mark[];
}

export interface MarkHelp {
  readonly label: string;
  readonly title: string;
  readonly info?: string;
  readonly rows?: readonly InfoRow[];
  /** Why a click does nothing. */
  readonly reason?: string;
}

interface Shown {
  readonly element: HTMLElement;
  mark: Mark;
}

const shownMarks = new WeakMap<HTMLElement, Map<string, Shown>>();

/** Shows these marks in the parent, in their order, and no others of ours. */
export function showMarks(parent: HTMLElement, marks: readonly Mark[]): void {
  let shown = shownMarks.get(parent);
  if (!shown) shownMarks.set(parent, (shown = new Map()));
  const left = new Map(shown);
  const kept = marks.map((mark) => {
    const one = left.get(mark.key);
    if (!one || isButton(one.mark) !== isButton(mark)) return undefined;
    left.delete(mark.key);
    return one;
  });
  // They go first: a box that stands behind them would have to be taken out and put in again.
  for (const [key, { element }] of left) {
    element.remove();
    shown.delete(key);
  }
  let before: Element | null = null;
  for (const [index, mark] of marks.entries()) {
    const one = kept[index] ?? newMark(mark);
    if (one.mark !== mark) change(one, mark);
    shown.set(mark.key, one);
    const next: Element | null = before ? before.nextElementSibling : parent.firstElementChild;
    if (next !== one.element) parent.insertBefore(one.element, next);
    before = one.element;
  }
}

const isButton = ({ onPress, onClick }: Mark): boolean => Boolean(onPress ?? onClick);

const isDragged = ({ onPress, onClick }: Mark): boolean => Boolean(onPress && !onClick);

function newMark(mark: Mark): Shown {
  const element = document.createElement(isButton(mark) ? 'button' : 'div');
  const shown: Shown = { element, mark: { key: mark.key, className: '' } };
  if (element instanceof HTMLButtonElement) {
    element.type = 'button';
    element.tabIndex = -1;
    element.addEventListener('pointerdown', (event) => shown.mark.onPress?.(event));
    element.addEventListener('click', () => shown.mark.onClick?.());
    element.addEventListener('dblclick', (event) => shown.mark.onDoubleClick?.(event));
  }
  change(shown, mark);
  return shown;
}

function change(shown: Shown, mark: Mark): void {
  const { element, mark: before } = shown;
  const { style, dataset } = element;
  shown.mark = mark;
  if (mark.className !== before.className) element.className = mark.className;
  if (isDragged(mark) !== isDragged(before)) element.ariaHidden = isDragged(mark) ? 'true' : null;
  for (const [side, property] of SIDES) {
    const length = mark.place?.[side];
    if (length !== before.place?.[side])
      style[property] = length === undefined ? '' : `calc(${length} * var(--vq-unit))`;
  }
  if (mark.rotation !== before.rotation) style.rotate = mark.rotation ? `${mark.rotation}deg` : '';
  for (const [name, length] of Object.entries(mark.lengths ?? {})) {
    if (length !== before.lengths?.[name]) style.setProperty(`--vq-${name}`, `calc(${length} * var(--vq-unit))`);
  }
  if (mark.color !== before.color) setPersonColor(element, mark.color);
  if (mark.cursor !== before.cursor) style.cursor = mark.cursor ?? '';
  for (const name of Object.keys(before.data ?? {})) if (mark.data?.[name] === undefined) delete dataset[name];
  for (const [name, value] of Object.entries(mark.data ?? {})) if (dataset[name] !== value) dataset[name] = value;
  if (mark.help !== before.help) describe(element, mark.help);
  if (mark.text !== before.text) showWords(element, mark.text ?? '');
  if (mark.icon !== before.icon) element.replaceChildren(...(mark.icon ? [iconElement(mark.icon)] : []));
  if (mark.marks !== before.marks) showMarks(element, mark.marks ?? []);
}

/** Somebody else's colour comes from outside. */
export function setPersonColor({ style }: HTMLElement, color: string | undefined): void {
  style.setProperty('--vq-presence-color', color !== undefined && isHexColor(color) ? color : '');
}

const SIDES = [
  ['x', 'left'],
  ['y', 'top'],
  ['width', 'width'],
  ['height', 'height'],
] as const;

/**
 * Gives an element other words. They change in the text node that stands there: where a new one comes, the browser
 * looks through the whole page for elements that `:has()` may choose by it.
 */
export function showWords(element: HTMLElement, words: string): void {
  const { firstChild } = element;
  if (!(firstChild instanceof Text)) element.textContent = words;
  else if (firstChild.data !== words) firstChild.data = words;
}

export function describe(element: Element, help: MarkHelp | undefined): void {
  const attributes = {
    'aria-label': help?.label,
    'data-info-title': help?.title,
    'data-info': help?.info,
    'data-info-keys': encodeInfoRows(help?.rows),
    'data-info-reason': help?.reason,
  };
  for (const [name, value] of Object.entries(attributes)) {
    if (value === undefined) element.removeAttribute(name);
    else if (element.getAttribute(name) !== value) element.setAttribute(name, value);
  }
}

const SVG = 'http://www.w3.org/2000/svg';

function iconElement(icon: IconNode): SVGElement {
  const drawing = document.createElementNS(SVG, 'svg');
  drawing.setAttribute('class', 'icon');
  drawing.setAttribute('viewBox', '0 0 24 24');
  drawing.setAttribute('aria-hidden', 'true');
  for (const [tag, attributes] of icon) {
    const shape = document.createElementNS(SVG, tag);
    for (const [name, value] of Object.entries(attributes)) shape.setAttribute(name, String(value));
    drawing.append(shape);
  }
  return drawing;
}

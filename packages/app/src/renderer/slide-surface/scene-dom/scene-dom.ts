/**
 * A slide as elements that stay. Each new writing of the slide changes only what differs: an object that moved gets
 * another place, one with other words gets these, and everything else isn't touched. So an author can drag, try out
 * and play at the rate of the display, while somebody types into a text of the same slide.
 */
import type { MarkupPart, SceneMarkupOutput } from '@velmora/core/markup/types';
import type { Resumable } from '@velmora/core/base/resumable';
import { cleanedMarkup } from '../sanitize/clean.ts';
import { readStartTag } from '../sanitize/scan.ts';
import { changeAttributes, changeOpening, placeElement } from './attributes.ts';
import { changedText, changeText } from './changed-text.ts';
import {
  closeWords,
  editedWordsIn,
  holdsEditedWords,
  keepsWordsInPlace,
  moveEditor,
  openWords,
  withoutWords,
} from './edited-words.ts';
import { moveNode } from '../moved-nodes.ts';
import { layLines } from './laid-lines.ts';
import { morphNode } from './morph.ts';
import { type OrderedPart, type PartOrder, partOrder } from './part-order.ts';

export type WrittenSlide = Pick<SceneMarkupOutput, 'open' | 'parts'>;

interface LivePart {
  readonly element: Element;
  readonly part: MarkupPart;
  /** What was parsed of the markup, once something in it had to be compared. */
  readonly parsed?: Element;
}

const NOTHING: PartOrder = { parts: [], byName: new Map(), names: [], outline: '' };

export class SceneDom {
  /** `section.slide` with everything in it. */
  readonly section: HTMLElement;
  readonly #pathLines: HTMLCollectionOf<Element>;
  #open: string;
  #order = NOTHING;
  #parts: WrittenSlide['parts'] = [];
  #live = new Map<string, LivePart>();
  #edited: string | undefined;

  private constructor(open: string) {
    this.section = cleanedMarkup(`${open}</section>`).firstElementChild as HTMLElement;
    this.#pathLines = this.section.getElementsByClassName('vq-path-text-line');
    this.#open = open;
  }

  /** Pauses between the objects. */
  static *of({ open, parts }: WrittenSlide): Resumable<SceneDom> {
    const dom = new SceneDom(open);
    const order = partOrder(parts);
    for (const [name, { part }] of order.byName) {
      dom.#live.set(name, created(part));
      yield;
    }
    dom.#arrange(order);
    dom.#parts = parts;
    return dom;
  }

  /** The element of a part, such as `object:title`. */
  element(key: string): HTMLElement | undefined {
    return this.#live.get(key)?.element as HTMLElement | undefined;
  }

  /** The part whose words an editor shows. */
  get edited(): string | undefined {
    return this.#edited;
  }

  /** Makes room for an editor of the part's words. Nothing when it shows none, or when others are edited. */
  openWords(key: string): HTMLElement | undefined {
    const element = this.element(key);
    const words = element && !editedWordsIn(this.section) ? openWords(element) : undefined;
    if (words) this.#edited = key;
    return words;
  }

  /** The words stand there again as they were painted last. */
  closeWords(key: string): void {
    if (key === this.#edited) this.#edited = undefined;
    const live = this.#live.get(key);
    if (live && holdsEditedWords(live.element)) closeWords(live.element as HTMLElement, parsed(live.part.html));
  }

  /** Answers like `layWords`. */
  paint(written: WrittenSlide): boolean {
    this.#paint(written);
    return this.layWords();
  }

  /** Answers whether words along a path have been laid out, so that the slide looks otherwise when it is written anew. */
  layWords(): boolean {
    return layLines(this.#pathLines);
  }

  #paint({ open, parts }: WrittenSlide): void {
    if (open !== this.#open) {
      changeAttributes(this.section, parsed(`${this.#open}</section>`), parsed(`${open}</section>`));
      this.#open = open;
    }
    if (parts === this.#parts) return;
    if (this.#paintChanged(parts)) {
      this.#parts = parts;
      return;
    }
    const order = partOrder(parts);
    const isArranged = order.outline === this.#order.outline;
    for (const [name, { part }] of order.byName) {
      const live = this.#live.get(name);
      this.#live.set(name, live ? changed(live, part) : created(part));
    }
    if (isArranged) this.#order = order;
    else this.#arrange(order);
    this.#parts = parts;
  }

  /** Most often the same parts come again, and few of them changed. False: others came, or in another order. */
  #paintChanged(parts: WrittenSlide['parts']): boolean {
    const { names } = this.#order;
    const isSameOutline =
      parts.length === names.length &&
      parts.every((part, index) => {
        const before = this.#parts[index]!;
        return part === before || (part.key === before.key && (part.key !== undefined || part.html === before.html));
      });
    if (!isSameOutline) return false;
    for (const [index, part] of parts.entries()) {
      const name = names[index];
      const live = name === undefined || part === this.#parts[index] ? undefined : this.#live.get(name)!;
      if (live) this.#live.set(name!, changed(live, part));
    }
    return true;
  }

  #arrange(order: PartOrder): void {
    const emptied: Element[] = [];
    for (const [name, { element }] of this.#live) {
      if (order.byName.has(name)) continue;
      if (this.#order.byName.get(name)?.children) emptied.push(element);
      else element.remove();
      this.#live.delete(name);
    }
    this.#place(this.section, order.parts);
    for (const group of emptied) group.remove(); // what stays of its members has left it by now
    this.#order = order;
  }

  #place(parent: Element, parts: readonly OrderedPart[]): void {
    const wanted = parts.map(({ name, children }) => {
      const { element } = this.#live.get(name)!;
      if (children) this.#place(element, children);
      return element;
    });
    placeChildren(parent, wanted);
  }
}

function parsed(html: string): Element {
  const element = cleanedMarkup(html).firstElementChild;
  if (!element) throw new Error('A part of the slide has no element');
  return element;
}

function created(part: MarkupPart): LivePart {
  return { element: document.adoptNode(parsed(part.html)), part };
}

function changed(live: LivePart, part: MarkupPart): LivePart {
  const { element } = live;
  if (part === live.part) return live;
  if (part.placed && part.placed.from === live.part.writing) {
    placeElement(element, part.placed);
    return { element, part };
  }
  const [was, html] = [live.part.html, part.html];
  if (was === html) return { ...live, part };
  const [before, next] = [readStartTag(was), readStartTag(html)];
  if (before && next) {
    const [inner, nextInner] = [was.slice(before.tag.length), html.slice(next.tag.length)];
    const words = inner === nextInner ? undefined : changedText(inner, nextInner);
    if (inner === nextInner || (words && changeText(element, words))) {
      if (!changeOpening(element, before.attributes, next.attributes)) {
        changeAttributes(element, parsed(before.tag), parsed(next.tag));
      }
      return { element, part };
    }
  }
  const isEdited = holdsEditedWords(element);
  const twin = parsed(isEdited ? withoutWords(html) : html);
  if (!keepsWordsInPlace(element, twin)) {
    const successor = document.adoptNode(twin) as HTMLElement;
    moveEditor(element, successor);
    return { element: successor, part };
  }
  if (isEdited) return { element: morphNode(element, parsed(withoutWords(was)), twin) as Element, part };
  return { element: morphNode(element, live.parsed ?? parsed(was), twin) as Element, part, parsed: twin };
}

/**
 * Gives the parent these children, in their order. Whatever stands right isn't touched, and an element in which somebody
 * types never is: the others are put around it, since a node that is put anywhere loses the keyboard.
 */
function placeChildren(parent: Element, wanted: readonly Element[]): void {
  const typed = wanted.findIndex((child) => child.parentNode === parent && holdsEditedWords(child));
  const pivot = Math.max(typed, 0);
  const middle = wanted[pivot];
  if (!middle) return;
  if (middle.parentNode !== parent) put(parent, middle, parent.firstChild);
  for (let index = pivot - 1; index >= 0; index--) {
    const behind = wanted[index + 1]!;
    if (behind.previousSibling !== wanted[index]) put(parent, wanted[index]!, behind);
  }
  for (let index = pivot + 1; index < wanted.length; index++) {
    const front = wanted[index - 1]!;
    if (front.nextSibling !== wanted[index]) put(parent, wanted[index]!, front.nextSibling);
  }
}

/** Moved this way, a video goes on playing. */
function put(parent: Element, child: Element, before: Node | null): void {
  if (child.isConnected && parent.isConnected) moveNode(parent, child, before);
  else parent.insertBefore(child, before);
}

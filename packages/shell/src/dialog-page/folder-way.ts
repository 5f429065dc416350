/**
 * The way to the folder that a file dialog shows: a button for each folder on it. When the author types a path, a field
 * takes their place.
 */
import type { DrawnFileWords, FileWish, FolderView } from '../questions/drawn-questions.ts';
import { element } from './elements.ts';
import { icon } from './icons.ts';
import { moveAmong } from './modal.ts';

export class FolderWay {
  readonly element: HTMLElement;
  readonly #wish: (wish: FileWish) => void;
  readonly #up: HTMLButtonElement;
  readonly #steps: HTMLElement;
  readonly #field: HTMLInputElement;

  /** @param onLeft called when the field gives its place back */
  constructor(words: DrawnFileWords, wish: (wish: FileWish) => void, onLeft: () => void) {
    this.#wish = wish;
    this.#up = element(
      'button',
      { class: 'button quiet', 'aria-label': words.up, title: words.up, click: () => wish({ do: 'up' }) },
      icon('up'),
    );
    this.#steps = element('div', {
      class: 'trail',
      click: (event: Event) => event.target === this.#steps && this.type(''),
      keydown: (event: KeyboardEvent) => moveAmong([...this.#steps.querySelectorAll('button')], event),
    });
    this.#field = element('input', {
      class: 'field',
      'aria-label': words.location,
      placeholder: words.typeLocation,
      spellcheck: 'false',
      blur: () => {
        this.#field.replaceWith(this.#steps);
        onLeft();
      },
    });
    this.element = element('div', { class: 'way' }, this.#up, this.#steps);
  }

  /** The path that is being typed. */
  get typed(): string | undefined {
    return this.#field.isConnected ? this.#field.value : undefined;
  }

  type(start: string): void {
    this.#steps.replaceWith(this.#field);
    this.#field.value = start;
    this.#field.focus();
  }

  show({ trail, atTop }: FolderView): void {
    this.#up.disabled = atTop;
    this.#steps.replaceChildren(...trail.flatMap((name, index) => this.#step(name, index, index === trail.length - 1)));
    this.#steps.scrollLeft = this.#steps.scrollWidth; // of a long way the end is what matters
  }

  #step(name: string, index: number, last: boolean): Element[] {
    const click = () => this.#wish({ do: 'trail', index });
    const button = element('button', { class: 'button quiet', dir: 'auto', tabindex: last ? 0 : -1, click }, name);
    return index > 0 ? [icon('next'), button] : [button];
  }
}

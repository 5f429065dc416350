/** Elements written as calls. Show pages have no React: what plays on the web ships with every presentation. */
import type { IconNode } from 'lucide';

type Attributes = Readonly<Record<string, string | number | boolean | undefined | ((event: never) => void)>>;

export function element<Tag extends keyof HTMLElementTagNameMap>(
  tag: Tag,
  attributes: Attributes = {},
  ...children: readonly (Node | string)[]
): HTMLElementTagNameMap[Tag] {
  const made = document.createElement(tag);
  for (const [name, value] of Object.entries(attributes)) {
    if (typeof value === 'function') made.addEventListener(name, value as (event: Event) => void);
    else if (value === true) made.setAttribute(name, '');
    else if (value !== undefined && value !== false) made.setAttribute(name, String(value));
  }
  made.append(...children);
  return made;
}

export function icon(node: IconNode): SVGSVGElement {
  const make = (tag: string, attributes: object): SVGElement => {
    const made = document.createElementNS('http://www.w3.org/2000/svg', tag);
    for (const [name, value] of Object.entries(attributes)) made.setAttribute(name, String(value));
    return made;
  };
  const drawing = make('svg', { class: 'icon', viewBox: '0 0 24 24', 'aria-hidden': 'true' });
  drawing.append(...node.map(([tag, attributes]) => make(tag, attributes)));
  return drawing as SVGSVGElement;
}

/** Its press advances nothing, and leaves the keyboard to the show. */
export function button(label: string, look: string, press: () => void, ...content: readonly (Node | string)[]) {
  return element(
    'button',
    {
      type: 'button',
      class: look,
      'aria-label': label,
      pointerdown: (event: Event) => event.preventDefault(),
      mousedown: (event: Event) => event.preventDefault(),
      click: (event: Event) => {
        event.preventDefault();
        press();
      },
    },
    ...content,
  );
}

/** What a control does, for those who wait on it or have it read aloud. */
export function titled<Control extends HTMLElement>(control: Control, { info }: { readonly info: string }): Control {
  control.title = info;
  return control;
}

/** Writes what changed, so that nothing is laid out for nothing. */
export function write(target: HTMLElement, words: string): void {
  if (target.textContent !== words) target.textContent = words;
}

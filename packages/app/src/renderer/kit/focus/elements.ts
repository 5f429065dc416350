/** Questions about elements that hold the keyboard. */

const INPUTS_WITHOUT_TEXT = [
  'button',
  'checkbox',
  'color',
  'file',
  'hidden',
  'image',
  'radio',
  'range',
  'reset',
  'submit',
];

const DISABLED_OR_HIDDEN = ':disabled, [type="hidden"], [inert] *';

/** What takes the keyboard by itself or was made to. */
export const FOCUSABLE = 'button, input, select, textarea, summary, a[href], [tabindex], [contenteditable="true"]';

export function isTextEntry(element: unknown): element is HTMLElement {
  if (element instanceof HTMLInputElement) return !INPUTS_WITHOUT_TEXT.includes(element.type);
  return element instanceof HTMLTextAreaElement || (element instanceof HTMLElement && element.isContentEditable);
}

/** The focused element, also where it stands in a shadow root. */
export function deepActiveElement(root: Document | ShadowRoot = document): Element | null {
  const active = root.activeElement;
  return active?.shadowRoot?.activeElement ? deepActiveElement(active.shadowRoot) : active;
}

/** The first element of the tab order at or below this one. */
export function firstFocusable(element: Element): HTMLElement | undefined {
  return [element, ...element.querySelectorAll(FOCUSABLE)].find(isFocusable);
}

export function isFocusable(element: Element): element is HTMLElement {
  return element instanceof HTMLElement && element.matches(FOCUSABLE) && !element.matches(DISABLED_OR_HIDDEN);
}

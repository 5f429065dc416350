/** Elements written as calls: their attributes and handlers in one record, then what they hold. */

type Attributes = Readonly<Record<string, string | number | boolean | undefined | ((event: never) => void)>>;

/**
 * Makes an element and sorts its record by value: a function becomes a listener for the event of
 * that name, true an empty attribute, undefined or false nothing, the rest text.
 */
export function element<Tag extends keyof HTMLElementTagNameMap>(
  tag: Tag,
  attributes: Attributes = {},
  ...children: readonly (Node | string | undefined)[]
): HTMLElementTagNameMap[Tag] {
  const made = document.createElement(tag);
  for (const [name, value] of Object.entries(attributes)) {
    if (typeof value === 'function') made.addEventListener(name, value as (event: Event) => void);
    else if (value === true) made.setAttribute(name, '');
    else if (value !== undefined && value !== false) made.setAttribute(name, String(value));
  }
  // Without the filter `append` would write the word undefined into the page.
  made.append(...children.filter((child) => child !== undefined));
  return made;
}

/**
 * Holds slide markup to what our writers write, before a page shows it. Both sides read the same tables, so nothing
 * that a writer can write is lost; whatever else stands in a text is taken out without a word.
 */
import {
  COMMON_ATTRIBUTES,
  HTML_ELEMENTS,
  renderedIdKind,
  renderedReference,
  SLIDE_LINK_ID_PREFIX,
  STYLE_PROPERTIES,
  SVG_ELEMENTS,
} from '@velmora/core/markup/vocabulary';
import { linkDestination } from '@velmora/core/scene/link-reader';
import { styleDeclarations } from './scan.ts';
import { allowedMediaSource, allowedPlainValue, allowedStyleValue } from './values.ts';

/** The markup as elements that load nothing until a page takes them in. */
export function cleanedMarkup(html: string): DocumentFragment {
  const template = document.createElement('template');
  template.innerHTML = html;
  cleanElements(template.content);
  return template.content;
}

function cleanElements(root: ParentNode): void {
  for (const element of root.querySelectorAll('*')) {
    if (attributesOf(element)) cleanElementAttributes(element);
    else element.remove();
  }
}

const SVG_NAMESPACE = 'http://www.w3.org/2000/svg';
const SETS = new Map<readonly string[], ReadonlySet<string>>();

/** The names that the element's attributes may have; nothing when there is no such element. */
function attributesOf({ localName, namespaceURI }: Element): ReadonlySet<string> | undefined {
  const elements: Readonly<Record<string, readonly string[]>> =
    namespaceURI === SVG_NAMESPACE ? SVG_ELEMENTS : HTML_ELEMENTS;
  const own = Object.hasOwn(elements, localName) ? elements[localName]! : undefined;
  if (!own) return undefined;
  if (!SETS.has(own)) SETS.set(own, new Set([...COMMON_ATTRIBUTES, ...own]));
  return SETS.get(own);
}

function cleanElementAttributes(element: Element): void {
  const names = attributesOf(element);
  for (const name of element.getAttributeNames()) {
    const value = element.getAttribute(name)!;
    if (name === 'style') cleanElementStyle(element);
    else if (/^data-[a-z\d-]+$/.test(name)) continue; // tells pages something and does nothing by itself
    else if (!names?.has(name) || !allowedAttribute(element, name, value)) element.removeAttribute(name);
  }
}

function allowedAttribute({ localName }: Element, name: string, value: string): boolean {
  switch (name) {
    case 'class':
      return /^[^"'<>&=]*$/.test(value);
    case 'id':
      return value.startsWith(SLIDE_LINK_ID_PREFIX) || renderedIdKind(value) !== undefined;
    case 'aria-owns':
      return value.split(' ').every((id) => renderedIdKind(id) === 'reading');
    case 'src':
      return allowedMediaSource(value, true);
    case 'href':
      if (localName === 'a') return value.startsWith(`#${SLIDE_LINK_ID_PREFIX}`) || isOutside(value);
      return localName === 'textPath'
        ? renderedReference(value, 'text-path') !== undefined
        : allowedMediaSource(value, true);
    default:
      return !/url\(/i.test(value) || ['title', 'alt', 'aria-label'].includes(name) || allowedPlainValue(value);
  }
}

const isOutside = (link: string) => linkDestination(link).kind === 'external';

const PROPERTIES: ReadonlySet<string> = new Set(STYLE_PROPERTIES);
/** What the stylesheet reads, the colours of the scheme and the fonts of the theme. */
const VARIABLE = /^--(?:vq|color|font)-[\w-]+$/;

/** A style of which everything may stay keeps its very text: others search it. */
function cleanElementStyle(element: Element): void {
  const declarations = styleDeclarations(element.getAttribute('style') ?? '');
  const allowed = declarations.filter(([name, value]) => allowedDeclaration(name, value));
  if (allowed.length === 0) element.removeAttribute('style');
  else if (allowed.length < declarations.length) {
    element.setAttribute('style', allowed.map((declaration) => declaration.join(':')).join(';'));
  }
}

export function allowedDeclaration(name: string, value: string): boolean {
  return (PROPERTIES.has(name) && allowedStyleValue(name, value)) || (VARIABLE.test(name) && allowedPlainValue(value));
}

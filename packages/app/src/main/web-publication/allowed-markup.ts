/**
 * What the markup of a publication may hold. Strangers open it, and its words came from somebody: so nothing in it runs,
 * and nothing loads but files of the publication. The tables are those that slides are written by.
 */
import { LOCALE_TAG } from '@velmora/core/base/locales/locale-tags';
import {
  COMMON_ATTRIBUTES,
  EMBEDDED_PICTURE,
  HTML_ELEMENTS,
  renderedIdKind,
  SLIDE_LINK_ID_PREFIX,
  SVG_ELEMENTS,
} from '@velmora/core/markup/vocabulary';
import { linkDestination, SLIDE_LINK_PREFIX } from '@velmora/core/scene/link-reader';
import { withoutDiagramLayer } from '@velmora/shell/addresses';
import { defaultTreeAdapter as tree, type DefaultTreeAdapterTypes, parseFragment } from 'parse5';
import valueParser from 'postcss-value-parser';

type Element = DefaultTreeAdapterTypes.Element;

/** The paths of the publication's files. */
export type PublishedPaths = ReadonlySet<string>;

const SVG_NAMESPACE = 'http://www.w3.org/2000/svg';
const MOST_SHOWN = 80;

/** What was found that isn't allowed. */
class ForbiddenMarkup extends Error {}

/**
 * Narrows the type for the code after it, and otherwise throws, which ends the whole check at the
 * first finding.
 */
function demand(holds: boolean, found: string): asserts holds {
  if (!holds) throw new ForbiddenMarkup(`The published page may not hold ${found}`);
}

/**
 * Keeps a long value, such as an embedded picture, from filling the error message.
 */
const shown = (value: string): string => value.slice(0, MOST_SHOWN);

export interface ReadSection {
  /** It has a 3D layer. */
  readonly isLayered: boolean;
}

/** @throws {ForbiddenMarkup} */
export function checkSection(html: string, slideId: string, files: PublishedPaths): ReadSection {
  const { childNodes } = parseFragment(html);
  const [section] = childNodes;
  // Exactly one element at the top: even a line break before or after the section is a text node
  // of its own and is refused.
  demand(childNodes.length === 1 && section !== undefined && tree.isElementNode(section), 'anything beside its slides');
  demand(section.tagName === 'section' && attributeOf(section, 'id') === SLIDE_LINK_ID_PREFIX + slideId, 'this slide');
  let isLayered = false;
  // Goes through the whole tree. The element is looked up before its attributes, since
  // `checkAttribute` relies on its being known. Below it only elements and text may stand.
  const check = (element: Element): void => {
    isLayered ||= element.tagName === 'canvas';
    demand(attributesOf(element) !== undefined, element.tagName);
    for (const attribute of element.attrs) checkAttribute(attribute, element, element === section, files);
    for (const child of element.childNodes) {
      if (tree.isElementNode(child)) check(child);
      else demand(tree.isTextNode(child), 'a comment');
    }
  };
  check(section);
  return { isLayered };
}

export function attributeOf({ attrs }: Element, name: string): string | undefined {
  return attrs.find((each) => each.name === name)?.value;
}

/**
 * Decides by namespace and not by tag name, as some names exist in both HTML and SVG with
 * different attributes.
 */
const isDrawn = ({ namespaceURI }: Element): boolean => namespaceURI === (SVG_NAMESPACE as Element['namespaceURI']);

/** What such an element may carry; nothing when no slide has one. */
function attributesOf(element: Element): readonly string[] | undefined {
  const elements: Readonly<Record<string, readonly string[]>> = isDrawn(element) ? SVG_ELEMENTS : HTML_ELEMENTS;
  // `hasOwn` keeps a tag named like something every object inherits, for example `constructor`,
  // from being found in the table.
  const own = Object.hasOwn(elements, element.tagName) ? elements[element.tagName] : undefined;
  return own && [...COMMON_ATTRIBUTES, ...own];
}

function checkAttribute(
  { name, value }: Element['attrs'][number],
  element: Element,
  isSection: boolean,
  files: PublishedPaths,
): void {
  const { tagName } = element;
  // Any `data-` name is let through here. Of their values only `data-vq-link` is looked at further
  // on.
  const isKnown = attributesOf(element)!.includes(name) || /^data-[a-z\d-]+$/.test(name);
  demand(isKnown, `${tagName}[${name}]`);
  // A style is checked alike in HTML and SVG, so it is taken out before the two part ways.
  if (name === 'style') checkStyleValue(value, files);
  else if (isDrawn(element)) checkSvgAttribute(name, value, tagName, files);
  else checkHtmlAttribute(name, value, isSection, files);
}

/**
 * Attributes with no rule of their own are still read as CSS when they hold a parenthesis, so the
 * target of `fill="url(#…)"` is checked like one in a style.
 */
function checkSvgAttribute(name: string, value: string, tagName: string, files: PublishedPaths): void {
  if (name === 'id') demand(renderedIdKind(value) !== undefined, `the SVG id ${shown(value)}`);
  else if (name === 'xmlns') demand(value === SVG_NAMESPACE, 'this SVG namespace');
  else if (name === 'href' && tagName === 'feImage')
    demand(EMBEDDED_PICTURE.test(value), `the SVG picture ${shown(value)}`);
  else if (name === 'href') demand(isReference(value), `the SVG reference ${shown(value)}`);
  else if (value.includes('(')) checkStyleValue(value, files);
}

const isReference = (value: string): boolean => value.startsWith('#') && renderedIdKind(value.slice(1)) !== undefined;

/**
 * Attributes without a case here are allowed with any value, once the table has let their name
 * through. A new attribute that can load or link something needs its own case.
 */
function checkHtmlAttribute(name: string, value: string, isSection: boolean, files: PublishedPaths): void {
  switch (name) {
    case 'id':
      // The id of the section itself was already compared with the slide's id in `checkSection`.
      return demand(isSection || renderedIdKind(value) === 'reading', `the id ${shown(value)}`);
    case 'aria-owns': {
      // Several spaces in a row give empty parts, which are passed over.
      const isOrder = value.split(' ').every((id) => id === '' || renderedIdKind(id) === 'reading');
      return demand(isOrder, `the reading order ${shown(value)}`);
    }
    case 'lang':
      return demand(LOCALE_TAG.test(value), `the language ${shown(value)}`);
    case 'href': {
      // Inside the publication a link may only lead to a slide: the prefix, then "s" and digits,
      // as in `s12`. Anything else has to count as an external destination.
      const isInside = new RegExp(`^#${SLIDE_LINK_ID_PREFIX}s\\d+$`).test(value);
      return demand(isInside || isOutside(value), `the link ${shown(value)}`);
    }
    case 'data-vq-link': {
      const isInside = new RegExp(`^${SLIDE_LINK_PREFIX}s\\d+$`).test(value);
      return demand(isInside || isOutside(value), `the link ${shown(value)}`);
    }
    case 'target':
      return demand(value === '_blank', 'this link target');
    case 'rel':
      return demand(value === 'noopener noreferrer', 'this link relation');
    case 'src':
      // A picture is either embedded or one of the written files. The address goes through
      // `withoutDiagramLayer` first, because `files` holds plain paths.
      return demand(
        EMBEDDED_PICTURE.test(value) || files.has(withoutDiagramLayer(value)),
        `the picture ${shown(value)}`,
      );
    case 'crossorigin':
      return demand(value === 'anonymous', 'this picture mode');
  }
}

const isOutside = (link: string): boolean => linkDestination(link).kind === 'external';

/**
 * All in lower case, because names are lowered before the lookup: `rotateX` is found as `rotatex`.
 * A function that slides begin to use must be added here, or publishing them fails.
 */
const FUNCTIONS: ReadonlySet<string> = new Set(
  (
    'blur brightness calc clamp color-mix contrast grayscale inset linear-gradient matrix max min opacity path perspective ' +
    'polygon radial-gradient rgb rgba rotate rotatex rotatey saturate scale translate translatex translatey translatez url var'
  ).split(' '),
);

/**
 * Walks through nested functions too, so a `url()` inside another function is checked like one at
 * the top.
 */
function checkStyleValue(value: string, files: PublishedPaths): void {
  demand(!/[\u0000-\u001f\u007f]/.test(value), 'a control character in a style'); // oxlint-disable-line no-control-regex
  valueParser(value).walk((node) => {
    if (node.type === 'comment') demand(false, 'a comment in a style');
    // CSS lets a backslash write any character by its number, so a word could mean something else
    // to the browser than it does to this check.
    if (node.type === 'word') demand(!node.value.includes('\\'), `the escape in ${shown(node.value)}`);
    if (node.type !== 'function') return;
    const name = node.value.toLowerCase();
    // The empty name is a bare pair of parentheses, as in `calc((1px + 2px) * 2)`.
    demand(name === '' || FUNCTIONS.has(name), `the CSS function ${shown(node.value)}()`);
    if (name !== 'url') return;
    // Unquoted targets come as a word and quoted ones as a string. Exactly one must be left once
    // the spaces are gone, so an empty `url()` is refused.
    const [reference, ...others] = node.nodes.filter(({ type }) => type !== 'space');
    demand(others.length === 0 && (reference?.type === 'word' || reference?.type === 'string'), 'this file reference');
    const { value: target } = reference;
    // Three targets are possible: an id within the markup, an embedded picture, or a file of the
    // publication.
    const isAllowed = isReference(target) || EMBEDDED_PICTURE.test(target) || files.has(withoutDiagramLayer(target));
    demand(isAllowed, `a reference to ${shown(target)}`);
  });
}

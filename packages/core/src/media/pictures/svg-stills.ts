/** The still of an SVG: the same drawing without what makes it move. */
import { DOMParser, XMLSerializer, type Element, type Node } from '@xmldom/xmldom';
import { parse, type ChildNode, type Container } from 'postcss';
import { decodeUtf8 } from '../../base/text/utf8.ts';

const SVG_NAMESPACE = 'http://www.w3.org/2000/svg';
/** Most drawings never name anything that moves, and needn't be read as XML to know it. */
const MAY_MOVE = /animat|keyframes|starting-style|[<:](?:set|discard)\b/i;
/** The XML library may look at every name of a namespace for every element: this many take it a second. */
const MOST_NAMESPACE_LOOKS = 2e7;
const MOVING_ELEMENTS = new Set(['animate', 'animateColor', 'animateMotion', 'animateTransform', 'discard', 'set']);
const MOVING_RULES = /^(?:-[a-z]+-)?(?:keyframes|starting-style)$/i;
const MOVING_PROPERTIES = /^(?:-[a-z]+-)?animation(?:-|$)/i;

/** Nothing when the drawing stands still by itself, or can't be read. */
export function staticSvg(bytes: Uint8Array): Uint8Array | undefined {
  try {
    const text = decodeUtf8(bytes, 'SVG');
    if (!MAY_MOVE.test(text) || count(text, 'xmlns') * count(text, '<') > MOST_NAMESPACE_LOOKS) return undefined;
    // Read as SVG, a root without a namespace would be given one.
    const document = new DOMParser({ locator: false, onError: stopAtErrors }).parseFromString(text, 'application/xml');
    const root = document.documentElement;
    if (root?.localName !== 'svg' || root.namespaceURI !== SVG_NAMESPACE) return undefined;

    const moving = new Set<Node>();
    const styled = stopStyles(root, moving);
    if (!styled && moving.size === 0) return undefined;
    // Taking thousands of elements out of the tree would take minutes; leaving them out of the text takes none.
    const still = new XMLSerializer().serializeToString(document, {
      nodeFilter: (node) => (moving.has(node) ? null : node),
    });
    return new TextEncoder().encode(still);
  } catch {
    return undefined;
  }
}

function count(text: string, part: string): number {
  return text.split(part).length - 1;
}

function stopAtErrors(level: string, message: string): void {
  if (level !== 'warning') throw new Error(message);
}

/** Gathers the elements that move others, and tells whether it changed any style in the rest of the tree. */
function stopStyles(root: Element, moving: Set<Node>): boolean {
  let changed = false;
  let node: Node | null = root;
  while (node) {
    const element: Element | undefined = node.nodeType === node.ELEMENT_NODE ? (node as Element) : undefined;
    if (element?.namespaceURI === SVG_NAMESPACE && MOVING_ELEMENTS.has(element.localName ?? '')) {
      moving.add(element);
      node = nodeAfter(element, root);
    } else {
      if (element && stopStylesOf(element)) changed = true;
      node = node.firstChild ?? nodeAfter(node, root);
    }
  }
  return changed;
}

/** The next node in the document that doesn't lie within this one. */
function nodeAfter(node: Node, root: Node): Node | null {
  let at: Node | null = node;
  while (at && at !== root && !at.nextSibling) at = at.parentNode;
  return at === root ? null : (at?.nextSibling ?? null);
}

function stopStylesOf(element: Element): boolean {
  let changed = false;
  if (element.localName === 'style') {
    const sheet = element.textContent ?? '';
    const still = withoutMotion(sheet);
    if (still !== sheet) {
      element.textContent = still;
      changed = true;
    }
  }
  const style = element.getAttribute('style');
  const still = style && withoutMotion(style);
  if (still === style) return changed;
  if (still?.trim()) element.setAttribute('style', still);
  else element.removeAttribute('style');
  return true;
}

/** The style sheet, or list of declarations, without its animations. One that can't be read stays as it is. */
function withoutMotion(css: string): string {
  if (!MAY_MOVE.test(css)) return css;
  try {
    const sheet = parse(css);
    keepStill(sheet);
    sheet.walk((node) => {
      if ('nodes' in node) keepStill(node);
    });
    return sheet.toString();
  } catch {
    return css;
  }
}

/** Filters the whole list: taking thousands of nodes out one by one would take minutes here too. */
function keepStill(container: Container): void {
  container.nodes = container.nodes?.filter((node) => !moves(node));
}

function moves(node: ChildNode): boolean {
  if (node.type === 'atrule') return MOVING_RULES.test(node.name);
  return node.type === 'decl' && MOVING_PROPERTIES.test(node.prop);
}

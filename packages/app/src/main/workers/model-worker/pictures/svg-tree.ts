/** The trees of drawings, as formulas and diagrams read and write them. */
import { DOMParser, type Element, type Node, XMLSerializer } from '@xmldom/xmldom';

export const SVG_NAMESPACE = 'http://www.w3.org/2000/svg';

/** Fails when the text is no XML: only what our own libraries wrote is read here. */
export function readSvg(svg: string): Element {
  const root = new DOMParser().parseFromString(svg, 'image/svg+xml').documentElement;
  if (!root) throw new Error('A drawing has no root');
  return root;
}

export function svgText(root: Element): string {
  return new XMLSerializer().serializeToString(root);
}

/** The four numbers of a view box, when there are just four. */
export function viewBoxOf(text: string | null | undefined): readonly [number, number, number, number] | null {
  const numbers = (text ?? '').trim().split(/\s+/).map(Number);
  return numbers.length === 4 && numbers.every(Number.isFinite) ? (numbers as [number, number, number, number]) : null;
}

/** All elements below the node, as they stand in the text. */
export function elements(node: Node): Element[] {
  return Array.from(node.childNodes ?? []).flatMap((child) => (isElement(child) ? [child, ...elements(child)] : []));
}

export function isElement(node: Node | null): node is Element {
  return node?.nodeType === 1;
}

/** What the nearest element around it says, itself included. @param last the one after which nobody is asked */
export function inherited(element: Element, name: string, last?: Element): string | null {
  const own = element.getAttribute(name);
  if (own) return own;
  const { parentNode } = element;
  return element === last || !isElement(parentNode) ? null : inherited(parentNode, name, last);
}

/**
 * Changes a live element into what new markup says, with as few changes as it takes: nodes that stay what they are keep
 * their state, be it a playing video or a selection. Old and new markup are compared with each other, never with the
 * live element, which may carry more than markup gave it.
 */
import { changeAttributes } from './attributes.ts';

/** Whoever edits a text marks the element that holds its words: what stands in there is the editor's. */
export const TEXT_EDITING_ATTRIBUTE = 'data-vq-text-editing';

/** The node that stands there now: the live one, or its successor. */
export function morphNode(live: ChildNode, before: Node, next: Node): ChildNode {
  if (live.nodeName !== next.nodeName || before.nodeName !== next.nodeName) {
    const copy = copied(next);
    live.replaceWith(copy);
    return copy;
  }
  if (!(next instanceof Element)) {
    if (live.nodeValue !== next.nodeValue) live.nodeValue = next.nodeValue;
    return live;
  }
  const element = live as Element;
  changeAttributes(element, before as Element, next);
  if (!element.hasAttribute(TEXT_EDITING_ATTRIBUTE)) morphChildren(element, before, next);
  return element;
}

function morphChildren(live: Element, before: Node, next: Node): void {
  const standing = [...live.childNodes];
  const was = [...before.childNodes];
  for (const [index, child] of [...next.childNodes].entries()) {
    const [own, old] = [standing[index], was[index]];
    if (own && old) {
      if (!old.isEqualNode(child)) morphNode(own, old, child);
    } else live.insertBefore(copied(child), own ?? null);
  }
  for (const left of standing.slice(next.childNodes.length, was.length)) left.remove();
}

function copied(node: Node): ChildNode {
  return document.importNode(node, true) as ChildNode;
}

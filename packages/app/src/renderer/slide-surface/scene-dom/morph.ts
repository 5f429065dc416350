/**
 * Changes a live element into what new markup says, with as few changes as it takes: nodes that stay what they are keep
 * their state, be it a playing video or a selection. Old and new markup are compared with each other, never with the
 * live element, which may carry more than markup gave it.
 */
import { changeAttributes } from './attributes.ts';
import { holdsEditedWords, holdsWords, isEditedWords } from './edited-words.ts';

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
  if (!isEditedWords(element)) morphChildren(element, before, next);
  return element;
}

function morphChildren(live: Element, before: Node, next: Node): void {
  const [standing, was, wanted] = [live, before, next].map(({ childNodes }) => [...childNodes]) as [
    ChildNode[],
    ChildNode[],
    ChildNode[],
  ];
  const edited = standing.findIndex(holdsEditedWords);
  const words = edited < 0 ? -1 : wanted.findIndex(holdsWords);
  if (words < 0) {
    morphList(live, standing, was, wanted, null);
    return;
  }
  // Whatever comes or goes before the words, they stay the same element.
  const editor = standing[edited]!;
  morphList(live, standing.slice(0, edited), was.slice(0, edited), wanted.slice(0, words), editor);
  morphNode(editor, was[edited]!, wanted[words]!);
  morphList(live, standing.slice(edited + 1), was.slice(edited + 1), wanted.slice(words + 1), null);
}

/** @param end what stands behind the list */
function morphList(
  live: Element,
  standing: readonly ChildNode[],
  was: readonly ChildNode[],
  wanted: readonly ChildNode[],
  end: ChildNode | null,
): void {
  for (const [index, child] of wanted.entries()) {
    const [own, old] = [standing[index], was[index]];
    if (own && old) {
      if (!old.isEqualNode(child)) morphNode(own, old, child);
    } else live.insertBefore(copied(child), own ?? end);
  }
  for (const left of standing.slice(wanted.length, was.length)) left.remove();
}

function copied(node: Node): ChildNode {
  return document.importNode(node, true) as ChildNode;
}

/** Puts a node elsewhere in the page without interrupting what plays in it. Some browsers of viewers can't, and begin it anew. */
export function moveNode(parent: Element, node: Node, before: Node | null): void {
  if ('moveBefore' in parent) parent.moveBefore(node, before);
  else (parent as Element).insertBefore(node, before);
}

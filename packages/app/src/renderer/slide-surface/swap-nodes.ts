/**
 * Puts nodes of a page in the place of others, all at once: each parent is emptied and filled again one time, however
 * many of its children change. Swapped with the inverse map, everything is back where it was.
 */
export function swapNodes(replacements: ReadonlyMap<ChildNode, ChildNode>): void {
  const parents = new Set<ParentNode>();
  const moved = new Set<ChildNode>();
  for (const [node, replacement] of replacements) {
    if (!node.parentNode) continue;
    parents.add(node.parentNode);
    if (replacement.parentNode) {
      parents.add(replacement.parentNode);
      moved.add(replacement);
    }
  }
  const children = Array.from(parents, (parent) => [parent, [...parent.childNodes]] as const);
  for (const parent of parents) parent.replaceChildren();
  for (const [parent, nodes] of children) {
    parent.append(...nodes.flatMap((node) => replacements.get(node) ?? (moved.has(node) ? [] : [node])));
  }
}

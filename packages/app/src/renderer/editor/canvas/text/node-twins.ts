/** A copy of an element that follows it: whatever changes in the one changes in the other, and nothing else is touched. */
export class NodeTwins {
  readonly twin: HTMLElement;
  readonly #twins = new WeakMap<Node, ChildNode>();
  readonly #own: ReadonlySet<string>;

  /** @param own the attributes that only the element itself has */
  constructor(element: HTMLElement, own: ReadonlySet<string>) {
    this.#own = own;
    this.twin = this.#copied(element) as HTMLElement;
  }

  follow(changes: readonly MutationRecord[]): void {
    const parents = new Set<Node>();
    for (const { type, target, attributeName, removedNodes } of changes) {
      const twin = this.#twins.get(target);
      if (!twin) continue; // it came with a parent that is copied yet, or stands outside
      if (type === 'characterData') twin.nodeValue = target.nodeValue;
      else if (type === 'attributes') this.#copyAttribute(target as Element, twin as Element, attributeName!);
      else {
        parents.add(target);
        for (const node of removedNodes) if (!node.isConnected) this.#forget(node);
      }
    }
    for (const parent of parents) this.#arrange(parent);
  }

  #arrange(parent: Node): void {
    const twin = this.#twins.get(parent);
    let next = twin?.firstChild ?? null;
    for (const child of twin ? parent.childNodes : []) {
      const copy = this.#twins.get(child) ?? this.#copied(child);
      if (copy === next) next = next.nextSibling;
      else twin!.insertBefore(copy, next);
    }
    while (next) {
      const left = next;
      next = next.nextSibling;
      left.remove();
    }
  }

  #forget(node: Node): void {
    this.#twins.get(node)?.remove();
    this.#twins.delete(node);
  }

  #copied(node: Node): ChildNode {
    const twin = node.cloneNode() as ChildNode;
    if (twin instanceof Element) for (const name of this.#own) twin.removeAttribute(name);
    for (const child of node.childNodes) twin.appendChild(this.#copied(child));
    this.#twins.set(node, twin);
    return twin;
  }

  #copyAttribute(element: Element, twin: Element, name: string): void {
    if (this.#own.has(name)) return;
    const value = element.getAttribute(name);
    if (value === null) twin.removeAttribute(name);
    else twin.setAttribute(name, value);
  }
}

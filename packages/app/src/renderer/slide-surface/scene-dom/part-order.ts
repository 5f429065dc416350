/**
 * How the parts of a slide stand in one another. They come as one list: a group or a wipe begins with a part of its own,
 * and a part that only closes ends it. A group whose members are painted apart begins several times.
 */
import type { MarkupPart } from '@velmora/core/markup/types';
import { opensParts } from '@velmora/core/markup/vocabulary';

export interface OrderedPart {
  /** Unlike the part's key, no other part has it. */
  readonly name: string;
  readonly part: MarkupPart;
  /** Present when other parts stand in it. */
  readonly children?: readonly OrderedPart[];
}

export interface PartOrder {
  readonly parts: readonly OrderedPart[];
  readonly byName: ReadonlyMap<string, OrderedPart>;
  /** Of each part in the list; none for one that closes. */
  readonly names: readonly (string | undefined)[];
  /** Equal for slides whose parts differ in nothing but what is written in them. */
  readonly outline: string;
}

export function partOrder(parts: readonly MarkupPart[]): PartOrder {
  const top: OrderedPart[] = [];
  const levels: OrderedPart[][] = [top];
  const byName = new Map<string, OrderedPart>();
  const outline: string[] = [];
  const names: (string | undefined)[] = [];
  for (const part of parts) {
    const { key = 'behind', html } = part;
    if (part.key === undefined && html.startsWith('</')) {
      if (levels.length > 1) levels.pop();
      outline.push('/');
      names.push(undefined);
      continue;
    }
    let name = key;
    for (let count = 2; byName.has(name); count++) name = `${key}\n${count}`;
    const children: OrderedPart[] | undefined = opensParts(key) ? [] : undefined;
    const ordered = { name, part, ...(children && { children }) };
    levels.at(-1)!.push(ordered);
    byName.set(name, ordered);
    outline.push(name);
    names.push(name);
    if (children) levels.push(children);
  }
  return { parts: top, byName, names, outline: outline.join('\0') };
}

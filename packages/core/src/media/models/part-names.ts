/** The names by which slides speak of the parts of a model. Files may leave them out or give one to many parts. */
import type { Gltf, GltfNamed } from './gltf.ts';

/** One name for each node, which no other node has. */
export function glbNodeNames({ nodes = [] }: Pick<Gltf, 'nodes'>): string[] {
  return distinctNames(nodes, (index) => `Node ${index + 1}`, 'earlier');
}

/**
 * The file's own names, as far as no other part has them. `kept` says whose own name goes before one that is made up:
 * that of every part, or only those of the parts before it.
 */
export function distinctNames(
  parts: readonly GltfNamed[],
  nameless: (index: number) => string,
  kept: 'all' | 'earlier',
): string[] {
  const own = parts.map(({ name }) => (typeof name === 'string' && name !== '' ? name : undefined));
  const reserved = new Set<string | undefined>(kept === 'all' ? own : []);
  const given = new Set<string>();
  const lastNumbers = new Map<string, number>(); // a thousand parts of one name are not counted anew for each
  return own.map((name, index) => {
    const wanted = name ?? nameless(index);
    let free = wanted;
    if (given.has(wanted) || (name === undefined && reserved.has(wanted))) {
      let number = lastNumbers.get(wanted) ?? 1;
      do free = `${wanted} ${++number}`;
      while (given.has(free) || reserved.has(free));
      lastNumbers.set(wanted, number);
    }
    given.add(free);
    return free;
  });
}

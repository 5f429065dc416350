/** Slides speak of the parts of a model by name, so each node gets one that no other has. */
import { glbNodeNames } from '@velmora/core/media/models/part-names';
import type { Document } from '@gltf-transform/core';

/**
 * Changes the names in the document itself and returns at most two sentences, one for nodes
 * without a name and one for repeated names.
 */
export function nameNodes(document: Document): string[] {
  const nodes = document.getRoot().listNodes();
  const own = nodes.map((node) => node.getName());
  // Names and nodes are matched by index from here on, so the list keeps the order of the
  // document.
  const names = glbNodeNames({ nodes: own.map((name) => ({ name })) });
  const nameless: string[] = [];
  const repeated: string[] = [];
  for (const [index, node] of nodes.entries()) {
    const name = names[index]!;
    if (name === own[index]) continue;
    node.setName(name);
    // The old name decides which sentence counts the node, and the new name is what the sentence
    // shows.
    (own[index] === '' ? nameless : repeated).push(name);
  }
  return [
    ...told(nameless, {
      one: 'Named 1 node with no name after its number in the file:',
      several: (count) => `Named ${count} nodes with no name after their number in the file, such as`,
    }),
    ...told(repeated, {
      one: "Renamed 1 node that repeated an earlier node's name:",
      several: (count) => `Renamed ${count} nodes that repeated an earlier node's name, such as`,
    }),
  ];
}

/**
 * Only the first name is quoted, and the others are merely counted: three new names give the
 * wording for several with a count of 3, and an empty list gives no sentence.
 */
function told(
  [first, ...others]: readonly string[],
  words: { readonly one: string; readonly several: (count: number) => string },
): string[] {
  if (first === undefined) return [];
  return [`${others.length === 0 ? words.one : words.several(others.length + 1)} "${first}"`];
}

/*
 * Checks who may share a tree and which blocks a reading keeps. A shared tree is the same frozen
 * object for the same text and schema, while velMoraSemanticTree makes a new one that can be
 * changed.
 */
import { expect, test } from 'vitest';
import { sharedSemanticTree, velMoraSemanticTree } from './semantic-tree.ts';

test('who only looks shares a tree, and who changes it gets his own', () => {
  const tree = sharedSemanticTree('a *b*');
  expect(sharedSemanticTree('a *b*')).toBe(tree);
  expect(sharedSemanticTree('a *b*', 'inline')).not.toBe(tree);
  expect(velMoraSemanticTree('a *b*')).toEqual(tree);
  expect(() => tree.content![0]!.content!.pop()).toThrow(TypeError);
  expect(velMoraSemanticTree('a *b*').content![0]!.content!.pop()).toBeDefined();
});

test('a lone comment, or the address of a link, is a block only for who writes the text back', () => {
  const types = (markdown: string, unsupportedAsText: boolean) =>
    velMoraSemanticTree(markdown, 'rich-text', { unsupportedAsText }).content?.map((node) => node.type);
  const markdown = 'a\n\n<!-- b -->\n\n<!-- c --> d\n\n- [ ] <!-- e -->\n\n[1]: https://example.org';
  // The lone comment "b" and the address at the end drop out of the second reading; the comment
  // followed by words stays a block in both.
  expect(types(markdown, false)).toEqual(['paragraph', 'opaque', 'opaque', 'bulletList', 'opaque']);
  expect(types(markdown, true)).toEqual(['paragraph', 'opaque', 'bulletList']);
});

/** Texts that show nothing at all. */
import type { TextNode } from '@velmora/core/scene/node-types';
import { drawnSemanticTree } from '@velmora/core/words/rich-text/semantic-tree';
import { textSourceBlocks } from '@velmora/core/words/rich-text/text-blocks';

export function isWordlessText({
  content,
  fields,
  empty,
  fill,
  strokeWeight = 0,
  link,
  description,
}: TextNode): boolean {
  // A fill, a line, a link or a description counts as something to keep, even without words.
  if (fill?.color !== undefined || fill?.image !== undefined || strokeWeight > 0) return false;
  if (link !== undefined || description !== undefined) return false;
  const tree = drawnSemanticTree(content);
  // A rule has no text, so the test for blanks below would miss it. No blocks at all count as
  // blank.
  const holdsRule = tree.content?.some(({ type }) => type === 'horizontalRule') ?? false;
  return empty || (!holdsRule && textSourceBlocks(tree, fields).every(({ text }) => text.trim() === ''));
}

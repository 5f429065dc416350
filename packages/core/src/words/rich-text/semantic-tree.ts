/** The words of an object as rich text: read anew for whoever changes them, or shared by all who only look. */
import { BoundedCache } from '../../base/caches/bounded-cache.ts';
import { normalizeNewlines } from '../../base/text/lines.ts';
import { inlineTokens, velMoraTokens } from '../markdown/dialect.ts';
import { readRichTextBlocks, withoutRepeatedIds } from './read-blocks.ts';
import { readInlineTokens } from './read-inline.ts';
import { readTableSchemaBlock } from './read-table.ts';
import type { ReadingOptions } from './read-inline.ts';
import type { RichTextNode } from './record.ts';

/** What the words of an object are: blocks, one run of words, or a table. */
export type TextSchema = 'rich-text' | 'inline' | 'table';

/** A fresh tree. Every text can be read, but for a table: what isn't one throws a `MarkdownTableError`. */
export function velMoraSemanticTree(
  markdown: string,
  schema: TextSchema = 'rich-text',
  options: ReadingOptions = {},
): RichTextNode {
  if (schema === 'table') return readTableSchemaBlock(markdown, options);
  const { links } = options;
  if (schema === 'inline') {
    const words = readInlineTokens(inlineTokens(normalizeNewlines(markdown), links), [], options);
    return { type: 'doc', content: [{ type: 'paragraph', content: words }] };
  }
  const blocks = readRichTextBlocks(velMoraTokens(markdown, links && { links }), options);
  return { type: 'doc', content: withoutRepeatedIds(blocks) };
}

/** Weighed by the length of their texts: together they take some tens of megabytes. */
const sharedTrees = new BoundedCache<string, { readonly tree: RichTextNode; readonly weight: number }>(
  2_000_000,
  ({ weight }) => weight,
);

/** The same tree, frozen, for everybody who asks for this text. */
export function sharedSemanticTree(
  markdown: string,
  schema: TextSchema = 'rich-text',
  unsupportedAsText = false,
): RichTextNode {
  const make = () => {
    const tree = frozen(velMoraSemanticTree(markdown, schema, { unsupportedAsText }));
    return { tree, weight: markdown.length };
  };
  return sharedTrees.get(`${schema} ${unsupportedAsText} ${markdown}`, make).tree;
}

function frozen<Value>(value: Value): Value {
  if (typeof value === 'object' && value !== null) for (const part of Object.values(Object.freeze(value))) frozen(part);
  return value;
}

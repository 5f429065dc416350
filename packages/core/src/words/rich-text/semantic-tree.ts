/** The words of an object as rich text: read anew for whoever changes them, or shared by all who only look. */
import { BoundedCache } from '../../base/caches/bounded-cache.ts';
import { normalizeNewlines } from '../../base/text/lines.ts';
import { inlineTokens, velMoraTokens } from '../markdown/dialect.ts';
import { readRichTextBlocks, withoutRepeatedIds } from './read-blocks.ts';
import { readInlineTokens } from './read-inline.ts';
import { parseVelMoraTable, readTableSchemaBlock, type TableReading } from './read-table.ts';
import type { ReadingOptions } from './read-inline.ts';
import type { RichTextNode } from './record.ts';
import type { KnownRows } from './sparse-table.ts';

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
const newCache = <Reading>() =>
  new BoundedCache<string, { readonly reading: Reading; readonly weight: number }>(2_000_000, ({ weight }) => weight);

const sharedTrees = newCache<RichTextNode>();
const sharedTables = newCache<TableReading>();
const sharedRows: KnownRows = { rows: new Map(), aligns: '' };

/** The same tree, frozen, for everybody who asks for this text. */
export function sharedSemanticTree(markdown: string, schema: TextSchema = 'rich-text'): RichTextNode {
  return sharedTree(markdown, schema, 'kept');
}

/** The same as slides show it: unsupported words are plain text. */
export function drawnSemanticTree(markdown: string, schema: TextSchema = 'rich-text'): RichTextNode {
  return sharedTree(markdown, schema, 'drawn');
}

function sharedTree(markdown: string, schema: TextSchema, form: 'kept' | 'drawn'): RichTextNode {
  const make = () => {
    const reading = frozen(velMoraSemanticTree(markdown, schema, { unsupportedAsText: form === 'drawn' }));
    return { reading, weight: markdown.length };
  };
  return sharedTrees.get(`${schema} ${form} ${markdown}`, make).reading;
}

/** The words of a table as slides show them, or what is wrong with them. */
export function sharedTable(markdown: string): TableReading {
  const make = () => {
    const reading = parseVelMoraTable(markdown, { unsupportedAsText: true }, sharedRows);
    frozen(reading.table);
    return { reading, weight: markdown.length };
  };
  return sharedTables.get(markdown, make).reading;
}

/** What is frozen already is part of an earlier reading. */
function frozen<Value>(value: Value): Value {
  if (typeof value === 'object' && value !== null && !Object.isFrozen(value)) {
    for (const part of Object.values(Object.freeze(value))) frozen(part);
  }
  return value;
}

/** Rich text as Markdown that reads back as the same rich text. */
import { normalizeNewlines } from '../../base/text/lines.ts';
import { definitionLinks } from '../markdown/dialect.ts';
import { asWords } from './foreign-nodes.ts';
import { paragraphIdEnding } from './paragraph-ids.ts';
import { headingLevel } from './record.ts';
import { velMoraSemanticTree } from './semantic-tree.ts';
import { inlineMarkdown } from './write-inline.ts';
import { joinBlocks, listMarkdown } from './write-lists.ts';
import { tableDocumentMarkdown } from './write-table.ts';
import type { WritingContext } from './escapes.ts';
import type { RichTextNode } from './record.ts';
import type { TextSchema } from './semantic-tree.ts';

/** Throws a `MarkdownTableError` for a table that Markdown can't hold, and refuses fields without a proper name. */
export function serializeVelMoraSemanticTree(document: RichTextNode, schema: TextSchema = 'rich-text'): string {
  if (schema === 'table') return tableDocumentMarkdown(document);
  const { content = [] } = document;
  const definitions = linkDefinitions(content).join('\n\n');
  const context: WritingContext = { definitions, ...(definitions && { links: definitionLinks(definitions) }) };
  if (schema === 'inline') {
    return inlineMarkdown(content, { ...context, words: 'inline', beginsBlock: true });
  }
  return normalizeNewlines(blocksMarkdown(content, context));
}

/** The text as it is written after it was read: without repeated ids, and in our own spelling. */
export function canonicalizeVelMora(markdown: string, schema: TextSchema = 'rich-text'): string {
  return serializeVelMoraSemanticTree(velMoraSemanticTree(markdown, schema), schema);
}

/** The Markdown of the link definitions in the blocks, however deep they stand. */
function linkDefinitions(blocks: readonly RichTextNode[], found: string[] = []): string[] {
  for (const { type, raw, content } of blocks) {
    if (type === 'opaque' && raw && /^ {0,3}\[[^]*\]:/.test(raw)) found.push(raw);
    if (content) linkDefinitions(content, found);
  }
  return found;
}

function blocksMarkdown(blocks: readonly RichTextNode[], context: WritingContext): string {
  return joinBlocks(blocks, context, blockMarkdown);
}

function blockMarkdown(block: RichTextNode, context: WritingContext, alternate: boolean): string {
  const { content = [], raw } = block;
  switch (block.type) {
    case 'paragraph': {
      const ending = paragraphIdEnding(block);
      const hasWords = content.some((node) => node.type !== 'hardBreak' && node.text !== '');
      if (hasWords) return inlineMarkdown(content, { ...context, beginsBlock: true, ending });
      const breaks = content.filter((node) => node.type === 'hardBreak').length;
      return `${'<br>\n'.repeat(breaks)}<br>${ending}`;
    }
    case 'heading':
      return headingMarkdown(block, context);
    case 'blockquote':
      return quotedLines(blocksMarkdown(content, context));
    case 'bulletList':
    case 'orderedList':
      return listMarkdown(block, context, blockMarkdown, alternate);
    case 'codeBlock':
      return codeBlockMarkdown(block);
    case 'horizontalRule':
      // Behind the marker of an item hyphens would make a rule of the whole line.
      return context.opensItem ? '___' : '---';
    case 'opaque':
      return (raw ?? '').replace(/\n+$/, '');
    case 'doc':
    case 'table':
    case 'listItem':
      return blocksMarkdown(content, context);
    default: {
      const words = asWords([block]);
      return raw ?? (words.length > 0 ? blockMarkdown({ type: 'paragraph', content: [...words] }, context, false) : '');
    }
  }
}

function quotedLines(markdown: string): string {
  const lines = markdown.split('\n');
  return lines.map((line) => (line ? `> ${line}` : '>')).join('\n');
}

function headingMarkdown(heading: RichTextNode, context: WritingContext): string {
  // A heading has one line, but kept Markdown of an underlined one may have had several.
  const content = heading.content?.map((node) => (node.raw ? { ...node, raw: node.raw.replaceAll('\n', ' ') } : node));
  const words = inlineMarkdown(content ?? [], {
    ...context,
    words: 'heading',
    opensItem: false,
    ending: paragraphIdEnding(heading),
  });
  // Number signs at the end would close the heading.
  const line = words.replace(/(^|[ \t])(#+)$/, '$1\\$2');
  return `${'#'.repeat(headingLevel(heading))} ${line}`.trimEnd();
}

function codeBlockMarkdown({ text = '', attrs }: RichTextNode): string {
  // A language of several lines would end the opening line, and code would turn into words.
  const [firstLine = ''] = String(attrs?.language ?? '')
    .trim()
    .split(/[\r\n]/, 1);
  const language = firstLine.replace(/\\(?=[!-/:-@[-`{-~])/g, '\\$&');
  const mark = language.includes('`') ? '~' : '`';
  const longestRun = Math.max(0, ...Array.from(text.matchAll(/`+|~+/g), ([run]) => (run[0] === mark ? run.length : 0)));
  const fence = mark.repeat(Math.max(3, longestRun + 1));
  return `${fence}${language.startsWith(mark) ? ' ' : ''}${language}\n${text}\n${fence}`;
}

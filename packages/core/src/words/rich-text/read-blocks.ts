/**
 * From block tokens to the blocks of the rich-text record. What the record has no form for stands in it as the author
 * wrote it.
 */
import { isOnlyComments } from './kept-html.ts';
import { paragraphWords } from './paragraph-ids.ts';
import { readInlineTokens } from './read-inline.ts';
import { isList } from './record.ts';
import type { BlockToken, InlineToken, ListToken } from '../markdown/tokens.ts';
import type { WordsToken } from './paragraph-ids.ts';
import type { ReadingOptions } from './read-inline.ts';
import type { RichTextNode } from './record.ts';

type LeafToken = Exclude<BlockToken, WordsToken | { type: 'space' | 'checkbox' | 'list' | 'blockquote' }>;

/** @param opensItem the first block is the first one of a list item */
export function readRichTextBlocks(
  tokens: readonly BlockToken[],
  options: ReadingOptions = {},
  opensItem = false,
): RichTextNode[] {
  const nodes: RichTextNode[] = [];
  // The lexer may cut a list in two where the author sees one.
  let list: { readonly marker: string; readonly items: RichTextNode[] } | undefined;
  let isFirst = opensItem;
  for (let index = 0; index < tokens.length; index++) {
    const token = tokens[index]!;
    if (token.type === 'space' || token.type === 'checkbox') continue;
    const pending = list;
    list = undefined;
    switch (token.type) {
      case 'list': {
        const marker = listMarker(token);
        const items = token.items.map((item) => listItem(readRichTextBlocks(item.tokens, options, true)));
        const isCut = pending?.marker === marker;
        if (isCut) for (const item of items) pending.items.push(item);
        else nodes.push(listNode(token, items));
        list = isCut ? pending : { marker, items };
        break;
      }
      case 'blockquote':
        nodes.push({ type: 'blockquote', content: readRichTextBlocks(token.tokens, options) });
        break;
      case 'paragraph':
      case 'text':
      case 'heading': {
        const { words, identity, takesNext } = paragraphWords(tokens, index, isFirst, options);
        const content = identity?.content ?? readInlineTokens(words, [], options);
        nodes.push(wordsNode(token, withoutLoneBlank(content, words), identity?.id));
        if (takesNext) index++;
        break;
      }
      default:
        if (!options.unsupportedAsText || !isUnseen(token)) nodes.push(leafNode(token));
    }
    isFirst = false;
  }
  return nodes;
}

/** Notes, and the addresses of links that stand elsewhere, are for whoever reads the file. */
function isUnseen({ type, raw }: LeafToken): boolean {
  return type === 'def' || (type === 'html' && isOnlyComments(raw));
}

/** The first occurrence of an id keeps it. Changes the nodes. */
export function withoutRepeatedIds(nodes: RichTextNode[], seen = new Set<string>()): RichTextNode[] {
  for (const node of nodes) {
    const id = node.attrs?.id;
    if (typeof id === 'string' && seen.has(id)) {
      const { id: _, ...attrs } = node.attrs!;
      if (Object.keys(attrs).length > 0) node.attrs = attrs;
      else delete node.attrs;
    } else if (typeof id === 'string') seen.add(id);
    if (node.content && (isList(node) || node.type === 'listItem' || node.type === 'blockquote')) {
      withoutRepeatedIds(node.content, seen);
    }
  }
  return nodes;
}

/** The bullet, or what stands behind the numbers. */
export function listMarker(list: ListToken): string {
  return /^\s*\d*(.)/.exec(list.raw)?.[1] ?? '';
}

function listNode(token: ListToken, items: RichTextNode[]): RichTextNode {
  if (!token.ordered) return { type: 'bulletList', content: items };
  return { type: 'orderedList', attrs: { start: Number(token.start) }, content: items };
}

/** An item begins with words of its own, be they empty. */
function listItem(blocks: RichTextNode[]): RichTextNode {
  const opensWithList = !blocks[0] || isList(blocks[0]);
  return { type: 'listItem', content: opensWithList ? [{ type: 'paragraph', content: [] }, ...blocks] : blocks };
}

function wordsNode(token: WordsToken, content: RichTextNode[], id: string | undefined): RichTextNode {
  if (token.type === 'heading') return { type: 'heading', attrs: { level: token.depth, ...(id && { id }) }, content };
  return { type: 'paragraph', ...(id && { attrs: { id } }), content: paragraphContent(content) };
}

/** The box of a task is words, with a blank behind it only when more words follow. */
function withoutLoneBlank(content: RichTextNode[], [box]: readonly InlineToken[]): RichTextNode[] {
  const isLone = box?.type === 'checkbox' && content.length === 1 && content[0]?.text === box.raw;
  return isLone ? [{ type: 'text', text: box.raw.trimEnd() }] : content;
}

/** A paragraph of nothing but line breaks is written with one more of them: it would have no line otherwise. */
function paragraphContent(content: RichTextNode[]): RichTextNode[] {
  return content.every((node) => node.type === 'hardBreak') ? content.slice(1) : content;
}

function leafNode(token: LeafToken): RichTextNode {
  switch (token.type) {
    case 'code':
      return { type: 'codeBlock', attrs: { language: token.lang ?? '' }, text: token.text, raw: token.raw };
    case 'hr':
      return { type: 'horizontalRule', raw: token.raw };
    default:
      return { type: 'opaque', raw: token.raw };
  }
}

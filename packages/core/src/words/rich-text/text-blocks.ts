/** The words of a rich-text tree, block by block, as they are shown, counted and searched. */
import { ownEntry } from '../../base/data/plain-data.ts';
import { isOnlyComments } from './kept-html.ts';
import { isList } from './record.ts';
import type { RichTextNode, RichTextNodeType } from './record.ts';

export type FieldTexts = Readonly<Record<string, string | null | undefined>>;

export interface TextBlock {
  readonly node: RichTextNode;
  /** The indexes that lead from the root to the node. */
  readonly path: readonly number[];
}

const TEXT_BLOCKS: ReadonlySet<RichTextNodeType> = new Set(['paragraph', 'heading', 'codeBlock', 'opaque']);

/** The blocks that have words of their own or are kept Markdown, in their order. */
export function* textBlockWalk(node: RichTextNode, path: readonly number[] = []): Generator<TextBlock> {
  if (TEXT_BLOCKS.has(node.type)) yield { node, path };
  else for (const [index, child] of (node.content ?? []).entries()) yield* textBlockWalk(child, [...path, index]);
}

export function textBlockNodes(tree: RichTextNode): RichTextNode[] {
  return Array.from(textBlockWalk(tree), ({ node }) => node);
}

export interface TextSourceBlock {
  readonly node: RichTextNode;
  /** Its words with their fields filled in; none for code and kept Markdown. */
  readonly nodes: readonly RichTextNode[];
  readonly text: string;
}

/** What the blocks show. A place in a text is told by the index of a block and an offset in its text. */
export function textSourceBlocks(tree: RichTextNode, fields: FieldTexts = {}): TextSourceBlock[] {
  return textBlockNodes(tree).map((node) => {
    const nodes = resolvedInlineNodes(node.content ?? [], fields);
    const kept = isMarkdownCommentNode(node) ? '' : node.raw;
    return { node, nodes, text: node.text ?? kept ?? semanticPlainText(nodes) };
  });
}

/** The nodes with what their fields show as text. */
export function resolvedInlineNodes(nodes: readonly RichTextNode[], fields: FieldTexts = {}): RichTextNode[] {
  return nodes.map((node) => (node.type === 'field' ? { ...node, text: fieldText(node, fields) } : node));
}

/** How many places of its block's text the node takes. */
export function inlineLength(node: RichTextNode): number {
  return plainText(node).length;
}

/** The words without marks. Lists among them have words of their own, and kept blocks have none. */
export function semanticPlainText(nodes: readonly RichTextNode[]): string {
  return nodes.map(plainText).join('');
}

function plainText(node: RichTextNode): string {
  if (isList(node)) return '';
  if (node.type === 'hardBreak') return '\n';
  if (node.type === 'field') return node.text ?? fieldText(node);
  if (node.type === 'opaqueInline') return isMarkdownCommentNode(node) ? '' : keptMarkdown(node);
  return node.text ?? semanticPlainText(node.content ?? []);
}

/** A tree may come from a peer or a script: a name that is none shows as it stands. */
function fieldText({ attrs }: RichTextNode, fields: FieldTexts = {}): string {
  const name = typeof attrs?.name === 'string' ? attrs.name : '';
  return ownEntry(fields, name) ?? `{{${name}}}`;
}

/** The Markdown of a block that the record has no form for. */
export function keptMarkdown(node: RichTextNode): string {
  return node.raw ?? '';
}

/** Whether the node is kept Markdown that holds nothing but comments. */
export function isMarkdownCommentNode({ type, raw = '' }: RichTextNode): boolean {
  return (type === 'opaque' || type === 'opaqueInline') && isOnlyComments(raw);
}

/**
 * Pastes, scripts and other people's copies of a document may bring nodes where Markdown has no place for them: a table
 * in a text, a paragraph in a heading, words between blocks. Their form is lost then, and their words stay.
 */
import type { RichTextNode, RichTextNodeType } from './record.ts';

const WORDS: ReadonlySet<RichTextNodeType> = new Set(['text', 'hardBreak', 'field', 'opaqueInline']);

/** The nodes with those that stand between blocks in paragraphs. */
export function asBlocks(nodes: readonly RichTextNode[]): readonly RichTextNode[] {
  if (!nodes.some(isWords)) return nodes;
  const blocks: RichTextNode[] = [];
  let words: RichTextNode[] | undefined;
  for (const node of nodes) {
    if (!isWords(node)) {
      blocks.push(node);
      words = undefined;
    } else if (words) words.push(node);
    else blocks.push({ type: 'paragraph', content: (words = [node]) });
  }
  return blocks;
}

/** The nodes with the words of those that are blocks, a blank before and behind each. */
export function asWords(nodes: readonly RichTextNode[]): readonly RichTextNode[] {
  if (nodes.every(isWords)) return nodes;
  const words: RichTextNode[] = [];
  let needsBlank = false;
  for (const node of nodes) {
    const inside = isWords(node) ? [node] : wordsOf(node);
    if (inside.length === 0) continue;
    if (words.length > 0 && (needsBlank || !isWords(node))) words.push({ type: 'text', text: ' ' });
    for (const each of inside) words.push(each);
    needsBlank = !isWords(node);
  }
  return words;
}

function wordsOf({ content, text, raw, marks = [] }: RichTextNode): readonly RichTextNode[] {
  if (content) return asWords(content);
  if (text) return [{ type: 'text', text, marks }];
  return raw ? [{ type: 'opaqueInline', raw, marks }] : [];
}

function isWords({ type }: RichTextNode): boolean {
  return WORDS.has(type);
}

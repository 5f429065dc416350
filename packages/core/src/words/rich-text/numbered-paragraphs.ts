/**
 * The paragraphs of a text as animations count them. A list item is one paragraph with everything in it but its nested
 * lists, whose items count on their own.
 */
import { Memo } from '../../base/caches/carried.ts';
import { canHaveParagraphId } from './paragraph-ids.ts';
import { isList } from './record.ts';
import { sharedSemanticTree } from './semantic-tree.ts';
import { semanticPlainText } from './text-blocks.ts';
import type { RichTextNode } from './record.ts';

export interface NumberedParagraph {
  /** Counts from 1. */
  readonly index: number;
  /** The number of list items around it. */
  readonly depth: number;
  /** The index of the list item around it. */
  readonly parent?: number;
  /** Its words, with single blanks between them. */
  readonly text: string;
  readonly node: RichTextNode;
  /** The paragraph or heading that holds the id, or can be given one. */
  readonly idNode?: RichTextNode;
  /** Missing where an earlier paragraph has the same. */
  readonly id?: string;
}

export function motionParagraphsForTree(tree: RichTextNode): NumberedParagraph[] {
  const paragraphs: NumberedParagraph[] = [];
  const ids = new Set<string>();

  /** Adds the node and gives its index. */
  function add(node: RichTextNode, text: string, depth: number, parent: number | undefined): number {
    const first = node.type === 'listItem' ? node.content?.[0] : node;
    const idNode = first && canHaveParagraphId(first) ? first : undefined;
    const written = idNode?.attrs?.id;
    const id = typeof written === 'string' && !ids.has(written) ? written : undefined;
    if (id !== undefined) ids.add(id);
    const index = paragraphs.length + 1;
    paragraphs.push({
      index,
      depth,
      ...(parent !== undefined && { parent }),
      text,
      node,
      ...(idNode && { idNode }),
      ...(id !== undefined && { id }),
    });
    return index;
  }

  function walk(node: RichTextNode, depth: number, parent?: number): void {
    const { type, content = [] } = node;
    if (type === 'listItem') {
      const index = add(node, wordsOf(node), depth, parent);
      for (const list of listsIn(node)) walk(list, depth + 1, index);
    } else if (type === 'paragraph' || type === 'heading') {
      const text = wordsOf(node);
      if (text) add(node, text, depth, parent);
    } else if (type === 'doc' || type === 'blockquote' || isList(node)) {
      for (const child of content) walk(child, depth, parent);
    }
  }

  walk(tree, 0);
  return paragraphs;
}

/** Those of a text as it stands in the file. Their nodes are frozen. */
export function motionTextParagraphs(markdown: string): readonly NumberedParagraph[] {
  return numbered.get(sharedSemanticTree(markdown), motionParagraphsForTree);
}

const numbered = new Memo<RichTextNode, readonly NumberedParagraph[]>();

function wordsOf({ content = [] }: RichTextNode): string {
  return semanticPlainText(content).replace(/\s+/g, ' ').trim();
}

/** The lists in the node, but not those in them. */
function listsIn({ content = [] }: RichTextNode): RichTextNode[] {
  return content.flatMap((child) => (isList(child) ? [child] : listsIn(child)));
}

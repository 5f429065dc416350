/** Speaker notes as plain text, for places that show no formatting. */
import type { RichTextNode, RichTextNodeType } from '@velmora/core/words/rich-text/record';
import { drawnSemanticTree, sharedSemanticTree } from '@velmora/core/words/rich-text/semantic-tree';
import { withDigitsSet } from '@velmora/core/words/rich-text/set-digits';
import {
  type FieldTexts,
  isMarkdownCommentNode,
  keptMarkdown,
  resolvedInlineNodes,
  semanticPlainText,
} from '@velmora/core/words/rich-text/text-blocks';

export interface NotesText {
  readonly text: string;
  /** The notes say more than plain text can. */
  readonly formattingLost: boolean;
}

/**
 * Two trees are asked about the loss: the drawn one for formatting, the shared one for Markdown
 * that is kept as it was written. Either is enough.
 */
export function notesPlainText(notes: string, fields: FieldTexts): NotesText {
  const tree = drawnSemanticTree(notes);
  // A paragraph can hold line breaks of its own, so the blocks are joined and split again until
  // each entry is one line.
  const lines = linesOf(tree, fields).join('\n').split('\n');
  // Blank lines at the start go, but the indent of the first line with words stays. Without such a
  // line this is −1, which as a start for the slice would mean the last line.
  const first = lines.findIndex((line) => line.trim() !== '');
  return {
    text: first < 0 ? '' : lines.slice(first).join('\n').trimEnd(),
    formattingLost: holds(tree, isFormatted) || holds(sharedSemanticTree(notes), isKeptMarkdown),
  };
}

const RULE = '─'.repeat(8);

function linesOf(block: RichTextNode, fields: FieldTexts): string[] {
  const { type, content = [], attrs } = block;
  switch (type) {
    case 'paragraph':
    case 'heading':
      return [semanticPlainText(resolvedInlineNodes(content, fields).map(withDigitsSet))];
    case 'codeBlock':
      return [block.text ?? semanticPlainText(content)];
    case 'opaque':
      // A comment gives no line at all, not even an empty one; anything else opaque stands there
      // as its Markdown.
      return isMarkdownCommentNode(block) ? [] : [keptMarkdown(block)];
    case 'horizontalRule':
      return [RULE];
    case 'bulletList':
      return content.flatMap((item) => itemLines(item, '• ', fields));
    case 'orderedList': {
      // A list that starts at 4 marks its items “4. ” and “5. ”.
      const start = typeof attrs?.start === 'number' ? attrs.start : 1;
      return content.flatMap((item, index) => itemLines(item, `${start + index}. `, fields));
    }
    default:
      return content.flatMap((child) => linesOf(child, fields));
  }
}

function itemLines(item: RichTextNode, mark: string, fields: FieldTexts): string[] {
  // An empty item still gets its mark, since splitting an empty text gives one empty line.
  const lines = linesOf(item, fields).join('\n').split('\n');
  // Each level indents what it holds once more: the inner list gives “• Deeper”, and the item
  // around it puts two spaces before that.
  return lines.map((line, index) => (index === 0 ? mark : '  ') + line);
}

// What is lost

const FORMATTED: ReadonlySet<RichTextNodeType> = new Set([
  'heading',
  'codeBlock',
  'horizontalRule',
  'bulletList',
  'orderedList',
  'blockquote',
]);

const isFormatted = ({ type, marks = [] }: RichTextNode) => FORMATTED.has(type) || marks.length > 0;

const isKeptMarkdown = (node: RichTextNode) =>
  (node.type === 'opaque' || node.type === 'opaqueInline') && !isMarkdownCommentNode(node);

function holds(node: RichTextNode, test: (node: RichTextNode) => boolean): boolean {
  return test(node) || (node.content ?? []).some((child) => holds(child, test));
}

/** The words of a cell in a chart's table. Raised digits stay raised: 10<sup>3</sup> is no 103. */
import { withSetDigits } from '../../base/text/raised-digits.ts';
import type { RichTextNode } from '../../words/rich-text/record.ts';
import { semanticPlainText } from '../../words/rich-text/text-blocks.ts';

export function cellWords(cell: RichTextNode | undefined): string {
  return chartWords(cell?.content ?? []).trim();
}

export function chartWords(nodes: readonly RichTextNode[]): string {
  return semanticPlainText(nodes.map(withRaisedDigits));
}

function withRaisedDigits(node: RichTextNode): RichTextNode {
  const { content, marks, text } = node;
  if (content) return { ...node, content: content.map(withRaisedDigits) };
  const mark = marks?.find((each) => each === 'superscript' || each === 'subscript');
  return mark && text !== undefined ? { ...node, text: withSetDigits(text, mark) } : node;
}

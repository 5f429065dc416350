/** The words of a cell in a chart's table. */
import type { RichTextNode } from '../../words/rich-text/record.ts';
import { withDigitsSet } from '../../words/rich-text/set-digits.ts';
import { semanticPlainText } from '../../words/rich-text/text-blocks.ts';

/**
 * A missing cell reads like one without content.
 */
export function cellWords(cell: RichTextNode | undefined): string {
  return chartWords(cell?.content ?? []).trim();
}

/**
 * Not trimmed here: respellTableCellNumber joins the texts of single runs, where a blank at an end
 * parts two words.
 */
export function chartWords(nodes: readonly RichTextNode[]): string {
  return semanticPlainText(nodes.map(withDigitsSet));
}

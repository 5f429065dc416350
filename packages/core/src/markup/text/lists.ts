/**
 * Lists. Bullets and numbers are variables on the elements, and the stylesheet draws them: so they move with their
 * item, and the text's bullet styles reach every level. The editor draws its lists with the same functions.
 */
import { isList, type RichTextNode } from '../../words/rich-text/record.ts';
import { type FieldTexts, resolvedInlineNodes, semanticPlainText } from '../../words/rich-text/text-blocks.ts';
import type { Declarations } from '../write.ts';

/** The bullet of lists with so many lists around them. */
export function listBullet(depth: number): string {
  return `var(--vq-bullet-${depth},var(--vq-bullet-last))`;
}

export function listNumberDeclaration(number: number): Declarations {
  return { '--vq-list-number': `'${number}.'` };
}

/**
 * Whether an item has words of its own, or anything else but lists. One without them is counted, but only its author sees
 * its bullet or number, while he is writing.
 */
export function saysSomething({ content = [] }: RichTextNode, fields?: FieldTexts): boolean {
  return content.some((block) => {
    if (block.type !== 'paragraph' && block.type !== 'heading') return !isList(block);
    return semanticPlainText(resolvedInlineNodes(block.content ?? [], fields)).trim() !== '';
  });
}

export const WITHOUT_MARK: Declarations = { '--vq-list-mark': 'none' };

/** How many digits the largest number of the text's lists has: all lists leave the same room for it. */
export function textListDigits(node: RichTextNode): number {
  const { type, content = [] } = node;
  const own = type === 'orderedList' ? String(listStart(node) + Math.max(0, content.length - 1)).length : 1;
  return content.reduce((digits, each) => Math.max(digits, textListDigits(each)), own);
}

/** The number of its first item. */
export function listStart({ attrs }: RichTextNode): number {
  const start = Number(attrs?.start ?? 1);
  return Number.isFinite(start) ? start : 1;
}

/**
 * Lists. Bullets and numbers are variables on the elements, and the stylesheet draws them: so they move with their
 * item, and the text's bullet styles reach every level. The editor draws its lists with the same functions.
 */
import type { RichTextNode } from '../../words/rich-text/record.ts';
import type { Declarations } from '../write.ts';

/** The bullet of lists with so many lists around them. */
export function listBullet(depth: number): string {
  return `var(--vq-bullet-${depth},var(--vq-bullet-last))`;
}

export function listNumberDeclaration(number: number): Declarations {
  return { '--vq-list-number': `'${number}.'` };
}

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

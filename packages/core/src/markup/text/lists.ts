/**
 * Lists. Bullets and numbers are variables on the elements, and the stylesheet draws them: so they move with their
 * item, and the text's bullet styles reach every level. The editor draws its lists with the same functions.
 */
import type { RichTextNode } from '../../words/rich-text/record.ts';
import { LIST_DIGITS_ATTRIBUTE } from '../vocabulary.ts';
import { element, type Declarations, type MarkupElement } from '../write.ts';
import { paragraphAttributes, textBlockMarkup } from './blocks.ts';
import type { RenderOptions } from './content.ts';

export function textListMarkup(list: RichTextNode, options: RenderOptions): MarkupElement {
  const { listDepth = 0, listDigits = 1 } = options;
  const isOrdered = list.type === 'orderedList';
  const start = isOrdered ? listStart(list) : 1;
  const inside = { ...options, listDepth: listDepth + 1 };
  const items = (list.content ?? []).map((item, index) => {
    const number = isOrdered ? listNumberDeclaration(start + index) : undefined;
    const blocks = (item.content ?? []).flatMap((block) => textBlockMarkup(block, inside));
    return element('li', paragraphAttributes(item, options, number), ...blocks);
  });
  if (!isOrdered) {
    return element('ul', { role: 'list', style: { '--vq-list-bullet': listBullet(listDepth) } }, ...items);
  }
  return element(
    'ol',
    {
      role: 'list',
      start: start === 1 ? undefined : start,
      [LIST_DIGITS_ATTRIBUTE]: listDigits > 1 ? listDigits : undefined,
    },
    ...items,
  );
}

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

function listStart({ attrs }: RichTextNode): number {
  const start = Number(attrs?.start ?? 1);
  return Number.isFinite(start) ? start : 1;
}

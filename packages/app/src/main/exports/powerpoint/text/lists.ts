/** Bullets and numbers of lists, and the room that they take. */
import { linesAlignToStart } from '@velmora/core/markup/text/style';
import { textListDigits } from '@velmora/core/markup/text/lists';
import type { PaintedTextStyle } from '@velmora/core/scene/node-types';
import type { RichTextNode } from '@velmora/core/words/rich-text/record';
import { colorElement, seenColor } from '../colors.ts';
import { element, type XmlElement } from '../package/elements.ts';
import { plainLook, type TextContext } from './text-options.ts';
import { DIGIT_WIDTH } from './typefaces.ts';

/** In a font that every computer has, or one as wide: any other would push the words away. Its circle is a large one. */
const BULLET_FONT = 'Arial';
const BULLETS = {
  disc: { char: '•' },
  circle: { char: '○', size: 0.6 },
  square: { char: '▪' },
} as const;

/** PowerPoint counts lists from 1 up to here. */
const LARGEST_NUMBER = 32_767;

/** Where lines don't begin at one side, a bullet stands close to its words. */
const ALIGNED_STEP = 0.9;

/** How far the lists of the text push their items in. */
export function listStep(list: RichTextNode, tree: RichTextNode, style: PaintedTextStyle): number {
  const { fontSize, listIndent } = style;
  if (!linesAlignToStart(style)) return ALIGNED_STEP * fontSize;
  if (list.type === 'bulletList') return listIndent;
  return Math.max(listIndent, (textListDigits(tree) + 1) * DIGIT_WIDTH * fontSize);
}

/** Whether PowerPoint can't count the items: then their numbers are words. */
export function spellsNumbers(start: number, count: number): boolean {
  return !Number.isInteger(start) || start < 1 || start + count - 1 > LARGEST_NUMBER;
}

/** @param depth how many lists are around this one */
export function bulletOf(context: TextContext, depth: number): XmlElement[] {
  const { bulletStyles } = context.style;
  const style = (bulletStyles[depth] ?? bulletStyles.at(-1) ?? 'disc') as keyof typeof BULLETS;
  const { char, size = 1 }: { readonly char: string; readonly size?: number } = BULLETS[style];
  return [
    markColor(context),
    ...(size === 1 ? [] : [element('a:buSzPct', { val: 100_000 * size })]),
    element('a:buFont', { typeface: BULLET_FONT }),
    element('a:buChar', { char }),
  ];
}

export function numberOf(number: number, context: TextContext): XmlElement[] {
  const typeface = numberTypeface(context);
  return [
    markColor(context),
    element('a:buFont', { typeface }),
    element('a:buAutoNum', { type: 'arabicPeriod', startAt: number === 1 ? undefined : number }),
  ];
}

/** Otherwise a mark has the colour of the first word, such as that of a link. */
function markColor({ style, roles, opacity }: TextContext): XmlElement {
  return element('a:buClr', {}, colorElement(seenColor(style.color, roles), opacity));
}

/** Numbers look like the text's plain words. */
export function numberTypeface({ style, typefaces }: TextContext): string {
  return typefaces.use(plainLook(style)).name;
}

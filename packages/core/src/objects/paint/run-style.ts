/** The colour, size and weight that a run of words is drawn with: its text's style, changed by its block and its marks. */
import { ownEntry } from '../../base/data/plain-data.ts';
import type { ColorRoles, MarkStyles, PaintedTextStyle } from '../../scene/node-types.ts';
import type { MarkName } from '../../themes/records.ts';
import {
  isMarkdownColorMark,
  isMarkdownLinkMark,
  isMarkdownWeightMark,
  sortedByNesting,
} from '../../words/rich-text/marks.ts';
import type { TextMark } from '../../words/rich-text/record.ts';
import type { ColorText } from '../records/property-values.ts';
import { boldBlockWeight, markedSizeScale } from './type-sizes.ts';

export interface StyledRun {
  readonly marks: readonly TextMark[];
  /** What its block does to its size: that of a heading. */
  readonly sizeScale: number;
  /** It stands in a heading or in the header of a table. */
  readonly boldBlock: boolean;
}

export interface RunStyle {
  readonly color: ColorText;
  readonly size: number;
  readonly weight: number;
}

export function runStyle(
  { marks, sizeScale, boldBlock }: StyledRun,
  style: Pick<PaintedTextStyle, 'color' | 'fontSize' | 'fontWeight'>,
  markStyles: MarkStyles,
  roles: ColorRoles,
): RunStyle {
  let { color } = style;
  let weight = boldBlock ? boldBlockWeight(style.fontWeight) : style.fontWeight;
  // From the outermost: what stands further in wins. Words in code look like code, whatever else they are.
  for (const mark of sortedByNesting(marks)) {
    if (typeof mark === 'string' && mark !== 'code' && marks.includes('code')) continue;
    const look = markStyles[(typeof mark === 'string' ? mark : mark.type) as MarkName];
    if (mark === 'bold') weight = boldBlockWeight(style.fontWeight);
    weight = look?.fontWeight ?? weight;
    color = look?.color ?? (mark === 'highlight' ? 'accent' : color);
    if (isMarkdownColorMark(mark)) color = mark.color;
    if (isMarkdownWeightMark(mark)) weight = mark.weight;
  }
  if (marks.some(isMarkdownLinkMark)) color = markStyles.link?.color ?? linkColor(style.color, roles);
  return { color, size: style.fontSize * sizeScale * markedSizeScale(marks), weight };
}

/** What words are written in on the plain ground of a scheme, for which its colour of links was chosen. */
const PLAIN_COLORS: ReadonlySet<ColorText> = new Set(['text', 'muted']);

/** On another ground the colour of links may not be seen at all, so they have that of the words around them there. */
export function hasSchemeLinks(textColor: ColorText): boolean {
  return PLAIN_COLORS.has(textColor);
}

/** A scheme may have a colour for links. */
export function linkColor(textColor: ColorText, roles: ColorRoles): ColorText {
  if (!hasSchemeLinks(textColor)) return textColor;
  return ownEntry(roles, 'link') === undefined ? 'text' : 'link';
}

/**
 * Marks: how a run of words looks, and where it leads. Readers and writers of words compare lists of marks, so every
 * list has one canonical form: each kind once, in a fixed order, without what can't be applied.
 */
import { isColorText } from '../../base/colors/colors.ts';
import { isAttributeText, isSpanKey, readSpanValue, spanPairs } from '../markdown/span-attributes.ts';
import type { SpanKey, SpanValues } from '../markdown/span-attributes.ts';
import type { BaselineMark } from '../markdown/tokens.ts';
import type {
  ColorMark,
  FlagMark,
  LinkMark,
  RichTextNode,
  SlantMark,
  SpanAttributesMark,
  TextMark,
  WeightMark,
} from './record.ts';

/** The marks without a value, in canonical order. */
export const VEL_MORA_MARKS: readonly FlagMark[] = [
  'superscript',
  'subscript',
  'bold',
  'italic',
  'highlight',
  'strikethrough',
  'code',
];

export type MarkNesting = 'baseline' | Exclude<FlagMark, BaselineMark> | Exclude<TextMark, FlagMark>['type'];

/** How the elements of marks enclose each other in markup, outermost first. */
const MARK_NESTING_ORDER: readonly MarkNesting[] = [
  'baseline',
  'link',
  'code',
  'bold',
  'italic',
  'highlight',
  'strikethrough',
  'color',
  'slant',
  'weight',
  'attributes',
];

export function markNesting(mark: TextMark): MarkNesting {
  if (typeof mark !== 'string') return mark.type;
  return isBaselineMark(mark) ? 'baseline' : mark;
}

export function nestingRank(kind: MarkNesting): number {
  return MARK_NESTING_ORDER.indexOf(kind);
}

export function sortedByNesting(marks: readonly TextMark[]): TextMark[] {
  return marks.toSorted((a, b) => nestingRank(markNesting(a)) - nestingRank(markNesting(b)));
}

export function isBaselineMark(mark: TextMark): mark is BaselineMark {
  return mark === 'superscript' || mark === 'subscript';
}

export function isMarkdownLinkMark(mark: TextMark): mark is LinkMark {
  return isMarkOf(mark, 'link');
}

export function isMarkdownColorMark(mark: TextMark): mark is ColorMark & { color: string } {
  return isMarkOf(mark, 'color') && mark.color !== undefined && isColorText(mark.color);
}

export function isMarkdownWeightMark(mark: TextMark): mark is WeightMark & { weight: number } {
  return isMarkOf(mark, 'weight') && readSpanValue('font-weight', String(mark.weight)) !== undefined;
}

export function isMarkdownSlantMark(mark: TextMark): mark is SlantMark & { slant: 'normal' } {
  return isMarkOf(mark, 'slant') && mark.slant === 'normal';
}

export function isMarkdownSpanAttributesMark(mark: TextMark): mark is SpanAttributesMark {
  if (!isMarkOf(mark, 'attributes') || !isAttributeText(mark.attributes)) return false;
  return spanPairs(mark.attributes).every((pair) => !isSpanKey(pair.key));
}

export function canonicalMarks(marks: readonly TextMark[]): TextMark[] {
  if (marks.length === 0) return [];
  const flags = VEL_MORA_MARKS.filter(
    (flag) => marks.includes(flag) && !(flag === 'subscript' && marks.includes('superscript')),
  );
  const color = markOf(marks, 'color');
  const weight = markOf(marks, 'weight');
  const slant = markOf(marks, 'slant');
  const attributes = marks.find(isMarkdownSpanAttributesMark);
  // Code has one weight and one slant: of these only the author's spelling stays.
  const applied = <Mark extends WeightMark | SlantMark>(mark: Mark | undefined) =>
    mark && flags.includes('code') ? mark.written && { type: mark.type, written: mark.written } : mark;
  const listed = [
    ...flags,
    color && canonicalColorMark(color),
    applied(weight && canonicalWeightMark(weight)),
    applied(slant && canonicalSlantMark(slant)),
    attributes && { type: attributes.type, attributes: attributes.attributes },
    markOf(marks, 'link'),
  ];
  return listed.filter((mark): mark is TextMark => Boolean(mark));
}

/** The mark with the value that its spelling gives, where it has one; nothing when it says nothing. */
export function canonicalColorMark(mark: ColorMark): ColorMark | undefined {
  const spelled = readSpelling('color', mark.written);
  if (spelled) return { type: 'color', ...(spelled.value && { color: spelled.value }), written: spelled.written };
  return isMarkdownColorMark(mark) ? { type: 'color', color: mark.color } : undefined;
}

export function canonicalWeightMark(mark: WeightMark): WeightMark | undefined {
  const spelled = readSpelling('font-weight', mark.written);
  if (spelled) return { type: 'weight', ...(spelled.value && { weight: spelled.value }), written: spelled.written };
  return isMarkdownWeightMark(mark) ? { type: 'weight', weight: mark.weight } : undefined;
}

export function canonicalSlantMark(mark: SlantMark): SlantMark | undefined {
  const spelled = readSpelling('font-style', mark.written);
  if (spelled) return { type: 'slant', ...(spelled.value && { slant: spelled.value }), written: spelled.written };
  return isMarkdownSlantMark(mark) ? { type: 'slant', slant: mark.slant } : undefined;
}

/** The colours of the words in the tree, in their order; a colour used twice comes twice. */
export function wordColorMarks(node: RichTextNode): string[] {
  const mark = node.marks?.find(isMarkdownColorMark);
  const inside = node.content?.flatMap(wordColorMarks) ?? [];
  return mark ? [mark.color, ...inside] : inside;
}

type ObjectMark<Type> = Extract<Exclude<TextMark, FlagMark>, { type: Type }>;

function isMarkOf<Type extends Exclude<TextMark, FlagMark>['type']>(
  mark: TextMark,
  type: Type,
): mark is ObjectMark<Type> {
  return typeof mark !== 'string' && mark.type === type;
}

function markOf<Type extends Exclude<TextMark, FlagMark>['type']>(
  marks: readonly TextMark[],
  type: Type,
): ObjectMark<Type> | undefined {
  return marks.find((mark) => isMarkOf(mark, type));
}

/** What the pairs of a spelling say, when all of them are the key's. The first pair counts. */
function readSpelling<Key extends SpanKey>(
  key: Key,
  written: string | undefined,
): { readonly written: string; readonly value: SpanValues[Key] } | undefined {
  if (written === undefined || !isAttributeText(written)) return undefined;
  const pairs = spanPairs(written);
  if (!pairs.every((pair) => pair.key === key)) return undefined;
  return { written, value: readSpanValue(key, pairs[0]?.value ?? '') };
}

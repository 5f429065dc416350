/**
 * The look of an object's words with nothing left to inherit: what the object sets, else its text style, else the
 * defaults.
 *
 * Words that don't fit their frame are shown smaller: the object then has a `fitScale`. It shrinks every length that
 * the object doesn't set itself.
 */
import type { ColorRoles, PaintedTextStyle } from '../../scene/node-types.ts';
import type { TextStyleProperties } from '../../themes/records.ts';
import { descriptorDefault } from '../catalogue/defaults.ts';
import { LIST_INDENT_PER_FONT_SIZE, PARAGRAPH_SPACING_PER_FONT_SIZE } from '../catalogue/type.ts';
import type { ObjectProperty } from '../catalogue/object-properties.ts';
import type { ObjectType } from '../object-types.ts';
import type { TextObject } from '../records/object-record.ts';
import { lineHeightFor } from './line-room.ts';
import { defaultTextColor, type ResolvedTextMetrics, type TextColorObject } from './text-colors.ts';

/** At the default scale 1, in pixels. */
const DEFAULT_QUOTE_RULE = 4;
const DEFAULT_QUOTE_GAP = 16;
const DEFAULT_RULE_WEIGHT = 2;

/** A text, a table or a shape. */
export interface StyledObject
  extends
    TextColorObject,
    Pick<
      TextObject,
      | Exclude<keyof TextStyleProperties, 'color'>
      | 'numberSpacing'
      | 'verticalAlign'
      | 'kerning'
      | 'columnCount'
      | 'columnGutter'
      | 'textStroke'
      | 'textStrokeWeight'
      | 'dropShadow'
    > {
  readonly type: ObjectType;
  readonly text?: string;
  readonly fitScale?: number;
}

/** The lengths of its text stroke and shadow are still in ems. */
export type ResolvedTextStyle = Omit<PaintedTextStyle, 'fill'>;

/**
 * Colour, columns, quotes and rules are settled here; sizes, alignment and padding come from
 * `resolvedTextMetrics`. Column count, gutter, number spacing, kerning, stroke and shadow never
 * look at the style.
 */
export function resolveTextStyleValues(
  style: TextStyleProperties = {},
  object: StyledObject,
  roles: ColorRoles,
  defaultScale: number,
): ResolvedTextStyle {
  const fitScale = object.fitScale ?? 1;
  // This has to come before the colour: on a shape with a gradient, the default colour depends on
  // where the first words stand, and so on size, alignment and padding.
  const metrics = resolvedTextMetrics(style, object, fitScale, defaultScale);
  const { fontSize, lineHeight, align, verticalAlign, paddingTop, paddingBottom } = metrics;
  const { numberSpacing, kerning, textDirection, dropShadow } = object;
  // A paint that isn't a string counts as no own colour here, so the style's colour or the default
  // takes its place.
  const ownColor = typeof object.color === 'string' ? object.color : undefined;
  // The last fallback isn't multiplied by `fitScale`, because `fontSize` already holds it unless
  // the object sets its own size. With a style size of 40 and a fit of 0.5, the size is 20 and the
  // paragraph spacing 10; scaling again would give 5.
  const spacing = (property: 'paragraphSpacing' | 'listIndent', perFontSize: number) =>
    object[property] ?? scaled(style[property], fitScale) ?? fontSize * perFontSize;

  return {
    fontFamily: object.fontFamily ?? style.fontFamily ?? textDefault('fontFamily'),
    fontStyle: object.fontStyle ?? style.fontStyle ?? textDefault('fontStyle'),
    ...(numberSpacing && { numberSpacing }),
    ...(kerning && { kerning }),
    fontSize,
    fontWeight: object.fontWeight ?? style.fontWeight ?? textDefault('fontWeight'),
    color: ownColor ?? style.color ?? defaultTextColor(object, roles, metrics, defaultScale),
    align,
    ...(textDirection && { direction: textDirection }),
    verticalAlign,
    columnCount: object.columnCount ?? textDefault('columnCount'),
    columnGutter: object.columnGutter ?? textDefault('columnGutter', defaultScale) * fitScale,
    lineHeight,
    tracking: object.tracking ?? style.tracking ?? textDefault('tracking'),
    case: object.case ?? style.case ?? textDefault('case'),
    ...textStrokeOf(object),
    ...(dropShadow && { dropShadow }),
    paddingTop,
    paddingBottom,
    paragraphSpacing: spacing('paragraphSpacing', PARAGRAPH_SPACING_PER_FONT_SIZE),
    listIndent: spacing('listIndent', LIST_INDENT_PER_FONT_SIZE),
    bulletStyles: object.bulletStyles ?? style.bulletStyles ?? textDefault('bulletStyles'),
    quoteRule: DEFAULT_QUOTE_RULE * defaultScale * fitScale,
    quoteGap: DEFAULT_QUOTE_GAP * defaultScale * fitScale,
    ruleWeight: DEFAULT_RULE_WEIGHT * defaultScale * fitScale,
  };
}

/**
 * Also called by `shownLengths`, which needs the lengths without colours. Own values pass through
 * as they are, even with a `fitScale`; that factor applies only to what comes from the style or
 * the defaults.
 */
export function resolvedTextMetrics(
  style: TextStyleProperties = {},
  object: StyledObject,
  fitScale: number,
  defaultScale: number,
): ResolvedTextMetrics {
  const startSide = object.textDirection === 'rtl' ? 'right' : 'left';
  // With more than one column the words start at the top, and even the object's own
  // `verticalAlign` is passed over.
  const hasColumns = (object.columnCount ?? textDefault('columnCount')) > 1;
  // The line height is a factor of the font size, so it takes no `fitScale`. Only an inherited one
  // goes through `lineHeightFor`, which may raise it for the script of the text.
  return {
    fontSize: object.fontSize ?? (style.fontSize ?? textDefault('fontSize', defaultScale)) * fitScale,
    lineHeight: object.lineHeight ?? lineHeightFor(object.text, style.lineHeight ?? textDefault('lineHeight')),
    align: object.align ?? style.align ?? startSide,
    verticalAlign: hasColumns ? 'top' : (object.verticalAlign ?? textDefault('verticalAlign')),
    paddingTop: object.paddingTop ?? (style.paddingTop ?? 0) * fitScale,
    paddingBottom: object.paddingBottom ?? (style.paddingBottom ?? 0) * fitScale,
  };
}

function textStrokeOf({ textStroke, textStrokeWeight = 0 }: StyledObject): Pick<ResolvedTextStyle, 'textStroke'> {
  // Written as a negation so that `NaN` is turned away along with zero and negative weights. A
  // stroke colour without a weight gives no stroke.
  if (!(textStrokeWeight > 0)) return {};
  return { textStroke: { color: textStroke ?? textDefault('textStroke'), weight: textStrokeWeight } };
}

/**
 * The defaults are those of a text, also when the object is a shape or a table. Leave out
 * `defaultScale` only for values that aren't lengths. The cast relies on the catalogue having a
 * default for the property.
 */
function textDefault<Property extends keyof TextObject & ObjectProperty>(
  property: Property,
  defaultScale = 1,
): NonNullable<TextObject[Property]> {
  return descriptorDefault('text', property, defaultScale) as NonNullable<TextObject[Property]>;
}

/**
 * Keeps `undefined` as it is so that the `??` chain goes on to the next source; a bare
 * multiplication would give `NaN`, which `??` lets through.
 */
function scaled(length: number | undefined, scale: number): number | undefined {
  return length === undefined ? undefined : length * scale;
}

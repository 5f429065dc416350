/**
 * The look of an object's words: the text style that it names, under what the object sets itself, with the colours of
 * the shown scheme.
 */
import { parseHexColor } from '../../base/colors/colors.ts';
import { ownEntry } from '../../base/data/plain-data.ts';
import { OBJECT_PROPERTY_DESCRIPTORS, type ObjectProperty } from '../../objects/catalogue/object-properties.ts';
import { resolveTextStyleValues } from '../../objects/paint/text-style-values.ts';
import type { ColorText, DropShadow, Gradient } from '../../objects/records/property-values.ts';
import type { MarkName, TextStyleProperties, ThemeTextStyle } from '../../themes/records.ts';
import type { MarkStyles, PaintedTextStyle } from '../node-types.ts';
import { fillOfColors, gradientPaint, isGradient, knownColor, paintedColor, shownColor } from './colors-and-fills.ts';
import { leaveOut, pushWarning, type NodeFrame, type ShownObjectOf } from './node-input.ts';

export type ShownWordedObject = ShownObjectOf<'text' | 'table' | 'shape'>;

export interface ResolvedText {
  /** Markdown. */
  readonly text: string;
  /** The name of the text style, where the master has it. */
  readonly styleName?: string;
  readonly style: PaintedTextStyle;
  readonly marks: MarkStyles;
}

/** Nothing for an object that has no words where it needs some. */
export function textStyleOf(object: ShownWordedObject, frame: NodeFrame): ResolvedText | undefined {
  const { id, type, text, textStyle } = object;
  if (typeof text !== 'string') {
    return leaveOut(frame, 'missing-text', { code: 'scene.missing-text', values: { id, type } }, { object });
  }
  const token = textStyle ? ownEntry(frame.context.textStyles, textStyle) : undefined;
  if (textStyle && !token) {
    const message = { code: 'scene.text-style-undeclared', values: { style: textStyle } } as const;
    pushWarning(frame, 'unknown-text-style', message, { object, property: sourceKey('textStyle') });
  }
  return {
    text,
    ...(token && { styleName: textStyle! }),
    style: paintedTextStyle(token?.properties, object, frame),
    marks: markStyles(token?.marks, object, frame),
  };
}

function paintedTextStyle(
  properties: TextStyleProperties | undefined,
  object: ShownWordedObject,
  frame: NodeFrame,
): PaintedTextStyle {
  const { colorRoles, defaultScale } = frame.context;
  const use = (property: ObjectProperty) => ({ object, property: sourceKey(property) });
  const { color, textStroke, dropShadow, ...style } = resolveTextStyleValues(
    properties,
    styledObject(object, frame),
    colorRoles,
    defaultScale,
  );
  const gradient = isGradient(object.color) ? object.color : textStroke && seeThroughPaint(color, frame);
  const stroke = textStroke && {
    color: shownColor(textStroke.color, frame, use('textStroke')),
    weight: textStroke.weight * style.fontSize,
  };
  return {
    ...style,
    color: shownColor(color, frame, use('color')),
    ...(stroke && { textStroke: stroke }),
    ...(dropShadow && {
      dropShadow: {
        ...textShadowAt(dropShadow, style.fontSize),
        color: shownColor(dropShadow.color, frame, use('dropShadow')),
      },
    }),
    ...(gradient && {
      fill: {
        ...gradientPaint(gradient, frame, use('color')),
        ...(stroke && { outline: paintedColor(stroke.color, colorRoles) }),
      },
    }),
  };
}

/**
 * The parts of a letter overlap in most fonts, so a line around them runs through it. Below the letters it doesn't show
 * unless one can see through them: then both are painted as they are for gradients, each with its own place.
 */
function seeThroughPaint(color: ColorText, { context }: NodeFrame): Gradient | undefined {
  const { a = 1 } = parseHexColor(paintedColor(color, context.colorRoles)) ?? {};
  return a < 1 ? { type: 'linear', angle: 0, stops: [{ color }, { color }] } : undefined;
}

/** A shape's shadow is that of its outline. Its words stand on the fill that it shows. */
function styledObject(object: ShownWordedObject, { context }: NodeFrame): ShownWordedObject {
  if (object.type !== 'shape') return object;
  const { dropShadow: _, ...shape } = object;
  return shape.fill
    ? { ...shape, fill: fillOfColors(shape.fill, (each) => knownColor(each, context.colorRoles)) }
    : shape;
}

/** The shadow of words, whose lengths are measured by their size, in pixels. */
function textShadowAt(shadow: DropShadow, fontSize: number): DropShadow {
  const { size, offset } = shadow;
  return { ...shadow, size: size * fontSize, offset: { x: offset.x * fontSize, y: offset.y * fontSize } };
}

function markStyles(marks: ThemeTextStyle['marks'], object: ShownWordedObject, frame: NodeFrame): MarkStyles {
  const entries = Object.entries(marks ?? {}) as [MarkName, NonNullable<MarkStyles[MarkName]>][];
  const use = { object, property: sourceKey('textStyle') };
  return Object.fromEntries(
    entries.map(([mark, style]) => {
      return [mark, style.color === undefined ? style : { ...style, color: shownColor(style.color, frame, use) }];
    }),
  );
}

export function sourceKey(property: ObjectProperty): string {
  return OBJECT_PROPERTY_DESCRIPTORS[property].sourceKey;
}

/**
 * The colour of words that nobody chose. On a shape they stand on its fill, so they take the scheme's colour for text
 * or for backgrounds, whichever reads better there.
 */
import { compositeColor, contrastRatio, type RgbaColor } from '../../base/colors/color-math.ts';
import { resolvedColor } from '../../base/colors/colors.ts';
import { polygonBounds } from '../../geometry/polygons.ts';
import type { ColorRoles, PaintedTextStyle } from '../../scene/node-types.ts';
import { descriptorDefault } from '../catalogue/defaults.ts';
import { shapePolygon, shapeTextRegion, type ShapeSettings } from '../geometry/shape-outlines.ts';
import type { ObjectType } from '../object-types.ts';
import type { ShapeObject, ShapeType, TextObject } from '../records/object-record.ts';
import type { ColorText, Fill, Frame, Paint, Point } from '../records/property-values.ts';
import { fittedBuiltInLength } from './built-in-lengths.ts';
import { gradientColorAt } from './fills.ts';

export type ResolvedTextMetrics = Pick<
  PaintedTextStyle,
  'fontSize' | 'lineHeight' | 'align' | 'verticalAlign' | 'paddingTop' | 'paddingBottom'
>;

export interface TextColorObject extends ShapeSettings, Pick<TextObject, 'textDirection'> {
  readonly type: ObjectType;
  readonly color?: Paint;
  readonly shapeType?: ShapeObject['shapeType'];
  readonly frame?: Frame;
  readonly fill?: Fill;
  readonly inset?: number;
  readonly fitScale?: number;
}

export function defaultTextColor(
  object: TextColorObject,
  roles: ColorRoles,
  metrics: ResolvedTextMetrics,
  defaultScale: number,
): ColorText {
  const fill = shapeFillBehindText(object, roles, metrics, defaultScale);
  const text = resolvedColor('text', roles);
  const background = resolvedColor('background', roles);
  if (!fill || fill === 'background' || !text || !background) return 'text';
  const behind = compositeColor(fill, background) ?? background;
  return contrastRatio(background, behind) > contrastRatio(text, behind) ? 'background' : 'text';
}

/**
 * The colour of a shape's fill where its words begin. Nothing where there is none; `background` for a gradient whose
 * shape has no frame yet.
 */
function shapeFillBehindText(
  object: TextColorObject,
  roles: ColorRoles,
  metrics: ResolvedTextMetrics,
  defaultScale: number,
): RgbaColor | 'background' | undefined {
  if (object.type !== 'shape') return undefined;
  const { frame, shapeType = 'rectangle' } = object;
  const fill = object.fill ?? (descriptorDefault('shape', 'fill') as Fill);
  if (fill.type === 'none') return undefined;
  if (fill.type === 'solid') return resolvedColor(fill.color, roles);
  if (!frame) return 'background';

  const outline = shapePolygon(shapeType, object);
  const unit = outline ? polygonBounds(outline) : { x: 0, y: 0, width: 1, height: 1 };
  const corner = { x: unit.x * frame.width, y: unit.y * frame.height };
  const painted = { width: unit.width * frame.width, height: unit.height * frame.height };
  const anchor = textAnchorPoint(object, shapeType, frame, metrics, defaultScale);
  const held = { x: -corner.x, y: -corner.y, width: frame.width, height: frame.height };
  return gradientColorAt(fill, painted, roles, held)?.({ x: anchor.x - corner.x, y: anchor.y - corner.y });
}

/** Where the words of a shape start, from the corner of its frame: the middle of their first line, or of their last. */
function textAnchorPoint(
  shape: TextColorObject,
  shapeType: ShapeType,
  frame: Frame,
  { fontSize, lineHeight, align, verticalAlign, paddingTop, paddingBottom }: ResolvedTextMetrics,
  defaultScale: number,
): Point {
  const inset = fittedBuiltInLength('shape', shape, 'inset', defaultScale);
  const box = shapeTextRegion(shapeType, shape, frame, inset);
  const halfLine = (fontSize * lineHeight) / 2;
  const side = align === 'justify' ? (shape.textDirection === 'rtl' ? 'right' : 'left') : align;
  const x = { left: box.x, center: box.x + box.width / 2, right: box.x + box.width };
  const y = {
    top: box.y + paddingTop + halfLine,
    center: box.y + paddingTop + (box.height - paddingTop - paddingBottom) / 2,
    bottom: box.y + box.height - paddingBottom - halfLine,
  };
  return { x: x[side], y: y[verticalAlign] };
}

/** What is drawn as an outline: shapes, with or without words, paths, lines and icons. */
import { resolvedColor } from '../../base/colors/colors.ts';
import { descriptorDefault } from '../../objects/catalogue/defaults.ts';
import { fittedBuiltInLength } from '../../objects/paint/built-in-lengths.ts';
import type { Fill, Trim } from '../../objects/records/property-values.ts';
import type { ColorRoles, IconNode, LineNode, Outlined, PathNode, ShapeNode, StrokeStyle } from '../node-types.ts';
import { fillFields, gradientPaint, isGradient, shadeFields, shownColor, shownFill } from './colors-and-fills.ts';
import type { FramedBase } from './media.ts';
import type { NodeBase } from './node-base.ts';
import type { NodeFrame, ObjectMeasures, PlacedLine, ShownObjectOf } from './node-input.ts';
import { shapeTextOf } from './text.ts';
import { textStyleOf } from './text-style.ts';

/**
 * Both parts start from the one stroke that `sceneNodeOf` works out. `stroke` is spread after
 * `framed`, so its keys win where both have the same.
 */
interface Outline {
  readonly framed: FramedBase;
  readonly stroke: Outlined;
}

/**
 * Gives nothing only when the shape has words and their style can't be resolved. The style is
 * resolved first, because the words are made from it.
 */
export function shapeNodeOf(
  object: ShownObjectOf<'shape'>,
  { framed, stroke }: Outline,
  frame: NodeFrame,
  measures: ObjectMeasures,
): ShapeNode | undefined {
  const { shapeType, direction, pointCount, tail, flip, cornerRadius, original } = object;
  const hasText = object.text !== undefined;
  // There are three cases. Words of its own are resolved as they are. A shape without words that
  // isn't derived is resolved with an empty text, which ends up as `emptyText`. A derived shape
  // without words, such as a repeater's copy, gets no style and so neither `text` nor `emptyText`.
  const resolved =
    hasText || original === undefined ? textStyleOf(hasText ? object : { ...object, text: '' }, frame) : undefined;
  // Only words that failed stop the shape. One without words is still drawn when its style can't
  // be resolved, just without `emptyText`.
  if (hasText && !resolved) return undefined;
  const words = resolved && shapeTextOf(object, resolved, frame, measures);

  const fill = shownFill(object.fill ?? (descriptorDefault('shape', 'fill') as Fill), frame, use(object, 'fill'));
  // Unset options are left out of the node rather than set to undefined; `pointCount` is compared
  // with undefined so that a 0 would stay. The corner radius is forced to 0 for all but
  // rectangles: an ellipse with a `cornerRadius` of 9 gets 0.
  return {
    ...framed,
    type: 'shape',
    shape: shapeType,
    ...(direction && { direction }),
    ...(pointCount !== undefined && { pointCount }),
    ...(tail && { tail: { x: tail.x, y: tail.y } }),
    ...(flip && { flip }),
    ...fillFields(fill),
    ...(isOpaqueFill(fill, frame.context.colorRoles) && { opaqueFill: true }),
    ...stroke,
    cornerRadius: shapeType === 'rectangle' ? (cornerRadius ?? 0) : 0,
    ...shadeFields(object, frame, use(object, 'drop-shadow')),
    ...(words && (hasText ? { text: words } : { emptyText: words })),
  };
}

export function pathNodeOf(object: ShownObjectOf<'path'>, { framed, stroke }: Outline, frame: NodeFrame): PathNode {
  const fill = shownFill(object.fill ?? (descriptorDefault('path', 'fill') as Fill), frame, use(object, 'fill'));
  // The default stands in for the whole trim. Unlike a line, a path has its trim in the node even
  // when nothing is cut.
  const { start, end } = object.trim ?? (descriptorDefault('path', 'trim') as Trim);
  // `strokeFill` is added beside the plain stroke fields only when the stroke is a gradient.
  return {
    ...framed,
    type: 'path',
    geometry: object.geometry,
    fillRule: object.fillRule ?? (descriptorDefault('path', 'fillRule') as PathNode['fillRule']),
    ...fillFields(fill),
    ...stroke,
    trim: { start, end },
    ...shadeFields(object, frame, use(object, 'drop-shadow')),
    ...(isGradient(object.stroke) && { strokeFill: gradientPaint(object.stroke, frame, use(object, 'stroke')) }),
  };
}

/**
 * Takes the plain base instead of a framed one: a line is placed by its two ends, and its stroke
 * is worked out here rather than by `nodeStroke`.
 */
export function lineNodeOf(object: PlacedLine, base: NodeBase, frame: NodeFrame): LineNode {
  const { connection, bend, start, end, startHeading, endHeading, capStart, capEnd, trim } = object;
  // The ends are copied into new points. A `bend` of 0 is kept, as only undefined is dropped. The
  // trim is kept only if it cuts something: 0 to 1 is dropped, 0 to 0.5 stays.
  return {
    ...base,
    type: 'line',
    ...(connection && { connection }),
    ...(bend !== undefined && { bend }),
    start: { x: start.x, y: start.y },
    end: { x: end.x, y: end.y },
    ...(startHeading && { startHeading }),
    ...(endHeading && { endHeading }),
    stroke: shownColor(object.stroke ?? (descriptorDefault('line', 'stroke') as string), frame, use(object, 'stroke')),
    strokeWeight: fittedBuiltInLength('line', object, 'strokeWeight', frame.context.defaultScale),
    strokeStyle: object.strokeStyle ?? (descriptorDefault('line', 'strokeStyle') as StrokeStyle),
    ...(capStart && { capStart }),
    ...(capEnd && { capEnd }),
    ...(trim && (trim.start > 0 || trim.end < 1) && { trim: { start: trim.start, end: trim.end } }),
    ...shadeFields(object, frame, use(object, 'drop-shadow')),
  };
}

/** The stroke of an icon counts in units of its own grid, so it grows with the icon. */
export function iconNodeOf(object: ShownObjectOf<'icon'>, framed: FramedBase, frame: NodeFrame): IconNode {
  const { icon, color, flip, strokeWeight } = object;
  // The stroke weight is taken as it is, without the `defaultScale` that lines apply to theirs.
  return {
    ...framed,
    type: 'icon',
    ...(icon && { icon }),
    color: shownColor(color ?? (descriptorDefault('icon', 'color') as string), frame, use(object, 'color')),
    strokeWeight: strokeWeight ?? (descriptorDefault('icon', 'strokeWeight') as number),
    ...(flip && { flip }),
    ...shadeFields(object, frame, use(object, 'drop-shadow')),
  };
}

/** Whether the fill hides what lies behind it. */
function isOpaqueFill(fill: Fill, roles: ColorRoles): boolean {
  if (fill.type === 'none') return false;
  // A solid fill is treated as a list of one colour, so both kinds of fill pass the same test.
  const colors = fill.type === 'solid' ? [fill.color] : fill.stops.map(({ color }) => color);
  // One translucent stop is enough to fail: alphas of 1 and 0.5 give false. A colour that can't be
  // resolved has no alpha to compare and counts as not opaque.
  return colors.every((color) => resolvedColor(color, roles)?.a === 1);
}

/**
 * Says what an issue about a colour is to point at. The property is spelled as in files, so
 * `drop-shadow` and not `dropShadow`.
 */
function use(object: ShownObjectOf<'shape' | 'path' | 'icon'> | PlacedLine, property: string) {
  return { object, property };
}

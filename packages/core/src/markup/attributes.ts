/**
 * How an object's element says what it is and where it stands.
 *
 * The place is written twice: as declarations that the browser draws by, and as attributes that pages read as numbers.
 * When an object only moves, just these change.
 */
import { colorCss } from '../base/colors/color-css.ts';
import type { PathContour, Point } from '../base/paths/contours.ts';
import { writePathData } from '../base/paths/write-path-data.ts';
import { isWholeFlatScale, WHOLE_FLAT_SCALE } from '../objects/catalogue/spatial-values.ts';
import { pointInDrawnFrame } from '../objects/geometry/scaled-records.ts';
import type { FlatNode, FramedNode, MarkStyles, Placed, PlaceholderNode } from '../scene/node-types.ts';
import { fontCss } from './fonts.ts';
import {
  FRAME_ATTRIBUTE,
  ROTATION_ATTRIBUTE,
  SCALE_ATTRIBUTE,
  TEXT_CHART_NAME_ATTRIBUTE,
  TEXT_FITS_HEIGHT_ATTRIBUTE,
  TEXT_FITS_WIDTH_ATTRIBUTE,
} from './vocabulary.ts';
import { numbers, pixels, px, svgNumber, textTransform, type Declarations } from './write.ts';

export type ObjectAttributes = Readonly<Record<`data-vq-${string}`, string | true | undefined>>;

/** The first attributes of an object's element. */
export function objectAttributes(node: FlatNode | PlaceholderNode): ObjectAttributes {
  const fades = (node.groups ?? []).filter(({ fade }) => fade !== undefined);
  return {
    'data-vq-object': node.id,
    'data-vq-type': node.type === 'placeholder' ? node.kind : node.type,
    'data-vq-locked': String(node.locked),
    'data-vq-visible': String(node.visible),
    'data-vq-original': node.original,
    'data-vq-fades': fades.length > 0 ? fades.map(({ id, fade }) => `${id}:${svgNumber(fade!)}`).join(' ') : undefined,
    ...(node.type === 'text' && {
      [TEXT_FITS_WIDTH_ATTRIBUTE]: node.fitsWidth,
      [TEXT_FITS_HEIGHT_ATTRIBUTE]: node.fitsHeight || node.runsOn ? true : undefined,
      [TEXT_CHART_NAME_ATTRIBUTE]: node.chartName,
    }),
    ...placementAttributes(node),
  };
}

/** Where the object stands, as numbers. */
export function placementAttributes(node: FlatNode | PlaceholderNode): ObjectAttributes {
  if (node.type === 'audio') return { 'data-vq-icon-position': pointText(node.iconPosition) };
  if (node.type === 'line') return { 'data-vq-start': pointText(node.start), 'data-vq-end': pointText(node.end) };
  const { x, y, width, height } = node.frame;
  return {
    [FRAME_ATTRIBUTE]: numbers(x, y, width, height),
    [ROTATION_ATTRIBUTE]: svgNumber(node.rotation),
    [SCALE_ATTRIBUTE]: node.scale && !isWholeFlatScale(node.scale) ? pointText(node.scale) : undefined,
  };
}

function pointText({ x, y }: Point): string {
  return numbers(x, y);
}

/** Where the object stands, for the browser. */
export function frameDeclarations(node: FramedNode | PlaceholderNode): Declarations {
  const { width, height } = node.frame;
  const { translate, ...placed } = placementDeclarations(node);
  return {
    translate,
    width: px(width),
    height: px(height),
    // A table is as high as its rows turn out, and turns about the middle of that.
    ...(!node.boxed && {
      'transform-origin': node.type === 'table' ? undefined : pixels(width / 2, height / 2),
    }),
    ...placed,
    display: node.visible ? undefined : 'none',
  };
}

/** What of them changes while an object of one size moves, turns, scales and fades. */
export function placementDeclarations(node: FramedNode | PlaceholderNode): Declarations {
  return {
    translate: pixels(node.frame.x, node.frame.y),
    ...(!node.boxed && { transform: placedTransform(node) }),
    opacity: svgNumber(node.opacity),
    'clip-path': node.clip && clipPath(node.clip, node.clipRule, node),
  };
}

/** The turning and scaling of an object, always in this one form: a change is a change of numbers. */
export function placedTransform({ rotation, scale = WHOLE_FLAT_SCALE }: Omit<Placed, 'frame'>): string {
  const turned = `rotate(${svgNumber(rotation)}deg)`;
  if (isWholeFlatScale(scale)) return turned;
  const factors = scale.x === scale.y ? svgNumber(scale.x) : `${svgNumber(scale.x)}, ${svgNumber(scale.y)}`;
  return `${turned} scale(${factors})`;
}

/** A clip that lies on the slide, as the object's own element must write it to stay there. */
function clipPath(
  clip: readonly PathContour[],
  rule: 'evenodd' | undefined,
  node: FramedNode | PlaceholderNode,
): string {
  const data = writePathData(clip, { precision: 3, transform: (point) => pointInFrame(point, node) });
  return `path(${rule ? 'evenodd,' : ''}'${data}')`;
}

/** The point of the slide, measured from the frame's own corner before the object is turned and scaled. */
export function pointInFrame(
  point: Point,
  { frame, rotation, scale = WHOLE_FLAT_SCALE, boxed }: Placed & BoxedNode,
): Point {
  if (boxed) return { x: point.x - frame.x, y: point.y - frame.y };
  return pointInDrawnFrame({ frame, rotation, scale }, point);
}
interface BoxedNode {
  readonly boxed?: true;
}

/** What the marks of a text look like, for the rules of the stylesheet. */
export function markVariables(marks: MarkStyles): Declarations {
  const variables: Record<string, string | undefined> = {};
  for (const [mark, style] of Object.entries(marks)) {
    if (style.fontFamily !== undefined) variables[`--vq-${mark}-font`] = fontCss(style.fontFamily);
    if (style.fontWeight !== undefined) variables[`--vq-${mark}-weight`] = svgNumber(style.fontWeight);
    if (style.color !== undefined) variables[`--vq-${mark}-color`] = colorCss(style.color);
    if (style.tracking !== undefined) variables[`--vq-${mark}-tracking`] = `${svgNumber(style.tracking)}em`;
    if (style.case !== undefined) variables[`--vq-${mark}-case`] = textTransform(style.case);
  }
  return variables;
}

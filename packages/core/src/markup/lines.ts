/**
 * Lines. They have no frame, so their element stands on the box that they paint. Only what is drawn takes the pointer,
 * not the box around it.
 */
import { colorCss } from '../base/colors/color-css.ts';
import type { PathContour, Point } from '../base/paths/contours.ts';
import { writePathData } from '../base/paths/write-path-data.ts';
import { strokePattern } from '../geometry/path-paint.ts';
import { polygonBounds } from '../geometry/polygons.ts';
import { resolveSceneLineGeometry, sceneLinePaint, type LinePaint } from '../objects/geometry/line-paint.ts';
import { lineCurrentBend, linePathContour } from '../objects/geometry/line-route.ts';
import type { Frame } from '../objects/records/property-values.ts';
import type { LineNode } from '../scene/node-types.ts';
import { objectAttributes } from './attributes.ts';
import { fittedPatternPath } from './dashes/dashed-path.ts';
import { linePattern } from './dashes/outlines.ts';
import { pointsText } from './hit-areas.ts';
import { blurFilter } from './object-root.ts';
import { shadowCastingObject } from './shadows.ts';
import { patternEndsOf } from './strokes.ts';
import type { ElementResult, ObjectDrawing, RootWriter, SceneMarkupOptions } from './types.ts';
import { element, numbers, pixels, px, svgNumber, type Declarations, type MarkupElement } from './write.ts';

/**
 * Without a paint the geometry is resolved apart, so place, attributes and box stay, and the `svg`
 * holds neither stroke nor heads.
 */
export function lineElement(node: LineNode, { context, paint: around }: ObjectDrawing): ElementResult {
  const paint = sceneLinePaint(node);
  const { paintBounds } = paint?.geometry ?? resolveSceneLineGeometry(node);
  // Shifts slide coordinates into the box's own: with a box at x 40, a point at x 55 lands at 15.
  // Stroke, heads and clip must share it, or they drift apart.
  const move = ({ x, y }: Point): Point => ({ x: x - paintBounds.x, y: y - paintBounds.y });
  const { width, height } = paintBounds;
  const heads = [paint?.startArrow ?? [], paint?.endArrow ?? []]
    .filter((head) => head.length > 0)
    .map((head) => head.map(move));
  const drawing = element(
    'svg',
    { class: 'vq-scene-line', viewBox: numbers(0, 0, width, height), 'aria-hidden': 'true' },
    paint ? lineStroke(node, paint, move, context.options) : undefined,
    ...heads.map((head) => element('polygon', { points: pointsText(head), fill: colorCss(node.stroke) })),
  );

  // The heads count by their moved points, so one that passes the edge of the box still lies
  // within the extent given to the shadow.
  const reach = polygonBounds([{ x: 0, y: 0 }, { x: width, y: height }, ...heads.flat()]);
  const root: RootWriter = (content, declarations = {}) =>
    element(
      'div',
      {
        ...objectAttributes(node),
        'data-vq-line-bend': node.connection === 'curved' ? svgNumber(lineCurrentBend(node)) : undefined,
        class: 'vq-scene-object vq-scene-line-object',
        style: { ...linePlace(node, paintBounds, move), ...declarations },
      },
      ...content,
    );
  const { dropShadow, blur } = node;
  if (dropShadow) {
    // A line has no frame, so its paint context came with the whole slide as one. The box takes
    // that place, unrotated, because the drawing is already in the box's coordinates. The blur
    // isn't set here: the context carries it along.
    const placed = { ...around, frame: paintBounds, rotation: 0 };
    return shadowCastingObject(root, placed, { declarations: {}, content: [drawing], extent: reach }, dropShadow);
  }
  return {
    element: root([drawing], { filter: blurFilter(blur) }),
  };
}

/**
 * The clip is moved like the drawing, because `path()` in a `clip-path` counts from the element's
 * own box and not from the slide. Without a clip rule the CSS default, nonzero, holds.
 */
function linePlace(node: LineNode, { x, y, width, height }: Frame, move: (point: Point) => Point): Declarations {
  const { opacity, clip, clipRule, visible } = node;
  return {
    translate: pixels(x, y),
    width: px(width),
    height: px(height),
    opacity: svgNumber(opacity),
    'clip-path':
      clip && `path(${clipRule ? 'evenodd,' : ''}'${writePathData(clip, { precision: 3, transform: move })}')`,
    display: visible ? undefined : 'none',
  };
}

function lineStroke(
  node: LineNode,
  paint: LinePaint,
  move: (point: Point) => Point,
  options: SceneMarkupOptions,
): MarkupElement | undefined {
  const { stroke, geometry } = paint;
  const pattern = strokePattern(node.strokeStyle);
  const ink = { stroke: colorCss(node.stroke), ...drawnWeight(node.strokeWeight, options.surface === 'editor') };
  const round = { 'stroke-linecap': 'round', 'stroke-linejoin': 'round' } as const;
  // No pattern, a weight of zero or no outline from `linePattern` all fall through to the plain
  // strokes below.
  const outline = pattern && node.strokeWeight > 0 && linePattern(node, paint, geometry.paintBounds);
  if (outline) {
    return fittedPatternPath(outline, pattern, { fill: 'none', ...ink, ...round }, patternEndsOf(options, node.id));
  }
  // A solid line keeps the flat ends that SVG gives by default and so stops at its end points. A
  // pattern that got no outline has round caps, as the fitted path does.
  const caps = pattern ? round : { 'stroke-linejoin': 'round' };
  if (stroke.kind === 'segment') {
    const [from, to] = [move(stroke.from), move(stroke.to)];
    return element('line', { x1: from.x, y1: from.y, x2: to.x, y2: to.y, ...ink, ...caps });
  }
  // A stroke that is neither a segment nor a contour follows the route of the geometry.
  const contour = stroke.kind === 'contour' ? stroke.contour : linePathContour(geometry.path);
  return element('path', { d: movedData(contour, move), fill: 'none', ...ink, ...caps });
}

function movedData(contour: PathContour, move: (point: Point) => Point): string {
  return writePathData([contour], { precision: 3, transform: move });
}

/** The editor draws no line thinner than a pixel, or none could be grabbed; a thinner one is as much paler. */
function drawnWeight(weight: number, isEditor: boolean) {
  // In the editor a weight of 0.25 becomes a width of 1 at opacity 0.25. From 1 on, and on other
  // surfaces, the weight stays as it is.
  return isEditor && weight < 1 ? { 'stroke-width': 1, 'stroke-opacity': weight } : { 'stroke-width': weight };
}

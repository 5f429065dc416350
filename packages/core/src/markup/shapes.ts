/**
 * Shapes, with the words that they hold. Rectangles and ellipses with a continuous stroke are the object's element
 * itself; all others lie in it, as a fill that is cut to the outline and a stroke on top.
 */
import { colorCss } from '../base/colors/color-css.ts';
import { grownRegion } from '../geometry/plane.ts';
import { flippedTextBody, shapeTextFrame } from '../objects/geometry/shape-outlines.ts';
import { shapePolygonPaint, type ShapePolygonPaint } from '../objects/geometry/shape-paint.ts';
import type { Frame } from '../objects/records/property-values.ts';
import type { ShapeNode, ShapeText } from '../scene/node-types.ts';
import { markVariables, objectAttributes } from './attributes.ts';
import type { PatternEnds } from './dashes/fitting.ts';
import { pointsText, shapeHitAreas } from './hit-areas.ts';
import { blurFilter, filterDefinitions, idSeed, objectRoot, wordsReach } from './object-root.ts';
import { shadowLayer, shadowRegion } from './shadows.ts';
import {
  borderDeclarations,
  borderWidths,
  ownBorder,
  paintDeclarations,
  patternedBoxStroke,
  patternedStrokeSvg,
  patternEndsOf,
  plainDashes,
  strokeBox,
  strokeOutlineOf,
} from './strokes.ts';
import { textContentBox } from './text/content-box.ts';
import { gradientLettersFilter, readableLetters } from './text/paint/gradient-letters.ts';
import { wordsRegion } from './text/paint/words-region.ts';
import { movesCharacters } from './text/pieces/moving-words.ts';
import { textStyleDeclarations } from './text/style.ts';
import { textMarkup } from './text/words.ts';
import type { ElementResult, ObjectBody, ObjectDrawing, PaintContext, RootWriter } from './types.ts';
import { renderedName } from './vocabulary.ts';
import { wipedContent } from './wipes.ts';
import {
  classes,
  element,
  joinedDeclarations,
  numbers,
  px,
  type Declarations,
  type Markup,
  type MarkupElement,
} from './write.ts';

/**
 * Paints the shape as a body first, then decides where that body goes. Without a layer, its
 * content and declarations go on the object's own element, blur included. With one, `layer` gets
 * the body and the `root` writer, and places the paint itself. Either way `root` appends the hit
 * areas and the words after the paint, so they lie on top of it and outside of any shadow or wipe
 * that the layer gives the paint. For that reason `shapeWords` sees to its own blur and wipe when
 * there is a layer.
 */
export function shapeElement(node: ShapeNode, drawing: ObjectDrawing): ElementResult {
  const { context, paint, layer } = drawing;
  const isEditor = context.options.surface === 'editor';
  const polygon = shapePolygonPaint(node.shape, node, node);
  const body = shapePaint(node, polygon, patternEndsOf(context.options, node.id));
  // Outside of the editor an empty text gets no element at all. The editor writes one even then,
  // from `emptyText` if the shape has no text of its own.
  const words = node.text && !node.text.empty ? node.text : isEditor ? (node.text ?? node.emptyText) : undefined;
  // `shapePaint` declares a border just for rectangles and ellipses without a patterned stroke,
  // and does so even at a weight of 0. The key therefore tells whether the paint sits on the
  // element itself or in children.
  const isBox = body.declarations['border-width'] !== undefined;
  const border = ownBorder(node);

  const attributes = {
    ...objectAttributes(node),
    class: classes(
      'vq-scene-object',
      node.shape === 'ellipse' && 'vq-shape-ellipse',
      (node.fill.color !== undefined || node.fill.image !== undefined) && 'vq-shape-filled',
      node.text && !node.text.empty && 'vq-shape-worded',
      isEditor && 'vq-shape-hits',
    ),
  };
  const around: Markup[] = [
    isEditor ? shapeHitAreas(node, polygon, border) : undefined,
    words && shapeWords(node, words, drawing, border),
  ];
  const root: RootWriter = (content, declarations) =>
    objectRoot(attributes, node)([...content, ...around], declarations);
  if (layer) {
    // The body of a continuous ellipse comes without a radius, and the class that marks an ellipse
    // is on the object's element. A layer paints on another element, so the roundness has to go
    // along with the declarations.
    const round: Declarations = isBox && node.shape === 'ellipse' ? { 'border-radius': '50%' } : {};
    return layer(root, { ...body, declarations: { ...body.declarations, ...round } });
  }
  return {
    element: root(body.content, { ...body.declarations, filter: blurFilter(paint.blur) }),
  };
}

// Paint

function shapePaint(node: ShapeNode, polygon: ShapePolygonPaint | null, ends?: PatternEnds): ObjectBody {
  if (polygon) return polygonShapePaint(node, polygon, ends);
  const { shape, frame, strokeWeight, cornerRadius } = node;
  const isEllipse = shape === 'ellipse';
  const outline = strokeOutlineOf(node);
  const color = colorCss(node.stroke);
  // With a stroke of 2 on a frame of 400 by 200, a gradient runs over 396 by 196, starting at 2,
  // 2.
  const paint = paintDeclarations(node, withinBorder(frame, borderWidths(strokeWeight, frame)[0]));
  if (!outline) {
    const border = borderDeclarations(node, color);
    const declarations = { ...paint, ...border, 'border-radius': isEllipse ? undefined : px(cornerRadius) };
    return { content: [], declarations };
  }
  // A patterned stroke is an SVG and no border, so the fill becomes a child that covers the frame,
  // with the stroke after it. The declarations stay empty, or the object's element would paint the
  // fill a second time.
  const style = { position: 'absolute', inset: 0, ...paint, 'border-radius': isEllipse ? '50%' : px(cornerRadius) };
  const fill = element('div', { class: 'vq-shape-fill', style });
  return { content: [fill, patternedBoxStroke(frame, outline, strokeBox(node), color, ends)], declarations: {} };
}

/** A gradient spans what the stroke leaves free, and its last colours go on below the stroke. */
function withinBorder({ width, height }: Frame, border: number) {
  // Borders that fill the frame may add up to more than it has: on a height of 201 the first is
  // 101, and 201 - 202 would be negative.
  const inner = { width: Math.max(0, width - 2 * border), height: Math.max(0, height - 2 * border) };
  return { box: { width, height }, region: { x: border, y: border, ...inner } };
}

/**
 * The fill's element covers the bounds of the polygon, not the frame. A gradient still belongs to
 * the frame, so that is given as seen from the bounds: bounds that start at 10, 5 put the frame at
 * -10, -5. The extent tells a shadow how far the paint goes; bodies without one are taken to fill
 * their frame.
 */
function polygonShapePaint(node: ShapeNode, polygon: ShapePolygonPaint, ends?: PatternEnds): ObjectBody {
  const { bounds, clipPath, strokeWidth } = polygon;
  const { width, height } = node.frame;
  const placement = boxDeclarations(bounds);
  const box = { width: bounds.width, height: bounds.height };
  const fill = element('div', {
    class: 'vq-shape-fill',
    style: {
      ...placement,
      'clip-path': clipPath,
      ...paintDeclarations(node, {
        box,
        region: { x: 0, y: 0, ...box },
        frame: { x: -bounds.x, y: -bounds.y, width, height },
      }),
    },
  });
  return {
    declarations: {},
    content: [fill, polygonStroke(node, polygon, placement, ends)],
    extent: grownRegion(bounds, strokeWidth),
  };
}

function polygonStroke(
  node: ShapeNode,
  polygon: ShapePolygonPaint,
  placement: Declarations,
  ends: PatternEnds | undefined,
): MarkupElement | undefined {
  if (!(node.strokeWeight > 0)) return undefined;
  const { bounds, clipPath, strokeLine, strokeWidth } = polygon;
  const color = colorCss(node.stroke);
  // Null for a continuous stroke, and also for a patterned one if the polygon's paint isn't
  // `inside`. Both go on to the plain polygon below, where `plainDashes` adds dashes that aren't
  // fitted to the corners. Its view box equals the bounds that it is placed on, so the points keep
  // the coordinates of the frame at full size.
  const outline = strokeOutlineOf(node, polygon);
  const { pattern } = strokeBox(node);
  if (outline && pattern) return patternedStrokeSvg(outline, pattern, color, 'vq-shape-stroke', ends);
  return element(
    'svg',
    {
      class: 'vq-shape-stroke',
      viewBox: numbers(bounds.x, bounds.y, bounds.width, bounds.height),
      style: { ...placement, overflow: 'visible', 'pointer-events': 'none', 'clip-path': clipPath },
      'aria-hidden': 'true',
    },
    element('polygon', {
      points: pointsText(strokeLine),
      fill: 'none',
      stroke: color,
      'stroke-width': strokeWidth,
      'stroke-linejoin': 'round',
      ...plainDashes(node.strokeStyle, strokeWidth),
    }),
  );
}

/** A box in its object, from the corner of the frame. */
export function boxDeclarations({ x, y, width, height }: Frame): Declarations {
  return { position: 'absolute', left: px(x), top: px(y), width: px(width), height: px(height) };
}

// Words

function shapeWords(
  node: ShapeNode,
  text: ShapeText,
  { context, paint, layer }: ObjectDrawing,
  border: number,
): MarkupElement {
  const { style, marks, inset } = text;
  const words = text.empty ? [] : textMarkup(text, context);
  // `shadowLayer` makes its name from the same seed with another ending, which keeps the filter of
  // the letters apart from that of their shadow.
  const name = renderedName('filter', `${idSeed(paint.scope, node.id)}\0letters`);
  const box = shapeTextFrame(node);
  const seen = reachFromWords(box, paint);
  // In the editor the region doesn't depend on the text, so it still holds while the words change.
  const reach = paint.editor ? seen : wordsRegion(text, box, seen);
  const content: Markup[] = [
    textContentBox(words, style, { unread: node.unread, more: { filter: style.fill && `url(#${name})` } }),
    style.fill && filterDefinitions(gradientLettersFilter(name, style.fill, box, reach)),
  ];
  // The blur is already on the text body or on the object's element. Left in here, it would blur
  // words with a shadow twice.
  const { blur: _, ...sharp } = paint;
  const shadow = style.dropShadow;
  // A shadow of size 4 that falls by 4, 4 adds 6 to the region at the left and top, and 10 at the
  // right and bottom.
  const shown = shadow ? shadowLayer(content, sharp, shadow, shadowRegion(reach, shadow)) : content;
  const body = element(
    'div',
    {
      class: 'vq-shape-text-body',
      // The layer of a drop shadow blurs the shape alone.
      style: { ...textBodyPlace(node, border), filter: layer && blurFilter(paint.blur) },
    },
    element(
      'div',
      {
        class: 'vq-shape-text vq-scene-text',
        style: joinedDeclarations(
          { '--vq-shape-inset': px(inset) },
          textStyleDeclarations(style),
          markVariables(marks),
          { 'font-variant-ligatures': movesCharacters(text) ? 'none' : undefined },
        ),
      },
      ...shown,
      style.fill && paint.print ? readableLetters(words, style) : undefined,
    ),
  );
  // The layer wipes the paint that it was given, and the words aren't part of that. This region is
  // measured from the corner of the frame, unlike `reach`, which starts from the words' box.
  return layer && paint.wipe ? wipedContent([body], paint.wipe, node.frame, wordsReach(paint), paint.print) : body;
}

/** Fractions of the frame as parts of the box inside of the border. */
function textBodyPlace(node: ShapeNode, border: number): Declarations {
  // CSS takes percentages of the box inside of the border, while the fractions are of the whole
  // frame. The added pixels make up for that. On a width of 400 with a border of 2, a left of 0.25
  // is 25% of 396, which is 99, less 1: 98 from the inner edge and 100 from the outer. A width of
  // 0.5 is 198 plus 2. Without a border, plain percentages remain.
  const { x, y, width, height } = flippedTextBody(node.shape, node);
  const length = (fraction: number, beyond: number) => {
    const percent = `${fraction * 100}%`;
    return beyond === 0 ? percent : `calc(${percent} + ${px(beyond)})`;
  };
  return {
    position: 'absolute',
    left: length(x, border * (2 * x - 1)),
    top: length(y, border * (2 * y - 1)),
    width: length(width, 2 * border * width),
    height: length(height, 2 * border * height),
  };
}

/** All that the words may reach, from the corner of their own box. */
function reachFromWords({ x, y }: Frame, paint: PaintContext): Frame {
  const region = wordsReach(paint);
  return { ...region, x: region.x - x, y: region.y - y };
}

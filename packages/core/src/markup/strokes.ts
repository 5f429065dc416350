/**
 * The fills and strokes that lie in an object's element, on top of its content or behind it.
 *
 * A stroke lies inside of the frame. A continuous one is a CSS border. CSS would break dashes off at corners, so a
 * patterned one is an SVG path whose dashes are fitted to the outline.
 */
import { colorCss } from '../base/colors/color-css.ts';
import { wholeCount } from '../base/numbers/rounding.ts';
import type { PathContour, Rect } from '../base/paths/contours.ts';
import { writePathData } from '../base/paths/write-path-data.ts';
import { pathContoursOnFrame, pathPaint, strokePattern, type StrokePattern } from '../geometry/path-paint.ts';
import { descriptorDefault } from '../objects/catalogue/defaults.ts';
import { sceneLinePaint } from '../objects/geometry/line-paint.ts';
import { cornerRadiusDrawn } from '../objects/geometry/shape-outlines.ts';
import { shapePolygonPaint, type ShapePolygonPaint } from '../objects/geometry/shape-paint.ts';
import { fillCss, type FillPlacement } from '../objects/paint/fills.ts';
import type { Frame, Gradient } from '../objects/records/property-values.ts';
import type { CssPaint, FlatNode, ImageNode, LineNode, StrokeStyle, TextNode } from '../scene/node-types.ts';
import { pathGeometryContours } from '../values/path-data.ts';
import { fittedPatternPath } from './dashes/dashed-path.ts';
import type { PatternEnds } from './dashes/fitting.ts';
import {
  insideBoxOutline,
  linePattern,
  maskPattern,
  pathPattern,
  polygonPattern,
  type PatternedOutline,
} from './dashes/outlines.ts';
import { blurFilter } from './object-root.ts';
import type { SceneMarkupOptions } from './types.ts';
import { STROKE_PROPERTIES } from './vocabulary.ts';
import { element, numbers, pixels, px, withDeclarations, type Declarations, type MarkupElement } from './write.ts';

/** What has a stroke layer on top: other objects draw their own outlines. */
export type StrokedBoxNode = Extract<FlatNode, { readonly type: 'text' | 'image' | 'video' | 'web-video' }>;

export function patternEndsOf({ patternEnds }: SceneMarkupOptions, id: string): PatternEnds | undefined {
  return patternEnds?.get(id) as PatternEnds | undefined;
}

// Layers

/** The stroke of a text lies on its words, so the blur of the words is the stroke's too, unless `unblurred` is asked. */
export function objectStrokeLayer(
  node: StrokedBoxNode,
  options: SceneMarkupOptions,
  unblurred?: 'unblurred',
): MarkupElement | undefined {
  const { strokeWeight = 0, strokeStyle } = node;
  if (!(strokeWeight > 0)) return undefined;
  const color = colorCss(node.stroke ?? (descriptorDefault(node.type, 'stroke') as string));
  const ends = patternEndsOf(options, node.id);
  if (node.type === 'image' && node.mask) return maskedStroke(node, color, ends);

  const filter = node.type === 'text' && !unblurred ? blurFilter(node.blur) : undefined;
  const box = strokeBox(node);
  const outline = strokeOutlineOf(node);
  if (!outline || !box.pattern) {
    const style = { ...COVERING, ...borderDeclarations(node, color) };
    return element('div', {
      class: 'vq-object-stroke',
      'aria-hidden': 'true',
      style: { ...style, 'border-radius': px(box.corner), filter },
    });
  }
  return withDeclarations(patternedBoxStroke(node.frame, outline, box, color, ends), {
    filter,
    [STROKE_PROPERTIES.weight]: px(box.width),
    [STROKE_PROPERTIES.style]: strokeStyle,
    [STROKE_PROPERTIES.radius]: box.corner > 0 ? px(box.corner) : undefined,
  });
}

/** The fill behind the words of a text. */
export function objectFillLayer({ fill, gradient, frame, blur }: TextNode): MarkupElement | undefined {
  if (!fill) return undefined;
  const { width, height } = frame;
  const style = {
    ...COVERING,
    ...paintDeclarations({ fill, gradient }, { box: { width, height } }),
    filter: blurFilter(blur),
  };
  return element('div', { class: 'vq-object-fill', 'aria-hidden': 'true', style });
}

const COVERING: Declarations = { position: 'absolute', inset: 0, 'pointer-events': 'none' };

/** A fill on the box that it is painted on; a gradient belongs to the object's frame, wherever that lies in it. */
export function paintDeclarations(
  { fill, gradient }: { readonly fill: CssPaint; readonly gradient?: Gradient | undefined },
  placement: FillPlacement,
): Declarations {
  return fillDeclarations(gradient ? { ...fill, ...fillCss(gradient, placement) } : fill);
}

/** Both are always written: an object may lie in an element that has the other. */
export function fillDeclarations({ color = 'transparent', image = 'none' }: CssPaint): Declarations {
  return { 'background-color': color, 'background-image': image };
}

/** How far the border of an object's own element moves what lies in it. */
export function ownBorder(node: FlatNode): number {
  if (node.type !== 'shape' || node.dropShadow || strokePattern(node.strokeStyle)) return 0;
  const isBox = node.shape === 'rectangle' || node.shape === 'ellipse';
  return isBox ? borderWidths(node.strokeWeight, node.frame)[0] : 0;
}

/**
 * Borders as whole pixels, as browsers draw them: they stand in the same place on every screen. Two that fill the frame
 * leave no gap between them, and don't push it wider.
 */
export function borderWidths(
  weight: number,
  { width, height }: Pick<Frame, 'width' | 'height'>,
): readonly [first: number, last: number] {
  const room = Math.min(width, height);
  if (weight * 2 >= room) return [Math.ceil(room / 2), Math.floor(room / 2)];
  const whole = wholeCount(weight);
  return [whole, whole];
}

export function borderDeclarations(
  { strokeWeight = 0, strokeStyle = 'solid', frame }: Pick<BoxNode, 'strokeWeight' | 'strokeStyle' | 'frame'>,
  color: string,
): Declarations {
  const [first, last] = borderWidths(strokeWeight, frame);
  return {
    'border-width': first === last ? px(first) : pixels(first, last, last, first),
    'border-style': strokeStyle,
    'border-top-color': color,
    'border-right-color': color,
    'border-bottom-color': color,
    'border-left-color': color,
  };
}

// Patterned strokes

export interface StrokeBox {
  readonly width: number;
  /** The middle of the stroke, from the corner of the frame. */
  readonly line: Rect;
  readonly radius: number;
  /** Of the frame. */
  readonly corner: number;
  /** Keeps a thick stroke in a frame that is narrower, or whose corners are rounder than it can follow. */
  readonly clip: string | undefined;
  readonly pattern: StrokePattern | null;
}

type BoxNode = Extract<FlatNode, { readonly type: 'text' | 'image' | 'video' | 'web-video' | 'shape' }>;

export function strokeBox(node: BoxNode, width: number = node.strokeWeight ?? 0): StrokeBox {
  const corner = 'cornerRadius' in node && !isEllipse(node) ? node.cornerRadius : 0;
  const drawn = cornerRadiusDrawn(corner, node.frame);
  const { box, radius } = insideBoxOutline(node.frame, width, corner);
  const leavesFrame = width > Math.min(node.frame.width, node.frame.height) || (drawn > 0 && drawn <= width / 2);
  return {
    width,
    line: box,
    radius,
    corner,
    clip: leavesFrame ? `inset(0px round ${isEllipse(node) ? '50%' : px(drawn)})` : undefined,
    pattern: strokePattern(node.strokeStyle),
  };
}

function isEllipse(node: BoxNode): boolean {
  return node.type === 'shape' && node.shape === 'ellipse';
}

/** What the dashes of an object are fitted to, as if it were drawn whole; null for a continuous stroke or none. */
export function strokeOutlineOf(node: FlatNode, polygon?: ShapePolygonPaint | null): PatternedOutline | null {
  if (!('strokeWeight' in node) || !node.strokeWeight || !strokePattern(node.strokeStyle)) return null;
  const { strokeWeight: weight } = node;
  switch (node.type) {
    case 'line':
      return wholeLinePattern(node);
    case 'path':
      return pathPattern(weight, pathPaint(node.geometry, node.frame, undefined, node.strokeStyle).stroke);
    case 'image':
      if (node.mask) return maskPattern(maskOnFrame(node.mask, node.frame), weight);
      break;
    case 'shape': {
      const paint = polygon ?? shapePolygonPaint(node.shape, node, node);
      if (paint) return paint.inside ? polygonPattern(paint.strokeLine, paint.strokeWidth) : null;
      break;
    }
    case 'table':
    case 'icon':
      return null;
  }
  const { box, outline } = insideBoxOutline(node.frame, weight, strokeBox(node).corner);
  return { outline: isEllipse(node) ? { kind: 'ellipse', box } : outline(), weight };
}

function wholeLinePattern(node: LineNode): PatternedOutline | null {
  const { trim: _, ...whole } = node;
  const paint = sceneLinePaint(whole);
  if (!paint) return null;
  const isFollowed = paint.stroke.kind !== 'contour' || paint.stroke.along;
  return linePattern(whole, isFollowed ? paint : { ...paint, stroke: { kind: 'path' } }, paint.geometry.paintBounds);
}

/** A patterned stroke in a box of one pixel at the corner of the frame, which it runs out of. */
export function patternedStrokeSvg(
  patterned: PatternedOutline,
  pattern: StrokePattern,
  color: string,
  className: string,
  ends?: PatternEnds,
): MarkupElement {
  const paint = {
    fill: 'none',
    stroke: color,
    'stroke-width': patterned.weight,
    'stroke-linejoin': 'miter',
    'stroke-linecap': 'round',
  };
  return element(
    'svg',
    {
      class: className,
      'aria-hidden': 'true',
      style: {
        position: 'absolute',
        left: 0,
        top: 0,
        width: '1px',
        height: '1px',
        overflow: 'visible',
        'pointer-events': 'none',
      },
    },
    fittedPatternPath(patterned, pattern, paint, ends),
  );
}

/** The same for a box, as the stroke layer of its object. */
export function patternedBoxStroke(
  { width, height }: Frame,
  outline: PatternedOutline,
  { pattern, clip }: StrokeBox,
  color: string,
  ends?: PatternEnds,
): MarkupElement {
  const stroke = patternedStrokeSvg(outline, pattern!, color, 'vq-object-stroke', ends);
  return clip ? withDeclarations(stroke, { width: px(width), height: px(height), 'clip-path': clip }) : stroke;
}

// Masks

function maskOnFrame(mask: string, { width, height }: Frame): readonly PathContour[] {
  return pathContoursOnFrame(pathGeometryContours(mask), { x: 0, y: 0, width, height });
}

/** As a style's `clip-path`. */
export function maskClipPath(mask: string, frame: Frame): string {
  return `path('${maskData(mask, frame)}')`;
}

function maskData(mask: string, frame: Frame): string {
  return writePathData(maskOnFrame(mask, frame), { precision: 3 });
}

/** Drawn twice as wide on the outline: the clip takes the outer half. Where dashes fit inside, they need no more. */
function maskedStroke(node: ImageNode, color: string, ends: PatternEnds | undefined): MarkupElement {
  const { frame, strokeWeight = 0, strokeStyle } = node;
  const mask = node.mask!;
  const clip = maskClipPath(mask, frame);
  const pattern = strokePattern(strokeStyle);
  const outline = strokeOutlineOf(node);
  const { width, height } = frame;
  if (outline && pattern) {
    const stroke = patternedStrokeSvg(outline, pattern, color, 'vq-object-stroke', ends);
    return withDeclarations(stroke, { width: px(width), height: px(height), 'clip-path': clip });
  }
  return element(
    'svg',
    {
      class: 'vq-object-stroke',
      viewBox: numbers(0, 0, width, height),
      'aria-hidden': 'true',
      style: { ...COVERING, overflow: 'visible', 'clip-path': clip },
    },
    element('path', {
      d: maskData(mask, frame),
      fill: 'none',
      stroke: color,
      'stroke-width': strokeWeight * 2,
      'stroke-linejoin': 'round',
      ...plainDashes(strokeStyle, strokeWeight * 2),
    }),
  );
}

/** Dashes that are fitted to nothing, for strokes that are cut anyway. Their ends are round: a dot has nothing else. */
export function plainDashes(style: StrokeStyle | undefined, weight: number): PlainDashes {
  const pattern = strokePattern(style);
  if (!pattern) return {};
  return { 'stroke-dasharray': numbers(pattern.dash * weight, pattern.gap * weight), 'stroke-linecap': 'round' };
}

interface PlainDashes {
  readonly 'stroke-dasharray'?: string;
  readonly 'stroke-linecap'?: string;
}

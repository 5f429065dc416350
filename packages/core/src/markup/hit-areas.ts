/**
 * What the pointer finds of a shape on the editor's canvas: its outline, a little wider than it is drawn, and its body
 * where that is filled. The stylesheet makes them invisible and decides which of the two takes the pointer.
 */
import type { Point } from '../base/paths/contours.ts';
import { cornerRadiusDrawn, flippedPoint, shapePolygon } from '../objects/geometry/shape-outlines.ts';
import type { ShapePolygonPaint } from '../objects/geometry/shape-paint.ts';
import type { ShapeNode } from '../scene/node-types.ts';
import { strokeBox } from './strokes.ts';
import { element, numbers, px, svgNumber, type Declarations, type MarkupElement } from './write.ts';

/** The band around an outline is 4 pixels of the screen wide on each side, and the smallest view shows a tenth. */
const HIT_MARGIN = 40;

/** `border` is how far the element's own border moves what lies in it. */
export function shapeHitAreas(node: ShapeNode, polygon: ShapePolygonPaint | null, border: number): MarkupElement {
  const { frame, strokeWeight } = node;
  const reach = HIT_MARGIN + strokeWeight;
  const [width, height] = [frame.width + 2 * reach, frame.height + 2 * reach];
  return element(
    'svg',
    {
      class: 'vq-shape-hit',
      viewBox: numbers(-reach, -reach, width, height),
      style: { left: px(-reach - border), top: px(-reach - border), width: px(width), height: px(height) },
      'aria-hidden': 'true',
    },
    ...(polygon ? polygonAreas(node, polygon) : boxAreas(node)),
  );
}

function polygonAreas({ shape, frame, flip, ...settings }: ShapeNode, paint: ShapePolygonPaint): MarkupElement[] {
  const outline = shapePolygon(shape, settings)!.map((point) => {
    const { x, y } = flippedPoint(flip, point);
    return { x: x * frame.width, y: y * frame.height };
  });
  const points = pointsText(paint.strokeLine);
  const drawn = { '--vq-hit-stroke': px(paint.strokeWidth) };
  const line = (style?: Declarations) => element('polygon', { class: 'vq-shape-hit-line', points, style });
  return [
    element('polygon', { class: 'vq-shape-hit-body', points: pointsText(outline) }),
    // A stroke that is drawn on the outline shows its inner half; the thin band lies on both sides of it.
    ...(paint.inside ? [line(drawn)] : [line({ ...drawn, 'clip-path': `${paint.clipPath} fill-box` }), line()]),
  ];
}

function boxAreas(node: ShapeNode): MarkupElement[] {
  const { width, height } = node.frame;
  const { line, radius } = strokeBox(node);
  const style = { '--vq-hit-stroke': px(node.strokeWeight) };
  if (node.shape === 'ellipse') {
    const ellipse = { cx: width / 2, cy: height / 2 };
    return [
      element('ellipse', { class: 'vq-shape-hit-body', ...ellipse, rx: width / 2, ry: height / 2 }),
      element('ellipse', { class: 'vq-shape-hit-line', ...ellipse, rx: line.width / 2, ry: line.height / 2, style }),
    ];
  }
  const corner = cornerRadiusDrawn(node.cornerRadius, node.frame);
  return [
    element('rect', { class: 'vq-shape-hit-body', width, height, rx: corner }),
    element('rect', { class: 'vq-shape-hit-line', ...line, rx: radius, style }),
  ];
}

/** Corners as SVG lists them. */
export function pointsText(points: readonly Point[]): string {
  return points.map(({ x, y }) => `${svgNumber(x)},${svgNumber(y)}`).join(' ');
}

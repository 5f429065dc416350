/**
 * How far objects paint: their frame, with whatever leaves it. Long words that run on past their line aren't counted,
 * since only a page knows them.
 */
import { enclosing, grownRegion } from '../geometry/plane.ts';
import { pathPaint } from '../geometry/path-paint.ts';
import { shapeTextFrame } from '../objects/geometry/shape-outlines.ts';
import { shapePolygonPaint } from '../objects/geometry/shape-paint.ts';
import type { DropShadow, Frame } from '../objects/records/property-values.ts';
import { ownFrame, wordsBox } from '../scene/advice/backdrop/places.ts';
import type { FramedNode, ShapeNode, TextNode } from '../scene/node-types.ts';
import { shadowRegion } from './shadows.ts';

/** From the corner of its frame, before the object is turned and scaled. */
export function objectInk(node: FramedNode): Frame {
  const { blur } = node;
  const frame = ownFrame(node);
  switch (node.type) {
    case 'text':
      return withLooks(enclosing(frame, textInk(node)), blur, node.style.dropShadow);
    case 'shape':
      return withLooks(enclosing(frame, shapeInk(node)), blur, node.dropShadow);
    case 'path': {
      const { box } = pathPaint(node.geometry, node.frame, node.trim, node.strokeStyle);
      return withLooks(grownRegion(box, node.strokeWeight / 2), blur, node.dropShadow);
    }
    default:
      return withLooks(frame, blur, 'dropShadow' in node ? node.dropShadow : undefined);
  }
}

/** Letters on a path stand up from it, or hang down where it runs back. */
function textInk(node: TextNode): Frame {
  const { textPath, frame, style } = node;
  return textPath ? grownRegion(pathPaint(textPath.geometry, frame).box, style.fontSize) : wordsBox(node);
}

function shapeInk(node: ShapeNode): Frame {
  const { text } = node;
  const outline = shapePolygonPaint(node.shape, node, node)?.bounds ?? ownFrame(node);
  if (!text || text.empty) return outline;
  const frame = shapeTextFrame(node);
  const words = withLooks(wordsBox({ ...text, frame }), undefined, text.style.dropShadow);
  return enclosing(outline, { ...words, x: words.x + frame.x, y: words.y + frame.y });
}

function withLooks(box: Frame, blur: number | undefined, shadow: DropShadow | undefined): Frame {
  if (shadow) return shadowRegion(box, shadow, blur);
  return blur ? grownRegion(box, 3 * blur) : box;
}

/** One object of a slide as a shape of PowerPoint. */
import { polygonBounds } from '@velmora/core/geometry/polygons';
import { linePathContour, linePathExtent, linePoints } from '@velmora/core/objects/geometry/line-route';
import {
  cornerRadiusDrawn,
  flippedPoint,
  shapePolygon,
  shapeTextFrame,
} from '@velmora/core/objects/geometry/shape-outlines';
import type { Frame } from '@velmora/core/objects/records/property-values';
import type { LineNode, PathNode, SceneNode, ShapeNode, ShapeText, TextNode } from '@velmora/core/scene/node-types';
import { pathGeometryContours } from '@velmora/core/values/path-data';
import { shownFillColor, solidFill } from './colors.ts';
import { objectShapeName } from './element-names.ts';
import { addShape, type SlideContext } from './export-context.ts';
import { contoursGeometry, presetGeometry } from './media/custom-geometry.ts';
import { outlineOf } from './outlines.ts';
import { element, type XmlElement } from './package/elements.ts';
import { place } from './package/shape-tree.ts';
import { bodyProperties, type TextContext } from './text/text-options.ts';
import { writtenText } from './text/rich-text.ts';
import { angleUnits, fractionUnits } from './units.ts';

/** Adds what the object becomes. Kinds that PowerPoint has no form for add nothing. */
export function addSlideObject(node: SceneNode, slide: SlideContext): void {
  switch (node.type) {
    case 'text':
      return addText(node, slide);
    case 'shape':
      return addShapeObject(node, slide);
    case 'path':
      return addPath(node, slide);
    case 'line':
      return addLine(node, slide);
    default:
  }
}

interface ShapeParts {
  readonly node: TextNode | ShapeNode | PathNode | LineNode;
  readonly frame: Frame;
  readonly geometry: XmlElement;
  readonly words?: XmlElement | undefined;
}

function addParts({ node, frame, geometry, words }: ShapeParts, slide: SlideContext): void {
  const { units } = slide.deck;
  const { colorRoles } = slide.scene;
  const [x, y, width, height] = [frame.x, frame.y, frame.width, frame.height].map(units.emu) as [
    number,
    number,
    number,
    number,
  ];
  const turn = 'rotation' in node ? angleUnits(node.rotation) : 0;
  const fill = 'fill' in node ? shownFillColor(node, colorRoles) : undefined;
  addShape(slide, objectShapeName(node.id), (shape) =>
    element(
      'p:sp',
      {},
      element(
        'p:nvSpPr',
        {},
        element('p:cNvPr', { id: shape, name: node.id, hidden: node.visible ? undefined : true }),
        element('p:cNvSpPr', { txBox: node.type === 'text' ? true : undefined }),
        element('p:nvPr'),
      ),
      element(
        'p:spPr',
        {},
        place({ x, y, width, height }, { rot: turn || undefined }),
        geometry,
        solidFill(fill, node.opacity),
        outlineOf(node, colorRoles, units),
      ),
      words,
    ),
  );
}

// Words

function addText(node: TextNode, slide: SlideContext): void {
  const { frame, inset = 0 } = node;
  const room = { x: inset, y: inset, width: frame.width - 2 * inset, height: frame.height - 2 * inset };
  addParts({ node, frame, geometry: presetGeometry('rect'), words: wordsOf(node, node, room, slide) }, slide);
}

/** @param room for the words, from the corner of the frame */
function wordsOf(
  node: TextNode | ShapeNode,
  { content, empty, fields, style }: TextNode | ShapeText,
  room: Frame,
  slide: SlideContext,
): XmlElement {
  const { colorRoles: roles, fonts, locale } = slide.scene;
  const context: TextContext = { style, roles, fonts, locale, opacity: node.opacity, units: slide.deck.units };
  const { paragraphs, layout } = writtenText(empty ? '' : content, fields, context);
  slide.layouts.set(objectShapeName(node.id), layout);
  const lines = paragraphs.length > 0 ? paragraphs : [element('a:p')];
  return element('p:txBody', {}, bodyProperties(node.frame, room, context), element('a:lstStyle'), lines);
}

// Shapes and lines

function addShapeObject(node: ShapeNode, slide: SlideContext): void {
  const { frame, text } = node;
  const words = text && !text.empty ? wordsOf(node, text, shapeTextFrame(node), slide) : undefined;
  addParts({ node, frame, geometry: shapeGeometry(node, slide), words }, slide);
}

function shapeGeometry(node: ShapeNode, { deck }: SlideContext): XmlElement {
  const { frame, flip } = node;
  const polygon = shapePolygon(node.shape, node);
  if (polygon) {
    const points = polygon.map((point) => flippedPoint(flip, point));
    return contoursGeometry([{ closed: true, points }], ...unitPath(frame, deck));
  }
  if (node.shape === 'ellipse') return presetGeometry('ellipse');
  const corner = cornerRadiusDrawn(node.cornerRadius, frame) / Math.min(frame.width, frame.height);
  return corner > 0 ? presetGeometry('roundRect', { adj: fractionUnits(corner) }) : presetGeometry('rect');
}

function addPath(node: PathNode, slide: SlideContext): void {
  const { frame } = node;
  const geometry = contoursGeometry(pathGeometryContours(node.geometry), ...unitPath(frame, slide.deck));
  addParts({ node, frame, geometry }, slide);
}

/** For points that are fractions of the frame. */
function unitPath({ width, height }: Frame, { units }: SlideContext['deck']) {
  const [w, h] = [units.emu(width), units.emu(height)];
  return [{ w, h }, ({ x, y }: { x: number; y: number }) => ({ x: x * w, y: y * h })] as const;
}

function addLine(node: LineNode, slide: SlideContext): void {
  const { units } = slide.deck;
  const path = linePoints(node);
  const bounds = polygonBounds([...linePathExtent(path)]);
  const frame = { ...bounds, width: Math.max(1, bounds.width), height: Math.max(1, bounds.height) };
  const size = { w: units.emu(frame.width), h: units.emu(frame.height) };
  const geometry = contoursGeometry([linePathContour(path)], size, ({ x, y }) => {
    return { x: units.emu(x - frame.x), y: units.emu(y - frame.y) };
  });
  addParts({ node, frame, geometry }, slide);
}

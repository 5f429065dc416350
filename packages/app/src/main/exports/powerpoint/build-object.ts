/** One object of a slide as a shape of PowerPoint. */
import { text as texts } from '@velmora/core/interface/text/current-text';
import { polygonBounds } from '@velmora/core/geometry/polygons';
import { linePathContour, linePathExtent, linePoints } from '@velmora/core/objects/geometry/line-route';
import {
  cornerRadiusDrawn,
  flippedPoint,
  shapePolygon,
  shapeTextFrame,
} from '@velmora/core/objects/geometry/shape-outlines';
import type { Frame } from '@velmora/core/objects/records/property-values';
import { standsInScene3dLayer } from '@velmora/core/scene/built-scene';
import type {
  FlatNode,
  LineNode,
  PathNode,
  SceneNode,
  ShapeNode,
  ShapeText,
  TableNode,
  TextNode,
} from '@velmora/core/scene/node-types';
import { masterObject } from '@velmora/core/scene/slide-facts';
import { pathGeometryContours } from '@velmora/core/values/path-data';
import { addBlendedObject } from './blended-objects.ts';
import { shownFillColor, solidFill } from './colors.ts';
import { addEffectPicture } from './effect-pictures.ts';
import { unsupportedEffects } from './effect-warnings.ts';
import { objectShapeName } from './element-names.ts';
import { addShape, type SlideContext, warnAbout } from './export-context.ts';
import { areaFill } from './gradients.ts';
import { wordLinkElement } from './links.ts';
import { contoursGeometry, presetGeometry, roundedGeometry } from './media/custom-geometry.ts';
import { addAudio, addVideo, addWebVideo } from './media/media-elements.ts';
import { addIcon, addImage } from './media/pictures.ts';
import { outlineOf } from './outlines.ts';
import { element, type XmlElement } from './package/elements.ts';
import { titleCopy, titleOf } from './package/groups-and-title.ts';
import { place } from './package/shape-tree.ts';
import { addPaintedObject } from './painted-objects.ts';
import { isLegendName, shownLegendName } from './text/legend-names.ts';
import { standsOnOneLine } from './text/one-line-labels.ts';
import { writtenText } from './text/rich-text.ts';
import { addTable } from './text/tables.ts';
import { bodyProperties, type TextContext } from './text/text-options.ts';
import { isWordlessText } from './text/wordless.ts';
import { angleUnits, fractionUnits } from './units.ts';

/**
 * The object in two forms: what is written as a shape goes by node, while the pictures of effects
 * and painted objects are made from drawn.
 */
export interface PreparedNode {
  /** With nothing that PowerPoint has no word for. */
  readonly node: SceneNode;
  /** As the slide paints it. */
  readonly drawn: SceneNode;
  /** The 3D layer shows its words, which are here to be found and read. */
  readonly isModeled: boolean;
}

/** Adds what the object becomes. What stands in the 3D layer adds nothing but its words. */
export async function addSlideObject({ node, drawn, isModeled }: PreparedNode, slide: SlideContext): Promise<void> {
  // Text passes even when it stands in the 3D layer, because isFlat lets it through. Text without
  // words is dropped unless it is modeled.
  if (!isFlat(node) || node.clipSource || (node.type === 'text' && !isModeled && isWordlessText(node))) return;
  // Hidden objects stay shapes, and modeled words must not be painted, as the 3D layer shows them
  // already.
  const mayBePicture = node.visible && !isModeled;
  // Blending is tried first, since its picture has to include what lies behind. A true answer may
  // also mean that a later member of the group brings the picture, but the title's words are added
  // here all the same.
  if (mayBePicture && (await addBlendedObject(node, slide))) return addPaintedTitle(node, slide);
  if (mayBePicture && (await addEffectPicture(drawn, node, slide))) return;
  const warn = warnAbout(node, slide);
  // Reached when neither picture was made, so the effects that PowerPoint lacks are really lost
  // and have to be told.
  if (mayBePicture) for (const sentence of unsupportedEffects(node)) warn(sentence);
  const painted = isModeled ? undefined : await addPaintedObject(drawn, node, slide);
  if (painted === 'painted') addPaintedTitle(node, slide);
  // Any answer means that the object is done with, but words are added for the title just where it
  // says that it was painted.
  if (painted) return;
  switch (node.type) {
    case 'text':
      return addText(node, slide, isModeled);
    case 'shape':
      return addShapeObject(node, slide);
    case 'path':
      return addPath(node, slide);
    case 'line':
      return addLine(node, slide);
    case 'table':
      return addTable(node, slide, textContext(node, node, slide));
    case 'icon':
      return addIcon(node, slide);
    case 'image':
      return addImage(node, slide);
    case 'video':
      return addVideo(node, slide);
    case 'audio':
      return addAudio(node, slide);
    case 'web-video':
      return addWebVideo(node, slide);
  }
}

/**
 * Text counts as flat wherever it stands, so that the words of the 3D layer reach addText.
 */
const isFlat = (node: SceneNode): node is FlatNode => node.type === 'text' || !standsInScene3dLayer(node);

interface ShapeParts {
  readonly node: TextNode | ShapeNode | PathNode | LineNode;
  readonly frame: Frame;
  readonly geometry: XmlElement;
  readonly words?: XmlElement | undefined;
}

/**
 * The common end of texts, shapes, paths and lines. The frame is given apart from the node because
 * a line's is worked out from its route.
 */
function addParts({ node, frame, geometry, words }: ShapeParts, slide: SlideContext): void {
  const { units } = slide.deck;
  const { colorRoles } = slide.scene;
  // The function is handed to map bare, so it also receives the index and the array and has no
  // object of its own; it must ignore the one and do without the other.
  const [x, y, width, height] = [frame.x, frame.y, frame.width, frame.height].map(units.emu) as [
    number,
    number,
    number,
    number,
  ];
  // Lines have no rotation, and a turn of 0 is not written.
  const turn = 'rotation' in node ? angleUnits(node.rotation) : 0;
  const fill = 'fill' in node ? areaFill(node, colorRoles, node.opacity, { box: frame }) : solidFill(undefined);
  // The name given here is also the key under which wordsOf files the layout, so both must come
  // from objectShapeName.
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
        fill,
        outlineOf(node, colorRoles, units),
      ),
      words,
    ),
  );
}

// Words

function addText(node: TextNode, slide: SlideContext, isModeled: boolean): void {
  const { frame, inset = 0, empty, textPath } = node;
  if (textPath && !empty) warnAbout(node, slide)(texts.pptx.textPath);
  // Counted from the frame's corner and not from the slide's: a frame 400 wide with an inset of 10
  // leaves 380 from 10 on.
  const room = { x: inset, y: inset, width: frame.width - 2 * inset, height: frame.height - 2 * inset };
  // Modeled words stay in the file but can't be seen, or they would show twice, over those of the
  // 3D layer.
  const shown = isModeled ? { ...node, opacity: 0 } : node;
  addParts({ node: shown, frame, geometry: presetGeometry('rect'), words: wordsOf(shown, node, room, slide) }, slide);
}

/** @param room for the words, from the corner of the frame */
function wordsOf(
  node: TextNode | ShapeNode,
  words: TextNode | ShapeText,
  room: Frame,
  slide: SlideContext,
): XmlElement {
  // The node gives opacity and fill, the words give style, marks and fields. For a text object the
  // two are the same object but for the opacity of modeled words.
  const context = textContext(node, words, slide);
  const isLegend = node.type === 'text' && isLegendName(node);
  const content = isLegend ? shownLegendName(node) : words.content;
  const { paragraphs, layout } = writtenText(words.empty ? '' : content, context);
  // Kept for the slide under the shape's name. addPaintedTitle passes a map of its own so that its
  // copy leaves no entry here.
  slide.layouts.set(objectShapeName(node.id), layout);
  const isOneLine = node.type === 'text' && (isLegend || node.fitsWidth === true || standsOnOneLine(node));
  const body = bodyProperties(node.frame, room, context, isOneLine);
  // A text body must have at least one paragraph, so an empty one stands in where there are none.
  return element('p:txBody', {}, body, element('a:lstStyle'), paragraphs.length > 0 ? paragraphs : [element('a:p')]);
}

type Words = Pick<TextNode, 'style' | 'marks' | 'fields'>;

function textContext(node: TextNode | ShapeNode | TableNode, words: Words, slide: SlideContext): TextContext {
  const { deck, joined, scene } = slide;
  const { style, marks, fields } = words;
  const warn = warnAbout(node, slide);
  const isFilled = 'fill' in node && (node.gradient !== undefined || shownFillColor(node, scene.colorRoles));
  // Words over a fill that are both half seen through look different in PowerPoint, where each is
  // faded by itself. At 0, as for modeled words, there is nothing to see and nothing to tell.
  if (node.opacity > 0 && node.opacity < 1 && isFilled) {
    warn(texts.pptx.fadedWords);
  }
  return {
    style,
    marks,
    fields,
    roles: scene.colorRoles,
    locale: scene.locale,
    opacity: node.opacity,
    units: deck.units,
    typefaces: deck.typefaces,
    tellsSlideNumber: masterObject(joined.slide, node.id) && fields?.['slide-number'] === String(slide.number),
    linkElement: (link) => wordLinkElement(link, deck.slidePaths),
    warn,
  };
}

/** A picture has no words, and PowerPoint finds a slide by those of its title. */
function addPaintedTitle(node: FlatNode, slide: SlideContext): void {
  // Any other object is left as a picture without words.
  if (titleOf(slide.joined, slide.deck.join)?.id !== node.id) return;
  // The usual functions write into lists of their own here, so the shape can be turned into a
  // title copy before it joins the slide. The rest of the context is shared, so warnings are still
  // reported.
  const aside: SlideContext = { ...slide, shapes: [], layouts: new Map() };
  if (node.type === 'text') addText(node, aside, false);
  if (node.type === 'shape') addShapeObject(node, aside);
  slide.shapes.push(...aside.shapes.map((shape) => titleCopy(shape, node.id)));
}

// Shapes and lines

function addShapeObject(node: ShapeNode, slide: SlideContext): void {
  const { frame, text } = node;
  // An empty text gives no text body at all, which also lets shapeGeometry choose PowerPoint's own
  // shapes.
  const words = text && !text.empty ? wordsOf(node, text, shapeTextFrame(node), slide) : undefined;
  addParts({ node, frame, geometry: shapeGeometry(node, slide), words }, slide);
}

/**
 * Polygons go first, then plain rectangles, and then rounded shapes and ellipses, which are drawn
 * as outlines of our own if they hold words.
 */
function shapeGeometry(node: ShapeNode, { deck }: SlideContext): XmlElement {
  const { frame, flip } = node;
  const polygon = shapePolygon(node.shape, node);
  if (polygon) {
    // Flipped while the points are still fractions of the frame, before unitPath turns them into
    // lengths.
    const points = polygon.map((point) => flippedPoint(flip, point));
    return contoursGeometry([{ closed: true, points }], ...unitPath(frame, deck));
  }
  const corner = cornerRadiusDrawn(node.cornerRadius, frame);
  // An ellipse is treated as a box whose corners reach the middle of its sides. A corner of 0
  // gives false, and so a plain rectangle.
  const radii =
    node.shape === 'ellipse' ? { x: frame.width / 2, y: frame.height / 2 } : corner > 0 && { x: corner, y: corner };
  if (!radii) return presetGeometry('rect');
  // PowerPoint keeps words out of the corners of its own shapes, where ours have their place.
  if (node.text && !node.text.empty) return roundedGeometry(frame, radii, deck.units.emu);
  if (node.shape === 'ellipse') return presetGeometry('ellipse');
  // PowerPoint measures the corner against the shorter side: a radius of 20 on 200 by 100 is 0.2.
  return presetGeometry('roundRect', { adj: fractionUnits(corner / Math.min(frame.width, frame.height)) });
}

function addPath(node: PathNode, slide: SlideContext): void {
  const { frame, trim } = node;
  // The contours below are made from the whole geometry, so the trimmed ends appear again and the
  // user is told.
  if (trim.start > 0 || trim.end < 1) warnAbout(node, slide)(texts.pptx.pathTrim);
  const geometry = contoursGeometry(pathGeometryContours(node.geometry), ...unitPath(frame, slide.deck));
  addParts({ node, frame, geometry }, slide);
}

/** For points that are fractions of the frame. */
function unitPath({ width, height }: Frame, { units }: SlideContext['deck']) {
  // Returns the size of the path's own grid and the function that puts a point on it, to be spread
  // as the last two arguments of contoursGeometry. With 1 by 1 as the whole frame, a point at 0.5
  // lands at half the width.
  const [w, h] = [units.emu(width), units.emu(height)];
  return [{ w, h }, ({ x, y }: { x: number; y: number }) => ({ x: x * w, y: y * h })] as const;
}

function addLine(node: LineNode, slide: SlideContext): void {
  const { units } = slide.deck;
  if (node.trim) warnAbout(node, slide)(texts.pptx.lineTrim);
  const path = linePoints(node);
  const bounds = polygonBounds([...linePathExtent(path)]);
  // A level or upright line has no height or width, so each side is at least 1 to keep the shape
  // from having an empty side.
  const frame = { ...bounds, width: Math.max(1, bounds.width), height: Math.max(1, bounds.height) };
  const size = { w: units.emu(frame.width), h: units.emu(frame.height) };
  // The points are on the slide and the path counts from the frame's corner: with a frame at 50, a
  // point at 150 is written as 100.
  const geometry = contoursGeometry([linePathContour(path)], size, ({ x, y }) => {
    return { x: units.emu(x - frame.x), y: units.emu(y - frame.y) };
  });
  addParts({ node, frame, geometry }, slide);
}

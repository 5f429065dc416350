/** What each node paints, as polygons on the slide. Where its drawing can't be told exactly, they are larger. */
import { frameCorners, grownRegion } from '../../../geometry/plane.ts';
import { pathContoursOnFrame, pathPaint, trimPathContours } from '../../../geometry/path-paint.ts';
import type { Polygon } from '../../../geometry/polygons.ts';
import { pathContoursBounds } from '../../../base/paths/contours.ts';
import { resolveSceneLineGeometry } from '../../../objects/geometry/line-paint.ts';
import { shapeTextScene } from '../../../objects/geometry/shape-outlines.ts';
import { pathGeometryContours } from '../../../values/path-data.ts';
import type { FlatNode, LineNode, PathNode, ShapeNode, TextNode } from '../../node-types.ts';
import type { SlideScene } from '../../types.ts';
import { fillPaints } from './fill-colors.ts';
import { pathLetterBands } from './letter-bands.ts';
import { hasSize, onSlide, ownFrame, wordsBox } from './places.ts';
import { shapeOutline, shapeStrokeBands } from './shape-outline.ts';

type Colors = Pick<SlideScene, 'colorRoles'>;

/** Where a node stands, painted or not. */
export function standingPolygons(node: FlatNode): readonly Polygon[] {
  // Line polygons are taken as they come, without onSlide, which needs a frame.
  if (node.type === 'line') return linePolygons(node);
  if (!('frame' in node)) return [];
  if (node.type !== 'text' || node.empty) return [onSlide(node, frameCorners(ownFrame(node)))];
  return [onSlide(node, frameCorners(wordsBox(node))), ...pathLetterBands(node)];
}

/**
 * Expects the result of standingPolygons for the same node, and hands it back wherever painting
 * can't be narrowed down further.
 */
export function nodePaints(scene: Colors, node: FlatNode, stands: readonly Polygon[]): readonly Polygon[] {
  if (node.type === 'line') return stands;
  // A frame without area, or one scaled to 0, paints nothing, though it still stands somewhere.
  if (!('frame' in node) || !hasSize(node)) return [];
  switch (node.type) {
    case 'shape':
      return shapePaints(scene, node);
    case 'path':
      return pathPaints(scene, node);
    case 'text':
      // Without words, a text still counts if it has a model, or a stroke or fill on its box.
      return node.empty && !node.model && !paintsBox(scene, node) ? [] : stands;
    default:
      return stands;
  }
}

function linePolygons(line: LineNode): readonly Polygon[] {
  const { strokePolygons, startArrow, endArrow } = resolveSceneLineGeometry(line);
  // Arrows without points are dropped, so that an empty list means that nothing is drawn.
  return [...strokePolygons, startArrow, endArrow].filter(({ length }) => length > 0);
}

function paintsBox(scene: Colors, { fill, strokeWeight = 0 }: TextNode): boolean {
  return strokeWeight > 0 || fillPaints(fill, scene.colorRoles);
}

function shapePaints(scene: Colors, shape: ShapeNode): readonly Polygon[] {
  const outline = shapeOutline(shape);
  // With a fill, the whole outline counts. Without one only the stroke's bands do, so words in the
  // hollow middle of a frame don't meet it; a stroke weight of 0 then leaves nothing.
  const painted = fillPaints(shape.fill, scene.colorRoles) ? [outline] : shapeStrokeBands(shape, outline);
  // The words get a box of their own, as they can be higher than the shape and stand out from it.
  const words = shape.text?.empty === false ? shapeTextScene(shape) : undefined;
  return [
    ...painted.map((polygon) => onSlide(shape, polygon)),
    ...(words ? [onSlide(words, frameCorners(wordsBox(words)))] : []),
  ];
}

function pathPaints(scene: Colors, path: PathNode): readonly Polygon[] {
  const { geometry, frame, trim, strokeStyle, strokeWeight } = path;
  const { box, outline, stroke } = pathPaint(geometry, frame, trim, strokeStyle);
  // The outline counts from the box, and the box from the frame's corner: a box at x 10 with an
  // outline at x 5 starts at 15.
  const whole = { ...outline, x: outline.x + box.x, y: outline.y + box.y };
  const isTrimmed = trim.start > 0 || trim.end < 1;
  // Trimming shortens the stroke only; the fill below keeps the whole outline. This is a function
  // so that the contours are cut only if there is a stroke to draw.
  const stroked = () => {
    if (!isTrimmed) return whole;
    const contours = pathContoursOnFrame(pathGeometryContours(geometry), ownFrame(path));
    return pathContoursBounds(trimPathContours(contours, trim));
  };
  // Half of the stroke lies on either side of the path, so a weight of 6 grows the bounds by 3.
  // Both entries are rectangles around the path, not its true form.
  const painted = [
    ...(fillPaints(path.fill, scene.colorRoles) ? [whole] : []),
    ...(stroke && strokeWeight > 0 ? [grownRegion(stroked(), strokeWeight / 2)] : []),
  ];
  return painted.map((each) => onSlide(path, frameCorners(each)));
}

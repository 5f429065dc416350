/** The outline of a shape as a polygon, what its fill leaves free inside of the stroke, and what the stroke covers. */
import { GEOMETRY_EPSILON } from '../../../base/numbers/rounding.ts';
import type { Point } from '../../../base/paths/contours.ts';
import { strokePattern } from '../../../geometry/path-paint.ts';
import { frameCorners, grownRegion } from '../../../geometry/plane.ts';
import {
  convexHullOf,
  intersectConvexPolygons,
  planeTurn,
  polygonBounds,
  signedPolygonArea,
  type Polygon,
} from '../../../geometry/polygons.ts';
import { lineStrokeOutline } from '../../../objects/geometry/line-paint.ts';
import { cornerRadiusDrawn, flippedPoint, shapePolygon } from '../../../objects/geometry/shape-outlines.ts';
import type { ShapeNode } from '../../node-types.ts';
import { encloses, keepsClear } from './covering.ts';
import { inFrame, ownFrame } from './places.ts';

/** Points on a circle of radius 1; their count is a multiple of 4. */
const CIRCLE: Polygon = Array.from({ length: 64 }, (_, index) => {
  const angle = (index / 64) * 2 * Math.PI;
  return { x: Math.cos(angle), y: Math.sin(angle) };
});

/** From the corner of the frame. Its points lie on the outline, so a round one is slightly larger. */
export function shapeOutline(shape: ShapeNode): Polygon {
  const { width, height } = shape.frame;
  if (shape.shape === 'ellipse') {
    return CIRCLE.map(({ x, y }) => ({ x: ((1 + x) * width) / 2, y: ((1 + y) * height) / 2 }));
  }
  const polygon = shapePolygon(shape.shape, shape);
  if (polygon) {
    const points = polygon.map((point) => flippedPoint(shape.flip, point));
    return withoutRepeats(points.map(({ x, y }) => ({ x: x * width, y: y * height })));
  }
  const radius = cornerRadiusDrawn(shape.cornerRadius, shape.frame);
  if (radius === 0) return frameCorners(ownFrame(shape));
  const centers = frameCorners(grownRegion(ownFrame(shape), -radius));
  const arcs = centers.flatMap((center) =>
    CIRCLE.map(({ x, y }) => ({ x: center.x + x * radius, y: center.y + y * radius })),
  );
  return hullOf(arcs);
}

function hullOf(points: Polygon): Polygon {
  return convexHullOf(
    points.map(({ x }) => x),
    points.map(({ y }) => y),
  );
}

function withoutRepeats(points: Polygon): Polygon {
  return points.filter(({ x, y }, index) => {
    const before = points.at(index - 1)!;
    return before.x !== x || before.y !== y;
  });
}

/** Whether a region of the slide shows nothing of the shape but its fill. */
export function insideShapeFill(shape: ShapeNode, region: Polygon): boolean {
  const { frame, strokeWeight: weight } = shape;
  const points = inFrame(shape, region);
  const isPatterned = weight > 0 && strokePattern(shape.strokeStyle) !== null;
  if (shape.shape === 'rectangle') return insideRectangle(shape, points);
  if (shape.shape === 'ellipse' && !isPatterned) {
    const [rx, ry] = [frame.width / 2 - weight, frame.height / 2 - weight];
    const within = ({ x, y }: Point) => ((x - frame.width / 2) / rx) ** 2 + ((y - frame.height / 2) / ry) ** 2;
    return rx > 0 && ry > 0 && points.every((point) => within(point) <= 1 + GEOMETRY_EPSILON);
  }
  const outline = shapeOutline(shape);
  const corners = cornerReaches(outline, weight, isPatterned);
  return (
    encloses([outline], points, { margin: weight }) &&
    corners.every(({ corner, reach }) => keepsClear([corner], points, reach))
  );
}

/** The stroke leaves a smaller rectangle, whose corners are as much less round. */
function insideRectangle({ frame, cornerRadius, strokeWeight: weight }: ShapeNode, points: Polygon): boolean {
  const radius = Math.max(0, cornerRadiusDrawn(cornerRadius, frame) - weight);
  const beyond = (value: number, length: number) => {
    const [least, most] = [weight + radius, length - weight - radius];
    return Math.max(0, least - value, value - most);
  };
  const isRoom = frame.width >= 2 * weight && frame.height >= 2 * weight;
  return (
    isRoom &&
    points.every(({ x, y }) => {
      const [across, down] = [beyond(x, frame.width), beyond(y, frame.height)];
      return Math.hypot(across, down) <= radius + GEOMETRY_EPSILON;
    })
  );
}

/** Where the outline turns inward, the corner of a stroke can point deep into the shape. */
function cornerReaches(
  outline: Polygon,
  weight: number,
  isMitred: boolean,
): { readonly corner: Point; readonly reach: number }[] {
  if (weight === 0) return [];
  const orientation = Math.sign(signedPolygonArea(outline));
  const { width, height } = polygonBounds(outline);
  return outline.flatMap((corner, index) => {
    const [before, after] = [outline.at(index - 1)!, outline[(index + 1) % outline.length]!];
    const [back, ahead] = [lineBetween(corner, before), lineBetween(corner, after)];
    const isReflex = planeTurn(before, corner, after) * orientation < 0;
    if (!isReflex || back.length <= GEOMETRY_EPSILON || ahead.length <= GEOMETRY_EPSILON) return [];
    const cosine = (back.x * ahead.x + back.y * ahead.y) / (back.length * ahead.length);
    const sine = Math.sqrt(Math.max(0, 1 - cosine) / 2);
    return [{ corner, reach: isMitred ? Math.min(weight / sine, Math.hypot(width, height)) : weight }];
  });
}

function lineBetween(from: Point, to: Point) {
  const [x, y] = [to.x - from.x, to.y - from.y];
  return { x, y, length: Math.hypot(x, y) };
}

/** What the stroke covers, from the corner of the frame: a band along each edge, and the corners that point inward. */
export function shapeStrokeBands({ strokeWeight: weight, strokeStyle }: ShapeNode, outline: Polygon): Polygon[] {
  if (weight === 0) return [];
  const hull = hullOf(outline);
  const edges = outline.map((start, index) => {
    const end = outline[(index + 1) % outline.length]!;
    return lineStrokeOutline({ start, end, strokeWeight: 2 * weight, strokeStyle: 'dashed' });
  });
  const corners = cornerReaches(outline, weight, strokePattern(strokeStyle) !== null).map(({ corner, reach }) =>
    frameCorners({ x: corner.x - reach, y: corner.y - reach, width: 2 * reach, height: 2 * reach }),
  );
  return [...edges, ...corners]
    .map((band) => [...intersectConvexPolygons(band, hull)])
    .filter(({ length }) => length > 2);
}

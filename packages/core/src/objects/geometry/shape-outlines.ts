/**
 * The outlines of shapes, and the room for words in each. Both are fractions of the frame, from 0 to 1 across it;
 * only the tail of a speech bubble leaves it. They aren't flipped; what is drawn is: see `flippedPoint`.
 */
import { isRecord } from '../../base/data/plain-data.ts';
import type { PathPoint } from '../../base/paths/contours.ts';
import { writePathData } from '../../base/paths/write-path-data.ts';
import { clamp, finiteNumber, GEOMETRY_EPSILON, RADIANS_PER_DEGREE, smallest } from '../../base/numbers/rounding.ts';
import { polygonBounds, type Polygon } from '../../geometry/polygons.ts';
import type { ShapeNode, TextNode } from '../../scene/node-types.ts';
import { DEFAULT_SPEECH_BUBBLE_TAIL, outlines } from '../catalogue/outlines.ts';
import type { ShapeObject, ShapeType } from '../records/object-record.ts';
import type { Frame, Point } from '../records/property-values.ts';
import { ARROW, CHEVRON, DOUBLE_ARROW, STAR_INNER_RADIUS, TAIL_HALF_WIDTH } from './proportions.ts';

/** What decides an outline besides the type: each of these belongs to one type. */
export interface ShapeSettings {
  readonly direction?: ShapeObject['direction'] | undefined;
  readonly pointCount?: number | undefined;
  readonly tail?: Point | undefined;
}

/** A shape as it is seen. */
export interface FlippedShape extends ShapeSettings {
  readonly flip?: ShapeObject['flip'] | undefined;
}

interface Shape {
  /** Null for what is drawn as a box or an ellipse. */
  readonly outline: ((shape: ShapeSettings) => Polygon) | null;
  readonly body: (shape: ShapeSettings) => Frame;
}

const WHOLE: Frame = { x: 0, y: 0, width: 1, height: 1 };
const DOUBLE_ARROW_NOSE = (DOUBLE_ARROW.headLength * (0.5 - DOUBLE_ARROW.top)) / 0.5;

const SHAPES: Readonly<Record<ShapeType, Shape>> = {
  rectangle: { outline: null, body: () => WHOLE },
  ellipse: { outline: null, body: () => centeredBody(Math.SQRT1_2) },
  triangle: {
    outline: () => polygon([0.5, 0], [1, 1], [0, 1]),
    body: () => ({ x: 0.25, y: 0.5, width: 0.5, height: 0.5 }),
  },
  diamond: {
    outline: () => polygon([0.5, 0], [1, 0.5], [0.5, 1], [0, 0.5]),
    body: () => centeredBody(0.5),
  },
  hexagon: {
    outline: () => polygon([0.25, 0], [0.75, 0], [1, 0.5], [0.75, 1], [0.25, 1], [0, 0.5]),
    body: () => centeredBody(2 / 3),
  },
  chevron: {
    outline: () => {
      const { notch, shoulder } = CHEVRON;
      return polygon([0, 0], [shoulder, 0], [1, 0.5], [shoulder, 1], [0, 1], [notch, 0.5]);
    },
    body: () => ({ x: CHEVRON.notch, y: 0, width: CHEVRON.shoulder - CHEVRON.notch, height: 1 }),
  },
  arrow: {
    outline: ({ direction = 'right' }) => {
      const { head, top, bottom } = ARROW;
      const right = polygon([0, top], [head, top], [head, 0], [1, 0.5], [head, 1], [head, bottom], [0, bottom]);
      return right.map(TURNS[direction]);
    },
    body: ({ direction = 'right' }) => {
      const { head, top, bottom } = ARROW;
      const reach = head + ((1 - head) * top) / 0.5; // where the edge of the head meets the line of the shaft
      return polygonBounds(polygon([0, top], [reach, bottom]).map(TURNS[direction]));
    },
  },
  'double-arrow': {
    outline: () => {
      const { headLength: left, top, bottom } = DOUBLE_ARROW;
      const right = 1 - left;
      return [
        ...polygon([0, 0.5], [left, 0], [left, top], [right, top], [right, 0]),
        ...polygon([1, 0.5], [right, 1], [right, bottom], [left, bottom], [left, 1]),
      ];
    },
    body: () => {
      const { top, bottom } = DOUBLE_ARROW;
      return { x: DOUBLE_ARROW_NOSE, y: top, width: 1 - 2 * DOUBLE_ARROW_NOSE, height: bottom - top };
    },
  },
  'speech-bubble': {
    outline: ({ tail = DEFAULT_SPEECH_BUBBLE_TAIL }) => speechBubbleOutline(tail),
    body: () => WHOLE,
  },
  star: {
    outline: ({ pointCount }) => starOutline(pointCount),
    body: ({ pointCount }) => starTextBody(starOutline(pointCount)),
  },
};

/** Null for rectangles and ellipses, which need no polygon. */
export function shapePolygon(type: ShapeType, shape: ShapeSettings): Polygon | null {
  return SHAPES[type].outline?.(shape) ?? null;
}

/** A point of an outline, as a fraction of the frame, after the object was flipped. */
export function flippedPoint(flip: ShapeObject['flip'], { x, y }: Point): Point {
  const [sideways, upright] = [flip === 'horizontal' || flip === 'both', flip === 'vertical' || flip === 'both'];
  return { x: sideways ? 1 - x : x, y: upright ? 1 - y : y };
}

/** Where the words of a shape have room. */
export function shapeTextBody(type: ShapeType, shape: ShapeSettings): Frame {
  return SHAPES[type].body(shape);
}

/** The same after the shape was flipped, which leaves the words themselves readable. */
export function flippedTextBody(type: ShapeType, shape: FlippedShape): Frame {
  const body = shapeTextBody(type, shape);
  if (!shape.flip) return body;
  const { x, y, width, height } = body;
  return polygonBounds(polygon([x, y], [x + width, y + height]).map((point) => flippedPoint(shape.flip, point)));
}

/** The box with a tail that leaves the edge it points across. */
export function speechBubbleOutline(tail: Point): Polygon {
  if (!isRecord(tail) || !finiteNumber(tail.x) || !finiteNumber(tail.y)) {
    throw new TypeError('Invalid speech bubble tail');
  }
  const square = polygon([0, 0], [1, 0], [1, 1], [0, 1]);
  const { x, y } = tail;
  if (x >= 0 && x <= 1 && y >= 0 && y <= 1) return square;

  const [dx, dy] = [x - 0.5, y - 0.5];
  const isSideways = Math.abs(dx) >= Math.abs(dy);
  const crossing = 0.5 + (isSideways ? dy / Math.abs(dx) : dx / Math.abs(dy)) / 2;
  // The edges as the outline runs: the top one to the right, the right one down, and back.
  const edge = isSideways ? (dx > 0 ? 1 : 3) : dy > 0 ? 2 : 0;
  const middle = clamp(edge < 2 ? crossing : 1 - crossing, TAIL_HALF_WIDTH, 1 - TAIL_HALF_WIDTH);

  const [from, to] = [square[edge]!, square[(edge + 1) % 4]!];
  const onEdge = (t: number) => {
    const isCorner = t < GEOMETRY_EPSILON || t > 1 - GEOMETRY_EPSILON; // which stands in the square already
    return isCorner ? [] : [{ x: from.x + (to.x - from.x) * t, y: from.y + (to.y - from.y) * t }];
  };
  const base = [...onEdge(middle - TAIL_HALF_WIDTH), { x, y }, ...onEdge(middle + TAIL_HALF_WIDTH)];
  return square.toSpliced(edge + 1, 0, ...base);
}

/** Tips and inner corners in turn, from the tip that points up, stretched until they touch all sides of the frame. */
function starOutline(count: number = outlines.pointCount.defaultValue): Polygon {
  const { minimum, maximum } = outlines.pointCount.numeric;
  if (!Number.isInteger(count) || count < minimum || count > maximum) {
    throw new RangeError(`A star's point count must be an integer from ${minimum} to ${maximum}`);
  }
  const points = Array.from({ length: count * 2 }, (_, index) => {
    const angle = (Math.PI * index) / count - Math.PI / 2;
    const radius = index % 2 === 0 ? 0.5 : STAR_INNER_RADIUS;
    return { x: 0.5 + Math.cos(angle) * radius, y: 0.5 + Math.sin(angle) * radius };
  });
  const box = polygonBounds(points);
  return points.map(({ x, y }) => ({ x: (x - box.x) / box.width, y: (y - box.y) / box.height }));
}

/** The largest box about the middle of the inner corners that stays inside of the star. */
function starTextBody(star: Polygon): Frame {
  const corners = star.filter((_, index) => index % 2 === 1);
  const box = polygonBounds(corners);
  const center = { x: box.x + box.width / 2, y: box.y + box.height / 2 };
  const [rx, ry] = [box.width / 2, box.height / 2];

  const reaches = corners.map(({ x, y }) => Math.max(Math.abs(x - center.x) / rx, Math.abs(y - center.y) / ry));
  const diagonals = polygon([rx, ry], [-rx, ry], [-rx, -ry], [rx, -ry]);
  const room = diagonals.map((direction) => reachInside(star, center, direction));
  const scale = smallest([...reaches, ...room], 1);
  return { x: center.x - rx * scale, y: center.y - ry * scale, width: rx * scale * 2, height: ry * scale * 2 };
}

/** How many times the direction fits between a point inside a polygon and its outline. */
function reachInside(outline: Polygon, from: Point, direction: Point): number {
  const crossings = outline.map((a, index) => {
    const b = outline[(index + 1) % outline.length]!;
    const [ex, ey] = [b.x - a.x, b.y - a.y];
    const turn = direction.x * ey - direction.y * ex;
    const scale = ((a.x - from.x) * ey - (a.y - from.y) * ex) / turn;
    const along = ((a.x - from.x) * direction.y - (a.y - from.y) * direction.x) / turn;
    return scale > 0 && along >= 0 && along <= 1 ? scale : Infinity;
  });
  return smallest(crossings);
}

/** The box for words, from the corner of the frame, less the room that the shape keeps free around them. */
export function shapeTextRegion(type: ShapeType, shape: FlippedShape, { width, height }: Frame, inset: number): Frame {
  const body = flippedTextBody(type, shape);
  const [across, down] = [body.width * width, body.height * height];
  const [sides, ends] = [Math.min(inset, across / 2), Math.min(inset, down / 2)];
  return {
    x: body.x * width + sides,
    y: body.y * height + ends,
    width: across - 2 * sides,
    height: down - 2 * ends,
  };
}

type ShapeFrameNode = Pick<ShapeNode, 'shape' | 'frame' | 'text' | keyof FlippedShape>;

export function shapeTextFrame(node: ShapeFrameNode): Frame {
  return shapeTextRegion(node.shape, node, node.frame, node.text?.inset ?? 0);
}

/** The words of a shape as a text of their own, standing where the shape shows them. */
export function shapeTextScene(node: ShapeNode): TextNode | undefined {
  if (!node.text) return undefined;
  const { id, frame, rotation, opacity, blur, visible, locked } = node;
  const { inset: _inset, ...words } = node.text;
  const room = shapeTextFrame(node);
  const angle = rotation * RADIANS_PER_DEGREE;
  const across = room.x + room.width / 2 - frame.width / 2;
  const down = room.y + room.height / 2 - frame.height / 2;
  const center = {
    x: frame.x + frame.width / 2 + across * Math.cos(angle) - down * Math.sin(angle),
    y: frame.y + frame.height / 2 + across * Math.sin(angle) + down * Math.cos(angle),
  };
  const { width, height } = room;
  return {
    id,
    type: 'text',
    frame: { x: center.x - width / 2, y: center.y - height / 2, width, height },
    rotation,
    opacity,
    ...(blur !== undefined && { blur }),
    visible,
    locked,
    ...words,
  };
}

/** No corner is rounder than the frame allows: the arcs of two corners meet at most. */
export function cornerRadiusDrawn(radius: number, { width, height }: Pick<Frame, 'width' | 'height'>): number {
  return Math.max(0, Math.min(radius, width / 2, height / 2));
}

/** A box with rounded corners as path data, 0 to 1 across the frame. */
export function roundedOutlinePath(size: Pick<Frame, 'width' | 'height'>, cornerRadius: number): string {
  const radius = cornerRadiusDrawn(cornerRadius, size);
  if (!(radius > 0)) return 'M0 0 L1 0 L1 1 L0 1 Z';

  const [rx, ry] = [radius / size.width, radius / size.height];
  const [hx, hy] = [rx * (1 - QUARTER_CIRCLE), ry * (1 - QUARTER_CIRCLE)];
  const points: PathPoint[] = [
    { x: rx, y: 0, in: { x: hx, y: 0 } },
    { x: 1 - rx, y: 0, out: { x: 1 - hx, y: 0 } },
    { x: 1, y: ry, in: { x: 1, y: hy } },
    { x: 1, y: 1 - ry, out: { x: 1, y: 1 - hy } },
    { x: 1 - rx, y: 1, in: { x: 1 - hx, y: 1 } },
    { x: rx, y: 1, out: { x: hx, y: 1 } },
    { x: 0, y: 1 - ry, in: { x: 0, y: 1 - hy } },
    { x: 0, y: ry, out: { x: 0, y: hy } },
  ];
  return writePathData([{ closed: true, points }]);
}

/** How far along the radius the handles lie of a quarter of a circle that is drawn as a cubic curve. */
const QUARTER_CIRCLE = (4 / 3) * (Math.SQRT2 - 1);

function polygon(...points: readonly (readonly [x: number, y: number])[]): Polygon {
  return points.map(([x, y]) => ({ x, y }));
}

function centeredBody(size: number): Frame {
  return { x: (1 - size) / 2, y: (1 - size) / 2, width: size, height: size };
}

/** Turns of the unit square that let what points to the right point elsewhere. */
const TURNS = {
  right: (point: Point) => point,
  down: ({ x, y }: Point) => ({ x: 1 - y, y: x }),
  left: ({ x, y }: Point) => ({ x: 1 - x, y: 1 - y }),
  up: ({ x, y }: Point) => ({ x: y, y: 1 - x }),
} as const satisfies Record<NonNullable<ShapeObject['direction']>, (point: Point) => Point>;

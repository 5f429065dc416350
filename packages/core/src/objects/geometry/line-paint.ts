/**
 * What a line paints: its stroke, its arrow heads, and the box around both.
 *
 * The tip of an arrow head lies on the end of the line, and the stroke stops at the base of the head. A trimmed line
 * has its heads where it is cut.
 */
import { samePoint } from '../../base/numbers/rounding.ts';
import type { PathContour, PathPoint } from '../../base/paths/contours.ts';
import { pathContourLength, type LengthRange } from '../../geometry/path-lengths.ts';
import { drawnTrim, strokePattern, trimPathContours } from '../../geometry/path-paint.ts';
import { polygonBounds, type Polygon } from '../../geometry/polygons.ts';
import type { StrokeStyle } from '../../scene/node-types.ts';
import type { LineObject } from '../records/object-record.ts';
import type { Frame, Point } from '../records/property-values.ts';
import {
  flattenLinePoints,
  linePathContour,
  linePathExtent,
  linePoints,
  type LinePath,
  type RoutedLine,
} from './line-route.ts';
import { ARROW_HEAD_LENGTH, ARROW_HEAD_OVERLAP, ARROW_HEAD_WIDTH } from './proportions.ts';

export interface StrokedLine extends RoutedLine {
  readonly strokeWeight: number;
  readonly strokeStyle?: StrokeStyle | undefined;
  readonly capStart?: LineObject['capStart'] | undefined;
  readonly capEnd?: LineObject['capEnd'] | undefined;
  readonly trim?: LengthRange | undefined;
}

/** Empty where the line has no head. */
interface ArrowHeads {
  readonly startArrow: Polygon;
  readonly endArrow: Polygon;
}

export interface LineGeometry extends ArrowHeads {
  readonly path: LinePath;
  /** Rectangles that together cover the stroke. */
  readonly strokePolygons: readonly Polygon[];
  readonly paintBounds: Frame;
}

export interface LinePaint extends ArrowHeads {
  readonly geometry: LineGeometry;
  readonly stroke: LineStroke;
}

export type LineStroke =
  | { readonly kind: 'segment'; readonly from: Point; readonly to: Point }
  | { readonly kind: 'path' }
  | { readonly kind: 'contour'; readonly contour: PathContour; readonly along: AlongLine | null };

/** Lengths along the whole line, before it was trimmed. */
export interface AlongLine extends LengthRange {
  /** Where a pattern meets the arrow heads. */
  readonly startHead?: number;
  readonly endHead?: number;
}

export function resolveSceneLineGeometry(line: StrokedLine): LineGeometry {
  const { start, end, strokeWeight } = line;
  const path = linePoints(line);
  const first = path.points.find((point) => !samePoint(point, start)) ?? end;
  const last = path.points.findLast((point) => !samePoint(point, end)) ?? start;
  const heads = arrowHeads(line, { tip: start, from: first }, { tip: end, from: last });
  const bounds = polygonBounds([...linePathExtent(path), ...heads.startArrow, ...heads.endArrow]);
  return {
    ...heads,
    path,
    strokePolygons: strokePolygons(line, path),
    paintBounds: {
      x: bounds.x - strokeWeight / 2,
      y: bounds.y - strokeWeight / 2,
      width: Math.max(1, bounds.width + strokeWeight),
      height: Math.max(1, bounds.height + strokeWeight),
    },
  };
}

function strokePolygons(line: StrokedLine, path: LinePath): readonly Polygon[] {
  if (line.strokeWeight === 0) return [];
  if (isStraight(line) || samePoint(line.start, line.end)) return [lineStrokeOutline(line)];
  // The pieces of a bent line reach past their ends and overlap, so that nothing is missing at the joints.
  const strokeWeight = line.strokeWeight + (path.quadratic ? 0.5 : 0);
  const points = flattenLinePoints(path);
  return points
    .slice(1)
    .map((end, index) => lineStrokeOutline({ start: points[index]!, end, strokeWeight, strokeStyle: 'dashed' }));
}

/** The corners of a straight stroke; none where nothing is painted. */
export function lineStrokeOutline({
  start,
  end,
  strokeWeight,
  strokeStyle,
}: Pick<StrokedLine, 'start' | 'end' | 'strokeWeight' | 'strokeStyle'>): Polygon {
  const half = strokeWeight / 2;
  const isPatterned = strokePattern(strokeStyle) !== null;
  if (strokeWeight === 0 || (samePoint(start, end) && !isPatterned)) return [];
  if (samePoint(start, end)) {
    return SQUARE.map(([x, y]) => ({ x: start.x + x * half, y: start.y + y * half }));
  }
  const length = Math.hypot(end.x - start.x, end.y - start.y);
  const along = { x: ((end.x - start.x) / length) * half, y: ((end.y - start.y) / length) * half };
  const reach = isPatterned ? 1 : 0;
  const from = { x: start.x - along.x * reach, y: start.y - along.y * reach };
  const to = { x: end.x + along.x * reach, y: end.y + along.y * reach };
  return [
    { x: from.x - along.y, y: from.y + along.x },
    { x: to.x - along.y, y: to.y + along.x },
    { x: to.x + along.y, y: to.y - along.x },
    { x: from.x + along.y, y: from.y - along.x },
  ];
}

const SQUARE = [
  [-1, -1],
  [1, -1],
  [1, 1],
  [-1, 1],
] as const;

function isStraight({ connection = 'straight' }: StrokedLine): boolean {
  return connection === 'straight';
}

// Arrow heads

interface Arrow {
  readonly tip: Point;
  /** The point that it points away from. */
  readonly from: Point;
}

function arrowHeads({ strokeWeight, capStart, capEnd }: StrokedLine, start: Arrow, end: Arrow): ArrowHeads {
  const head = (cap: StrokedLine['capStart'], { tip, from }: Arrow) =>
    strokeWeight > 0 && cap === 'arrow' ? arrowHead(tip, from, strokeWeight) : [];
  return { startArrow: head(capStart, start), endArrow: head(capEnd, end) };
}

/** Where the line has no direction, the head points to the right. */
function arrowHead(tip: Point, from: Point, strokeWeight: number): Polygon {
  const distance = Math.hypot(tip.x - from.x, tip.y - from.y);
  const ahead = distance > 0 ? { x: (tip.x - from.x) / distance, y: (tip.y - from.y) / distance } : { x: 1, y: 0 };
  const [length, half] = [ARROW_HEAD_LENGTH * strokeWeight, (ARROW_HEAD_WIDTH * strokeWeight) / 2];
  const base = { x: tip.x - ahead.x * length, y: tip.y - ahead.y * length };
  return [
    { x: tip.x, y: tip.y },
    { x: base.x - ahead.y * half, y: base.y + ahead.x * half },
    { x: base.x + ahead.y * half, y: base.y - ahead.x * half },
  ];
}

/** The part of a line that its trim keeps, with heads at its new ends; null when nothing is kept. */
function trimmedLineArrows(
  line: StrokedLine,
  path: LinePath,
  trim: LengthRange,
): (ArrowHeads & { readonly contour: PathContour }) | null {
  const [contour] = trimPathContours([linePathContour(path)], trim);
  if (!contour || contour.points.length < 2) return null;
  const { points } = contour;
  const [first, second] = points as readonly [PathPoint, PathPoint];
  const [last, beforeLast] = [points.at(-1)!, points.at(-2)!];
  const from = (point: PathPoint, handle: Point | undefined, next: Point) =>
    handle && !samePoint(handle, point) ? handle : next;
  return {
    contour,
    ...arrowHeads(
      line,
      { tip: first, from: from(first, first.out, second) },
      { tip: last, from: from(last, last.in, beforeLast) },
    ),
  };
}

// The stroke between the heads

/** Null when the trim leaves nothing of the line. */
export function sceneLinePaint(line: StrokedLine): LinePaint | null {
  const geometry = resolveSceneLineGeometry(line);
  const { path } = geometry;
  const trimmed = line.trim && trimmedLineArrows(line, path, line.trim);
  if (trimmed === null) return null;

  const { startArrow, endArrow } = trimmed ?? geometry;
  const heads = { startArrow, endArrow };
  const trim = line.trim && drawnTrim(line.trim);
  const whole = linePathContour(path);
  const length = trim ? pathContourLength(whole) : 0;
  const offset = trim ? trim.start * length : 0;
  if (startArrow.length > 0 || endArrow.length > 0) {
    const stroke = strokeBetweenHeads(line, trimmed?.contour ?? whole, heads, offset);
    return { geometry, stroke, ...heads };
  }
  if (trimmed) {
    const along = trim ? { start: offset, end: trim.end * length } : null;
    return { geometry, stroke: { kind: 'contour', contour: trimmed.contour, along }, ...heads };
  }
  const stroke: LineStroke = isStraight(line) ? { kind: 'segment', from: line.start, to: line.end } : { kind: 'path' };
  return { geometry, stroke, ...heads };
}

function strokeBetweenHeads(line: StrokedLine, contour: PathContour, heads: ArrowHeads, offset: number): LineStroke {
  const bases = arrowHeadSpan(line, contour, heads);
  const length = pathContourLength(contour);
  if (!bases) {
    const [first, last] = [contour.points[0]!, contour.points.at(-1)!];
    const middle = { x: (first.x + last.x) / 2, y: (first.y + last.y) / 2 };
    return { kind: 'contour', contour: { closed: false, points: [middle] }, along: null };
  }
  const [hasStart, hasEnd] = [heads.startArrow.length > 0, heads.endArrow.length > 0];
  const start = hasStart ? Math.max(0, bases.start - ARROW_HEAD_OVERLAP) : 0;
  const end = hasEnd ? Math.min(length, bases.end + ARROW_HEAD_OVERLAP) : length;
  const [body] = trimPathContours([contour], { start: start / length, end: end / length });
  const isPatterned = strokePattern(line.strokeStyle) !== null;
  return {
    kind: 'contour',
    contour: body ?? contour,
    along: {
      start: offset + start,
      end: offset + end,
      ...(isPatterned && hasStart && { startHead: offset + bases.start }),
      ...(isPatterned && hasEnd && { endHead: offset + bases.end }),
    },
  };
}

/** The stretch between the bases of the heads; nothing when they meet. */
function arrowHeadSpan(
  { strokeWeight }: Pick<StrokedLine, 'strokeWeight'>,
  contour: PathContour,
  { startArrow, endArrow }: ArrowHeads,
): LengthRange | undefined {
  const head = ARROW_HEAD_LENGTH * strokeWeight;
  const start = startArrow.length > 0 ? head : 0;
  const end = pathContourLength(contour) - (endArrow.length > 0 ? head : 0);
  return end > start ? { start, end } : undefined;
}

/** What dashes are fitted to. */
export interface LinePatternSpan extends AlongLine {
  readonly contour: PathContour;
  /** The stretch between the heads of the whole line. */
  readonly from: number;
  readonly to: number;
}

/** The whole line measured from another point, with the stretch to draw; null where the stroke has no stretch. */
export function linePatternSpan(
  line: StrokedLine,
  { geometry, stroke }: LinePaint,
  offset: Point,
): LinePatternSpan | null {
  const { quadratic, points } = geometry.path;
  const moved = points.map(({ x, y }) => ({ x: x - offset.x, y: y - offset.y }));
  const contour = linePathContour({ quadratic, points: moved });
  const length = pathContourLength(contour);
  const along = stroke.kind === 'contour' ? stroke.along : { start: 0, end: length };
  if (!along) return null;
  const bases = arrowHeadSpan(line, contour, geometry) ?? { start: length / 2, end: length / 2 };
  return { contour, from: bases.start, to: bases.end, ...along };
}

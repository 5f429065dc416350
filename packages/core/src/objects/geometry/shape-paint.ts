/**
 * How a shape with corners is painted: as a box that is clipped to the outline, with a stroke along it.
 *
 * A stroke lies inside of the shape. A continuous one is drawn twice as wide on the outline, and the clip takes its
 * outer half; dashes would be cut along their length, so a patterned one is drawn on a line of its own further in.
 */
import { strokePattern } from '../../geometry/path-paint.ts';
import { insetStrokePolygon, polygonBounds, type Polygon } from '../../geometry/polygons.ts';
import type { StrokeStyle } from '../../scene/node-types.ts';
import type { ShapeType } from '../records/object-record.ts';
import type { Frame } from '../records/property-values.ts';
import { flippedPoint, shapePolygon, type FlippedShape } from './shape-outlines.ts';

/** Lengths count from the corner of the frame. */
export interface ShapePolygonPaint {
  /** For CSS, in percent of `bounds`. */
  readonly clipPath: string;
  readonly strokeLine: Polygon;
  readonly strokeWidth: number;
  /** The stroke has a line of its own inside of the outline. */
  readonly inside: boolean;
  /** Larger than the frame where the tail of a speech bubble leaves it. */
  readonly bounds: Frame;
}

interface StrokedFrame {
  readonly frame: Pick<Frame, 'width' | 'height'>;
  readonly strokeWeight: number;
  readonly strokeStyle?: StrokeStyle | undefined;
}

/** Null for rectangles and ellipses. */
export function shapePolygonPaint(
  type: ShapeType,
  shape: FlippedShape,
  { frame: { width, height }, strokeWeight, strokeStyle }: StrokedFrame,
): ShapePolygonPaint | null {
  const outline = shapePolygon(type, shape)?.map((point) => flippedPoint(shape.flip, point));
  if (!outline) return null;

  const box = polygonBounds(outline);
  const pixels = outline.map(({ x, y }) => ({ x: x * width, y: y * height }));
  const inset = strokePattern(strokeStyle) ? insetStrokePolygon(pixels, strokeWeight / 2) : undefined;
  return {
    clipPath: clipPathOf(outline, box),
    strokeLine: inset ?? pixels,
    strokeWidth: inset ? strokeWeight : strokeWeight * 2,
    inside: inset !== undefined,
    bounds: { x: box.x * width, y: box.y * height, width: box.width * width, height: box.height * height },
  };
}

function clipPathOf(outline: Polygon, box: Frame): string {
  const isFrame = [box.x, box.y, box.width - 1, box.height - 1].every((difference) => Math.abs(difference) < 1e-9);
  // A tail can make the box many times as large as the frame: its percentages need to be finer.
  const decimals = isFrame ? 4 : 10;
  const percent = (value: number) => {
    const number = Number((value * 100).toFixed(decimals));
    return number === 0 ? '0' : `${number}%`;
  };
  const points = outline.map(({ x, y }) => `${percent((x - box.x) / box.width)} ${percent((y - box.y) / box.height)}`);
  return `polygon(${points.join(',')})`;
}

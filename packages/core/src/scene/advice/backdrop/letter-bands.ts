/** Where the letters of a text on a path may lie: a band along each piece of the path, as high as letters get. */
import { clamp, GEOMETRY_EPSILON } from '../../../base/numbers/rounding.ts';
import { pathContourPolyline, simplifyPathPoints, type LengthRange } from '../../../geometry/path-lengths.ts';
import { pathContoursOnFrame, trimPathContours } from '../../../geometry/path-paint.ts';
import type { Polygon } from '../../../geometry/polygons.ts';
import { lineSide, pathLineHeld } from '../../../objects/paint/path-hold.ts';
import { pathGeometryContours } from '../../../values/path-data.ts';
import type { PaintedTextStyle, TextNode, TextPath } from '../../node-types.ts';
import { hasSize, onSlide, ownFrame } from './places.ts';

/** In font sizes: how far letters reach above their line, below it, and past their own width. */
const INK_UP = 1.2;
const INK_DOWN = 0.5;
const INK_BESIDE = 0.25;
/** How far the bands may leave the path, in font sizes. */
const TOLERANCE = 0.02;

export function pathLetterBands(text: TextNode): readonly Polygon[] {
  const { textPath, style } = text;
  const [contour] = textPath ? pathContoursOnFrame(pathGeometryContours(textPath.geometry), ownFrame(text)) : [];
  if (!contour || !textPath || !hasSize(text) || !(style.fontSize > 0)) return [];
  const [kept] = contour.closed ? [contour] : trimPathContours([contour], heldStretch(textPath, style));
  if (!kept) return [];

  const { fontSize, textStroke } = style;
  const room = (textStroke?.weight ?? 0) + TOLERANCE * fontSize;
  const [above, below] = [INK_UP * fontSize + room, INK_DOWN * fontSize + room];
  const along = (0.5 + INK_BESIDE) * fontSize + room;
  const line = simplifyPathPoints(pathContourPolyline(kept), TOLERANCE * fontSize);
  return line.slice(1).flatMap((to, index) => {
    const from = line[index]!;
    const length = Math.hypot(to.x - from.x, to.y - from.y);
    if (length <= GEOMETRY_EPSILON) return [];
    const [x, y] = [(to.x - from.x) / length, (to.y - from.y) / length];
    // What lies above the letters is on the left of the way they run.
    const at = (point: typeof to, ahead: number, left: number) => ({
      x: point.x + x * ahead + y * left,
      y: point.y + y * ahead - x * left,
    });
    const band = [at(from, -along, above), at(to, along, above), at(to, along, -below), at(from, -along, -below)];
    return [onSlide(text, band)];
  });
}

/** The part of an open path that the line can take: it is held where it begins, or where it ends. */
function heldStretch({ offset }: TextPath, style: PaintedTextStyle): LengthRange {
  const side = lineSide(style);
  const held = clamp(pathLineHeld(side, offset) / 100, 0, 1);
  return { start: side === 'left' ? held : 0, end: side === 'right' ? held : 1 };
}

/**
 * Paths as a request draws them: path data or points in places on the slide. Records hold a frame and a geometry that
 * spans it, so that a path is moved and resized by its frame alone.
 */
import type { PlainRecord } from '../base/data/plain-data.ts';
import { pathContoursBounds, smoothContour, type PathContour } from '../base/paths/contours.ts';
import { writePathData } from '../base/paths/write-path-data.ts';
import type { KeyPath } from '../messages/any-message.ts';
import { errorMessage } from '../messages/caught-errors.ts';
import { locationText } from '../messages/format-message.ts';
import { canonicalPathThroughPoints, type WayPoint } from '../objects/catalogue/path-points.ts';
import { canonicalSourceForms } from '../objects/catalogue/spatial-values.ts';
import type { Frame } from '../objects/records/property-values.ts';
import { parsePathData } from '../values/path-data.ts';

/** The description of the path with its frame and geometry in place of what it was drawn with. */
export function storedPathInput(input: PlainRecord, at: KeyPath): PlainRecord {
  const { pathData, points, closed, frame, ...rest } = input;
  const refuse = (text: string, options?: ErrorOptions): never => {
    throw new TypeError(`${locationText(at)}${text}`, options);
  };
  if (rest.geometry !== undefined) refuse(' takes pathData in slide coordinates; geometry is the stored form');
  if (pathData !== undefined && points !== undefined) refuse(' takes either pathData or points');
  if (closed !== undefined && points === undefined) refuse('.closed applies to points');
  if (closed !== undefined && typeof closed !== 'boolean') refuse('.closed must be boolean');
  if (points === undefined && (typeof pathData !== 'string' || pathData.trim() === '')) {
    refuse('.pathData must be SVG path data in slide coordinates');
  }

  const box = frame === undefined ? undefined : canonicalSourceForms.frame(frame, [...at, 'frame']);
  try {
    const contours =
      points === undefined
        ? parsePathData(pathData).contours
        : [contourThrough(canonicalPathThroughPoints(points, [...at, 'points']), closed === true)];
    return { ...rest, ...pathOnFrame(contours, box) };
  } catch (error) {
    const key = points === undefined ? 'pathData' : 'points';
    return refuse(`.${key} is invalid: ${errorMessage(error)}`, { cause: error });
  }
}

function contourThrough(points: readonly WayPoint[], closed: boolean): PathContour {
  const corners = new Set(points.flatMap(({ corner }, index) => (corner ? [index] : [])));
  return smoothContour({ closed, points: points.map(({ x, y }) => ({ x, y })) }, corners);
}

/** Without a frame the path gets the smallest one around it. A straight line still needs a box with two sides. */
export function pathOnFrame(
  contours: readonly PathContour[],
  given?: Frame,
): { readonly frame: Frame; readonly geometry: string } {
  const frame = given ?? widened(pathContoursBounds(contours));
  const geometry = writePathData(contours, {
    transform: ({ x, y }) => ({ x: (x - frame.x) / frame.width, y: (y - frame.y) / frame.height }),
  });
  return { frame, geometry };
}

const LEAST_SIDE = 1;

function widened({ x, y, width, height }: Frame): Frame {
  const [w, h] = [Math.max(width, LEAST_SIDE), Math.max(height, LEAST_SIDE)];
  return { x: x - (w - width) / 2, y: y - (h - height) / 2, width: w, height: h };
}

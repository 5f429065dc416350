/**
 * A path while its points are edited. Objects keep their paths in fractions of their frame; here the points stand in units
 * of the slide, on the plane of the frame before it is turned.
 */
import type { PathContour } from '@velmora/core/base/paths/contours';
import { pathOnFrame } from '@velmora/core/edits/path-input';
import { pathContoursOnFrame } from '@velmora/core/geometry/path-paint';
import { frameAround, frameCenter, roundedFrame, turnedPoint } from '@velmora/core/geometry/plane';
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';
import { pathGeometryContours, readPathGeometry } from '@velmora/core/values/path-data';
import { writePathData } from '@velmora/core/base/paths/write-path-data';

export interface EditedPath {
  /** Where the object keeps it. */
  readonly property: 'geometry' | 'textPath';
  readonly geometry: string;
  readonly frame: Frame;
  readonly rotation: number;
  readonly contours: readonly PathContour[];
}

/** Nothing for objects without a path of their own. */
export function editedPath(object: CanvasObject | undefined): EditedPath | undefined {
  if (object?.type === 'path') return pathOn(object, 'geometry', object.geometry);
  if (object?.type === 'text' && object.textPath !== undefined) return pathOn(object, 'textPath', object.textPath);
  return undefined;
}

function pathOn(
  { frame, rotation = 0 }: { readonly frame: Frame; readonly rotation?: number },
  property: EditedPath['property'],
  geometry: string,
): EditedPath {
  return { property, geometry, frame, rotation, contours: pathContoursOnFrame(pathGeometryContours(geometry), frame) };
}

type Plane = Pick<EditedPath, 'frame' | 'rotation'>;

export function onSlide({ frame, rotation }: Plane, point: Point): Point {
  return turnedPoint(point, rotation, frameCenter(frame));
}

export function onPlane({ frame, rotation }: Plane, point: Point): Point {
  return turnedPoint(point, -rotation, frameCenter(frame));
}

export interface StoredPath {
  readonly geometry: string;
  /** The frame around the path, as it is drawn. */
  readonly frame?: Frame;
}

/**
 * The edited contours as the object keeps them. The frame follows them, unless something else is measured by it: the
 * words of a text, or the frames and paths of an animation.
 */
export function storedPath(path: EditedPath, contours: readonly PathContour[], keepsFrame: boolean): StoredPath {
  const { frame } = path;
  if (keepsFrame || path.property === 'textPath') {
    const fraction = ({ x, y }: Point) => ({ x: (x - frame.x) / frame.width, y: (y - frame.y) / frame.height });
    return { geometry: readPathGeometry(writePathData(contours, { transform: fraction })) };
  }
  const { frame: box, geometry } = pathOnFrame(contours);
  const center = onSlide(path, frameCenter(box)); // the new frame turns about another middle
  return { geometry: readPathGeometry(geometry), frame: roundedFrame(frameAround(center, box.width, box.height)) };
}

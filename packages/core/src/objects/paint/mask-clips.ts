/** The outlines that masks cut out of what follows them in their group. */
import { Carried } from '../../base/caches/carried.ts';
import type { PathContour, Point } from '../../base/paths/contours.ts';
import { mappedContours } from '../../geometry/path-paint.ts';
import { pathGeometryContours } from '../../values/path-data.ts';
import { MASK_SHAPES } from '../catalogue/path-presets.ts';
import type { CanvasObject } from '../geometry/canvas-objects.ts';
import { siblingMasks } from '../geometry/masks.ts';
import { drawnPoint } from '../geometry/scaled-records.ts';
import { flippedPoint, roundedOutlinePath, shapePolygon } from '../geometry/shape-outlines.ts';
import { ObjectHierarchy } from '../hierarchy.ts';
import type { ObjectOf } from '../records/object-record.ts';

export interface MaskClip {
  /** On the slide. */
  readonly outline: readonly PathContour[];
  readonly evenodd?: true;
}

/** The clip of each object and group that a mask reaches, from the objects of a canvas. */
export function siblingClips(
  objects: readonly CanvasObject[],
  hierarchy: ObjectHierarchy<CanvasObject> = new ObjectHierarchy(objects),
): ReadonlyMap<string, MaskClip> {
  const masks = siblingMasks(objects, hierarchy);
  return new Map([...masks].map(([id, mask]) => [id, clipOf(mask as MaskObject)]));
}

export type MaskObject = ObjectOf<'shape' | 'path'>;

const clips = new Carried<MaskObject, MaskClip>();

/** What a shape or path of a canvas covers. */
export function clipOf(mask: MaskObject): MaskClip {
  let clip = clips.get(mask);
  if (!clip) {
    const isEvenOdd = mask.type === 'path' && mask.fillRule === 'evenodd';
    clip = { outline: outlineOnSlide(mask), ...(isEvenOdd && { evenodd: true }) };
    clips.set(mask, clip);
  }
  return clip;
}

function outlineOnSlide(mask: MaskObject): readonly PathContour[] {
  const flip = mask.type === 'shape' ? mask.flip : undefined;
  const place = (point: Point) => drawnPoint(mask, flippedPoint(flip, point));
  return mappedContours(unitOutline(mask), place);
}

/** In fractions of the frame. */
function unitOutline(mask: MaskObject): readonly PathContour[] {
  if (mask.type === 'path') return pathGeometryContours(mask.geometry);
  const points = shapePolygon(mask.shapeType, mask);
  if (points) return [{ closed: true, points }];
  const path =
    mask.shapeType === 'ellipse' ? MASK_SHAPES.ellipse : roundedOutlinePath(mask.frame, mask.cornerRadius ?? 0);
  return pathGeometryContours(path);
}

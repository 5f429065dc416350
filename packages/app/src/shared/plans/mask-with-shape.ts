/**
 * A shape or a drawing becomes the mask of a picture: the picture shows only where the shape was, and its frame ends there,
 * since that is what handles, guides and other objects go by.
 */
import { clamp } from '@velmora/core/base/numbers/rounding';
import { pathContoursBounds } from '@velmora/core/base/paths/contours';
import { writePathData } from '@velmora/core/base/paths/write-path-data';
import { batchOperation, type ObjectPropertyChange, type OperationRecord } from '@velmora/core/edits/operations';
import { frameCenter, turnedPoint } from '@velmora/core/geometry/plane';
import { loadPathBooleans } from '@velmora/core/geometry/path-booleans';
import { mappedContours } from '@velmora/core/geometry/path-paint';
import { pictures } from '@velmora/core/objects/catalogue/pictures';
import { flatScaleOf } from '@velmora/core/objects/geometry/poses';
import { drawnObject, scaledFrame } from '@velmora/core/objects/geometry/scaled-records';
import { restPlacement } from '@velmora/core/objects/geometry/group-poses';
import { clipOf } from '@velmora/core/objects/paint/mask-clips';
import type { ImageObject } from '@velmora/core/objects/records/object-record';
import type { Frame } from '@velmora/core/objects/records/property-values';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { isOutlined, shapesAsSeen } from './combine-shapes.ts';
import { type CroppedPicture, croppedToPart } from './crop-frame.ts';
import { slideHierarchy } from './slide-hierarchy.ts';

export interface MaskPair {
  readonly target: string;
  readonly shape: string;
}

/** A picture and a shape, in any order; null for everything else. */
export function maskPair(slide: Pick<ResolvedSlide, 'objects'>, ids: readonly string[]): MaskPair | null {
  if (ids.length !== 2) return null;
  const hierarchy = slideHierarchy(slide);
  const pair = ids.flatMap((id) => hierarchy.get(id) ?? []);
  if (pair.some(({ id }) => hierarchy.hasFlag(id, 'locked'))) return null;
  const picture = pair.find((object) => object.type === 'image' && object.file !== undefined);
  const shape = pair.find(isOutlined);
  return picture && shape ? { target: picture.id, shape: shape.id } : null;
}

/** @param natural the size of the picture's file; without it the frame stays as it is */
export async function maskWithShape(
  slide: ResolvedSlide,
  { target, shape }: MaskPair,
  natural: CroppedPicture['natural'] | undefined,
): Promise<OperationRecord> {
  const covered = clipOf(shapesAsSeen(slide.objects).get(shape)!);
  // Masks know no rule for places that are covered twice.
  const outline = covered.evenodd ? (await loadPathBooleans()).wound(covered) : covered.outline;
  const picture = drawnObject(restPlacement(slide.objects).placed(target) as ImageObject);
  const { frame, rotation = 0 } = picture;
  const [center, scale] = [frameCenter(frame), flatScaleOf(picture)];
  const inFrame = mappedContours(outline, (point) => {
    const { x, y } = turnedPoint(point, -rotation, center);
    return {
      x: 0.5 + (x - center.x) / (frame.width * scale.x),
      y: 0.5 + (y - center.y) / (frame.height * scale.y),
    };
  });
  const part = insideFrame(pathContoursBounds(inFrame));
  const { crop = pictures.crop.defaultValue, scaleMode = pictures.scaleMode.defaultValue, flip } = picture;
  const cropped = { frame: scaledFrame(frame, scale), scale, rotation, scaleMode, crop, ...(flip && { flip }) };
  const trimmed = part && natural && croppedToPart({ ...cropped, natural }, part);
  const outlined = trimmed
    ? mappedContours(inFrame, ({ x, y }) => ({ x: (x - part.x) / part.width, y: (y - part.y) / part.height }))
    : inFrame;
  const changes: readonly ObjectPropertyChange[] = [
    { property: 'mask', value: writePathData(outlined) },
    ...(trimmed ? [{ property: 'crop', value: trimmed.crop } as const] : []),
  ];
  const { id: slideId } = slide;
  const transforms = trimmed ? [{ objectId: target, frame: trimmed.frame, rotation }] : [];
  return batchOperation([
    ...(trimmed ? [{ type: 'transformObjects', slideId, transforms } as const] : []),
    { type: 'updateObjectProperties', slideId, objectId: target, changes },
    { type: 'deleteObjects', slideId, objectIds: [shape] },
  ]);
}

/** The part of the frame that the box covers, in fractions of it. Nothing where they don't meet. */
function insideFrame({ x, y, width, height }: Frame): Frame | undefined {
  const [left, top] = [clamp(x, 0, 1), clamp(y, 0, 1)];
  const part = { x: left, y: top, width: clamp(x + width, 0, 1) - left, height: clamp(y + height, 0, 1) - top };
  return part.width > 0 && part.height > 0 ? part : undefined;
}

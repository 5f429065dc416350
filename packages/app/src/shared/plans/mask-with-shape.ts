/** A shape or a drawing becomes the mask of a picture: the picture shows only where the shape was. */
import { writePathData } from '@velmora/core/base/paths/write-path-data';
import type { OperationRecord } from '@velmora/core/edits/operations';
import { frameCenter, turnedPoint } from '@velmora/core/geometry/plane';
import { loadPathBooleans } from '@velmora/core/geometry/path-booleans';
import { mappedContours } from '@velmora/core/geometry/path-paint';
import { flatScaleOf } from '@velmora/core/objects/geometry/poses';
import { drawnObject } from '@velmora/core/objects/geometry/scaled-records';
import { restPlacement } from '@velmora/core/objects/geometry/group-poses';
import { clipOf } from '@velmora/core/objects/paint/mask-clips';
import type { ImageObject } from '@velmora/core/objects/records/object-record';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { isOutlined, shapesAsSeen } from './combine-shapes.ts';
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

export async function maskWithShape(slide: ResolvedSlide, { target, shape }: MaskPair): Promise<OperationRecord> {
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
  const { id: slideId } = slide;
  const value = writePathData(inFrame);
  return {
    type: 'batch',
    operations: [
      { type: 'updateObjectProperties', slideId, objectId: target, changes: [{ property: 'mask', value }] },
      { type: 'deleteObjects', slideId, objectIds: [shape] },
    ],
  };
}

/** How an object stands on the slide: turned and scaled about its anchor point, whatever its frame says. */
import { RADIANS_PER_DEGREE } from '../../base/numbers/rounding.ts';
import { WHOLE_FLAT_SCALE } from '../catalogue/spatial-values.ts';
import type { Frame, Point } from '../records/property-values.ts';
import { objectAnchorPoint, type AnchoredObject } from './anchors.ts';

export type PosedObject = AnchoredObject & { readonly rotation?: number; readonly scale?: Point };

export function flatScaleOf(object: { readonly scale?: Point }): Point {
  return object.scale ?? WHOLE_FLAT_SCALE;
}

/** Where a point of the frame, measured from its top left corner, is drawn. */
export function framePointOnSlide(object: PosedObject, frame: Frame, point: Point): Point {
  const anchor = objectAnchorPoint(object);
  const scale = flatScaleOf(object);
  const angle = (object.rotation ?? 0) * RADIANS_PER_DEGREE;

  const [left, top] = [anchor.x * frame.width, anchor.y * frame.height];
  const [across, down] = [(point.x - left) * scale.x, (point.y - top) * scale.y];
  return {
    x: frame.x + left + across * Math.cos(angle) - down * Math.sin(angle),
    y: frame.y + top + across * Math.sin(angle) + down * Math.cos(angle),
  };
}

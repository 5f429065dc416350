/**
 * Boxes that are fitted to their words. A page has measured how large the words are; here this becomes an edit, in the
 * objects' own terms (`parameter`).
 */
import { clamp, millionths } from '@velmora/core/base/numbers/rounding';
import type { OperationRecord } from '@velmora/core/edits/operations';
import { frameCorners } from '@velmora/core/geometry/plane';
import { grownSides } from '@velmora/core/objects/catalogue/grown-sides';
import { framePointOnSlide } from '@velmora/core/objects/geometry/poses';
import { grownTextFrame } from '@velmora/core/objects/geometry/text-growth';
import type { TextObject } from '@velmora/core/objects/records/object-record';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { ownEntry } from '@velmora/core/base/data/plain-data';

export type FitRequest =
  | { readonly axis: 'height'; readonly height: number }
  /** `kept` is the part of the box that stays where it is: 0 its left side, 1 its right. */
  | { readonly axis: 'width'; readonly width: number; readonly height?: number; readonly kept: number };

type Slide = Pick<ResolvedSlide, 'id' | 'objects' | 'provenance'>;

/** Less than this nobody sees, and fonts differ by as much. */
const SAME_PLACE = 0.005;
const SAME_HEIGHT = 0.5;

function moves(before: Frame, after: Frame): boolean {
  const isPlaced = (['x', 'y', 'width'] as const).some((side) => Math.abs(after[side] - before[side]) >= SAME_PLACE);
  return isPlaced || Math.abs(after.height - before.height) >= SAME_HEIGHT;
}

/**
 * Null when the box has the size already. One that follows its words only stops being higher than they need.
 *
 * @param isAnimated the edit is made in a step, where the least height of a text stays
 */
export function fitTextOperation(
  slide: Slide,
  objectId: string,
  request: FitRequest,
  isAnimated = false,
): OperationRecord | null {
  const object = slide.objects.find(({ id }) => id === objectId);
  if (!object || !('frame' in object) || object.type === 'web-video') return null;
  if (object.type === 'text' && grownSides(object)[request.axis]) {
    if (isAnimated) return null;
    const isTooHigh = request.axis === 'height' && (object.minHeight ?? 0) > request.height;
    if (!isTooHigh) return null;
    const inherited = ownEntry(slide.provenance.objects, objectId)?.inherited as TextObject | undefined;
    const value = inherited?.minHeight ? 0 : null;
    return { type: 'updateObjectProperties', slideId: slide.id, objectId, changes: [{ property: 'minHeight', value }] };
  }
  const frame = grownTextFrame(object as TextObject, request);
  const isSame =
    request.axis === 'height'
      ? Math.abs(frame.height - object.frame.height) < SAME_HEIGHT
      : !moves(object.frame, frame);
  if (isSame) return null;
  const rotation = ('rotation' in object && (object.rotation as number)) || 0;
  return { type: 'transformObjects', slideId: slide.id, transforms: [{ objectId, frame, rotation }] };
}

/** How far a text may run past the slide before it is held back. */
const SLIDE_MARGIN = 1;

/** The width at which a growing text reaches the edge of the slide; null when it doesn't, or had left it before. */
export function widthWithinSlide(
  object: TextObject,
  { width, kept }: { readonly width: number; readonly kept: number },
  slide: { readonly width: number; readonly height: number },
): number | null {
  if (width <= object.frame.width) return null;
  const cornersAt = (wide: number): readonly Point[] => {
    const frame = grownTextFrame(object, { axis: 'width', width: wide, kept });
    const own = { x: 0, y: 0, width: frame.width, height: frame.height };
    return frameCorners(own).map((corner) => framePointOnSlide(object, frame, corner));
  };
  const [now, then] = [cornersAt(object.frame.width), cornersAt(width)];
  const [far, near] = [{ x: slide.width + SLIDE_MARGIN, y: slide.height + SLIDE_MARGIN }, -SLIDE_MARGIN];
  const isInside = ({ x, y }: Point) => x >= near && y >= near && x <= far.x && y <= far.y;
  if (!now.every(isInside) || then.every(isInside)) return null;
  let part = 1;
  for (const [index, from] of now.entries()) {
    for (const axis of ['x', 'y'] as const) {
      const [start, end] = [from[axis], then[index]![axis]];
      const edge = end > far[axis] ? far[axis] : end < near ? near : undefined;
      if (edge !== undefined) part = clamp((edge - start) / (end - start), 0, part);
    }
  }
  return millionths(object.frame.width + part * (width - object.frame.width));
}

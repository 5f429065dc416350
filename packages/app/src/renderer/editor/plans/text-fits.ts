/**
 * Boxes that are fitted to their words. A page has measured how large the words are; here this becomes an edit, in the
 * objects' own terms (`parameter`).
 */
import { clamp, millionths } from '@velmora/core/base/numbers/rounding';
import {
  joinOperations,
  type ObjectPropertyChange,
  type OperationOf,
  type OperationRecord,
} from '@velmora/core/edits/operations';
import { frameCorners } from '@velmora/core/geometry/plane';
import { type GrownSides, grownSides } from '@velmora/core/objects/catalogue/grown-sides';
import { objectAnchorPoint } from '@velmora/core/objects/geometry/anchors';
import { framePointOnSlide } from '@velmora/core/objects/geometry/poses';
import { grownTextFrame } from '@velmora/core/objects/geometry/text-growth';
import type { TextObject } from '@velmora/core/objects/records/object-record';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { ownEntry, sameData } from '@velmora/core/base/data/plain-data';
import { slideHierarchy } from '../../../shared/plans/slide-hierarchy.ts';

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

// Sides that no longer follow the words

export interface ResizedObject {
  readonly id: string;
  readonly sides: { readonly width: boolean; readonly height: boolean };
}

/** Whoever drags a side of a text means that length: the side stops following the words. */
export function autoSizeAfterResize(
  slide: Pick<ResolvedSlide, 'id' | 'objects'>,
  resized: readonly ResizedObject[],
): readonly OperationOf<'updateObjectProperties'>[] {
  const hierarchy = slideHierarchy(slide);
  const dragged = new Map<string, { width: boolean; height: boolean }>();
  for (const { id, sides } of resized) {
    const root = hierarchy.get(id);
    if (!root) continue;
    const turned = ('rotation' in root && (root.rotation as number)) || 0;
    for (const object of hierarchy.expand([id])) {
      if (object.type !== 'text' || hierarchy.hasFlag(object.id, 'locked')) continue;
      const across = Math.abs(Math.sin((((object.rotation ?? 0) - turned) * Math.PI) / 180)) > 0.5;
      const own = across && root.type === 'group' ? { width: sides.height, height: sides.width } : sides;
      const noted = dragged.get(object.id);
      dragged.set(object.id, {
        width: own.width || (noted?.width ?? false),
        height: own.height || (noted?.height ?? false),
      });
    }
  }
  return Array.from(dragged).flatMap(([objectId, sides]) => {
    const text = hierarchy.get(objectId) as TextObject;
    const grows = grownSides(text);
    const left = { width: grows.width && !sides.width, height: grows.height && !sides.height };
    if (left.width === grows.width && left.height === grows.height) return [];
    const changes = autoSizeChanges(text, left);
    return [{ type: 'updateObjectProperties', slideId: slide.id, objectId, changes }];
  });
}

const autoSizeOf = ({ width, height }: GrownSides) =>
  width ? (height ? 'both' : 'width') : height ? 'height' : 'none';

/** The sides that follow the words now, with the point that the box turns about kept in its place. */
function autoSizeChanges(text: TextObject, sides: GrownSides): readonly ObjectPropertyChange[] {
  const autoSize = autoSizeOf(sides);
  const [was, is] = [objectAnchorPoint(text), objectAnchorPoint({ ...text, autoSize })];
  const isHeld = was.x === is.x && was.y === is.y;
  return [
    { property: 'autoSize', value: autoSize },
    ...(isHeld ? [] : [{ property: 'anchorPoint', value: was } as const]),
  ];
}

/** Sides of these texts follow their words, or stop to. */
export function autoSizeOperation(
  slide: Pick<ResolvedSlide, 'id' | 'objects'>,
  objectIds: readonly string[],
  change: Partial<GrownSides>,
): OperationRecord | null {
  const hierarchy = slideHierarchy(slide);
  return joinOperations(
    objectIds.flatMap((objectId): OperationRecord[] => {
      const object = hierarchy.get(objectId);
      if (object?.type !== 'text' || hierarchy.hasFlag(objectId, 'locked')) return [];
      const grows = grownSides(object);
      const sides = { ...grows, ...change };
      if (sameData(sides, grows)) return [];
      // A box that stands straight may turn about another point: it grows away from where its words begin.
      const isStraight = !object.rotation && !object.scale;
      const changes = isStraight
        ? [{ property: 'autoSize', value: autoSizeOf(sides) } as const]
        : autoSizeChanges(object, sides);
      return [{ type: 'updateObjectProperties', slideId: slide.id, objectId, changes }];
    }),
  );
}

/**
 * Which sides of a text follow its words. Whoever gives a side a length, by a handle, a number or a command, means that
 * length: the side stops following them.
 */
import { sameData } from '@velmora/core/base/data/plain-data';
import {
  joinOperations,
  type ObjectPropertyChange,
  type ObjectTransform,
  type OperationOf,
  type OperationRecord,
} from '@velmora/core/edits/operations';
import { type GrownSides, grownSides } from '@velmora/core/objects/catalogue/grown-sides';
import { objectAnchorPoint } from '@velmora/core/objects/geometry/anchors';
import type { TextObject } from '@velmora/core/objects/records/object-record';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import type { DrawnObjects } from './drawn-objects.ts';
import { slideHierarchy } from './slide-hierarchy.ts';

/**
 * A side marked true was given a length. The id may be a group's, in which case the marks are
 * passed on to the texts inside it.
 */
export interface ResizedObject {
  readonly id: string;
  readonly sides: { readonly width: boolean; readonly height: boolean };
}

/**
 * First gathers, for each unlocked text in the resized objects, which sides were given a length,
 * then turns off growth for just those sides. Texts that lose no growing side get no operation.
 */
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
      // Only the turn relative to the resized object counts, and beyond 30 degrees off its axis
      // the sides swap. A text at 90 in a group at 0 gives a sine of 1, so the group's width falls
      // on the text's height; a text at 100 in a group at 90 gives about 0.17 and keeps its sides.
      const across = Math.abs(Math.sin((((object.rotation ?? 0) - turned) * Math.PI) / 180)) > 0.5;
      const own = across && root.type === 'group' ? { width: sides.height, height: sides.width } : sides;
      const noted = dragged.get(object.id);
      // A text may come up twice, through its group and by itself. The marks add up, so a later
      // entry can't erase an earlier one.
      dragged.set(object.id, {
        width: own.width || (noted?.width ?? false),
        height: own.height || (noted?.height ?? false),
      });
    }
  }
  return Array.from(dragged).flatMap(([objectId, sides]) => {
    const text = hierarchy.get(objectId) as TextObject;
    const grows = grownSides(text);
    // With both sides growing and only the width dragged, this leaves the height growing, which is
    // written as 'height'.
    const left = { width: grows.width && !sides.width, height: grows.height && !sides.height };
    if (left.width === grows.width && left.height === grows.height) return [];
    const changes = autoSizeChanges(text, left);
    return [{ type: 'updateObjectProperties', slideId: slide.id, objectId, changes }];
  });
}

/** @param transforms as the objects are drawn */
export function resizedSides(objects: DrawnObjects, transforms: readonly ObjectTransform[]): readonly ResizedObject[] {
  return transforms.flatMap((transform): ResizedObject[] => {
    const object = objects.get(transform.objectId);
    if (!object || !('frame' in object) || !('frame' in transform)) return [];
    // A transform may leave out the height; the drawn one then stands in, so that side counts as
    // unchanged.
    const { width, height = object.frame.height } = transform.frame;
    const sides = { width: width !== object.frame.width, height: height !== object.frame.height };
    return sides.width || sides.height ? [{ id: object.id, sides }] : [];
  });
}

const autoSizeOf = ({ width, height }: GrownSides) =>
  width ? (height ? 'both' : 'width') : height ? 'height' : 'none';

/** The sides that follow the words now, with the point that the box turns about kept in its place. */
function autoSizeChanges(text: TextObject, sides: GrownSides): readonly ObjectPropertyChange[] {
  const autoSize = autoSizeOf(sides);
  const [was, is] = [objectAnchorPoint(text), objectAnchorPoint({ ...text, autoSize })];
  // The anchor point can depend on which sides grow, so it is worked out for both settings. When
  // they differ, the old point is written out along with the new setting.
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
      // A side that the change doesn't name keeps its setting: a text growing in height, given
      // only a true width, ends up as 'both'.
      const sides = { ...grows, ...change };
      if (sameData(sides, grows)) return [];
      // A box that stands straight may turn about another point: it grows away from where its words begin.
      const isStraight = !object.rotation && !object.scale;
      // With a turn or a scale, another anchor point would shift the box on the slide, so those
      // texts keep theirs.
      const changes = isStraight
        ? [{ property: 'autoSize', value: autoSizeOf(sides) } as const]
        : autoSizeChanges(object, sides);
      return [{ type: 'updateObjectProperties', slideId: slide.id, objectId, changes }];
    }),
  );
}

/**
 * Where copies land. The first is set a little apart from its original; when its author moves it and duplicates again,
 * the next is set as far from it as it was moved, so a row of objects takes a few key presses. At the edge of the slide
 * the row ends, and the next copy stands where it can be seen.
 */
import { batchMembers, type OperationRecord } from '@velmora/core/edits/operations';
import { groupSelection } from '@velmora/core/edits/group-transforms';
import { groupFrame, resolveCanvasObjects } from '@velmora/core/objects/geometry/canvas-objects';
import { isAttachedLineEnd } from '@velmora/core/objects/geometry/line-ends';
import { restingObjects } from '@velmora/core/objects/geometry/resting-objects';
import { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import type { ObjectRecord } from '@velmora/core/objects/records/object-record';
import type { Frame, Point, SpacePoint } from '@velmora/core/objects/records/property-values';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import type { SlideSize } from '@velmora/core/themes/records';

export const COPY_OFFSET: Point = { x: 20, y: 20 };
/** 3D copies move aside and towards the camera, on the floor on which they stand. */
export const SPACE_COPY_OFFSET: SpacePoint = { x: 40, y: 0, z: 40 };

/** The least corner of a selection: of its flat objects as they are drawn, and of its 3D objects. */
interface SelectionExtent {
  readonly bounds?: Frame;
  readonly corner?: SpacePoint;
}

export interface DuplicatePlan {
  readonly generation: number;
  readonly slideId: string;
  readonly selectionObjectIds: readonly string[];
  readonly source: SelectionExtent;
  readonly offset: Point;
  readonly spaceOffset: SpacePoint;
  readonly slideObjectIds: ReadonlySet<string>;
}

/** The copies of the last duplicate. */
interface Copies {
  readonly slideId: string;
  readonly objectIds: readonly string[];
  readonly previous: SelectionExtent;
}

type Slide = Pick<ResolvedSlide, 'id' | 'objects'>;

export class DuplicateOffsets {
  #generation = 0;
  #pending: DuplicatePlan | undefined;
  #copies: Copies | undefined;

  /** Null when nothing of the selection can be set apart. */
  plan(slide: Slide, objectIds: readonly string[], size?: SlideSize): DuplicatePlan | null {
    const pending = this.#pending;
    if (pending?.slideId === slide.id && objectIds.every((id) => !pending.slideObjectIds.has(id))) {
      this.#copies = { slideId: slide.id, objectIds, previous: pending.source };
      this.#pending = undefined;
    }
    this.observeSelection(slide.id, objectIds);
    const source = extentOf(slide, objectIds);
    if (!source.bounds && !source.corner) return null;

    const previous = this.#copies?.previous;
    const offset = moved(previous?.bounds, source.bounds, ['x', 'y']);
    const isSeen = !size || !source.bounds || !offset || isOnSlide(source.bounds, offset, size);
    this.#pending = {
      generation: this.#generation,
      slideId: slide.id,
      selectionObjectIds: objectIds,
      source,
      offset: (isSeen && offset) || COPY_OFFSET,
      spaceOffset: moved(previous?.corner, source.corner, ['x', 'y', 'z']) ?? SPACE_COPY_OFFSET,
      slideObjectIds: new Set(slide.objects.map(({ id }) => id)),
    };
    return this.#pending;
  }

  /** The copies were made and are selected. */
  finish(plan: DuplicatePlan, copyIds: readonly string[]): void {
    if (plan.generation !== this.#generation) return;
    this.#copies = { slideId: plan.slideId, objectIds: copyIds, previous: plan.source };
    this.#pending = undefined;
  }

  /** Selecting something else ends the row. */
  observeSelection(slideId: string | null, objectIds: readonly string[]): void {
    const { slideId: slide, objectIds: copies } = this.#copies ?? {};
    if (copies && (slide !== slideId || !isSameSelection(copies, objectIds))) this.#copies = undefined;
  }

  /** So does every change of the copies but moving them together. */
  observeOperation(operation: OperationRecord, slide: Slide): void {
    const copies = this.#copies;
    if (copies?.slideId !== slide.id) return;
    for (const member of batchMembers(operation)) {
      if (member.type !== 'transformObjects' || member.slideId !== slide.id) continue;
      const touches = member.transforms.some(({ objectId }) => copies.objectIds.includes(objectId));
      if (touches && !movesTogether(member.transforms, slide, copies.objectIds)) this.#copies = undefined;
    }
  }

  reset(): void {
    this.#generation += 1;
    this.#pending = this.#copies = undefined;
  }
}

function isSameSelection(a: readonly string[], b: readonly string[]): boolean {
  return a.length === b.length && a.every((id) => b.includes(id));
}

/** The middle of the copy says it: one that hangs over the edge is still seen. */
function isOnSlide({ x, y, width, height }: Frame, offset: Point, size: SlideSize): boolean {
  const [left, top] = [x + width / 2 + offset.x, y + height / 2 + offset.y];
  return left >= 0 && left <= size.width && top >= 0 && top <= size.height;
}

function extentOf(slide: Slide, objectIds: readonly string[]): SelectionExtent {
  const hierarchy = new ObjectHierarchy(slide.objects);
  const selected = slide.objects.filter(({ id }) => objectIds.includes(id) && !hierarchy.hasFlag(id, 'locked'));
  const inSpace = selected.filter(
    (object) => 'position' in object && !hierarchy.ancestors(object.id).some(({ id }) => objectIds.includes(id)),
  );
  const flat = selected.filter((object) => !('position' in object)).map(({ id }) => id);
  const group = groupSelection(slide.objects, flat);
  const bounds = group && groupFrame(resolveCanvasObjects(restingObjects(group.objects)), group.id);
  const corners = inSpace.flatMap((object) => placeInSpace(object) ?? []);
  const least = (axis: keyof SpacePoint): number => Math.min(...corners.map((corner) => corner[axis]));
  return {
    ...(bounds && { bounds }),
    ...(corners.length > 0 && { corner: { x: least('x'), y: least('y'), z: least('z') } }),
  };
}

/** A floor is everywhere at its height. The camera has no copies. */
function placeInSpace(object: ObjectRecord): SpacePoint | undefined {
  return 'position' in object && object.type !== 'camera' ? { x: 0, z: 0, ...object.position } : undefined;
}

function moved<Axis extends string>(
  from: Readonly<Record<Axis, number>> | undefined,
  to: Readonly<Record<Axis, number>> | undefined,
  axes: readonly Axis[],
): Record<Axis, number> | undefined {
  if (!from || !to) return undefined;
  return Object.fromEntries(axes.map((axis) => [axis, to[axis] - from[axis]])) as Record<Axis, number>;
}

// Moves

type Transforms = Extract<OperationRecord, { readonly type: 'transformObjects' }>['transforms'];

/** Whether every copy moves by the same way and nothing else happens to it. */
function movesTogether(transforms: Transforms, { objects }: Slide, copies: readonly string[]): boolean {
  const byId = new Map(objects.map((object) => [object.id, object]));
  const hierarchy = new ObjectHierarchy(objects);
  const ids = new Set(transforms.map(({ objectId }) => objectId));
  if (ids.size !== transforms.length || [...ids].some((id) => !copies.includes(id))) return false;
  const ways = transforms.map((transform) => wayOf(transform, byId.get(transform.objectId), objects, copies));
  const [first] = ways;
  if (!first || !ways.every((way) => way && isSameWay(way, first))) return false;
  // What hangs on another copy moves with it.
  return copies.every((id) => ids.has(id) || hierarchy.ancestors(id).some((parent) => ids.has(parent.id)));
}

interface Way extends Point {
  readonly z?: number;
}

function wayOf(
  transform: Transforms[number],
  object: SlideObject | undefined,
  objects: readonly SlideObject[],
  copies: readonly string[],
): Way | null {
  if (!object) return null;
  if ('space' in transform) {
    const { position, ...others } = transform.space;
    const place = placeInSpace(object);
    if (!position || Object.keys(others).length > 0 || !place) return null;
    const { x, y, z } = { ...place, ...position };
    return { x: x - place.x, y: place.y - y, z: z - place.z }; // the slide counts downward
  }
  if ('iconPosition' in transform) {
    return object.type === 'audio' ? between(object.iconPosition, transform.iconPosition) : null;
  }
  if ('frame' in transform) {
    const before =
      object.type === 'group' ? groupFrame(resolveCanvasObjects(restingObjects(objects)), object.id) : frameOf(object);
    const { frame, rotation } = transform;
    if (!before || (rotation !== undefined && rotation !== (('rotation' in object && object.rotation) || 0)))
      return null;
    const isResized = !isNear(frame.width, before.width) || !isNear(frame.height ?? before.height, before.height);
    return isResized ? null : between(before, frame);
  }
  if ('scale' in transform || object.type !== 'line') return null;
  return lineWay(transform, object, copies);
}

function lineWay(
  transform: Extract<Transforms[number], { readonly start?: unknown }>,
  line: Extract<SlideObject, { readonly type: 'line' }>,
  copies: readonly string[],
): Way | null {
  const ways = (['start', 'end'] as const).flatMap((side) => {
    const [before, after] = [line[side], transform[side] ?? line[side]];
    if (isAttachedLineEnd(before) || isAttachedLineEnd(after)) {
      const isHeld = isAttachedLineEnd(after) && copies.includes(after.object);
      return isHeld ? [] : [null];
    }
    return [between(before, after)];
  });
  const [first = null] = ways;
  return first && ways.every((way) => way && isSameWay(way, first)) ? first : null;
}

function between(from: Point, to: Point): Point {
  return { x: to.x - from.x, y: to.y - from.y };
}

function frameOf(object: SlideObject): Frame | undefined {
  return 'frame' in object ? object.frame : undefined;
}

const isNear = (a = 0, b = 0, slack = 1e-6): boolean => Math.abs(a - b) <= slack;

function isSameWay(a: Way, b: Way): boolean {
  // What stands in space goes by whole units, beside something flat that was pulled onto a guide.
  const slack = (a.z === undefined) === (b.z === undefined) ? undefined : 0.5;
  return isNear(a.x, b.x, slack) && isNear(a.y, b.y, slack) && isNear(a.z, b.z);
}

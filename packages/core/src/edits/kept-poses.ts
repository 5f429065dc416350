/**
 * Objects that change groups stay where they are drawn.
 *
 * A group can be moved, turned and scaled as one, by its animation and by what it remembers of a group it stood in
 * before. Whoever leaves it would lose that, and whoever joins it would take it on. So a moved object gets a parent
 * inverse, a pose that redoes the one and undoes the other. Outside of all groups no object can have such a pose: there
 * it goes into the records themselves.
 */
import { MAX_LAYOUT_LENGTH } from '../base/limits.ts';
import { millionths } from '../base/numbers/rounding.ts';
import type { GroupEntry } from '../animation/sampling/group-poses.ts';
import { authored } from '../messages/author-message.ts';
import type { AuthorMessage } from '../messages/message-record.ts';
import { isIdentityParentInverse } from '../objects/catalogue/spatial-values.ts';
import { canvasObjectGeometry } from '../objects/geometry/canvas-objects.ts';
import { posedRecord, restPlacement } from '../objects/geometry/group-poses.ts';
import {
  chainedPose,
  inverseAcross,
  parentInverseOf,
  parentInversePose,
  type Pose,
} from '../objects/geometry/poses.ts';
import { ObjectHierarchy } from '../objects/hierarchy.ts';
import { groupOf } from '../objects/parents.ts';
import type { ObjectRecord } from '../objects/records/object-record.ts';
import type { FlatParentInverse, Frame } from '../objects/records/property-values.ts';

export interface PoseKeeping {
  /** The objects that were moved, without what their own groups hold. */
  readonly movedIds: Iterable<string>;
  /** The poses of a sample of the moment that the author looks at; none at rest. */
  readonly poses?: readonly GroupEntry[];
  readonly defaultScale?: number;
}

/** The objects after the change, each moved one drawn as it was before. */
export function poseKeepingObjects(
  before: readonly ObjectRecord[],
  after: readonly ObjectRecord[],
  { movedIds, poses = [], defaultScale = 1 }: PoseKeeping,
): readonly ObjectRecord[] {
  const [was, is] = [new ObjectHierarchy(before), new ObjectHierarchy(after)];
  const inMotion = new Map(poses.flatMap((pose) => (pose.inverseOf === undefined ? [[pose.id, pose] as const] : [])));
  const changed = new Map<string, ObjectRecord>();
  const enlarged: EnlargedRoot[] = [];
  for (const id of movedIds) {
    const [old, moved] = [was.get(id), is.get(id)];
    if (!old || !moved || sameChain(was.ancestorChain(id), is.ancestorChain(id))) continue;
    const own = parentInverseOf(old);
    const left = [...(own ? [parentInversePose(own)] : []), ...chainPoses(was.ancestorChain(id), inMotion)];
    const joined = chainPoses(is.ancestorChain(id), inMotion);
    const inverse = roundedInverse(inverseAcross(left, joined));
    for (const record of posedSubtree(is, moved, inverse, defaultScale)) changed.set(record.id, record);
    if (inverse.scale > 1) {
      enlarged.push({ id, refusal: overflowRefusal(old, moved, chainedPose(left).k, chainedPose(joined).k) });
    }
  }
  if (changed.size === 0) return after;
  const kept = after.map((object) => changed.get(object.id) ?? object);
  refuseOverflow(kept, enlarged);
  return kept;
}

function sameChain(a: readonly ObjectRecord[], b: readonly ObjectRecord[]): boolean {
  return a.length === b.length && a.every(({ id }, place) => id === b[place]!.id);
}

/** The poses that groups pass on, in the order in which they apply: from the nearest group outwards. */
function chainPoses(groups: readonly ObjectRecord[], poses: ReadonlyMap<string, Pose>): Pose[] {
  return groups.flatMap((group) => {
    const moved = poses.get(group.id);
    if (moved?.k === 0) throw authored(new RangeError(), { code: 'parent.no-size', values: { parent: group.id } });
    const inverse = parentInverseOf(group);
    return [...(moved ? [moved] : []), ...(inverse ? [parentInversePose(inverse)] : [])];
  });
}

function roundedInverse({ x, y, rotation, scale }: FlatParentInverse): FlatParentInverse {
  return { x: millionths(x), y: millionths(y), rotation: millionths(rotation), scale: millionths(scale) };
}

/** The records that change so that the object is drawn under the pose, with all that is in it. */
function posedSubtree(
  hierarchy: ObjectHierarchy,
  object: ObjectRecord,
  inverse: FlatParentInverse,
  defaultScale: number,
): ObjectRecord[] {
  if (isIdentityParentInverse(inverse)) return parentInverseOf(object) ? [withoutInverse(object)] : [];
  if (groupOf(object) !== undefined) return [{ ...object, parentInverse: inverse } as ObjectRecord];

  const pose = parentInversePose(inverse);
  const changed: ObjectRecord[] = [];
  const carry = (record: ObjectRecord): void => {
    const own = record === object ? undefined : parentInverseOf(record);
    if (own) {
      // Its own pose comes first, and everything in it follows.
      const joint = roundedInverse(inverseAcross([parentInversePose(own), pose]));
      changed.push({ ...record, parentInverse: joint } as ObjectRecord);
      return;
    }
    changed.push(roundedPlace(posedRecord(withoutInverse(record), pose, defaultScale)));
    if (record.type === 'group') hierarchy.children.get(record.id)?.forEach(carry);
  };
  carry(object);
  return changed;
}

function withoutInverse(object: ObjectRecord): ObjectRecord {
  if (!parentInverseOf(object)) return object;
  const { parentInverse: _, ...rest } = object as ObjectRecord & { parentInverse?: unknown };
  return rest as ObjectRecord;
}

/** Frames and angles as files keep them, so that the slide looks the same after it was opened again. */
function roundedPlace(record: ObjectRecord): ObjectRecord {
  const { frame, rotation } = record as { frame?: Frame; rotation?: unknown };
  return {
    ...record,
    ...(frame && { frame: { ...frame, x: millionths(frame.x), y: millionths(frame.y) } }),
    ...(typeof rotation === 'number' && { rotation: millionths(rotation) }),
  } as ObjectRecord;
}

// What would become too large

interface EnlargedRoot {
  readonly id: string;
  readonly refusal: AuthorMessage;
}

/** Whichever group is to blame: a small one that it joins, or a large one that it leaves. */
function overflowRefusal(old: ObjectRecord, moved: ObjectRecord, left: number, joined: number): AuthorMessage {
  const { id } = old;
  const [from, into] = [groupOf(old), groupOf(moved)];
  if (into !== undefined && joined < 1) return { code: 'parent.too-small', values: { id, parent: into } };
  if (from !== undefined && left > 1) return { code: 'parent.too-large', values: { id, parent: from } };
  return { code: 'parent.past-range' };
}

function refuseOverflow(objects: readonly ObjectRecord[], enlarged: readonly EnlargedRoot[]): void {
  if (enlarged.length === 0) return;
  const ids = enlarged.map(({ id }) => id);
  const root = firstOverflowingRoot(objects, ids);
  const found = enlarged.find(({ id }) => id === root);
  if (found) throw authored(new RangeError(), found.refusal);
}

/** The first of these objects that, or part of which, would be drawn past what any layout can hold. */
function firstOverflowingRoot(objects: readonly ObjectRecord[], rootIds: readonly string[]): string | undefined {
  const hierarchy = new ObjectHierarchy(objects);
  const roots = new Map<string, string>();
  for (const root of rootIds) for (const { id } of hierarchy.expand([root])) roots.set(id, root);
  const { held } = canvasObjectGeometry(restPlacement(objects).records);
  for (const object of held.objects) {
    const root = roots.get(object.id);
    if (root !== undefined && object.type !== 'group' && !fitsLayout(object)) return root;
  }
  return undefined;
}

function fitsLayout(object: object): boolean {
  const { frame } = object as { frame?: Frame };
  if (!frame) return true;
  const { x, y, width, height } = frame;
  return [x, y, x + width, y + height, width, height].every((length) => Math.abs(length) <= MAX_LAYOUT_LENGTH);
}

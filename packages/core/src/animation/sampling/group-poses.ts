/**
 * Groups in motion. A group is moved, turned and scaled as one, about an anchor point in the box that it has at rest:
 * were it the box of the moment, a member that moves by itself would push the whole group aside.
 */
import { Carried } from '../../base/caches/carried.ts';
import { compareText } from '../../base/data/lists.ts';
import { tilts } from '../../objects/catalogue/spatial-values.ts';
import { groupAnchorOnSlide } from '../../objects/geometry/anchors.ts';
import { inputGroupFrame, posedByOwnInverse, posedRecord, posedThrough } from '../../objects/geometry/group-poses.ts';
import {
  composedPose,
  groupTransformPoint,
  IDENTITY_POSE,
  parentInverseEntries,
  parentInverseOf,
  transformOrder,
  type ParentInverseEntry,
  type Pose,
} from '../../objects/geometry/poses.ts';
import { ObjectHierarchy } from '../../objects/hierarchy.ts';
import type { ObjectRecord } from '../../objects/records/object-record.ts';
import type { Point } from '../../objects/records/property-values.ts';
import type { GroupPose } from '../../scene/types.ts';

/** How a group stands at a moment. */
export interface GroupValues {
  readonly x: number;
  readonly y: number;
  /** In degrees; absent when nothing turns the group. */
  readonly rotation?: number | undefined;
  readonly scale: number;
}

export type GroupEntry = GroupPose & Partial<ParentInverseEntry>;

/** What was worked out for the groups of a list of objects. */
interface GroupTable {
  readonly hierarchy: ObjectHierarchy;
  readonly hasInverses: boolean;
  readonly placements: Map<string, GroupPlacement | undefined>;
}

interface GroupPlacement {
  readonly center: Point;
  readonly members: ReadonlySet<string>;
}

const tables = new Carried<readonly ObjectRecord[], GroupTable>();

function tableOf(objects: readonly ObjectRecord[]): GroupTable {
  let table = tables.get(objects);
  if (!table) {
    const hierarchy = new ObjectHierarchy(objects);
    table = { hierarchy, hasInverses: objects.some(parentInverseOf), placements: new Map() };
    tables.set(objects, table);
  }
  return table;
}

function placementOf(basis: readonly ObjectRecord[], id: string): GroupPlacement | undefined {
  const { hierarchy, placements } = tableOf(basis);
  if (!placements.has(id)) {
    const group = hierarchy.get(id);
    const frame = group?.type === 'group' ? inputGroupFrame(basis, id) : undefined;
    const placement = group?.type === 'group' &&
      frame && {
        center: groupAnchorOnSlide(group, frame),
        members: new Set(hierarchy.subtree(id).map(idOf)),
      };
    placements.set(id, placement || undefined);
  }
  return placements.get(id);
}

const NO_OFFSETS: ReadonlyMap<string, Point> = new Map();

/**
 * The poses of the groups that have values, in the order in which they apply: from the innermost outwards. The basis
 * are the objects at rest; `offsets` say how far from there the copies of a group stand.
 */
export function groupPoses(
  basis: readonly ObjectRecord[],
  values: ReadonlyMap<string, GroupValues>,
  offsets: ReadonlyMap<string, Point> = NO_OFFSETS,
  objects: readonly ObjectRecord[] = basis,
): readonly GroupEntry[] {
  const { hierarchy, hasInverses } = tableOf(basis);
  if (values.size === 0 && !hasInverses) return [];
  const poses = [...values].flatMap(([id, { x, y, rotation, scale }]): GroupEntry[] => {
    const placement = placementOf(basis, id);
    if (!placement) return [];
    const { members, center } = placement;
    const offset = offsets.get(id);
    const own = (hierarchy.get(id) as { readonly rotation?: number }).rotation ?? 0;
    return [
      {
        id,
        members,
        center: offset ? { x: center.x + offset.x, y: center.y + offset.y } : center,
        x,
        y,
        angle: rotation === undefined ? 0 : rotation - own,
        k: scale,
      },
    ];
  });
  const depth = (id: string) => hierarchy.ancestorChain(id).length;
  if (!hasInverses) return poses.sort((a, b) => depth(b.id) - depth(a.id) || compareText(a.id, b.id));
  const inverses = parentInverseEntries(objects, (id) => hierarchy.subtree(id));
  return [...poses, ...inverses].sort(transformOrder(depth));
}

/** The largest scales of groups that are painted once and then scaled as pictures, by id. */
export type CarriedScales = ReadonlyMap<string, number>;

export const NO_CARRIED_SCALES: CarriedScales = new Map();

export function objectsUnderGroupPoses(
  objects: readonly ObjectRecord[],
  poses: readonly GroupEntry[],
  defaultScale: number,
  carried: CarriedScales = NO_CARRIED_SCALES,
): readonly ObjectRecord[] {
  if (poses.length === 0) return objects;
  const posed = (record: ObjectRecord, pose: GroupEntry) =>
    posedByOwnInverse(posedRecord(record, pose, defaultScale), pose);
  if (carried.size === 0) return posedThrough(objects, poses, posed);

  const { posing, layered, scaled } = carriedGroupPosing(objects, poses, carried);
  const records = objects.map((object) => {
    const largest = object.type === 'group' ? carried.get(object.id) : undefined;
    if (largest === undefined) return object;
    const pose = { ...IDENTITY_POSE, id: object.id, members: new Set<string>(), ...posing.get(object.id) };
    return { ...object, carried: { largest: largest * (scaled.get(object.id) ?? 1), pose } };
  });
  const remaining = poses.filter((pose) => pose.inverseOf !== undefined || !carried.has(pose.id));
  return posedThrough(records, remaining, posed, (pose) => layered.get(pose));
}

/**
 * How the groups stand that are carried. A parent inverse around some of them moves these groups as pictures, and
 * everything else record by record.
 */
function carriedGroupPosing(
  objects: readonly ObjectRecord[],
  poses: readonly GroupEntry[],
  carried: CarriedScales,
): {
  readonly posing: ReadonlyMap<string, GroupPose>;
  readonly layered: ReadonlyMap<GroupEntry, ReadonlySet<string>>;
  readonly scaled: ReadonlyMap<string, number>;
} {
  const hierarchy = new ObjectHierarchy(objects);
  const posing = new Map<string, GroupPose>();
  const layered = new Map<GroupEntry, Set<string>>();
  const scaled = new Map<string, number>();
  for (const pose of poses) {
    if (pose.inverseOf === undefined) {
      if (carried.has(pose.id)) posing.set(pose.id, pose);
      continue;
    }
    const inside = [...carried.keys()].filter((id) => pose.members.has(id));
    if (inside.length === 0) continue;
    const outermost = inside.filter((id) => !hierarchy.ancestorChain(id).some((group) => inside.includes(group.id)));
    layered.set(pose, new Set(outermost.flatMap((id) => hierarchy.subtree(id).map(idOf))));
    for (const id of outermost) {
      const own: Pose = posing.get(id) ?? IDENTITY_POSE;
      posing.set(id, { id, members: new Set(hierarchy.subtree(id).map(idOf)), ...composedPose(own, pose) });
    }
    for (const id of inside) scaled.set(id, (scaled.get(id) ?? 1) * pose.k);
  }
  return { posing, layered, scaled };
}

function idOf({ id }: ObjectRecord): string {
  return id;
}

/** The objects with the points about which tilted groups tilt. At rest their boxes tell these points. */
export function tiltedGroupPivots(
  objects: readonly ObjectRecord[],
  basis: readonly ObjectRecord[],
  poses: readonly GroupEntry[],
  offsets: ReadonlyMap<string, Point> = NO_OFFSETS,
): readonly ObjectRecord[] {
  if (!objects.some((object) => object.type === 'group' && tilts(object.tilt))) return objects;
  return objects.map((object) => {
    if (object.type !== 'group' || !tilts(object.tilt)) return object;
    const center = placementOf(basis, object.id)?.center;
    if (!center) return object;
    const { x = 0, y = 0 } = offsets.get(object.id) ?? {};
    const pivot = poses.reduce(
      (point, pose) => (pose.members.has(object.id) ? groupTransformPoint(pose, point) : point),
      { x: center.x + x, y: center.y + y },
    );
    return withPivot(object, pivot);
  });
}

const pivoted = new Carried<ObjectRecord, { readonly pivot: Point; readonly record: ObjectRecord }>();

function withPivot(object: ObjectRecord, pivot: Point): ObjectRecord {
  const last = pivoted.get(object);
  if (last?.pivot.x === pivot.x && last.pivot.y === pivot.y) return last.record;
  const record = { ...object, pivot };
  pivoted.set(object, { pivot, record });
  return record;
}

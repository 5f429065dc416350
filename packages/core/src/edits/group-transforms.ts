/**
 * Groups that are moved, resized and turned. A group has no frame of its own, so a change of its box becomes a change
 * of each member, taken back through whatever poses reach that member.
 *
 * A selection of several objects is treated the same way: as a group that exists only while it is changed.
 */
import { millionths } from '../base/numbers/rounding.ts';
import { mintId } from '../base/text/stable-ids.ts';
import { isAuthorError, authorMessageOf } from '../messages/author-message.ts';
import { resolveCanvasObjects, type CanvasObject } from '../objects/geometry/canvas-objects.ts';
import { inversesTakenBack, restPlacement, type PlaceChange } from '../objects/geometry/group-poses.ts';
import {
  expandGroupTransforms,
  groupFrameMapping,
  groupMemberTransforms,
} from '../objects/geometry/group-transforms.ts';
import { flatScaleOf } from '../objects/geometry/poses.ts';
import { restingObjects } from '../objects/geometry/resting-objects.ts';
import { scaledFrame, storedFrame } from '../objects/geometry/scaled-records.ts';
import { ObjectHierarchy } from '../objects/hierarchy.ts';
import { groupOf, isRootOnlyObject } from '../objects/parents.ts';
import { type GroupObject, isFramedObject, type ObjectRecord } from '../objects/records/object-record.ts';
import type { Frame } from '../objects/records/property-values.ts';

/** A copy that a repeater draws names the object it repeats. */
type PerhapsCopy = ObjectRecord & { readonly original?: string };

/**
 * The changes with those of groups replaced by what happens to their members. Frames that were asked for are taken as
 * records hold them; those of members come out in the same form.
 */
export function resolvedTransformsWithGroups(
  objects: readonly ObjectRecord[],
  transforms: readonly PlaceChange[],
): readonly PlaceChange[] {
  const hierarchy = new ObjectHierarchy(objects);
  if (!transforms.some(({ objectId }) => hierarchy.get(objectId)?.type === 'group')) return transforms;

  const asked = new Set(transforms.map(({ objectId }) => objectId));
  return expandGroupTransforms(resolveCanvasObjects(restingObjects(objects)), transforms).map((transform) => {
    const object = hierarchy.get(transform.objectId);
    if (!object || (asked.has(object.id) && object.type !== 'group')) return transform;
    return storedTransform(objects, object, transform);
  });
}

/** A change as it is drawn, in the form in which the object's record holds it. */
function storedTransform(objects: readonly ObjectRecord[], object: ObjectRecord, transform: PlaceChange): PlaceChange {
  const height = isFramedObject(object) ? object.frame.height : 0;
  const own = inversesTakenBack(transform, restPlacement(objects).chain(object.id), height);
  if (!own.frame || own.rotation === undefined || !isFramedObject(object)) return own;
  const drawn = { ...own.frame, height: own.frame.height ?? height };
  const { x, y, width, height: high } = storedFrame({ ...object, rotation: own.rotation }, drawn);
  const frame = { x: millionths(x), y: millionths(y), width: millionths(width) };
  return { ...own, frame: own.frame.height === undefined ? frame : { ...frame, height: millionths(high) } };
}

// Selections as groups

export interface SelectedGroup {
  readonly id: string;
  /** What stands in the group itself. */
  readonly roots: readonly string[];
  /** All objects of the slide, with the group among them. */
  readonly objects: readonly ObjectRecord[];
  /** Whether the selection could become a group that stays. */
  readonly groupable: boolean;
}

/** Nothing for an empty selection, or an id that is taken. */
export function groupSelection(
  objects: readonly ObjectRecord[],
  ids: Iterable<string>,
  { id, rotation = 0 }: { readonly id?: string; readonly rotation?: number } = {},
): SelectedGroup | undefined {
  const hierarchy = new ObjectHierarchy(objects);
  if (id !== undefined && hierarchy.get(id)) return undefined;
  const roots = hierarchy.selectionRoots(ids).filter((root) => (root as PerhapsCopy).original === undefined);
  const [first] = roots;
  if (!first) return undefined;

  const parents = new Map(roots.map((root) => [root.id, groupOf(root)]));
  const isOneParent = roots.every((root) => groupOf(root) === groupOf(first));
  const parent = isOneParent ? groupOf(first) : undefined;
  const group: GroupObject = {
    id: id ?? mintId('group', hierarchy.byId),
    type: 'group',
    ...(rotation !== 0 && { rotation }),
    ...(parent !== undefined && { parent }),
    ...(roots.some((root) => 'locked' in root && root.locked) && { locked: true }),
    ...(roots.some((root) => 'visible' in root && root.visible === false) && { visible: false }),
  };
  const grouped = objects.map((object: PerhapsCopy) => {
    const authored = object.original ?? object.id;
    const joins = parents.has(authored) && parents.get(authored) === groupOf(object);
    return joins ? ({ ...object, parent: group.id } as ObjectRecord) : object;
  });
  return {
    id: group.id,
    roots: [...parents.keys()],
    objects: grouped.toSpliced(objects.indexOf(first), 0, group),
    groupable: isOneParent && !roots.some(isRootOnlyObject),
  };
}

/** What a selection's new box does to the selected objects; groups among them come with boxes of their own. */
export function selectedGroupTransforms(
  { id, roots, objects }: SelectedGroup,
  frame: Frame,
  rotation: number,
): readonly PlaceChange[] {
  const canvas = resolveCanvasObjects(restingObjects(objects));
  const byId = new Map(canvas.map((object) => [object.id, object]));
  const selected = byId.get(id);
  const transforms = groupMemberTransforms(canvas, id, frame, rotation);
  const mapping =
    selected?.type === 'group' &&
    groupFrameMapping({ frame: selected.frame, rotation: selected.rotation ?? 0 }, { frame, rotation });
  const chosen = new Set(roots);
  return transforms.flatMap((transform): PlaceChange[] => {
    const root = chosen.has(transform.objectId) ? byId.get(transform.objectId) : undefined;
    if (!root) return [];
    if (root.type !== 'group') return [transform];
    const { repeater: _, ...rest } = transform;
    return mapping ? [{ ...rest, frame: mapping.box(root.frame, root.rotation ?? 0) }] : [];
  });
}

// A record whose box was changed elsewhere

/** What happens to objects that stand for one when that one gets another frame or rotation. */
export function groupFrameChangeTransforms(
  objects: readonly ObjectRecord[],
  ids: readonly string[],
  before: ObjectRecord,
  after: ObjectRecord,
): readonly PlaceChange[] {
  const [was, is] = [drawnBox(before), drawnBox(after)];
  if (!was || !is || [was, is].some(({ frame }) => frame.width <= 0 || frame.height <= 0)) return [];
  const isSame =
    was.rotation === is.rotation &&
    (['x', 'y', 'width', 'height'] as const).every((side) => was.frame[side] === is.frame[side]);
  const group = isSame ? undefined : groupSelection(objects, ids, { rotation: was.rotation });
  if (!group) return [];

  const canvas = resolveCanvasObjects(restPlacement(group.objects).records);
  const hierarchy = new ObjectHierarchy(group.objects);
  const members = new Set(new ObjectHierarchy(objects).expand(ids).map(({ id }) => id));
  return membersInBox(canvas, group.id, was.frame, is).flatMap((transform) => {
    const object = hierarchy.get(transform.objectId);
    if (!object || object.type === 'group' || !members.has(object.id)) return [];
    const { repeater: _repeater, bend: _bend, ...place } = storedTransform(group.objects, object, transform);
    return place.frame || place.start || place.end ? [place] : [];
  });
}

interface Box {
  readonly frame: Frame;
  readonly rotation: number;
}

function drawnBox(record: ObjectRecord): Box | undefined {
  const [object] = resolveCanvasObjects([record]);
  if (!object || !('frame' in object)) return undefined;
  const rotation = ('rotation' in object && object.rotation) || 0;
  return { frame: scaledFrame(object.frame, flatScaleOf('scale' in object ? object : {})), rotation };
}

/** Members that can't be stretched are fitted into the middle of the new box. */
function membersInBox(
  canvas: readonly CanvasObject[],
  groupId: string,
  current: Frame,
  { frame, rotation }: Box,
): readonly PlaceChange[] {
  const into = (box: Frame) => groupMemberTransforms(canvas, groupId, box, rotation, undefined, current);
  try {
    return into(frame);
  } catch (error) {
    if (!isAuthorError(error) || authorMessageOf(error)?.code !== 'edit.proportional-group') throw error;
    const factor = Math.min(frame.width / current.width, frame.height / current.height);
    const [width, height] = [current.width * factor, current.height * factor];
    return into({
      x: frame.x + (frame.width - width) / 2,
      y: frame.y + (frame.height - height) / 2,
      width,
      height,
    });
  }
}

// Lengths that grow with a group

export interface LengthScale {
  readonly factor: number;
  readonly group: string;
}

/** How much the lengths of each object grow, by its id, when groups are scaled with what is in them. */
export function groupLengthScales(
  objects: readonly ObjectRecord[],
  transforms: readonly (PlaceChange & { readonly scaleLengths?: true })[],
): ReadonlyMap<string, LengthScale> {
  const scales = new Map<string, LengthScale>();
  const scaled = transforms.filter(({ scaleLengths }) => scaleLengths);
  if (scaled.length === 0) return scales;

  const hierarchy = new ObjectHierarchy(objects);
  const boxes = new Map(resolveCanvasObjects(restingObjects(objects)).map((object) => [object.id, object]));
  for (const { objectId, frame } of scaled) {
    const group = boxes.get(objectId);
    if (group?.type !== 'group' || !frame || frame.height === undefined) {
      throw new TypeError(`Only a group's transform scales its lengths, not "${objectId}"'s`);
    }
    const factor = proportionalFactor(objectId, group.frame, { ...frame, height: frame.height });
    if (factor === 1) continue;
    for (const { id, type, original } of hierarchy.subtree(objectId) as readonly PerhapsCopy[]) {
      if (type !== 'audio' && original === undefined) scales.set(id, { factor, group: objectId });
    }
  }
  return scales;
}

/** A group grows in all its lengths only when it keeps its proportions. */
export class UnevenScaleError extends TypeError {}

/** What the rounding of a gesture may have lost. */
const PROPORTION_SLACK = 1e-4;

function proportionalFactor(id: string, was: Frame, is: Frame): number {
  if (!(was.width > 0 || was.height > 0)) throw new TypeError(`Group "${id}" has no size to scale`);
  const [across, down] = [is.width * was.height, is.height * was.width];
  if (Math.abs(across - down) > PROPORTION_SLACK * Math.max(across, down)) {
    throw new UnevenScaleError(`The scale of group "${id}" must keep its proportions`);
  }
  return was.width >= was.height ? is.width / was.width : is.height / was.height;
}

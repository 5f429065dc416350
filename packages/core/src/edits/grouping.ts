/**
 * Groups made, left and entered. These functions take the objects of a slide in their order and say who stands in what
 * afterwards. Where everything is drawn is kept by `kept-poses`, which callers run over the result.
 *
 * Objects in 3D space hang on models and lights instead: see `space-parents`.
 */
import { isRecord } from '../base/data/plain-data.ts';
import type { KeyPath } from '../messages/any-message.ts';
import { coded } from '../messages/author-message.ts';
import { locationText } from '../messages/format-message.ts';
import type { AuthorMessage } from '../messages/message-record.ts';
import { PresentationOperationRefusedError } from '../messages/refused-operation.ts';
import { ObjectHierarchy } from '../objects/hierarchy.ts';
import { MAX_GROUP_DEPTH, normalizeObjectHierarchy, withoutParent } from '../objects/hierarchy-repair.ts';
import { isObjectType, takesSpaceParent } from '../objects/object-types.ts';
import { groupOf, hasSpaceParent, isRootOnlyObject, isSpaceParentType, type TreeObject } from '../objects/parents.ts';
import type { GroupObject, ObjectRecord } from '../objects/records/object-record.ts';
import { requireStableId } from '../values/ids.ts';

/** A slide's objects after a change of groups, and what is selected then. */
export interface Regrouping {
  readonly objects: readonly ObjectRecord[];
  readonly selectedIds: readonly string[];
}

// What is selected

/** The selected objects without what their own groups hold anyway. One that is locked refuses them all. */
function checkedSelectionRoots(hierarchy: ObjectHierarchy, objectIds: unknown): readonly ObjectRecord[] {
  const roots = hierarchy.selectionRoots(checkedObjectIds(hierarchy, objectIds));
  const locked = roots.find(({ id }) => hierarchy.hasFlag(id, 'locked'));
  if (locked) throw refused({ code: 'edit.object-locked', values: { id: locked.id } });
  return roots;
}

function checkedObjectIds(hierarchy: ObjectHierarchy, objectIds: unknown): readonly string[] {
  if (!Array.isArray(objectIds) || objectIds.length === 0) {
    throw new RangeError('objectIds must contain at least one id');
  }
  const seen = new Set<string>();
  for (const id of objectIds as readonly unknown[]) {
    requireStableId(id, ['objectIds']);
    if (seen.has(id)) throw new TypeError(`Duplicate object id "${id}"`);
    if (!hierarchy.get(id)) throw new RangeError(`Unknown object "${id}"`);
    seen.add(id);
  }
  return [...seen];
}

// Changes

/** The new group stands where the last of its members stood. */
export function groupSelectedObjects(
  objects: readonly ObjectRecord[],
  objectIds: unknown,
  groupId: string,
): Regrouping {
  const hierarchy = new ObjectHierarchy(objects);
  const roots = checkedSelectionRoots(hierarchy, objectIds);
  requireStableId(groupId, ['groupId']);
  if (hierarchy.get(groupId)) throw new TypeError(`Group id "${groupId}" is already in use`);
  const [first, second] = roots;
  if (!first || !second) throw refused({ code: 'edit.group-two' });
  roots.forEach(assertGroupableObject);
  const parent = groupOf(first);
  if (roots.some((root) => groupOf(root) !== parent)) throw refused({ code: 'edit.group-siblings' });

  const group: GroupObject = { id: groupId, type: 'group', ...(parent !== undefined && { parent }) };
  const moved = new Set(roots.map(({ id }) => id));
  const last = roots.at(-1)!;
  const regrouped = objects.flatMap((object): ObjectRecord[] => {
    if (!moved.has(object.id)) return [object];
    const member = withParent(object, groupId);
    return object === last ? [group, member] : [member];
  });
  return { objects: inTreeOrder(regrouped), selectedIds: [groupId] };
}

/** What stood in the groups moves to where they stood. What was hidden with its group stays hidden. */
export function ungroupSelection(objects: readonly ObjectRecord[], objectIds: unknown): Regrouping {
  const roots = checkedSelectionRoots(new ObjectHierarchy(objects), objectIds);
  const other = roots.find(({ type }) => type !== 'group');
  if (other) throw coded(new TypeError(), { code: 'edit.not-group', values: { id: other.id } });

  const dissolved = new Map(roots.map((group) => [group.id, group as GroupObject]));
  const selectedIds: string[] = [];
  const left = objects.flatMap((object): ObjectRecord[] => {
    if (dissolved.has(object.id)) return [];
    const group = dissolved.get(groupOf(object) ?? '');
    if (!group) return [object];
    selectedIds.push(object.id);
    const member = withParent(object, group.parent ?? null);
    return [group.visible === false ? ({ ...member, visible: false } as ObjectRecord) : member];
  });
  return { objects: inTreeOrder(left), selectedIds };
}

export interface Destination {
  /** A group, or null for the slide itself. */
  readonly parent: unknown;
  readonly beforeObjectId?: unknown;
}

export function reparentSelection(
  objects: readonly ObjectRecord[],
  objectIds: unknown,
  { parent, beforeObjectId }: Destination,
): Regrouping {
  const hierarchy = new ObjectHierarchy(objects);
  const roots = checkedSelectionRoots(hierarchy, objectIds);
  const group = openGroup(hierarchy, parent, ['parent']);
  if (group) roots.forEach(assertGroupableObject);
  const rootIds = new Set(roots.map(({ id }) => id));
  const moving = hierarchy.expand(rootIds);
  const movingIds = new Set(moving.map(({ id }) => id));
  if (group && movingIds.has(group.id)) throw refused({ code: 'edit.group-parent-cycle' });

  const staying = objects.filter(({ id }) => !movingIds.has(id));
  let place = staying.length;
  if (beforeObjectId !== undefined) {
    requireStableId(beforeObjectId, ['beforeObjectId']);
    place = staying.findIndex((object) => object.id === beforeObjectId && groupOf(object) === group?.id);
    if (place < 0) {
      throw new TypeError('reparentObjects.beforeObjectId must be a member of the destination that stays there');
    }
  }
  const moved = moving.map((object) => (rootIds.has(object.id) ? withParent(object, group?.id ?? null) : object));
  return { objects: inTreeOrder(staying.toSpliced(place, 0, ...moved)), selectedIds: [...rootIds] };
}

/** Puts objects that were pasted into their place. Those that came in a group stay in it. */
export function placePastedObjects(
  objects: readonly ObjectRecord[],
  pasted: readonly ObjectRecord[],
  { parent, beforeObjectId }: Destination,
): readonly ObjectRecord[] {
  const hierarchy = new ObjectHierarchy(objects);
  const group = openGroup(hierarchy, parent, ['pasteObjects', 'parent']);
  const place = pastePlace(hierarchy, group, beforeObjectId);
  const placed = pasted.map((object) => {
    if (!group || object.type === 'camera' || 'parent' in object) return object;
    assertGroupableObject(object);
    return withParent(object, group.id);
  });
  return inTreeOrder(objects.toSpliced(place, 0, ...placed));
}

function pastePlace(hierarchy: ObjectHierarchy, group: ObjectRecord | undefined, beforeObjectId: unknown): number {
  const { objects } = hierarchy;
  if (beforeObjectId !== undefined) {
    requireStableId(beforeObjectId, ['pasteObjects', 'beforeObjectId']);
    const place = objects.findIndex((object) => object.id === beforeObjectId && groupOf(object) === group?.id);
    if (place < 0) throw new TypeError('pasteObjects.beforeObjectId must be a member of the destination');
    return place;
  }
  return group ? objects.indexOf(hierarchy.subtree(group.id).at(-1) ?? group) + 1 : objects.length;
}

// Checks

/** Refuses the parent of an object that is about to be inserted, if it can't hold it. */
export function checkInsertParent(objects: readonly ObjectRecord[], object: ObjectRecord): void {
  const parent = 'parent' in object ? object.parent : undefined;
  if (parent === undefined) return;
  const hierarchy = new ObjectHierarchy(objects);
  const holder = hierarchy.get(parent);
  if (hasSpaceParent(object)) {
    if (!isSpaceParentType(holder?.type)) throw new RangeError(`Unknown parent model or light "${parent}"`);
    return;
  }
  assertGroupableObject(object);
  if (holder?.type !== 'group') throw new RangeError(`Unknown parent group "${parent}"`);
  if (hierarchy.hasFlag(parent, 'locked')) {
    throw coded(new TypeError(), { code: 'edit.group-locked', values: { id: parent } });
  }
  refuseDepth(object.type, hierarchy.ancestorChain(parent).length + 1);
}

/** An object of a paste that has been read, with the number of pasted groups around it. */
export interface PlacedPaste {
  readonly object: TreeObject;
  readonly depth: number;
}

/** The group of the paste in which the item stands. It must come before the item. */
export function pastedParent(
  item: unknown,
  index: number,
  earlier: readonly PlacedPaste[],
  at: KeyPath = ['pasteObjects', 'objects'],
): string | undefined {
  if (!isRecord(item)) return undefined;
  const place = locationText([...at, index]);
  if (item.parent !== undefined) throw new TypeError(`${place} must use parentIndex`);
  const { type, parentIndex, model } = item;
  if (parentIndex === undefined || !isObjectType(type) || takesSpaceParent(type)) return undefined;
  assertGroupableObject({ id: '', type, model });

  const group = typeof parentIndex === 'number' && parentIndex < index ? earlier[parentIndex] : undefined;
  if (group?.object.type !== 'group')
    throw new TypeError(`${place}.parentIndex must name an earlier group in the copy`);
  refuseDepth(type, group.depth + 1);
  return group.object.id;
}

function assertGroupableObject(object: TreeObject & { readonly model?: unknown }): void {
  if (!isRootOnlyObject(object)) return;
  const type = object.type as Extract<AuthorMessage, { code: 'edit.root-only' }>['values']['type'];
  throw refused({ code: 'edit.root-only', values: { type } });
}

function refuseDepth(type: string, depth: number): void {
  if (depth < MAX_GROUP_DEPTH || (depth === MAX_GROUP_DEPTH && type !== 'group')) return;
  throw coded(new TypeError(), { code: 'edit.group-depth', values: { maximum: MAX_GROUP_DEPTH } });
}

/** The group that takes objects in; nothing for the slide itself. */
function openGroup(hierarchy: ObjectHierarchy, id: unknown, at: KeyPath): ObjectRecord | undefined {
  if (id === null || id === undefined) return undefined;
  requireStableId(id, at);
  const group = hierarchy.get(id);
  if (group?.type !== 'group') throw new RangeError(`Unknown group "${id}"`);
  if (hierarchy.hasFlag(id, 'locked')) throw refused({ code: 'edit.group-locked', values: { id } });
  return group;
}

function withParent(object: ObjectRecord, parent: string | null): ObjectRecord {
  return parent === null ? withoutParent(object) : ({ ...object, parent } as ObjectRecord);
}

/** Each group before its members. Groups that would come to lie too deep refuse the change. */
function inTreeOrder(objects: readonly ObjectRecord[]): readonly ObjectRecord[] {
  const normalized = normalizeObjectHierarchy(objects);
  if (normalized.issues.some(({ reason }) => reason === 'depth' || reason === 'cycle')) {
    throw refused({ code: 'edit.group-membership', values: { maximum: MAX_GROUP_DEPTH } });
  }
  return normalized.objects;
}

function refused(message: AuthorMessage): PresentationOperationRefusedError {
  return new PresentationOperationRefusedError(message);
}

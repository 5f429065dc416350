/**
 * Where objects stand: over which others, in which group, and in 3D on which model or light. Whatever moves from one
 * group to another stays where it is drawn.
 */
import { sameStrings } from '@velmora/core/base/data/lists';
import { sameData, type PlainRecord } from '@velmora/core/base/data/plain-data';
import {
  groupSelectedObjects,
  type Regrouping,
  reparentSelection,
  ungroupSelection,
} from '@velmora/core/edits/grouping';
import { poseKeepingObjects } from '@velmora/core/edits/kept-poses';
import { PresentationNoChangeError } from '@velmora/core/edits/operation-results';
import { selectionOfObjects } from '@velmora/core/edits/selection';
import { planReparenting } from '@velmora/core/edits/space-parents';
import { authorMessageOf } from '@velmora/core/messages/author-message';
import type { AuthorMessage } from '@velmora/core/messages/message-record';
import { PresentationOperationRefusedError } from '@velmora/core/messages/refused-operation';
import { PASS_THROUGH } from '@velmora/core/objects/catalogue/common';
import { tilts } from '@velmora/core/objects/catalogue/spatial-values';
import { normalizeObjectHierarchy } from '@velmora/core/objects/hierarchy-repair';
import { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import { isFixedObjectType, takesSpaceParent } from '@velmora/core/objects/object-types';
import { groupOf } from '@velmora/core/objects/parents';
import type { GroupObject, ObjectRecord } from '@velmora/core/objects/records/object-record';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { sampledAt } from '../drawn-moment.ts';
import { addObjects } from '../new-entries.ts';
import { stageDeletion } from '../object-deletion.ts';
import { objectOrderWrites } from '../object-order.ts';
import { idsAt, objectIdsAt } from '../operation-input.ts';
import { type Applier, idEffects, type OperationRun, type PreparedOperation } from '../operation-run.ts';
import { ObjectPropertyWriter } from '../property-writer.ts';
import { editedSlide, slideAsPlanned, type SlideEditContext } from '../slide-edit-context.ts';
import { writeSpaceRelation } from '../space-relations.ts';
import { newObjectId } from './insert-objects.ts';

// Order

export const reorderObjects: Applier<'reorderObjects'> = ({ slideId, order }, run) => {
  // The new order is repaired, checked against the locks and only then turned into writes.
  const view = editedSlide(run, slideId, ['reorderObjects', 'slideId']);
  const at = ['reorderObjects', 'order'];
  const named = idsAt(order, at).map((id) => view.object(id, at));
  // Fixed objects may be named in the order but don't count, neither here nor among the painted
  // ones.
  const wanted = named.filter(({ type }) => !isFixedObjectType(type));
  const painted = view.scene.filter(({ type }) => !isFixedObjectType(type));
  if (wanted.length !== painted.length) throw new RangeError('reorderObjects.order must name every object');
  // The repair may change the order sent, so the lock check and the no-change check below judge
  // its result and not the input.
  const ordered = normalizeObjectHierarchy(wanted).objects;
  if (!keepsLockedOrder(view, ordered)) throw refused({ code: 'edit.reorder-locked' });
  const writes = objectOrderWrites(view, idsOf(ordered));
  if (sameStrings(idsOf(ordered), idsOf(painted)) || writes.length === 0) throw new PresentationNoChangeError();
  run.staged.stage(writes);
  return {};
};

/** Whether the locked objects of each group stand in the same order among themselves. */
function keepsLockedOrder(view: SlideEditContext, ordered: readonly SlideObject[]): boolean {
  // Lists the locked ids group by group. The groups come from the current scene in both calls,
  // which keeps the two strings comparable. With a and b locked in one group, [a, c, b] still
  // gives [["a","b"]] and passes, while [b, a, c] gives [["b","a"]] and is refused.
  const lockedIn = (objects: readonly SlideObject[]): string =>
    JSON.stringify(
      Array.from(new Set(view.scene.map(groupOf)), (group) =>
        idsOf(objects.filter((object) => groupOf(object) === group && 'locked' in object && object.locked === true)),
      ),
    );
  return lockedIn(ordered) === lockedIn(view.scene);
}

function idsOf(objects: readonly { readonly id: string }[]): string[] {
  return objects.map(({ id }) => id);
}

// Groups

export const groupObjects: Applier<'groupObjects'> = ({ slideId, objectIds, groupId, at }, run) => {
  // The group's id is settled before the regrouping is planned, because the planned members
  // already name it as their parent.
  const view = editedSlide(run, slideId, ['groupObjects', 'slideId']);
  const id = newObjectId(view, groupId, 'group', ['groupObjects', 'groupId']);
  return regroup(run, view, groupSelectedObjects(view.scene, objectIds, id), momentOf(view, at, 'groupObjects'));
};

export const ungroupObjects: Applier<'ungroupObjects'> = ({ slideId, objectIds, at }, run) => {
  const view = editedSlide(run, slideId, ['ungroupObjects', 'slideId']);
  const change = ungroupSelection(view.scene, objectIds);
  // Whatever the planned result lacks is a group about to dissolve. Each is checked before
  // anything is staged, so one refusal stops the whole operation.
  const left = new Set(idsOf(change.objects));
  for (const object of view.scene) if (!left.has(object.id)) refuseLoss(view, object as GroupObject);
  return regroup(run, view, change, momentOf(view, at, 'ungroupObjects'));
};

export const reparentObjects: Applier<'reparentObjects'> = (operation, run) => {
  const { slideId, objectIds, parent, parentNode, beforeObjectId, at } = operation;
  const view = editedSlide(run, slideId, ['reparentObjects', 'slideId']);
  const objects = objectIdsAt(view, objectIds, ['reparentObjects', 'objectIds']);
  // Two ways lead on from here: the flat one through regroup, and the 3D one for objects that can
  // stand on a model or light.
  const spatial = objects.filter(({ type }) => takesSpaceParent(type));
  if (spatial.length === 0 && parentNode !== undefined) {
    throw new TypeError('reparentObjects.parentNode names a node of a 3D parent');
  }
  // An object that could have a 3D parent but has none, and is to get none, only changes its place
  // in the order. The flat way does that without any 3D planning.
  const isFree =
    parent === null && parentNode === undefined && !objects.some((object) => 'parent' in object && object.parent);
  if (spatial.length === 0 || isFree) {
    const change = reparentSelection(view.scene, objectIds, { parent, beforeObjectId });
    return regroup(run, view, change, momentOf(view, at, 'reparentObjects'));
  }
  // The two ways keep poses by different means, so a selection that mixes them is refused as a
  // whole.
  if (spatial.length < objects.length) throw refused({ code: 'edit.mixed-parenting' });
  return reparentInSpace(run, view, spatial, operation);
};

/** What would be lost with a group: its animation, and looks that its members can't take over. */
function refuseLoss(view: SlideEditContext, group: GroupObject): void {
  const { id } = group;
  // An inherited group has no entry of its own on this slide, so it can't be dissolved here.
  if (!view.ownEntry(id)) throw refused({ code: 'edit.inherited-dissolve', values: { id } });
  const { initial = [], steps } = view.materialized;
  // Both the initial values and the curves of every step count, so a single one aimed at the group
  // is enough to refuse.
  const targets = [
    ...initial.map(({ target }) => target),
    ...steps.flatMap(({ curves }) => curves.map(({ target }) => target)),
  ];
  if (targets.some(({ objectId }) => objectId === id)) throw refused({ code: 'edit.animated-ungroup', values: { id } });
  const looks = groupLooks(group);
  if (looks.length > 0) throw refused({ code: 'edit.styled-ungroup', values: { id, looks } });
}

/**
 * Taken from the message's own type, so the looks checked here can't drift from those the message
 * can name.
 */
type GroupLook = Extract<AuthorMessage, { readonly code: 'edit.styled-ungroup' }>['values']['looks'][number];

/**
 * The defaults are the values without effect, so a look that is missing or neutral doesn't hold
 * the group: opacity 1 passes and 0.5 is reported, a wipe at progress 1 passes and one at 0.6 is
 * reported.
 */
function groupLooks({
  opacity = 1,
  blur = 0,
  blendMode = PASS_THROUGH,
  wipe,
  tilt,
  repeater,
}: GroupObject): GroupLook[] {
  const has: Readonly<Record<GroupLook, boolean>> = {
    opacity: opacity < 1,
    blur: blur > 0,
    'blend-mode': blendMode !== PASS_THROUGH,
    wipe: (wipe?.progress ?? 1) < 1,
    tilt: tilts(tilt),
    repeater: repeater !== undefined,
  };
  return (Object.keys(has) as GroupLook[]).filter((look) => has[look]);
}

/**
 * Without a moment there are no poses, and regroup then leaves them out of the pose calculation.
 */
function momentOf(view: SlideEditContext, at: unknown, type: string) {
  return at === undefined ? undefined : sampledAt(view, at, [type, 'at']).groupPoses;
}

/** Writes what a change of groups has made of the slide's objects. */
function regroup(
  run: OperationRun,
  view: SlideEditContext,
  { objects, selectedIds }: Regrouping,
  poses: ReturnType<typeof momentOf>,
): PreparedOperation {
  // The order of the steps matters: new groups are added, then members are moved, then emptied
  // groups are deleted, and only then is the paint order worked out from the slide as planned.
  const { slideId, hierarchy } = view;
  const after = new ObjectHierarchy(objects);
  const movedIds = objects.filter((object) => {
    const was = hierarchy.get(object.id);
    // An object that wasn't there before, such as a new group, has no old place to keep and so
    // doesn't count as moved.
    return was && groupOf(was) !== groupOf(object);
  });
  const kept = poseKeepingObjects(view.scene, objects, {
    movedIds: idsOf(movedIds),
    ...(poses && { poses }),
    defaultScale: view.materialized.defaultScale,
  });
  const writer = new ObjectPropertyWriter(view);
  for (const object of kept) {
    const was = hierarchy.get(object.id);
    // Compares by reference: an object handed back as it was is left alone, and one that was
    // replaced must be unlocked. This also covers objects that the caller didn't name but whose
    // pose had to change.
    if (was && was !== object) {
      view.refuseLocked(was);
      writeRegrouped(writer, was, object, after);
    }
  }
  const made = kept.filter(({ id }) => !hierarchy.get(id));
  const gone = view.scene.flatMap(({ id }) => (after.get(id) ? [] : [id]));
  addObjects(
    view,
    made.map((object) => ({ object })),
  );
  writer.stage();
  // By now the former members are staged with their new parents, so none of them still hangs on a
  // group that goes.
  stageDeletion(view, gone);
  // The view dates from before these writes. The planned slide knows the new groups and no longer
  // the deleted ones.
  const planned = slideAsPlanned(run, slideId);
  const wanted = kept.filter(({ id, type }) => !isFixedObjectType(type) && planned.hierarchy.get(id));
  run.staged.stage(objectOrderWrites(planned, idsOf(wanted)));
  // Asks about all the staged writes together, since one step alone may have had nothing to do.
  if (run.staged.netEmpty()) throw new PresentationNoChangeError();
  const onSlide = (id: string) => ({ slideId, id });
  return {
    ids: idEffects({ objects: { created: idsOf(made).map(onSlide), deleted: gone.map(onSlide) } }),
    selection: () => selectionOfObjects(slideId, selectedIds),
  };
}

function writeRegrouped(
  writer: ObjectPropertyWriter,
  was: SlideObject,
  is: ObjectRecord,
  after: ObjectHierarchy,
): void {
  const { id } = is;
  const [before, next] = [was, is] as unknown as readonly [PlainRecord, PlainRecord];
  const isMoved = groupOf(was) !== groupOf(is);
  // Parent, node and inverse are written as one relation, also when only the inverse differs,
  // because an inverse belongs to the parent it was computed for.
  if (isMoved || !sameData(before.parentInverse, next.parentInverse)) {
    writer.setRelation(id, {
      parent: (next.parent as string | undefined) ?? null,
      parentNode: next.parentNode,
      parentInverse: next.parentInverse,
    });
  }
  const parent = groupOf(is);
  // A mask that changes groups stops being one when it lands at the top level or in a group of the
  // new hierarchy, so it doesn't begin to mask its new neighbours.
  const masks = isMoved && before.useAsMask === true && (parent === undefined || after.get(parent) !== undefined);
  if (masks) writer.setProperty(id, 'useAsMask', false);
  // Takes the keys of both versions, so that a key which only the old one had is written as null
  // instead of being left behind.
  for (const key of new Set([...Object.keys(before), ...Object.keys(next)])) {
    if (key === 'parent' || key === 'parentNode' || key === 'parentInverse' || sameData(before[key], next[key]))
      continue;
    // Already written as false above; the new record's value would overwrite that.
    if (masks && key === 'useAsMask') continue;
    writer.setProperty(id, key, next[key] ?? null);
  }
}

// 3D parents

function reparentInSpace(
  run: OperationRun,
  view: SlideEditContext,
  objects: readonly SlideObject[],
  { parent, parentNode, beforeObjectId, at }: Parameters<typeof reparentObjects>[0],
): PreparedOperation {
  // Checks every lock before planning, so one locked object stops the move with nothing staged.
  for (const object of objects) view.refuseLocked(object);
  // With a moment given, the poses to keep are those drawn at that time and not the ones at rest.
  const scene = at === undefined ? view.scene : sampledAt(view, at, ['reparentObjects', 'at']).objectsBeforeGroups;
  const destination = {
    ids: idsOf(objects),
    parent: parent as string | null,
    ...(parentNode !== undefined && { node: parentNode as string }),
  };
  const { modelRig, isArriving, theme } = run.context;
  const { size, unitScale } = theme.master;
  const context = { size, unitScale, modelRig, isArriving };
  const writer = new ObjectPropertyWriter(view);
  for (const [id, relation] of asRefusal(() => planReparenting(scene, destination, context))) {
    writeSpaceRelation(writer, id, relation);
  }
  // Kept as a flag and not thrown on at once, because a new place in the paint order can be the
  // only change.
  let isChanged = writer.stage();
  if (parent === null && beforeObjectId !== undefined) {
    const moving = new Set(idsOf(objects));
    const painted = idsOf(view.scene.filter(({ type }) => !isFixedObjectType(type)));
    // The search gives -1 for an unknown or a fixed object. One that moves along is refused too,
    // since it can't mark the place to which it is itself moved.
    const place = painted.indexOf(beforeObjectId as string);
    if (place < 0 || moving.has(beforeObjectId as string)) {
      throw new RangeError(
        `reparentObjects.beforeObjectId "${String(beforeObjectId)}" isn't on the slide, or moves too`,
      );
    }
    // The moving objects keep their order among themselves and land right before the named one:
    // with [a, b, c, d] painted, moving a and c before d gives [b, a, c, d].
    const stays = (id: string): boolean => !moving.has(id);
    const wanted = [
      ...painted.slice(0, place).filter(stays),
      ...painted.filter((id) => moving.has(id)),
      ...painted.slice(place).filter(stays),
    ];
    const writes = objectOrderWrites(view, wanted);
    run.staged.stage(writes);
    isChanged ||= writes.length > 0;
  }
  if (!isChanged) throw new PresentationNoChangeError();
  return {};
}

/**
 * An error that carries a message for the author becomes a refusal; any other is thrown on
 * unchanged, so that a programming error isn't passed off as one.
 */
function asRefusal<Result>(plan: () => Result): Result {
  try {
    return plan();
  } catch (error) {
    const message = authorMessageOf(error);
    throw message ? refused(message) : error;
  }
}

function refused(message: AuthorMessage): PresentationOperationRefusedError {
  return new PresentationOperationRefusedError(message);
}

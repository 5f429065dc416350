/** What authors do with the selected objects as a whole. Each edit is made when its turn comes, from the slide as it is then. */
import { mintId } from '@velmora/core/base/text/stable-ids';
import type { ObjectTransform, OperationRecord } from '@velmora/core/edits/operations';
import { text } from '@velmora/core/interface/text/current-text';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { editorSessions } from '../../kit/editor-sessions.ts';
import { showNotice } from '../../session/notices.ts';
import type { SubmitOptions } from '../../session/submit-edit.ts';
import { deletionOperation } from '../plans/deletion.ts';
import { type LayerDrop, layersDropOperation } from '../plans/layer-drops.ts';
import { slideHierarchy } from '../../../shared/plans/slide-hierarchy.ts';
import { resetOperation } from '../plans/slide-resets.ts';
import { canvasSlot } from '../state/canvas-slots.ts';
import { windowSession, runtimeNow } from '../state/editor-page.ts';
import { setEditorUi } from '../state/editor-ui-store.ts';
import { toggleHiddenOperation } from '../plans/visibility.ts';
import { selectionNow, selectObjects } from '../state/selection.ts';
import { timingList } from '../state/timing-list.ts';
import { activeSlideOf, isLockedItself, selectedObjectsOf, slideSizeOf } from '../state/shown-objects.ts';
import { isThemeShown } from '../state/theme-editing.ts';
import { type CommandRequest, listMeant } from './command-request.ts';
import { keysAwait } from './keys/new-on-its-way.ts';
import { deleteMedia } from './media-library.ts';
import { deleteSlides, duplicateSlides } from './slides.ts';
import { duplicateShownLayout, mayLosePlaceholders } from './theme-editing.ts';
import { tellUndoable } from './undoable-notice.ts';
import { deleteSelectedVersions } from './versions.ts';

/**
 * Carries out commands on the selected objects, from deleting and duplicating to grouping, locking
 * and hiding. Most of them give editSelection a plan, which gets the slide and the selected ids
 * when the edit is worked out, and returns one operation or null for no edit. Some plans also
 * leave what they found in a variable of their command, which reads it only after the result was
 * awaited. Deleting and duplicating first decide whether objects are meant at all, or slides, a
 * layout or something else.
 */
type PlanForSelection = (
  slide: ResolvedSlide,
  objectIds: readonly string[],
) => OperationRecord | null | Promise<OperationRecord | null>;

/** Plans an edit of the selected objects as they are seen; nothing happens when another selection was meant. */
export async function editSelection(
  plan: PlanForSelection,
  { holds }: Pick<CommandRequest, 'holds'>,
  options: SubmitOptions = {},
) {
  return windowSession().submitEdit(
    (snapshot, seen) => {
      const slide = activeSlideOf({ snapshot });
      const { objectIds } = snapshot.document.selection;
      // An empty selection never reaches the plan, so every plan can count on at least one id.
      return slide && objectIds.length > 0 ? plan(seen(slide), objectIds) : null;
    },
    undefined,
    undefined,
    { expected: holds, unchangedAtTurn: true, ...options },
  );
}

const hasObjects = (): boolean => {
  const { snapshot } = windowSession().runtime.getState();
  return (snapshot?.document.selection.objectIds.length ?? 0) > 0;
};

/** What has the keyboard says what is deleted: words or points that are being edited, slides in their list, objects. */
export async function deleteSelection(request: CommandRequest): Promise<unknown> {
  // The order of these checks decides what is deleted. A session whose delete returns something
  // truthy has dealt with it, then comes a selected point of a path, then the list that is meant,
  // and objects only when none of these applied.
  if (editorSessions.session?.delete?.()) return undefined;
  const points = canvasSlot('pathEdit');
  if (points?.selectedPoint) return points.deleteSelectedPoint(request.holds);
  const list = listMeant(request);
  if (list === 'slides') return deleteSlides(request);
  if (list === 'media') return deleteMedia();
  if (list === 'versions') return deleteSelectedVersions();
  if (list === 'timing') return timingList.getState().list?.delete();
  if (!(await mayLosePlaceholders(selectionNow()?.objectIds ?? []))) return undefined;
  return keysAwait(() => deleteObjects(request));
}

/** What is typed next is for the places that are empty then. */
async function deleteObjects(request: CommandRequest): Promise<unknown> {
  // Kept from before the edit, to be compared with what is selected after it.
  const asked = selectionNow()?.objectIds ?? [];
  let locked: readonly SlideObject[] = [];
  const result = await editSelection(
    (slide, objectIds) => {
      // Set inside the plan, so the locked objects come from the same slide and ids as the
      // deletion.
      locked = lockedRoots(slide, objectIds);
      return deletionOperation(slide, objectIds);
    },
    request,
    { step: 'delete' },
  );
  if (result?.status !== 'applied') return result;
  tellSkipped(locked);
  const left = selectionNow()?.objectIds ?? [];
  // Clears a selection of several objects that were all selected before and are still there after
  // the deletion. If a, b and c were selected and b and c are left, nothing stays selected. A
  // single one left, a new id among them, or a locked object keeps the selection as it is.
  if (left.length > 1 && locked.length === 0 && left.every((id) => asked.includes(id))) await selectObjects([]);
  return result;
}

export async function duplicateSelection(request: CommandRequest): Promise<unknown> {
  // Must come before the next check, which also takes an empty selection and would duplicate
  // slides instead of the shown layout.
  if (!hasObjects() && isThemeShown(runtimeNow())) return duplicateShownLayout();
  if (!hasObjects() || listMeant(request) === 'slides') return duplicateSlides(request);
  const { offsets } = windowSession();
  // Held outside the plan because finish needs the very offsets that the operation was made with.
  let planned: ReturnType<typeof offsets.plan> = null;
  const result = await editSelection((slide, objectIds) => {
    planned = offsets.plan(slide, objectIds, slideSizeOf(runtimeNow()));
    // Without offsets there is no edit, so locked objects are reported here; the result is asked
    // for skipped ones separately below.
    if (!planned) tellSkipped(lockedRoots(slide, objectIds));
    if (!planned) return null;
    const { offset, spaceOffset } = planned;
    return { type: 'duplicateObjects', slideId: slide.id, objectIds, offset, spaceOffset };
  }, request);
  if (planned && result?.status === 'applied') {
    // Read again after the edit, so that finish gets the ids that are selected now and not those
    // that were duplicated.
    const { snapshot } = windowSession().runtime.getState();
    offsets.finish(planned, snapshot?.document.selection.objectIds ?? []);
  }
  if (result && 'skipped' in result) tellSkipped(result.skipped);
  return result;
}

export function lockedRoots(slide: ResolvedSlide, objectIds: readonly string[]): readonly SlideObject[] {
  const hierarchy = slideHierarchy(slide);
  // Only the roots of the selection are checked, so an object that selectionRoots leaves out is
  // neither listed nor counted in the notice.
  return hierarchy.selectionRoots(objectIds).filter(({ id }) => hierarchy.hasFlag(id, 'locked'));
}

/** Locked objects stay as they are, and their author hears of it. */
export function tellSkipped(locked: readonly unknown[]): void {
  if (locked.length > 0) showNotice(text.inspector.animate.skippedLocked(locked.length));
}

export function groupObjects(request: CommandRequest): Promise<unknown> {
  return editSelection((slide, objectIds) => {
    // Minted within the plan, against the ids of the slide that the plan was given.
    const groupId = mintId('group', slideHierarchy(slide).byId);
    return { type: 'groupObjects', slideId: slide.id, objectIds, groupId };
  }, request);
}

export function ungroupObjects(request: CommandRequest): Promise<unknown> {
  return editSelection((slide, objectIds) => {
    // Other selected objects are left out: with a picture and a group selected, only the group is
    // taken apart. With no group there is no edit.
    const groups = selectedObjectsOf(slide, objectIds).filter(({ type }) => type === 'group');
    if (groups.length === 0) return null;
    return { type: 'ungroupObjects', slideId: slide.id, objectIds: groups.map(({ id }) => id) };
  }, request);
}

/** Into a group or out of one, or onto what a 3D object moves with. Whoever asks names the place and the objects. */
export function reparentObjects({ holds, words = {} }: CommandRequest): Promise<unknown> {
  // Without ids in the request, the selection of this moment is taken, before the edit gets its
  // turn. A missing parent becomes null.
  const { parent = null, objectIds = selectionNow()?.objectIds ?? [], ...place } = words as Partial<LayerDrop>;
  // Doesn't go through editSelection, since the ids may come from the request and needn't be
  // selected.
  return windowSession().submitEdit(
    (snapshot) => {
      const slide = activeSlideOf({ snapshot });
      const operation = slide && layersDropOperation(slide, { ...place, parent, objectIds });
      // The answer 'stands' is no operation, so it becomes null and nothing is edited.
      return operation === 'stands' ? null : operation;
    },
    undefined,
    undefined,
    { expected: holds },
  );
}

/** Moves, sizes and turns the selected objects as whoever asks says it. */
export function transformObjects(request: CommandRequest): Promise<unknown> {
  const transforms = request.words?.transforms as readonly ObjectTransform[] | undefined;
  return editSelection((slide, selected) => {
    // Transforms of objects that aren't selected are dropped. With a and b selected, transforms
    // for a and c leave only the one for a; when none is left, there is no edit.
    const meant = transforms?.filter(({ objectId }) => selected.includes(objectId)) ?? [];
    return meant.length === 0 ? null : { type: 'transformObjects', slideId: slide.id, transforms: meant };
  }, request);
}

/** The point about which the selected object turns shows on the canvas, to be dragged. */
export function editAnchorPoint(): void {
  // With several objects selected, only the first gets its point shown.
  const [objectId] = selectionNow()?.objectIds ?? [];
  if (objectId !== undefined) setEditorUi({ objectEditor: { kind: 'anchor', objectId } });
}

/** Back to what their layout or master says; their content stays. */
export const resetObjects = (request: CommandRequest): Promise<unknown> =>
  editSelection(
    (slide, objectIds) => {
      // Locked objects are taken out first, so the list can be empty when resetOperation gets it.
      const free = objectIds.filter((id) => !slideHierarchy(slide).hasFlag(id, 'locked'));
      return resetOperation(slide, free);
    },
    request,
    { step: 'resetToLayout' },
  );

/** Locks all of them, or unlocks them when all are locked. */
export async function toggleLock(request: CommandRequest): Promise<void> {
  let locked: readonly string[] = [];
  const result = await editSelection((slide, objectIds) => {
    // One unlocked object is enough to lock them all: of three with one locked, every() is false,
    // locks is true and all three ids are sent. Only when all three are locked does it unlock.
    const locks = !selectedObjectsOf(slide, objectIds).every((object) => isLockedItself(object, slide));
    locked = locks ? objectIds : [];
    return { type: 'setObjectFlags', slideId: slide.id, objectIds, locked: locks };
  }, request);
  // The notice appears only after a request marked byLetter that locked something and was applied;
  // unlocking leaves the list empty and ends here.
  if (!request.byLetter || locked.length === 0 || result?.status !== 'applied') return;
  const { activeSlideId } = selectionNow() ?? {};
  tellUndoable(text.notices.objectsLocked(locked.length), result.step, (slides) => {
    const slide = slides.find(({ id }) => id === activeSlideId);
    // True while at least one of these objects is still on that slide and locked itself; a slide
    // that is gone gives false.
    return slide?.objects.some((object) => locked.includes(object.id) && isLockedItself(object, slide)) ?? false;
  });
}

export const toggleHidden = (request: CommandRequest): Promise<unknown> =>
  editSelection((slide, objectIds) => toggleHiddenOperation(slide, objectIds).operation, request);

/** Selects the objects of rows in the timeline, and leads to the row of the inspector that has the property. */
import type { AnimationTarget } from '@velmora/core/animation/records';
import { editorSessions } from '../../kit/editor-sessions.ts';
import { slideHierarchy } from '../../../shared/plans/slide-hierarchy.ts';
import { revealParameterRow } from '../state/inspector-navigation.ts';
import { applySelection, selectionNow } from '../state/selection.ts';
import { activeSlide } from '../state/shown-objects.ts';

/** @param extend what is selected already stays so */
export async function selectTimelineTargets(targets: readonly AnimationTarget[], extend: boolean): Promise<void> {
  const [slide, selection, last] = [activeSlide(), selectionNow(), targets.at(-1)];
  // The last target leads the selection, so an empty list changes nothing. prepareForChange is
  // asked only once there is something to select.
  if (!slide || !selection || !last || !editorSessions.prepareForChange()) return;
  const hierarchy = slideHierarchy(slide);
  const selected = new Set(selection.objectIds);
  const ids = targets.map(({ objectId }) => objectId);
  const isSelected = (id: string): boolean =>
    selected.has(id) || hierarchy.ancestorChain(id).some((group) => selected.has(group.id));
  // Targets that are all selected already, themselves or through a group, replace nothing: with A
  // and B selected, choosing A keeps both and only makes A the primary one.
  const chosen = new Set(extend || ids.every(isSelected) ? [...selection.objectIds, ...ids] : ids);
  // A chosen group stands in for the object inside it.
  const primary = hierarchy.outermostAncestor(last.objectId, ({ id }) => chosen.has(id))?.id ?? last.objectId;
  const objectIds = hierarchy.selectionRoots(chosen).map(({ id }) => id);
  const primaryObjectId = objectIds.includes(primary) ? primary : (objectIds.at(-1) ?? null);
  await applySelection({ activeSlideId: slide.id, selectedSlideIds: [slide.id], objectIds, primaryObjectId });
  // Skipped when a group took the place of the object, and for a target that names no property.
  if (last.objectId === primaryObjectId && last.parameter !== '') {
    revealParameterRow(last.objectId, last.parameter);
  }
}

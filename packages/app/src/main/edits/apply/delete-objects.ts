/*
 * Deletes objects from a slide and then lets the remaining ones settle. Ids are resolved and
 * checked first, then locked objects are set aside as skipped, and the rest go together with what
 * they hold. The layout step comes last, because it reads the slide with the deletions already
 * staged.
 */
import { PresentationOperationRefusedError } from '@velmora/core/messages/refused-operation';
import { isFixedObjectType } from '@velmora/core/objects/object-types';
import { readSharedSettings } from '../../../shared/document/read-presentation.ts';
import { stageDeletion } from '../object-deletion.ts';
import { objectIdsAt } from '../operation-input.ts';
import { type Applier, idEffects } from '../operation-run.ts';
import { besideLeftovers, withoutHeldPlaces } from '../relayout/places-beside-leftovers.ts';
import { editedSlide, type SlideEditContext } from '../slide-edit-context.ts';
import { stageSlideRecord } from '../slide-record-writes.ts';

export const deleteObjects: Applier<'deleteObjects'> = ({ slideId, objectIds }, run) => {
  const view = editedSlide(run, slideId, ['deleteObjects', 'slideId']);
  const named = objectIdsAt(view, objectIds, ['deleteObjects', 'objectIds']);
  // One fixed object refuses the whole operation before anything is staged, whereas a locked one
  // is only skipped.
  for (const { type } of named) {
    if (isFixedObjectType(type)) {
      throw new PresentationOperationRefusedError({ code: 'edit.remove-fixed', values: { type } });
    }
  }
  const { free, skipped } = view.unlockedRoots(
    named.map(({ id }) => id),
    'delete',
  );
  // Deleting a group takes its members along, and their ids are reported as deleted too.
  const ids = view.hierarchy.expand(free).map(({ id }) => id);
  stageDeletion(view, ids);
  takeFreedPlaces(view);
  return { skipped, ids: idEffects({ objects: { deleted: ids.map((id) => ({ slideId: view.slideId, id })) } }) };
};

/** Texts that made room for what an earlier layout had left take the places of the present one again. */
function takeFreedPlaces({ staged, context, slideId, projection }: SlideEditContext): void {
  // Read anew from the staging, so that the deleted objects no longer count as leftovers.
  const { record } = staged.readSlide(slideId);
  const free = withoutHeldPlaces(record, context.theme, projection.record);
  // The same record coming back means that no place was held, so nothing is written.
  if (free === record) return;
  const next = besideLeftovers(free, readSharedSettings(staged.handles), context.theme);
  stageSlideRecord(staged, slideId, record, next);
}
